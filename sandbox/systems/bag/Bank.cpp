// What lies in the bank, and its further cells.
#include "protocol/Storage.h"

#include <algorithm>

#include "protocol/Bag.h"
#include "sandbox/systems/bag/Cells.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/world/Needed.h"
#include "tables/XCfgItem.h"

namespace sandbox {

namespace {

using namespace client;

const Request<CStorageStorageGetItems> g_list([](Session& session, const CStorageStorageGetItems&) {
    std::vector<SStorageInitStorage::ItemArr_t> items;
    for (const Item& item : session.player->Kept().bank)
        items.push_back({.userItemData = ItemRecord(item)});
    session.Send(SStorageInitStorage{.nDeportID = ownDepot, .ItemArr = items});
});

// Clients take the list only once, and each change after that.
const Joins g_returned(when::returned, [](World&, Player& player) {
    // The client may still hold the list from before. Deleting the things of the bag as well
    // removes those that have left the bank since, and deleting those of the bank keeps them from
    // appearing twice when they are added again below.
    Session& session = *Session::Of(player);
    const Character& kept = player.Kept();
    for (const std::vector<Item>* items : {&kept.bag, &kept.bank}) {
        for (const Item& item : *items)
            session.Send(SStorageStorageDelItem{.nDeportID = ownDepot, .ItemGuid = item.series});
    }
    for (const Item& item : kept.bank)
        session.Send(SStorageStorageAddItem{.nDeportID = ownDepot, .userItemData = ItemRecord(item)});
});

const Request<CStorageDoDeposit> g_store([](Session& session, const CStorageDoDeposit& request) {
    Character& kept = session.player->Kept();
    Item* item = kept.Find(request.ItemGuid);
    if (!item)
        return;
    if (Needed<XCfgItemMgr>(item->id).DenyStorage())
        return session.IsTold("The bank doesn't take that.");
    // Checked before anything moves, so a refusal leaves bag and bank as they were.
    if (kept.bank.size() >= static_cast<size_t>(kept.bankCells))
        return session.IsTold("Your bank is full.");
    // The copy must come before the erasure, which shifts the later things of the bag and leaves
    // item pointing at another one. The index for erase is the distance of item from the bag's
    // start, so Find has to return a pointer into the bag itself.
    kept.bank.push_back(*item);
    kept.bag.erase(kept.bag.begin() + (item - kept.bag.data()));
    session.Send(SBagDelItem{.itemGuid = request.ItemGuid});
    session.Send(SStorageStorageAddItem{.nDeportID = ownDepot, .userItemData = ItemRecord(kept.bank.back())});
});

const Request<CStorageGetOutItem> g_fetch([](Session& session, const CStorageGetOutItem& request) {
    Character& kept = session.player->Kept();
    auto item = std::ranges::find(kept.bank, request.ItemGuid, &Item::series);
    if (item == kept.bank.end())
        return;
    // A full bag leaves the thing in the bank.
    if (!kept.HasRoom())
        return session.IsTold("Your bag is full.");
    // As with deposits, copy first and erase afterwards. The client hears that the thing has left
    // the bank before it hears of it in the bag.
    kept.bag.push_back(*item);
    kept.bank.erase(item);
    session.Send(SStorageStorageDelItem{.nDeportID = ownDepot, .ItemGuid = request.ItemGuid});
    session.Gets(kept.bag.back(), true);
});

const Request<CStorageSendEnlargeDepot> g_enlarge([](Session& session, const CStorageSendEnlargeDepot& request) {
    // The count comes from the client unchecked; OpenCells refuses those below 1 or beyond the
    // bank's most.
    OpenCells(session, cellsOfBank, request.value);
});

} // namespace

} // namespace sandbox
