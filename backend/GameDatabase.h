#pragma once
#include <QHash>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QVariantList>
#include <memory>
#include <stdexcept>

struct DatabaseError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The server's memory: one SQLite file. Statements are prepared once. Several may have the same file open, each on its
// own thread. A file that is no database is set aside and a new one begun.
class GameDatabase {
public:
    explicit GameDatabase(const QString &file);
    ~GameDatabase();

    using Row = QVariantList;
    QList<Row> Rows(const char *sql, const Row &values = {});
    int Run(const char *sql, const Row &values = {});  // how many rows it changed

    // All or nothing: what isn't kept is undone. One that lasts outlives a power cut, too: keeping it waits for the
    // disk.
    class Change {
    public:
        explicit Change(GameDatabase &database, bool lasts = false);
        ~Change();
        void Keep();

    private:
        GameDatabase *database;
    };

private:
    bool IsWhole(const QString &file);  // then it is open
    void Open(const QString &file);
    void TakeAlone(const QString &file);
    void Close();
    QSqlQuery &Execute(const char *sql, const Row &values);
    void WaitForDisk(bool waits);

    using FileID = std::pair<dev_t, ino_t>;  // whatever it is called
    static FileID IDOf(const QString &file);

    QString name, path;
    FileID itself, newest;  // the open file, and the one beside it with its newest pages
    int lock = -1;  // open and locked where one has the file alone: the system frees it however the program ends
    bool waitsForDisk = false;
    QHash<QByteArray, std::shared_ptr<QSqlQuery>> prepared;
};
