// A guild's warehouse, and the contribution that members earn by filling it.
#include "protocol/Guild.h"

#include <algorithm>

#include "core/EPD.h"
#include "protocol/Logic.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/guild/Guilds.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/systems/Properties.h"
#include "sandbox/world/Needed.h"
#include "tables/XCfgGuild.h"
#include "tables/XCfgGuildParma.h"
#include "tables/XCfgItem.h"

namespace sandbox {

using namespace client;

// Begins the day before it hands out the record, so that a caller doesn't meet counts of an
// earlier day and nothing has to clear all records at midnight.
GuildRecord& GuildRecordOf(const Player& player) {
    auto& record = player.state->Of<GuildRecord>(player.id);
    record.BeginDay();
    return record;
}

void SendContribution(const Player& player) {
    Properties properties;
    properties.Add(EPD::PROP_ACTOR_GUILDEXP, GuildRecordOf(player).contribution);
    Session::Of(player)->Send(SLogicAvatarProps{.props = properties.Bytes()});
}

namespace {

void TellContribution(World&, Player& player) {
    SendContribution(player);
}
const Joins g_joined(when::joined, TellContribution);
const Joins g_returned(when::returned, TellContribution);

// Counts gifts and standing offers together: with 20 offers the guild has room for 580 gifts,
// since TakeIn refuses once 20 + 580 reaches 600.
constexpr size_t capacity = 600; // with what the guild always offers
constexpr size_t pageSize = 200;

const Request<CGuildGetGuildStoreItemListReq> g_list([](Session& session, const CGuildGetGuildStoreItemListReq&) {
    const Guild* guild = session.server.Part<Guilds>().Of(session);
    // Both branches end in a temporary, which this reference keeps alive until the last page is
    // sent. Somebody without a guild gets an empty list.
    const std::vector<GuildGift>& gifts = guild ? guild->warehouse : std::vector<GuildGift>();
    size_t sent = 0;
    // The first page goes out even when there is nothing to show, so that each request has an
    // answer. With 401 gifts the pages hold 200, 200 and 1; sent runs on across them.
    for (int page = 1; page == 1 || sent < gifts.size(); ++page) {
        std::vector<SGuildGetGuildStoreListResp::data_t> things;
        for (; sent < gifts.size() && things.size() < pageSize; ++sent) {
            const GuildGift& gift = gifts[sent];
            things.push_back(
                {.playerId = gift.giver, .playerName = gift.giverName, .userItemData = ItemRecord(gift.item)});
        }
        session.Send(SGuildGetGuildStoreListResp{.data = things, .page = page});
    }
});

// --- Giving ---

bool IsGoodEnough(const Item& item, const XCfgItem& row) {
    constexpr int lastGear = 10;
    // Value1 of this row holds the least level and then the least quality. A thing that is exactly
    // at both floors is taken.
    const XCfgGuildParma& floor = Needed<XCfgGuildParmaMgr>(4);
    return !item.isBound && row.ItemType() >= 1 && row.ItemType() <= lastGear &&
           row.EquipLevel() >= floor.Value1()[0] && row.QualityLevel() >= floor.Value1()[1];
}

// How many of them it took.
size_t TakeIn(Session& session, Guild& guild, GuildMember& giver, const CGuildSaveItemToGuildDepot& request) {
    Character& kept = session.player->Kept();
    // The size before is kept to tell how many things were taken, since any of those asked for may
    // be skipped.
    size_t before = guild.warehouse.size(), offered = Needed<XCfgGuildMgr>(1).storeGood().size();
    for (const auto& wanted : request.data) {
        Item* item = kept.Find(wanted.series);
        const XCfgItem* row = item ? XCfgItemMgr::SP().GetConfig(item->id) : nullptr;
        // Covers things the player doesn't have, things without a row in the table and things
        // below the floors. They are passed over, and the rest of the request still counts.
        if (!row || !IsGoodEnough(*item, *row))
            continue;
        // Checked for each thing, as the warehouse grows within the loop. What was taken before it
        // was full stays given.
        if (offered + guild.warehouse.size() >= capacity) {
            session.IsTold("The guild bank is full.");
            break;
        }
        // The thing is copied into the warehouse before Spend takes the whole stack from the
        // player. A stack is one gift and earns its ContributeSell once; TakeOut likewise asks its
        // price once for each gift.
        guild.warehouse.push_back({*item, giver.id, giver.name});
        GuildRecordOf(*session.player).contribution += row->ContributeSell();
        giver.given += row->ContributeSell();
        Spend(session, *item, item->count);
    }
    return guild.warehouse.size() - before;
}

const Request<CGuildSaveItemToGuildDepot> g_give([](Session& session, const CGuildSaveItemToGuildDepot& request) {
    AsMember(session, [&](Guilds& guilds, Guild& guild, GuildMember& self) {
        size_t count = TakeIn(session, guild, self, request);
        // Nothing was taken, so neither the contribution nor the warehouse has changed and nobody
        // needs to hear of it.
        if (count == 0)
            return;
        SendContribution(*session.player);
        guilds.SendAll(guild, SGuildGetGuildStoreResp{});
        guilds.Tell(guild, count == 1 ? "{} gave a thing to the guild bank." : "{} gave {} things to the guild bank.",
                    {self.name, std::to_string(count)});
    });
});

// --- Taking ---

bool PayGuild(Session& session, int64_t price) {
    int& contribution = GuildRecordOf(*session.player).contribution;
    // A price of zero or less is refused, so a thing without a price can't be had this way. Once
    // past this check the price is no more than an int holds, and the contribution can't fall
    // below zero.
    if (price <= 0 || contribution < price)
        return false;
    contribution -= static_cast<int>(price);
    SendContribution(*session.player);
    return true;
}

// Some of what the guild always offers.
bool Exchange(Session& session, uint64_t kind, int count) {
    // For an exchange the client's series field carries the id of a kind of item, not the series
    // of a single thing.
    auto id = static_cast<int>(kind);
    const TableList<int>& offered = Needed<XCfgGuildMgr>(1).storeGood();
    if (count <= 0 || std::ranges::count(std::vector<int>(offered.begin(), offered.end()), id) == 0)
        return false;
    // Multiplied in 64 bits, so that a large count can't wrap round to a small price.
    int64_t price = int64_t{Needed<XCfgItemMgr>(id).ContributeBuy()} * count;
    // The order matters: first whether he can afford it, then the giving, and the payment last. If
    // Give fails, nothing has been paid, and as the contribution was compared before, PayGuild has
    // enough to take.
    return price > 0 && price <= GuildRecordOf(*session.player).contribution &&
           session.world.Give(*session.player, id, count) && PayGuild(session, price);
}

bool TakeOut(Session& session, std::vector<GuildGift>& gifts, uint64_t series) {
    Character& kept = session.player->Kept();
    auto gift = std::ranges::find(gifts, series, [](const GuildGift& one) { return one.item.series; });
    // PayGuild comes last, so that nobody pays for a gift that is gone or that his full bag can't
    // hold.
    if (gift == gifts.end() || !kept.HasRoom() ||
        !PayGuild(session, Needed<XCfgItemMgr>(gift->item.id).ContributeBuy()))
        return false;
    // Copied to the bag before the erase, which ends the iterator.
    kept.bag.push_back(gift->item);
    gifts.erase(gift);
    session.Gets(kept.bag.back(), true);
    return true;
}

bool Destroy(std::vector<GuildGift>& gifts, uint64_t series) {
    return std::erase_if(gifts, [series](const GuildGift& gift) { return gift.item.series == series; }) > 0;
}

const Request<CGuildRemoveItemToBag> g_take([](Session& session, const CGuildRemoveItemToBag& request) {
    AsMember(session, [&](Guilds& guilds, Guild& guild, const GuildMember& self) {
        // Numbered 0, 1 and 2, as operType counts them.
        enum { destroy, takeOut, exchange };
        auto isThere = [&guild](const auto& wanted) {
            return std::ranges::any_of(guild.warehouse,
                                       [&](const GuildGift& gift) { return gift.item.series == wanted.series; });
        };
        // Only when none of the wanted gifts is left is he told so, and his client is made to ask
        // for the list again. If some are left, the loop below takes those and passes over the
        // others.
        if (request.operType == takeOut && std::ranges::none_of(request.data, isThere)) {
            session.IsTold("It is gone. Somebody was faster.");
            return session.Send(SGuildGetGuildStoreResp{});
        }
        bool isDone = false;
        // Each call stands before the ||, so that it is made even after an earlier success. The
        // other way round, the loop would stop doing things after the first one that worked.
        for (const auto& wanted : request.data) {
            if (request.operType == exchange)
                isDone = Exchange(session, wanted.series, wanted.num) || isDone;
            else if (request.operType == takeOut)
                isDone = TakeOut(session, guild.warehouse, wanted.series) || isDone;
            else if (request.operType == destroy && self.IsOfficer())
                isDone = Destroy(guild.warehouse, wanted.series) || isDone;
        }
        // One success is enough to count as done. An exchange leaves the warehouse as it was, so
        // the other members needn't look again.
        if (!isDone)
            session.Send(SGuildRemoveToBagFail{.failType = 1});
        else if (request.operType != exchange)
            guilds.SendAll(guild, SGuildGetGuildStoreResp{});
    });
});

std::string Contribution(Session& session, const Command::Words& words) {
    // Sets the contribution instead of adding to it. What the member has given to his guild, which
    // is counted apart, stays the same.
    GuildRecordOf(*session.player).contribution = ReadNumber<uint16_t>(words, 0);
    SendContribution(*session.player);
    return "";
}

const PlayerCommand g_contribution("contribution", "[WHO] COUNT", "let a player have done so much for the guild",
                                   Contribution);

} // namespace

} // namespace sandbox
