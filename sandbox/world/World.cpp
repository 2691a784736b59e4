#include "sandbox/world/World.h"

#include <algorithm>

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "sandbox/server/State.h"
#include "sandbox/world/GameData.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgRefreshMonster.h"
#include "tables/XCfgRefreshNpc.h"
#include "tables/XCfgRefreshTeleport.h"
#include "tables/XCfgSceneConfig.h"

namespace sandbox {

using engine::Vector2;

namespace {

constexpr float appearsWithin = 30;
constexpr float disappearsBeyond = 34;
constexpr int stepsBetweenLooks = 5;
constexpr int stepsInSecond = 20;
constexpr double longestArrival = 30; // seconds

// Their numbers have no common divisor with 11, so that it takes all pairs until a name comes again.
constexpr std::string_view givenNames[] = {"Ann", "Bea", "Bob", "Cid", "Dot", "Eli", "Fay", "Gus", "Ivy", "Kit"};
constexpr std::string_view familyNames[] = {"Marsh", "Hill",  "Ferry", "Wood",  "Mill", "Brook", "Stone", "Reed",
                                            "Field", "Lane",  "Ash",   "Ward",  "Pike", "Thorn", "Rook",  "Bell",
                                            "Ford",  "Finch", "Cole",  "Birch", "Moss", "Heath", "Swan",  "Penn"};

std::string NameOfBot(uint32_t number) {
    return fmt::format("{} {}", givenNames[number % std::size(givenNames)],
                       familyNames[(number + number / std::size(givenNames)) % std::size(familyNames)]);
}

// Some have every honour, some none.
void Decorate(Character& character, uint32_t number) {
    constexpr uint32_t guilds[] = {1, 0, 2, 3, 0};
    constexpr int titles[] = {0, 1, 0, 2, 5, 0, 11};
    character.guildId = guilds[number % std::size(guilds)];
    if (character.guildId != 0)
        character.guild = firstGuilds[character.guildId - 1];
    character.title = titles[number % std::size(titles)];
    character.achievement = static_cast<int>(number % 6);
    character.rank = static_cast<int>(number / 2 % 7);
    character.mountTitle = static_cast<int>(number / 3 % 4);
}

bool Near(Vector2 a, Vector2 b, float distance) {
    Vector2 way = b - a;
    return way.x * way.x + way.y * way.y <= distance * distance;
}

// Each spot is about so far from all before it, the first of which is the middle.
Vector2 OnSpiral(size_t spot, float gap) {
    constexpr float turn = 2.4f;
    auto number = static_cast<float>(spot);
    return gap * std::sqrt(number) * Vector2(std::sin(turn * number), std::cos(turn * number));
}

// So far from those who came before that one can read all names.
Vector2 SpotInTown(int place, size_t others) {
    return GameData::MiddleOf(place) + OnSpiral(others, 2.2f);
}

template <class T>
void Forget(std::vector<T*>& list, const Figure* figure) {
    std::erase_if(list, [&](const T* one) { return one == figure; });
}

} // namespace

Character& Player::Kept() const {
    return state->Of<Character>(static_cast<uint64_t>(id));
}

World::World(uint64_t seed) : chance(seed), m_bots(std::make_unique<State>()) {
    GameData::LoadTables();
}

World::~World() = default;

// --- Places ---

Place* World::FindPlace(int number) {
    auto found = m_places.find(number);
    if (found == m_places.end()) {
        if (!client::XCfgSceneConfigMgr::SP().GetConfig(number))
            return nullptr;
        found = m_places.emplace(number, std::make_unique<Place>()).first;
        Build(number, *found->second);
    }
    return found->second.get();
}

const Place* World::Standing(int number) const {
    auto found = m_places.find(number);
    return found == m_places.end() ? nullptr : found->second.get();
}

int World::NumberOf(const Place& place) {
    return place.row->ScenceId();
}

void World::Build(int number, Place& place) {
    place.row = client::XCfgSceneConfigMgr::SP().GetConfig(number);
    place.grid = GameData::LoadGrid(number);
    using client::XCfgRefreshMonster, client::XCfgRefreshTeleport;
    for (const XCfgRefreshTeleport* row :
         client::XCfgRefreshTeleportMgr::SP().Where<&XCfgRefreshTeleport::SceneId>(number)) {
        auto gate = std::make_unique<Gate>();
        gate->handle = MakeHandle(Kind::Gate, ++m_lastNumber);
        gate->place = number;
        gate->row = row;
        gate->name = row->Name();
        gate->model = static_cast<uint32_t>(row->ModelId());
        gate->position = {row->Posx(), row->Posy()};
        gate->isOpen = GameData::IsBuilt(row->ToSceneId()) || !GameData::IsBuilt(number);
        place.gates.push_back(&Add(place, std::move(gate)));
    }
    for (const client::XCfgRefreshNpc& person : client::XCfgRefreshNpcMgr::SP().Rows()) {
        if (person.SceneId() == number)
            place.people.emplace_back(person.Posx(), person.Posy());
    }
    for (const XCfgRefreshMonster* row :
         client::XCfgRefreshMonsterMgr::SP().Where<&XCfgRefreshMonster::SceneId>(number)) {
        for (int i = 0; i < row->Count() && Spawn(place, *row); ++i)
            ;
    }
}

// The first of some random spots that suits; where one can stand at all, if need be. Saved games and commands may ask
// for any position.
Vector2 World::FreeSpot(const Place& place, Vector2 near, float distance) {
    Vector2 size(place.grid.Columns(), place.grid.Rows());
    near = place.grid.Covers(near.x, near.y) ? near
           : std::isfinite(near.x + near.y)  ? glm::clamp(near, Vector2(0), size - 1.0f)
                                             : size / 2.0f;
    for (int i = 0; i < 20; ++i) {
        Vector2 spot = near + chance.Direction() * chance.Between(0, distance);
        if (place.grid.CanStand(spot.x, spot.y))
            return spot;
    }
    for (float ring = 0; ring < std::max(size.x, size.y); ++ring) {
        for (float x = -ring; x <= ring; ++x) {
            for (float z = -ring; z <= ring; z += std::abs(x) == ring ? 1 : std::max(1.0f, 2 * ring)) {
                Vector2 spot = glm::floor(near + Vector2(x, z)) + 0.5f;
                if (place.grid.CanStand(spot.x, spot.y))
                    return spot;
            }
        }
    }
    return near;
}

Vector2 World::OwnSpot(const Place& place, Vector2 near) {
    constexpr float arm = 1.2f;
    constexpr int tries = 40;
    const Vector2 middle = FreeSpot(place, near, 0);
    Vector2 spot = middle;
    auto isTaken = [&] {
        return !place.grid.LineFree(middle, spot) ||
               std::ranges::any_of(place.players, [&](const Player* one) { return Near(one->position, spot, arm); });
    };
    for (int i = 1; i < tries && isTaken(); ++i)
        spot = middle + OnSpiral(static_cast<size_t>(i), 1.5f);
    return isTaken() ? middle : spot;
}

Monster* World::Spawn(Place& place, const client::XCfgRefreshMonster& row) {
    Vector2 spot;
    int tries = 0;
    do {
        spot = {chance.Between(row.Mapx1(), row.Mapx2()), chance.Between(row.Mapy1(), row.Mapy2())};
    } while (!place.grid.CanStand(spot.x, spot.y) && ++tries < 50);
    try {
        return &AddMonster(place, row.EntityId(), row.EntityLevel(), spot, &row);
    } catch (const std::invalid_argument& error) {
        engine::LogError("RefreshMonster, place {}: {}", row.SceneId(), error.what());
        return nullptr;
    }
}

void World::LetReturn(int number, const client::XCfgRefreshMonster& spawn, double seconds) {
    Place& place = *FindPlace(number);
    std::erase_if(place.returning, [&](const auto& other) { return other.second == &spawn; });
    for (Monster* monster : place.monsters)
        monster->isGone = monster->isGone || monster->spawn == &spawn;
    for (int i = 0; i < spawn.Count(); ++i) {
        if (seconds > 0)
            place.returning.emplace_back(m_time + seconds, &spawn);
        else if (Monster* monster = Spawn(place, spawn))
            monster->cameAt += seconds;
    }
}

void World::BringBackAll(Place& place) {
    for (auto [time, row] : std::exchange(place.returning, {}))
        Spawn(place, *row);
}

Monster& World::AddMonster(Place& place, int id, int level, Vector2 position, const client::XCfgRefreshMonster* spawn) {
    const client::XCfgMonster* row = client::XCfgMonsterMgr::SP().GetConfig(id);
    if (!row)
        throw std::invalid_argument(fmt::format("there is no monster {}", id));
    const auto kind = static_cast<Kind>(row->EntityType());
    if (kind != Kind::Monster && kind != Kind::Mine && kind != Kind::Herb)
        throw std::invalid_argument(fmt::format("monster {} can't have the EntityType {}", id, row->EntityType()));
    auto monster = std::make_unique<Monster>();
    monster->handle = MakeHandle(kind, ++m_lastNumber);
    monster->place = NumberOf(place);
    monster->id = id;
    monster->name = row->Name();
    monster->model = static_cast<uint32_t>(row->Modelid());
    monster->size = row->Modelsize();
    monster->position = monster->home = FreeSpot(place, position, 0);
    monster->facing = chance.Between(0, 360);
    monster->row = row;
    monster->spawn = spawn;
    monster->level = level > 0 ? level : row->Level();
    monster->runs = row->MoveOneSlotTime() > 0 ? 1 / row->MoveOneSlotTime() : 0;
    monster->nextThought = m_time + chance.Between(0, 0.25f); // not all in the same step
    monster->cameAt = m_time;
    Recount(*monster);
    monster->hp = monster->strength.maxHp;
    monster->mp = monster->strength.maxMp;
    Monster& added = Add(place, std::move(monster));
    place.monsters.push_back(&added);
    return added;
}

// --- Players come and go ---

Figure* World::Find(Handle handle) const {
    auto found = m_figures.find(handle);
    return found == m_figures.end() || found->second->isGone ? nullptr : found->second;
}

Player& World::Enter(uint32_t number, State& state, Watcher* watcher) {
    auto made = std::make_unique<Player>();
    Player& player = *made;
    player.handle = MakeHandle(Kind::Player, number);
    player.id = static_cast<int>(number);
    player.state = &state;
    player.watcher = watcher;
    Character& kept = player.Kept();
    if (kept.name.empty()) {
        kept.name = fmt::format("Newcomer {}", number);
        kept.owner = number;
    }
    Vector2 position(kept.x, kept.z);
    Place* place = kept.place ? FindPlace(kept.place) : nullptr;
    if (!place) {
        place = FindPlace(firstPlace);
        position = GameData::MiddleOf(firstPlace);
    }
    if (!place)
        throw std::runtime_error("there is no place to be in");
    player.place = NumberOf(*place);
    player.name = kept.name;
    player.level = kept.level;
    player.model = kept.Model();
    player.position = watcher ? OwnSpot(*place, position) : FreeSpot(*place, position, 0);
    LearnSkills(player);
    Recount(player);
    player.hp = kept.hp > 0 ? std::min(kept.hp, player.strength.maxHp) : kept.hp < 0 ? 0 : player.strength.maxHp;
    player.mp = kept.hp > 0 ? std::min(kept.mp, player.strength.maxMp) : player.strength.maxMp;
    Add(*place, std::move(made));
    Arrive(*place, player);
    if (watcher)
        when::joined(*this, player);
    return player;
}

void World::Arrive(Place& place, Player& player) {
    player.place = NumberOf(place);
    player.firmGround = player.agreed = player.position;
    player.unawareUntil = 0;
    player.isWalking = false;
    player.target = 0;
    player.slack = 0;
    player.gate = nullptr;
    for (const Gate* gate : place.gates) {
        if (Near(gate->position, player.position, static_cast<float>(gate->row->Dist())))
            player.gate = gate->row;
    }
    player.isArriving = player.watcher != nullptr;
    player.arrivedAt = m_time;
    place.players.push_back(&player);
    if (player.watcher) {
        place.watched.push_back(&player);
        player.watcher->Enters(player);
    }
    when::entered(*this, player);
}

void World::Part(Place& place, Player& player) {
    ForWatchers(player, [&](Watcher& watcher) {
        if (&watcher != player.watcher)
            watcher.Disappears(player);
    });
    for (Player* other : place.watched)
        other->seen.erase(player.handle);
    for (Monster* monster : place.monsters) {
        if (monster->owner == player.handle)
            Claim(*monster, nullptr); // the next who strikes it has what it brings
    }
    Forget(place.players, &player);
    Forget(place.watched, &player);
    player.seen.clear();
}

void World::Leave(Player& player) {
    Keep(player);
    when::left(*this, player);
    Place& place = *m_places.at(player.place);
    Part(place, player);
    m_figures.erase(player.handle);
    std::erase_if(place.figures, [&](const auto& figure) { return figure.get() == &player; });
}

void World::Send(Player& player, int number, Vector2 position) {
    Place* to = FindPlace(number);
    if (!to)
        throw std::invalid_argument(fmt::format("there is no place {}", number));
    Place& from = *m_places.at(player.place);
    if (to == &from) {
        Displace(player, FreeSpot(from, position, 0));
        player.isWalking = false;
        ForWatchers(player, [&](Watcher& watcher) { watcher.IsPut(player); });
        return;
    }
    Part(from, player);
    auto own = std::find_if(from.figures.begin(), from.figures.end(),
                            [&](const auto& figure) { return figure.get() == &player; });
    to->figures.push_back(std::move(*own));
    from.figures.erase(own);
    player.position = FreeSpot(*to, position, 0);
    Arrive(*to, player);
    Keep(player);
}

Player& World::AddBot(int number, int level, int vocation) {
    Place* place = FindPlace(number);
    if (!place)
        throw std::invalid_argument(fmt::format("there is no place {}", number));
    uint32_t bot = firstBot + ++m_lastNumber;
    Character& kept = m_bots->Of<Character>(bot);
    kept.name = NameOfBot(m_namedBots++);
    kept.vocation = vocation != 0 ? vocation : 1 + static_cast<int>(bot % 3);
    kept.level = level;
    kept.place = number;
    // Companions stand close, and honours would cover their names.
    bool isCompanion = vocation != 0;
    if (!isCompanion)
        Decorate(kept, bot);
    Vector2 spot = place->monsters.empty()
                       ? FreeSpot(*place, SpotInTown(number, place->players.size()), 0)
                       : FreeSpot(*place, place->monsters[bot % place->monsters.size()]->position, 6);
    kept.x = spot.x;
    kept.z = spot.y;
    Player& player = Enter(bot, *m_bots, nullptr);
    player.nextThought = m_time + chance.Between(0, 0.25f);
    return player;
}

// Numbers that come with each step are written down now and then, all else at once.
void World::Keep(Player& player) const {
    Character& kept = player.Kept();
    kept.place = player.place;
    kept.x = player.position.x;
    kept.z = player.position.y;
    kept.hp = player.IsDead() ? -1 : player.hp;
    kept.mp = player.mp;
}

// --- A step ---

void World::Step() {
    m_time = static_cast<double>(++m_steps) * stepSeconds;
    for (auto& [number, place] : m_places) {
        BringBack(*place);
        if (place->players.empty())
            continue; // it goes on as soon as somebody looks
        for (Player* player : place->players)
            StepPlayer(*place, *player);
        for (Monster* monster : place->monsters) {
            if (monster->isWalking)
                Move(*monster);
            Think(*place, *monster);
            if (OnceASecond(*monster))
                Renew(*monster);
        }
    }
    LandHits();
    for (auto& [number, place] : m_places) {
        RemoveGone(*place);
        std::vector<Player*> watched = place->watched; // gates take players out of it
        for (Player* player : watched)
            PassGates(*place, *player);
    }
    when::step(*this);
    for (auto& [number, place] : m_places) {
        for (Player* player : place->watched) {
            if ((m_steps + player->handle) % stepsBetweenLooks == 0)
                Look(*place, *player);
        }
        TellChanges(*place);
    }
}

void World::StepPlayer(const Place& place, Player& player) {
    if (player.isArriving && m_time - player.arrivedAt > longestArrival)
        player.isArriving = false;
    if (player.IsDead()) {
        if (player.isArriving)
            player.returnsAt = m_time + playersReturnAfter; // from when he can see it
        else if (m_time >= player.returnsAt)
            Revive(player, !player.watcher);
        return;
    }
    Vector2 before = player.position;
    if (player.isWalking)
        Move(player);
    float way = glm::length(player.position - before);
    if (player.watcher)
        FirmGround(player);
    else
        Think(place, player);
    Rest(player, way);
    if (OnceASecond(player)) {
        Renew(player);
        if (player.watcher)
            Keep(player);
    }
}

bool World::OnceASecond(const Figure& figure) const {
    return (m_steps + figure.handle) % stepsInSecond == 0;
}

void World::BringBack(Place& place) {
    for (size_t i = 0; i < place.returning.size();) {
        if (place.returning[i].first > m_time) {
            ++i;
            continue;
        }
        const client::XCfgRefreshMonster* row = place.returning[i].second;
        place.returning.erase(place.returning.begin() + static_cast<ptrdiff_t>(i));
        Spawn(place, *row);
    }
}

void World::RemoveGone(Place& place) {
    for (const Monster* monster : place.monsters) {
        if (monster->IsDead() && m_time >= monster->leavesAt)
            m_figures.at(monster->handle)->isGone = true;
    }
    bool isAnyGone = false;
    for (const auto& figure : place.figures) {
        if (auto* drop = KindOf(figure->handle) == Kind::Drop ? static_cast<Drop*>(figure.get()) : nullptr)
            drop->isGone = drop->isGone || m_time >= drop->leavesAt;
        isAnyGone = isAnyGone || figure->isGone;
    }
    if (!isAnyGone)
        return;
    std::erase_if(place.monsters, [](const Monster* monster) { return monster->isGone; });
    std::erase_if(place.figures, [&](const std::unique_ptr<Figure>& figure) {
        if (!figure->isGone)
            return false;
        ForWatchers(*figure, [&](Watcher& watcher) { watcher.Disappears(*figure); });
        for (Player* player : place.watched)
            player->seen.erase(figure->handle);
        m_figures.erase(figure->handle);
        return true;
    });
}

// --- What players see ---

void World::Look(const Place& place, Player& player) {
    for (const auto& figure : place.figures) {
        if (figure.get() == &player || figure->isGone)
            continue;
        bool isSeen = player.seen.contains(figure->handle);
        bool canBeSeen = m_time >= figure->unseenUntil;
        if (!isSeen && canBeSeen && Near(player.position, figure->position, appearsWithin)) {
            player.seen.insert(figure->handle);
            player.watcher->Appears(*figure);
            if (auto* fighter = dynamic_cast<const Fighter*>(figure.get()); fighter && fighter->isWalking)
                player.watcher->Walks(*fighter);
        } else if (isSeen && (!canBeSeen || !Near(player.position, figure->position, disappearsBeyond))) {
            player.seen.erase(figure->handle);
            player.watcher->Disappears(*figure);
        }
    }
}

void World::TellChanges(const Place& place) {
    auto tell = [this](Fighter& fighter) {
        if (uint32_t changes = std::exchange(fighter.changes, 0))
            ForWatchers(fighter, [&](Watcher& watcher) { watcher.Changes(fighter, changes); });
    };
    for (Player* player : place.players)
        tell(*player);
    for (Monster* monster : place.monsters)
        tell(*monster);
}

} // namespace sandbox
