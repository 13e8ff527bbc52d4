#include "ArrivedTown.h"
#include "BMS.h"
#include "L.h"
#include "MasterQuery.h"
#include "NotificationManager.h"
#include "NotificationPlatform.h"
#include "ServiceThread.h"
#include <QElapsedTimer>
#include <QProcess>
#include <QtDBus/QDBusConnection>
#include <QtDBus/QDBusMessage>
#include <QtDBus/QDBusVirtualObject>

namespace {

constexpr auto Service = "org.freedesktop.Notifications", Place = "/org/freedesktop/Notifications";

// A desktop's notification service. It shares the game's thread, so a call that the game waits for gets no answer.
class Desktop : public QDBusVirtualObject {
public:
    QStringList Showing() const { return notes.values(); }
    bool Hangs = false;
    QList<QDBusMessage> Unanswered;

private:
    QString introspect(const QString &) const override { return ""; }
    bool handleMessage(const QDBusMessage &message, const QDBusConnection &bus) override
    {
        if (Hangs) return Unanswered.append(message), true;
        const QVariantList given = message.arguments();
        const auto answer = [&](const QVariant &value) { return bus.send(message.createReply(value)); };
        if (message.member() == "GetCapabilities") return answer(QStringList{"body", "body-markup"});
        if (message.member() == "CloseNotification")
            return notes.remove(given[0].toUInt()), bus.send(message.createReply());
        if (message.member() != "Notify" || message.signature() != "susssasa{sv}i") return false;
        EXPECT_TRUE(QFile::exists(QUrl(given[2].toString()).toLocalFile()));
        notes[++last] = given[3].toString() + ": " + given[4].toString();
        return answer(last);
    }
    QMap<uint, QString> notes;
    uint last = 0;
};

// The game as it lies minimised in front of a desktop on a bus of its own.
class Reminders : public ArrivedTown {
protected:
    void SetUp() override
    {
        bus.start("dbus-daemon", {"--session", "--nofork", "--print-address"});
        ASSERT_TRUE(bus.waitForReadyRead(30'000)) << bus.errorString().toStdString();
        const QByteArray address = bus.readLine().trimmed();
        qputenv("DBUS_SESSION_BUS_ADDRESS", address);
        ArrivedTown::SetUp();
        QDBusConnection connection = QDBusConnection::connectToBus(address, "desktop");
        ASSERT_TRUE(connection.registerVirtualObject(Place, &desktop) && connection.registerService(Service));
        NotificationPlatform::Patience = 300'000;  // the desktop only answers when this thread gets to it
    }
    void TearDown() override
    {
        QDBusConnection::disconnectFromBus("desktop");
        ArrivedTown::TearDown();
        NotificationPlatform::Reset();
        bus.kill();
        bus.waitForFinished();
    }
    static bool Await(const std::function<bool()> &done)
    {
        QElapsedTimer waited;
        for (waited.start(); !done() && waited.elapsed() < 30'000;) QCoreApplication::processEvents({}, 20);
        return done();
    }
    static void Minimise(bool away)
    {
        Machine::I().Headless = !away;  // nobody sees a desktop without a display
        Behaviour::TellPaused(away);
    }

    QProcess bus;
    Desktop desktop;
};

TEST_F(Reminders, WhatIsDueShowsOnTheDesktopUntilThePlayerIsBack)
{
    for (const m_newsprefab &page : BMS::All<m_newsprefab>()) UserData::SetStrKey(page.ID);
    UserData::SetStrKey(UserData::KEY_LOCAL_NOTIFICATION);
    Arrive();
    const ExMasterData *discount = MasterQuery::GetDiscountsIncomingForNotification().value(0);
    ASSERT_TRUE(discount);
    const DateTime start = discount->EnableSpan()->ThisSpanFrom();
    ServerTimeManager::SetServerStartTime(start.AddHours(-9).AddSeconds(-1.5).Marked(DateTime::Kind::Utc));

    Minimise(true);
    FreshMachine::Utc = FreshMachine::Utc + 2;
    const QString offer = "Cindervaults: " + discount->StrBodyDiscountNotification();
    EXPECT_TRUE(Await([&] { return desktop.Showing().contains(offer); }))  // others may be due as well
        << desktop.Showing().join('|').toStdString();
    Minimise(false);
    EXPECT_TRUE(Await([&] { return desktop.Showing().isEmpty(); }));

    desktop.Hangs = true;
    Minimise(true);
    NotificationManager::AddNotification("Come back", "Cindervaults", "Other", 0);
    ASSERT_TRUE(Await([&] { return !desktop.Unanswered.isEmpty(); }));
    EXPECT_FALSE(ServiceThread::EndAll(1)) << "the game knows that it needn't wait";

    desktop.Hangs = false;
    for (const QDBusMessage &question : desktop.Unanswered)
        QDBusConnection("desktop").send(question.createReply(QStringList()));
    EXPECT_TRUE(Await([] { return ServiceThread::EndAll(1); }));
    Minimise(false);
}

}  // namespace
