#pragma once
#include "GridParamRowManager.h"
#include "Singleton.h"
#include "TownJailActionInstaller.h"
#include "TownJailScreen.h"
#include "UsingSkillListManager.h"

struct StoredCharaData;

// One corpse and all that can be done with it, in the town and in the dungeon. An answer counts only while its corpse
// still shows, so nothing is paid or paid out twice. Closing returns to the list that it came from.
class TownJailDetailScreen : public Behaviour, public Singleton<TownJailDetailScreen> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Corpse = std::shared_ptr<StoredJailData>;

    Corpse CurrentData;
    bool ThisIsTemp = false;      // it lies in the holding cell
    bool ThisIsPurchase = false;  // it lies in the market
    // "Jail", "Detention", "DetentionM" (the holding cell in the dungeon) or "Salvage" (the market)
    static inline QString LastOpened;
    QPointer<TownJailScreen> Parent;  // none in the dungeon
    WIRED(Label, lblName, LblName);
    WIRED(Picture, imgChara, ImgChara);
    WIRED(QQuickItem, btnLock, BtnLock);
    WIRED(QQuickItem, btnUnlock, BtnUnlock);
    WIRED(GridParamRowManager, gridParams, GridParams);
    WIRED(UsingSkillListManager, skills, Skills);
    WIRED(Button, btnCombine, BtnCombine);
    WIRED(Button, btnIntoJail, BtnIntoJail);
    WIRED(Button, btnPurchase, BtnPurchase);
    WIRED(Button, btnSalvage, BtnSalvage);
    WIRED(Button, btnCopyJail, BtnCopyJail);

    void OpenDialog(const Corpse &corpse, bool isTemp) { Open(corpse, isTemp, false); }
    void OpenDialogForPurchase(const Corpse &corpse) { Open(corpse, false, true); }
    static void PreviewPrice(int fragments);  // in the header; 0 ends the preview

    void SetVisual();
    void SetVisualJail();
    void SetVisualPurchase();
    void CleanList();

    Q_INVOKABLE void OnClickLockUnlock();
    Q_INVOKABLE void OnClickLblName();
    Q_INVOKABLE void OnClickCombine();
    Q_INVOKABLE void OnClickIntoJail();
    Q_INVOKABLE void OnClickAbandon();
    Q_INVOKABLE void OnClickPurchase();
    Q_INVOKABLE void OnClickCopy();
    Q_INVOKABLE void OnClickClose();

protected:
    void OnDestroy() override;

private:
    using Action = std::function<void()>;
    void Open(const Corpse &corpse, bool isTemp, bool isPurchase);
    void ListParams();
    void ListSkills();
    void RefreshRoom();
    void Ask(const QString &question, const QString &yes, const Action &OnYes, const Action &OnAnswered = {});
    void ConfirmCombine(const Corpse &material);
    void DoCombine(const Corpse &material, int cost);
    void DoIntoJail();
    void DoAbandon();
    void DoPurchase();
    void DoCopy();

    const std::shared_ptr<ITownJailActionRepository> _repo = TownJailActionInstaller::Repository();
    std::shared_ptr<StoredCharaData> adventurer;  // whom the listed skills belong to
};
