// The treasure hunt: what it costs and brings, and the storehouse in which all finds wait.
#include <algorithm>

#include <fmt/format.h>

#include "client/tables/HuntPrizes.h"
#include "core/EPD.h"
#include "protocol/HuntTreasure.h"
#include "protocol/Logic.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/achievements/ServerAge.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/Properties.h"
#include "sandbox/world/Calendar.h"
#include "sandbox/world/Needed.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgHuntType.h"
#include "tables/XCfgItem.h"

namespace sandbox {

namespace {

using namespace client;

// Sells hunts that fill a storehouse, and moves finds from there to the bag. g_hunt checks the
// room, lets Dig draw the finds, has PayHunt take the price, and then stores and announces them
// and tells the client. Finds keeps what belongs to one player and is reached through FindsOf,
// which starts his free hunts anew on another day, while HuntNews is shared by the whole server.
// These kinds are ids of rows in the table of hunts: Unpaid uses up the free hunts, and the row of
// Single says how many there are.
enum HuntKind { Single = 1, Unpaid = 3 }; // the last one takes a free hunt, or else a map

struct Finds {
    std::vector<Item> store;
    int points = 0;      // which hunts bring, too
    int freeHunts = 0;   // that he has made on that day
    int64_t lastDay = 0; // since 1970
    static void Describe(engine::ClassBuilder<Finds>& self);
};
DESCRIBE(Finds) {
    FIELD(store);
    FIELD(points);
    FIELD(freeHunts);
    FIELD(lastDay);
}

struct FindNews {
    std::string date, name;
    int item = 0;
    static void Describe(engine::ClassBuilder<FindNews>& self);
};
DESCRIBE(FindNews) {
    FIELD(date);
    FIELD(name);
    FIELD(item);
}

// Of the server.
struct HuntNews {
    std::vector<FindNews> latest; // the newest first
    static void Describe(engine::ClassBuilder<HuntNews>& self);
};
DESCRIBE(HuntNews) {
    FIELD(latest);
}

constexpr size_t mostFinds = 250; // messages count them in one byte
constexpr size_t mostNews = 20;
constexpr int pointsForEach = 10;
constexpr int neverMerged = 0;

Finds& FindsOf(Session& session) {
    Finds& finds = session.player->state->Of<Finds>(session.player->id);
    int64_t today = Today();
    // With 20000 as the last day and 20001 as today, the free hunts start at 0 again; store and
    // points stay.
    if (std::exchange(finds.lastDay, today) != today)
        finds.freeHunts = 0;
    return finds;
}

// --- What clients are told ---

void SendNumbers(Session& session) {
    const Finds& finds = FindsOf(session);
    Properties properties;
    properties.Add(EPD::PROP_ACTOR_HUNT_COUNT1, finds.freeHunts);
    properties.Add(EPD::PROP_ACTOR_DMKJ_POINT, finds.points);
    session.Send(SLogicAvatarProps{.props = properties.Bytes()});
    // The allowance stands in the row of Single, though Unpaid uses it. max keeps a negative rest
    // from turning into a large number: as a byte, -1 would be 255.
    int left = Needed<XCfgHuntTypeMgr>(Single).free() - finds.freeHunts;
    session.Send(SHuntTreasureSendFreeHuntTreasure{.FreeCount = static_cast<uint8_t>(std::max(left, 0))});
}

void SendStore(Session& session) {
    std::vector<SHuntTreasureInitBag::ItemArr_t> items;
    for (const Item& item : FindsOf(session).store)
        items.push_back({.userItemData = ItemRecord(item)});
    session.Send(SHuntTreasureInitBag{.ItemArr = items});
}

void SendNews(Session& session) {
    std::vector<SHuntTreasureHuntTreasureNews::data_t> news;
    for (const FindNews& find : session.player->state->Of<HuntNews>().latest)
        news.push_back({.date = find.date, .name = find.name, .id = static_cast<uint16_t>(find.item)});
    session.Send(SHuntTreasureHuntTreasureNews{.data = news});
}

// --- Hunts ---

// Prizes of the library that suits the day, as far as his class can use them. The first four are rare. Throws when
// there are none at all.
Item Dig(Session& session) {
    constexpr size_t rare = 4;
    constexpr float rareShare = 0.08f;
    int day = DayOfServer(*session.player->state);
    const XCfgHuntShow* row = PrizesOfDay(day, neverMerged);
    if (!row)
        throw std::out_of_range(fmt::format("HuntShow: no row has prizes for day {}", day));
    const XCfgHuntShow& library = *row;
    Character& kept = session.player->Kept();
    Chance& chance = session.world.chance;
    std::vector<Item> common, rareOnes;
    // A prize is rare by its place in the library, counted before the class sorts anything out: if
    // the second prize is for others, the fifth doesn't become rare in its stead.
    for (size_t i = 0; i < library.itemIDList().size(); ++i) {
        const XCfgItem* item = XCfgItemMgr::SP().GetConfig(library.itemIDList()[i]);
        if (item && (item->UseVocation() == 0 || item->UseVocation() == kept.vocation))
            (i < rare ? rareOnes : common).push_back({.id = library.itemIDList()[i], .stars = library.starLevel()[i]});
    }
    if (common.empty() && rareOnes.empty())
        throw std::out_of_range(
            fmt::format("HuntShow, row {}: it has no prize for class {}", library.libId(), kept.vocation));
    bool isRare = chance.Happens(rareShare);
    // Everything before the question mark is one condition. A rare prize comes in about 8 of 100
    // hunts, or whenever the class has no common one; if it has no rare one, luck changes nothing.
    const std::vector<Item>& possible = common.empty() || (isRare && !rareOnes.empty()) ? rareOnes : common;
    auto last = static_cast<int64_t>(possible.size()) - 1;
    Item item = possible[static_cast<size_t>(chance.Whole(0, last))];
    // The owner fills the upper 32 bits and his own counter the lower ones: owner 7 and item 5
    // give 7 * 4294967296 + 5 = 30064771077. A find that isn't paid for afterwards has still used
    // up its number.
    item.series = static_cast<uint64_t>(kept.owner) << 32 | ++kept.lastItem;
    return item;
}

bool PayHunt(Session& session, const XCfgHuntType& kind) {
    if (kind.huntid() != Unpaid)
        return Pay(session, eMoneyType::mtYuanbao, kind.cost());
    Finds& finds = FindsOf(session);
    // With 2 free hunts a day, the first two are only counted, and the third takes one item, whose
    // id is what this row gives as the cost.
    if (finds.freeHunts >= Needed<XCfgHuntTypeMgr>(Single).free())
        return SpendKind(session, kind.cost(), 1);
    ++finds.freeHunts;
    return true;
}

void Announce(Session& session, const Item& item) {
    std::vector<FindNews>& news = session.player->state->Of<HuntNews>().latest;
    news.insert(news.begin(), {DateAndTime(Now()), session.player->name, item.id});
    // min keeps a short list from being filled up with empty news; at 21 the oldest, which is the
    // last, falls off.
    news.resize(std::min(news.size(), mostNews));
}

const Request<CHuntTreasureHuntTreasureReq> g_hunt([](Session& session, const CHuntTreasureHuntTreasureReq& request) {
    const XCfgHuntType* kind = XCfgHuntTypeMgr::SP().GetConfig(request.huntID);
    Finds& finds = FindsOf(session);
    if (!kind)
        return;
    auto times = static_cast<size_t>(kind->times());
    // 240 finds and a hunt of ten just fit; with 241 nothing is dug or paid.
    if (finds.store.size() + times > mostFinds)
        return session.IsTold("Your storehouse is full.");
    std::vector<Item> found; // before he pays
    // Dig throws when the library has no prize for him. Nothing has been paid or stored by then,
    // so such a hunt costs him nothing.
    std::generate_n(std::back_inserter(found), times, [&] { return Dig(session); });
    if (!PayHunt(session, *kind))
        return session.IsTold("You can't pay for that hunt.");
    std::vector<SHuntTreasureHuntTreasureResp::data_t> brought;
    for (const Item& item : found) {
        finds.store.push_back(item);
        Announce(session, item);
        brought.push_back({.itemID = static_cast<uint16_t>(item.id),
                           .count = static_cast<uint16_t>(item.count),
                           .starLevel = static_cast<uint8_t>(item.stars),
                           .seriesID = item.series});
    }
    finds.points += pointsForEach * kind->times();
    Count(*session.player, Deed::Hunt, kind->times());
    SendNumbers(session);
    session.Send(SHuntTreasureHuntTreasureResp{.data = brought});
    SendStore(session);
    SendNews(session);
});

// --- The storehouse ---

void SendAll(Session& session) {
    SendNumbers(session);
    SendStore(session);
    SendNews(session);
}

const Request<CHuntTreasureTreasureStoreListReq> g_list([](Session& session, const CHuntTreasureTreasureStoreListReq&) {
    SendAll(session);
});
const Joins g_returned(when::returned, [](World&, Player& player) { SendAll(*Session::Of(player)); });

const Request<CHuntTreasureEnterTreasureUI> g_look([](Session& session, const CHuntTreasureEnterTreasureUI& request) {
    if (request.isEnter)
        SendNews(session);
});

const Request<CHuntTreasureGetOutItem> g_takeOut([](Session& session, const CHuntTreasureGetOutItem& request) {
    std::vector<Item>& store = FindsOf(session).store;
    Character& kept = session.player->Kept();
    auto item = std::ranges::find(store, request.itemGuid, &Item::series);
    if (item == store.end())
        return;
    // The find stays in the storehouse until the bag has room for it.
    if (!kept.HasRoom())
        return session.IsTold("Your bag is full.");
    // It is copied before the erase, which makes the iterator invalid; after that, the series from
    // the request and the last entry of the bag stand for it.
    kept.bag.push_back(*item);
    store.erase(item);
    session.Send(SHuntTreasureDeleteItem{.itemGuid = request.itemGuid});
    session.Gets(kept.bag.back(), true);
});

} // namespace

} // namespace sandbox
