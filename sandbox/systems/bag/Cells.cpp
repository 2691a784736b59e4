/*
 * Sells further cells for the bag and the bank by one path, with a CellKind saying which count
 * grows, where it ends and which parameters set the price. OpenCells adds up the price of each new
 * cell, takes the payment, and only then raises the count and tells the client through g_told.
 */
#include "sandbox/systems/bag/Cells.h"

#include "core/EPD.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/Properties.h"
#include "sandbox/world/Needed.h"
#include "tables/XCfgBagEnlarge.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgShopItem.h"

namespace sandbox {

using namespace client;

namespace {

int Parameter(int id) {
    const XCfgGameParam* row = XCfgGameParamMgr::SP().GetConfig(id);
    // A parameter without a row counts as 0.
    return row ? static_cast<int>(row->Value()) : 0;
}

const OwnProperties g_told(0, [](const Player& player, Properties& properties) {
    properties.Add(EPD::PROP_ACTOR_BAG_GRID_COUNT, player.Kept().cells);
    properties.Add(EPD::PROP_ACTOR_DEPORT_GRID_COUNT, player.Kept().bankCells);
});

} // namespace

void OpenCells(Session& session, const CellKind& kind, int count) {
    int& cells = session.player->Kept().*kind.cells;
    const XCfgShopItem* offer = XCfgShopItemMgr::SP().GetConfig(Parameter(kind.offerParameter));
    if (!offer || count < 1 || cells + count > kind.most)
        return;
    int price = 0;
    // Rows are numbered from the first cell beyond the free ones. With 30 free and 40 open, two
    // more cells cost the sum of rows 11 and 12. A cell without a row adds nothing.
    for (int cell = cells + 1; cell <= cells + count; ++cell) {
        const XCfgBagEnlarge* row = XCfgBagEnlargeMgr::SP().GetConfig(cell - Parameter(kind.freeParameter));
        price += row ? row->itemCount() : 0;
    }
    if (!SpendKind(session, offer->Item(), price)) {
        std::string name = session.Translated(Needed<XCfgItemMgr>(offer->Item()).Name());
        return session.IsTold(
            "That takes {} of these, and you have {}: {}.",
            {std::to_string(price), std::to_string(session.player->Kept().CountOf(offer->Item())), name});
    }
    cells += count;
    g_told.Tell(*session.player);
}

} // namespace sandbox
