#pragma once
#include "Http.h"
#include "OrderedMap.h"
#include <QImage>
#include <exception>

// A plain web request, put together step by step:
//
//   BrackWWW::Get(url).SetTryNum(10).DoGetTexture([](const QImage &picture) { ... }, {});
//
// Exactly one callback comes, between two frames. Pages of any status are handed over; only no answer at all fails. A
// picture that can't be decoded is empty.
class BrackWWW {
public:
    template<class T> using Result = std::function<void(const T &)>;
    using OnFailure = std::function<void(const std::exception &)>;
    using Notifier = std::function<void(double)>;
    struct FilePart {
        QByteArray Bytes;
        QString FileName;
    };
    struct Form {
        OrderedMap<QString> Fields;
        OrderedMap<FilePart> Files;
    };

    static BrackWWW Get(const QString &url) { return BrackWWW("Get", url); }
    static BrackWWW Post(const QString &url) { return BrackWWW("Post", url); }

    BrackWWW &SetTryNum(int val)
    {
        RetryNum = val;
        return *this;
    }
    BrackWWW &SetVersion(int val)
    {
        Version = val;
        return *this;
    }
    BrackWWW &SetCRC(quint32 val)
    {
        Crc = val;
        return *this;
    }
    BrackWWW &SetForm(const Form &val)
    {
        form = val;
        return *this;
    }
    BrackWWW &SetFormField(const QString &key, const QString &val)
    {
        form.Fields[key] = val;
        return *this;
    }
    BrackWWW &SetFormBinary(const QString &key, const QByteArray &val, const QString &fileName)
    {
        form.Files[key] = {val, fileName};
        return *this;
    }
    BrackWWW &SetHeader(const QString &key, const QString &val)
    {
        header[key] = val;
        return *this;
    }
    BrackWWW &SetIndicator(Notifier val)
    {
        Indicator = std::move(val);
        return *this;
    }

    void BeforeDo();  // the request as it will be sent
    void DoGetString(Result<QString> OnSuccess, OnFailure OnFail);
    void DoGetBytes(Result<QByteArray> OnSuccess, OnFailure OnFail);
    void DoGetTexture(Result<QImage> OnSuccess, OnFailure OnFail);  // asks up to RetryNum times while no answer comes
    void DoGetAB(Result<QByteArray> OnSuccess, OnFailure OnFail);   // a content bundle, checked when Crc is given

    QString ThisURL = "";
    QString method = "";  // "Get" or "Post"
    HttpRequest req;
    int RetryNum = 0;
    OrderedMap<QString> header;
    Notifier Indicator;
    Form form;
    int Version = 0;
    quint32 Crc = 0;

private:
    BrackWWW(const QString &method, const QString &url) : ThisURL(url), method(method) {}
};
