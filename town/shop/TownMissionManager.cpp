#include "TownMissionManager.h"
#include "AsyncManager.h"
#include "AudioManager.h"
#include "ControllerTown.h"
#include "LblHeaderSoulstone.h"
#include "LoadingManager.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "SavingManager.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "TextureManager.h"
#include "UserData.h"
#include "WhileAlive.h"

using Record = GridMissionRow::RowMissionData;

// ---- the list

void TownMissionManager::Begin(const QString &title, bool isShop, bool useAbout)
{
    LblTitle->SetText(title);
    IPFFilter->SetTextSilently("");
    SceneObject::SetActive(GOBtnHelpGSItems, isShop);
    OpenEventPoint(isShop);
    UseAbout = useAbout;
    SceneObject::SetActive(AboutRow1, UseAbout);
    SceneObject::SetActive(AboutRow2, UseAbout);
}

void TownMissionManager::SetData(const Rows &rows)
{
    AllRows = rows;
    UpdateFilter();
}

void TownMissionManager::UpdateFilter()
{
    const QStringList words = IPFFilter->Text().split(' ', Qt::SkipEmptyParts);
    ShownRows = AllRows;
    if (!words.isEmpty())
        ShownRows.removeIf([&](const auto &row) {
            const QString text = row->FilterText();
            return !std::ranges::all_of(words, [&](const QString &word) { return text.contains(word); });
        });
    ListView->Init(int(ShownRows.size()), [this](int index) { return MakeRow(index); });
    SceneObject::SetActive(GONothing, ShownRows.isEmpty() && !UseAbout);
}

QQuickItem *TownMissionManager::MakeRow(int index)
{
    QQuickItem *view = ListView->Take("MissionRow");
    view->setWidth(ListView->contentItem()->width());
    view->setObjectName(ShownRows[index]->mission->ID);
    auto *row = SceneObject::Get<GridMissionRow>(view);
    row->Panel = this;
    row->SetData(ShownRows[index]);
    return view;
}

static TownMissionManager::Rows RecordsOf(const MasterRows &rows, Record::Kind kind)
{
    TownMissionManager::Rows records;
    for (const ExMasterData *row : rows) records.append(std::make_shared<Record>(kind, row));
    return records;
}

// ---- shops

void TownMissionManager::Offer(std::function<Rows()> offers)
{
    OnOffer = std::move(offers);
    SetData(OnOffer());
}

// What can't be bought again is gone, what the purchase has opened is there. The list stays where it was.
void TownMissionManager::ResetListValues()
{
    const double place = ListView->Vertical();
    SetData(OnOffer());
    ListView->SetVertical(place);
}

QString TownMissionManager::ShopName(const QString &parent)
{
    static const QHash<QString, QString> names{{"Season", "WORD_BTN_SEASON"}, {"League", "LB-Town-League"},
        {"FoD", "WORD_FOD"}, {"DriedLeaf", "WORD_DRIEDLEAF"}, {"DarkStudy", "NM-DarkStudy"},
        {"HighLevel", "WORD_HLCRAFT"}, {"GoldShard", "WORD_GOLD_SHARD"}, {"Soulstone", "WORD_SOULSTONE"},
        {"Capacity", "LB-Shop-Capacity"}};
    return L::S(names.value(parent, "WORD_ALL")).trimmed();
}

void TownMissionManager::ShowShop(const QString &title, const QString &tag, const Masters::Condition &belongs)
{
    Begin(L::S("LB-Shop-Title", title), true, false);
    Offer([belongs] {
        static const MasterColumn condition("CondBody");
        const MasterRows offers = Masters::GetByCond("shopitem", [&](const ExMasterData *row) {
            return belongs(row) && row->IsActiveNow() && row->IsInCond(condition)
                && (row->Repeatable() || !UserData::AlreadyHaveMissionGiftContents(row));
        });
        return RecordsOf(offers, Record::SHOP_ITEM);
    });
    SetCurrencyVisual(tag);
}

void TownMissionManager::SetListForShopList(const QString &parent)
{
    ShowShop(ShopName(parent), parent,
        [parent](const ExMasterData *row) { return row->ParentID() == parent || row->HasTag(parent); });
}

void TownMissionManager::SetListForTags(const QString &tag)
{
    ShowShop(ShopName(tag), tag, [tag](const ExMasterData *row) { return row->HasTag(tag); });
}

void TownMissionManager::SetListForAllShopList()
{
    ShowShop(ShopName(""), "", [](const ExMasterData *) { return true; });
}

void TownMissionManager::OnClickShopHelp() { TellByKey("LB-Shop-Help"); }

// ---- bargains

void TownMissionManager::SetListForPartsBargainList()
{
    Begin(L::S("LB-Town-Bargains"), false, false);
    UserData::ClearBargainList(false);
    Offer([] {
        MasterRows parts;
        for (const QString &id : std::as_const(UserData::ThisData()->PartsBargainList))
            if (ExMasterData *part = Masters::GetByID(id)) parts.append(part);
        return RecordsOf(
            Masters::SortedBy(parts, [](const ExMasterData *part) { return part->Order(); }), Record::BARGAIN);
    });
}

static bool IsRefused(const ExMasterData *part, double price)  // and tells why
{
    if (!UserData::CanPayableShopitem(part, 1, price))
        TellText(L::S("TEXT_ALERT_NOT_ENOUGH_PAY_SHOPITEM", part->NewPriceBody(1)));
    else if (UserData::HasFullLabParts()) TellByKey("TEXT_ALERT_LAB_PARTS_MAX");
    else return false;
    return true;
}

void TownMissionManager::OfferBargain(const ExMasterData *part)
{
    const double price = part->CurrentPrice();
    if (IsRefused(part, price)) return;
    AskFirst(L::S("TEXT_CONFIRM_BUY_SHOPITEM", part->NewPriceBody(1), part->StateFromThis()->VisualStateName()),
        L::S("WORD_PURCHASE"), [part, price, panel = QPointer(this)] {
            LoadingManager::OpenLoading("");
            AsyncManager::AddDelayedAction(0.3, [=] {
                LoadingManager::CloseLoading();
                if (panel) panel->BuyBargain(part, price);
            });
        });
}

void TownMissionManager::BuyBargain(const ExMasterData *part, double price)
{
    if (IsRefused(part, price)) return;
    AudioManager::PlaySE("audio.parry");
    UserData::PayForShopitem(part, 1, price);
    UserData::AddNewLabParts(part, true);
    UserData::AddMissionsValue("BuyBargain", 1);
    SavingManager::OpenLoading();
    UserData::SaveServerAll([](bool) { SavingManager::CloseLoading(); });
    LblHeaderSoulstone::SetValues();
    ResetListValues();
    ResetCurrencyVisual();
    const auto again = WhileAlive(this, [this, part] {
        if (part->HasTag("Repeat")) OfferBargain(part);
    });
    ControllerTown::OnOpenReceiveItem(
        part->StateFromThis()->VisualStateName(), ExMasterData::GetRewardIconImage("LabParts", ""), false, again, 1);
}

// ---- currencies

namespace {

struct Slot {
    QString Icon, Amount, Help;  // icon and help as keys of texts; a currency's own icon by its name
};

std::pair<Slot, Slot> SlotsOf(const QString &tag)
{
    const StoredUserData2 &save = *UserData::ThisData();
    const auto plain = [](double amount) { return TextFormat::Number(amount); };
    const QString leaves = save.DriedLeaf.CurrentForPlusMinus();
    // clang-format off
    const QHash<QString, Slot> own{
        {"GoldShard", {"WORD_IMAGE_GOLD_SHARD", save.GoldenShard.CurrentForPlusMinus(), "TEXT_ALERT_ABOUT_GOLDSHARD"}},
        {"FoD", {"WORD_IMAGE_FOD", plain(UserData::FoD().Current()), "TEXT_ALERT_ABOUT_FOD"}},
        {"FreeCostPoss", {"WORD_IMAGE_BRASS_KEY", plain(UserData::FreeVal("FreeCostPoss")), "WORD_CONSUMABLE_FREE_COST"}},
        {"Soulstone", {"WORD_IMAGE_SOULSTONES", UserData::VisualSoulstone(), "TEXT_ALERT_ABOUT_SOULSTONES"}},
        {"DarkStudy", {"WORD_IMAGE_DARK_STUDY", TextFormat::Number(save.DarkStudy.Current(), "N0"), "TEXT_ALERT_ABOUT_DARK_STUDY"}},
        {"DriedLeaf", {"WORD_IMAGE_DRIEDLEAF", leaves, "TEXT_ALERT_ABOUT_DRIEDLEAF"}},
    };
    // clang-format on
    if (own.contains(tag)) return {own[tag], {}};
    if (tag == "Capacity") return {own["GoldShard"], own["DarkStudy"]};
    const Slot first{"WORD_IMAGE_DRIEDLEAF", leaves, "TEXT_ALERT_ABOUT_SEASONPOINT"};
    const auto purseOf = [&](const char *currency) {
        const ExMasterData *row = MasterQuery::GetFreeCurrencyByKey(currency);
        if (!row) return Slot();
        return Slot{row->DispImage(), plain(UserData::GetFreeCurrency(row->ID)), "MasterDesc-" + row->ID};
    };
    if (tag == "HighLevel") return {purseOf("HuntToken"), {}};
    if (tag == "League") return {first, purseOf("Rosette")};
    const ExMasterData *season = MasterQuery::CurrentSeasonEventInShop();
    if (!season) return {first, {}};
    return {first, {"WORD_IMAGE_MISSION_TYPE_SEASON", plain(UserData::CurrentSeasonPoint(season)), first.Help}};
}

void Show(const Slot &slot, Picture *icon, Label *amount, QString &help)
{
    amount->SetText(slot.Amount);
    help = slot.Help.isEmpty() ? QString() : L::S(slot.Help);
    if (slot.Icon.isEmpty()) icon->SetColor(Qt::transparent);
    else TextureManager::SetSpriteImage(icon, slot.Icon.startsWith("WORD_") ? L::S(slot.Icon) : slot.Icon);
}

}

void TownMissionManager::SetCurrencyVisual(const QString &tag)
{
    LastCurrencyTag = tag;
    const auto [first, second] = SlotsOf(tag);
    Show(first, ImgIconCurrency0, LblCurrency0, HelpCurrency0);
    Show(second, ImgIconCurrency1, LblCurrency1, HelpCurrency1);
}

void TownMissionManager::SetEventPoint()
{
    if (auto *panel = SceneObject::FindActive<TownMissionManager>()) panel->OpenEventPoint(true);
}

void TownMissionManager::OpenEventPoint(bool on)
{
    SceneObject::SetActive(GOEventPoint, on);
    LblHeaderSoulstone::SetValues();
}

void TownMissionManager::OnClickCurrencyHelp(int slot)
{
    const QString help = QStringList{HelpCurrency0, HelpCurrency1}.value(slot);
    if (!help.isEmpty()) TellText(help);
}
