// What players wear, and how it comes on and off them.
#include "protocol/Equip.h"

#include <algorithm>

#include "protocol/Bag.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/forge/Forge.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/wardrobe/Wardrobe.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgStrengthen.h"

namespace sandbox {

namespace {

using namespace client;

constexpr int weaponType = 1;
constexpr int lastTypeOfBots = 10; // weapons, clothes and jewels, but neither wings nor festival dresses
constexpr int lastType = 20;       // what is behind has no place on anybody yet

const XCfgItem* RowOf(const Item& item) {
    return XCfgItemMgr::SP().GetConfig(item.id);
}

bool Suits(const XCfgItem& row, const Player& player) {
    // A vocation of 0 in the row lets everybody wear it.
    return row.ItemType() >= weaponType && row.ItemType() <= lastType && row.UseLevel() <= player.level &&
           (row.UseVocation() == 0 || row.UseVocation() == player.Kept().vocation);
}

void ShowWeapon(Player& player) {
    uint32_t& weapon = player.Kept().weapon;
    // Worked out anew from what is worn, so it stays 0 when the weapon came off. Whoever changes
    // what is worn has to call this afterwards.
    weapon = 0;
    for (const Item& item : WornBy(player)) {
        const XCfgItem* row = RowOf(item);
        if (row && row->ItemType() == weaponType)
            weapon = row->ModelId();
    }
    player.changes |= Fighter::Looks;
}

// What gear adds to a player's strength: the attributes of the piece's own row, and those for its
// strengthening. Items without a row in the table add nothing.
const Joins g_strength(when::strong, [](const Player& player, Bonuses& bonuses) {
    for (const Item& item : WornBy(player)) {
        const XCfgItem* row = RowOf(item);
        if (!row)
            continue;
        bonuses.Add(row->AttrTypes(), row->AttrValues());
        if (item.strength == 0)
            continue;
        auto line = static_cast<int>(row->StrengthenID());
        // Only the row of exactly this level counts, not the ones below it: a piece of strength 3
        // gets the row for 3, without those for 1 and 2.
        for (const XCfgStrengthen* added : XCfgStrengthenMgr::SP().Where<&XCfgStrengthen::StrengthenID>(line)) {
            if (added->StrengthenLevel() == item.strength)
                bonuses.Add(added->AttrTypes(), added->AttrValues());
        }
    }
});

// The best of each type that one may wear at his level.
void Dress(Player& bot) {
    std::vector<Item>& worn = WornBy(bot);
    for (const XCfgItem& row : XCfgItemMgr::SP().Rows()) {
        if (!Suits(row, bot) || row.ItemType() > lastTypeOfBots)
            continue;
        // One pass is enough: the first piece of a type is put on, and a later one takes its place
        // only with a higher EquipLevel. Of 10, 30 and another 30, the first 30 stays.
        auto same = std::find_if(worn.begin(), worn.end(),
                                 [&](const Item& item) { return RowOf(item)->ItemType() == row.ItemType(); });
        if (same == worn.end())
            worn.push_back({.id = static_cast<int>(row.Index())});
        else if (RowOf(*same)->EquipLevel() < row.EquipLevel())
            same->id = static_cast<int>(row.Index());
    }
}

const Joins g_entered(when::entered, [](World& world, Player& player) {
    // Only those without a watcher are dressed here; the others wear what they had.
    if (!player.watcher) {
        Dress(player);
        // Before hp is filled, since maxHp has to include what the new gear adds.
        world.Recount(player);
        player.hp = player.strength.maxHp;
    }
    ShowWeapon(player);
});

void SendWorn(Session& session) {
    std::vector<SEquipUserEquipBack::EquipArr_t> worn;
    for (const Item& item : WornBy(*session.player)) {
        // The type of an item is also its place on the body, which is why nobody wears two of one
        // type.
        if (const XCfgItem* row = RowOf(item))
            worn.push_back({.location = static_cast<uint8_t>(row->ItemType()), .userItemData = ItemRecord(item)});
    }
    session.Send(SEquipUserEquipBack{.EquipArr = worn});
}

const Request<CEquipGetEquip> g_list([](Session& session, const CEquipGetEquip&) { SendWorn(session); });

// The list takes nothing off.
const Joins g_returned(when::returned, [](World&, Player& player) {
    Session& session = *Session::Of(player);
    // Whatever lies in the bag can't be worn, yet the client may still show it so. Each such piece
    // is taken off by its series before the list tells what is really on him.
    for (const Item& item : player.Kept().bag) {
        if (const XCfgItem* row = RowOf(item); row && row->ItemType() <= lastType)
            session.Send(SEquipDeleteEquip{.Itemhandle = item.series});
    }
    SendWorn(session);
});

// Out of his bag. What he wore there before goes into it.
void PutOn(Session& session, uint64_t series) {
    Player& player = *session.player;
    std::vector<Item>& bag = player.Kept().bag;
    // An unknown series, or an item without a row, ends this without a word to the player.
    Item* found = player.Kept().Find(series);
    const XCfgItem* row = found ? RowOf(*found) : nullptr;
    if (!row)
        return;
    // Fashion goes to the wardrobe before Suits is asked, so the limits of type, level and
    // vocation there don't apply to it here.
    if (IsFashion(*row))
        return TakeLook(session, *found);
    if (!Suits(*row, player))
        return session.IsTold("You can't wear that.");
    std::vector<Item>& worn = WornBy(player);
    // Copied, because the erasing below leaves found pointing at something else.
    Item item = *found;
    bag.erase(bag.begin() + (found - bag.data()));
    session.Send(SEquipsTakeOnEquip{.ItemHandle = item.series, .nLocation = static_cast<uint8_t>(row->ItemType())});
    // The piece of the same type, if he wears one, has to make way.
    auto before = std::find_if(worn.begin(), worn.end(), [&](const Item& other) {
        const XCfgItem* old = RowOf(other);
        return old && old->ItemType() == row->ItemType();
    });
    if (before == worn.end()) {
        worn.push_back(item);
    } else {
        // The new piece takes the old one's place and the old one goes into the bag. This needs no
        // check for room, as the new one has just left: a full bag ends as full as before.
        bag.push_back(std::exchange(*before, item));
        session.Gets(bag.back(), true);
    }
    // Only now, when both bag and worn are settled, since the strength is summed from what is
    // worn.
    session.world.Recount(player);
    ShowWeapon(player);
}

const Request<CEquipTakeOnEquip> g_takeOn([](Session& session, const CEquipTakeOnEquip& request) {
    PutOn(session, request.itemGuid);
});

std::string Wear(Session& session, const Command::Words& words) {
    Character& kept = session.player->Kept();
    // The missing numbers count as 0: with an item alone, the piece is neither strengthened nor
    // starred.
    Item piece{.id = ReadNumber<int>(words, 0)};
    piece.strength = words.size() > 1 ? ReadNumber<uint8_t>(words, 1) : 0;
    piece.stars = words.size() > 2 ? ReadNumber<uint8_t>(words, 2) : 0;
    if (!kept.AddPiles(piece))
        return "there is no such item, or no room for it";
    // PutOn looks for a series in the bag, so the piece has to go there first, and this relies on
    // AddPiles putting it last. When PutOn refuses, the piece stays in the bag.
    uint64_t series = kept.bag.back().series;
    session.Gets(kept.bag.back(), true);
    PutOn(session, series);
    return "";
}

const PlayerCommand g_wear("wear", "[WHO] ITEM [STRENGTH [STARS]]", "put a new piece of gear on a player", Wear);

const Request<CEquipTakeOffEquipByGuid> g_takeOff([](Session& session, const CEquipTakeOffEquipByGuid& request) {
    Player& player = *session.player;
    std::vector<Item>& worn = WornBy(player);
    auto item =
        std::find_if(worn.begin(), worn.end(), [&](const Item& other) { return other.series == request.ItemHandle; });
    if (item == worn.end())
        return;
    Character& kept = player.Kept();
    // Asked before anything moves, so that with a full bag the piece stays on him.
    if (!kept.HasRoom())
        return session.IsTold("Your bag is full.");
    // Copied into the bag first, as the erasing ends the iterator. From here on, only the request
    // and the bag's last item name the piece.
    kept.bag.push_back(*item);
    worn.erase(item);
    session.Send(SEquipsTakeOffEquip{.Itemhandle = request.ItemHandle});
    session.Gets(kept.bag.back(), true);
    session.world.Recount(player);
    ShowWeapon(player);
});

} // namespace

} // namespace sandbox
