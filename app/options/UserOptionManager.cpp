/*
 * Copies the settings into the widgets whenever the options are enabled, and back out of them in
 * SetDataToUser. Both directions walk the same two tables, so a switch listed there is loaded and
 * stored in the same sense. CanHandleAfterLoginInfo guards the profile's part on both sides. The
 * brightness slider acts on the veil at once as a preview, while its value waits for
 * SetDataToUser.
 */
#include "UserOptionManager.h"
#include "AssetBundleManager.h"
#include "AudioManager.h"
#include "Tell.h"
#include "UDL.h"
#include "CancelOperationManager.h"
#include "ConditionEnableer.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "ExDropdownManager.h"
#include "Frame.h"
#include "GameLanguage.h"
#include "L.h"
#include "LblHeaderSoulstone.h"
#include "LoadingManager.h"
#include "Machine.h"
#include "Masters.h"
#include "PP.h"
#include "PlatformLoginEnabler.h"
#include "Preferences.h"
#include "QualityHelper.h"
#include "SSC.h"
#include "Scenes.h"
#include "ServerTimeManager.h"
#include "S.h"
#include "UserData.h"
#include "VCBrightness.h"
#include "WhileAlive.h"

namespace {
// Fills the name field while the save holds no name. Storing may write it back as it stands, so it
// must not count as a chosen name for the mission.
constexpr auto NoName = "No Name";
constexpr auto OpenedMission = "OpenConfig", NamedMission = "ChangeName";

// Switches with an unlock key in the save; an inverted one is on while the key is absent.
const struct {
    // A pointer to member, since the table is static and the widgets belong to an instance. A
    // switch that isn't wired is null, and both loading and storing pass over it.
    QPointer<Toggle> UserOptionManager::*Switch;
    const char *Key;
    // The switch is on when HasStrKey differs from this. For TglUseBattleBGM it is true: a present
    // key gives true != true, so off, and an absent one gives false != true, so on.
    bool Inverted;
    // clang-format off
} inProfile[] = {
    {&UserOptionManager::TglNotice, UserData::KEY_LOCAL_NOTIFICATION, false},
    {&UserOptionManager::TglVive, UserData::KEY_VIVE, false},
    {&UserOptionManager::TglUseRanking, UserData::KEY_USE_NETWORK, false},
    {&UserOptionManager::TglUseBattleBGM, UserData::KEY_NOT_USE_BATTLE_BGM, true},
    {&UserOptionManager::TglUseBossBGM, UserData::KEY_NOT_USE_BOSS_BGM, true},
    {&UserOptionManager::TglConfirmEscape, UserData::KEY_CONFIRM_ON_ESCAPE, false},
    {&UserOptionManager::TglDisplayBattleIcon, UserData::KEY_HIDE_BATTLE_ICON, true},
    {&UserOptionManager::TglPKilledSoundOff, UserData::KEY_SAVE_FLG_P_KILLED_SE_OFF, true},
    {&UserOptionManager::TglEKilledSoundOff, UserData::KEY_SAVE_FLG_E_KILLED_SE_OFF, true},
    {&UserOptionManager::TglBattleSpeed, UserData::KEY_SAVE_FLG_BATTLE_SPEED_UP_OFF, true},
    {&UserOptionManager::TglAlwaysAcceralate, UserData::KEY_SAVE_FLG_BATTLE_SPEED_ALWAYS, false},
};
// clang-format on

// And with a flag on the device, which is set while the switch is off.
const struct {
    QPointer<Toggle> UserOptionManager::*Switch;
    const char *Key;
} onDevice[] = {
    {&UserOptionManager::TglCancelShortcut, UserData::KEY_PP_STOP_CANCEL_SHORTCUT},
    {&UserOptionManager::TglDisplayScore, UserData::KEY_PP_CONFIG_SCORE_VISIBLE},
};

// The three Show functions take null, so a scene may leave out widgets and OnEnable needs no
// checks of its own.
void Show(Slider *slider, double value)
{
    if (slider) slider->SetValueSilently(value);
}
void Show(Toggle *toggle, bool value)
{
    if (toggle) toggle->SetOnSilently(value);
}
void Show(TextField *field, const QString &value)
{
    if (field) field->SetTextSilently(value);
}
}

// Loading and storing must ask the same question. Elsewhere, as on the title, the profile's
// widgets were not filled, and storing them would overwrite the save with whatever state they
// happen to have.
bool UserOptionManager::CanHandleAfterLoginInfo()
{
    const QString scene = Scenes::I().Current();
    return scene == "town" || scene == "main";
}

// ---- showing

void UserOptionManager::OnEnable()
{
    Show(BGMSlider, AudioManager::BGMVolume());
    Show(SESlider, AudioManager::SEVolume());
    Show(SliderBrightness, Preferences::Number(UserData::KEY_PP_BRIGHTNESS));
    Show(TglFullscreen, SSC::S()->WillBeFullscreen());
    Show(TglAutoRestore, UDL::IsIgnoreAutoRestore());
    if (CanHandleAfterLoginInfo()) LoadProfileOptions();
    Show(IPFUserPS, UserData::UserPS());
    SceneObject::SetActive(GOVive, bool(Machine::I().Vibrate));
    for (const auto &part : gmoAfterLoginOnly) SceneObject::SetActive(part, CanHandleAfterLoginInfo());

    SelectedAvatar = nullptr;
    // StoreLanguage compares the dropdown with this to tell whether another language was picked in
    // this showing.
    LastLang = DeployManager::LangIndex();
    if (DDLang) {
        QStringList captions;
        // The captions keep the order of SupportedLangs, because StoreLanguage turns the index
        // back into a language with that list.
        for (const QString &name : DeployManager::SupportedLangs) captions.append(GameLanguage::Caption(name));
        DDLang->SetOptions(captions);
        DDLang->SetIndexSilently(LastLang);
    }

    // Levels begin at -1 and the dropdown at 0, so level -1 is entry 0 and level 1 is entry 2.
    // OnChangeQuality takes the one off again.
    const int quality = QualityHelper::GetQualityValue() + 1;
    DebugHelper::L("PPQuality = " + QString::number(quality));
    if (DDQuality) {
        DDQuality->SetValue(quality);
        DDQuality->SetBody({L::S("WORD_QUALITY_-1"), L::S("WORD_QUALITY_0"), L::S("WORD_QUALITY_1")});
    }
    // The options can open before there is a save to write to, so the mission waits for a prepared
    // one.
    if (UserData::PreparedForSave) UserData::SetMissionsValue(OpenedMission, 1);
    SetBtnConnect();
}

void UserOptionManager::LoadProfileOptions()
{
    for (const auto &[widget, key, inverted] : inProfile) Show(this->*widget, UserData::HasStrKey(key) != inverted);
    Show(TglBattleShake, !UserData::UseBattleShake());
    for (const auto &[widget, key] : onDevice) Show(this->*widget, !PP::Get(key));
    Show(TglBattleShake, !UserData::UseBattleShake());
    // A device that has never stored a speed gets 0.1.
    Show(NewsSpeedSlider, Preferences::Number(UserData::KEY_PP_CONFIG_NEWS_FADE, 0.1));

    const QString name = UserData::PossKey(UserData::KEY_USER_BY_NAME);
    Show(IPFUserName, name.isEmpty() ? NoName : name);
    // The save may name no portrait, or one that the masters don't hold. The first job then stands
    // in, for show only: nothing is stored here.
    const ExMasterData *avatar = Masters::GetByID(UserData::PossKey(UserData::KEY_AVATAR_JOB));
    ShowAvatar(avatar ? avatar : Masters::GetFirst("job"));
}

void UserOptionManager::ShowAvatar(const ExMasterData *row)
{
    // Without a row the portrait stays as it was.
    if (row && DDAvatar) DDAvatar->SetVisual(row->DispName(), row->DispImage());
}

void UserOptionManager::SetBtnConnect()
{
    // This closes whatever loading overlay is open, also when it is called from outside a showing.
    LoadingManager::CloseLoading();
    PlatformLoginEnabler::SetVisualAll();
}

// ---- applying

void UserOptionManager::SetDataToUser()
{
    if (BGMSlider) AudioManager::SetBGMVolume(float(BGMSlider->Value()));
    if (SESlider) AudioManager::SetSEVolume(float(SESlider->Value()));
    Frame::Guard("volumes", AudioManager::Save);  // a damaged store holds up none of the others
    if (SliderBrightness) Preferences::Set(UserData::KEY_PP_BRIGHTNESS, SliderBrightness->Value());
    if (TglFullscreen) SSC::S()->SetFullscreenSetting(TglFullscreen->IsOn());
    if (TglAutoRestore) Frame::Guard("restore", [this] { UDL::SetIgnoreAutoRestore(TglAutoRestore->IsOn()); });
    // The profile is stored before the refreshing calls below, so that they meet the new settings
    // and not the old ones.
    if (CanHandleAfterLoginInfo()) StoreProfileOptions();

    CancelOperationManager::SetUseCanceling();
    LblHeaderSoulstone::SetValues();
    ConditionEnableer::SetVisualAll();
    StoreLanguage();
    OnChangeQuality();
    // Last, so that the profile's keys and the mission for the name, both set above, are part of
    // what is saved.
    UserData::SaveData();
}

void UserOptionManager::StoreProfileOptions()
{
    // The same comparison as in loading, turned round: TglUseBattleBGM switched off gives false !=
    // true, so its key is set; switched on it gives true != true, so the key is not.
    for (const auto &[widget, key, inverted] : inProfile)
        if (this->*widget) UserData::SetStrKey(key, (this->*widget)->IsOn() != inverted);
    // On means no shaking, in the sense in which loading shows it, so nothing is inverted here.
    if (TglBattleShake) UserData::SetNoBattleShake(TglBattleShake->IsOn());
    for (const auto &[widget, key] : onDevice)
        if (this->*widget) PP::Set(key, !(this->*widget)->IsOn());
    if (NewsSpeedSlider) Preferences::Set(UserData::KEY_PP_CONFIG_NEWS_FADE, NewsSpeedSlider->Value());
    // From now on the game's speed can't be changed: it must not stay doubled.
    if (UserData::HasStrKey(UserData::KEY_SAVE_FLG_BATTLE_SPEED_UP_OFF)) ServerTimeManager::ResetTotalTimeScale();

    // A name with something invalid in it is dropped without a word, and the old one stays. An
    // accepted name is still filtered, so the stored one can differ from what was typed.
    if (IPFUserName && !S::ContainInvalidName(IPFUserName->Text()))
        UserData::SetPossKey(UserData::KEY_USER_BY_NAME, S::FilterWords(IPFUserName->Text()));
    // Read back from the save and not from the field, whose text may just have been refused. An
    // older real name still completes the mission.
    const QString name = UserData::PossKey(UserData::KEY_USER_BY_NAME);
    if (!name.isEmpty() && name != NoName) UserData::SetMissionsValue(NamedMission, 1);
}

void UserOptionManager::StoreLanguage()
{
    const bool isListed = DeployManager::SupportedLangs.contains(DeployManager::Ln());  // the title offers more
    // When the current language isn't in the list, LastLang says nothing about it, so the
    // dropdown's choice is applied even if its index never moved. For a listed language the same
    // index means no change, and no dialog.
    if (!DDLang || (isListed && DDLang->Index() == LastLang)) return;
    // An index outside the list gives an empty string here instead of failing.
    DeployManager::SetLn(DeployManager::SupportedLangs.value(DDLang->Index()));
    DialogManager::OpenDialog(L::S("DC-Alt-AfterChangeLang"), "OK");
}

void UserOptionManager::OnChangeQuality()
{
    if (!DDQuality) return;
    const int index = DDQuality->GetValue();
    DebugHelper::L("OnChangeQuality() " + QString::number(index));
    // SetDataToUser comes through here at every storing, so an unchanged level returns before
    // anything is written or applied. With level 0 in use, entry 1 returns, while entry 2 stores
    // level 1.
    if (index == QualityHelper::GetQualityValue() + 1) return;
    Preferences::Set(UserData::KEY_PP_QUALITY, index - 1);
    QualityHelper::ApplyChangingQuality();
}

// ---- portrait

void UserOptionManager::OnClickChangeAvatar()
{
    // Gathered anew at every click, so that what the player has gained since is offered: jobs
    // first, then enemies, then skins.
    AvailableJobs = Masters::GetByCond("job", [](const ExMasterData *row) { return UserData::HasJob(row->ID); });
    AvailableJobs +=
        Masters::GetByCond("enemy", [](const ExMasterData *row) { return UserData::HasEnemyToDict(row->ID); });
    AvailableJobs += Masters::GetByCond("jobskin", [](const ExMasterData *row) { return UserData::HasSkin(row); });

    RowList<RowDataExDropdown> rows;
    for (const ExMasterData *job : std::as_const(AvailableJobs)) {
        auto row = std::make_shared<RowDataExDropdown>();
        // The dialog answers with this ID alone, and it is looked up without naming a table. An ID
        // shared by a job, an enemy or a skin would pick the wrong portrait.
        row->InnerKey = job->ID;
        row->Body = job->DispName();
        // The name as written and in small letters, so that typing either finds it: "Knight"
        // becomes "Knight knight".
        row->FilterText = row->Body + ' ' + row->Body.toLower();
        row->ImageName = job->DispImage();
        rows.push_back(row);
    }
    ExDropdownManager::SetNum(L::S("LB-Opt-Avatar"));
    // The dialog may outlast the options, so the callback runs only while they live. A key without
    // a row changes nothing.
    const auto choose = WhileAlive(this, [this](bool, const QString &key) {
        ExMasterData *chosen = Masters::GetByID(key);
        if (!chosen) return;
        SelectedAvatar = chosen;
        UserData::SetPossKey(UserData::KEY_AVATAR_JOB, chosen->ID);
        ShowAvatar(chosen);
    });
    ExDropdownManager::OpenDialog(rows, choose, true, true);  // one chooses by the pictures, however many there are
}

// ---- brightness

void UserOptionManager::OnChangeSliderBrightness()
{
    // A preview only. The next switch of scenes brings the stored brightness back unless
    // SetDataToUser has stored the slider's value.
    if (VCBrightness *veil = VCBrightness::Instance(); veil && SliderBrightness)
        veil->SetBrightness(float(SliderBrightness->Value()));
}

void UserOptionManager::OnClickResetBrightness()
{
    if (SliderBrightness) SliderBrightness->SetValue(0);
    OnChangeSliderBrightness();  // a closed preview may have left the veil darker than the slider says
}

void UserOptionManager::OnClickVersion()
{
    if (Clock) Clock->OnClickClock();
}

// ---- content

void UserOptionManager::OnClickBtnDownloadAssets()
{
    // Neither callback captures this object, and the two endings are static, so the download may
    // finish after the options are gone.
    AskFirst(L::S("DC-Cfm-DownloadAssets"), [] {
        LoadingManager::OpenLoading("Download assets...");
        AssetBundleManager::Prepare(AssetBundleManager::KEY_ALL_PREPARE,
            [](bool done) { done ? _FinishDownloadAssets() : _ErrorDownloadAssets(); });
    });
}

void UserOptionManager::_FinishDownloadAssets()
{
    // Both endings close the overlay before they open their dialog; it was opened for the download
    // and would otherwise stay.
    LoadingManager::CloseLoading();
    DialogManager::OpenDialog(L::S("DC-Alt-AfterDownloadAssets"), L::S("WORD_OK"));
}

void UserOptionManager::_ErrorDownloadAssets()
{
    LoadingManager::CloseLoading();
    DeployManager::OpenErrorDialog("OPT-DLA-001", L::S("TEXT_ERROR_GET_ASSET_DATA"), {});
}
