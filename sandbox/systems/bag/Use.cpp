// What the things in the bag do for whoever uses them.
#include <algorithm>
#include <map>

#include "protocol/Bag.h"
#include "protocol/Equip.h"
#include "protocol/Misc2.h"
#include "sandbox/systems/character/Points.h"
#include "sandbox/systems/character/Titles.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/trade/TreasureMaps.h"
#include "sandbox/systems/vip/Vip.h"
#include "sandbox/world/Calendar.h"
#include "tables/eMoneyType.h"
#include "tables/enVipPrivilege.h"
#include "tables/ItemType.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgTitle.h"

namespace sandbox {

namespace {

using namespace client;

// What no table tells: what comes out of a gift.
struct Gift {
    // The thing that is opened; the item in Content is what comes out of it.
    int item;
    struct Content {
        int item, count;
    };
    std::vector<Content> contents;
};

// Built at the first call and shared after that. The first entry reads: 41006 holds 10 of 40001, 4
// of 41001 and 5 of 10078.
const std::vector<Gift>& Gifts() {
    static const std::vector<Gift> gifts{
        {41006, {{40001, 10}, {41001, 4}, {10078, 5}}},
        {41007, {{30102, 1}, {41003, 5}, {10078, 20}}},
        {62600, {{10078, 50}, {41003, 3}}},
        {62601, {{10078, 100}, {41003, 10}, {41004, 3}}},
        {62602, {{10078, 150}, {41003, 20}, {41004, 5}, {41013, 1}}},
    };
    return gifts;
}

// Null for whatever is no gift, which callers use as their test for one.
const Gift* FindGift(int item) {
    auto found = std::ranges::find(Gifts(), item, &Gift::item);
    return found == Gifts().end() ? nullptr : &*found;
}

// The bag is taken by value, so the things are put into a copy and the player's own stays
// untouched. They all go into the same copy, so each finds only the room that those before it
// left. Three of gift 41006 try 30, 12 and 15 things.
bool Fits(Character bag, const Gift& gift, int count) {
    return std::ranges::all_of(gift.contents, [&](const Gift::Content& content) {
        return bag.Add(content.item, content.count * count).has_value();
    });
}

// Gives without looking at the room, so Fits has to agree first, with the same gift and count.
void Unpack(World& world, Player& player, const Gift& gift, int count) {
    for (const Gift::Content& content : gift.contents)
        world.Give(player, content.item, content.count * count);
}

// His client hears what it was, in piles as large as its message can tell.
void Show(Session& session, const Gift& gift, int count) {
    constexpr int largest = 255;
    for (const Gift::Content& content : gift.contents) {
        // The message has one byte for the count. Six of gift 62600 bring 300 of 10078, which are
        // told as 255 and then 45.
        for (int left = content.count * count; left > 0; left -= largest)
            session.Send(SBagGetNewItem{.ItemID = static_cast<uint16_t>(content.item),
                                        .nCount = static_cast<uint8_t>(std::min(left, largest))});
    }
}

// Medicines of one group share their waiting time, so drinking one holds up the others of its
// group too.
struct Medicines {
    std::map<int, double> readyAt; // again, by their groups
};

bool Drink(Session& session, const XCfgItem& row) {
    Player& player = *session.player;
    double now = session.world.Time();
    // A reference into the map, so that setting it below is remembered. A group he hasn't drunk
    // from yet starts at 0.
    double& ready = player.Part<Medicines>().readyAt[row.ColGroup()];
    if (now < ready)
        return false;
    // The table counts in thousandths of the world's time: a CDTime of 1500 makes the group ready
    // 1.5 later.
    ready = now + row.CDTime() / 1000.0;
    for (float buff : row.AttrValues())
        session.world.AddBuff(player, static_cast<int>(buff));
    return true;
}

bool Learn(Session& session, const XCfgItem& book) {
    Player& player = *session.player;
    std::vector<LearnedSkill>& skills = player.Kept().skills;
    // A skill he already has leaves the book unspent, since false makes Use return 0.
    if (std::ranges::find(skills, book.ParamValue(), &LearnedSkill::id) != skills.end()) {
        session.IsTold("You know all of that.");
        return false;
    }
    skills.push_back({.id = book.ParamValue()});
    // Comes after the skill is added, so that the recount can take it in.
    session.world.Recount(player);
    session.Learns(book.ParamValue());
    return true;
}

bool TakeTitle(Session& session, const XCfgItem& deed) {
    // A title that the table doesn't know leaves the thing in the bag.
    const XCfgTitle* title = XCfgTitleMgr::SP().GetConfig(deed.ParamValue());
    if (title)
        GrantTitle(session, title->id(), title->Duration());
    return title != nullptr;
}

// Only a full jade pays. With a Dura of 1000, a charge of 999 does nothing and 1000 brings 1000
// experience. The jade is then spent by g_use.
bool Release(Session& session, const Item& jade, const XCfgItem& row) {
    if (jade.charge < static_cast<int>(row.Dura()))
        return false;
    session.world.AddExperience(*session.player, row.Dura());
    return true;
}

bool Open(Session& session, const Gift& gift, const XCfgItem& row, int count) {
    // Room is checked before payment, because nothing here gives the yuanbao back if the contents
    // didn't fit.
    if (!Fits(session.player->Kept(), gift, count)) {
        session.IsTold("Your bag is too full for what is inside.");
        return false;
    }
    // The price is for each gift: at 5 yuanbao, three cost 15. It is widened before multiplying so
    // that large counts don't overflow.
    if (!Pay(session, eMoneyType::mtYuanbao, static_cast<int64_t>(row.useNeedYB()) * count)) {
        session.IsTold("You have too few yuanbao for that.");
        return false;
    }
    Unpack(session.world, *session.player, gift, count);
    Show(session, gift, count);
    return true;
}

// The number of them that are used up; 0 when it doesn't work.
int Use(Session& session, const Item& item, const XCfgItem& row, int count) {
    const Player& player = *session.player;
    // A vocation of 0 in the table lets everyone use it.
    if (player.IsDead() || player.level < row.UseLevel() ||
        (row.UseVocation() != 0 && row.UseVocation() != player.Kept().vocation))
        return 0;
    switch (row.ItemType()) {
    case ItemType::itMedicaments:
    case ItemType::itFastMedicaments:
        // True becomes 1 and false 0, so these things go one at a time, whatever count was asked
        // for.
        return Drink(session, row);
    case ItemType::itItemSkillMiji:
        return Learn(session, row);
    case ItemType::itHpPot:
        return Release(session, item, row);
    case ItemType::itTitleItem:
        return TakeTitle(session, row);
    default:
        break;
    }
    // Known by their own numbers, since their types lead to no case above.
    constexpr int trialCard = 41015, goldBrick = 62900, fruitOfStrength = 41013;
    if (item.id == trialCard)
        return TryVip(session) ? 1 : 0;
    if (item.id == goldBrick)
        return SellGoldBrick(session) ? 1 : 0;
    if (item.id == fruitOfStrength) {
        GivePoints(*session.player, 1);
        return 1;
    }
    if (item.id == treasureMap) {
        FollowMap(session, item.series);
        return 0; // until he has dug
    }
    if (const Gift* gift = FindGift(item.id)) {
        // The client's count is brought between 1 and what the pile holds: 8 asked of a pile of 5
        // opens 5, and 0 opens 1. Gifts that can't be opened in batches go singly.
        int opened = row.CanBatchUse() ? std::clamp(count, 1, item.count) : 1;
        return Open(session, *gift, row, opened) ? opened : 0;
    }
    session.IsTold("Nobody knows yet what to do with this.");
    return 0;
}

const Request<CBagSendUseItem> g_use([](Session& session, const CBagSendUseItem& request) {
    const Item* found = session.player->Kept().Find(request.Guid);
    const XCfgItem* row = found ? XCfgItemMgr::SP().GetConfig(found->id) : nullptr;
    if (!row)
        return;
    int used = Use(session, Item(*found), *row, request.count); // a copy, since gifts fill the bag
    session.Send(SBagUseItemBack{.itemId = static_cast<uint16_t>(row->Index()), .result = used > 0});
    // Looked up again by series, because gifts put into the bag may have moved its things and left
    // found pointing nowhere.
    if (used > 0)
        Spend(session, *session.player->Kept().Find(request.Guid), used);
});

const Request<CMisc2GetGiftInfo> g_contents([](Session& session, const CMisc2GetGiftInfo& request) {
    std::vector<SMisc2SendGiftInfo::ItemList_t> things;
    // Anything that is no gift is answered with an empty list.
    if (const Gift* gift = FindGift(request.itemId)) {
        for (const Gift::Content& content : gift->contents)
            things.push_back({.itemID = content.item, .count = content.count});
    }
    session.Send(SMisc2SendGiftInfo{.ItemList = things});
});

// Chests open by themselves, as soon as there is room for what is inside.
const Joins g_chests(when::step, [](World& world) {
    int64_t now = Now();
    world.ForPlayed([now](Place&, Player& player) {
        Session& session = *Session::Of(player);
        Character& kept = player.Kept();
        // At most one chest for each player in a step; further ones wait for later steps. A chest
        // whose contents don't fit stays in the bag and is tried again. An opensAt of 0 marks
        // things that don't open by themselves.
        auto due = std::ranges::find_if(
            kept.bag, [&](const Item& item) { return item.opensAt > 0 && now >= item.opensAt && kept.IsFree(item); });
        const Gift* gift = due == kept.bag.end() ? nullptr : FindGift(due->id);
        if (!gift || !Fits(kept, *gift, 1))
            return;
        // Kept because unpacking adds to the bag, after which due may no longer be valid.
        uint64_t series = due->series;
        Unpack(session.world, player, *gift, 1);
        Spend(session, *kept.Find(series), 1);
    });
});

// The first jade that has room for it gathers a share of what a fight brings.
const Joins g_jades(when::killed, [](World&, Player& player, const Monster& monster) {
    if (!player.watcher)
        return;
    Character& kept = player.Kept();
    for (Item& item : kept.bag) {
        const XCfgItem* row = XCfgItemMgr::SP().GetConfig(item.id);
        auto most = static_cast<int64_t>(row ? row->Dura() : 0);
        // Full jades are passed over, so the next one in the bag starts to gather.
        if (!row || row->ItemType() != ItemType::itHpPot || item.charge >= most || !kept.IsFree(item))
            continue;
        // With a privilege of 0.5 the share is 0.3, so a monster worth 1000 experience adds 300.
        float share = 0.2f * (1 + PrivilegeOf(player, enVipPrivilege::ExpJadeSpeedRatio));
        auto gathered =
            static_cast<int64_t>(share * static_cast<float>(ExperienceOf(monster.strength.maxHp, monster.level)));
        // Even the smallest kill adds 1, and the charge stops at the jade's most. From 900 of
        // 1000, a gain of 300 fills it, and the other 200 don't go to another jade.
        item.charge = static_cast<int>(std::min(most, item.charge + std::max<int64_t>(1, gathered)));
        Session::Of(player)->Send(SEquipEquipDuaChange{.guid = item.series, .dua = static_cast<uint32_t>(item.charge)});
        return;
    }
});

} // namespace

} // namespace sandbox
