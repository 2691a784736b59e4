// What people and tests make happen in the guild of whoever signed in last, or of the player that they name.
#include <algorithm>

#include <fmt/format.h>

#include "protocol/Guild.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/guild/Guilds.h"
#include "sandbox/world/Calendar.h"

namespace sandbox {

namespace {

// Turns the words of a command into calls on Guilds, which holds the guilds and changes their
// members. Some commands act on the guild of a player's session and get it here, with an exception
// if he has none; others work on the whole server or look for a name. Made-up strangers stand in
// for other people, so that one player alone can have a full guild, applicants and rivals. Bad
// input throws, while a shortage on the way comes back as text.
Guild& GuildOf(const Session& session) {
    if (Guild* guild = session.server.Part<Guilds>().Of(session))
        return *guild;
    throw std::invalid_argument(session.player->name + " is in no guild");
}

std::string PutIntoGuild(Session& session, const Command::Words& words) {
    // Joined again, since a guild's name may hold spaces.
    std::string name = fmt::format("{}", fmt::join(words, " "));
    auto& guilds = session.server.Part<Guilds>();
    GuildMember self = guilds.Portrait(*session.player);
    // Checked before he leaves his present guild, so that a missing name costs him nothing.
    if (name.empty())
        throw std::invalid_argument("which guild?");
    if (Guild* last = guilds.Of(session))
        guilds.Leave(*last, self.id);
    // Looked up only after he has left, since his leaving may have changed which guilds there are.
    if (Guild* guild = guilds.Find(name))
        guilds.Join(*guild, self);
    else
        guilds.Found(name, self);
    return "";
}

std::string Found(GameServer& server, const Command::Words& words) {
    constexpr std::string_view which[] = {"Amber",   "Silver", "Quiet",  "Copper", "Misty", "Eastern",
                                          "Roaming", "Iron",   "Willow", "Hollow", "Merry", "Grey",
                                          "Bold",    "Little", "Late",   "Patient"};
    constexpr std::string_view what[] = {"Lanterns", "Herons",  "Oaks",     "Boars",   "Kettles",  "Anchors",
                                         "Sparrows", "Millers", "Foxes",    "Badgers", "Ferrymen", "Candles",
                                         "Wolves",   "Bells",   "Thistles", "Owls"};
    auto& guilds = server.Part<Guilds>();
    int count = ReadNumber<int>(words, 0);
    for (size_t i = 0; count > 0 && i < std::size(which) * std::size(what); ++i) {
        // The first word moves on by one more after each round of sixteen, so all 256 pairs come
        // up once. Name 0 is "Amber Lanterns" and name 16 "Silver Lanterns"; without the extra
        // step it would be "Amber Lanterns" again.
        std::string name =
            fmt::format("{} {}", which[(i + i / std::size(what)) % std::size(which)], what[i % std::size(what)]);
        // A name in use doesn't lower the count, so the command still founds as many as were asked
        // for while names last.
        if (guilds.Find(name))
            continue;
        guilds.Found(name, guilds.MakeStranger());
        --count;
    }
    return count > 0 ? "there are no more names" : "";
}

std::string LetApply(Session& session, const Command::Words& words) {
    Guild& guild = GuildOf(session);
    auto& guilds = session.server.Part<Guilds>();
    int count = ReadNumber<uint8_t>(words, 0);
    // Only those who are taken lower the count. Without a limit on tries, a guild that asks too
    // much of strangers would keep this going forever.
    for (int tries = 0; count > 0 && tries < 1000; ++tries) { // not everybody is good enough
        if (guilds.Apply(guild, guilds.MakeStranger()))
            --count;
    }
    return count > 0 ? "the guild takes nobody else" : "";
}

std::string LetJoin(Session& session, const Command::Words& words) {
    Guild& guild = GuildOf(session);
    auto& guilds = session.server.Part<Guilds>();
    // The size is read anew each time, so a guild that fills up ends the loop early, without a
    // word.
    for (int count = ReadNumber<uint8_t>(words, 0); count > 0 && guild.members.size() < Guilds::mostMembers; --count)
        guilds.Join(guild, guilds.MakeStranger());
    return "";
}

std::string SignOut(Session& session, const Command::Words& words) {
    Guild& guild = GuildOf(session);
    auto& guilds = session.server.Part<Guilds>();
    int count = ReadNumber<uint8_t>(words, 0);
    for (GuildMember& member : guild.members) {
        // The order matters: the count goes down only for members who are here. With a count of 2
        // and members here, away and here, the first and the third sign out.
        if (member.isHere && count-- > 0) {
            member.isHere = false;
            member.seen = Now();
        }
    }
    guilds.TellMembers(guild);
    return "";
}

std::string Expel(GameServer& server, const Command::Words& words) {
    std::string name = fmt::format("{}", fmt::join(words, " "));
    auto& guilds = server.Part<Guilds>();
    Guild* home = nullptr;
    uint32_t id = 0;
    for (Guild& guild : guilds.All()) {
        for (const GuildMember& member : guild.members) {
            if (member.name == name && (!home || member.IsPlayer())) { // strangers may bear a player's name
                home = &guild;
                // Only noted here. To leave changes the very list that these loops walk, so that
                // waits until they are done.
                id = member.id;
            }
        }
    }
    if (!home)
        throw std::invalid_argument(name + " is in no guild");
    guilds.Leave(*home, id, "{} was expelled.");
    return "";
}

// A PlayerCommand hands its function the session of the player who is meant, a Command the whole
// server. That decides the first parameter of the functions above.
const PlayerCommand g_guild("guild", "[WHO] NAME",
                            "put a player into a guild; he founds it if there is none of that name", PutIntoGuild);
const Command g_guilds("guilds", "COUNT", "found so many guilds", Found);
const PlayerCommand g_apply("apply", "[WHO] COUNT", "let so many apply at a player's guild", LetApply);
const PlayerCommand g_join("join", "[WHO] COUNT", "let so many join a player's guild", LetJoin);
const PlayerCommand g_away("away", "[WHO] COUNT", "let so many of a player's guild sign out", SignOut);
const Command g_expel("expel", "NAME", "send a member away from his guild", Expel);

} // namespace

} // namespace sandbox
