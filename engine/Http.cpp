#include "Http.h"
#include "Frame.h"
#include "Machine.h"
#include <QCoreApplication>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QRegularExpression>
#include <QStringDecoder>
#include <QTimer>
#include <algorithm>
#include <set>

static constexpr int MostSilentSeconds = 60;  // a connection under way is then cut by Qt, a resting one is left
static constexpr int MostLateInARow = 3;

std::function<bool(const HttpRequest &, Http::OnReply)> Http::Transport;
double Http::AnswerDelay = 0;

namespace {
int lateInARow = 0;
double lastUse = 0;  // of the machine's uptime

struct Call {
    Http::OnReply OnReply;
    QPointer<QNetworkReply> Network;
    Frame::Handle TimeLimit = 0;
    std::unique_ptr<Frame::Outstanding> Outstanding;
    int LateBefore = lateInARow;
};
using SharedCall = std::shared_ptr<Call>;
std::set<SharedCall> running;
QPointer<QNetworkAccessManager> network;
}

// A silent network leaves dead connections behind, and Qt opens only a few to each server: the next request gets new
// ones. Who still waits for an answer keeps the old, which clearing Qt's cache would cut. Late requests that were under
// way together count as one, since a slow line first needs its time to connect.
static void LeaveDeadConnections(const SharedCall &call, const HttpReply &reply)
{
    if (reply.Status) lateInARow = 0;
    if (!reply.IsLate || call->LateBefore != lateInARow || ++lateInARow < MostLateInARow) return;
    lateInARow = 0;
    network = nullptr;
}

static void DeleteUnlessUsed(QNetworkAccessManager *manager)
{
    const auto uses = [=](const auto &call) { return call->Network && call->Network->manager() == manager; };
    if (manager != network && std::ranges::none_of(running, uses)) manager->deleteLater();
}

// Connections that rested for long, as during a device's sleep, may be forgotten on the way: nobody would answer there.
static QNetworkAccessManager *Network()
{
    const double now = Machine::I().Uptime();
    QNetworkAccessManager *resting = now - std::exchange(lastUse, now) > MostSilentSeconds ? network : nullptr;
    if (!network || resting) network = new QNetworkAccessManager(QCoreApplication::instance());
    if (resting) DeleteUnlessUsed(resting);
    return network;
}

// Once disconnected, a request is never aborted: on a slow line its late answer frees the connection for the next one.
static void Drop(const SharedCall &call)
{
    Frame::I().Cancel(call->TimeLimit);
    call->Outstanding.reset();
    if (!call->Network) return;
    call->Network->disconnect();
    call->Network->deleteLater();
    DeleteUnlessUsed(call->Network->manager());
}

static void Finish(const SharedCall &call, const HttpReply &reply)
{
    if (!running.erase(call)) return;
    if (call->Network) LeaveDeadConnections(call, reply);
    if (call->Network && !reply.IsLate) call->Network->abort();  // what is too long isn't read on
    Drop(call);
    if (call->OnReply) Frame::Guard("answer to a request", [&] { call->OnReply(reply); });
}

static void Arrive(const SharedCall &call, const HttpReply &reply)
{
    if (Http::AnswerDelay <= 0) return Finish(call, reply);
    call->Outstanding.reset();
    Frame::I().Delay(Http::AnswerDelay, [call, reply] { Finish(call, reply); });
}

// Also what is known at once is answered between two frames, never inside the call.
static void ArriveSoon(const SharedCall &call, const HttpReply &reply)
{
    auto outstanding = std::make_shared<Frame::Outstanding>();
    QMetaObject::invokeMethod(
        QCoreApplication::instance(), [call, reply, outstanding] { Arrive(call, reply); }, Qt::QueuedConnection);
}

static HttpReply Failure(const QString &why) { return {.Error = why}; }

static HttpReply Read(QNetworkReply *network)
{
    const int status = network->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    const auto error = network->error();
    const bool isWhole = !error
                      || (error > QNetworkReply::UnknownProxyError && error != QNetworkReply::ProtocolUnknownError
                          && error != QNetworkReply::ProtocolFailure);  // the rest only says what the status says
    if (!status || !isWhole)
        return {.Error = network->errorString(), .IsLate = error == QNetworkReply::OperationCanceledError};
    return {status, network->readAll(), {}, network->rawHeader("Content-Type"), network->url().toString()};
}

void Http::Send(const HttpRequest &request, OnReply onReply)
{
    auto call = std::make_shared<Call>();
    call->OnReply = std::move(onReply);
    running.insert(call);

    const auto timeOut = [call] { Finish(call, {.Error = "the time is up", .IsLate = true}); };
    if (request.TimeoutSeconds > 0) call->TimeLimit = Frame::I().Delay(request.TimeoutSeconds, timeOut);
    if (Transport && Transport(request, [call](const HttpReply &reply) { ArriveSoon(call, reply); })) return;

    const QUrl address(request.Address);
    if (address.scheme() != "http" && address.scheme() != "https") return ArriveSoon(call, Failure("no web address"));
    QNetworkRequest wanted(address);
    wanted.setTransferTimeout(MostSilentSeconds * 1000);
    if (!request.FollowsRedirects)
        wanted.setAttribute(QNetworkRequest::RedirectPolicyAttribute, QNetworkRequest::ManualRedirectPolicy);
    for (const auto &[name, value] : request.Headers) wanted.setRawHeader(name, value);

    // Frames that are driven by hand stand still while this is under way, so the limit counts in real time as well.
    call->Outstanding = std::make_unique<Frame::Outstanding>();
    call->Network = Network()->sendCustomRequest(wanted, request.Method.toLatin1(), request.Body);
    if (request.TimeoutSeconds > 0) QTimer::singleShot(int(request.TimeoutSeconds * 1000), call->Network, timeOut);
    QObject::connect(call->Network, &QNetworkReply::finished, [call] {
        const HttpReply reply = Read(call->Network);
        Arrive(call, reply);
    });
    if (request.MostBytes)
        QObject::connect(call->Network, &QNetworkReply::readyRead, [call, most = request.MostBytes] {
            if (call->Network->bytesAvailable() > most) Finish(call, Failure("the answer is too long"));
        });
    if (!request.OnProgress) return;
    QObject::connect(
        call->Network, &QNetworkReply::downloadProgress, [tell = request.OnProgress](qint64 received, qint64 total) {
            if (total > 0) Frame::Guard("progress of a request", [&] { tell(double(received) / double(total)); });
        });
}

int Http::Running() { return int(running.size()); }

void Http::Reset()
{
    for (const SharedCall &call : std::exchange(running, {})) Drop(call);
    delete network;
    lateInARow = 0;
    Transport = nullptr;
    AnswerDelay = 0;
}

QString HttpReply::Text() const
{
    static const QRegularExpression named("charset=\"?([\\w-]+)", QRegularExpression::CaseInsensitiveOption);
    const QString charset = named.match(QString::fromLatin1(Type)).captured(1);
    QStringDecoder decoder(charset.toLatin1().constData());
    return decoder.isValid() ? QString(decoder(Body)) : QString::fromUtf8(Body);
}
