/*
 * Asks servers for the time and turns their answers into the clocks' starting points. Init sets
 * both clocks from a text date, Init2 only the universal one from seconds, so the later answer
 * decides Now2. Each hands its OnEnd to AsyncManager on success and failure alike, so a start that
 * waits for it goes on. GetNetworkTime sets no clock: it gives the time to its caller.
 */
#include "AsyncManager.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "Frame.h"
#include "Http.h"
#include "ServerTimeManager.h"
#include <QTimer>
#include <QUdpSocket>
#include <QtEndian>

// For each of the two questions. A server that accepts but doesn't answer then costs less than the start has.
static constexpr double Patience = 5;

void ServerTimeManager::Init(Action OnEnd)
{
    const QString address = DeployManager::Values.URLClock;
    DebugHelper::L("ST.init @" + address);
    // Only an address other than the backend's own GMT address may redirect.
    const bool isOther = address != DUVManager::S()->URLGMT;
    const HttpRequest request{.Address = address, .TimeoutSeconds = Patience, .FollowsRedirects = isOther};
    Http::Send(request, [OnEnd](const HttpReply &reply) {
        if (reply.Error.isEmpty()) {
            // The date may come as a quoted JSON string; without the quotes it parses like bare
            // text.
            const QString body = reply.Text().remove('"');
            DebugHelper::L("ST.SetServerStartTime body = " + body);
            // A body that is no date leaves the clocks as they were.
            if (const auto date = TryParse(body)) SetServerStartTime(*date);
        } else {
            DebugHelper::W("ST.SetServerStartTime failed!\n" + reply.Error);
        }
        AsyncManager::AddAction(OnEnd);
    });
}

void ServerTimeManager::Init2(Action OnEnd)
{
    const auto set = [OnEnd](double seconds) {
        // The answer is taken back to the program's start: 1000 received at real time 12 is kept
        // as 988.
        ServerStartTime2 = UnixDatetime(seconds - Frame::I().RealTime());
        AsyncManager::AddAction(OnEnd);
    };
    const auto fail = [OnEnd] {
        DebugHelper::W("ST.Init2 failed! using local UTC");
        UseDeviceClock();
        AsyncManager::AddAction(OnEnd);
    };
    DUVManager::S()->GetGMT(set, fail, Patience);
}

quint32 ServerTimeManager::SwapEndianness(quint32 value) { return qbswap(value); }

void ServerTimeManager::GetNetworkTime(std::function<void(const DateTime &)> OnEnd, Action OnError)
{
    constexpr int RequestSize = 48, SecondsAt = 40, FractionAt = 44;
    auto *socket = new QUdpSocket;
    // Shared by all the callbacks below; while it holds a value, the question is open.
    const auto waiting = std::make_shared<std::optional<Frame::Outstanding>>(std::in_place);
    const auto finish = [socket, waiting](const Action &tell) {
        if (!*waiting) return;
        // Emptied before the caller is told, so a reply, error or timeout that comes later does
        // nothing. The socket goes by deleteLater because this can run inside one of its own
        // signals.
        waiting->reset();
        socket->deleteLater();
        if (tell) tell();
    };
    // 0x1B is NTP version 3, client mode; the rest of the request may be zero.
    QObject::connect(socket, &QUdpSocket::connected, socket,
        [socket] { socket->write("\x1B" + QByteArray(RequestSize - 1, '\0')); });
    QObject::connect(socket, &QUdpSocket::readyRead, socket, [=] {
        const QByteArray reply = socket->read(RequestSize);
        if (reply.size() < RequestSize) return finish(OnError);
        // NTP sends the high byte first. Bytes 00 00 01 00 read as little-endian give 0x00010000,
        // and swapped 256, whatever the machine's own order.
        const auto word = [&](int at) { return SwapEndianness(qFromLittleEndian<quint32>(reply.constData() + at)); };
        // The fraction counts 2^32nds of a second: 0x80000000 is 0.5.
        const double seconds = word(SecondsAt), fraction = word(FractionAt) / 4294967296.0;
        finish([&] {
            if (OnEnd) OnEnd(DateTime(1900, 1, 1, 0, 0, 0, DateTime::Kind::Utc).AddSeconds(seconds + fraction));
        });
    });
    QObject::connect(socket, &QUdpSocket::errorOccurred, socket, [=] { finish(OnError); });
    // With the socket as context, the timer's call is dropped once the socket is deleted.
    QTimer::singleShot(3000, socket, [=] { finish(OnError); });
    socket->connectToHost(NetworkTimeServer, NetworkTimePort);
}
