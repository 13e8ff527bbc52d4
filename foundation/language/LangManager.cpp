#include "LangManager.h"
#include "AssetBundleManager.h"
#include "GameLanguage.h"
#include "L.h"
#include "S.h"
#include "TermStore.h"

void LangManager::OnStart()
{
    SetInstance(this);
    InitLang();
}

bool LangManager::IsReady()
{
    const LangManager *manager = Instance();
    return manager && manager->Prepared;
}

static bool Merge(const char *asset)
{
    bool merged = false;
    AssetBundleManager::GetAsset<QString>("lang", asset, [&](bool found, const QString &table) {
        if (!found) return;
        TermStore::I().Import(table);
        LangManager::LoadedHash = S::Md5Sum(table);
        merged = true;
    });
    return merged;
}

void LangManager::InitLang()
{
    TermStore::I().SetLanguage(GameLanguage::Name());
    InitParams();
    if (Merge("import-prepared")) Merge("import-lang");
    InitParams();
}

void LangManager::InitParams()
{
    TermStore::I().Refresh();
    Prepared = true;
}

bool LangManager::ExistKey(const QString &Key) { return TermStore::I().Has(Key); }
void LangManager::SetParamValue(const QString &key, const QString &value) { TermStore::I().SetParameter(key, value); }

// ---- reading a text

namespace {

// Texts may name each other, and by mistake themselves.
constexpr int DeepestText = 16;
int depth = 0;
bool tooDeep = false;

struct Level {
    Level()
    {
        if (++depth == 1) tooDeep = false;
    }
    ~Level() { --depth; }
};

QString WithParameters(QString text)
{
    for (qsizetype open = text.indexOf(u"{["); open >= 0; open = text.indexOf(u"{[", open)) {
        const qsizetype close = text.indexOf(u"]}", open);
        if (close < 0) break;
        const QString key = text.mid(open + 2, close - open - 2);
        const QString *set = TermStore::I().Parameter(key);
        if (!set && !TermStore::I().Has(key)) {
            open = close;
            continue;
        }
        const QString value = set ? *set : LangManager::GetString(key);
        text.replace(open, close + 2 - open, value);
        open += value.size();
    }
    return text;
}

QString Composed(QString text)
{
    QStringList parts = text.remove(":@").split('.');
    const QString format = LangManager::GetString(parts.takeFirst());
    for (QString &part : parts) part = LangManager::GetString(part);
    return L::F(format, parts);
}

}

QString LangManager::GetString(const QString &key)
{
    const Level level;
    if (tooDeep) return "";
    if (depth > DeepestText) {
        tooDeep = true;
        qWarning().noquote() << "The text" << key << "names itself.";
        return "";
    }
    const QString trimmed = key.trimmed();
    QString text = WithParameters(TermStore::I().Text(trimmed));
    if (text == u"$en") text = WithParameters(TermStore::I().Text(trimmed, "English"));
    if (text == u"$ja") text = WithParameters(TermStore::I().Text(trimmed, "Japanese"));
    if (text.size() > 2 && text.startsWith(u":@")) return Composed(text);
    if (text.contains(u"''")) text.replace("''", "\"");
    if (text.contains(u"__")) text.replace("__", "\n");
    return text.isNull() ? "" : text;
}
