#pragma once
#include "AttachVisualDropdown.h"
#include "Dropdown.h"
#include "ExDropdownTarget.h"
#include "LblClock.h"
#include "Slider.h"
#include "TextField.h"
#include "Toggle.h"
#include "WiredList.h"
#include <QQuickItem>

class ExMasterData;

// The options. Every showing loads them, SetDataToUser applies and stores them; only the portrait is stored when it is
// chosen. What belongs to the profile shows, and is stored, only in town and dungeon.
class UserOptionManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(LblClock *clock MEMBER Clock)
    Q_PROPERTY(Slider *bgmSlider MEMBER BGMSlider)
    Q_PROPERTY(Slider *seSlider MEMBER SESlider)
    Q_PROPERTY(Slider *newsSpeedSlider MEMBER NewsSpeedSlider)
    Q_PROPERTY(Slider *sliderBrightness MEMBER SliderBrightness)
    Q_PROPERTY(Toggle *tglFullscreen MEMBER TglFullscreen)
    Q_PROPERTY(Toggle *tglAutoRestore MEMBER TglAutoRestore)
    Q_PROPERTY(Toggle *tglNotice MEMBER TglNotice)
    Q_PROPERTY(Toggle *tglVive MEMBER TglVive)
    Q_PROPERTY(Toggle *tglUseBattleBGM MEMBER TglUseBattleBGM)
    Q_PROPERTY(Toggle *tglUseBossBGM MEMBER TglUseBossBGM)
    Q_PROPERTY(Toggle *tglUseRanking MEMBER TglUseRanking)
    Q_PROPERTY(Toggle *tglConfirmEscape MEMBER TglConfirmEscape)
    Q_PROPERTY(Toggle *tglDisplayBattleIcon MEMBER TglDisplayBattleIcon)
    Q_PROPERTY(Toggle *tglDisplayScore MEMBER TglDisplayScore)
    Q_PROPERTY(Toggle *tglBattleShake MEMBER TglBattleShake)
    Q_PROPERTY(Toggle *tglPKilledSoundOff MEMBER TglPKilledSoundOff)
    Q_PROPERTY(Toggle *tglEKilledSoundOff MEMBER TglEKilledSoundOff)
    Q_PROPERTY(Toggle *tglCancelShortcut MEMBER TglCancelShortcut)
    Q_PROPERTY(Toggle *tglBattleSpeed MEMBER TglBattleSpeed)
    Q_PROPERTY(Toggle *tglAlwaysAcceralate MEMBER TglAlwaysAcceralate)
    Q_PROPERTY(TextField *ipfUserName MEMBER IPFUserName)
    Q_PROPERTY(TextField *ipfUserID MEMBER IPFUserID)
    Q_PROPERTY(TextField *ipfUserPS MEMBER IPFUserPS)
    Q_PROPERTY(ExDropdownTarget *ddAvatar MEMBER DDAvatar)
    Q_PROPERTY(Dropdown *ddLang MEMBER DDLang)
    Q_PROPERTY(AttachVisualDropdown *ddQuality MEMBER DDQuality)
    Q_PROPERTY(QQmlListProperty<QQuickItem> gmoAfterLoginOnly READ Wiring)

public:
    using Behaviour::Behaviour;

    QPointer<LblClock> Clock;              // begins problem reports
    QPointer<Slider> BGMSlider, SESlider;  // 0..1
    QPointer<Slider> NewsSpeedSlider;      // seconds for a letter
    QPointer<Slider> SliderBrightness;     // negative darkens
    QPointer<Toggle> TglFullscreen, TglAutoRestore, TglNotice, TglVive, TglUseBattleBGM, TglUseBossBGM, TglUseRanking,
        TglConfirmEscape, TglDisplayBattleIcon, TglDisplayScore, TglBattleShake, TglPKilledSoundOff, TglEKilledSoundOff,
        TglCancelShortcut, TglBattleSpeed, TglAlwaysAcceralate;
    QPointer<TextField> IPFUserName, IPFUserID, IPFUserPS;
    QPointer<ExDropdownTarget> DDAvatar;
    QPointer<Dropdown> DDLang;  // in the order of DeployManager::SupportedLangs
    QPointer<AttachVisualDropdown> DDQuality;
    QList<QPointer<QQuickItem>> gmoAfterLoginOnly;  // shown in town and dungeon
    QList<ExMasterData *> AvailableJobs;            // portraits to choose from
    ExMasterData *SelectedAvatar = nullptr;         // chosen in this showing
    int LastLang = -1;                              // at its beginning

    static bool CanHandleAfterLoginInfo();  // in town or dungeon
    Q_INVOKABLE void SetDataToUser();
    Q_INVOKABLE void OnChangeQuality();
    Q_INVOKABLE void OnClickChangeAvatar();
    Q_INVOKABLE void OnChangeSliderBrightness();
    Q_INVOKABLE void OnClickResetBrightness();
    Q_INVOKABLE void OnClickVersion();
    Q_INVOKABLE void OnClickBtnDownloadAssets();
    Q_INVOKABLE void OnClickDisconnectPlatform() {}
    static void SetBtnConnect();

protected:
    void OnEnable() override;

private:
    void LoadProfileOptions();
    void StoreProfileOptions();
    void StoreLanguage();
    void ShowAvatar(const ExMasterData *row);
    static void _FinishDownloadAssets();
    static void _ErrorDownloadAssets();
    QQmlListProperty<QQuickItem> Wiring() { return WiredList(this, gmoAfterLoginOnly); }
};
