/*
 * Keeps a server's guilds and tells clients what happens in them. The guilds lie in one GuildBook
 * in the server's state. Join and Leave change who belongs to them, and use Wear to keep each
 * player's Character in step with the list of members. Apply lets somebody in at once or has him
 * wait; in guilds that strangers lead, Answer lets him in later. Step drives what happens by
 * itself, and the hooks at the end greet players who join or return. References to guilds and
 * members point into vectors, so they end when those grow or shrink.
 */
#include "sandbox/systems/guild/Guilds.h"

#include <algorithm>
#include <numeric>
#include <utility>

#include <fmt/format.h>

#include "engine/base/Clock.h"
#include "protocol/Guild.h"
#include "protocol/Logic.h"
#include "sandbox/world/Calendar.h"
#include "sandbox/world/Needed.h"
#include "tables/XCfgGuild.h"

namespace sandbox {

using namespace client;

namespace {

constexpr size_t mostNews = 50;

struct GuildBook {
    std::vector<Guild> all;
    // The last ones handed out. They count up, so the number of a guild that has ended isn't given
    // to a new one.
    uint32_t lastNumber = 0, lastStranger = GuildMember::firstStranger;
    static void Describe(engine::ClassBuilder<GuildBook>& self);
};
DESCRIBE(GuildBook) {
    FIELD(all);
    FIELD(lastNumber);
    FIELD(lastStranger);
}

// A guild ends with its last member, so each has a leader.
const State::Sound<GuildBook> g_sound([](const GuildBook& book) {
    return std::ranges::none_of(book.all, [](const Guild& guild) { return guild.members.empty(); });
});

// The same number gives the same name. Stranger 0x20000001 has the remainders 13 and 7 and is
// called Norora. Names repeat after 20 * 11 = 220 numbers.
std::string NameOf(uint32_t stranger) {
    constexpr std::string_view beginnings[] = {"Al",  "Bryn", "Cor", "Dell", "Ed", "Fen", "Gar", "Hol", "Is",  "Jon",
                                               "Kel", "Lin",  "Mer", "Nor",  "Os", "Per", "Ros", "Sal", "Tam", "Wil"};
    constexpr std::string_view ends[] = {"wyn", "a", "ric", "mund", "dis", "eth", "bert", "ora", "is", "ward", "en"};
    // Neither number divides the other, so that neighbours differ in both halves.
    return fmt::format("{}{}", beginnings[stranger % std::size(beginnings)], ends[stranger % std::size(ends)]);
}

void TellOfApplicant(Session& officer, const GuildMember& applicant) {
    officer.Send(SGuildActorApplyJoinGuildMsg{
        .name = applicant.name, .handle = MakeHandle(Kind::Player, applicant.id), .id = applicant.id});
}

void SendNews(Session& session, const Guild& guild) {
    std::vector<std::string> times, texts; // that the message only points to
    for (const GuildNews& news : guild.news) {
        times.push_back(DateAndTime(news.time));
        texts.push_back(session.Translated(news.text, news.values));
    }
    std::vector<SGuildEventLogResp::logData_t> lines;
    // A second loop, once all strings are in place: while the vectors still grow, their strings
    // may move, and lines that point to them would be left behind.
    for (size_t i = 0; i < times.size(); ++i)
        lines.push_back({.desc = texts[i], .ntime = times[i]});
    session.Send(SGuildEventLogResp{.logData = lines});
}

} // namespace

// --- Which there are ---

Guilds::Guilds(GameServer& server) : m_server(server), m_today(Today()) {
    constexpr size_t sizes[std::size(firstGuilds)] = {23, 12, 7};
    // A book that has ever numbered a guild is kept as it is, so the first guilds aren't founded a
    // second time, even if they have ended since.
    if (m_server.state.Of<GuildBook>().lastNumber > 0)
        return;
    for (size_t i = 0; i < std::size(firstGuilds); ++i) {
        Guild& guild = Found(firstGuilds[i], MakeStranger());
        guild.rank = static_cast<int>(i) + 1;
        guild.notice = "Be kind to newcomers. Leave the boars some boars.";
        guild.declaration = "Everybody is welcome.";
        // Found has already put the leader in at index 0, so the guild of 23 gets 22 more. The
        // positions below need at least four members, which the smallest size, 7, allows.
        while (guild.members.size() < sizes[i])
            guild.members.push_back(MakeStranger());
        guild.members[1].position = static_cast<int>(Position::Deputy);
        guild.members[2].position = guild.members[3].position = static_cast<int>(Position::Captain);
    }
}

std::vector<Guild>& Guilds::All() {
    return m_server.state.Of<GuildBook>().all;
}

// Without a guild the number is 0. Found counts from 1, so no guild is found for it.
Guild* Guilds::Of(const Session& session) {
    return Find(session.player->Kept().guildId);
}

GuildMember* Guilds::SelfOf(const Session& session) {
    Guild* guild = Of(session);
    return guild ? guild->Find(static_cast<uint32_t>(session.player->id)) : nullptr;
}

Guild* Guilds::Find(uint32_t number) {
    auto found = std::ranges::find(All(), number, &Guild::number);
    return found == All().end() ? nullptr : &*found;
}

Guild* Guilds::Find(std::string_view name) {
    auto found = std::ranges::find(All(), name, &Guild::name);
    return found == All().end() ? nullptr : &*found;
}

// Strength and level come from the player as he is now, the rest from what is kept of him.
// Position and contribution stay at their defaults, since they are for the guild to set.
GuildMember Guilds::Portrait(const Player& player) const {
    const Character& kept = player.Kept();
    return {.id = static_cast<uint32_t>(player.id),
            .name = kept.name,
            .vocation = kept.vocation,
            .level = player.level,
            .power = static_cast<int>(player.strength.Power()),
            .vip = kept.vip,
            .rank = kept.rank,
            .seen = Now()};
}

// All is worked out from the number, so strangers differ without chance. Levels run from 15 to 54,
// and the time last seen goes back up to two days in thirds of a day. For 0x20000001 the level is
// 15 + 31 = 46 and the power 46 * 60 + 23 = 2783. The products may wrap, which unsigned numbers
// allow.
GuildMember Guilds::MakeStranger() {
    uint32_t id = ++m_server.state.Of<GuildBook>().lastStranger;
    int level = 15 + static_cast<int>(id * 7 % 40);
    return {.id = id,
            .name = NameOf(id),
            .vocation = static_cast<int>(id % 3) + 1,
            .level = level,
            .power = level * 60 + static_cast<int>(id * 13 % 50),
            .rank = static_cast<int>(id % 4),
            .seen = Now() - static_cast<int64_t>(id % 7) * secondsOfDay / 3,
            .isHere = id % 3 != 0};
}

// Null for strangers, for players who aren't connected and for sessions without a visitor, so
// callers must check.
Session* Guilds::SessionOf(uint32_t id) const {
    Sessions* sessions = id < GuildMember::firstStranger ? m_server.FindPart<Sessions>() : nullptr;
    Session* session = sessions ? sessions->Find(id) : nullptr;
    return session && session->visitor ? session : nullptr;
}

// --- Who belongs to them ---

void Guilds::Wear(uint32_t id, const Guild* guild) {
    if (id >= GuildMember::firstStranger)
        return;
    Character& kept = m_server.state.Of<Character>(id);
    kept.guild = guild ? guild->name : "";
    kept.guildId = guild ? guild->number : 0;
    Sessions* sessions = m_server.FindPart<Sessions>();
    if (Session* session = sessions ? sessions->Find(id) : nullptr) {
        Player& player = *session->player;
        player.changes |= Fighter::Looks;
        // Also when he has none any more, else clients would keep the last one.
        Session::SendAround(sessions->world, player,
                            SLogicEntityName{.handle = player.handle, .name = player.name + "\\\\" + kept.guild});
    }
}

// The result points into the list of all guilds and holds until the next one is founded or one
// ends. Adding the guild and its leader in one go means that none is left without members.
Guild& Guilds::Found(std::string_view name, const GuildMember& leader) {
    Guild guild{.number = ++m_server.state.Of<GuildBook>().lastNumber,
                .name = std::string(name),
                .founder = leader.name,
                .fund = Needed<XCfgGuildMgr>(1).initialFund()};
    Guild& founded = All().emplace_back(std::move(guild));
    Join(founded, leader, Position::Leader);
    return founded;
}

// True if he is in or his application waits, also when it did already. False if the guild is full,
// he falls short of its conditions or too many wait.
bool Guilds::Apply(Guild& guild, GuildMember applicant) {
    if (guild.members.size() >= mostMembers || applicant.level < guild.neededLevel ||
        applicant.power < guild.neededPower)
        return false;
    if (guild.takesAll) {
        Join(guild, std::move(applicant));
        return true;
    }
    if (std::ranges::count(guild.applicants, applicant.id, &GuildMember::id) > 0)
        return true;
    if (guild.applicants.size() >= mostApplicants)
        return false;
    // From here on seen is the time of the application, by which Answer measures how long he has
    // waited.
    applicant.seen = Now();
    guild.applicants.push_back(applicant);
    for (GuildMember& member : guild.members) {
        if (!member.IsOfficer())
            continue;
        // Officers who are there hear of it at once. For the others hasMissed keeps it until
        // SendApplicants next runs for them.
        if (Session* officer = SessionOf(member.id))
            TellOfApplicant(*officer, applicant);
        else
            member.hasMissed = true;
    }
    return true;
}

// Goes through all guilds, since he may have applied to several. Only those whose list has become
// shorter are told.
void Guilds::StrikeOff(uint32_t applicant) {
    for (Guild& guild : All()) {
        if (std::erase_if(guild.applicants, [applicant](const GuildMember& one) { return one.id == applicant; }) > 0)
            TellApplicants(guild);
    }
}

// Doesn't ask whether there is room or whether he is in a guild already; callers see to that. The
// newcomer is a copy, because StrikeOff removes the applicant it may have come from.
void Guilds::Join(Guild& guild, GuildMember newcomer, Position position) {
    constexpr uint8_t joined = 1;
    StrikeOff(newcomer.id);
    newcomer.position = static_cast<int>(position);
    guild.members.push_back(newcomer);
    Wear(newcomer.id, &guild);
    Session* session = SessionOf(newcomer.id);
    bool isFounder = position == Position::Leader;
    // A founder is spared the messages about joining. There is nobody else in the guild yet to
    // hear of him.
    if (session && !isFounder)
        session->Send(SGuildGuildGroupMsgResp{.id = newcomer.id, .name = newcomer.name});
    if (!isFounder)
        SendAll(guild, SGuildAddOrDelMemInfoResp{.type = joined,
                                                 .id = newcomer.id,
                                                 .name = newcomer.name,
                                                 .level = newcomer.level,
                                                 .job = static_cast<uint8_t>(newcomer.vocation),
                                                 .fightPower = newcomer.power});
    Tell(guild, isFounder ? "{} founded the guild." : "{} joined.", {newcomer.name});
    // Last, as Welcome looks him up among the members and needs the guildId that Wear has written.
    if (session)
        Welcome(*session);
}

void Guilds::Leave(Guild& guild, uint32_t id, std::string_view text, std::string by) {
    constexpr uint8_t left = 2;
    GuildMember* member = guild.Find(id);
    if (!member)
        return;
    // Copied, since the erase ends the pointer, and his name and position are still needed.
    GuildMember gone = *member;
    guild.members.erase(guild.members.begin() + (member - guild.members.data()));
    Wear(id, nullptr);
    if (Session* session = SessionOf(id))
        session->Send(SGuildLeaveGuild{.result = 1});
    // With its last member the guild goes too. The reference points to nothing of its own after
    // that, so the function has to end here.
    if (guild.members.empty()) {
        std::erase_if(All(), [&guild](const Guild& one) { return &one == &guild; });
        return;
    }
    if (gone.Is(Position::Leader)) { // only commands take one away
        // The highest position follows, so a deputy comes before a captain. Among equals it is the
        // one who stands first in the list.
        std::ranges::max_element(guild.members, {}, &GuildMember::position)->position =
            static_cast<int>(Position::Leader);
        // The new leader may have been no officer before, and then had no applicants to see.
        TellApplicants(guild);
    }
    SendAll(guild, SGuildAddOrDelMemInfoResp{.type = left, .id = id, .name = gone.name});
    Tell(guild, text, {gone.name, std::move(by)});
}

// --- What clients are told ---

// Clients ask for the rest by themselves, but for the members only when somebody joins or leaves.
void Guilds::Tell(Guild& guild, std::string_view text, std::vector<std::string> values) {
    // With an empty text there is no news, but clients are still told to ask for the guild again.
    // Step uses that when a day begins.
    if (!text.empty())
        guild.news.insert(guild.news.begin(), {Now(), std::string(text), std::move(values)});
    // The latest stands first, so cutting at 50 drops the oldest.
    guild.news.resize(std::min(guild.news.size(), mostNews));
    SendAll(guild, SGuildUpdateGuildInfo{});
}

void Guilds::SendInfo(Session& session) {
    constexpr int8_t none = 1;
    Guild* guild = Of(session);
    GuildMember* own = SelfOf(session);
    // SelfOf goes through Of, so whoever is found here also has a guild, and the pointer to it
    // needn't be checked again.
    if (!own)
        return session.Send(SGuildGuildInfoResp{.isExist = none});
    const GuildRecord& record = GuildRecordOf(*session.player);
    const GuildMember& leader = guild->Leader();
    std::string notice = session.Translated(guild->notice), declaration = session.Translated(guild->declaration);
    auto given = std::accumulate(guild->members.begin(), guild->members.end(), 0,
                                 [](int sum, const GuildMember& member) { return sum + member.given; });
    // The days since the leader was last there are whole ones: 40 hours give 1. They are 0 while
    // he is there.
    session.Send(SGuildGuildInfoResp{
        .rank = static_cast<uint32_t>(guild->rank),
        .status = static_cast<int8_t>(own->position),
        .leaderID = static_cast<int32_t>(leader.id),
        .guildName = guild->name,
        .leaderName = leader.name,
        .founderName = guild->founder,
        .innterNotice = notice,
        .outerNotice = declaration,
        .maxLevel = Guild::highestLevel,
        .maxMemberCount = mostMembers,
        .curMemberCount = static_cast<int32_t>(guild->members.size()),
        .totalDonation = given,
        .isAutoJoin = guild->takesAll,
        .notice = notice,
        .contribute = record.contribution,
        .level = guild->Level(),
        .exp = guild->experience,
        .guildID = guild->number,
        .leaderLogoutDay =
            SessionOf(leader.id) || leader.isHere ? 0 : static_cast<int32_t>((Now() - leader.seen) / secondsOfDay),
        .joinNeedLevel = guild->neededLevel,
        .joinNeedPower = guild->neededPower,
        .guildFund = guild->fund,
        .todayMyDonateCoin = record.coinsGiven,
        .todayMyDonateYb = record.yuanbaoGiven});
    SendNews(session, *guild);
}

void Guilds::SendMembers(Session& session) {
    constexpr int64_t minute = 60;
    std::vector<SGuildMemberListResp::memeberAttr_t> members;
    if (Guild* guild = Of(session)) {
        for (GuildMember& member : guild->members) {
            const Session* played = SessionOf(member.id);
            // Whoever plays now is brought up to date in the guild's own list, not only in the
            // message. What stays behind is what others see of him once he has left.
            if (played)
                member.Resemble(Portrait(*played->player));
            members.push_back({.id = member.id,
                               .handle = MakeHandle(Kind::Player, member.id),
                               .level = member.level,
                               .job = static_cast<uint8_t>(member.vocation),
                               .socialStatus = static_cast<uint8_t>(member.position),
                               .state = played || member.isHere,
                               .lastLogoutTime = static_cast<int32_t>((Now() - member.seen) / minute),
                               .name = member.name,
                               .fightPower = member.power,
                               .curDonation = member.given,
                               .totalDonation = member.given,
                               .vip = static_cast<uint8_t>(member.vip),
                               .touXian = member.rank});
        }
    }
    session.Send(SGuildMemberListResp{.memeberAttr = members});
}

void Guilds::TellMembers(const Guild& guild) {
    ForPlayers(guild, [this](Session& session) { SendMembers(session); });
}

void Guilds::SendApplicants(Session& session) {
    GuildMember* own = SelfOf(session);
    std::vector<SGuildApplyJoinGuildResp::data_t> applicants;
    // Everybody else gets an empty list, which also clears what a former officer still sees.
    if (own && own->IsOfficer()) {
        for (const GuildMember& one : Of(session)->applicants)
            applicants.push_back({.nActorId = one.id,
                                  .hHandle = MakeHandle(Kind::Player, one.id),
                                  .nLevel = one.level,
                                  .bJob = static_cast<uint8_t>(one.vocation),
                                  .sActorName = one.name,
                                  .fightPower = one.power});
    }
    session.Send(SGuildApplyJoinGuildResp{.data = applicants});
    // The exchange stands before the check for applicants, so the flag is cleared even if nobody
    // waits. One message about the latest applicant stands for all that he has missed.
    if (own && std::exchange(own->hasMissed, false) && !applicants.empty())
        TellOfApplicant(session, Of(session)->applicants.back());
}

void Guilds::TellApplicants(const Guild& guild) {
    ForPlayers(guild, [this](Session& session) { SendApplicants(session); });
}

void Guilds::SendPay(Session& session) {
    session.Send(SGuildgetOffLineTimeBack{.result = GuildRecordOf(*session.player).isPaid});
}

// Needs a session whose player is in a guild, since SelfOf isn't checked here; callers see to
// that. isCalled is how TellAgain knows that he has heard of this boss.
void Guilds::SendBoss(Session& session) {
    SelfOf(session)->isCalled = true;
    session.Send(SGuildsendGuildBossChallenging{.state = Of(session)->isBossFought});
}

// Clears all flags first, so that members who are away now are called when they return. SendBoss
// then sets them again for those it reaches.
void Guilds::TellBoss(Guild& guild) {
    for (GuildMember& member : guild.members)
        member.isCalled = false;
    ForPlayers(guild, [this](Session& session) { SendBoss(session); });
}

void Guilds::TellAgain(Session& session) {
    SendInfo(session);
    const GuildMember* own = SelfOf(session);
    if (!own)
        return;
    SendMembers(session);
    SendApplicants(session);
    session.Send(SGuildGetGuildStoreResp{}); // clients then ask what is in the warehouse
    // They tell the player of his pay and the boss as often as they hear of them.
    if (!GuildRecordOf(*session.player).isPaid)
        SendPay(session);
    // Left out only if he was called to a boss that is still fought. If none is fought, the client
    // is told so again.
    if (!own->isCalled || !Of(session)->isBossFought)
        SendBoss(session);
}

// --- What happens by itself ---

void Guilds::Welcome(Session& session) {
    GuildMember* own = SelfOf(session);
    if (!own)
        return;
    own->hasMissed = true;
    SendPay(session);
    if (Of(session)->isBossFought)
        SendBoss(session);
}

// Works from the id alone, as there may be no session left when a player goes. Coming and going
// both set the time he was last seen, and the guild's players get the list anew.
void Guilds::NotePresence(uint32_t id, bool isHere) {
    Guild* guild = Find(m_server.state.Of<Character>(id).guildId);
    GuildMember* member = guild ? guild->Find(id) : nullptr;
    if (!member)
        return;
    member->seen = Now();
    TellMembers(*guild);
}

// Apply adds at the end, so the first has waited longest, and once he is too recent so are the
// others. Join strikes him off, which brings the loop forward. When the guild is full, the rest
// keep waiting.
void Guilds::Answer(Guild& guild) {
    constexpr int64_t thought = 2; // seconds
    while (!guild.applicants.empty() && guild.members.size() < mostMembers &&
           Now() - guild.applicants.front().seen >= thought)
        Join(guild, GuildMember(guild.applicants.front()));
}

// Needs at least one guild, which Step checks. Picks one by chance; if it is more than half full,
// its first common stranger leaves, otherwise a new one applies. Players and those with a position
// are never sent away, so the guilds stay near half full without losing their ranks.
void Guilds::ComeAndGo() {
    Chance& chance = m_server.Part<Sessions>().world.chance;
    size_t any = static_cast<size_t>(chance.Whole(0, static_cast<int>(All().size()) - 1));
    Guild& guild = All()[any];
    auto leaver = std::ranges::find_if(
        guild.members, [](const GuildMember& member) { return !member.IsPlayer() && member.position == 0; });
    if (leaver != guild.members.end() && guild.members.size() > mostMembers / 2)
        Leave(guild, leaver->id);
    else
        Apply(guild, MakeStranger());
}

void Guilds::Step() {
    constexpr double betweenChanges = 300; // seconds
    double now = engine::Clock::Seconds();
    // Called at every step, but goes on only once a second.
    if (now < m_nextSecond)
        return;
    m_nextSecond = now + 1;
    // SendPay begins the day in each player's record, so those who are there learn that there is
    // pay again.
    if (int64_t today = Today(); std::exchange(m_today, today) != today) {
        for (Guild& guild : All()) {
            ForPlayers(guild, SendPay);
            Tell(guild); // what he may give today
        }
    }
    for (Guild& guild : All()) {
        // Where a player leads, applicants wait for a person to decide.
        if (!guild.applicants.empty() && !guild.Leader().IsPlayer())
            Answer(guild);
    }
    // 0 means that no change is planned yet. A server whose clock stands at 10 here has its first
    // change at 310, not at once.
    if (m_nextChange == 0)
        m_nextChange = now + betweenChanges;
    if (now >= m_nextChange && !All().empty()) {
        m_nextChange = now + betweenChanges;
        ComeAndGo();
    }
}

namespace {

// Less than for those who return: a client that has just joined asks for the rest by itself, while
// TellAgain sends it unasked.
const Joins g_joined(when::joined, [](World&, Player& player) {
    Session& session = *Session::Of(player);
    session.server.Part<Guilds>().Welcome(session);
});

const Joins g_returned(when::returned, [](World&, Player& player) {
    Session& session = *Session::Of(player);
    session.server.Part<Guilds>().TellAgain(session);
});

const Joins g_cameOrWent(when::cameOrWent, [](GameServer& server, uint32_t player, bool isHere) {
    server.Part<Guilds>().NotePresence(player, isHere);
});

const EachStep g_guilds([](GameServer& server) {
    // Asked first, since ComeAndGo takes its chance from the world of the sessions.
    if (server.FindPart<Sessions>())
        server.Part<Guilds>().Step();
});

} // namespace

} // namespace sandbox
