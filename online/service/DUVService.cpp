/*
 * Turns each action into a signed JSON request and its reply into a record, a text or an error.
 * Make fills the body, LoginAndSend logs in if need be, Send and _SendHTTP sign and pack it, and
 * Post escapes and sends it; Failed then sorts the reply, and Reading parses it for actions that
 * want a record. Auth, DeleteAccount and the group actions enter at Send, while simple logs,
 * utility calls and the clock reach Post unsigned. IsLogin, the default account, GameName and
 * IsSilent are shared, so changing one affects the requests that follow.
 */
#include "DUVService.h"
#include "AsyncManager.h"
#include "BrackwellInitializer.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "Frame.h"
#include "Http.h"
#include "NumberEx.h"
#include "ServiceKeys.h"
#include "S.h"
#include "UserData.h"
#include <QRegularExpression>

DUVService::DUVService()
{
    const ServiceKeys keys = ServiceKeys::Configured();
    HashSalt = keys.HashSalt;
    APIKey = keys.APIKey;
    AdminCredit = keys.AdminCredit;
    UseServer(keys.Address);
}

// Only the addresses change here: the keys, the account and IsLogin stay as they were.
void DUVService::UseServer(const QString &address)
{
    URLFront = address + ServiceKeys::ActionPath;
    URLLogger = address + ServiceKeys::LoggerPath;
    URLUtil = address + ServiceKeys::UtilityPath;
    URLGMT = address + ServiceKeys::ClockPath;
}

// ---- login

bool DUVService::IsReady() const { return IsLogin && BrackwellInitializer::CanNet(); }

// Ends the login even when the same account is given again, so the next action that needs one
// sends auth.set first.
void DUVService::SetCredit(const QString &poster, const QString &credit)
{
    DefaultPoster = poster;
    DefaultCredit = credit;
    IsLogin = false;
}

// auth.set carries GameName, filled in by Send, so a new name calls for a new login.
void DUVService::SetCurrentGame(const QString &gameName)
{
    GameName = gameName;
    IsLogin = false;
}

// With IsLogin set, OnAct runs before this returns, otherwise after the reply to Auth. A login
// under way isn't remembered: two actions started before the first reply send an auth.set each.
void DUVService::CheckLogin(Action OnAct, Action OnError)
{
    if (IsLogin) {
        if (OnAct) OnAct();
        return;
    }
    Auth(
        DefaultPoster, DefaultCredit, DeployManager::PlatformName(),
        [this, OnAct] {
            IsLogin = true;
            if (OnAct) OnAct();
        },
        [this, OnError](const QString &reason) {
            // The reason is the whole text of the reply, so it takes an exact match to count as a
            // lockout; any other text sets the flag back to false.
            IsLockedOut = reason == ServiceKeys::WrongPassword;
            if (OnError) OnError();
        });
}

// ---- sending

// The whole text is escaped, not single values: also what stands in a form for itself.
static QByteArray FormEscape(const QString &text)
{
    static const QByteArray escaped = "&;:<>=?'/\\!#%+$,{}|^[]@\"` ";
    static const char digits[] = "0123456789abcdef";
    QByteArray out;
    // Goes byte by byte through the UTF-8, so one letter may become several escapes: é is the
    // bytes c3 a9 and leaves as %c3%a9, while = becomes %3d. Bytes from 128 up fail the range test
    // whether char is signed or not, and uchar keeps the index into digits from going negative.
    for (const char letter : text.toUtf8()) {
        if (letter >= 32 && letter < 127 && !escaped.contains(letter)) out += letter;
        else out.append('%').append(digits[uchar(letter) >> 4]).append(digits[uchar(letter) & 15]);
    }
    return out;
}

void DUVService::Post(
    const QString &address, const QString &text, double timeout, const QString &key, Http::OnReply onReply)
{
    const double now = Frame::I().RealTime();
    // After a request at 100 s, a silent service is spared a question at 129 s, while one at 130 s
    // goes out. The refusal is handed to AsyncManager instead of being called here, so that it
    // comes between frames like a real reply.
    if (IsSilent && now < nextQuestion)
        return AsyncManager::AddAction([onReply] { onReply({.Error = "the service doesn't answer"}); });
    // Moved on by each request sent, silent or not, so the pause counts from the latest one if
    // IsSilent is set afterwards.
    nextQuestion = now + SecondsOfSilence;
    // Redirects aren't followed, so a 302 to a sign-in page comes back as such and Failed rejects
    // it.
    HttpRequest request{.Method = "POST",
        .Address = address,
        .Body = FormEscape(text),
        .TimeoutSeconds = timeout,
        .FollowsRedirects = false};
    request.Headers = {{"Content-Type", "application/x-www-form-urlencoded"}};
    if (!key.isEmpty()) request.Headers.emplaceBack("x-api-key", key.toUtf8());
    Http::Send(request, [this, onReply](const HttpReply &reply) {
        // Any status, even 500, shows that somebody speaks again. This has to come before onReply,
        // in which GetGMT may set the flag anew.
        if (reply.Status) IsSilent = false;
        onReply(reply);
    });
}

// Somebody else may answer in the service's place, such as a hotel with its sign-in page, which knows nothing. The type
// tells nothing either, but of all that the service says only its news begins with "<".
static bool IsForeignPage(const QString &text)
{
    // In JSON a quote or a word character comes before any angle bracket within a string, so it
    // doesn't match. An empty reply doesn't match either and passes as an answer, which
    // CheckBanned relies on.
    static const QRegularExpression markup("^[^\\w\"]*<");  // blanks and marks of encodings may stand before it
    return markup.match(text).hasMatch() && !text.contains("<rss");
}

static bool Failed(const HttpReply &reply)
{
    // 200 passes, 302 and 404 fail, and so does a sign-in page sent with 200. Status 0 has no
    // number worth logging, so Error is logged in its place.
    if (reply.Status && reply.Status < 300 && !IsForeignPage(reply.Text())) return false;
    DebugHelper::W(reply.Status ? "HTTP status " + QString::number(reply.Status) + ' ' + reply.Type : reply.Error);
    DebugHelper::W(reply.Text());
    return true;
}

QString DUVService::DUVPostData::ToZip() const { return S::DoZip(S::ToJson(*this)); }

// Backup codes carry the password in their body, too. An ID of one word is a code: who knows it reads the record.
static QString WithoutSecrets(QString body)
{
    const auto sent = S::FromJson<DUVService::DUVSendBody>(body);
    if (!sent.credit.isEmpty()) body.remove(sent.credit);
    // An ID with a dot, such as abc.1, stays in the log. ABCD is blanked wherever it stands as a
    // whole quoted string, but not inside a longer one.
    return sent.id.contains('.') ? body : body.replace('"' + sent.id + '"', "\"\"");
}

void DUVService::_SendHTTP(const QString &body, const QString &saltBody, TextAction OnEnd, TextAction OnError)
{
    const DUVPostData envelope{S::NewSHA256(HashSalt + saltBody + HashSalt), body};
    // CanUse is tested first, so that the body is parsed again by WithoutSecrets only when the
    // line is wanted.
    if (DebugHelper::CanUse) DebugHelper::L("_SendHTTP " + URLFront + " " + WithoutSecrets(body));
    Post(URLFront, envelope.ToZip(), 10, APIKey, [OnEnd, OnError](const HttpReply &reply) {
        const TextAction &answer = Failed(reply) ? OnError : OnEnd;
        if (answer) answer(reply.Text());
    });
}

// A template, so that the body keeps its own type: passed as a DUVSendBody it would lose the
// fields of the payment and group bodies, and ToJson, which isn't virtual, would write the base
// alone.
template<class Body> void DUVService::Send(Body body, TextAction OnEnd, TextAction OnError)
{
    if (body.game.isEmpty()) body.game = GameName;
    // The signed text is body, score and TTL run together: hi, 5 and 60 give hi560. The body must
    // have its final form by now, packed or not.
    _SendHTTP(body.ToJson(), body.body + QString::number(body.score) + QString::number(body.TTL), std::move(OnEnd),
        std::move(OnError));
}

// The body is copied into the callback, because the caller's own may be gone when the login is
// answered. If the login fails, OnError gets a fixed text and not the service's reason.
template<class Body> void DUVService::LoginAndSend(Body body, TextAction OnEnd, TextAction OnError)
{
    CheckLogin([this, body, OnEnd, OnError] { Send(body, OnEnd, OnError); },
        [OnError] {
            if (OnError) OnError("Not login!");
        });
}

// ---- reading

// What can't be read as the expected record is an error like any other.
template<class T> static DUVService::TextAction Reading(
    DUVService::ResultAction<T> OnEnd, DUVService::TextAction OnError, bool isZipped = false)
{
    return [OnEnd, OnError, isZipped](const QString &reply) {
        T result{};
        try {
            const QByteArray text = (isZipped ? S::DoUnzip(reply) : reply).toUtf8();
            // The first token must fit the wanted type, a list for a list and an object for the
            // rest, so a bare number or text is refused before ReadInto.
            if (JsonReader(text).Next() != (Json::IsList<T> ? JsonReader::List : JsonReader::Object))
                throw JsonError("another form of JSON");
            Json::ReadInto(text, result, JsonReader::MostLacking);
        } catch (const std::exception &failure) {
            DebugHelper::W(QString("The service's reply can't be read: ") + failure.what());
            // The reply is passed on as it came, still packed if isZipped is set.
            if (OnError) OnError(reply);
            return;
        }
        // Outside the try, so that an exception from the caller's own OnEnd isn't taken for a bad
        // reply and answered with OnError as well.
        if (OnEnd) OnEnd(result);
    };
}

// Lets an Action stand where a TextAction is wanted. The wrapper itself isn't empty even if OnEnd
// is, hence the test inside.
static DUVService::TextAction Ending(DUVService::Action OnEnd)
{
    return [OnEnd](const QString &) {
        if (OnEnd) OnEnd();
    };
}

// ---- actions

static DUVService::DUVSendBody Make(const QString &action, const QString &id, const QString &poster,
    const QString &credit, const QString &category, const QString &body, qint64 score = 0, qint64 ttl = 0)
{
    // game stays empty for Send to fill with GameName, unless the caller sets it, as GetStock and
    // SetStock do.
    DUVService::DUVSendBody made;
    made.action = action;
    made.id = id;
    made.poster = poster;
    made.credit = credit;
    made.category = category;
    made.body = body;
    made.score = score;
    made.TTL = ttl;
    return made;
}

void DUVService::Auth(
    const QString &poster, const QString &credit, const QString &platformID, Action OnEnd, TextAction OnError)
{
    // This must be Send: LoginAndSend would lead back here through CheckLogin for as long as
    // IsLogin is false.
    Send(
        Make("auth.set", "", poster, credit, {}, platformID),
        [this, poster, credit, OnEnd](const QString &) {
            SetCredit(poster, credit);
            // Set after SetCredit, which clears it.
            IsLogin = true;
            // OnEnd goes first, so an action that waited for this login is sent before the
            // listeners of LoggedIn start theirs.
            if (OnEnd) OnEnd();
            LoggedIn.Invoke();
        },
        OnError);
}

void DUVService::GetStock(const QString &id, const QString &credit, ResultAction<DUVStockedData> OnEnd,
    TextAction OnError, const QString &gameName)
{
    auto body = Make("stock.get", id, {}, credit, {}, "");
    body.game = gameName;
    LoginAndSend(body, Reading<DUVStockedData>(OnEnd, OnError), OnError);
}

void DUVService::GetStockAmount(
    const QString &id, const QString &credit, ResultAction<DUVStockedDataArrayAmount> OnEnd, TextAction OnError)
{
    // The action is the same stock.get as in GetStock, but amount is read as a map and not as one
    // number.
    const auto read = Reading<DUVStockedDataArrayAmount>(OnEnd, OnError);
    LoginAndSend(
        Make("stock.get", id, {}, credit, {}, ""),
        [read](const QString &reply) {
            DebugHelper::L(reply);
            read(reply);
        },
        OnError);
}

void DUVService::SetStock(const QString &id, const QString &poster, const QString &credit, const QString &category,
    const QString &body, qint64 ttl, TextAction OnEnd, TextAction OnError, int score, const QString &gameName)
{
    auto sent = Make("stock.set", id, poster, credit, category, body, score, ttl);
    sent.game = gameName;
    LoginAndSend(sent, OnEnd, OnError);
}

void DUVService::DelStock(
    const QString &id, const QString &poster, const QString &credit, TextAction OnEnd, TextAction OnError)
{
    LoginAndSend(Make("stock.del", id, poster, credit, {}, ""), OnEnd, OnError);
}

void DUVService::SendLog(const QString &id, const QString &poster, const QString &category, const QString &body,
    qint64 ttl, TextAction OnEnd, TextAction OnError)
{
    LoginAndSend(Make("log.add", id, poster, {}, category, body, 0, ttl), OnEnd, OnError);
}

void DUVService::SetScore(const QString &id, const QString &poster, const QString &credit, const QString &category,
    const QString &body, qint64 score, qint64 ttl, TextAction OnEnd, TextAction OnError)
{
    // The body is packed before Send sees it, so the signature is made over the packed text.
    LoginAndSend(Make("score.max", id, poster, credit, category, S::DoZip(body), score, ttl), OnEnd, OnError);
}

void DUVService::SetScoreMaster(const QString &id, const QString &poster, const QString &category, const QString &body,
    qint64 score, qint64 ttl, TextAction OnEnd, TextAction OnError)
{
    LoginAndSend(Make("score.master", id, poster, HashSalt, category, S::DoZip(body), score, ttl), OnEnd, OnError);
}

void DUVService::GetHighScore(const QString &category, const QString &poster, const QString &credit,
    ResultAction<QList<DUVRankingData>> OnEnd, TextAction OnError)
{
    // This reply is packed, hence the true at the end. Of 250 entries the first 200 are handed on,
    // of 150 all.
    const auto read = Reading<QList<DUVRankingData>>(
        [OnEnd](const QList<DUVRankingData> &entries) {
            if (OnEnd) OnEnd(entries.mid(0, MostRanked));
        },
        OnError, true);
    LoginAndSend(
        Make("score.high", "", poster, credit, category, ""),
        [read](const QString &reply) {
            DebugHelper::L("GetHighScore result = " + reply);
            read(reply);
        },
        OnError);
}

void DUVService::GetScoreRealtime(
    const QString &category, ResultAction<QList<DUVStockedData>> OnEnd, TextAction OnError)
{
    // Neither poster nor credit goes along, and the reply is read as plain JSON, unlike that of
    // GetHighScore.
    LoginAndSend(
        Make("score.realtime", {}, {}, {}, category, ""), Reading<QList<DUVStockedData>>(OnEnd, OnError), OnError);
}

void DUVService::AddPay(const QString &id, const QString &poster, const QString &credit, const QString &platform,
    const QString &body, const QString &itemid, int amount, int price, qint64 ttl,
    ResultAction<OrderedMap<qint64>> OnEnd, TextAction OnError)
{
    PaymentDUVSendBody sent;
    // Assigns the base part alone. The payment fields keep their defaults, and those not set
    // below, such as code and payload, stay empty.
    sent.DUVSendBody::operator=(Make("pay.add2", id, poster, credit, {}, body, 0, ttl));
    sent.platform = platform;
    sent.itemid = itemid;
    sent.amount = amount;
    sent.price = price;
    sent.version = 22071900;
    LoginAndSend(sent, Reading<OrderedMap<qint64>>(OnEnd, OnError), OnError);
}

void DUVService::SetPay(const QString &id, const QString &poster, const QString &credit, const QString &body,
    qint64 ttl, TextAction OnEnd, TextAction OnError, const QString &Testing)
{
    // testing belongs to the base body, so no PaymentDUVSendBody is needed here.
    auto sent = Make("pay.set2", id, poster, credit, {}, body, 0, ttl);
    sent.testing = Testing;
    LoginAndSend(sent, OnEnd, OnError);
}

void DUVService::PayCheck(
    const QString &platform, const QString &body, qint64 ttl, TextAction OnEnd, TextAction OnError)
{
    PaymentDUVSendBody sent;
    sent.DUVSendBody::operator=(Make("pay.check", {}, {}, {}, {}, body, 0, ttl));
    sent.platform = platform;
    sent.version = 23011200;
    LoginAndSend(sent, OnEnd, OnError);
}

void DUVService::SetBanned(
    const QString &poster, const QString &credit, const QString &platformID, TextAction OnEnd, TextAction OnError)
{
    // The platform ID travels as the body, as in auth.set and ban.check, and so enters the
    // signature.
    LoginAndSend(Make("ban.set", "", poster, credit, "ban", platformID), OnEnd, OnError);
}

void DUVService::SetBanByMaster(const QString &body, TextAction OnEnd, TextAction OnError)
{
    LoginAndSend(Make("ban.master", "", "Admin", AdminCredit, "ban", body), OnEnd, OnError);
}

// Only a text bans: whatever goes wrong counts as not banned.
void DUVService::CheckBanned(const QString &poster, const QString &credit, const QString &platformID, Action OnEnd,
    TextAction OnBanned, Action OnError)
{
    LoginAndSend(
        Make("ban.check", "", poster, credit, "ban", platformID),
        [OnEnd, OnBanned](const QString &reply) {
            DebugHelper::L("CheckBanned? @" + reply);
            // Failed requests and foreign pages have gone to the error path before this point, so
            // a hotel's sign-in page isn't mistaken for the text of a ban.
            if (reply.isEmpty()) {
                if (OnEnd) OnEnd();
            } else if (OnBanned) OnBanned(reply);
        },
        Ending(OnError ? OnError : OnEnd));
}

void DUVService::DeleteAccount(const QString &poster, const QString &credit, Action OnEnd, TextAction OnError)
{
    // No login comes first, as poster and credit are in the body. IsLogin and the default account
    // aren't touched afterwards.
    Send(Make("account.del", "", poster, credit, {}, ""), Ending(OnEnd), OnError);
}

// ---- groups

static DUVService::DUVSendBodyForGroup MakeForGroup(
    const QString &action, const QString &id, const QString &poster, const QString &credit, const QString &body = "")
{
    // The first element fills the base part; dispname, byname and image start empty, for
    // CreateGroup and JoinGroup to set what they need.
    return {Make(action, id, poster, credit, {}, body), {}, {}, {}};
}

static DUVService::TextAction ReadingGroup(
    DUVService::ResultAction<DUVService::DUVGroupData> OnEnd, DUVService::TextAction OnError)
{
    const auto read = Reading<DUVService::DUVGroupData>(OnEnd, OnError);
    // The raw reply is logged before it is parsed, so it can be looked up even when Reading
    // refuses it.
    return [read](const QString &reply) {
        DebugHelper::L(reply);
        read(reply);
    };
}

void DUVService::CreateGroup(const QString &id, const QString &poster, const QString &credit, const QString &GroupName,
    const QString &PlayerName, const QString &Image, Action OnEnd, TextAction OnError)
{
    auto sent = MakeForGroup("group.create", id, poster, credit);
    sent.dispname = GroupName;
    sent.byname = PlayerName;
    sent.image = Image;
    Send(sent, Ending(OnEnd), OnError);
}

void DUVService::JoinGroup(const QString &id, const QString &poster, const QString &credit, const QString &PlayerName,
    const QString &Image, Action OnEnd, TextAction OnError)
{
    auto sent = MakeForGroup("group.join", id, poster, credit);
    sent.byname = PlayerName;
    sent.image = Image;
    Send(sent, Ending(OnEnd), OnError);
}

void DUVService::KickGroup(const QString &id, const QString &poster, const QString &credit, const QString &TargetUserID,
    Action OnEnd, TextAction OnError)
{
    // The member to be removed goes in the body and so is signed; poster is the one who asks.
    Send(MakeForGroup("group.kick", id, poster, credit, TargetUserID), Ending(OnEnd), OnError);
}

void DUVService::LeaveGroup(
    const QString &id, const QString &poster, const QString &credit, Action OnEnd, TextAction OnError)
{
    Send(MakeForGroup("group.leave", id, poster, credit), Ending(OnEnd), OnError);
}

void DUVService::DeleteGroup(
    const QString &id, const QString &poster, const QString &credit, Action OnEnd, TextAction OnError)
{
    Send(MakeForGroup("group.delete", id, poster, credit), Ending(OnEnd), OnError);
}

void DUVService::GetGroup(const QString &id, const QString &poster, const QString &credit,
    ResultAction<DUVGroupData> OnEnd, TextAction OnError)
{
    Send(MakeForGroup("group.get", id, poster, credit), ReadingGroup(OnEnd, OnError), OnError);
}

void DUVService::GetCurrentGroup(
    const QString &poster, const QString &credit, ResultAction<DUVGroupData> OnEnd, TextAction OnError)
{
    // With no id, poster and credit have to tell which group is meant.
    Send(MakeForGroup("group.current", {}, poster, credit), ReadingGroup(OnEnd, OnError), OnError);
}

// ---- unsigned requests

void DUVService::SendSimpleLog(Action OnEnd, const QStringList &values)
{
    if (values.size() % 2) {
        DebugHelper::W(QString("Invalid parameter set! %1").arg(S::ToJson(values)));
        return;
    }
    OrderedMap<QString> map;
    // The even count keeps i + 1 inside the list. A key given twice keeps its last value, and as
    // Game and UserID follow the loop, they replace a caller's pairs of the same names.
    for (qsizetype i = 0; i < values.size(); i += 2) map[values[i]] = values[i + 1];
    map["Game"] = "cv1";
    map["UserID"] = UserData::UserID();
    SendSimpleLog(map, OnEnd);
}

void DUVService::SendSimpleLog(const OrderedMap<QString> &values, Action OnEnd)
{
    // OnEnd comes after any outcome, so the caller can't tell a lost log from one that arrived.
    Post(URLLogger, S::DoZip(S::ToJson(values)), 3, {}, [OnEnd](const HttpReply &) {
        if (OnEnd) OnEnd();
    });
}

void DUVService::AskUtility(const OrderedMap<QString> &values, double timeout, TextAction OnEnd, Action OnError)
{
    // Sent as unpacked JSON without the API key. OnError carries no text here; the reason is found
    // only in what Failed logs.
    Post(URLUtil, S::ToJson(values), timeout, {}, [OnEnd, OnError](const HttpReply &reply) {
        if (Failed(reply)) {
            if (OnError) OnError();
        } else if (OnEnd) OnEnd(reply.Text());
    });
}

void DUVService::GetURLContent(const QString &key, TextAction OnEnd, Action OnError)
{
    // The news is markup and gets through Failed only by the rss mark that IsForeignPage looks
    // for.
    AskUtility({{"action", "http"}, {"key", key}}, 3, OnEnd, OnError);
}

void DUVService::GetMogera(const QString &gid, const QString &otp, int r, TextAction OnEnd, Action OnError)
{
    AskUtility({{"action", "mogera"}, {"gid", gid}, {"otp", otp}, {"r", QString::number(r)}}, 30, OnEnd, OnError);
}

void DUVService::GetGMT(std::function<void(double)> OnEnd, Action OnError, double timeout)
{
    Post(URLGMT, "{}", timeout, APIKey, [this, OnEnd, OnError](const HttpReply &reply) {
        // The one place in this class that declares the service silent; from then on Post holds
        // questions back. With |= a reply that isn't late leaves the flag as Post has just left
        // it.
        IsSilent |= reply.IsLate;
        double seconds = 0;
        // An answer that passes Failed but isn't a number ends in OnError too, so OnEnd gets only
        // seconds that were really parsed.
        if (Failed(reply) || !NumberEx::TrySafeDoubleParse(reply.Text(), seconds)) {
            if (OnError) OnError();
        } else if (OnEnd) OnEnd(seconds);
    });
}
