/*
 * Works out the VIP grade of a player, normally the higher of what his points reach and what the
 * card in force gives, and hands out what depends on it. Cards that he buys or tries go through
 * Hold, and BeginBest picks the one that runs while the others keep their time. Changes of points,
 * cards or bricks set isNews. The step handler first lets ended cards go, then on news recounts
 * his strength, brings goals and titles up to date and marks his looks as changed, which has his
 * client told.
 */
#include "sandbox/systems/vip/Vip.h"

#include <algorithm>

#include "core/EPD.h"
#include "core/tagGameAttributeType.h"
#include "protocol/VipRechargeSystem.h"
#include "sandbox/systems/achievements/Deeds.h"
#include "sandbox/systems/character/Titles.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/Properties.h"
#include "sandbox/world/Calendar.h"
#include "tables/eMoneyType.h"
#include "tables/enVipPrivilege.h"
#include "tables/XCfgMonthCard.h"
#include "tables/XCfgVip.h"
#include "tables/XCfgVipCard.h"
#include "tables/XCfgVipPrivilege.h"

namespace sandbox {

namespace {

using namespace client;

struct WaitingCard {
    int card = 0;
    int64_t seconds = 0;
    static void Describe(engine::ClassBuilder<WaitingCard>& self);
};
DESCRIBE(WaitingCard) {
    FIELD(card);
    FIELD(seconds);
}

struct Membership {
    int points = 0;
    int64_t endsAt = 0;                     // in seconds since 1970; 0 when nothing is in force
    int card = 0;                           // that is in force
    std::vector<WaitingCard> waiting;       // what is left of the others that he holds
    int64_t lastPresent = 0, lastBrick = 0; // the days of them, since 1970
    int bricks = 0;                         // that he has sold on that day
    int honoured = 0;                       // the highest level whose title he was given
    bool isNews = true;                     // his client hasn't been told yet
    static void Describe(engine::ClassBuilder<Membership>& self);
};
// isNews isn't among them: it starts as true in a new record, so the first step that finds him
// playing tells his client.
DESCRIBE(Membership) {
    FIELD(points);
    FIELD(endsAt);
    FIELD(card);
    FIELD(waiting);
    FIELD(lastPresent);
    FIELD(lastBrick);
    FIELD(bricks);
    FIELD(honoured);
}

Membership& MembershipOf(const Player& player) {
    return player.state->Of<Membership>(player.id);
}

// The highest level whose score the points reach, whatever the order of the rows, or 0 when they
// reach none.
int LevelFor(int points) {
    int level = 0;
    for (const XCfgVip& row : XCfgVipMgr::SP().Rows()) {
        if (row.score() <= points)
            level = std::max(level, row.level());
    }
    return level;
}

// --- Cards ---

constexpr int trial = 4;

// A card that the table doesn't have counts as level 0, so it can't lift a grade.
int LevelOf(int card) {
    const XCfgVipCard* row = XCfgVipCardMgr::SP().GetConfig(card);
    return row ? row->initVip() : 0;
}

// There is one entry for each kind of card, and its time adds up: 100 seconds and 300 more of the
// same card make 400.
void AddTime(Membership& membership, int card, int64_t seconds) {
    auto same = std::ranges::find(membership.waiting, card, &WaitingCard::card);
    // Inserting can move the whole list, so the iterator is taken anew from the result.
    if (same == membership.waiting.end())
        same = membership.waiting.insert(same, {.card = card});
    same->seconds += seconds;
}

// Of equal ones a month card, which brings something each day, comes before the trial.
void BeginBest(Player& player, int64_t from) {
    Membership& membership = MembershipOf(player);
    // Pairs compare the level first and then the negated number: of cards 2 and 4 with the same
    // level, 2 wins, because -2 is greater than -4.
    auto best = std::ranges::max_element(membership.waiting, {}, [](const WaitingCard& waiting) {
        return std::pair(LevelOf(waiting.card), -waiting.card);
    });
    membership.card = membership.endsAt = 0;
    if (best != membership.waiting.end()) {
        membership.card = best->card;
        // The time runs from the given moment, not from now. If the last card ended at 1000 and
        // this one has 500 seconds, it ends at 1500, even when that is only noticed at 1200.
        membership.endsAt = from + best->seconds;
        // This must come after card and seconds are read, since best is invalid from here on.
        membership.waiting.erase(best);
    }
    // The grade is set anew and not just raised, so this is where it falls when a card ends.
    player.Kept().vip = std::max(LevelFor(membership.points), LevelOf(membership.card));
    membership.isNews = true;
}

// Each card gives its own level for all of its days: a small one neither prolongs a better one nor is lost beside it.
void Hold(Player& player, int card, int64_t seconds) {
    Membership& membership = MembershipOf(player);
    // The card in force goes back among the waiting ones with what is left of it, so that
    // BeginBest can weigh it against the new one. With 100 seconds left and a better card of 300,
    // the better one runs for 300 and the 100 wait. A card past its end that no step has ended yet
    // has 0 left, never less.
    if (membership.card != 0)
        AddTime(membership, membership.card, std::max<int64_t>(membership.endsAt - Now(), 0));
    AddTime(membership, card, seconds);
    BeginBest(player, Now());
}

// As awards count them: 5 bound coins, 6 coins, 7 bound yuanbao.
void Give(Session& session, int award, int64_t amount) {
    constexpr int firstMoney = 5;
    // Award 7 becomes mtBindCoin + 2, so this needs the three kinds of money to follow one another
    // in the enum in the order of the awards.
    Earn(session, award - firstMoney + eMoneyType::mtBindCoin, amount);
}

template <class Kinds, class Amounts>
void GiveAll(Session& session, const Kinds& kinds, const Amounts& amounts) {
    // Where one list is longer, its surplus entries bring nothing.
    for (size_t i = 0; i < std::min(kinds.size(), amounts.size()); ++i)
        Give(session, kinds[i], amounts[i]);
}

bool BuyCard(Session& session, int id) {
    constexpr int monthCard = 1;
    const XCfgVipCard* card = XCfgVipCardMgr::SP().GetConfig(id);
    const XCfgMonthCard* presents = XCfgMonthCardMgr::SP().GetConfig(id);
    if (!card || !presents || card->type() != monthCard) {
        session.IsTold("There is no such card.");
        return false;
    }
    // Paying is the last thing that can refuse him; before it nothing has changed.
    if (!Pay(session, eMoneyType::mtYuanbao, card->cost())) {
        session.IsTold("You have too few yuanbao for that.");
        return false;
    }
    Player& player = *session.player;
    Hold(player, id, card->useDays() * secondsOfDay);
    // Hold may leave another card in force, and then the new one waits with its full time.
    if (int better = MembershipOf(player).card; better != id)
        session.IsTold("It begins when your {} ends.",
                       {session.Translated(XCfgVipCardMgr::SP().GetConfig(better)->name())});
    AddVipPoints(*player.state, static_cast<uint64_t>(player.id), presents->GiveNowVP());
    GiveAll(session, presents->GiveType(), presents->GiveValueNow());
    return true;
}

const Request<CVipRechargeSystemBuyMonthCard> g_buy([](Session& session,
                                                       const CVipRechargeSystemBuyMonthCard& request) {
    bool isBought = BuyCard(session, request.CardType);
    session.Send(SVipRechargeSystemBuyMonthCardResult{.isSuccess = isBought, .type = request.CardType});
});

// Once a day, as long as he holds one.
const Request<CVipRechargeSystemGetMonthCardAward> g_present([](Session& session,
                                                                const CVipRechargeSystemGetMonthCardAward&) {
    const Player& player = *session.player;
    Membership& membership = MembershipOf(player);
    const XCfgMonthCard* presents = XCfgMonthCardMgr::SP().GetConfig(membership.card);
    // The day is marked only if the card in force has presents. Asking without one doesn't use up
    // the day, so he can still get them after buying a card.
    bool isDue = presents && std::exchange(membership.lastPresent, Today()) != Today();
    if (isDue) {
        AddVipPoints(*player.state, static_cast<uint64_t>(player.id), presents->DayVipPoint());
        GiveAll(session, presents->DayCoinReward(), presents->DayCoinValue());
    }
    session.Send(SVipRechargeSystemGetMonthCardAwardResult{.isGetAwardSuccess = isDue});
});

// --- Things for VIPs ---

int BricksLeft(const Player& player) {
    const Membership& membership = MembershipOf(player);
    // A count from an earlier day is worth nothing here, even before a step has cleared it.
    int sold = membership.lastBrick == Today() ? membership.bricks : 0;
    // His grade can fall during the day: with 3 sold and 1 allowed, 0 are left and not -2.
    return std::max(0, static_cast<int>(PrivilegeOf(player, enVipPrivilege::GoldBric)) - sold);
}

const Joins g_strength(when::strong, [](const Player& player, Bonuses& bonuses) {
    if (player.watcher)
        bonuses.Add(tagGameAttributeType::aExpAdd, PrivilegeOf(player, enVipPrivilege::KillMonsterAddExp));
});

// --- What goes on by itself ---

// Gifts for a level wait for all who have it, however they came there.
void TellGoals(Player& player) {
    const XCfgVip* level = XCfgVipMgr::SP().GetConfig(player.Kept().vip);
    // A grade from a card counts like the points it would take: with 100 points and a grade whose
    // score is 500, the goal is told 500.
    SetCount(player, Deed::VipPoints, std::max(MembershipOf(player).points, level ? level->score() : 0));
}

// Each comes once, for the first level that has it.
void GiveTitles(Session& session, Membership& membership) {
    int last = 0;
    for (const XCfgVip& level : XCfgVipMgr::SP().Rows()) {
        // Neighbouring levels can share a title. If levels 1 and 2 have title 10 and level 3 has
        // 11, somebody at grade 3 who was honoured for 1 gets only 11. The rows already honoured
        // are walked too, so that last is right for the next one.
        bool isNew = level.titleId() != last && level.level() > membership.honoured;
        // Stopping here relies on rows that rise by level.
        if (level.level() > session.player->Kept().vip)
            return;
        if (isNew)
            GrantTitle(session, level.titleId(), 0);
        last = level.titleId();
        // This never falls, so a grade that was lost and regained doesn't bring its titles again.
        membership.honoured = std::max(membership.honoured, level.level());
    }
}

void AnnounceArrival(const Player& player) {
    if (PrivilegeOf(player, enVipPrivilege::SmartBroadCast) == 0)
        return;
    for (const auto& listener : Session::Of(player)->server.Part<Sessions>().All()) {
        if (listener->player && listener->player != &player)
            listener->IsTold("{} is here, a VIP of level {}.", {player.name, std::to_string(player.Kept().vip)});
    }
}

const Joins g_joins(when::joined, [](World&, Player& player) {
    TellGoals(player);
    AnnounceArrival(player);
});

const Joins g_ends(when::step, [](World& world) {
    int64_t now = Now(), today = Today();
    world.ForPlayed([&world, now, today](Place&, Player& player) {
        Membership& membership = MembershipOf(player);
        // Several cards may have run out while he was away. Each begins where the one before
        // ended, until one reaches beyond now or none is left.
        while (membership.endsAt != 0 && membership.endsAt <= now)
            BeginBest(player, membership.endsAt);
        if (membership.bricks != 0 && membership.lastBrick != today) {
            membership.bricks = 0;
            membership.isNews = true;
        }
        // The flag is taken after the checks above, which can set it, so their changes go out in
        // this same step.
        if (!std::exchange(membership.isNews, false))
            return;
        player.changes |= Fighter::Looks;
        // The grade decides the bonus that g_strength adds, so it has to be counted again.
        world.Recount(player);
        TellGoals(player);
        GiveTitles(*Session::Of(player), membership);
    });
});

const OwnProperties g_told(Fighter::Looks, [](const Player& player, Properties& properties) {
    const Membership& membership = MembershipOf(player);
    properties.Add(EPD::PROP_ACTOR_VIP_EXPIRETIME, membership.endsAt == 0 ? 0 : TimeForClients(membership.endsAt));
    properties.Add(EPD::PROP_ACTOR_VIP_POINT, membership.points);
    // The trial is told as 0, the same as no card.
    properties.Add(EPD::PROP_ACTOR_MONTHCARD_TYPE, membership.card == trial ? 0 : membership.card);
    properties.Add(EPD::PROP_ENTITY_USE_JINGZHUAN_TIMES, BricksLeft(player));
});

// --- What people and tests make happen ---

std::string SetVip(Session& session, const Command::Words& words) {
    constexpr int64_t month = 30 * secondsOfDay;
    Player& player = *session.player;
    if (words.empty())
        throw std::invalid_argument("which grade?");
    player.Kept().vip = ReadNumber<uint8_t>(words, 0);
    // Without a number of seconds a grade above 0 lasts 30 days. With 0 seconds there is no end,
    // and the grade stays until something else sets it.
    int64_t seconds = words.size() > 1 ? ReadNumber<uint32_t>(words, 1) : player.Kept().vip > 0 ? month : 0;
    Membership& membership = MembershipOf(player);
    membership.endsAt = seconds > 0 ? Now() + seconds : 0;
    // With card 0, Hold doesn't put the time given here among the waiting cards, and when it ends
    // BeginBest goes back to the grade that his points give.
    membership.card = 0;
    membership.waiting.clear();
    membership.isNews = true;
    return "";
}

std::string GivePoints(Session& session, const Command::Words& words) {
    const Player& player = *session.player;
    AddVipPoints(*player.state, static_cast<uint64_t>(player.id), ReadNumber<int>(words, 0));
    return "";
}

const PlayerCommand g_vip("vip", "[WHO] GRADE [SECONDS]", "give a player another VIP grade, and so long until it ends",
                          SetVip);
const PlayerCommand g_points("vip-points", "[WHO] POINTS", "give a player VIP points, which lift his grade",
                             GivePoints);

} // namespace

float PrivilegeOf(const Player& player, int privilege) {
    constexpr int levelZero = 3; // its column; the others follow
    auto& table = XCfgVipPrivilegeMgr::SP();
    if (!table.GetOneRow(privilege))
        return 0;
    // Grade 2 reads column 5, and the first number in its list counts.
    return table.GetBase().File().Get<TableList<float>>(privilege, levelZero + player.Kept().vip)[0];
}

// Works from the state alone, so it also serves somebody who is away; isNews then waits until he
// plays. Points never go below 0.
void AddVipPoints(State& state, uint64_t character, int points) {
    auto& membership = state.Of<Membership>(character);
    auto& kept = state.Of<Character>(character);
    membership.points = std::max(0, membership.points + points);
    // Points only lift the grade here: with a card of level 4 and points for level 2 it stays 4.
    // Fewer points show in the grade only when BeginBest next works it out.
    kept.vip = std::max(kept.vip, LevelFor(membership.points));
    membership.isNews = true;
}

// True while a card or a grade with an end is in force; a grade that comes from points alone
// doesn't count.
bool IsVip(const Player& player) {
    return MembershipOf(player).endsAt != 0;
}

bool TryVip(Session& session) {
    const XCfgVipCard* card = XCfgVipCardMgr::SP().GetConfig(trial);
    if (!card || MembershipOf(*session.player).endsAt != 0) {
        session.IsTold("You are one already.");
        return false;
    }
    Hold(*session.player, trial, card->useDays()); // that card tells seconds
    return true;
}

bool SellGoldBrick(Session& session) {
    constexpr int worth = 2000;
    if (BricksLeft(*session.player) == 0) {
        session.IsTold("That was the last one for today.");
        return false;
    }
    Membership& membership = MembershipOf(*session.player);
    // The first sale of a day starts the count again. Without that, yesterday's 3 would count as
    // today's as soon as lastBrick says today.
    if (std::exchange(membership.lastBrick, Today()) != Today())
        membership.bricks = 0;
    ++membership.bricks;
    membership.isNews = true;
    Earn(session, eMoneyType::mtCoin, worth);
    return true;
}

} // namespace sandbox
