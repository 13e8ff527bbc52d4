#pragma once
#include "DateTime.h"
#include "Event.h"
#include "Json.h"
#include "OrderedMap.h"
#include "StoredPaidItem.h"
#include <functional>

struct HttpReply;

// The client of the game's service. Every operation returns at once and ends in exactly one of its callbacks, between
// two frames; either may be absent. Nothing raises, retries or queues. A reply that isn't of the expected form is an
// error. Most actions log in first; account deletion and the group actions don't.
//
// There is one for the whole run (DUVManager::S). Keys, salts and addresses come from ServiceKeys.
class DUVService {
public:
    using Action = std::function<void()>;
    using TextAction = std::function<void(const QString &)>;
    template<class T> using ResultAction = std::function<void(const T &)>;

    // ---- what is sent
    struct DUVPostData {
        QString salt, body;  // signature, the request's JSON
        QString ToZip() const;
        RECORD
    };
    struct DUVSendBody {
        QString action, game, id, poster, credit, category, body, testing;
        qint64 score = 0, TTL = 0;
        QString ToJson() const;
        RECORD
    };
    struct PaymentDUVSendBody : DUVSendBody {
        QString platform, code, json, signature, payload, itemid;
        int amount = 0, price = 0, version = 0;
        QString ToJson() const;
        RECORD
    };
    struct DUVSendBodyForGroup : DUVSendBody {
        QString dispname, byname, image;  // the group's name; the player's name and picture
        QString ToJson() const;
        RECORD
    };

    // ---- what comes back
    struct DUVStockedData {
        QString id, poster, category, body;
        qint64 score = 0, amount = 0;
        QString updated;
        qint64 timestamp = 0, TTL = 0;
        bool IsExists() const { return !id.isEmpty(); }
        QString RawBody() const;  // raises ZipError
        DateTime ThisUpdated() const;
        static DUVStockedData FromJson(const QString &json);
        RECORD
    };
    struct DUVStockedDataArrayAmount {
        QString id, poster, category, body;
        qint64 score = 0;
        QString updated;
        qint64 timestamp = 0, TTL = 0;
        OrderedMap<qint64> amount;  // by currency
        bool IsExists() const { return !id.isEmpty(); }
        QString RawBody() const;
        DateTime ThisUpdated() const;
        static DUVStockedDataArrayAmount FromJson(const QString &json);
        RECORD
    };
    static constexpr qsizetype MostRanked = 200;  // entries that count; honest servers send half as many
    struct DUVRankingData {
        int rank = 0;
        qint64 score = 0;
        QString poster, body;
        QString RawBody() const;  // unpacked once; uploads of adventurers are packed twice
        bool IsBlank() const { return body.isEmpty(); }
        RECORD
    };
    struct DUVGroupMemberData {
        QString poster, dispname, image;
        RECORD
    };
    struct DUVGroupData {
        QString id, poster, category, dispname;  // the owner is the poster
        QList<DUVGroupMemberData> members;
        QString updated;
        qint64 timestamp = 0, TTL = 0;
        bool IsExists() const { return !id.isEmpty(); }
        bool IsFull() const;
        DateTime ThisUpdated() const;
        RECORD
    };
    using StoredPaidItem = ::StoredPaidItem;

    // ---- settings and login
    QString HashSalt, URLFront, URLLogger, URLUtil, URLGMT, APIKey, AdminCredit;
    QString GameName = "cv1";
    bool IsLogin = false;
    bool IsLockedOut = false;  // the last login failed by its password: an operator has replaced it
    // It doesn't even tell the time. To wait for it at every step would take minutes, so that until it speaks again one
    // question in half a minute goes out, and the others fail at once.
    bool IsSilent = false;
    Event<> LoggedIn;  // whoever asked for it
    QString DefaultPoster, DefaultCredit;

    DUVService();
    void UseServer(const QString &address);  // the four endpoints of one server

    bool IsCreditReady() const { return !DefaultPoster.isEmpty() && !DefaultCredit.isEmpty(); }
    bool IsReady() const;  // logged in, and the network may be used
    void SetCredit(const QString &poster, const QString &credit);
    void SetCurrentGame(const QString &gameName);
    void SetForceLogin() { IsLogin = true; }
    void CheckLogin(Action OnAct, Action OnError = {});  // logged in: OnAct runs inside the call
    void Auth(
        const QString &poster, const QString &credit, const QString &platformID, Action OnEnd, TextAction OnError = {});

    // ---- records by id; an empty gameName is the current game
    void GetStock(const QString &id, const QString &credit, ResultAction<DUVStockedData> OnEnd, TextAction OnError = {},
        const QString &gameName = {});
    void GetStockAmount(const QString &id, const QString &credit, ResultAction<DUVStockedDataArrayAmount> OnEnd,
        TextAction OnError = {});
    void SetStock(const QString &id, const QString &poster, const QString &credit, const QString &category,
        const QString &body, qint64 ttl, TextAction OnEnd = {}, TextAction OnError = {}, int score = 0,
        const QString &gameName = {});
    void DelStock(const QString &id, const QString &poster, const QString &credit, TextAction OnEnd = {},
        TextAction OnError = {});
    void SendLog(const QString &id, const QString &poster, const QString &category, const QString &body, qint64 ttl,
        TextAction OnEnd = {}, TextAction OnError = {});

    // ---- rankings and chats; SetScore packs the body
    void SetScore(const QString &id, const QString &poster, const QString &credit, const QString &category,
        const QString &body, qint64 score, qint64 ttl, TextAction OnEnd = {}, TextAction OnError = {});
    void SetScoreMaster(const QString &id, const QString &poster, const QString &category, const QString &body,
        qint64 score, qint64 ttl, TextAction OnEnd = {}, TextAction OnError = {});  // operators' tools only
    void GetHighScore(const QString &category, const QString &poster, const QString &credit,
        ResultAction<QList<DUVRankingData>> OnEnd, TextAction OnError = {});
    void GetScoreRealtime(const QString &category, ResultAction<QList<DUVStockedData>> OnEnd, TextAction OnError = {});

    // ---- purchases
    void AddPay(const QString &id, const QString &poster, const QString &credit, const QString &platform,
        const QString &body, const QString &itemid, int amount, int price, qint64 ttl,
        ResultAction<OrderedMap<qint64>> OnEnd, TextAction OnError = {});
    void SetPay(const QString &id, const QString &poster, const QString &credit, const QString &body, qint64 ttl,
        TextAction OnEnd, TextAction OnError, const QString &Testing);  // operators' tools only
    void PayCheck(
        const QString &platform, const QString &body, qint64 ttl, TextAction OnEnd = {}, TextAction OnError = {});

    // ---- accounts
    void SetBanned(const QString &poster, const QString &credit, const QString &platformID, TextAction OnEnd = {},
        TextAction OnError = {});
    void SetBanByMaster(const QString &body, TextAction OnEnd = {}, TextAction OnError = {});  // operators' tools only
    void CheckBanned(const QString &poster, const QString &credit, const QString &platformID, Action OnEnd,
        TextAction OnBanned, Action OnError = {});  // without OnError a failure ends in OnEnd
    void DeleteAccount(const QString &poster, const QString &credit, Action OnEnd, TextAction OnError = {});

    // ---- groups
    void CreateGroup(const QString &id, const QString &poster, const QString &credit, const QString &GroupName,
        const QString &PlayerName, const QString &Image, Action OnEnd, TextAction OnError = {});
    void JoinGroup(const QString &id, const QString &poster, const QString &credit, const QString &PlayerName,
        const QString &Image, Action OnEnd, TextAction OnError = {});
    void KickGroup(const QString &id, const QString &poster, const QString &credit, const QString &TargetUserID,
        Action OnEnd, TextAction OnError = {});
    void LeaveGroup(
        const QString &id, const QString &poster, const QString &credit, Action OnEnd, TextAction OnError = {});
    void DeleteGroup(
        const QString &id, const QString &poster, const QString &credit, Action OnEnd, TextAction OnError = {});
    void GetGroup(const QString &id, const QString &poster, const QString &credit, ResultAction<DUVGroupData> OnEnd,
        TextAction OnError = {});
    void GetCurrentGroup(
        const QString &poster, const QString &credit, ResultAction<DUVGroupData> OnEnd, TextAction OnError = {});

    // ---- unsigned requests, without a login
    void SendSimpleLog(
        Action OnEnd, const QStringList &values);  // key, value, key, value, ...; an odd number sends nothing
    void SendSimpleLog(const OrderedMap<QString> &values, Action OnEnd = {});
    void GetURLContent(const QString &key, TextAction OnEnd, Action OnError = {});  // the news
    void GetMogera(const QString &gid, const QString &otp, int r, TextAction OnEnd, Action OnError = {});
    void GetGMT(std::function<void(double)> OnEnd, Action OnError = {}, double timeout = 30);  // seconds since 1970

    // ---- lifetimes in seconds
    static qint64 SecondDay(int day) { return qint64(day) * 86'400; }
    static qint64 SecondWeek(int week) { return qint64(week) * 604'800; }
    static qint64 SecondMonth(int month) { return qint64(month) * 2'592'000; }
    static qint64 SecondYear(int year) { return qint64(year) * 31'536'000; }

private:
    static constexpr double SecondsOfSilence = 30;
    double nextQuestion = 0;  // of the frames' clock, to a silent service
    void Post(const QString &address, const QString &text, double timeout, const QString &key,
        std::function<void(const HttpReply &)> onReply);
    void _SendHTTP(const QString &body, const QString &saltBody, TextAction OnEnd, TextAction OnError);
    template<class Body> void Send(Body body, TextAction OnEnd, TextAction OnError);  // without a login
    template<class Body> void LoginAndSend(Body body, TextAction OnEnd, TextAction OnError);
    void AskUtility(const OrderedMap<QString> &values, double timeout, TextAction OnEnd, Action OnError);
};
