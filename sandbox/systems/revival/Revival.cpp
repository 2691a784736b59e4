#include "sandbox/systems/revival/Revival.h"

#include <algorithm>
#include <cmath>

#include "protocol/Logic.h"
#include "protocol/Misc2.h"
#include "sandbox/systems/activities/Dungeon.h"
#include "sandbox/systems/items/Belongings.h"
#include "tables/eMoneyType.h"

namespace sandbox {

namespace {

using namespace client;

// To get up where he lies: one feather, or yuanbao.
constexpr int feather = 62860;
constexpr uint16_t price = 20;
constexpr int mostInDungeon = 3; // in one go

bool PayYuanbao(Session& session) {
    uint16_t areAllBound = session.player->Kept().boundYuanbao >= price;
    if (!PayBoundFirst(session, eMoneyType::mtYuanbao, price))
        return false;
    session.Send(SMisc2sReliveResult{.nResult = 1, .nItemCount = areAllBound, .nYuanbao = price});
    return true;
}

bool PayToStay(Session& session) {
    if (!SpendKind(session, feather, 1))
        return PayYuanbao(session);
    session.Send(SMisc2sReliveResult{.nResult = 1, .nItemId = feather, .nItemCount = 1});
    return true;
}

const Request<CMisc2emcMisc2Relive> g_answer([](Session& session, const CMisc2emcMisc2Relive& request) {
    constexpr uint8_t here = 1, away = 2;
    Player& player = *session.player;
    if (!player.IsDead() || (request.nType != here && request.nType != away))
        return;
    if (request.nType == here) {
        DungeonVisit& visit = VisitOf(player);
        if (visit.dungeon != 0 && visit.revivals >= mostInDungeon)
            return session.IsTold("This place lets nobody get up that often.");
        if (!PayToStay(session))
            return session.IsTold("You have too few yuanbao for that.");
        ++visit.revivals;
    }
    session.world.Revive(player, request.nType == here);
});

const Joins g_revived(when::revived, [](World&, Player& player) {
    constexpr uint16_t revivalSound = 61005;
    if (Session* session = Session::Of(player))
        session->Send(SLogicPlaySound{.Id = revivalSound});
});

} // namespace

void OfferRevival(Session& session, const Player& dead, const Figure* murderer) {
    if (murderer == &dead)
        murderer = nullptr;
    const auto* player = dynamic_cast<const Player*>(murderer);
    double left = dead.isArriving ? World::playersReturnAfter : std::max(dead.returnsAt - session.world.Time(), 0.0);
    const DungeonVisit& visit = VisitOf(dead);
    int used = visit.dungeon != 0 ? visit.revivals : 0; // elsewhere there is no limit
    std::string name = player ? player->name : murderer ? session.Translated(murderer->name) : "";
    session.Send(SMisc2emsMisc2Relive{.sKillerName = name,
                                      .nSecond = static_cast<uint16_t>(std::ceil(left)),
                                      .nItemId = feather,
                                      .nCount = 1,
                                      .nYuanbao = price,
                                      .nReliveCount = static_cast<uint16_t>(mostInDungeon - used),
                                      .bCanAlwaysMoneyRelife = static_cast<uint8_t>(visit.dungeon == 0 ? 1 : 0),
                                      .fubenId = visit.dungeon,
                                      .KillerProFession = static_cast<uint8_t>(player ? player->Kept().vocation : 0)});
}

} // namespace sandbox
