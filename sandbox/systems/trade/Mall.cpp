// What the game sells, and how much of it each player may buy in a day.
#include <algorithm>
#include <limits>

#include "protocol/ShopSystem.h"
#include "sandbox/server/State.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/world/Calendar.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgShopItem.h"

namespace sandbox {

namespace {

using namespace client;

// Sells the goods of a table to players and counts what each has bought of those with a daily
// limit. Buy checks the wish and the purse, hands over the goods, takes the price and adds to the
// count in Purchases, which BoughtToday starts anew on another day. A purchase is answered with
// its outcome and, if it went well, with fresh limits; the other two requests only report what is
// left.
constexpr int refreshedClass = 0, besideTheBag = 9; // of goods
constexpr int noLimit = std::numeric_limits<int>::max();

struct Purchase {
    int good = 0, count = 0;
    static void Describe(engine::ClassBuilder<Purchase>& self);
};
DESCRIBE(Purchase) {
    FIELD(good);
    FIELD(count);
}

// Of goods with a limit, on the day of the last one.
struct Purchases {
    std::vector<Purchase> all;
    int64_t day = 0; // since 1970
    static void Describe(engine::ClassBuilder<Purchases>& self);
};
DESCRIBE(Purchases) {
    FIELD(all);
    FIELD(day);
}

int& BoughtToday(const Player& player, const XCfgShopItem& good) {
    auto& purchases = player.state->Of<Purchases>(player.id);
    int64_t today = Today();
    // exchange notes today and hands back the day noted before: on a new day, or at the first
    // look, all counts go.
    if (std::exchange(purchases.day, today) != today)
        purchases.all.clear();
    auto found = std::ranges::find(purchases.all, good.ID(), &Purchase::good);
    // Even a mere question adds an entry with 0. The reference returned points into the vector, so
    // it must be used before another entry is added.
    if (found == purchases.all.end())
        found = purchases.all.insert(found, {.good = good.ID()});
    return found->count;
}

int LeftToday(const Player& player, const XCfgShopItem& good) {
    // With a limit of 5 and 2 bought, 3 are left. Goods without a limit don't get as far as
    // BoughtToday, and so have no entry.
    return good.SingleBuyLimit() == 0 ? noLimit : static_cast<int>(good.SingleBuyLimit()) - BoughtToday(player, good);
}

void SendLimits(Session& session) {
    std::vector<SShopSystemSendBuyLitmitCoun::datas_t> limits;
    for (const XCfgShopItem& good : XCfgShopItemMgr::SP().Rows()) {
        if (good.SingleBuyLimit() != 0)
            limits.push_back({.id = good.ID(), .count = static_cast<uint32_t>(LeftToday(*session.player, good))});
    }
    session.Send(SShopSystemSendBuyLitmitCoun{.datas = limits});
}

bool Buy(Session& session, const XCfgShopItem& good, int count) {
    Player& player = *session.player;
    if (count < 1 || count > LeftToday(player, good) || player.level < static_cast<int>(good.NeedLevel()) ||
        player.Kept().vip < static_cast<int>(good.NeedVIPLevel()))
        return false;
    // Widened before it is multiplied: 3000000 times 1000 is more than a signed number of 32 bits
    // can hold.
    int64_t price = static_cast<int64_t>(good.Price()) * count;
    const int64_t* purse = player.Kept().Money(good.Type());
    // No purse for that kind of money counts as too little. This is looked into here because Give
    // comes before Pay.
    if (!purse || *purse < price) {
        session.IsTold("You have too little money for that.");
        return false;
    }
    if (!session.world.Give(player, good.Item(), count, good.Bind() != 0) || !Pay(session, good.Type(), price))
        return false;
    if (good.SingleBuyLimit() != 0)
        BoughtToday(player, good) += count;
    return true;
}

const Request<CShopSystemBuyItemFromStore> g_buy([](Session& session, const CShopSystemBuyItemFromStore& request) {
    const XCfgShopItem* good = XCfgShopItemMgr::SP().GetConfig(request.ID);
    bool isBought = good && Buy(session, *good, request.count);
    // The client gets an answer either way; an unknown ID finds no good, and the answer then names
    // item 0 and no success.
    session.Send(SShopSystemSIsBuyStoreItemSuccess{
        .itemId = static_cast<uint16_t>(good ? good->Item() : 0), .isSuccess = isBought, .nCount = request.count});
    if (!isBought)
        return;
    SendLimits(session);
    if (good->ClassType() != besideTheBag) // that page says so itself
        session.IsTold("Bought. It is in your bag.");
});

const Request<CShopSystemGetBuyLitmitCount> g_limits([](Session& session, const CShopSystemGetBuyLitmitCount&) {
    SendLimits(session);
});

const Request<CShopSystemCGetDynamicStoreData> g_refreshed([](Session& session,
                                                              const CShopSystemCGetDynamicStoreData&) {
    std::vector<SShopSystemSSendDynamicStoreData::dynamicMerchan_t> goods;
    for (const XCfgShopItem& good : XCfgShopItemMgr::SP().Rows()) {
        if (good.ClassType() == refreshedClass)
            goods.push_back(
                {.ID = good.ID(), .uCount = LeftToday(*session.player, good), .LabelType = good.LabelType()});
    }
    session.Send(
        SShopSystemSSendDynamicStoreData{.nCount = static_cast<uint8_t>(goods.size()), .dynamicMerchan = goods});
});

} // namespace

} // namespace sandbox
