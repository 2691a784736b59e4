#include "protocol/Bag.h"
#include "sandbox/systems/Session.h"
#include "tables/XCfgItem.h"

namespace sandbox {

namespace {

using namespace client;

constexpr int potion = 103; // types whose values are buffs
constexpr int tonic = 104;

const Request<CBagQueryItem> g_query([](Session& session, const CBagQueryItem&) {
    std::vector<SBagInitBag::ItemArr_t> items;
    for (const Item& item : session.player->Kept().bag)
        items.push_back({.data = ItemRecord(item)});
    session.Send(SBagInitBag{.ItemArr = items});
});

bool Drink(Session& session, const XCfgItem& row) {
    Player& player = *session.player;
    double now = session.world.Time();
    bool isMedicine = row.ItemType() == potion || row.ItemType() == tonic;
    double& ready = player.drinksAt[row.ColGroup()];
    if (!isMedicine || player.IsDead() || player.level < row.UseLevel() || now < ready)
        return false;
    ready = now + row.CDTime() / 1000.0;
    for (float buff : row.AttrValues())
        session.world.AddBuff(player, static_cast<int>(buff));
    return true;
}

const Request<CBagSendUseItem> g_use([](Session& session, const CBagSendUseItem& request) {
    std::vector<Item>& bag = session.player->Kept().bag;
    Item* item = session.player->Kept().Find(request.Guid);
    const XCfgItem* row = item ? XCfgItemMgr::SP().GetConfig(item->id) : nullptr;
    if (!row)
        return;
    bool isUsed = Drink(session, *row);
    session.Send(SBagUseItemBack{.itemId = static_cast<uint16_t>(item->id), .result = isUsed});
    if (!isUsed)
        return;
    if (--item->count > 0) {
        session.Gets(*item, false);
    } else {
        session.Send(SBagDelItem{.itemGuid = item->series});
        bag.erase(bag.begin() + (item - bag.data()));
    }
});

} // namespace

} // namespace sandbox
