#include "Rules.h"
#include <QDirIterator>
#include <QFile>
#include <QRegularExpression>

namespace {

enum class Named { Text, Icon, Picture };

// How code and screens name what designers deliver: whole names only, composed ones are found while the game runs.
struct Form {
    Named What;
    QRegularExpression Pattern;
};
// clang-format off
const QList<Form> forms{
    {Named::Text, QRegularExpression(R"re(\b(?:L::S|TellByKey)\("([^"]+)"\s*[,)])re")},
    {Named::Text, QRegularExpression(R"re(\bL\.s\("([^"]+)"\s*[,)])re")},
    {Named::Icon, QRegularExpression(R"re(\bicon: "([^"]+)")re")},
    {Named::Icon, QRegularExpression(R"re(\b(?:SetIcon|LoadIcon)\("([^"]+)"\s*\))re")},
    {Named::Icon, QRegularExpression(R"re(\bSetSpriteImage\([^,"]+, "([^"]+)"\s*[,)])re")},
    {Named::Icon, QRegularExpression(R"re(\bLoadIconByAssetBundle \{[^}]*\bkey: "([^"]+)")re")},
    {Named::Picture, QRegularExpression(R"re(\btexture: "([^"]+)")re")},
    {Named::Picture, QRegularExpression(R"re(\b(?:SetTexture|LoadTexture)\("([^"]+)"\s*[,)])re")},
    {Named::Picture, QRegularExpression(R"re(\bTextureManager::SetImage\([^,"]+, "([^"]+)"\s*[,)])re")},
};
// clang-format on

QString Read(const QString &path)
{
    QFile file(path);
    return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readAll()) : QString();
}

// The frames of buttons and panels are drawn by the picture packer itself.
QSet<QString> Frames(const QString &sources)
{
    static const QRegularExpression name("\"(frame_\\w+)\"");
    QSet<QString> frames;
    const QString packer = Read(sources + "/tools/pack_media/Frames.cpp");
    for (auto match = name.globalMatch(packer); match.hasNext();) frames.insert(match.next().captured(1));
    return frames;
}

}  // namespace

void Rules::CheckCode(const Content &content, const QString &sources, const QStringList &folders, Report &report)
{
    const QSet<QString> frames = Frames(sources);
    const auto isDelivered = [&](Named what, const QString &name) {
        const QString asset = name.section('.', -1);
        if (what == Named::Text) return content.Texts.contains(name);
        return what == Named::Icon ? content.Icons.contains(asset)
                                   : content.Pictures.contains(asset) || frames.contains(asset);
    };
    const QMap<Named, QString> kinds{{Named::Text, "text"}, {Named::Icon, "icon"}, {Named::Picture, "picture"}};
    for (const QString &folder : folders)
        for (QDirIterator files(
                 sources + '/' + folder, {"*.h", "*.cpp", "*.qml"}, QDir::Files, QDirIterator::Subdirectories);
             files.hasNext();) {
            const QString path = files.next(), text = Read(path);
            for (const Form &form : forms)
                for (auto match = form.Pattern.globalMatch(text); match.hasNext();) {
                    const auto found = match.next();
                    if (isDelivered(form.What, found.captured(1))) continue;
                    const int line = int(text.left(found.capturedStart()).count('\n')) + 1;
                    report.Add(path.mid(sources.size() + 1), line,
                        QString("nobody delivers the %1 \"%2\"").arg(kinds[form.What], found.captured(1)));
                }
        }
}
