// What everybody may know of others.
#include <algorithm>

#include "protocol/Equip.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/FindPlayer.h"
#include "sandbox/systems/forge/Forge.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/wardrobe/Wardrobe.h"

namespace sandbox {

namespace {

using namespace client;

// Sends a picture of the other player to the one who asks; the other is neither changed nor told.
// Name, level and power come from the player in the world, but vocation, guild and VIP grade from
// his kept character.
void Show(Session& session, const Player& other) {
    // The head follows from the vocation alone, as 100 times its number plus this: vocation 2 gets
    // 201, vocation 3 gets 301.
    constexpr int firstHead = 1; // 101 is a warrior's, in the atlas 1002
    const Character& kept = other.Kept();
    Outfit outfit = OutfitOf(other);
    std::vector<std::vector<uint8_t>> records;
    for (const Item& item : WornBy(other))
        records.push_back(ItemRecord(item));
    std::vector<SEquipOtherPlayerEquip::equipAttr_t> worn;
    // Starts only when all records are made, so none of them moves any more while the message's
    // list is filled from them.
    for (const std::vector<uint8_t>& record : records)
        worn.push_back({.useritemdata = record});
    session.Send(SEquipOtherPlayerEquip{.roleName = other.name,
                                        .vocation = static_cast<uint8_t>(kept.vocation),
                                        .level = other.level,
                                        .guildName = kept.guild,
                                        .fightPower = static_cast<uint32_t>(other.strength.Power()),
                                        .bodyID = static_cast<int32_t>(outfit.body),
                                        .weaponID = static_cast<int32_t>(outfit.weapon),
                                        .secondWeapon = static_cast<int32_t>(outfit.secondWeapon),
                                        .equipAttr = worn,
                                        .headId = static_cast<uint16_t>(100 * kept.vocation + firstHead),
                                        .vipGrade = static_cast<uint8_t>(kept.vip)});
}

const Request<CEquipGetOtherEquip> g_look([](Session& session, const CEquipGetOtherEquip& request) {
    if (const Player* other = FindPlayer(session.world, session.player->place, request.roleName))
        Show(session, *other);
    else
        session.IsTold("{} is nowhere to be seen.", {std::string(request.roleName)});
});

std::string Look(Session& session, const Command::Words&) {
    const std::vector<Player*>& here = session.world.FindPlace(session.player->place)->players;
    // Newcomers stand at the end, so the search runs backwards and skips the player himself: among
    // A, B and him it finds B.
    auto other = std::find_if(here.rbegin(), here.rend(), [&](const Player* one) { return one != session.player; });
    // Being alone is no error here; the text is returned as the command's answer instead of being
    // thrown.
    if (other == here.rend())
        return "nobody else is there";
    Show(session, **other);
    return "";
}

const PlayerCommand g_lookAt("look", "[WHO]", "have a player look at whoever came to his place last", Look);

} // namespace

} // namespace sandbox
