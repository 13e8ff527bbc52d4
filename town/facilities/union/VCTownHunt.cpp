#include "VCTownHunt.h"
#include "ConfirmManager.h"
#include "ControllerTown.h"
#include "ExMasterData.h"
#include "Links.h"
#include "Masters.h"
#include "MemberList.h"
#include "RowExDD2.h"
#include "StoredUserData2.h"
#include "S.h"
#include "Tell.h"
#include "UserData.h"
#include "WebHelper.h"
#include "WhileAlive.h"

static constexpr auto OwnHunt = "DG900001", FriendHunt = "DG900002";

static bool HasFriendHunt() { return UserData::ThisData()->SeedForFriendHunt > 0; }

static QString Contents(const char *hunt, int seed)
{
    return ExMasterData::GetStrContentsInHuntDungeon(Masters::GetByID(hunt), seed);
}

static QString QuestionAbout(const char *question, const char *hunt, int seed)
{
    return L::S(question) + "\n\n" + L::CLZ(Contents(hunt, seed), "B96", 12);
}

void VCTownHunt::OnEnable()
{
    ResetEvent();
    SetVisual();
    Syndicate.Refresh({});  // for the list of its members
    OpenTutorialWindow();
}

void VCTownHunt::SetVisual()
{
    const QString left = L::S("WD-Until-Updafte", '@' + UserData::StrUntilUpdateHunt());
    LblBtnMy->SetBody(L::S("WD-Hunt-My") + '\n' + L::CLZ(left, "F99", 14));
    const QString whose = HasFriendHunt() ? L::CL(UserData::ThisData()->NameFriendHunt, "9FF")
                                          : L::CL(L::S("WD-DisabledSyndicateHunt"), "999");
    LblBtnYour->SetBody(L::S("WD-Hunt-Friend") + '\n' + L::Z(whose, 14));
}

void VCTownHunt::OpenTutorialWindow()
{
    if (UserData::CheckStrKeyYet(KEY_TUTORIAL)) TellByKey("DC-Help-Hunt");
}

void VCTownHunt::OnClickBtnMy() { TellText(Contents(OwnHunt, UserData::GetSeedForMyHunt())); }

void VCTownHunt::OnClickBtnYour()
{
    if (HasFriendHunt()) return AskToRemove();
    if (!Syndicate.IsSyndicateActive()) return TellByKey("DC-Error-Not-Join-Syndicate");
    OpenMemberList([this](RowExDD2 *row) { OnClickMemberRow(row); }, UserData::UserID());
}

void VCTownHunt::AskToRemove()
{
    AskFirst(QuestionAbout("DC-Cfm-RemoveSharedHunt", FriendHunt, UserData::ThisData()->SeedForFriendHunt),
        WhileAlive(this, [this] {
            UserData::RemoveFriendSeedForHunt();
            SetVisual();
            TellByKey("DC-Alt-Remove-SharedHunt");
        }));
}

void VCTownHunt::OnClickMemberRow(RowExDD2 *row)
{
    const int seed = S::ConvertToInt(row->ThisData->OpenKey);
    ConfirmManager::OpenDialog(QuestionAbout("DC-Cfm-SetSharedHunt", OwnHunt, seed), L::S("WORD_OK"),
        L::S("WORD_CLOSE"), WhileAlive(this, [this, seed, name = row->ThisData->DispBody](bool ok) {
            if (!ok) return;
            UserData::SetFriendSeedForHunt(name, seed);
            UserData::SaveData();
            ExDD2::Close();
            SetVisual();
            TellByKey("DC-Alt-Set-SharedHunt");
        }));
}

void VCTownHunt::OnClickHelp()
{
    const QString address = L::S("URL-About-Hunt");
    AskFirst(Links::Question(L::S("NM-TTL-About-Hunt"), address), [address] { WebHelper::OpenURL(address); });
}

void VCTownHunt::OnClickClose()
{
    ControllerTown::Instance()->OnClickOpenMenu();
    UserData::SaveData();
}
