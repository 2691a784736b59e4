// Who lends a hand where a quest is too much for one: they stand beside him until he asks them into his team, or join
// it by themselves. So they do while he hunts until he is old enough for the next one. They are of his level, and go
// when nobody needs them.
#include <algorithm>

#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/quests/Quests.h"
#include "sandbox/systems/team/Teams.h"
#include "sandbox/world/Calendar.h"
#include "sandbox/world/GameData.h"
#include "tables/XCfgQuest.h"
#include "tables/XCfgRefreshMonster.h"

namespace sandbox {

namespace {

using namespace client;

constexpr double peace = 60; // seconds in which whoever has left a team may look for another one

struct Company {
    double seenAt = -peace; // when he was last in a team with somebody
    bool isLed = false;     // such companions are in his team
    int partedAfter = -1;   // his latest quest when he left them, or sent them away
};

class Companions {
public:
    explicit Companions(GameServer& server) : m_world(server.Part<Sessions>().world), m_teams(server.Part<Teams>()) {}

    void Step() {
        if (!IsTimeFor(m_world, 1))
            return;
        m_world.ForPlayed([this](const Place&, Player& player) {
            if (!player.isArriving)
                Join(player);
        });
        for (Handle handle : m_all) {
            if (auto* one = m_world.Find<Player>(handle); !GoesOn(*one))
                m_world.Leave(*one);
        }
        std::erase_if(m_all, [this](Handle handle) { return !m_world.Find(handle); });
    }

private:
    void Join(Player& player) {
        const XCfgQuest* quest = OpenQuest(player);
        while (CountWaiting(player) < CountWanted(player))
            Bring(player);
        auto& company = player.Part<Company>();
        bool isAlone = m_teams.SizeOf(player) <= 1;
        if (std::exchange(company.isLed, !isAlone && IsWithCompanions(player)) && isAlone)
            company.partedAfter = LatestQuest(player);
        if (!isAlone)
            company.seenAt = m_world.Time();
        if (m_world.Time() < company.seenAt + peace)
            return;
        constexpr int two = 2;
        bool isHunting = IsAmongPrey(player) && company.partedAfter != LatestQuest(player);
        int count = quest ? quest->companions() : isHunting ? two : 0;
        for (int i = 0; i < count; ++i)
            m_teams.Invite(player, Bring(player));
        company.isLed = count > 0; // he may send them away at once
    }
    bool IsWithCompanions(const Player& player) const {
        return std::ranges::any_of(m_all, [&](Handle handle) {
            const auto* one = m_world.Find<Player>(handle);
            return one && one->team == player.team;
        });
    }
    // Until he is old enough for the next quest.
    static bool IsAmongPrey(const Player& player) {
        return IsBetweenQuests(player) && GameData::DungeonOf(player.place) == 0 &&
               !XCfgRefreshMonsterMgr::SP().Where<&XCfgRefreshMonster::SceneId>(player.place).empty();
    }

    // Who shall stand beside him, since his quest is to ask them.
    size_t CountWanted(const Player& player) const {
        constexpr size_t three = 3;
        const XCfgQuest* quest = OpenQuest(player);
        bool needsTeam = quest && quest->goalId() == static_cast<int>(Deed::TeamOfThree);
        size_t size = std::max<size_t>(m_teams.SizeOf(player), 1);
        return needsTeam && size < three ? three - size : 0;
    }
    size_t CountWaiting(const Player& player) const {
        return static_cast<size_t>(std::ranges::count_if(m_all, [&](Handle handle) {
            const auto* one = m_world.Find<Player>(handle);
            return one && one->team == 0 && one->leader == player.handle;
        }));
    }

    // They can do what he can't.
    Player& Bring(const Player& player) {
        constexpr int vocations = 3;
        constexpr float arm = 2;
        bool isSecond = CountWaiting(player) + std::max<size_t>(m_teams.SizeOf(player), 1) > 1;
        int vocation = (player.Kept().vocation + (isSecond ? 1 : 0)) % vocations + 1;
        Player& one = m_world.AddBot(player.place, player.level, vocation);
        one.leader = player.handle;
        m_all.push_back(one.handle);
        m_world.Send(one, player.place, player.position + engine::Vector2(isSecond ? -arm : arm, 0));
        return one;
    }

    // False when he has nobody to go with.
    bool GoesOn(Player& one) {
        const auto* leader = m_world.Find<Player>(one.leader);
        if (leader && leader->level != one.level)
            m_world.SetLevel(one, leader->level);
        if (one.team != 0)
            return true;
        if (!leader || CountWaiting(*leader) > CountWanted(*leader))
            return false;
        if (one.place != leader->place)
            m_world.Send(one, leader->place, leader->position);
        return true;
    }

    World& m_world;
    Teams& m_teams;
    std::vector<Handle> m_all;
};

const EachStep g_step([](GameServer& server) {
    if (server.FindPart<Sessions>())
        server.Part<Companions>().Step();
});

} // namespace

} // namespace sandbox
