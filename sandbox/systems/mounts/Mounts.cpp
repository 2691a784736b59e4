/*
 * Keeps the mounts that players own, gets them on and off, and uses up or restores the power that
 * a fighting mount needs. Requests, exhaustion and death all go through SitOn, which changes the
 * Saddle and then brings looks, speed, lent skills and the shown power in line with it. What a
 * player owns is kept in the state under his number, while the Saddle is a part of the player
 * himself. Whether power falls or rises depends on the lent skills, not on the Saddle, so rides
 * cost nothing.
 */
#include "sandbox/systems/mounts/Mounts.h"

#include <algorithm>

#include "core/tagGameAttributeType.h"
#include "protocol/MountsSystem.h"
#include "protocol/Skill.h"
#include "sandbox/server/State.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/world/Calendar.h"
#include "tables/ESkillClass.h"
#include "tables/XCfgMount.h"
#include "tables/XCfgRide.h"

namespace sandbox {

namespace {

using namespace client;

// Rides have numbers above this one; the bound itself is not a ride.
constexpr int firstRide = 1000;
constexpr int powerOfRides = 3070; // its row of the table Mount says that rides never tire
constexpr uint8_t skillsOfMounts = ESkillClass::eSkillClass_MOUNTSKILL;

struct Stable {
    std::vector<int> mounts; // the last one comes when he calls
    // One store for the whole stable, not one for each mount; its upper limit comes from the row
    // of the last mount.
    int power = 0;
    static void Describe(engine::ClassBuilder<Stable>& self);
};
DESCRIBE(Stable) {
    FIELD(mounts);
    FIELD(power);
}

struct Saddle {
    int mount = 0; // that he sits on
};

Stable& StableOf(const Player& player) {
    return player.state->Of<Stable>(player.id);
}

// All rides share one row: 1005 becomes 3070, while 12 stays 12.
int PowerRow(int mount) {
    return mount > firstRide ? powerOfRides : mount;
}

// Tells of the mount that would come, which need not be the one he sits on. Without a session or a
// mount nothing is sent.
void TellPower(const Player& player) {
    const Stable& stable = StableOf(player);
    if (Session* session = Session::Of(player); session && !stable.mounts.empty())
        session->Send(SMountsSystemSendMountSkillInfo{.mountId = static_cast<uint16_t>(PowerRow(stable.mounts.back())),
                                                      .power = static_cast<uint16_t>(stable.power)});
}

// He fights with the skills of his mount, or with his own again.
void LendSkills(Player& player, int mount, bool isActive) {
    const XCfgMount* row = mount < firstRide ? XCfgMountMgr::SP().GetConfig(mount) : nullptr;
    if (!row)
        return;
    // This entry is also what g_power goes by when it decides between using up and resting.
    if (isActive)
        player.lentSkills.insert(skillsOfMounts);
    else
        player.lentSkills.erase(skillsOfMounts);
    std::vector<SSkillBatchActiveSkills::skillList_t> skills;
    for (uint16_t skill : row->SkillID())
        skills.push_back({.skillID = skill});
    Session::Of(player)->Send(
        SSkillBatchActiveSkills{.skillClass = skillsOfMounts, .isActive = isActive, .skillList = skills});
}

// 0 gets him off.
void SitOn(World& world, Player& player, int mount) {
    // The Saddle has to change before Recount, since the speed bonus in g_speed asks MountOf.
    // Sitting on the same mount again, or getting off on foot, ends here without any message.
    int before = std::exchange(player.Part<Saddle>().mount, mount);
    if (before == mount)
        return;
    player.changes |= Fighter::Looks;
    world.Recount(player); // he is faster up there
    // Taking back comes before lending: all mounts use the same skill class, so the other order
    // would erase what the new mount has just lent.
    LendSkills(player, before, false);
    LendSkills(player, mount, true);
    TellPower(player);
    if (mount != 0)
        Count(player, Deed::Ride);
}

// Of the mount that he would call; none without one.
const XCfgMount* RowOf(const Stable& stable) {
    return stable.mounts.empty() ? nullptr : XCfgMountMgr::SP().GetConfig(PowerRow(stable.mounts.back()));
}

// The button of the main screen calls a mount, or sends a ride away again.
const Request<CMountsSystemcGetMountState> g_call([](Session& session, const CMountsSystemcGetMountState&) {
    Player& player = *session.player;
    const Stable& stable = StableOf(player);
    // Gets him off whatever carries him, mount or ride, even when he is dead.
    if (MountOf(player) != 0)
        return SitOn(session.world, player, 0);
    const XCfgMount* row = RowOf(stable);
    // Only full power will do, so a mount sent away early has to rest until g_power has filled the
    // store again.
    if (row && stable.power >= row->MountMaxPower() && !player.IsDead())
        SitOn(session.world, player, stable.mounts.back());
});

const Request<CMountsSystemChangeRideStatus> g_ride([](Session& session, const CMountsSystemChangeRideStatus& request) {
    Player& player = *session.player;
    const std::vector<int>& mounts = StableOf(player).mounts;
    // Searched from the back for the newest ride, even if a mount was given after it: with 1002
    // and then 12, the button calls 12, but this finds 1002.
    auto ride = std::find_if(mounts.rbegin(), mounts.rend(), [](int mount) { return mount > firstRide; });
    if (request.IsRide == 0 && MountOf(player) > firstRide)
        SitOn(session.world, player, 0);
    else if (request.IsRide != 0 && MountOf(player) == 0 && ride != mounts.rend() && !player.IsDead())
        SitOn(session.world, player, *ride);
});

const Joins g_speed(when::strong, [](const Player& player, Bonuses& bonuses) {
    constexpr float faster = 0.5f;
    if (MountOf(player) != 0)
        bonuses.Add(tagGameAttributeType::aMoveSpeedPower, faster);
});

const Joins g_joined(when::joined, [](World&, Player& player) { TellPower(player); });
const Joins g_returned(when::returned, [](World&, Player& player) {
    TellPower(player);
    LendSkills(player, MountOf(player), true); // his client has forgotten all that was lent
});

// Clients count their power in the same way.
const Joins g_power(when::step, [](World& world) {
    if (!IsTimeFor(world, 1))
        return;
    world.ForPlayed([&](Place&, Player& player) {
        Stable& stable = StableOf(player);
        const XCfgMount* row = RowOf(stable);
        if (!row)
            return;
        bool isMounted = player.lentSkills.contains(skillsOfMounts);
        // Held between 0 and the row's maximum: with 5 left and a cost of 10 it becomes 0, not -5,
        // and he gets off in this same step. On a ride no skills are lent, so power rises as it
        // does on foot.
        stable.power = isMounted ? std::max(stable.power - row->CostPower(), 0)
                                 : std::min(stable.power + row->AddPower(), row->MountMaxPower());
        // Without isMounted, a ride would throw him off whenever the store is empty. For a dead
        // player on foot SitOn does nothing, so it may be called at every step.
        if (player.IsDead() || (isMounted && stable.power == 0))
            SitOn(world, player, 0);
    });
});

std::string Give(Session& session, const Command::Words& words) {
    Player& player = *session.player;
    if (!GiveMount(player, ReadNumber<int>(words, 0)))
        throw std::invalid_argument("there is no such mount");
    return "";
}

const PlayerCommand g_mount("mount", "[WHO] NUMBER", "give a player a mount, rested; it comes when he calls", Give);

} // namespace

int MountOf(const Player& player) {
    return player.Part<Saddle>().mount;
}

bool GiveMount(Player& player, int mount) {
    const XCfgMount* power = XCfgMountMgr::SP().GetConfig(PowerRow(mount));
    // A ride needs a row of its own in the table Ride, because PowerRow leads every number above
    // 1000 to the same row and would let any of them through. That shared row is not a mount
    // itself.
    if (!power || mount == powerOfRides || (mount > firstRide && !XCfgRideMgr::SP().GetConfig(mount)))
        return false;
    Stable& stable = StableOf(player);
    // Given again, a mount moves to the end instead of standing there twice: 12, 1002 and another
    // 12 leave 1002, 12.
    std::erase(stable.mounts, mount);
    stable.mounts.push_back(mount);
    stable.power = power->MountMaxPower();
    TellPower(player);
    return true;
}

} // namespace sandbox
