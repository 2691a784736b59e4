// Two players trade: each lays down things and money, both lock, both agree. All of it stays theirs until then, but
// nobody touches the things. Bots say yes to everything and have a sword to spare.
#include <algorithm>
#include <map>
#include <set>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "protocol/Bag.h"
#include "protocol/DealSystem.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/FindPlayer.h"
#include "sandbox/systems/items/Belongings.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgItem.h"

namespace sandbox {

namespace {

using namespace client;

// Runs a trade from the question to the exchange, with a Side for each of the two in m_sides,
// keyed by handle. Requests, commands and the server's step call Trades, which looks a player up
// through SideOf; that runs Step first, so a trade whose players have parted is gone before it is
// used. LayDown, TakeBack and LayDownMoney only note what is offered and undo the locks. Lock and
// then Agree lead to Swap, which checks both sides, moves things and money, and ends the trade.
// The laidDown list of a character names the series he has on offer.
constexpr float earshot = 10;
constexpr size_t mostThings = 8; // that one can lay down
constexpr int sparedSword = 20111;

class Trades {
public:
    explicit Trades(GameServer& server) : m_world(server.Part<Sessions>().world) {}
    static Trades& Of(const Session& session) { return session.server.Part<Trades>(); }

    // --- How it begins ---

    void Ask(Player& asks, Player& asked) {
        if (SideOf(asks) || SideOf(asked))
            return Tell(asks, SDealSystemsDealRefused{.entityName = asked.name});
        // A bot isn't asked, the trade with him begins at once; Begin looks again whether both are
        // free.
        if (!asked.watcher)
            return Begin(asks, asked);
        if (!CanAnswer(asked, asks))
            return;
        m_asked.insert({asks.handle, asked.handle});
        Tell(asked, SDealSystemsDealRequest{.handle = asks.handle, .entityName = asks.name});
        if (asks.watcher)
            asks.watcher->IsTold("You have asked {} for a trade.", {asked.name});
    }

    void Reply(Player& asked, Handle handle, bool isYes) {
        auto* asks = m_world.Find<Player>(handle);
        // The pair goes first, whether the asker is still there or not, so that one question gets
        // one answer. A handle that never asked finds no pair, and the client can't start a trade
        // with it.
        if (m_asked.erase({handle, asked.handle}) == 0 || !asks)
            return;
        if (isYes)
            Begin(*asks, asked);
        else
            Tell(*asks, SDealSystemsDealRefused{.entityName = asked.name});
    }

    // --- What the two do; nothing from somebody who doesn't trade ---

    void LayDown(Player& player, uint64_t series, int count) {
        Side* side = SideOf(player);
        if (!side)
            return;
        Character& kept = player.Kept();
        auto item = std::ranges::find(kept.bag, series, &Item::series);
        auto laid = side->things.find(series);
        int before = laid == side->things.end() ? 0 : laid->second;
        // His bag must hold the pile unbound, with enough of it left: with 4 of 10 laid down, 6
        // more will do and 7 won't. The limit counts piles, not pieces, so a pile that is already
        // there may grow even when eight are laid down.
        bool isDone = item != kept.bag.end() && !item->isBound && count > 0 && before + count <= item->count &&
                      (before > 0 || side->things.size() < mostThings);
        Tell(player, SDealSystemsAddDealItemRet{
                         .boSuccess = isDone, .series = series, .pDealCount = static_cast<uint16_t>(count)});
        if (!isDone)
            return;
        side->things[series] = before + count;
        // Only the first pieces of a pile enter its series, so laidDown names it once however
        // often it grows.
        if (before == 0)
            kept.laidDown.push_back(series);
        // The partner hears of the new pieces, not of the sum: 4 and then 3 more arrive as two
        // messages, of 4 and of 3.
        Tell(*side->partner, SDealSystemsTargetAddDealItem{.pDealCount = static_cast<uint16_t>(count),
                                                           .userItemData = ItemRecord(Pieces(*item, count))});
        Unlock(*side);
    }

    void TakeBack(Player& player, uint64_t series) {
        Side* side = SideOf(player);
        if (!side)
            return;
        // The whole pile comes back at once. extract hands over the entry itself, so its count is
        // still at hand for the partner's message; it is empty if that series wasn't laid down.
        auto laid = side->things.extract(series);
        Tell(player, SDealSystemsDeleteDealItemRet{.boSuccess = !laid.empty(), .series = series});
        if (laid.empty())
            return;
        Character& kept = player.Kept();
        std::erase(kept.laidDown, series);
        Tell(*side->partner,
             SDealSystemsTargetDeleteDealItem{.userItemData = ItemRecord(Pieces(*kept.Find(series), laid.mapped()))});
        Unlock(*side);
    }

    void LayDownMoney(Player& player, int kind, int64_t amount) {
        Side* side = SideOf(player);
        if (!side)
            return;
        bool isTraded = kind == eMoneyType::mtCoin || kind == eMoneyType::mtYuanbao;
        // isTraded comes first, so that the pointer from Money is followed for the two traded
        // kinds only.
        bool isDone = isTraded && amount >= 0 && amount <= *player.Kept().Money(kind);
        auto count = static_cast<uint32_t>(amount);
        auto money = static_cast<uint8_t>(kind);
        Tell(player, SDealSystemsChangeDealCoinRet{.boSuccess = isDone, .nMoneyCount = count, .nMoneyType = money});
        if (!isDone)
            return;
        // An amount replaces the one before: 100 and then 40 leaves 40. The purse isn't touched
        // until MoveMoney.
        side->money[kind] = amount;
        Tell(*side->partner, SDealSystemsTargetChgDealCoin{.nMoneyCount = count, .nMoneyType = money});
        Unlock(*side);
    }

    void Lock(Player& player) {
        Side* side = SideOf(player);
        // The test for isLocked also ends the call below: the bot locks in turn, and if his
        // partner is a bot too, that one has locked already.
        if (!side || side->isLocked)
            return;
        side->isLocked = true;
        TellLocks(*side);
        if (!side->partner->watcher)
            Lock(*side->partner);
    }

    void Agree(Player& player) {
        Side* side = SideOf(player);
        if (!side)
            return;
        // The partner's side needs no test for null. Both sides begin and end together, and the
        // lookup before has just dropped those that are over.
        Side& other = *SideOf(*side->partner);
        if (!side->isLocked || !other.isLocked)
            return Tell(player, SDealSystemsDealNotLocked{});
        side->hasAgreed = true;
        Tell(*side->partner, SDealSystemsConfirmDeal{.boDealConfimed = true});
        // A bot's consent isn't waited for; the player's own is enough.
        if (other.hasAgreed || !side->partner->watcher)
            Swap(*side, other);
    }

    void Cancel(const Player& player) {
        if (const Side* side = SideOf(player))
            End(*side, SDealSystemsDealCanceled{});
    }

    // His client has missed what the other one did, or even the end.
    void Return(const Player& player) {
        if (SideOf(player))
            Cancel(player);
        else
            Tell(player, SDealSystemsDealCanceled{});
    }

    // He came into the world anew, and his client knows of no trade. His figure may lie where the old one lay, so that
    // a pointer alone doesn't tell the two apart.
    void Forget(Handle handle) {
        // A null pointer matches no player that Find brings back, so Step below takes both sides
        // for over. The one who has come anew isn't told of it, his partner is.
        for (auto& [own, side] : m_sides) {
            if (own == handle)
                side.player = nullptr;
            else if (side.partnerHandle == handle)
                side.partner = nullptr;
        }
        Step();
    }

    // Whoever goes elsewhere doesn't trade any more.
    void Step() {
        for (auto side = m_sides.begin(); side != m_sides.end();) {
            const auto& [handle, own] = *side;
            // If the handle no longer leads to the same figure, own.player may point to nothing.
            // That is why the places are compared last, after both pointers have matched.
            bool isHere = m_world.Find<Player>(handle) == own.player;
            bool isOver = !isHere || m_world.Find<Player>(own.partnerHandle) != own.partner ||
                          own.player->place != own.partner->place;
            if (isOver && isHere)
                Tell(*own.player, SDealSystemsDealCanceled{});
            // Otherwise his bag would keep things back for a trade that is over. Kept finds the
            // character by state and number, as the player himself may be gone.
            if (isOver)
                Kept(own).laidDown.clear();
            side = isOver ? m_sides.erase(side) : std::next(side);
        }
    }

    // None when he doesn't trade.
    Player* PartnerOf(const Player& player) {
        Side* side = SideOf(player);
        return side ? side->partner : nullptr;
    }
    // Only for somebody who trades, as his side is used without a test. The series come as a copy,
    // so the caller can use TakeBack while he goes through them.
    std::vector<uint64_t> LaidDownBy(const Player& player) {
        std::vector<uint64_t> laid;
        for (const auto& [series, count] : SideOf(player)->things)
            laid.push_back(series);
        return laid;
    }

private:
    // One half of a trade; the partner has the mirrored one under his own handle. The players
    // aren't owned here, and the pointers hold only as long as Step finds the same figures under
    // both handles.
    struct Side {
        Player* player;
        Player* partner;
        Handle partnerHandle;
        State* state; // with his number, finds what he has even after he is gone
        int id;
        std::map<uint64_t, int> things = {}; // how many of each pile he has laid down
        std::map<int, int64_t> money = {};   // by eMoneyType
        // hasAgreed is set only while both are locked, and Unlock clears it for both together with
        // the locks.
        bool isLocked = false, hasAgreed = false;
    };

    template <class Message>
    static void Tell(const Player& player, const Message& message) {
        if (Session* session = Session::Of(player))
            session->Send(message);
    }

    static Character& Kept(const Side& side) { return side.state->Of<Character>(static_cast<uint64_t>(side.id)); }
    static Item Pieces(Item pile, int count) {
        pile.count = count;
        return pile;
    }

    // A side that it returns has both players in the same place, since Step has dropped the
    // others. The pointer holds until that very side is erased; a map doesn't move its entries
    // when others come or go.
    Side* SideOf(const Player& player) {
        Step();
        auto side = m_sides.find(player.handle);
        return side == m_sides.end() ? nullptr : &side->second;
    }

    void Begin(Player& asks, Player& asked) {
        // Time may have passed since the question, and either of them may trade with somebody else
        // by now.
        if (SideOf(asks)) // by now
            return Tell(asked, SDealSystemsDealRefused{.entityName = asks.name});
        if (SideOf(asked))
            return Tell(asks, SDealSystemsDealRefused{.entityName = asked.name});
        auto begin = [this](Player& player, Player& partner) {
            m_sides.insert({player.handle, {&player, &partner, partner.handle, player.state, player.id}});
            Tell(player, SDealSystemsStartDeal{.handle = partner.handle,
                                               .entityName = partner.name,
                                               .entityLevel = static_cast<uint16_t>(partner.level)});
        };
        // Both sides must stand before a bot lays down his sword, because LayDown ends in Unlock,
        // which looks up the partner's side.
        begin(asks, asked);
        begin(asked, asks);
        for (Player* player : {&asks, &asked}) {
            Character& kept = player->Kept();
            // A bot gets the sword if he hasn't one. If it can't be added, he offers nothing.
            if (!player->watcher && (kept.CountOf(sparedSword) > 0 || kept.AddPiles({.id = sparedSword})))
                LayDown(*player, std::ranges::find(kept.bag, sparedSword, &Item::id)->series, 1);
        }
    }

    static void TellLocks(const Player& player, const Side& own, const Side& other) {
        Tell(player, SDealSystemsLockDeal{.sMeLockDeal = own.isLocked, .sOtherLockDeal = other.isLocked});
    }
    void TellLocks(Side& side) {
        Side& other = *SideOf(*side.partner);
        TellLocks(*side.player, side, other);
        TellLocks(*side.partner, other, side);
    }

    // A change of the offer takes back both locks and both consents, so that nobody gives or gets
    // something other than what he has agreed to. Without a lock there is nothing to tell.
    void Unlock(Side& side) {
        Side& other = *SideOf(*side.partner);
        if (!side.isLocked && !other.isLocked)
            return;
        side.isLocked = side.hasAgreed = other.isLocked = other.hasAgreed = false;
        TellLocks(side);
    }

    // Money may have been spent meanwhile, and bags have filled.
    static bool CanGive(const Side& side, const Side& other) {
        // Only piles given away whole free a cell. With 30 cells, 30 piles in the bag, 2 of them
        // laid down whole and 3 things to come, it makes 30 - 2 + 3 = 31, and the trade fails.
        Character& kept = side.player->Kept();
        auto freed = static_cast<size_t>(std::ranges::count_if(kept.bag, [&](const Item& item) {
            auto laid = side.things.find(item.series);
            return laid != side.things.end() && laid->second == item.count;
        }));
        for (const auto& [kind, amount] : side.money) {
            if (*kept.Money(kind) < amount)
                return false;
        }
        return kept.bag.size() - freed + other.things.size() <= static_cast<size_t>(kept.cells);
    }

    void Swap(Side& side, Side& other) {
        // Both directions are checked before anything moves, so a failure leaves bags and purses
        // as they were, and the trade goes on unlocked.
        if (!CanGive(side, other) || !CanGive(other, side)) {
            for (const Player* player : {side.player, side.partner}) {
                if (Session* session = Session::Of(*player))
                    session->IsTold("Somebody has no room, or hasn't got it any more.");
            }
            return Unlock(side);
        }
        // Both give before either gets, because CanGive has counted on the cells that their own
        // things leave.
        std::vector<Item> given = TakeThings(side), gotten = TakeThings(other);
        GiveThings(given, *other.player);
        GiveThings(gotten, *side.player);
        MoveMoney(side, other);
        MoveMoney(other, side);
        End(side, SDealSystemsDealComplete{});
    }

    static std::vector<Item> TakeThings(const Side& side) {
        Character& kept = side.player->Kept();
        kept.laidDown.clear();
        std::vector<Item> taken;
        for (const auto& [series, count] : side.things) {
            Item& pile = *kept.Find(series);
            taken.push_back(Pieces(pile, count));
            if (count < pile.count || !side.player->watcher)
                taken.back().series = 0; // the rest of the pile keeps it, and those of bots repeat
            // A bot has no session to spend through, so his pile shrinks here and goes at 0. The
            // difference of the two addresses is its place in the bag.
            if (Session* session = Session::Of(*side.player))
                Spend(*session, pile, count);
            else if ((pile.count -= count) == 0)
                kept.bag.erase(kept.bag.begin() + (&pile - kept.bag.data()));
        }
        return taken;
    }

    static void GiveThings(const std::vector<Item>& things, const Player& player) {
        Character& kept = player.Kept();
        for (const Item& item : things) {
            // What has no series goes through AddPiles; a player's whole pile moves over with the
            // series it had. Room isn't asked for again, as CanGive has done so.
            if (item.series == 0)
                kept.AddPiles(item);
            else
                kept.bag.push_back(item);
            if (player.watcher)
                player.watcher->Gets(kept.bag.back(), true);
        }
    }

    static void MoveMoney(const Side& from, const Side& to) {
        for (const auto& [kind, amount] : from.money) {
            *from.player->Kept().Money(kind) -= amount;
            *to.player->Kept().Money(kind) += amount;
        }
        from.player->changes |= Fighter::Money;
        to.player->changes |= Fighter::Money;
    }

    template <class Message>
    void End(const Side& side, const Message& message) {
        // side lies in m_sides and dies when its entry is erased, so the players are taken out of
        // it beforehand. Callers must not use either side afterwards.
        const Player &player = *side.player, &partner = *side.partner;
        for (const Player* one : {&player, &partner})
            one->Kept().laidDown.clear();
        m_sides.erase(player.handle);
        m_sides.erase(partner.handle);
        Tell(player, message);
        Tell(partner, message);
    }

    sandbox::World& m_world;
    std::map<Handle, Side> m_sides;              // of everybody who trades
    std::set<std::pair<Handle, Handle>> m_asked; // who waits for whose answer
};

// Ends a trade even if neither of the two sends anything more. Without a Trades part there is
// nothing to do.
const EachStep g_step([](GameServer& server) {
    if (auto* trades = server.FindPart<Trades>())
        trades->Step();
});

const Joins g_joined(when::joined,
                     [](World&, Player& player) { Trades::Of(*Session::Of(player)).Forget(player.handle); });
const Joins g_returned(when::returned, [](World&, Player& player) { Trades::Of(*Session::Of(player)).Return(player); });

// --- Requests ---

const Request<CDealSystemcRequestDeal> g_ask([](Session& session, const CDealSystemcRequestDeal& request) {
    Player* other = FindNeighbour(session.world, session.player->place, request.entityName);
    // Somebody trading with himself would need two sides under one handle, and m_sides has room
    // for one.
    if (!other || other == session.player)
        return session.IsTold("Nobody by that name is here.");
    Trades::Of(session).Ask(*session.player, *other);
});
const Request<CDealSystemcReplyDeal> g_reply([](Session& session, const CDealSystemcReplyDeal& request) {
    Trades::Of(session).Reply(*session.player, request.handle, request.boAccept);
});
const Request<CDealSystemcAddDealItem> g_add([](Session& session, const CDealSystemcAddDealItem& request) {
    Trades::Of(session).LayDown(*session.player, request.itemSeries, request.pDealCount);
});
const Request<CDealSystemcDeleteDealItem> g_delete([](Session& session, const CDealSystemcDeleteDealItem& request) {
    Trades::Of(session).TakeBack(*session.player, request.itemSeries);
});
const Request<CDealSystemcChangeDealCoin> g_money([](Session& session, const CDealSystemcChangeDealCoin& request) {
    Trades::Of(session).LayDownMoney(*session.player, request.nMoneyType, request.nMoneyCount);
});
const Request<CDealSystemcLockDeal> g_lock([](Session& session, const CDealSystemcLockDeal&) {
    Trades::Of(session).Lock(*session.player);
});
const Request<CDealSystemcConfimDeal> g_agree([](Session& session, const CDealSystemcConfimDeal&) {
    Trades::Of(session).Agree(*session.player);
});
const Request<CDealSystemcCancelDeal> g_cancel([](Session& session, const CDealSystemcCancelDeal&) {
    Trades::Of(session).Cancel(*session.player);
});

// --- Commands ---

std::string LetAsk(GameServer& server, const Command::Words& words) {
    if (words.empty())
        throw std::invalid_argument("who wants to trade?");
    const Session& session = LastPlayer(server);
    const Player& last = *session.player;
    World& world = session.world;
    std::string name = fmt::format("{}", fmt::join(words, " "));
    Player& asks = BringPlayer(world, last, name);
    // The others within 10 are asked, at exactly 10 too. A bot among them starts the trade at
    // once, and asking those after him only brings a refusal.
    for (Player* player : world.FindPlace(last.place)->watched) {
        if (player != &asks && glm::length(player->position - asks.position) <= earshot)
            server.Part<Trades>().Ask(asks, *player);
    }
    return "";
}

std::string LetOffer(Session& session, const Command::Words& words) {
    const Player& player = *session.player;
    auto& trades = session.server.Part<Trades>();
    Player* partner = trades.PartnerOf(player);
    if (!partner)
        throw std::invalid_argument(player.name + " doesn't trade");
    if (words.empty())
        throw std::invalid_argument("what?");
    Character& kept = partner->Kept();
    if (words[0] == "nothing") {
        for (uint64_t series : trades.LaidDownBy(*partner))
            trades.TakeBack(*partner, series);
    } else if (words[0] == "coins" || words[0] == "yuanbao") {
        int kind = words[0] == "coins" ? eMoneyType::mtCoin : eMoneyType::mtYuanbao;
        // The purse is filled up to the amount but not lowered: for an offer of 200, 50 becomes
        // 200 and 500 stays. So the purse is no reason for LayDownMoney to refuse.
        auto amount = int64_t{ReadNumber<uint32_t>(words, 1)};
        *kept.Money(kind) = std::max(*kept.Money(kind), amount);
        partner->changes |= Fighter::Money;
        trades.LayDownMoney(*partner, kind, amount);
    } else {
        int count = words.size() > 1 ? ReadNumber<int>(words[1]) : 1;
        size_t before = kept.bag.size();
        if (!kept.AddPiles({.id = ReadNumber<int>(words[0]), .count = count}))
            throw std::invalid_argument("there is no such thing, or no room for it");
        // Only the piles behind the former end of the bag are new, and each is laid down with its
        // full count. LayDown may still refuse one, if eight are there already.
        for (size_t i = before; i < kept.bag.size(); ++i) {
            if (partner->watcher)
                partner->watcher->Gets(kept.bag[i], true);
            trades.LayDown(*partner, kept.bag[i].series, kept.bag[i].count);
        }
    }
    return "";
}

const Command g_trade("trade", "NAME",
                      "have a player ask those near him for a trade; one whom nobody plays comes for it", LetAsk);
const PlayerCommand g_offer("offer", "[WHO] ITEM [COUNT]|coins AMOUNT|yuanbao AMOUNT|nothing",
                            "have the bot that trades with a player lay something down, or take all things back",
                            LetOffer);

} // namespace

} // namespace sandbox
