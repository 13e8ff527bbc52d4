#include "GameDatabase.h"
#include <QDateTime>
#include <QFile>
#include <QSqlError>
#include <QSqlRecord>
#include <QTemporaryFile>
#include <QUrl>
#include <QUuid>
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

// Records are of a kind: "stock" (by id), "score" (listed by category), "log", "line" (the logger's). The row number
// rises with every write, so it tells older from newer among equal scores. Bodies stand last: what is only looked
// through never reads them.
static const char *const Tables[] = {
    "CREATE TABLE IF NOT EXISTS accounts(game TEXT, poster TEXT, credit TEXT, PRIMARY KEY(game, poster)) WITHOUT ROWID",
    "CREATE INDEX IF NOT EXISTS accounts_by_poster ON accounts(poster, credit)",
    "CREATE TABLE IF NOT EXISTS records(turn INTEGER PRIMARY KEY, kind TEXT, game TEXT, id TEXT, poster TEXT,"
    " category TEXT, score INTEGER, updated INTEGER, ttl INTEGER, body TEXT, UNIQUE(kind, game, id))",
    "CREATE INDEX IF NOT EXISTS best_oldest ON records(kind, game, category, score DESC)",
    "CREATE INDEX IF NOT EXISTS newest ON records(kind, game, category)",
    "DROP INDEX IF EXISTS best_newest",
    "CREATE INDEX IF NOT EXISTS by_poster ON records(game, poster)",
    "CREATE TABLE IF NOT EXISTS receipts(game TEXT, id TEXT, poster TEXT, item TEXT, PRIMARY KEY(game, id)) WITHOUT "
    "ROWID",
    "CREATE TABLE IF NOT EXISTS bans(game TEXT, banned TEXT, PRIMARY KEY(game, banned)) WITHOUT ROWID",
    // Of rankings and chats, without those of the banned.
    "CREATE VIEW IF NOT EXISTS entries AS SELECT * FROM records WHERE kind = 'score'"
    " AND NOT EXISTS (SELECT 1 FROM bans WHERE bans.game = records.game AND banned = poster)",
    "CREATE TABLE IF NOT EXISTS sign_in_bans(game TEXT, login TEXT, PRIMARY KEY(game, login)) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS groups(game TEXT, code TEXT, poster TEXT, category TEXT, dispname TEXT,"
    " updated INTEGER, ttl INTEGER, PRIMARY KEY(game, code)) WITHOUT ROWID",
    "CREATE TABLE IF NOT EXISTS members(turn INTEGER PRIMARY KEY, game TEXT, code TEXT, poster TEXT, dispname TEXT,"
    " image TEXT, UNIQUE(game, poster))",
    "CREATE INDEX IF NOT EXISTS members_by_group ON members(game, code)",
};

static bool IsDamage(const QString &error) { return error.contains("not a database") || error.contains("malformed"); }

static bool CanBeRead(const QString &path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) return false;
    while (!file.atEnd())
        if (file.read(1 << 20).isEmpty()) return false;
    return true;
}

GameDatabase::GameDatabase(const QString &file)
{
    if (IsWhole(file) || IsWhole(file)) return;  // SQLite takes a read that failed for damage, too
    const QString aside = file + ".broken-" + QDateTime::currentDateTimeUtc().toString("yyyyMMddHHmmsszzz");
    if (!CanBeRead(file) || !QFile::rename(file, aside))
        throw DatabaseError(qPrintable(file + " is damaged or can't be read"));
    qWarning("server: %s is damaged, kept as %s", qPrintable(file), qPrintable(aside));
    Open(file);
}

GameDatabase::~GameDatabase() { Close(); }

bool GameDatabase::IsWhole(const QString &file)
{
    try {
        Open(file);
        return true;
    } catch (const DatabaseError &error) {
        Close();
        if (!IsDamage(error.what())) throw;
        return false;
    }
}

// By file locks and shared memory SQLite lets several programs use a file. Some network folders have neither.
static bool CanShareFiles(const QString &neighbour)
{
    QTemporaryFile probe(neighbour + "-XXXXXX");
    if (!probe.open() || !probe.resize(1)) return true;
    struct flock whole = {};
    whole.l_type = F_WRLCK;
    return fcntl(probe.handle(), F_SETLK, &whole) == 0 && probe.map(0, 1);
}

// A folder can be locked there all the same.
void GameDatabase::TakeAlone(const QString &file)
{
    const QByteArray path = QFile::encodeName(file + ".lock");
    mkdir(path.constData(), S_IRWXU);
    lock = open(path.constData(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (lock >= 0 && flock(lock, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        throw DatabaseError(qPrintable(file + " is in use"));
}

GameDatabase::FileID GameDatabase::IDOf(const QString &file)
{
    struct stat found {};
    stat(QFile::encodeName(file).constData(), &found);
    return {found.st_dev, found.st_ino};
}

void GameDatabase::Open(const QString &file)
{
    name = "server-" + QUuid::createUuid().toString(QUuid::WithoutBraces);
    QSqlDatabase database = QSqlDatabase::addDatabase("QSQLITE", name);
    database.setDatabaseName(file);
    const bool isShared = CanShareFiles(file);
    if (!isShared) {
        TakeAlone(file);
        database.setConnectOptions("QSQLITE_OPEN_URI");
        database.setDatabaseName(QUrl::fromLocalFile(file).toEncoded() + "?vfs=unix-none");
    }
    if (!database.open()) throw DatabaseError(qPrintable(file + ": " + database.lastError().text()));
    QFile::setPermissions(file, QFile::ReadOwner | QFile::WriteOwner);  // it holds the players' saves
    path = file;
    itself = IDOf(file);
    if (!isShared) Rows("PRAGMA locking_mode = EXCLUSIVE");
    Rows("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = NORMAL");
    if (const auto found = Rows("PRAGMA quick_check(1)"); found.value(0).value(0) != "ok")
        throw DatabaseError("malformed");
    Change change(*this);
    for (const char *table : Tables) Run(table);
    if (Rows("PRAGMA user_version").value(0).value(0)
        == 0) {  // operators' bans of sign-in ids stood among the accounts'
        Run("INSERT OR IGNORE INTO sign_in_bans(game, login) SELECT game, banned FROM bans"
            " WHERE NOT EXISTS (SELECT 1 FROM accounts WHERE accounts.game = bans.game AND poster = banned)");
        Run("PRAGMA user_version = 1");
    }
    change.Keep();
    newest = IDOf(file + "-wal");
    prepared.clear();
}

// When another file has taken the place of the open one, SQLite leaves its newest pages beside it. The next who opens
// that one would take them for its own. Newest pages that have come with the other file are needed, and stay.
void GameDatabase::Close()
{
    const FileID there = IDOf(path), none;
    const bool isReplaced = there != none && itself != none && there != itself;
    const bool leavesPages = isReplaced && newest != none && newest == IDOf(path + "-wal");
    prepared.clear();
    QSqlDatabase::removeDatabase(name);
    if (leavesPages)
        for (const char *rest : {"-wal", "-shm"}) QFile::remove(path + rest);
    newest = none;
    if (lock >= 0) close(lock);
    lock = -1;
}

QSqlQuery &GameDatabase::Execute(const char *sql, const Row &values)
{
    auto &query = prepared[QByteArray::fromRawData(sql, qsizetype(qstrlen(sql)))];
    if (!query) {
        query = std::make_shared<QSqlQuery>(QSqlDatabase::database(name));
        query->setForwardOnly(true);
        if (!query->prepare(sql)) {
            const QString reason = query->lastError().text();
            prepared.remove(sql);
            throw DatabaseError(qPrintable(reason));
        }
    }
    for (qsizetype i = 0; i < values.size(); ++i) query->bindValue(int(i), values[i]);
    if (!query->exec()) throw DatabaseError(qPrintable(query->lastError().text()));
    return *query;
}

QList<GameDatabase::Row> GameDatabase::Rows(const char *sql, const Row &values)
{
    QSqlQuery &query = Execute(sql, values);
    const int columns = query.record().count();
    QList<Row> rows;
    while (query.next()) {
        Row row;
        for (int i = 0; i < columns; ++i) row.append(query.value(i));
        rows.append(row);
    }
    if (query.lastError().isValid()) throw DatabaseError(qPrintable(query.lastError().text()));
    query.finish();
    return rows;
}

int GameDatabase::Run(const char *sql, const Row &values)
{
    QSqlQuery &query = Execute(sql, values);
    const int changed = query.numRowsAffected();
    query.finish();
    return changed;
}

// The setting counts from its preparation on, so it can't stay prepared.
void GameDatabase::WaitForDisk(bool waits)
{
    if (std::exchange(waitsForDisk, waits) == waits) return;
    const char *setting = waits ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = NORMAL";
    prepared.remove(setting);
    Run(setting);
}

GameDatabase::Change::Change(GameDatabase &database, bool lasts) : database(&database)
{
    database.WaitForDisk(lasts);
    database.Run("BEGIN IMMEDIATE");
}

GameDatabase::Change::~Change()
{
    try {
        if (database) database->Run("ROLLBACK");
    } catch (const DatabaseError &) {  // after a write that failed, SQLite has undone everything by itself
    }
}

void GameDatabase::Change::Keep()
{
    database->Run("COMMIT");
    database = nullptr;
}
