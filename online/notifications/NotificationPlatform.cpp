/*
 * Keeps scheduled notifications in Pending until they are due and then shows them through the
 * desktop's service over D-Bus. Schedule adds a note and calls ShowDue, which sorts out what is
 * due and sets an alarm to call itself again. The blocking calls run on the thread of Hand, which
 * alone touches the numbers in `shown`, so that list needs no lock. Pending stays with the callers
 * of Schedule and the alarm.
 */
#include "NotificationPlatform.h"
#include "ContentStore.h"
#include "Machine.h"
#include "ServiceThread.h"
#include "TaggedText.h"
#include <QCoreApplication>
#include <QTimer>
#include <QUrl>
#include <QtDBus/QDBusConnection>
#include <QtDBus/QDBusReply>

namespace {

// The service, used only by the one thread of `Hand`: it may answer late or never.
class Desktop {
public:
    void Show(const QString &title, const QString &body, const QString &icon)
    {
        const QDBusReply<QStringList> abilities = Ask("GetCapabilities", {});
        // Where the service reads markup, a body like "a < b" has to be escaped; elsewhere the
        // escapes would be visible. A failed answer counts as no markup.
        const QString text = abilities.value().contains("body-markup") ? body.toHtmlEscaped() : body;
        const QDBusReply<uint> number =
            Ask("Notify", {"Cindervaults", 0u, icon, title, text, QStringList(), QVariantMap(), -1});
        // Without a valid answer there is no number by which to close it later.
        if (number.isValid()) shown.append(number);
    }
    void Clear()
    {
        // The list is emptied first, so no number is closed twice.
        for (const uint number : std::exchange(shown, {})) Ask("CloseNotification", {number});
    }

private:
    static QDBusMessage Ask(const char *method, const QVariantList &arguments)
    {
        static constexpr auto Service = "org.freedesktop.Notifications";
        auto question = QDBusMessage::createMethodCall(Service, "/org/freedesktop/Notifications", Service, method);
        question.setArguments(arguments);
        return QDBusConnection::sessionBus().call(question, QDBus::Block, NotificationPlatform::Patience);
    }
    QList<uint> shown;
} desktop;

ServiceThread &Hand()
{
    static ServiceThread hand;
    return hand;
}

QString FileOf(const QString &icon)
{
    if (!ContentStore::Has(icon, ContentStore::Icon)) return "";
    return QUrl::fromLocalFile(ContentStore::Path(icon, ContentStore::Icon)).toString();
}

}  // namespace

void NotificationPlatform::Schedule(const Content &content, int delay)
{
    Pending.append({content, delay, Machine::I().UtcNow() + delay});
    ShowDue();
}

// Frames rest while the game is paused, so it has an alarm. A sleeping device stops that too: it looks every minute.
void NotificationPlatform::ShowDue()
{
    // The application owns the timer and deletes it; the QPointer then turns null and a new timer
    // is made.
    static QPointer<QTimer> alarm;
    if (!alarm) {
        alarm = new QTimer(QCoreApplication::instance());
        alarm->setSingleShot(true);
        QObject::connect(alarm, &QTimer::timeout, ShowDue);
    }
    const double now = Machine::I().UtcNow();
    // A note due in 15 seconds sets the alarm to 15 seconds, one due in two hours to 60, after
    // which it looks again.
    double next = now + 60;
    // Takes the whole list out and puts back what isn't due, so nothing is removed while looping
    // over it. Due notes of a headless run are dropped.
    for (const Scheduled &note : std::exchange(Pending, {})) {
        if (note.Due > now) {
            next = std::min(next, note.Due);
            Pending.append(note);
        } else if (!Machine::I().Headless) {
            // Text and icon are worked out here and captured by value, which leaves the thread
            // nothing but the call to the service.
            Hand().Do([title = note.Title, body = TaggedText::Read(note.Body).Plain, icon = FileOf(note.LargeIcon)] {
                desktop.Show(title, body, icon);
            });
        }
    }
    // The extra millisecond makes up for the fraction that the conversion cuts off; the alarm
    // would otherwise ring just before the note is due.
    if (!Pending.isEmpty()) alarm->start(int((next - now) * 1000) + 1);
}

void NotificationPlatform::ClearAllDelivered()
{
    Hand().Do([] { desktop.Clear(); });
}

void NotificationPlatform::Reset()
{
    isInitialized = Fails = false;
    Patience = 2000;
    Pending.clear();
}
