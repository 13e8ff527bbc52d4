/*
 * Keeps each game's player groups in two tables: groups names the owner, members lists who is in,
 * the owner included. A player is in one group at most per game: AddMember checks this, and
 * CurrentOf relies on it by taking the first row. Changes of membership also set the group's time.
 * Refusals are thrown, sometimes after a first write, so the caller must undo what was written.
 */
#include "ServerCall.h"

static constexpr int MostMembers = 50;
static constexpr auto Prefix = "group.";

// An answer may get lost on its way, and the request comes again: what is done already counts as done.

static QString CodeOf(const ServerCall &call)  // clients name a group with and without the prefix
{
    const QString &id = call.Request.id;
    // "group.abc" and "abc" both give "abc", the form that the tables hold; Describe puts the
    // prefix back.
    return id.startsWith(Prefix) ? id.mid(qsizetype(qstrlen(Prefix))) : id;
}

static QString FindOwner(const ServerCall &call, const QString &code)  // none: there is no such group
{
    const auto found =
        call.Database.Rows("SELECT poster FROM groups WHERE game = ? AND code = ?", {call.Request.game, code});
    return found.isEmpty() ? QString() : found.first()[0].toString();
}

static QString OwnerOf(const ServerCall &call, const QString &code)
{
    const QString owner = FindOwner(call, code);
    if (owner.isEmpty()) throw Refusal(400, "unknown group");
    return owner;
}

static QString CurrentOf(const ServerCall &call, const QString &player)
{
    const auto found =
        call.Database.Rows("SELECT code FROM members WHERE game = ? AND poster = ?", {call.Request.game, player});
    return found.isEmpty() ? QString() : found.first()[0].toString();
}

static void AddMember(const ServerCall &call, const QString &code)
{
    const ServerRequest &request = call.Request;
    if (!CurrentOf(call, request.poster).isEmpty()) throw Refusal(400, "already in a group");
    // The member's shown name comes from byname, because dispname carries the group's name when
    // one is created.
    call.Database.Run("INSERT INTO members(game, code, poster, dispname, image) VALUES(?, ?, ?, ?, ?)",
        {request.game, code, request.poster, request.byname, request.image});
    call.Database.Run("UPDATE groups SET updated = ? WHERE game = ? AND code = ?", {call.Time, request.game, code});
}

static void RemoveMember(const ServerCall &call, const QString &code, const QString &player)
{
    // Without its owner's membership a group would go on with an owner who is free to join
    // another.
    if (FindOwner(call, code) == player) throw Refusal(400, "the owner can only disband the group");
    // The time changes only if a row was deleted. Leaving twice, or leaving a group that one isn't
    // in, has no effect and raises nothing.
    if (call.Database.Run(
            "DELETE FROM members WHERE game = ? AND code = ? AND poster = ?", {call.Request.game, code, player}))
        call.Database.Run(
            "UPDATE groups SET updated = ? WHERE game = ? AND code = ?", {call.Time, call.Request.game, code});
}

QByteArray CreateGroup(ServerCall &call)
{
    const ServerRequest &request = call.Request;
    const QString code = CodeOf(call);
    if (code.isEmpty()) throw Refusal(400, "a group needs an id");
    // Before the insert, or a repeated request would be told that the group exists already. The
    // group keeps its first name and category.
    if (FindOwner(call, code) == request.poster) return "ok";
    // OR IGNORE turns a code that is taken into zero changed rows, and so into a refusal instead
    // of a database error.
    if (!call.Database.Run("INSERT OR IGNORE INTO groups(game, code, poster, category, dispname, updated, ttl)"
                           " VALUES(?, ?, ?, ?, ?, ?, ?)",
            {request.game, code, request.poster, request.category, request.dispname, call.Time, request.TTL}))
        throw Refusal(400, "this group exists already");
    // This refuses a creator who is in another group, and the group just inserted must then be
    // undone with it.
    AddMember(call, code);
    return "ok";
}

QByteArray JoinGroup(ServerCall &call)
{
    const QString code = CodeOf(call);
    // Called only for its refusal of unknown groups; the owner's name isn't needed.
    OwnerOf(call, code);
    // Before the count: the 50th member who repeats the request would otherwise hear that the
    // group is full.
    if (CurrentOf(call, call.Request.poster) == code) return "ok";
    const auto members =
        call.Database.Rows("SELECT COUNT(*) FROM members WHERE game = ? AND code = ?", {call.Request.game, code});
    // The owner counts too: with 49 members one more gets in, with 50 none.
    if (members.first()[0].toInt() >= MostMembers) throw Refusal(400, "the group is full");
    AddMember(call, code);
    return "ok";
}

QByteArray KickFromGroup(ServerCall &call)
{
    const QString code = CodeOf(call);
    if (OwnerOf(call, code) != call.Request.poster) throw Refusal(400, "only the owner may do this");
    // The body names the player to remove. An owner who names himself is refused in RemoveMember.
    RemoveMember(call, code, call.Request.body);
    return "ok";
}

QByteArray LeaveGroup(ServerCall &call)
{
    RemoveMember(call, CodeOf(call), call.Request.poster);
    return "ok";
}

QByteArray DeleteGroup(ServerCall &call)
{
    const QString code = CodeOf(call), owner = FindOwner(call, code);
    // FindOwner rather than OwnerOf, so that deleting a group that is already gone counts as done.
    if (!owner.isEmpty() && owner != call.Request.poster) throw Refusal(400, "only the owner may do this");
    // Rows left here would keep their players tied to a group that is gone: CurrentOf would still
    // name it, and AddMember would refuse them elsewhere.
    call.Database.Run("DELETE FROM members WHERE game = ? AND code = ?", {call.Request.game, code});
    call.Database.Run("DELETE FROM groups WHERE game = ? AND code = ?", {call.Request.game, code});
    return "ok";
}

static QByteArray Describe(const ServerCall &call, const QString &code)
{
    const auto found =
        call.Database.Rows("SELECT poster, category, dispname, updated, ttl FROM groups WHERE game = ? AND code = ?",
            {call.Request.game, code});
    // An unknown group is no error for the reader: the empty id says that there is none.
    if (found.isEmpty()) return R"({"id":""})";
    const GameDatabase::Row &group = found.first();
    JsonWriter out;
    out.BeginObject();
    out.Key("id");
    out.Value(Prefix + code);
    out.Key("poster");
    out.Value(group[0].toString());
    out.Key("category");
    out.Value(group[1].toString());
    out.Key("dispname");
    out.Value(group[2].toString());
    out.Key("members");
    out.BeginArray();
    for (const auto &member :
        call.Database.Rows("SELECT poster, dispname, image FROM members WHERE game = ? AND code = ? ORDER BY turn",
            {call.Request.game, code})) {
        out.BeginObject();
        out.Key("poster");
        out.Value(member[0].toString());
        out.Key("dispname");
        out.Value(member[1].toString());
        out.Key("image");
        out.Value(member[2].toString());
        out.EndObject();
    }
    out.EndArray();
    out.Key("updated");
    out.Value(DateText(group[3].toLongLong()));
    out.Key("timestamp");
    out.Value(group[3].toLongLong());
    out.Key("TTL");
    out.Value(group[4].toLongLong());
    out.EndObject();
    return out.Text;
}

QByteArray GetGroup(ServerCall &call) { return Describe(call, CodeOf(call)); }
// A player without a group gives an empty code. CreateGroup lets no group have one, so the answer
// is the empty id.
QByteArray GetCurrentGroup(ServerCall &call) { return Describe(call, CurrentOf(call, call.Request.poster)); }
