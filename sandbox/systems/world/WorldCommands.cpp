// What people and tests make happen in the world. A player's name may come first; without one it is about whoever
// signed in last.
#include <algorithm>

#include <fmt/format.h>

#include "protocol/Logic.h"
#include "protocol/Skill.h"
#include "sandbox/systems/CommandWords.h"
#include "tables/ESkillClass.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgRefreshArea.h"
#include "tables/XCfgSkillBase.h"

namespace sandbox {

namespace {

using client::SLogicRegionProps;
using client::SLogicSendDelAllDynamicData;
using client::SLogicSendOneDynamicData;
using engine::Vector2;

World& WorldOf(GameServer& server) {
    return server.Part<Sessions>().world;
}

// Himself, or whom he sees. The first name will do: Vhal is enough for "Vhal, Lord of the Crypt".
Figure& FindInSight(World& world, Player& player, const Command::Words& words) {
    // Joining the words again lets a name of several words be given without quotes.
    std::string name = fmt::format("{}", fmt::join(words, " "));
    for (const auto& figure : world.FindPlace(player.place)->figures) {
        // The player counts as in sight by his address, whether or not his own handle is among
        // those he sees.
        bool isInSight = figure.get() == &player || player.seen.contains(figure->handle);
        // The space or comma must follow at once, so only whole words count: "Vha" doesn't find
        // "Vhal, Lord of the Crypt".
        bool isMeant =
            figure->name == name || figure->name.starts_with(name + " ") || figure->name.starts_with(name + ",");
        // When several figures fit, the first in the place's list is taken, not the nearest.
        if (isInSight && isMeant)
            return *figure;
    }
    throw std::invalid_argument("there is no " + name + " in sight");
}

// Who can be struck; pets only follow.
Fighter& FindFighter(World& world, Player& player, const Command::Words& words) {
    // Sight is checked first, so an unknown name is reported as such and not as somebody who can't
    // be struck.
    Figure& figure = FindInSight(world, player, words);
    // Pets are ruled out by the kind in their handle, whatever their class is. For other figures
    // the cast gives null when they aren't fighters.
    auto* fighter = KindOf(figure.handle) == Kind::Pet ? nullptr : dynamic_cast<Fighter*>(&figure);
    if (!fighter || fighter->IsDead())
        throw std::invalid_argument("he can't be struck");
    // Callers can rely on a living fighter here, though it may be the player himself.
    return *fighter;
}

// Reads the word at that index as a count. A missing word means 1, while a count out of range is
// refused rather than cut down.
int Count(const Command::Words& words, size_t at) {
    int count = words.size() > at ? ReadNumber<int>(words[at]) : 1;
    if (count < 1 || count > 1000)
        throw std::invalid_argument("1 to 1000 of them");
    return count;
}

int ReadLevel(const std::string& word) {
    int level = ReadNumber<int>(word);
    // The message spells out its own upper limit, so it has to be changed along with highestLevel.
    if (level < 1 || level > Character::highestLevel)
        throw std::invalid_argument("levels go from 1 to 999");
    return level;
}

std::string Go(Session& session, const Command::Words& words) {
    Player& player = *session.player;
    if (words.empty() || words.size() > 3)
        throw std::invalid_argument("where to?");
    // Two words are a position in the place where he already is, one or three begin with the
    // place: "go 40 50" stays there, "go 7 40 50" goes to place 7.
    int place = words.size() == 2 ? player.place : ReadNumber<int>(words[0]);
    // Stands only where the place has no row of its own and no position was given. Otherwise the
    // centre of the area or the given position replaces it.
    Vector2 position(64, 64);
    if (const client::XCfgRefreshArea* area = client::XCfgRefreshAreaMgr::SP().GetConfig(place))
        position = {area->CenterPosx(), area->CenterPosy()};
    // Counting from the end finds X and Z in both forms, with or without a place before them.
    if (words.size() > 1)
        position = {ReadNumber<float>(words[words.size() - 2]), ReadNumber<float>(words.back())};
    session.world.Send(player, place, position);
    return "";
}

std::string Spawn(Session& session, const Command::Words& words) {
    const Player& player = *session.player;
    if (words.empty())
        throw std::invalid_argument("which monster?");
    World& world = session.world;
    // The count is read once, before the first monster appears, so a bad count adds none. The
    // direction is asked for anew each time, which keeps the monsters from standing on one spot.
    for (int i = Count(words, 1); i > 0; --i)
        world.AddMonster(*world.FindPlace(player.place), ReadNumber<int>(words[0]), 0,
                         player.position + world.chance.Direction() * 3.0f);
    return "";
}

std::string Give(Session& session, const Command::Words& given) {
    Command::Words words = given;
    Player& player = *session.player;
    if (words.empty())
        throw std::invalid_argument("which item?");
    // Taken off the end before the numbers are read, because those go by index. "give 1001 5 3
    // bound" is item 1001, five of them, strength 3, with stars and grade left at 0.
    bool isBound = words.back() == "bound";
    if (isBound)
        words.pop_back();
    // Unlike the count, these are cut to their range instead of refused: 300 becomes 255, and a
    // missing one is 0.
    auto degree = [&words](size_t at) {
        return words.size() > at ? std::clamp(ReadNumber<int>(words[at]), 0, 255) : 0;
    };
    Character& kept = player.Kept();
    // Remembers where the new piles begin. This holds only as long as AddPiles puts them at the
    // end of the bag.
    size_t before = kept.bag.size();
    // After "bound" has been taken off there may be no word left, and words[0] must not be touched
    // then.
    if (!kept.AddPiles({.id = ReadNumber<int>(words.empty() ? "" : words[0]),
                        .count = Count(words, 1),
                        .strength = degree(2),
                        .stars = degree(3),
                        .grade = degree(4),
                        .isBound = isBound}))
        return "there is no such item, or no room for it";
    // A large count can end up as several piles, and the client has to hear of each one.
    for (size_t i = before; i < kept.bag.size(); ++i)
        player.watcher->Gets(kept.bag[i], true);
    return "";
}

std::string Money(Session& session, const Command::Words& words) {
    // The index of a name is the number handed to Money, so "coins" asks for kind 1. The order
    // must not change on its own.
    constexpr std::string_view kinds[] = {"bound-coins", "coins", "bound-yuanbao", "yuanbao"}; // by eMoneyType
    Player& player = *session.player;
    // Without words an empty text is looked for, which is not in the list, so the check below
    // refuses it like an unknown kind.
    auto kind = std::ranges::find(kinds, words.empty() ? "" : words[0]);
    if (kind == std::end(kinds) || words.size() != 2)
        throw std::invalid_argument("coins, bound-coins, yuanbao or bound-yuanbao, and how many?");
    *player.Kept().Money(static_cast<int>(kind - kinds)) = ReadNumber<uint32_t>(words[1]);
    // The amount above replaces what he had and is written straight into the character, so the
    // change has to be marked by hand.
    player.changes |= Fighter::Money;
    return "";
}

std::string Level(Session& session, const Command::Words& words) {
    Player& player = *session.player;
    if (words.empty())
        throw std::invalid_argument("which level?");
    // Read before anything is touched, so a refused level leaves his experience alone.
    int level = ReadLevel(words[0]);
    // Points gathered for the old level must not count towards the next one.
    player.Kept().experience = 0;
    session.world.SetLevel(player, level);
    return "";
}

// Whom he fights, or else himself.
std::string Kill(Session& session, const Command::Words&) {
    Player& player = *session.player;
    World& world = session.world;
    // Null when he has no target or the target is gone.
    auto* target = world.Find<Fighter>(player.target);
    Fighter& victim = target && !target->IsDead() ? *target : player;
    // Only the player himself can be dead at this point, because a dead target has already been
    // passed over for him.
    if (victim.IsDead())
        return "he is dead already";
    world.Kill(victim, &player);
    return victim.name + " falls";
}

std::string Vanish(GameServer& server, const Command::Words& given) {
    Command::Words words = given;
    Player& player = *LastPlayer(server).player;
    // A missing name or a missing time both become 0 here, so one check below turns them away.
    float seconds = words.size() < 2 ? 0 : ReadNumber<float>(words.back());
    // Written as a negation so that a value that is not a number is refused too; "seconds <= 0"
    // would let it through.
    if (!(seconds > 0))
        throw std::invalid_argument("who, and for how many seconds?");
    words.pop_back();
    World& world = WorldOf(server);
    // Kept as a point in world time: 30 seconds at time 100 give 130. A second call replaces the
    // first, so it can also shorten it. Any figure in sight will do, pets and the dead included.
    FindInSight(world, player, words).unseenUntil = world.Time() + seconds;
    return "";
}

std::string Stun(GameServer& server, const Command::Words& given) {
    constexpr int stunned = 302; // a buff
    Command::Words words = given;
    float seconds = words.size() < 2 ? 0 : ReadNumber<float>(words.back());
    if (!(seconds > 0))
        throw std::invalid_argument("who, and for how many seconds?");
    words.pop_back();
    World& world = WorldOf(server);
    // FindFighter refuses pets and the dead, whom Vanish would accept.
    world.AddBuff(FindFighter(world, *LastPlayer(server).player, words), stunned, seconds);
    return "";
}

// Serves both as the class of the skills in the message and as the key in lentSkills, so the two
// can't drift apart.
constexpr int anotherShape = client::ESkillClass::eSkillClass_ChangeModelSkill;

// Tells the client which skills belong to the other shape and whether they are active. The list is
// the same both ways; only isActive differs, and it is read from lentSkills, so that must be up to
// date before the call.
void TellShape(const Player& player) {
    std::vector<client::SSkillBatchActiveSkills::skillList_t> skills;
    for (const client::XCfgSkillBase& row : client::XCfgSkillBaseMgr::SP().Rows()) {
        if (row.SkillClass() == anotherShape)
            skills.push_back({.skillID = static_cast<uint16_t>(row.SkillID())});
    }
    Session::Of(player)->Send(client::SSkillBatchActiveSkills{
        .skillClass = anotherShape, .isActive = player.lentSkills.contains(anotherShape), .skillList = skills});
}
// Sends the state again to a player who returns while he still has the other shape. Nothing is
// sent to those in their own.
const Joins g_returned(when::returned, [](World&, Player& player) {
    if (player.lentSkills.contains(anotherShape))
        TellShape(player);
});

std::string Transform(Session& session, const Command::Words& words) {
    constexpr uint32_t guard = 409; // a model
    Player& player = *session.player;
    // Any first word other than "off" changes him as well, just like no word at all.
    if (words.empty() || words[0] != "off") {
        player.model = guard;
        player.lentSkills.insert(anotherShape);
    } else {
        // The kept character still knows his own model, since only the player's was replaced.
        player.model = player.Kept().Model();
        player.lentSkills.erase(anotherShape);
    }
    player.changes |= Fighter::Looks;
    // Comes after the change to lentSkills, from which the message takes its state.
    TellShape(player);
    return "";
}

// Away from the player who looks on, as far as there is room.
std::string Knock(GameServer& server, const Command::Words& given) {
    constexpr float distance = 4;
    Command::Words words = given;
    bool isDeadly = !words.empty() && words.back() == "deadly";
    if (isDeadly)
        words.pop_back();
    World& world = WorldOf(server);
    Player& player = *LastPlayer(server).player;
    Fighter& victim = FindFighter(world, player, words);
    // The old position is copied because the message below needs it after the victim has been
    // moved.
    Vector2 from = victim.position, way = from - player.position;
    // If both stand on one spot, or the victim is the player himself, there is no direction and
    // normalize would divide by zero. He then flies along the second axis.
    way = way == Vector2(0) ? Vector2(0, distance) : glm::normalize(way) * distance;
    // Shortens the flight to the free part of the way. With the player at (10, 10) and the victim
    // at (13, 14), the way is (2.4, 3.2); if all is free he lands at (15.4, 17.2), if half is free
    // at (14.2, 15.6).
    way *= world.FindPlace(victim.place)->grid.FreeShare(from, from + way, client::WalkGrid::ClippedCorner);
    victim.position = from + way;
    // A walk begun before would otherwise go on from the new position.
    victim.isWalking = false;
    Session::SendAround(world, victim,
                        client::SLogicBeatFly{.handle = victim.handle,
                                              .posX = from.x,
                                              .posY = from.y,
                                              .newPosX = victim.position.x,
                                              .newPosY = victim.position.y,
                                              .isDeath = isDeadly});
    // The flight is announced before the death. Whoever throws himself has no killer.
    if (isDeadly)
        world.Kill(victim, &victim == &player ? nullptr : &player);
    return "";
}

std::string DropThing(Session& session, const Command::Words& words) {
    Player& player = *session.player;
    // A missing word becomes item 0 and goes through the same lookup as a given number.
    int item = words.empty() ? 0 : ReadNumber<int>(words[0]);
    if (!client::XCfgItemMgr::SP().GetConfig(item))
        throw std::invalid_argument("which item?");
    World& world = session.world;
    // A handle with all bits set, which stands for an owner who isn't the player.
    constexpr Handle somebodyElse = ~uint32_t{0};
    double seconds = words.size() > 1 ? ReadNumber<double>(words[1]) : 0;
    // Only a time above 0 gives the thing to that other owner; otherwise it gets owner 0.
    world.LetFall(*world.FindPlace(player.place), item, player.position, seconds > 0 ? somebodyElse : 0, seconds);
    return "";
}

std::string Hurt(GameServer& server, const Command::Words& given) {
    Command::Words words = given;
    if (words.size() < 2)
        throw std::invalid_argument("whom, and by how many points?");
    auto points = ReadNumber<int64_t>(words.back());
    words.pop_back();
    World& world = WorldOf(server);
    Player& player = *LastPlayer(server).player;
    Fighter& target = FindFighter(world, player, words);
    // Only real damage goes through the world, with the player as the one who strikes. Zero and
    // below change the hit points directly.
    if (points > 0) {
        world.Hurt(player, target, {.damage = points});
    } else {
        // Subtracting a negative number adds: -500 on 800 of 1000 points makes 1300, which is cut
        // to 1000.
        target.hp = std::min(target.hp - points, target.strength.maxHp);
        target.changes |= Fighter::Hp;
    }
    return "";
}

std::string Speed(Session& session, const Command::Words& words) {
    Player& player = *session.player;
    float speed = words.empty() ? 0 : ReadNumber<float>(words[0]);
    // A missing word is 0 and fails here too, as does a value that is not a number.
    if (!(speed > 0 && speed <= 25))
        throw std::invalid_argument("how many units a second, up to 25?");
    player.runs = speed;
    player.changes |= Fighter::Pace;
    return "";
}

std::string Bots(GameServer& server, const Command::Words& words) {
    const auto& sessions = server.Part<Sessions>().All();
    // Works with nobody signed in, which is why it isn't a PlayerCommand. Otherwise the bots join
    // whoever signed in last.
    int place = sessions.empty() ? World::huntingGround : sessions.back()->player->place;
    int level = words.size() > 1 ? ReadLevel(words[1]) : 10;
    for (int i = Count(words, 0); i > 0; --i)
        WorldOf(server).AddBot(place, level);
    return "";
}

// Reaches each session whose player is in that place, however far apart they stand there.
template <class Message>
void TellPlace(GameServer& server, int place, const Message& message) {
    for (const auto& session : server.Part<Sessions>().All()) {
        if (session->player->place == place)
            session->Send(message);
    }
}

// Only clients keep to it.
std::string Wall(Session& session, const Command::Words& words) {
    const Player& player = *session.player;
    // No cells at all means that all walls of this kind go.
    if (words.empty()) {
        TellPlace(session.server, player.place, SLogicSendDelAllDynamicData());
        return "";
    }
    if (words.size() != 4)
        throw std::invalid_argument("from which cell to which?");
    auto left = ReadNumber<uint16_t>(words[0]), low = ReadNumber<uint16_t>(words[1]),
         right = ReadNumber<uint16_t>(words[2]), high = ReadNumber<uint16_t>(words[3]);
    // The corners follow each other around the rectangle as one flat run of X and Z. "10 20 12 25"
    // gives 10 20, 10 25, 12 25, 12 20. Nothing is kept here, so players who arrive later don't
    // hear of it.
    std::vector<SLogicSendOneDynamicData::Poss_t> corners{{left},  {low},  {left},  {high},
                                                          {right}, {high}, {right}, {low}};
    TellPlace(session.server, player.place, SLogicSendOneDynamicData{.Poss = corners});
    return "";
}

std::string Area(Session& session, const Command::Words& words) {
    const Player& player = *session.player;
    constexpr uint8_t safe = 1, war = 3;
    if (words.size() != 1 || (words[0] != "safe" && words[0] != "war"))
        throw std::invalid_argument("safe or war?");
    // Only those who are there now are told; the command changes nothing in the world itself.
    TellPlace(session.server, player.place,
              SLogicRegionProps{.sceneId = player.place, .areaType = words[0] == "safe" ? safe : war});
    return "";
}

// A PlayerCommand gets the session of the player it is about. A plain Command gets the server and
// finds the last player itself, because its first word already names a figure in sight.
const PlayerCommand g_go("go", "[WHO] PLACE [X Z]|X Z", "take a player elsewhere", Go);
const PlayerCommand g_spawn("spawn", "[WHO] MONSTER [COUNT]", "put monsters around a player", Spawn);
const PlayerCommand g_give("give", "[WHO] ITEM [COUNT [STRENGTH [STARS [GRADE]]]] [bound]",
                           "put things into a player's bag, as piles of their own", Give);
const PlayerCommand g_money("money", "[WHO] coins|bound-coins|yuanbao|bound-yuanbao AMOUNT",
                            "let a player have so much money", Money);
const PlayerCommand g_level("level", "[WHO] LEVEL", "give a player another level", Level);
const PlayerCommand g_kill("kill", "[WHO]", "fell whom a player fights, or himself", Kill);
const Command g_vanish("vanish", "NAME SECONDS", "hide somebody whom the player sees for a while", Vanish);
const Command g_stun("stun", "NAME SECONDS", "stun somebody whom the player sees, or himself", Stun);
const PlayerCommand g_transform("transform", "[WHO] [off]",
                                "give a player another shape with skills of its own, or his own", Transform);
const Command g_knock("knock", "NAME [deadly]", "throw somebody whom the player sees through the air", Knock);
const PlayerCommand g_drop("drop", "[WHO] ITEM [SECONDS]",
                           "let a thing fall at a player's feet; for so long it isn't his", DropThing);
const Command g_hurt("hurt", "NAME POINTS", "strike somebody whom the player sees; below 0 it heals", Hurt);
const PlayerCommand g_speed("speed", "[WHO] UNITS", "have a player run so far in a second", Speed);
const Command g_bots("bots", "COUNT [LEVEL]", "add players who wander and fight", Bots);
const PlayerCommand g_wall("wall", "[WHO] [X Z X Z]", "block the cells between two, or take all such walls away", Wall);
const PlayerCommand g_area("area", "[WHO] safe|war", "say what may be done where a player stands", Area);

} // namespace

} // namespace sandbox
