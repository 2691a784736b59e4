/*
 * Keeps for each player the looks that fashion things gave him, wears one of a kind over his gear,
 * and turns spare things into points. TakeLook uses up a thing and adds or improves a look;
 * g_store spends what Storable lists and passes its worth to AddPoints. Both then recount his
 * strength, to which g_strength adds the level's and the looks' bonuses, and send the lists again.
 * A step handler drops looks whose time is over and sends the lists when the bag has changed what
 * can be stored. OutfitOf lays the worn looks over the gear's models, as long as he shows them.
 */
#include "sandbox/systems/wardrobe/Wardrobe.h"

#include <algorithm>

#include "core/EPD.h"
#include "protocol/AlmirahSystem.h"
#include "sandbox/server/State.h"
#include "sandbox/systems/forge/Forge.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/Properties.h"
#include "sandbox/world/Calendar.h"
#include "tables/ItemType.h"
#include "tables/XCfgAlmirah.h"
#include "tables/XCfgConsume.h"
#include "tables/XCfgItem.h"

namespace sandbox {

namespace {

using namespace client;

constexpr int mostUses = 3; // that make a look better

enum Kind { Weapon, Clothes, SecondWeapon };
// A request's 0 is Clothes, 1 is Weapon and 2 is SecondWeapon, while the enum's own numbers are
// what XCfgAlmirah's type is compared with. Adding a kind means changing both.
constexpr int kinds[] = {Clothes, Weapon, SecondWeapon}; // as requests count them

struct Look {
    int row = 0; // of XCfgAlmirah
    int uses = 0;
    bool isWorn = false;
    int64_t endsAt = 0; // in seconds since 1970; 0 is never

    const XCfgAlmirah* Row() const { return XCfgAlmirahMgr::SP().GetConfig(row); }
    static void Describe(engine::ClassBuilder<Look>& self);
};

struct Wardrobe {
    std::vector<Look> looks;
    bool isShown = true;
    int level = 0, points = 0;

    static void Describe(engine::ClassBuilder<Wardrobe>& self);
};

DESCRIBE(Look) {
    FIELD(row);
    FIELD(uses);
    FIELD(isWorn);
    FIELD(endsAt);
}

DESCRIBE(Wardrobe) {
    FIELD(looks);
    FIELD(isShown);
    FIELD(level);
    FIELD(points);
}

// The wardrobe hangs on the character's id in the state, not on the Player object, so even a const
// Player leads to one that can be changed.
Wardrobe& WardrobeOf(const Player& player) {
    return player.state->Of<Wardrobe>(player.id);
}

// What the thing gives somebody of that class; none for others' things.
const XCfgAlmirah* LookOf(int item, int vocation) {
    for (const XCfgAlmirah* row : XCfgAlmirahMgr::SP().Where<&XCfgAlmirah::itemid>(item)) {
        if (row->job() == vocation)
            return row;
    }
    return nullptr;
}

// A look is known by its row's index, so a second thing of the same row improves the one he has.
// The pointer leads into the vector and is good only until looks are added or erased.
Look* Find(Wardrobe& wardrobe, const XCfgAlmirah& row) {
    auto found = std::ranges::find(wardrobe.looks, row.index(), &Look::row);
    return found == wardrobe.looks.end() ? nullptr : &*found;
}

Look* Find(Wardrobe& wardrobe, int kind, int model) {
    auto found = std::ranges::find_if(wardrobe.looks, [=](const Look& look) {
        const XCfgAlmirah* row = look.Row();
        return row && row->type() == kind && row->id() == model;
    });
    return found == wardrobe.looks.end() ? nullptr : &*found;
}

// One of each kind; none takes that off.
void Wear(Player& player, int kind, const Look* worn) {
    // Looks are compared by address, so worn has to point into this very vector; a copy would take
    // off everything of that kind. Other kinds stay as they are.
    for (Look& look : WardrobeOf(player).looks) {
        const XCfgAlmirah* row = look.Row();
        if (row && row->type() == kind)
            look.isWorn = &look == worn;
    }
    player.changes |= Fighter::Looks;
}

// --- What he can store: things of other classes, and those that can't make his looks any better ---

std::vector<int> Storable(Player& player) {
    // Has an entry for each single thing: a stack of 3 gives the same id three times. So a change
    // in the count alone makes the list differ from the one last offered.
    std::vector<int> items;
    for (const Item& item : player.Kept().bag) {
        const XCfgItem* row = XCfgItemMgr::SP().GetConfig(item.id);
        if (!row || !IsFashion(*row))
            continue;
        const XCfgAlmirah* look = LookOf(item.id, player.Kept().vocation);
        const Look* owned = look ? Find(WardrobeOf(player), *look) : nullptr;
        // Something without a look for his class can be stored at once. Something with one can be
        // stored only when he owns that look and it has had its 3 uses; until then it is worth
        // more in TakeLook.
        if (!look || (owned && owned->uses >= mostUses))
            items.insert(items.end(), static_cast<size_t>(item.count), item.id);
    }
    return items;
}

// What SendLists told last, kept with the player so that the step handler can see whether the bag
// has changed since.
struct Offered {
    std::vector<int> items; // that he can store, as his client knows
};

void SendLists(Session& session) {
    using Answer = SAlmirahSystemInitDressesDataResp;
    Player& player = *session.player;
    Wardrobe& wardrobe = WardrobeOf(player);
    std::vector<Answer::consumeArray_t> clothes;
    std::vector<Answer::weaponArray_t> weapons;
    std::vector<Answer::secondweaponArray_t> secondWeapons;
    std::vector<Answer::FashionList_t> storable;
    for (const Look& look : wardrobe.looks) {
        const XCfgAlmirah* row = look.Row();
        if (!row)
            continue;
        auto add = [&]<class Record>(std::vector<Record>& list) {
            // 0 tells the client that a look has no end, so one that ends this very second, or is
            // overdue and not yet erased, is sent as 1 second.
            int64_t left = look.endsAt == 0 ? 0 : std::max<int64_t>(1, look.endsAt - Now());
            list.push_back({.nModelId = static_cast<uint16_t>(row->id()),
                            .nTime = static_cast<uint32_t>(left),
                            .btTakeOn = look.isWorn,
                            .nItemId = static_cast<uint32_t>(row->itemid()),
                            .nCount = static_cast<uint32_t>(look.uses)});
        };
        if (row->type() == Clothes)
            add(clothes);
        else if (row->type() == Weapon)
            add(weapons);
        else
            add(secondWeapons);
    }
    // Remembers the list as it is sent. Without that the step handler would find a difference at
    // each step and send everything again.
    for (int item : player.Part<Offered>().items = Storable(player))
        storable.push_back({.nItemId = static_cast<uint32_t>(item), .nCount = 1});
    session.Send(Answer{
        .consumeArray = clothes, .weaponArray = weapons, .secondweaponArray = secondWeapons, .FashionList = storable});
}

const Request<CAlmirahSystemGetDressesListReq> g_lists([](Session& session, const auto&) { SendLists(session); });

// What comes into his bag can be stored, and what was lent to him ends.
const Joins g_changes(when::step, [](World& world) {
    int64_t now = Now();
    world.ForPlayed([now](Place&, Player& player) {
        Wardrobe& wardrobe = WardrobeOf(player);
        // An ended look goes with its uses, so the same thing starts again at one use later. Looks
        // with endsAt 0 are passed over.
        size_t ended =
            std::erase_if(wardrobe.looks, [now](const Look& look) { return look.endsAt != 0 && look.endsAt <= now; });
        if (ended > 0)
            player.changes |= Fighter::Looks;
        if (ended > 0 || Storable(player) != player.Part<Offered>().items)
            SendLists(*Session::Of(player));
    });
});

// --- On and off ---

const Request<CAlmirahSystemTakeOnDressReq> g_on([](Session& session, const CAlmirahSystemTakeOnDressReq& request) {
    // A type beyond the table becomes -1, which is none of the kinds, instead of reading past the
    // array's end.
    int kind = request.type < std::size(kinds) ? kinds[request.type] : -1;
    const Look* look = Find(WardrobeOf(*session.player), kind, request.nModelId);
    if (!look)
        return session.IsTold("That isn't in your wardrobe.");
    Wear(*session.player, kind, look);
    session.Send(SAlmirahSystemDressesOptResultReq{.nType = request.type,
                                                   .opType = 1,
                                                   .nModelId = request.nModelId,
                                                   .nItemId = static_cast<uint16_t>(look->Row()->itemid()),
                                                   .nCount = static_cast<uint16_t>(look->uses)});
});

const Request<CAlmirahSystemTakeOffDressReq> g_off([](Session& session, const CAlmirahSystemTakeOffDressReq& request) {
    int kind = request.nType < std::size(kinds) ? kinds[request.nType] : -1;
    const Look* look = Find(WardrobeOf(*session.player), kind, request.nModelId);
    // Wear with nullptr clears the whole kind, so a late request for a look that he has already
    // changed for another must not get there. The answer goes out in either case.
    if (look && look->isWorn)
        Wear(*session.player, kind, nullptr);
    session.Send(SAlmirahSystemTakeOffDressResp{.nModelId = request.nModelId});
});

void TellShowState(const Player& player) {
    Session::Of(player)->Send(SAlmirahSystemGetShowStateResp{.state = WardrobeOf(player).isShown});
}

// Clients don't ask for it when they come.
const Joins g_comes(when::joined, [](World&, Player& player) { TellShowState(player); });
// Here the lists go out unasked too, besides the show state.
const Joins g_returned(when::returned, [](World&, Player& player) {
    TellShowState(player);
    SendLists(*Session::Of(player));
});
const Request<CAlmirahSystemGetShowStateReq> g_isShown([](Session& session, const auto&) {
    TellShowState(*session.player);
});
const Request<CAlmirahSystemSetShowStateReq> g_show([](Session& session, const CAlmirahSystemSetShowStateReq& request) {
    WardrobeOf(*session.player).isShown = request.state != 0;
    session.player->changes |= Fighter::Looks;
    TellShowState(*session.player);
});

// --- Points and levels ---

void AddPoints(Player& player, int points) {
    Wardrobe& wardrobe = WardrobeOf(player);
    wardrobe.points += points;
    const XCfgConsume* row = XCfgConsumeMgr::SP().GetConfig(wardrobe.level);
    // One gift can lift him by several levels. If level 0 costs 10 and level 1 costs 20, 35 points
    // from nothing leave 25 at level 1, then 5 at level 2. On the last level the points are cut to
    // its cost, and without a row for his level they just add up.
    while (row && wardrobe.points >= row->cost()) {
        const XCfgConsume* next = XCfgConsumeMgr::SP().GetConfig(wardrobe.level + 1);
        wardrobe.points = next ? wardrobe.points - row->cost() : row->cost(); // the last level stays full
        if (!next)
            break;
        ++wardrobe.level;
        row = next;
    }
    player.changes |= Fighter::Looks;
}

// Level and points go out under Fighter::Looks, which is why AddPoints sets that change even when
// no model is different.
const OwnProperties g_told(Fighter::Looks, [](const Player& player, Properties& properties) {
    const Wardrobe& wardrobe = WardrobeOf(player);
    properties.Add(EPD::PROP_ACTOR_ALMIRAH_LV, wardrobe.level);
    properties.Add(EPD::PROP_ACTOR_GORGEOUS_DEGREE, wardrobe.points);
});

const Request<CAlmirahSystemPutInStoreReq> g_store([](Session& session, const CAlmirahSystemPutInStoreReq& request) {
    Player& player = *session.player;
    // Taken once for the whole request. Each thing stored is struck from this copy, so a client
    // that names an id more often than he has it gets nothing for the rest.
    std::vector<int> storable = Storable(player);
    for (const auto& wanted : request.itemArray) {
        auto item = std::ranges::find(storable, static_cast<int>(wanted.itemId));
        // The thing is spent before it brings points. What can't be stored or spent is skipped,
        // and the rest of the request still counts.
        if (item == storable.end() || !SpendKind(session, *item, 1))
            continue;
        int points = 0;
        // Adds up the rows of all classes, because a thing for others has no row for his own. With
        // two rows worth 10 each it brings 20.
        for (const XCfgAlmirah* row : XCfgAlmirahMgr::SP().Where<&XCfgAlmirah::itemid>(*item))
            points += row->useAddValue();
        AddPoints(player, points);
        storable.erase(item);
    }
    session.world.Recount(player);
    SendLists(session);
});

const Joins g_strength(when::strong, [](const Player& player, Bonuses& bonuses) {
    if (!player.watcher)
        return; // bots have no wardrobe
    const Wardrobe& wardrobe = WardrobeOf(player);
    if (const XCfgConsume* level = XCfgConsumeMgr::SP().GetConfig(wardrobe.level))
        bonuses.Add(level->attrTypes(), level->attrValues());
    // Looks strengthen him whether worn or not, and hiding them changes nothing here. The three
    // sets of bonuses replace each other: a look with 2 uses gives the second set, not the first
    // and second together.
    for (const Look& look : wardrobe.looks) {
        const XCfgAlmirah* row = look.Row();
        if (!row)
            continue;
        if (look.uses >= mostUses)
            bonuses.Add(row->attrsTypes3(), row->attrsValues3());
        else if (look.uses == 2)
            bonuses.Add(row->attrsTypes2(), row->attrsValues2());
        else
            bonuses.Add(row->attrsTypes1(), row->attrsValues1());
    }
});

} // namespace

// Starts from the gear and covers it with the worn looks; wings come from gear alone. While his
// model isn't his character's own, or when he hides his looks, the gear's outfit stands, and bots
// get no further than that either.
Outfit OutfitOf(const Player& player) {
    Outfit outfit{.body = player.model, .weapon = player.Kept().weapon};
    for (const Item& item : WornBy(player)) {
        const XCfgItem* row = XCfgItemMgr::SP().GetConfig(item.id);
        if (row && row->ItemType() == ItemType::itSecondWeapon)
            outfit.secondWeapon = row->ModelId();
        else if (row && row->ItemType() == ItemType::itSwing)
            outfit.wings = row->ModelId();
    }
    bool isTransformed = player.model != player.Kept().Model();
    if (!player.watcher || isTransformed || !WardrobeOf(player).isShown)
        return outfit;
    for (const Look& look : WardrobeOf(player).looks) {
        const XCfgAlmirah* row = look.isWorn ? look.Row() : nullptr;
        if (!row)
            continue;
        auto model = static_cast<uint32_t>(row->id());
        // The effect goes into the upper 16 bits: effect 2 with model 301 gives 2 * 65536 + 301 =
        // 131373. The model has to fit into the lower 16.
        if (row->type() == Weapon)
            outfit.weapon = static_cast<uint32_t>(row->effect()) << 16 | model;
        else
            (row->type() == Clothes ? outfit.body : outfit.secondWeapon) = model;
    }
    return outfit;
}

// Counts on the fashion types standing next to each other in ItemType; a type put between the two
// ends would become fashion too.
bool IsFashion(const XCfgItem& row) {
    return row.ItemType() >= ItemType::itFashionDress && row.ItemType() <= ItemType::itFashionSecondWeapon;
}

// Whatever can refuse comes before the first change, so a thing that he can't use stays in his bag
// and his wardrobe is untouched.
void TakeLook(Session& session, Item& fashion) {
    Player& player = *session.player;
    const XCfgItem* item = XCfgItemMgr::SP().GetConfig(fashion.id);
    const XCfgAlmirah* row = LookOf(fashion.id, player.Kept().vocation);
    if (!item || !row || player.level < item->UseLevel())
        return session.IsTold("You can't wear that.");
    Wardrobe& wardrobe = WardrobeOf(player);
    Look* look = Find(wardrobe, *row);
    if (look && look->uses >= mostUses)
        return session.IsTold("Your wardrobe has no use for another one.");
    if (!look) {
        // A new look is put on at once in place of the one of its kind. The pointer is taken after
        // the vector has grown, since growing can move the looks.
        look = &wardrobe.looks.emplace_back(Look{.row = row->index()});
        Wear(player, row->type(), look);
    }
    ++look->uses;
    // Time is added to what is left: with 3 days left, another thing of 7 days makes 10. A new
    // look counts from now, and one without a duration keeps endsAt at 0, which is no end.
    if (row->duration() > 0)
        look->endsAt = std::max<int64_t>(look->endsAt, Now()) + row->duration() * secondsOfDay;
    Spend(session, fashion, 1);
    // Must follow the changes above, as g_strength reads the uses.
    session.world.Recount(player);
    SendLists(session);
}

} // namespace sandbox
