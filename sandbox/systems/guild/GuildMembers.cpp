// What members may do with one another, and how they part.
#include <algorithm>

#include "engine/base/Unicode.h"
#include "protocol/Guild.h"
#include "sandbox/systems/guild/Guilds.h"
#include "sandbox/world/Needed.h"
#include "tables/XCfgGuild.h"

namespace sandbox {

namespace {

using namespace client;

// Changes who holds which position, lets members go or be removed, and sets what the guild says to
// its own and to others. Handlers run inside AsMember or AsOfficer, which give them the guild and
// the asker's own entry in it. Positions compare as numbers, and appointing or removing works only
// on those below oneself. Changes are made in the guild first and then told to those concerned. A
// removal is also noted in the player's record, where it waits until he can be told.
constexpr size_t longestNotice = 200;      // in UTF-16 units
constexpr size_t longestDeclaration = 100; // in bytes, since those of 255 guilds travel in one message

const Request<CGuildGuildInfoReq> g_info([](Session& session, const CGuildGuildInfoReq&) {
    session.server.Part<Guilds>().SendInfo(session);
});
const Request<CGuildMemberListReq> g_members([](Session& session, const CGuildMemberListReq&) {
    session.server.Part<Guilds>().SendMembers(session);
});

// --- Positions ---

std::string_view NewsOf(Position position) {
    return position == Position::Deputy    ? "{} is a deputy now."
           : position == Position::Captain ? "{} is a captain now."
                                           : "{} is a member like others now.";
}

std::string_view WordsTo(Position position) {
    return position == Position::Deputy    ? "You are a deputy of your guild now."
           : position == Position::Captain ? "You are a captain of your guild now."
           : position == Position::Leader  ? "You lead your guild now."
                                           : "You are a member of your guild like others now.";
}
void TellPosition(const Guilds& guilds, const GuildMember& member) {
    // Somebody who isn't here has no session and hears nothing now.
    if (Session* his = guilds.SessionOf(member.id))
        his->IsTold(WordsTo(static_cast<Position>(member.position)));
}

// How many a guild may have.
size_t MostOf(Position position) {
    // Common members are limited only by the size of the guild, so numbers don't stop anybody from
    // being put back among them.
    const XCfgGuild& row = Needed<XCfgGuildMgr>(1);
    return static_cast<size_t>(position == Position::Deputy    ? row.MaxSecLeader()
                               : position == Position::Captain ? row.eliteCount()
                                                               : static_cast<int>(Guilds::mostMembers));
}

const Request<CGuildChangeMemberGuildPos> g_appoint([](Session& session, const CGuildChangeMemberGuildPos& request) {
    AsOfficer(session, [&](Guilds& guilds, Guild& guild, const GuildMember& self) {
        // Leader is missing on purpose: that position moves only by handing over. The list also
        // stops numbers from the client that are no position at all, since the cast lets them
        // through.
        constexpr Position given[] = {Position::Common, Position::Captain, Position::Deputy};
        auto position = static_cast<Position>(request.destPos);
        GuildMember* member = guild.Find(request.roleID);
        if (!member)
            return;
        // Settled before the limit below, where he would be counted against himself.
        if (member->Is(position))
            return session.IsTold("{} has that position already.", {member->name});
        // Both must be lower than one's own. So a deputy can neither change another deputy nor
        // make one, and nobody can change himself.
        if (std::ranges::find(given, position) == std::end(given) || member->position >= self.position ||
            request.destPos >= self.position)
            return session.IsTold("You can't give away that position.");
        // He isn't among those counted yet, so there must be room for one more.
        if (static_cast<size_t>(guild.CountOf(position)) >= MostOf(position))
            return session.IsTold("The guild has enough of them.");
        member->position = request.destPos;
        TellPosition(guilds, *member);
        guilds.Tell(guild, NewsOf(position), {member->name});
        guilds.TellMembers(guild);
        guilds.TellApplicants(guild);
    });
});

const Request<CGuildLeaderChangeReq> g_handOver([](Session& session, const CGuildLeaderChangeReq& request) {
    AsOfficer(session, [&](Guilds& guilds, Guild& guild, GuildMember& self) {
        GuildMember* heir = guild.Find(request.actorId);
        if (!self.Is(Position::Leader))
            return session.IsTold("Only the leader can do that.");
        if (!heir || heir == &self)
            return;
        // A swap keeps the number of leaders and of all other positions as it was, so no limit
        // needs a look. If the heir was a captain, the old leader is one now.
        std::swap(self.position, heir->position);
        TellPosition(guilds, *heir);
        guilds.SendAll(guild, SGuildLeaderChange{.id = guild.number, .actorId = heir->id});
        guilds.Tell(guild, "{} handed the guild over to {}.", {self.name, heir->name});
        guilds.TellMembers(guild);
        guilds.TellApplicants(guild);
    });
});

// --- Parting ---

const Request<CGuildLeaveGuild> g_leave([](Session& session, const CGuildLeaveGuild&) {
    AsMember(session, [&](Guilds& guilds, Guild& guild, const GuildMember& self) {
        // A leader may go only if he is the last one; otherwise the others would be left without a
        // leader.
        if (!self.Is(Position::Leader) || guild.members.size() == 1)
            return guilds.Leave(guild, self.id);
        session.IsTold("Hand the guild over first.");
        session.Send(SGuildLeaveGuild{});
    });
});

// At once, or when he next comes.
void TellOfRemoval(World&, Player& player) {
    // Reading the note also clears it, so he is told once, whichever of the three callers comes
    // first.
    if (std::string by = std::exchange(GuildRecordOf(player).removedBy, {}); !by.empty())
        Session::Of(player)->IsTold("{} removed you from the guild.", {by});
}
const Joins g_joined(when::joined, TellOfRemoval);
const Joins g_returned(when::returned, TellOfRemoval);

const Request<CGuildDeleteMember> g_remove([](Session& session, const CGuildDeleteMember& request) {
    AsOfficer(session, [&](Guilds& guilds, Guild& guild, const GuildMember& self) {
        const GuildMember* member = guild.Find(request.roleID);
        if (!member)
            return;
        if (member->position >= self.position)
            return session.IsTold("You can't remove somebody of that position.");
        // A copy, because the entry that the pointer leads to goes away with the leaving, and the
        // id is needed after that.
        GuildMember gone = *member;
        // Written whether he is here or not. Strangers never sign in to read it, so they get none.
        if (gone.IsPlayer())
            session.server.state.Of<GuildRecord>(gone.id).removedBy = self.name;
        guilds.Leave(guild, gone.id, "{} was removed by {}.", self.name);
        // If he is here, he hears of it now and the note is cleared; if not, it stays for his next
        // visit.
        if (Session* his = guilds.SessionOf(gone.id))
            TellOfRemoval(his->world, *his->player);
    });
});

// --- What the guild says ---

const Request<CGuildChangeGuildMemo> g_notice([](Session& session, const CGuildChangeGuildMemo& request) {
    AsOfficer(session, [&](Guilds& guilds, Guild& guild, const GuildMember&) {
        enum { toMembers = 1, toOthers = 2 };
        // The two limits measure differently. Forty characters of three bytes each are 40 units
        // and fit into a notice, but they are 120 bytes and too long for a declaration.
        if (request.type == toMembers && engine::Utf16Length(request.content) <= longestNotice)
            guild.notice = request.content;
        else if (request.type == toOthers && request.content.size() <= longestDeclaration)
            guild.declaration = request.content;
        else
            return session.IsTold("That is too long.");
        guilds.Tell(guild);
    });
});

} // namespace

} // namespace sandbox
