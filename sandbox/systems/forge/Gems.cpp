// Gems in the sockets of worn gear. The tables JewelPos and JewelCost tell what fits and what comes next.
#include <algorithm>

#include "protocol/Equip.h"
#include "sandbox/systems/forge/Forge.h"
#include "sandbox/world/Needed.h"
#include "tables/eMoneyType.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgJewelCost.h"
#include "tables/XCfgJewelPos.h"

namespace sandbox {

namespace {

using namespace client;

// Positions in requests count from 0 to 3.
constexpr int sockets = 4;

const Joins g_strength(when::strong, [](const Player& player, Bonuses& bonuses) {
    for (const Item& piece : WornBy(player)) {
        // A number that has no row among the items adds nothing.
        for (int gem : piece.gems) {
            if (const XCfgItem* row = XCfgItemMgr::SP().GetConfig(gem))
                bonuses.Add(row->AttrTypes(), row->AttrValues());
        }
    }
});

// The third socket wants a grade of the piece, the fourth a VIP grade of its owner.
bool IsOpen(const Player& player, const Item& piece, int socket) {
    // Without a row for the limit the socket stays closed.
    auto reaches = [](int value, int param) {
        const XCfgGameParam* limit = XCfgGameParamMgr::SP().GetConfig(param);
        return limit && static_cast<float>(value) >= limit->Value();
    };
    if (socket == 2)
        return reaches(Needed<XCfgItemMgr>(piece.id).EquipLevel(), 96);
    // Sockets 0 and 1 are open to everybody. As 2 has returned above, only 3 gets as far as the
    // VIP grade.
    return socket < 2 || reaches(player.Kept().vip, 97);
}

// The gem's row tells its type, and the row for the piece's item type lists the types that it
// takes. If either row is missing, nothing fits.
bool Fits(int gem, const Item& piece) {
    const XCfgJewelCost* kind = XCfgJewelCostMgr::SP().GetConfig(gem);
    const XCfgJewelPos* part = XCfgJewelPosMgr::SP().GetConfig(Needed<XCfgItemMgr>(piece.id).ItemType());
    return kind && part && std::ranges::count(part->JewelType(), kind->GemType()) > 0;
}

// None when he doesn't wear the piece, or it has no such socket.
int* FindSocket(const Player& player, uint64_t series, int socket) {
    Item* piece = socket >= 0 && socket < sockets ? FindWorn(player, series) : nullptr;
    // Fits and IsOpen rely on this row through Needed, so a piece without one must end here.
    if (!piece || !XCfgItemMgr::SP().GetConfig(piece->id))
        return nullptr;
    // A piece may have stored fewer gems than it has sockets. The new ones are filled with 0,
    // which means empty, and the index below is then valid.
    piece->gems.resize(sockets);
    return &piece->gems[static_cast<size_t>(socket)];
}

// A gem that was set belongs to its owner for good.
bool TakeOut(Session& session, int gem) {
    // An empty socket counts as done. False means that the gem couldn't be given, and then callers
    // must leave it where it is.
    return gem == 0 || session.world.Give(*session.player, gem, 1, true);
}

const Request<CEquipSetJewel> g_set([](Session& session, const CEquipSetJewel& request) {
    Player& player = *session.player;
    int* socket = FindSocket(player, request.equipGuid, request.pos);
    const Item* found = player.Kept().Find(request.jewelGuid);
    // TakeRefusal clears its mark, so it comes after the tests for the socket and the gem.
    if (!socket || !found || TakeRefusal(player))
        return;
    const Item& piece = *FindWorn(player, request.equipGuid);
    // Copied now, because giving the old gem back may move the things in the bag and leave the
    // pointer stale.
    int gem = found->id;
    if (!Fits(gem, piece) || !IsOpen(player, piece, request.pos))
        return session.IsTold("That gem doesn't fit there.");
    // The old gem goes back before the new one is spent. If that fails, the request ends with
    // socket and bag as they were. The pointer to the socket outlasts this, since it leads into
    // the worn gear and not into the bag.
    if (!TakeOut(session, *socket))
        return;
    Spend(session, *player.Kept().Find(request.jewelGuid), 1); // what came out may have moved it
    *socket = gem;
    session.Send(
        SEquipsetJewelBack{.equipGuid = piece.series, .jewelId = static_cast<uint32_t>(gem), .pos = request.pos});
    session.world.Recount(player);
});

const Request<CEquipDownJewel> g_takeOut([](Session& session, const CEquipDownJewel& request) {
    Player& player = *session.player;
    int* socket = FindSocket(player, request.equipGuid, request.pos);
    // The order matters: a refusal must come before TakeOut, which already puts the gem into the
    // bag. After TakeOut has succeeded, the socket has to be emptied, or the gem would exist
    // twice.
    if (!socket || *socket == 0 || TakeRefusal(player) || !TakeOut(session, *socket))
        return;
    *socket = 0;
    session.Send(SEquipdownJewelBack{.pos = request.pos, .equipGuid = request.equipGuid});
    session.world.Recount(player);
});

const Request<CEquipJewelUpGrade> g_upgrade([](Session& session, const CEquipJewelUpGrade& request) {
    Player& player = *session.player;
    int* socket = FindSocket(player, request.itemGuid, request.pos);
    const XCfgJewelCost* gem = socket ? XCfgJewelCostMgr::SP().GetConfig(*socket) : nullptr;
    // An empty socket has no gem to raise, and a next id of 0 marks the last level.
    if (!gem || gem->NextLevelJewelId() == 0 || TakeRefusal(player))
        return;
    // Paying is the last condition, so nothing is charged for a gem that can't be raised.
    if (!Pay(session, eMoneyType::mtYuanbao, gem->UpGradeCost()))
        return session.IsTold("You have too few yuanbao for that.");
    *socket = static_cast<int>(gem->NextLevelJewelId());
    session.Send(
        SEquipjewelUpGradeBack{.equipGuid = request.itemGuid, .jewelId = gem->NextLevelJewelId(), .pos = request.pos});
    session.world.Recount(player);
});

} // namespace

} // namespace sandbox
