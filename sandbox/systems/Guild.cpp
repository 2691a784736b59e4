// The guild, of which all players are officers: its warehouse, and what they earn by filling it.
#include "protocol/Guild.h"

#include <algorithm>

#include "core/EPD.h"
#include "protocol/Bag.h"
#include "protocol/Logic.h"
#include "sandbox/server/GameServer.h"
#include "sandbox/systems/Belongings.h"
#include "sandbox/systems/CommandWords.h"
#include "sandbox/systems/Properties.h"
#include "tables/XCfgGuild.h"
#include "tables/XCfgGuildParma.h"
#include "tables/XCfgItem.h"

namespace sandbox {

namespace {

using namespace client;

constexpr uint8_t officer = 4;
constexpr size_t mostMembers = 255; // messages count them in one byte
constexpr size_t capacity = 600;    // with what the guild always offers
constexpr size_t pageSize = 200;

// Of each player.
struct Membership {
    int contribution = 0;
    static void Describe(engine::ClassBuilder<Membership>& self);
};
DESCRIBE(Membership) {
    FIELD(contribution);
}

// Of the server.
struct Warehouse {
    struct Gift {
        Item item;
        uint32_t giver = 0;
        static void Describe(engine::ClassBuilder<Gift>& self);
    };
    std::vector<Gift> gifts;
    static void Describe(engine::ClassBuilder<Warehouse>& self);
};
void Warehouse::Gift::Describe(engine::ClassBuilder<Gift>& self) {
    FIELD(item);
    FIELD(giver);
}
DESCRIBE(Warehouse) {
    FIELD(gifts);
}

std::vector<Warehouse::Gift>& GiftsOf(const Player& player) {
    return player.state->Of<Warehouse>().gifts;
}

int& ContributionOf(const Player& player) {
    return player.state->Of<Membership>(static_cast<uint64_t>(player.id)).contribution;
}

// --- What clients are told ---

void SendContribution(const Player& player) {
    Properties properties;
    properties.Add(EPD::PROP_ACTOR_GUILDEXP, ContributionOf(player));
    static_cast<Session&>(*player.watcher).Send(SLogicAvatarProps{.props = properties.Bytes()});
}

const Joins g_joined(when::joined, [](World&, Player& player) { SendContribution(player); });

void TellAll(World& world) {
    world.ForPlayed(
        [](Place&, Player& player) { static_cast<Session&>(*player.watcher).Send(SGuildGetGuildStoreResp{}); });
}

void Refuse(Session& session) {
    session.Send(SGuildRemoveToBagFail{.failType = 1});
}

const Request<CGuildMemberListReq> g_members([](Session& session, const CGuildMemberListReq&) {
    State& state = *session.player->state;
    const auto* sessions = session.visitor ? session.visitor->server.FindPart<Sessions>() : nullptr;
    std::vector<SGuildMemberListResp::memeberAttr_t> members;
    auto add = [&](uint64_t id) {
        const Character& kept = state.Of<Character>(id);
        if (kept.name.empty() || members.size() == mostMembers)
            return;
        auto number = static_cast<uint32_t>(id);
        members.push_back({.id = number,
                           .handle = MakeHandle(Kind::Player, number),
                           .level = kept.level,
                           .job = static_cast<uint8_t>(kept.vocation),
                           .socialStatus = officer,
                           .state = sessions && sessions->Find(number),
                           .name = kept.name});
    };
    auto own = static_cast<uint64_t>(session.player->id);
    add(own);
    for (uint64_t id : state.Owners<Character>()) {
        if (id != own)
            add(id);
    }
    session.Send(SGuildMemberListResp{.memeberAttr = members});
});

const Request<CGuildGetGuildStoreItemListReq> g_list([](Session& session, const CGuildGetGuildStoreItemListReq&) {
    const std::vector<Warehouse::Gift>& gifts = GiftsOf(*session.player);
    size_t sent = 0;
    for (int page = 1; page == 1 || sent < gifts.size(); ++page) {
        std::vector<SGuildGetGuildStoreListResp::data_t> things;
        for (; sent < gifts.size() && things.size() < pageSize; ++sent) {
            const Warehouse::Gift& gift = gifts[sent];
            things.push_back({.playerId = gift.giver,
                              .playerName = session.player->state->Of<Character>(gift.giver).name,
                              .userItemData = ItemRecord(gift.item)});
        }
        session.Send(SGuildGetGuildStoreListResp{.data = things, .page = page});
    }
});

// --- Giving ---

bool IsGoodEnough(const Item& item, const XCfgItem& row) {
    constexpr int lastGear = 10;
    const XCfgGuildParma& floor = *XCfgGuildParmaMgr::SP().GetConfig(4);
    return !item.isBound && row.ItemType() >= 1 && row.ItemType() <= lastGear &&
           row.EquipLevel() >= floor.Value1()[0] && row.QualityLevel() >= floor.Value1()[1];
}

const Request<CGuildSaveItemToGuildDepot> g_give([](Session& session, const CGuildSaveItemToGuildDepot& request) {
    Character& kept = session.player->Kept();
    std::vector<Warehouse::Gift>& gifts = GiftsOf(*session.player);
    size_t before = gifts.size(), offered = XCfgGuildMgr::SP().GetConfig(1)->storeGood().size();
    for (const auto& wanted : request.data) {
        Item* item = kept.Find(wanted.series);
        const XCfgItem* row = item ? XCfgItemMgr::SP().GetConfig(item->id) : nullptr;
        if (!row || !IsGoodEnough(*item, *row))
            continue;
        if (offered + gifts.size() >= capacity) {
            session.IsTold("The guild's warehouse is full.");
            break;
        }
        gifts.push_back({*item, static_cast<uint32_t>(session.player->id)});
        ContributionOf(*session.player) += row->ContributeSell();
        Spend(session, *item, item->count);
    }
    if (gifts.size() == before)
        return;
    SendContribution(*session.player);
    TellAll(session.world);
});

// --- Taking ---

bool PayGuild(Session& session, int64_t price) {
    int& contribution = ContributionOf(*session.player);
    if (price <= 0 || contribution < price)
        return false;
    contribution -= static_cast<int>(price);
    SendContribution(*session.player);
    return true;
}

// Some of what the guild always offers.
bool Exchange(Session& session, uint64_t kind, int count) {
    auto id = static_cast<int>(kind);
    const TableList<int>& offered = XCfgGuildMgr::SP().GetConfig(1)->storeGood();
    if (count <= 0 || std::ranges::count(std::vector<int>(offered.begin(), offered.end()), id) == 0)
        return false;
    int64_t price = int64_t{XCfgItemMgr::SP().GetConfig(id)->ContributeBuy()} * count;
    return price > 0 && price <= ContributionOf(*session.player) && session.world.Give(*session.player, id, count) &&
           PayGuild(session, price);
}

bool TakeOut(Session& session, uint64_t series) {
    std::vector<Warehouse::Gift>& gifts = GiftsOf(*session.player);
    Character& kept = session.player->Kept();
    auto gift = std::ranges::find(gifts, series, [](const Warehouse::Gift& one) { return one.item.series; });
    if (gift == gifts.end() || !kept.HasRoom() ||
        !PayGuild(session, XCfgItemMgr::SP().GetConfig(gift->item.id)->ContributeBuy()))
        return false;
    kept.bag.push_back(gift->item);
    gifts.erase(gift);
    session.Gets(kept.bag.back(), true);
    return true;
}

bool Destroy(Session& session, uint64_t series) {
    return std::erase_if(GiftsOf(*session.player),
                         [series](const Warehouse::Gift& gift) { return gift.item.series == series; }) > 0;
}

const Request<CGuildRemoveItemToBag> g_take([](Session& session, const CGuildRemoveItemToBag& request) {
    enum { destroy, takeOut, exchange };
    bool isDone = false;
    for (const auto& wanted : request.data) {
        if (request.operType == exchange)
            isDone = Exchange(session, wanted.series, wanted.num) || isDone;
        else if (request.operType == takeOut)
            isDone = TakeOut(session, wanted.series) || isDone;
        else if (request.operType == destroy)
            isDone = Destroy(session, wanted.series) || isDone;
    }
    if (!isDone)
        Refuse(session);
    else if (request.operType != exchange)
        TellAll(session.world);
});

std::string Contribution(GameServer& server, const Command::Words& given) {
    Command::Words words = given;
    Session& session = TakePlayer(server, words);
    ContributionOf(*session.player) = ReadNumber<uint16_t>(words, 0);
    SendContribution(*session.player);
    return "";
}

const Command g_contribution("contribution", "[WHO] COUNT", "let a player have done so much for the guild",
                             Contribution);

} // namespace

} // namespace sandbox
