/*
 * Builds a request from the address, headers and form, sends it through Http and gives the reply
 * to the caller as text, bytes or picture. Each Do method first calls BeforeDo, which fills req,
 * and then Send, which tells answers from failures. A reply with any HTTP status goes to the
 * success side; only a missing one is tried again or reaches OnFail.
 */
#include "BrackWWW.h"
#include "S.h"
#include <QUrl>
#include <libdeflate.h>

using Answered = std::function<void(const HttpReply &)>;

// tries counts all requests, the first included: 3 means at most two repeats, each started when
// the one before has failed. OnFail gets the error of the last.
static void Send(const HttpRequest &request, int tries, Answered onAnswer, BrackWWW::OnFailure OnFail)
{
    Http::Send(request, [=](const HttpReply &reply) {
        if (reply.Status) onAnswer(reply);
        else if (tries > 1) Send(request, tries - 1, onAnswer, OnFail);
        else if (OnFail) OnFail(std::runtime_error(reply.Error.toStdString()));
    });
}

static QByteArray Quoted(const QString &text)
{
    // Line breaks would end the header line and a quote would end the value early, so the former
    // are removed and the latter is encoded: a"b becomes "a%22b".
    return '"' + QString(text).remove('\r').remove('\n').replace('"', "%22").toUtf8() + '"';
}

static void Fill(HttpRequest &request, const BrackWWW::Form &form)
{
    // Without files the form is one encoded line: a=1 and b="x y" give "a=1&b=x%20y". Files need
    // the multipart form below.
    if (form.Files.empty()) {
        QByteArrayList fields;
        for (const auto &[key, value] : form.Fields)
            fields << QUrl::toPercentEncoding(key) + '=' + QUrl::toPercentEncoding(value);
        request.Headers.emplaceBack("Content-Type", "application/x-www-form-urlencoded");
        request.Body = fields.join('&');
        return;
    }
    // Marks the borders between the parts, so it must not occur in any content; 32 random
    // characters make that very unlikely. Body and header have to name the same one.
    const QByteArray boundary = "part-" + S::RandomString(32).toLatin1();
    const auto add = [&](const QByteArray &about, const QByteArray &content) {
        // The empty line divides a part's headers from its content, and the last line break
        // belongs to the next border.
        request.Body +=
            "--" + boundary + "\r\nContent-Disposition: form-data; name=" + about + "\r\n\r\n" + content + "\r\n";
    };
    for (const auto &[key, value] : form.Fields) add(Quoted(key), value.toUtf8());
    for (const auto &[key, file] : form.Files)
        add(Quoted(key) + "; filename=" + Quoted(file.FileName) + "\r\nContent-Type: application/octet-stream",
            file.Bytes);
    // The two dashes at the end close the form, so no part may be added after this.
    request.Body += "--" + boundary + "--\r\n";
    request.Headers.emplaceBack("Content-Type", "multipart/form-data; boundary=" + boundary);
}

void BrackWWW::BeforeDo()
{
    // Makes req anew, so changes to it have to come after BeforeDo. Only the exact text "Post"
    // gives a POST; anything else is a GET, and its form is ignored.
    req = HttpRequest{.Method = method == "Post" ? "POST" : "GET", .Address = ThisURL, .OnProgress = Indicator};
    for (const auto &[key, value] : header) req.Headers.emplaceBack(key.toUtf8(), value.toUtf8());
    if (method == "Post") Fill(req, form);
}

void BrackWWW::DoGetString(Result<QString> OnSuccess, OnFailure OnFail)
{
    BeforeDo();
    Send(
        req, 1,
        [OnSuccess](const HttpReply &reply) {
            if (OnSuccess) OnSuccess(reply.Text());
        },
        OnFail);
}

void BrackWWW::DoGetBytes(Result<QByteArray> OnSuccess, OnFailure OnFail)
{
    BeforeDo();
    Send(
        req, 1,
        [OnSuccess](const HttpReply &reply) {
            if (OnSuccess) OnSuccess(reply.Body);
        },
        OnFail);
}

void BrackWWW::DoGetTexture(Result<QImage> OnSuccess, OnFailure OnFail)
{
    BeforeDo();
    // Unlike the other Do methods, this one repeats a request that got no answer, up to RetryNum
    // tries.
    Send(
        req, RetryNum,
        [OnSuccess](const HttpReply &reply) {
            // Bytes that are no picture give a null QImage, and that still arrives through
            // OnSuccess.
            if (OnSuccess) OnSuccess(QImage::fromData(reply.Body));
        },
        OnFail);
}

void BrackWWW::DoGetAB(Result<QByteArray> OnSuccess, OnFailure OnFail)
{
    // This changes the object itself, so later calls on it are GETs too.
    method = "Get";
    BeforeDo();
    // Half an hour, set here because BeforeDo has just replaced req.
    req.TimeoutSeconds = 1800;
    req.MostBytes = 0;
    Send(
        req, 1,
        [OnSuccess, OnFail, crc = Crc](const HttpReply &reply) {
            // A Crc of 0 skips the check. Otherwise the checksum of the whole body must match, or
            // the bytes are withheld and OnFail is called, without another try.
            if (!crc || libdeflate_crc32(0, reply.Body.constData(), size_t(reply.Body.size())) == crc) {
                if (OnSuccess) OnSuccess(reply.Body);
            } else if (OnFail) {
                OnFail(std::runtime_error("the bundle was damaged on its way"));
            }
        },
        OnFail);
}
