#pragma once
#include "AttachVisualDropdown.h"
#include "AttachVisualRawImage.h"
#include "Dropdown.h"
#include "ExDropdownTarget.h"
#include "LblClock.h"
#include "Slider.h"
#include "TextField.h"
#include "Toggle.h"
#include <QQuickItem>

class ExMasterData;

// The options. Every showing loads them, SetDataToUser applies and stores them; only the portrait is stored when it is
// chosen. What belongs to the profile shows, and is stored, only in town and dungeon.
class UserOptionManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    WIRED(LblClock, clock, Clock);  // begins problem reports
    // 0..1
    WIRED(Slider, bgmSlider, BGMSlider);
    WIRED(Slider, seSlider, SESlider);
    WIRED(Slider, newsSpeedSlider, NewsSpeedSlider);    // seconds for a letter
    WIRED(Slider, sliderBrightness, SliderBrightness);  // negative darkens
    WIRED(QQuickItem, goNotice, GONotice);
    WIRED(QQuickItem, goVive, GOVive);
    WIRED(Toggle, tglFullscreen, TglFullscreen);
    WIRED(Toggle, tglAutoRestore, TglAutoRestore);
    WIRED(Toggle, tglNotice, TglNotice);
    WIRED(Toggle, tglVive, TglVive);
    WIRED(Toggle, tglUseBattleBGM, TglUseBattleBGM);
    WIRED(Toggle, tglUseBossBGM, TglUseBossBGM);
    WIRED(Toggle, tglUseRanking, TglUseRanking);
    WIRED(Toggle, tglConfirmEscape, TglConfirmEscape);
    WIRED(Toggle, tglDisplayBattleIcon, TglDisplayBattleIcon);
    WIRED(Toggle, tglDisplayScore, TglDisplayScore);
    WIRED(Toggle, tglBattleShake, TglBattleShake);
    WIRED(Toggle, tglPKilledSoundOff, TglPKilledSoundOff);
    WIRED(Toggle, tglEKilledSoundOff, TglEKilledSoundOff);
    WIRED(Toggle, tglCancelShortcut, TglCancelShortcut);
    WIRED(Toggle, tglBattleSpeed, TglBattleSpeed);
    WIRED(Toggle, tglAlwaysAcceralate, TglAlwaysAcceralate);
    WIRED(TextField, ipfUserName, IPFUserName);
    WIRED(TextField, ipfUserID, IPFUserID);  // fills itself
    WIRED(TextField, ipfUserPS, IPFUserPS);
    WIRED(ExDropdownTarget, ddAvatar, DDAvatar);
    WIRED(AttachVisualRawImage, imgAvatar, ImgAvatar);
    WIRED(Dropdown, ddLang, DDLang);  // in the order of DeployManager::SupportedLangs
    WIRED(AttachVisualDropdown, ddQuality, DDQuality);
    WIRED_LIST(QQuickItem, gmoAfterLoginOnly, gmoAfterLoginOnly);  // shown in town and dungeon
    QList<ExMasterData *> AvailableJobs;                           // portraits to choose from
    ExMasterData *SelectedAvatar = nullptr;                        // chosen in this showing
    int LastLang = -1;                                             // at its beginning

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
};
