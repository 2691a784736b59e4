// The world that players share: places with monsters, gates and drops, 20 steps a second. It knows no messages; what
// happens before a player's eyes is told to his Watcher.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <unordered_map>

#include "client/world/grid/WalkGrid.h"
#include "client/world/grid/XFourPath.h"
#include "sandbox/world/Chance.h"
#include "sandbox/world/Figure.h"
#include "sandbox/world/Watcher.h"
#include "sandbox/world/When.h"

namespace client {
class XCfgSceneConfig;
class XCfgSkillLevel;
class XCfgSkillBase;
} // namespace client

namespace sandbox {

struct Place {
    const client::XCfgSceneConfig* row = nullptr;
    client::WalkGrid grid;
    mutable std::optional<client::XFourPath> ways; // over the grid; made for the first who must go around something
    std::vector<std::unique_ptr<Figure>> figures;  // in the order in which they came
    std::vector<Player*> players;
    std::vector<Player*> watched; // those whom somebody plays
    std::vector<Monster*> monsters;
    std::vector<Gate*> gates;
    std::vector<engine::Vector2> people;                                         // where they stand
    std::vector<std::pair<double, const client::XCfgRefreshMonster*>> returning; // monsters, and when
};

// In degrees, from z towards x.
float Heading(engine::Vector2 way);
// From 0 to below 360, whatever a client says.
float FullTurn(float degrees);

class World {
public:
    static constexpr double stepSeconds = 0.05;
    static constexpr int firstPlace = 1003;    // where newcomers begin
    static constexpr int huntingGround = 2001; // and where they go next
    // Seconds that the dead lie there. Whoever plays may say earlier how he wants to get up.
    static constexpr double playersReturnAfter = 30, botsReturnAfter = 6;

    // How far clients may be off: they strike while they still run, and what they say is late.
    static constexpr float strikeTolerance = 1.5f;

    // Fills the tables if need be. The same seed brings the same course of events.
    explicit World(uint64_t seed = 1);
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    void Step();
    double Time() const { return m_time; }
    Chance chance;

    // --- Who is there ---

    // Made when somebody first goes there. None for a number that SceneConfig doesn't have.
    Place* FindPlace(int number);
    // None as long as nobody has been there.
    const Place* Standing(int number) const;
    Figure* Find(Handle handle) const;
    template <class T>
    T* Find(Handle handle) const {
        return dynamic_cast<T*>(Find(handle));
    }

    // The player's number finds his character in the state; a new one begins in Willowford.
    Player& Enter(uint32_t number, State& state, Watcher* watcher);
    void Leave(Player& player);
    // Takes him to another place, or elsewhere in the same one; to the nearest spot where one can stand.
    void Send(Player& player, int place, engine::Vector2 position);
    // One whom nobody plays: he wanders and fights. Without a vocation it is any.
    Player& AddBot(int place, int level, int vocation = 0);
    // Near a position. Without a row that says where it belongs, it won't come back.
    Monster& AddMonster(Place& place, int id, int level, engine::Vector2 position,
                        const client::XCfgRefreshMonster* spawn = nullptr);
    // Takes away those of a row, and has them back after so many seconds. Below 0 they are there, and have been for so
    // long.
    void LetReturn(int place, const client::XCfgRefreshMonster& spawn, double seconds);
    // All who fell there, at once.
    void BringBackAll(Place& place);

    // Anything else, as near as one can stand.
    template <class T>
    T& Put(Kind kind, Place& place, engine::Vector2 near, float distance = 0) {
        auto figure = std::make_unique<T>();
        figure->handle = MakeHandle(kind, ++m_lastNumber);
        figure->place = NumberOf(place);
        figure->position = FreeSpot(place, near, distance);
        return Add(place, std::move(figure));
    }
    // At first it is its owner's alone.
    void LetFall(Place& place, int item, engine::Vector2 near, Handle owner, double ownedFor);
    // Everybody whom somebody plays.
    template <class Do>
    void ForPlayed(Do act) {
        for (auto& [number, place] : m_places) {
            for (Player* player : std::vector<Player*>(place->watched))
                act(*place, *player);
        }
    }

    // --- What players ask for; false when it can't be, and nothing has changed ---

    // The client says where he is and where he walks to. He is put back when there is a wall, or he can't be there.
    bool Walk(Player& player, engine::Vector2 from, engine::Vector2 to);
    bool Charge(Player& player, engine::Vector2 from, engine::Vector2 to, float speed);
    bool Stop(Player& player, engine::Vector2 at);
    bool Report(Player& player, engine::Vector2 at); // on the way
    void Turn(Player& player, float facing);
    bool Cast(Player& player, int skill, Handle target, engine::Vector2 point, float facing);
    bool Take(Player& player, Handle drop);
    std::optional<int> Improve(Player& player, int skill); // gives its new level

    // --- What happens to them ---

    bool Give(Player& player, int item, int count, bool isBound = false);
    // All drops so near that were his from the beginning.
    void TakeOwn(Player& player, float within);
    void AddExperience(Player& player, int64_t experience);
    void SetLevel(Player& player, int level);
    void Hurt(Fighter& attacker, Fighter& target, const Blow& blow);
    void Kill(Fighter& target, Fighter* murderer);
    // With all his strength: where he lies, or in the middle of the place, of dungeons at their entrance.
    void Revive(Player& player, bool isHere);
    void AddBuff(Fighter& fighter, int buff, double seconds = 0); // 0: as long as that buff usually lasts
    // At the other one's heels, one step further.
    void Follow(Fighter& follower, const Fighter& leader);
    // Sends a monster to a spot of its place; none stops it. It may be called in every step.
    void Drive(Monster& monster, std::optional<engine::Vector2> goal);
    // After anything that counts for his strength has changed.
    void Recount(Fighter& fighter);

    // Whether one may strike the other.
    bool IsFoe(const Fighter& attacker, const Fighter& target) const;

    // Calls it with the watcher of everybody who sees the figure, and with his own.
    template <class Tell>
    void ForWatchers(const Figure& figure, Tell tell) const {
        auto place = m_places.find(figure.place);
        if (place == m_places.end())
            return;
        for (Player* player : place->second->watched) {
            if (player == &figure || player->seen.contains(figure.handle))
                tell(*player->watcher);
        }
    }

private:
    // A skill that somebody can cast.
    struct Spell {
        const client::XCfgSkillBase* skill = nullptr;
        const client::XCfgSkillLevel* level = nullptr;
        float leap = 0; // units that it takes him ahead
    };
    // A blow on its way.
    struct Hit {
        double at;
        Handle attacker;
        Handle target;
        engine::Vector2 point;
        const client::XCfgSkillBase* skill;
        const client::XCfgSkillLevel* level;
        bool isFirst; // of the cast
    };

    static constexpr uint32_t firstBot = 0x40000000; // among the numbers of players

    void Build(int number, Place& place);
    static int NumberOf(const Place& place);
    template <class T>
    T& Add(Place& place, std::unique_ptr<T> figure) {
        T& added = *figure;
        m_figures[added.handle] = &added;
        place.figures.push_back(std::move(figure));
        return added;
    }
    engine::Vector2 FreeSpot(const Place& place, engine::Vector2 near, float distance);
    // The same, beside other players.
    engine::Vector2 OwnSpot(const Place& place, engine::Vector2 near);
    // None, and a line in the log, when the tables have no such monster.
    Monster* Spawn(Place& place, const client::XCfgRefreshMonster& row);

    void Arrive(Place& place, Player& player);
    void Part(Place& place, Player& player);
    void StepPlayer(const Place& place, Player& player);
    bool OnceASecond(const Figure& figure) const; // spread over the steps
    void BringBack(Place& place);                 // monsters that fell long enough ago

    // Walking.
    bool Believe(Player& player, engine::Vector2 claimed);
    engine::Vector2 FirmGround(Player& player) const;
    void PutBack(Player& player);
    // Elsewhere in his place. What his client said before it knows of that counts no more.
    void Displace(Player& player, engine::Vector2 position);
    void Rest(Player& player, float way); // so far he got in this step; his client may be off a little more again
    void StartWalk(Fighter& fighter, engine::Vector2 goal, std::vector<engine::Vector2> corners = {});
    // Straight to the goal or, where something stands in between, around it to the end. False when no way leads there.
    bool Go(const Place& place, Fighter& fighter, engine::Vector2 goal, engine::Vector2 end);
    void Halt(Fighter& fighter);
    void Move(Fighter& fighter);
    void PassGates(const Place& place, Player& player);

    // Brains.
    void Think(const Place& place, Monster& monster);
    void Fight(const Place& place, Monster& monster, Fighter& prey);
    Fighter* TurnToNext(const Place& place, Monster& monster);
    bool Threaten(const Place& place, Monster& monster, const Fighter& prey); // false when it has no such blow now
    void GiveUp(const Place& place, Monster& monster);
    void GoHome(const Place& place, Monster& monster);
    void Think(const Place& place, Player& bot);
    Fighter* PreyOf(const Place& place, const Player& bot, const Player* leader) const; // none when he has peace
    engine::Vector2 SpotBeside(const Place& place, const Player& bot, const Player& leader) const;
    void KeepUp(const Place& place, Player& bot, const Player& leader);
    enum class Way { There, OnTheWay, Blocked };
    Way Approach(const Place& place, Fighter& fighter, const Fighter& target, float reach);
    void Wander(const Place& place, Fighter& fighter, engine::Vector2 around, float distance);
    Fighter* Nearest(const Place& place, const Fighter& fighter, float distance) const; // whom he might fight

    // Fighting.
    bool IsAtRest(const Player& player) const;
    void Claim(Monster& monster, const Player* owner);
    Spell Prepare(Player& player, int skill) const;
    bool CanCastAt(Player& player, const Spell& spell, engine::Vector2 point);
    void ShowCast(Player& player, const Spell& spell, engine::Vector2 point, engine::Vector2 aim, float facing);
    void Shoot(const Player& player, const Spell& spell, const Fighter* target);
    std::vector<Fighter*> TargetsOf(const Hit& hit, const Fighter& caster, int range) const;
    void LandHits();
    void Land(const Hit& hit);
    void Reward(Player& player, const Monster& monster);
    void DropThings(Player& player, const Monster& monster);
    bool Hand(Player& player, Drop& drop); // false when his bag is full
    void Renew(Fighter& fighter);          // once a second
    template <class Condition>
    bool EndBuffs(Fighter& fighter, Condition ends); // those that meet it; false when there are none
    void LearnSkills(Player& player);

    // Seeing.
    void Look(const Place& place, Player& player);
    void TellChanges(const Place& place);
    void RemoveGone(Place& place);
    void Keep(Player& player) const;

    double m_time = 0;
    uint64_t m_steps = 0;
    uint32_t m_lastNumber = 1000; // people who always stand somewhere have the numbers of their rows
    uint32_t m_namedBots = 0;
    std::map<int, std::unique_ptr<Place>> m_places;
    std::unordered_map<Handle, Figure*> m_figures;
    std::vector<Hit> m_hits;
    std::unique_ptr<State> m_bots; // their characters, which are forgotten at the end
};

} // namespace sandbox
