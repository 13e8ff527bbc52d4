#include "LabCounter.h"
#include "AudioManager.h"
#include "ClosingStep.h"
#include "ConfirmManager.h"
#include "DeployManager.h"
#include "DiscountNote.h"
#include "ExMasterData.h"
#include "LblHeaderSoulstone.h"
#include "NumberSet.h"
#include "SceneObject.h"
#include "Tell.h"
#include "UserData.h"

void LabCounter::ShowDiscount(Label *notice)
{
    SceneObject::SetActive(notice, DeployManager::Values.UnderLabDiscount());
    notice->SetText(DiscountNote(DeployManager::Values.LabDiscountRow()));
}

QString LabCounter::BalanceLine(double change)
{
    const double now = UserData::FoD().Current();
    const QString amount = change < 0 ? L::CL(L::F("({0})", change), "F00")
                         : change > 0 ? L::CL(L::F("(+{0})", change), "0FF")
                                      : "";
    return '\n' + L::S("WORD_FOD") + L::F(": {0}→{1}{2}", now, now + change, amount);
}

void LabCounter::OfferTakeOff(const ExMasterData *job, double price, const Action &OnTaken)
{
    if (UserData::GetRemodelNum(job) == 0) return TellText(L::S("TEXT_ALERT_NO_PARTS_ON_JOB", job->DispName()));
    UserData::SetTempPayingSoulstone(-price);
    LblHeaderSoulstone::SetValues();
    const QString cost = price > 0 ? L::S("TEXT_EVENT_ADD_PAYING", price) : L::S("LB-Lab-FreeNow");
    const QString question = L::S("TEXT_ALERT_JOB_LAB_RESET", job->DispName(), cost);
    ConfirmManager::OpenDialog(question, L::S("WORD_RESET_CONFIRM"), L::S("WORD_CANCEL"), [=](bool yes) {
        UserData::ResetTempPayingSoulstone();
        if (yes && !UserData::EnoughSoulstone(price)) TellByKey("TEXT_NOT_ENOUGH_STONES");
        else if (yes)
            ClosingStep("TWN-LAB-013", [&] {
                AudioManager::PlaySE("audio.debuff");
                if (price > 0) UserData::UseSoulstone(price);
                UserData::ResetRemodel(job);
                UserData::SaveDataImmediately();
                OnTaken();
            });
        LblHeaderSoulstone::SetValues();
    });
}
