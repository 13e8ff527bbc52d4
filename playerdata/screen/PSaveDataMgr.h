#pragma once
#include "Behaviour.h"
#include "Label.h"
#include "PSaveDataMgrInfoWindow.h"
#include "SaveDataMgrManager.h"
#include "Singleton.h"
#include <QQuickItem>

// The screen on which players see where their save lies and move it. On the title it restores, resets and deletes; in
// the town it uploads.
class PSaveDataMgr : public Behaviour, public Singleton<PSaveDataMgr> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool inTitle MEMBER OnTitle)

public:
    using Behaviour::Behaviour;

    bool OnTitle = false;
    WIRED(QQuickItem, gmoPanel, GMOPanel);
    WIRED(PSaveDataMgrInfoWindow, infoLocal, InfoLocal);
    WIRED(PSaveDataMgrInfoWindow, infoGS, InfoGS);
    WIRED(PSaveDataMgrInfoWindow, infoPL, InfoPL);
    WIRED(Label, lblUserID, LblUserID);
    // In the town
    WIRED(QQuickItem, btnUploadGS, BtnUploadGS);
    WIRED(QQuickItem, btnUploadPL, BtnUploadPL);
    WIRED(QQuickItem, btnPublishBKCode, BtnPublishBKCode);
    // Always hidden: copies come back through the restore list
    WIRED(QQuickItem, btnDownloadGS, BtnDownloadGS);
    WIRED(QQuickItem, btnDownloadPL, BtnDownloadPL);
    // On the title
    WIRED(QQuickItem, btnUseBKCode, BtnUseBKCode);
    WIRED(QQuickItem, btnResetData, BtnResetData);
    WIRED(QQuickItem, btnDeleteAccount, BtnDeleteAccount);
    WIRED(QQuickItem, btnDownloadTotal, BtnDownloadTotal);

    Q_INVOKABLE void SetVisual();  // opens it, once the copies are read
    bool IsTitleScreen() const { return OnTitle; }
    void SetDataGS();
    void SetDataPL();
    void SetDataLocal();
    static QString GetDataByData(const StoredUserData2 &copy);  // "" when unknown

    Q_INVOKABLE void OnClickUploadGS();
    Q_INVOKABLE void OnClickUploadPL();
    Q_INVOKABLE void OnClickPublishBK();
    Q_INVOKABLE void OnClickUseBK();
    Q_INVOKABLE void OnClickDownloadTotal();
    Q_INVOKABLE void OnClickResetData();
    Q_INVOKABLE void OnClickDeleteAccount();
    Q_INVOKABLE void OnClickHelp();
    Q_INVOKABLE void OnClickClose();
    static void CloseGameAfterUseBK();
    static void TakeOver(const QString &id, const QString &password);  // asks, then goes on with another account's save

private:
    // What answers come back to works without the screen: its scene may be gone.
    static SaveDataMgrService &Service() { return *SaveDataMgrManager::S(); }
    static void Reopen();
    static void AfterUpload();
    static void ShowCode(
        const QString &code, const QString &ok, const QString &cancel, const std::function<void()> &OnOK);
    static void Republish();
    static void Restore(const QString &key, const QString &row);
    Routine Open(bool offersHelp);
};
