#include "sandbox/systems/Revival.h"

#include "protocol/Misc2.h"
#include "sandbox/systems/Belongings.h"
#include "sandbox/world/GameData.h"
#include "tables/eMoneyType.h"

namespace sandbox {

namespace {

using namespace client;

constexpr uint16_t price = 20; // yuanbao, to get up where he lies

const Request<CMisc2emcMisc2Relive> g_answer([](Session& session, const CMisc2emcMisc2Relive& request) {
    constexpr uint8_t here = 1, away = 2;
    Player& player = *session.player;
    if (!player.IsDead() || (request.nType != here && request.nType != away))
        return;
    if (request.nType == here) {
        if (!Pay(session, eMoneyType::mtYuanbao, price))
            return session.IsTold("You have too little yuanbao for that.");
        session.Send(SMisc2sReliveResult{.nResult = 1, .nYuanbao = price});
    }
    session.world.Revive(player, request.nType == here);
});

} // namespace

void OfferRevival(Session& session, const Player& dead, const Figure* murderer) {
    const auto* player = dynamic_cast<const Player*>(murderer);
    std::string name = murderer && murderer != &dead ? murderer->name : "";
    session.Send(SMisc2emsMisc2Relive{.sKillerName = name,
                                      .nSecond = static_cast<uint16_t>(World::playersReturnAfter),
                                      .nCount = 1, // of a thing that nobody has, so that money counts
                                      .nYuanbao = price,
                                      .bCanAlwaysMoneyRelife = 1,
                                      .fubenId = GameData::DungeonOf(dead.place),
                                      .KillerProFession = static_cast<uint8_t>(player ? player->Kept().vocation : 0)});
}

} // namespace sandbox
