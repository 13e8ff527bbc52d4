#include "DataRowCommmonPrefab.h"
#include "L.h"
#include "PrefabDialogManager.h"
#include "S.h"
#include "Tell.h"
#include "VCCommonPrefab.h"
#include "WebHelper.h"

DataRowCommmonPrefab::DataRowCommmonPrefab(const QString &line)
    : FullRow(line), FullRows(line.split(';')), Type(FullRows.value(0)), Body(FullRows.value(1)),
      Option1(FullRows.value(2)), Option2(FullRows.value(3)), OptVal1(Option1.trimmed().toInt()),
      OptVal2(Option2.trimmed().toInt())
{
}

static QString Lines(QString text) { return text.replace("__", "\n"); }

QString DataRowCommmonPrefab::MakeFullText(const QString &body)
{
    QStringList keys = body.split('.');
    const QString format = L::S(keys.takeFirst());
    if (keys.isEmpty()) return format;
    for (QString &key : keys) key = L::S(key);
    return L::F(format, keys);
}

// ---- the row's template

struct RowKind {
    const char *Template;
    double Height;
};  // 0: as the row says

static RowKind KindOf(const QString &type)
{
    static const QHash<QString, RowKind> kinds{
        {"H", {"PFHeader", 56}}, {"I", {"PFIconHeader", 56}}, {"R", {"PFImage", 0}}, {"B", {"PFButton", 64}}};
    return kinds.value(type, {"PFText", 0});
}

QString DataRowCommmonPrefab::PrefabTypeName() const { return KindOf(Type).Template; }

double DataRowCommmonPrefab::PrefabSize() const
{
    const double own = KindOf(Type).Height;
    return own > 0 ? own : std::max(0, OptVal2);
}

// ---- filling it

void DataRowCommmonPrefab::SetRow(QQuickItem *view) const
{
    using Filler = void (DataRowCommmonPrefab::*)(VCCommonPrefab *) const;
    static const QHash<QString, Filler> fillers{
        {"H", &DataRowCommmonPrefab::SetRow_H},
        {"I", &DataRowCommmonPrefab::SetRow_I},
        {"R", &DataRowCommmonPrefab::SetRow_R},
        {"B", &DataRowCommmonPrefab::SetRow_B},
        {"T", &DataRowCommmonPrefab::SetRow_T},
    };
    if (auto *row = SceneObject::Get<VCCommonPrefab>(view))
        (this->*fillers.value(Type, &DataRowCommmonPrefab::SetRow_X))(row);
}

void DataRowCommmonPrefab::SetRow_H(VCCommonPrefab *row) const { row->SetHeader(MakeFullText(Body)); }
void DataRowCommmonPrefab::SetRow_I(VCCommonPrefab *row) const
{
    row->SetIconHeader(Option1, MakeFullText(Body), S::ToColor(Option2));
}
void DataRowCommmonPrefab::SetRow_R(VCCommonPrefab *row) const { row->SetImage(Body, S::ToColor(Option1), OptVal2); }
void DataRowCommmonPrefab::SetRow_B(VCCommonPrefab *row) const { row->SetText(MakeFullText(Body), ButtonAction()); }
void DataRowCommmonPrefab::SetRow_T(VCCommonPrefab *row) const { row->SetText(MakeFullText(Body), OptVal1); }
void DataRowCommmonPrefab::SetRow_X(VCCommonPrefab *row) const { row->SetText(Lines(Body), OptVal1); }

// ---- what its button does

static void GoTo(const PrefabDialogManager::Action &screen)
{
    if (screen) screen();
    if (PrefabDialogManager *dialog = PrefabDialogManager::Instance()) dialog->CloseDialog();
}

std::function<void()> DataRowCommmonPrefab::ButtonAction() const
{
    using Act = void (*)(const QString &argument);
    // clang-format off
    static const QHash<QString, Act> acts{
        {"Mission", [](const QString &) { GoTo(PrefabDialogManager::OpenMissions); }},
        {"Season", [](const QString &) { GoTo(PrefabDialogManager::OpenSeasonEvent); }},
        {"URL", [](const QString &address) { WebHelper::OpenURL(address); }},
        {"SURL", [](const QString &key) { WebHelper::OpenURL(L::S(key)); }},
        {"Prefab", [](const QString &name) { PrefabDialogManager::OpenCommonPrefabs(name); }},
        {"Dialog", [](const QString &text) { TellText(Lines(text)); }},
    };
    // clang-format on
    const Act act = acts.value(Option1);
    if (!act) return {};
    return [act, argument = Option2] { act(argument); };
}
