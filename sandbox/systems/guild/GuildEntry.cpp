// How one gets into a guild: founds one, or finds one and asks its officers.
#include <algorithm>

#include <fmt/format.h>

#include "protocol/Guild.h"
#include "sandbox/systems/guild/Guilds.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/login/Accounts.h"
#include "sandbox/world/Needed.h"
#include "tables/XCfgGuildParma.h"

namespace sandbox {

namespace {

using namespace client;

// Takes a player from having no guild to being in one, by founding it or by applying, and lets
// officers decide about those who apply. Guilds keeps the guilds and does the joining; the
// handlers here check, charge and answer. A player goes in as a portrait, a GuildMember made from
// him, which waits among the guild's applicants until an officer lets him join or turns him down.
// Whatever takes an officer runs inside AsOfficer, which hands over the guild.
constexpr size_t longestName = 16;  // in UTF-16 units
constexpr size_t longestList = 255; // messages count them in one byte
// A power of 1234 travels as 12340 and is seen as 1234.
constexpr uint32_t shownPower = 10; // clients show a tenth of it

Guilds& GuildsOf(const Session& session) {
    return session.server.Part<Guilds>();
}

// --- Founding ---

enum class FoundingError : uint8_t { None, InGuild, NameNotAllowed, NameTaken, TooPoor };

// Kinds of money, and of items above them.
bool Has(const Session& session, int kind, int count) {
    const Character& kept = session.player->Kept();
    const int64_t* purse = session.player->Kept().Money(kind);
    // No purse means that the kind isn't money, so it is counted among his items.
    return purse ? *purse >= count : kept.CountOf(kind) >= count;
}

bool PayFounding(Session& session) {
    const XCfgGuildParma& price = Needed<XCfgGuildParmaMgr>(1);
    // Everything is checked before anything is taken, so that a lack of the last thing doesn't
    // cost him the first.
    for (size_t i = 0; i < price.Value1().size(); ++i) {
        if (!Has(session, price.Value1()[i], price.Value2()[i]))
            return false;
    }
    for (size_t i = 0; i < price.Value1().size(); ++i) {
        // The amounts have been checked above, so a kind that Pay doesn't take is treated as an
        // item and spent as one.
        if (!Pay(session, price.Value1()[i], price.Value2()[i]))
            SpendKind(session, price.Value1()[i], price.Value2()[i]);
    }
    return true;
}

FoundingError Found(Session& session, std::string_view name) {
    Guilds& guilds = GuildsOf(session);
    if (guilds.Of(session))
        return FoundingError::InGuild;
    if (!IsAllowedName(name, longestName))
        return FoundingError::NameNotAllowed;
    if (std::ranges::any_of(guilds.All(), [name](const Guild& guild) { return IsSameName(guild.name, name); }))
        return FoundingError::NameTaken;
    // Comes last, since it takes the price at once: each refusal above must leave him what he has.
    if (!PayFounding(session))
        return FoundingError::TooPoor;
    guilds.Found(name, guilds.Portrait(*session.player));
    return FoundingError::None;
}

const Request<CGuildCreateGuild> g_found([](Session& session, const CGuildCreateGuild& request) {
    constexpr std::string_view reasons[] = {"", "You are in a guild already.", "No guild can have that name.",
                                            "There is a guild by that name.", "You lack some of what a guild costs."};
    // The error is both the code in the answer and the index of its text: TooPoor is 4, the fifth
    // text. The enum and the texts must keep the same order.
    auto error = static_cast<uint8_t>(Found(session, request.name));
    if (error != 0)
        session.IsTold(reasons[error]);
    session.Send(SGuildCreateGuildResp{.errCode = error, .id = static_cast<int32_t>(session.player->Kept().guildId)});
});

// --- The list ---

// The mightiest first.
void SendList(Session& session, std::string_view keyword, uint16_t page, uint16_t count) {
    std::vector<Guild*> found;
    for (Guild& guild : GuildsOf(session).All()) {
        // Letters are compared one by one in the way of whole names, so a search treats as equal
        // what founding treats as equal.
        auto isSame = [](char a, char b) { return IsSameName({&a, 1}, {&b, 1}); };
        // A search for nothing finds an empty range, just like one that fails, so an empty keyword
        // has to be let through on its own. The full list depends on that.
        if (!std::ranges::search(guild.name, keyword, isSame).empty() || keyword.empty())
            found.push_back(&guild);
    }
    // Stable, so that guilds of equal power keep their order from one page to the next.
    std::ranges::stable_sort(found, std::greater<>(), &Guild::Power);
    // At least 1, since the number of pages is divided by it. Pages count from 0: page 2 of 10
    // begins at 20, and of 25 guilds it shows the last five. A page beyond the end begins at the
    // end and stays empty.
    size_t size = std::clamp<size_t>(count, 1, longestList), first = std::min(found.size(), page * size);
    std::vector<SGuildGetGuildListResp::guildInfo_t> shown;
    std::vector<std::string> declarations; // that the message only points to
    // Needed, not just faster: each entry shown points into one of these strings, and a vector
    // that grows would move them away. No more than this many are added.
    declarations.reserve(size);
    for (size_t i = first; i < std::min(found.size(), first + size); ++i) {
        const Guild& guild = *found[i];
        const GuildMember& leader = guild.Leader();
        bool hasApplied =
            std::ranges::count(guild.applicants, static_cast<uint32_t>(session.player->id), &GuildMember::id) > 0;
        shown.push_back({.guildID = guild.number,
                         .rank = static_cast<uint32_t>(guild.rank),
                         .memeberNum = static_cast<int32_t>(guild.members.size()),
                         .maxMemeberNum = Guilds::mostMembers,
                         .guildName = guild.name,
                         .leaderName = leader.name,
                         .guildLevel = guild.Level(),
                         .outNotice = declarations.emplace_back(session.Translated(guild.declaration)),
                         .joinNeedLevel = guild.neededLevel,
                         .joinNeedPower = guild.neededPower,
                         .fightPower = static_cast<uint32_t>(guild.Power()) * shownPower,
                         .vip = static_cast<uint8_t>(leader.vip),
                         .touXian = leader.rank,
                         .applyState = hasApplied});
    }
    // The number is that of all guilds found, not of those on the page. The sum rounds up: 25
    // guilds at 10 a page give 34 / 10, so 3 pages.
    session.Send(SGuildGetGuildListResp{.num = static_cast<uint16_t>(found.size()),
                                        .curPage = page,
                                        .totalPage = static_cast<uint16_t>((found.size() + size - 1) / size),
                                        .guildInfo = shown});
}

const Request<CGuildGetGuildList> g_list([](Session& session, const CGuildGetGuildList& request) {
    SendList(session, "", request.curPage, request.showNum);
});
const Request<CGuildGuildSearch> g_search([](Session& session, const CGuildGuildSearch& request) {
    SendList(session, request.keyword, request.curPage, request.maxNum);
});

// --- Applying ---

const Request<CGuildJoinGuildApply> g_apply([](Session& session, const CGuildJoinGuildApply& request) {
    Guilds& guilds = GuildsOf(session);
    Guild* guild = guilds.Find(request.guildID);
    // Asked first, so that a member is never put among the applicants of another guild. A guild
    // that is gone and one that refuses him get the same words.
    if (guilds.Of(session))
        session.IsTold("You are in a guild already.");
    else if (!guild || !guilds.Apply(*guild, guilds.Portrait(*session.player)))
        session.IsTold("That guild doesn't take you yet.");
});

const Request<CGuildOneKeyApply> g_applyToAll([](Session& session, const CGuildOneKeyApply&) {
    Guilds& guilds = GuildsOf(session);
    // One portrait serves for all of them. Guilds that refuse him are passed over without a word.
    GuildMember self = guilds.Portrait(*session.player);
    for (Guild& guild : guilds.All()) {
        if (!guilds.Of(session)) // the first may take him at once
            guilds.Apply(guild, self);
    }
});

const Request<CGuildShowUserJoinGuildApply> g_applicants([](Session& session, const CGuildShowUserJoinGuildApply&) {
    GuildsOf(session).SendApplicants(session);
});

// --- Answering them ---

void Accept(Session& session, Guilds& guilds, Guild& guild, const GuildMember& applicant) {
    // Join gets a copy, since the applicant may be an entry of the guild's own list, which can
    // change while he joins. If the guild is full, he isn't taken off the list here.
    if (guild.members.size() < Guilds::mostMembers)
        guilds.Join(guild, GuildMember(applicant));
    else
        session.IsTold("The guild is full.");
}

const Request<CGuildJoinGuildCheckResult> g_answer([](Session& session, const CGuildJoinGuildCheckResult& request) {
    AsOfficer(session, [&](Guilds& guilds, Guild& guild, GuildMember&) {
        // Looked up anew, because the officer may be answering from a list that is out of date.
        auto applicant = std::ranges::find(guild.applicants, request.id, &GuildMember::id);
        if (applicant == guild.applicants.end())
            session.IsTold("Somebody else has answered, or the applicant found another guild.");
        else if (request.result == 1)
            Accept(session, guilds, guild, *applicant);
        else
            guild.applicants.erase(applicant);
        // Sent whatever came of it, so that an outdated list is put right too.
        guilds.TellApplicants(guild);
    });
});

const Request<CGuildOneKeyCheckReq> g_answerAll([](Session& session, const CGuildOneKeyCheckReq& request) {
    AsOfficer(session, [&](Guilds& guilds, Guild& guild, GuildMember&) {
        if (request.flag == 1) {
            // Walks a copy, since letting one in may take him off the real list in the middle of
            // the loop. With two places left and five applicants, the first two join and the
            // officer reads three times that the guild is full.
            for (const GuildMember& applicant : std::vector<GuildMember>(guild.applicants))
                Accept(session, guilds, guild, applicant);
        } else {
            guild.applicants.clear();
        }
        guilds.TellApplicants(guild);
    });
});

const Request<CGuildSetAutoJoinGuildReq> g_takeAll([](Session& session, const CGuildSetAutoJoinGuildReq& request) {
    AsOfficer(session, [&](Guilds& guilds, Guild& guild, GuildMember&) {
        // Any number but 1 turns it off.
        guild.takesAll = request.autoJoinGuild == 1;
        guilds.SendAll(guild, SGuildAutoJoinGuildResp{.autoJoinGuild = guild.takesAll});
    });
});

const Request<CGuildSetJoinGuildCondition> g_conditions([](Session& session,
                                                           const CGuildSetJoinGuildCondition& request) {
    AsOfficer(session, [&](Guilds& guilds, Guild& guild, GuildMember&) {
        // A demand below 0 is kept as 0, which asks for nothing.
        guild.neededLevel = std::max(0, request.level);
        guild.neededPower = std::max(0, request.fightPower);
        guilds.Tell(guild);
    });
});

} // namespace

} // namespace sandbox
