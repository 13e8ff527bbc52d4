#include "Http.h"
#include "Frame.h"
#include <QCoreApplication>
#include <QNetworkAccessManager>
#include <QNetworkReply>
#include <QRegularExpression>
#include <QStringDecoder>
#include <QTimer>
#include <set>

static constexpr int MostSilentSeconds = 60;

std::function<bool(const HttpRequest &, Http::OnReply)> Http::Transport;
double Http::AnswerDelay = 0;

namespace {
struct Call {
    Http::OnReply OnReply;
    QPointer<QNetworkReply> Network;
    Frame::Handle TimeLimit = 0;
    std::unique_ptr<Frame::Outstanding> Outstanding;
};
using SharedCall = std::shared_ptr<Call>;
std::set<SharedCall> running;
}

static QNetworkAccessManager *Network()
{
    static QPointer<QNetworkAccessManager> network;
    if (!network) network = new QNetworkAccessManager(QCoreApplication::instance());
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
}

static void Finish(const SharedCall &call, const HttpReply &reply)
{
    if (!running.erase(call)) return;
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
        Network(), [call, reply, outstanding] { Arrive(call, reply); }, Qt::QueuedConnection);
}

static HttpReply Failure(const QString &why) { return {.Error = why}; }

static HttpReply Read(QNetworkReply *network)
{
    const int status = network->attribute(QNetworkRequest::HttpStatusCodeAttribute).toInt();
    const auto error = network->error();
    const bool isWhole = !error
                      || (error > QNetworkReply::UnknownProxyError && error != QNetworkReply::ProtocolUnknownError
                          && error != QNetworkReply::ProtocolFailure);  // the rest only says what the status says
    if (!status || !isWhole) return Failure(network->errorString());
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
