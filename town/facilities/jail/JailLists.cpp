#include "JailLists.h"
#include "ExDropdownManager.h"
#include "L.h"
#include "StoredUserData2.h"

namespace JailLists {
namespace {

using Text = QString (StoredJailData::*)() const;
struct Look {
    Text Body = &StoredJailData::JailListBody, Filter = &StoredJailData::JailListFilterBody;
    bool Closes = true;
    Text Help = nullptr;
};

const StoredUserData2 &Save() { return *UserData::ThisData(); }

QString Counted(const QString &title, const Corpses &corpses, int most)
{
    return L::F("{0} {1}/{2}", title, int(corpses.size()), most);
}

void Open(
    const Corpses &corpses, const QString &title, const QString &whenEmpty, const OnChosen &answer, Look look = {})
{
    RowList<RowDataExDropdown> rows;
    for (const auto &corpse : corpses) {
        const auto row = std::make_shared<RowDataExDropdown>();
        row->Body = std::invoke(look.Body, *corpse);
        const QString written = std::invoke(look.Filter, *corpse);
        row->FilterText = written + ' ' + written.toLower();
        row->ImageName = corpse->DispImage;
        row->InnerKey = corpse->OpenKey;
        if (look.Help) row->HelpBody = std::invoke(look.Help, *corpse);
        rows.append(row);
    }
    const auto onSelect = [=](bool chosen, const QString &key) {
        const auto found = std::ranges::find(corpses, key, &StoredJailData::OpenKey);
        if (chosen && found != corpses.end()) return answer(*found);
        look.Closes ? answer(nullptr) : ExDropdownManager::CloseDialog();
    };
    const QString hint = rows.isEmpty() ? L::CLZ(whenEmpty, "EDC", 18) : L::CLZ(L::S("LB-Jail-Legend"), "A98", 14);
    ExDropdownManager::SetNum(title + '\n' + hint);
    ExDropdownManager::OpenDialog(rows, onSelect, look.Closes);
}

}

void OpenJail(const OnChosen &answer)
{
    const Corpses &jailed = Save().Jails;
    Open(jailed, Counted(L::S("WORD_JAIL"), jailed, UserData::JailMax()), L::S("LB-Jail-EmptyJail"), answer);
}

void OpenDetention(const OnChosen &answer)
{
    const Corpses &held = Save().TempJails;
    Open(held, Counted(L::S("WORD_TEMP_JAIL"), held, UserData::TempJailMax()), L::S("LB-Jail-EmptyCell"), answer);
}

void OpenMaterials(const Corpses &materials, const OnChosen &answer)
{
    Open(materials, L::S("LB-Jail-ChooseMaterial"), L::S("LB-Jail-NoMaterial"), answer);
}

void OpenOffers(const Corpses &candidates, const OnChosen &answer)
{
    Open(candidates, Counted(L::S("LB-Jail-ChooseOffer"), candidates, int(Save().Jails.size())), "", answer);
}

void OpenMarket(const OnChosen &answer)
{
    const Corpses &lineup = Save().CorpseMarket;
    Open(lineup, Counted(L::S("WORD_BTN_CORPSE_MARKET"), lineup, UserData::CorpseMarketLineupMax()),
        L::S("LB-Jail-EmptyMarket"), answer,
        {&StoredJailData::JailMarketBody, &StoredJailData::JailMarketFilterBody, false, &StoredJailData::HelpBody});
}

void OpenRequests(const OnChosen &answer)
{
    const Corpses &lineup = Save().TradeinCorpse;
    Open(lineup, Counted(L::S("WORD_BTN_CORPSE_TRADE"), lineup, UserData::TradeinCorpseLineupMax()),
        L::S("LB-Jail-EmptyTrade"), answer,
        {&StoredJailData::JailTradeinBody, &StoredJailData::JailTradeinBody, false});
}

}
