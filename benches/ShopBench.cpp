/*
 * Fills the shop's table with a thousand offers and finds the slowest frame while the town opens
 * the shop and leaves it again.
 */
#include "Bench.h"
#include "LongestFrame.h"
#include "TownMissionManager.h"
#include "VisitedTown.h"

namespace {

// The game's own offers, again and again.
void EnlargeShop()
{
    const MasterRows offers = Masters::GetAllEnables("shopitem");
    MasterRows rows;
    for (int i = 0; i < 1000; ++i) {
        // The offers are repeated in turn, and the number added to the ID keeps the copies apart:
        // with 40 offers, row 41 repeats offer 1 and ends in -41.
        MasterData::CellList cells = offers[i % offers.size()]->GetCells();
        for (auto &[column, text] : cells)
            if (column == "ID") text += '-' + QString::number(i);
        auto row = Masters::NewMaster("shopitem");
        row->SetData(cells);
        rows.append(row.release());
    }
    Masters::AddTable("shopitem", rows);
}

double OpeningTheShop()
{
    const VisitedTown town;
    EnlargeShop();
    return LongestFrame(120, [](int frame) {
        if (frame == 0) ControllerTown::Visit(&ControllerTown::OnClickOpenShopAll);
        // Sixty frames are left for the rows to appear before they are counted, and the other
        // sixty cover the return to the menu.
        if (frame != 60) return;
        if (ControllerTown::Instance()->MissionManager()->ShownRows.size() < 1000) qFatal("The shop is too small.");
        ControllerTown::Visit(&ControllerTown::OpenMenu);
    });
}

}

BENCH_ROW("town: longest frame while a shop of 1,000 rows opens, to a frame", 3, OpeningTheShop)
