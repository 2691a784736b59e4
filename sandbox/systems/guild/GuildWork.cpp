// What guilds do together: their members give money, fetch their daily pay, fight the guild's boss and go to war.
#include <algorithm>

#include "protocol/Guild.h"
#include "sandbox/systems/activities/Activity.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/guild/Guilds.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/world/GameData.h"
#include "sandbox/world/Needed.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgGuild.h"
#include "tables/XCfgGuildActivity.h"
#include "tables/XCfgGuildParma.h"

namespace sandbox {

namespace {

using namespace client;

// --- Donations ---

// Rows of XCfgGuild.
enum Donation { coins = 2, yuanbao = 3, war = 4 };

// Coins are the one kind that is paid with coins, bound ones first. Yuanbao and gifts for the war
// both cost yuanbao.
bool PayMoney(Session& session, int kind, int64_t price) {
    return kind == coins ? PayBoundFirst(session, eMoneyType::mtCoin, price)
                         : Pay(session, eMoneyType::mtYuanbao, price);
}

// As many units as the day still allows. Gives how many they were.
int Donate(Session& session, Guild& guild, GuildMember& self, int kind, int count, int& today) {
    const XCfgGuild& row = Needed<XCfgGuildMgr>(kind);
    // cost() is used as the number of units allowed in a day. If it is 10 and 7 were given, a wish
    // for 5 becomes 3; at 10 nothing is left and the result is 0. A negative count ends here too.
    count = std::min(count, static_cast<int>(row.cost()) - today);
    if (count <= 0)
        return 0;
    // A unit below 1 in the table counts as 1, so that no gift is free. With a unit of 1000, 3
    // units cost 3000, multiplied in 64 bits. Nothing is counted before the money is paid.
    if (!PayMoney(session, kind, int64_t{std::max(1, row.unit())} * count)) {
        session.IsTold("You have too little money for that.");
        return 0;
    }
    // today refers to one of the counters in the player's record, which the caller picks, so each
    // kind has its own limit for the day.
    today += count;
    // What he has given and what he can spend grow alike, but only the second shrinks when he
    // takes something from the warehouse.
    self.given += count * row.rate();
    GuildRecordOf(*session.player).contribution += count * row.rate();
    guild.fund += count * row.fundRate();
    guild.experience += count * row.fundRate();
    return count;
}

const Request<CGuildDonateReq> g_donate([](Session& session, const CGuildDonateReq& request) {
    AsMember(session, [&](Guilds& guilds, Guild& guild, GuildMember& self) {
        GuildRecord& record = GuildRecordOf(*session.player);
        // Kept to see afterwards how much both gifts have added together.
        int fund = guild.fund;
        // A request carries up to two kinds of money with a count for each. The kind is matched
        // with the costType of the rows, and one that fits neither is passed over.
        for (auto [type, count] : {std::pair(request.ntype1, request.nCount), {request.ntype2, request.nCount2}}) {
            if (type == Needed<XCfgGuildMgr>(coins).costType())
                Donate(session, guild, self, coins, count, record.coinsGiven);
            else if (type == Needed<XCfgGuildMgr>(yuanbao).costType())
                Donate(session, guild, self, yuanbao, count, record.yuanbaoGiven);
        }
        // The fund stays the same when the limit of the day or his money stopped both gifts, and
        // then there is no news.
        if (guild.fund == fund)
            return;
        SendContribution(*session.player);
        guilds.Tell(guild, "{} added {} to the funds.", {self.name, std::to_string(guild.fund - fund)});
    });
});

const Request<CGuildgetOffLineTime> g_pay([](Session& session, const CGuildgetOffLineTime&) {
    AsMember(session, [&](Guilds& guilds, Guild&, GuildMember& self) {
        const XCfgGuildParma& pay = Needed<XCfgGuildParmaMgr>(5);
        GuildRecord& record = GuildRecordOf(*session.player);
        // Marks him as paid and pays only if he wasn't yet, so a second request on the same day
        // earns nothing. The answer goes out either way, to set his client right.
        if (!std::exchange(record.isPaid, true))
            Earn(session, pay.Value1()[0], pay.Value2()[0]);
        guilds.SendPay(session);
    });
});

// --- Activities ---

constexpr int guildWar = 1; // a row of XCfgGuildActivity

// Of the timed activity that goes with a row. All guilds share them.
int64_t SecondsLeft(GameServer& server, int row) {
    // A row that doesn't exist counts as an activity that isn't on, with 0 seconds left.
    const XCfgGuildActivity* activity = XCfgGuildActivityMgr::SP().GetConfig(row);
    return activity ? ActivityGoesOnFor(server, activity->activityID()) : 0;
}

// There is no place for wars yet: they come only when somebody says so.
bool IsWarAhead(Session& session) {
    // Tells the player the reason itself, so callers just stop when this is false.
    if (IsActivityAhead(session.server, Needed<XCfgGuildActivityMgr>(guildWar).activityID()))
        return true;
    session.IsTold("Guilds go to war once there is a place for it.");
    return false;
}

void SendWar(Session& session) {
    enum : uint8_t { notSignedUp, signedUp, goesOn };
    constexpr size_t longest = 50;
    GameServer& server = session.server;
    auto& guilds = server.Part<Guilds>();
    const Guild* own = guilds.Of(session);
    std::vector<const Guild*> ranked;
    for (const Guild& guild : guilds.All()) {
        // A guild is listed once it has signed up or has points. Either is enough, as members can
        // give for the war before an officer signs up.
        if (guild.warPoints > 0 || guild.isInWar)
            ranked.push_back(&guild);
    }
    // Most points first. Being stable, the sort leaves guilds with equal points in the order of
    // the book, so their places don't jump between two requests.
    std::ranges::stable_sort(ranked, std::greater<>(), &Guild::warPoints);
    std::vector<SGuildSendGuildWarDonationRank::ranks_t> ranks;
    for (const Guild* guild : ranked)
        ranks.push_back({.rank = static_cast<int16_t>(ranks.size() + 1),
                         .guildName = guild->name,
                         .nDonation = static_cast<uint32_t>(guild->warPoints),
                         .isApply = guild->isInWar});
    // Looked up among all that are ranked, before the list is cut to 50, so a guild in place 63
    // still learns its place. Without a guild, or when it isn't listed, the place is 0.
    auto place = std::ranges::find(ranked, own);
    bool isOn = SecondsLeft(server, guildWar) > 0;
    // Whoever hasn't signed up sees that state even while the war is on. Those who have see either
    // that they wait or that it goes on.
    uint8_t state = !own || !own->isInWar ? notSignedUp : isOn ? goesOn : signedUp;
    ranks.resize(std::min(ranks.size(), longest));
    session.Send(SGuildSendGuildWarDonationRank{
        .ranks = ranks,
        .myRank = static_cast<int16_t>(place == ranked.end() ? 0 : place - ranked.begin() + 1),
        .donation = own ? static_cast<uint32_t>(own->warPoints) : 0,
        .state = state});
}

void TellWar(const Guilds& guilds, const Guild& guild) {
    guilds.ForPlayers(guild, SendWar);
}

const Request<CGuildGetGuildWarDonationRank> g_warRanks([](Session& session, const CGuildGetGuildWarDonationRank&) {
    SendWar(session);
});

const Request<CGuildApplyGuildWar> g_signUp([](Session& session, const CGuildApplyGuildWar&) {
    AsOfficer(session, [&](Guilds& guilds, Guild& guild, const GuildMember&) {
        if (!IsWarAhead(session))
            return;
        // News only for the first sign-up. Later ones change nothing, but the players still get
        // the ranking again.
        if (!std::exchange(guild.isInWar, true))
            guilds.Tell(guild, "The guild goes to war.");
        TellWar(guilds, guild);
    });
});

const Request<CGuildGuildWarDonation> g_giveForWar([](Session& session, const CGuildGuildWarDonation& request) {
    AsMember(session, [&](Guilds& guilds, Guild& guild, GuildMember& self) {
        if (!IsWarAhead(session))
            return;
        GuildRecord& record = GuildRecordOf(*session.player);
        // The count that was really given, which may be less than asked for. It is 0 if the limit
        // of the day or the money stopped it.
        int count = Donate(session, guild, self, war, request.donation, record.warGiven);
        if (count == 0)
            return;
        // One point for each unit, whatever the rates in the table are. Donate has already raised
        // the fund and the experience.
        guild.warPoints += count;
        SendContribution(*session.player);
        guilds.Tell(guild, "{} gave {} yuanbao for the war.", {self.name, std::to_string(count)});
        TellWar(guilds, guild);
    });
});

const Request<CGuildGetActivityItemLeftTimeReq> g_left([](Session& session, const CGuildGetActivityItemLeftTimeReq&) {
    std::vector<SGuildGetActivityItemLeftTimeResp::data_t> times;
    // Only activities that are on now are listed, so the list may be empty. SecondsLeft takes the
    // row's index, while the client is told the activityID.
    for (const XCfgGuildActivity& row : XCfgGuildActivityMgr::SP().Rows()) {
        if (int64_t left = SecondsLeft(session.server, row.index()); left > 0)
            times.push_back({.id = row.activityID(), .leftTime = static_cast<uint32_t>(left)});
    }
    session.Send(SGuildGetActivityItemLeftTimeResp{.data = times});
});

void EnterActivity(Session& session, int index) {
    AsMember(session, [&](Guilds&, const Guild& guild, const GuildMember&) {
        const XCfgGuildActivity* row = XCfgGuildActivityMgr::SP().GetConfig(index);
        // The checks run from the general to the special, and the first that fails gives the
        // player his reason. An unknown row is answered like an activity that hasn't begun, before
        // anything is read from it.
        if (!row || SecondsLeft(session.server, index) == 0)
            return session.IsTold("That hasn't begun.");
        if (index == guildWar && !guild.isInWar)
            return session.IsTold("Your guild hasn't signed up for the war.");
        // Asked before the message about the war goes out, so that a client isn't told to enter a
        // scene that it can't reach.
        if (!GameData::IsBuilt(row->sceneId()))
            return session.IsTold("The way there is closed.");
        constexpr engine::Vector2 middle(64, 64);
        if (index == guildWar)
            session.Send(SGuildSendEnterGuildWar{});
        session.world.Send(*session.player, row->sceneId(), middle);
    });
}

const Request<CGuildEnterGuildActivity> g_enter([](Session& session, const CGuildEnterGuildActivity& request) {
    EnterActivity(session, request.activityId);
});
const Request<CGuildRequestEnterGuildWar> g_enterWar([](Session& session, const CGuildRequestEnterGuildWar&) {
    EnterActivity(session, guildWar);
});

template <class Message>
void TellAllGuilds(Guilds& guilds, const Message& message) {
    for (const Guild& guild : guilds.All())
        guilds.SendAll(guild, message);
}

// Remembers between steps whether the war was on, so that g_war acts only when that changes. It
// starts as false, so a war that is already on is announced at the first step that finds it.
struct War {
    explicit War(GameServer&) {}
    bool isOn = false;
};

const EachStep g_war([](GameServer& server) {
    // Without sessions the war counts as not on.
    bool isOn = server.FindPart<Sessions>() && SecondsLeft(server, guildWar) > 0;
    // Stores the new state and compares it with the old one; most steps end here.
    if (std::exchange(server.Part<War>().isOn, isOn) == isOn)
        return;
    auto& guilds = server.Part<Guilds>();
    if (isOn)
        return TellAllGuilds(guilds, SGuildSendGuildWarStart{});
    // Signing up and points hold for one war. With both cleared, SendWar lists no guild until one
    // signs up or gives again.
    for (Guild& guild : guilds.All()) {
        guild.isInWar = false;
        guild.warPoints = 0;
    }
    TellAllGuilds(guilds, SGuildSendGuildWarEnd{});
});

// --- What people and tests make happen ---

std::string ChallengeBoss(Session& session, const Command::Words& words) {
    auto& guilds = session.server.Part<Guilds>();
    Guild* guild = guilds.Of(session);
    // The pointer is needed below, so a player without a guild ends the command with a reason.
    if (!guild)
        throw std::invalid_argument(session.player->name + " is in no guild");
    // Checked before anything changes: words[0] is read only once it is known that there is
    // exactly one word.
    if (words != Command::Words{"on"} && words != Command::Words{"off"})
        throw std::invalid_argument("on or off?");
    guild->isBossFought = words[0] == "on";
    // Tells the players on every call, even if the boss was in that state already.
    guilds.TellBoss(*guild);
    return "";
}

const PlayerCommand g_boss("guildboss", "[WHO] on|off", "let a player's guild fight its boss", ChallengeBoss);

} // namespace

} // namespace sandbox
