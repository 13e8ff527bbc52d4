/*
 * Makes, packs and reads posts, and shortens them for the list. A post travels as JSON that is
 * zipped into text by ToZip and read back by FromZip.
 */
#include "RelayChatStoredData.h"
#include "L.h"
#include "S.h"
#include "Stranger.h"
#include "TextFormat.h"
#include "Zip.h"

DESCRIBE(RelayChatStoredData, FIELDS(OpenKey, poster, DispName, ImgPath, Body))

static constexpr qsizetype MostBytes = 32 << 10;  // of one post, unpacked

RelayChatStoredData::RelayChatStoredData(
    const QString &poster, const QString &DispName, const QString &ImgPath, const QString &Body)
    : OpenKey(S::R(8)), poster(poster), DispName(DispName), ImgPath(ImgPath), Body(Body)
{
}

QString RelayChatStoredData::ToJson() const { return S::ToJson(*this); }
QString RelayChatStoredData::ToZip() const { return S::DoZip(ToJson()); }

RelayChatStoredData RelayChatStoredData::FromZip(const QString &text)
{
    // The limit applies to the unpacked size, so a short text can't swell into a huge post.
    return Json::Read<RelayChatStoredData>(Zip::Unpack(QByteArray::fromBase64(text.toLatin1()), MostBytes));
}

RelayChatStoredData RelayChatStoredData::Convert(const QString &json)
{
    const auto read = S::FromJson<RelayChatStoredData>(json);
    return {read.poster, read.DispName, read.ImgPath, read.Body};
}

QString RelayChatStoredData::ShortBody() const
{
    // A body of 20 characters stays whole; one of 21 is shortened to 18 and gets the dots.
    return Body.size() <= 20 ? Body : TextFormat::Shortened(Body, 18) + "...";
}

QString RelayChatStoredData::DispBodyInList() const
{
    // Our own colour tag is added after the name has been through Stranger, so it still takes
    // effect.
    return L::Z(L::CL(Stranger::Name(DispName), "FB0") + '\n' + Stranger::Words(ShortBody()), 14);
}
