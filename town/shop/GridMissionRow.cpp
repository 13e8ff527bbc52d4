#include "GridMissionRow.h"
#include "DateHelper.h"
#include "ExMasterData.h"
#include "LabelTones.h"
#include "Links.h"
#include "QualityHelper.h"
#include "ServerTimeManager.h"
#include "ShopPurchaseConfirmScreen.h"
#include "StoredStateData.h"
#include "StoredTriggeredMasterData.h"
#include "Tell.h"
#include "TextureManager.h"
#include "TownMissionManager.h"
#include "UserData.h"

// ---- what is written

static QString TypeOf(const ExMasterData &row)
{
    static const QStringList own{"Main", "Daily", "Weekly"};
    return own.contains(row.ParentID()) ? row.ParentID().toUpper() : "SEASON";
}

QString RowMissionData::MissionIcon() const { return L::S("WORD_IMAGE_MISSION_TYPE_" + TypeOf(*mission)); }
QString RowMissionData::MissionTypeName() const { return L::S("WORD_NAME_MISSION_TYPE_" + TypeOf(*mission)); }
QString RowMissionData::HelpLink() const { return RowType == SHOP_ITEM ? L::S("URL-Help-" + mission->ID) : QString(); }

QString RowMissionData::MissionLastOneDay() const
{
    return L::S("CONTAINER_COLOR", L::S("CONTAINER_SIZE", "～5:00AM", "14"), "0F0");
}

static double Counted(const RowMissionData &row)
{
    const bool tracked = row.TargetData && row.TargetData->Values.contains(row.mission->ID);
    return tracked ? row.TargetData->Values.at(row.mission->ID) : 0;
}

double RowMissionData::ThisRate() const { return Counted(*this) / mission->NeedTriggerValue() * 100; }

static QString ProgressOf(const RowMissionData &row)
{
    const double needed = row.mission->NeedTriggerValue();
    if (needed == 1 && row.ThisRate() == 0) return "";
    return needed > 1000 ? L::F("{0}/{1}k", Counted(row), needed / 1000) : L::F("{0}/{1}", Counted(row), needed);
}

static QString NoteOf(const RowMissionData &row)
{
    if (row.mission->ParentID() != "Main") return row.MissionLastOneDay();
    return row.mission->Repeatable() ? L::Z(L::CL(L::S("WORD_REPEATABLE"), "F0F"), 14) : QString();
}

// Below the day on which the offer ends, when that comes within a year.
static QString PriceOf(const ExMasterData &offer)
{
    const QString price = offer.NewPriceBody(1);
    const DateTime end = offer.UniversalSpanTo(), now = ServerTimeManager::Now();
    if (offer.SpanTo().isEmpty() || end >= now.AddDays(365)) return price;
    const QString date = DateHelper::GetDateString(ServerTimeManager::ToUniversal(end));
    const QString left = L::CL(DateHelper::TimeDiff(end, now), "F99");
    return L::CLZ("～" + date + ' ' + left, "F90", 12) + '\n' + price;
}

RowMissionData::Texts RowMissionData::Written() const
{
    if (RowType == SHOP_ITEM) return {mission->NewRewardBody(1), PriceOf(*mission), MissionTypeName()};
    if (RowType == BARGAIN) return {mission->StateFromThis()->VisualStateName(), mission->NewPriceBody(1)};
    return {mission->GetMissionDesc() + NoteOf(*this), mission->NewRewardBody(1), MissionTypeName(), ProgressOf(*this)};
}

// The filter minds letters, so "plague" stands beside "Plague".
QString RowMissionData::FilterText() const
{
    const Texts texts = Written();
    const QString written = QStringList{texts.Body, texts.Reward, texts.Type, texts.Progress}.join(':');
    return written + ':' + written.toLower();
}

QString RowMissionData::Memo() const
{
    if (RowType == SHOP_ITEM) return mission->ShopItemHelpDesc();
    return RowType == BARGAIN ? mission->StateFromThis()->StateDetail(false).replace('\n', ' ') : QString();
}

// ---- the row

static void ShowIcon(Picture *picture, const QString &icon)
{
    if (icon.isEmpty()) picture->SetColor(Qt::transparent);
    else TextureManager::SetSpriteImage(picture, icon);
}

void GridMissionRow::ShowExchange(const QString &priceIcon, const QString &rewardIcon)
{
    ShowIcon(ImgIconPrice, priceIcon);
    ShowIcon(ImgIconReward, rewardIcon);
    for (const auto &arrow : LblRewardingArrow) SceneObject::SetActive(arrow, !priceIcon.isEmpty());
}

void GridMissionRow::SetVisual()
{
    const ExMasterData *row = ThisData->mission;
    const bool isMission = ThisData->RowType == RowMissionData::MISSION;
    const bool isBargain = ThisData->RowType == RowMissionData::BARGAIN;
    const RowMissionData::Texts texts = ThisData->Written();
    LblBody->SetText(texts.Body);
    LblBody->SetColor(LabelTones::Of(isMission ? Qt::red : Qt::white));
    LblReward->SetText(texts.Reward);
    LblType->SetText(texts.Type);
    LblProgress->SetText(texts.Progress);
    LblMemo->SetText(ThisData->Memo().section('\n', -1));  // the last paragraph says what it does
    ShowIcon(ImgIcon, isBargain ? QString() : ThisData->MissionIcon());
    SceneObject::SetActive(GOBtnHelp, !ThisData->HelpLink().isEmpty());
    SceneObject::SetActive(GORewards, !isMission);
    if (isMission) return LblReward->SetColor(QColor::fromRgbF(1, 0.8f, 0));

    LblReward->SetColor(LabelTones::Of(UserData::CanPayableShopitem(row, 1) ? Qt::white : Qt::red));
    if (isBargain)
        ShowExchange(ExMasterData::GetRewardIconImage("FoD", ""), ExMasterData::GetRewardIconImage("LabParts", ""));
    else if (QualityHelper::QualityIsFast()) ShowExchange("", "");
    else ShowExchange(row->NewPriceIconImage(), row->NewRewardIconImage());
}

void GridMissionRow::OnClickEvent()
{
    GridRow::OnClickEvent();
    if (!ThisData || !Panel) return;
    const ExMasterData *row = ThisData->mission;
    if (ThisData->RowType == RowMissionData::SHOP_ITEM) return Panel->Confirm->Init(row);
    if (ThisData->RowType == RowMissionData::BARGAIN) return Panel->OfferBargain(row);
    TellText(L::S("CONTAINER_COLOR", row->GetMissionDesc(), "FB0") + '\n' + row->NewRewardBody(1));
}

void GridMissionRow::OnClickHelpBtn()
{
    const QString link = ThisData->HelpLink();
    if (link.isEmpty()) return;
    Links::Ask(ThisData->mission->NewRewardBody(1), link);
}
