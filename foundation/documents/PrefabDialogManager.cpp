#include "PrefabDialogManager.h"
#include "AssetBundleManager.h"
#include "DataRowCommmonPrefab.h"
#include "GOHelper.h"
#include "SceneObject.h"
#include <QQmlComponent>

static QString Bundle(const QString &name) { return name.section('.', 0, 0); }
static QString Asset(const QString &name) { return name.section('.', -1); }

void PrefabDialogManager::OpenDialog(const QString &name, const Action &OnEnd)
{
    PrefabDialogManager *dialog = Instance();
    if (!dialog) return;
    SceneObject::SetActive(dialog->GOPanel, true);
    SceneObject::SetActive(dialog->TFGrid, true);
    SceneObject::SetActive(dialog->List, false);
    GOHelper::RemoveAllChildren(dialog->TFGrid);
    OnEndDialog = OnEnd;
    AssetBundleManager::GetAsset<QQmlComponent *>(
        Bundle(name), Asset(name), [dialog](bool found, QQmlComponent *prefab) {
            if (found) GOHelper::AddUnpooledUI(prefab, dialog->TFGrid);
            else dialog->CloseDialog();
        });
}

void PrefabDialogManager::OpenCommonPrefabs(const QString &name, const Action &OnEnd)
{
    AssetBundleManager::GetAsset<QString>(Bundle(name), Asset(name), [OnEnd](bool found, QString body) {
        if (found) return OpenRawBodyPrefabs(body.replace("\n\n", "\n"), OnEnd);
        if (PrefabDialogManager *dialog = Instance()) dialog->CloseDialog(false);
        if (OnEnd) OnEnd();
    });
}

void PrefabDialogManager::OpenRawBodyPrefabs(const QString &body, const Action &OnEnd)
{
    if (PrefabDialogManager *dialog = Instance()) dialog->Show(body, OnEnd);
}

void PrefabDialogManager::Show(const QString &body, const Action &OnEnd)
{
    SceneObject::SetActive(GOPanel, true);
    SceneObject::SetActive(TFGrid, false);
    SceneObject::SetActive(List, true);
    OnEndDialog = OnEnd;
    CurrentBodys = body.trimmed().split('\n');
    if (!List) return;
    const int count = int(CurrentBodys.size());
    if (std::exchange(Prepared, true)) return List->SetCount(count);
    List->Init(
        count, [this](int row) { return MakeRow(row); },
        [this](int row) { return DataRowCommmonPrefab(CurrentBodys[row]).PrefabSize(); });
}

QQuickItem *PrefabDialogManager::MakeRow(int index)
{
    const DataRowCommmonPrefab row(CurrentBodys[index]);
    QQuickItem *view = List->Take(row.PrefabTypeName());
    if (!view) return nullptr;
    view->setSize(QSizeF(DataRowCommmonPrefab::Width, row.PrefabSize()));
    row.SetRow(view);
    return view;
}

bool PrefabDialogManager::IsOpen()
{
    const PrefabDialogManager *dialog = Instance();
    return dialog && SceneObject::IsActive(dialog->GOPanel);
}

void PrefabDialogManager::CloseDialog(bool DoOnEnd)
{
    SceneObject::SetActive(GOPanel, false);
    if (const Action told = DoOnEnd ? OnEndDialog : Action()) told();
}
