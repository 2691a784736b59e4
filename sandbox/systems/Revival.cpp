/*
 * Lets a dead player get up again. OfferRevival tells his client the terms; the answer to its
 * request checks them, takes the payment, counts the use in a dungeon and has the world revive
 * him. Both read the count through RevivalsOf, which starts it anew in another dungeon.
 */
#include "sandbox/systems/Revival.h"

#include <algorithm>

#include "protocol/Misc2.h"
#include "sandbox/systems/Belongings.h"
#include "sandbox/world/GameData.h"
#include "tables/eMoneyType.h"

namespace sandbox {

namespace {

using namespace client;

// To get up where he lies: one feather, or yuanbao.
constexpr int feather = 62860;
constexpr uint16_t price = 20;
constexpr int mostInDungeon = 3; // in one go

struct Revivals {
    int dungeon = 0; // 0 is none; elsewhere there is no limit
    int used = 0;    // there
    static void Describe(engine::ClassBuilder<Revivals>& self);
};

DESCRIBE(Revivals) {
    FIELD(dungeon);
    FIELD(used);
}

// The count holds for one dungeon number only: as soon as his place gives another, 0 included, the
// record is replaced and used is 0 again.
Revivals& RevivalsOf(const Player& player) {
    auto& revivals = player.state->Of<Revivals>(static_cast<uint64_t>(player.id));
    int dungeon = GameData::DungeonOf(player.place);
    if (revivals.dungeon != dungeon)
        revivals = {.dungeon = dungeon};
    return revivals;
}

// Called for its side effect. Otherwise somebody who leaves a dungeon and comes back, without
// dying in between, would keep his old count.
const Joins g_comes(when::entered, [](World&, Player& player) {
    if (player.watcher)
        RevivalsOf(player);
});

// The bound ones first.
bool PayYuanbao(Session& session) {
    // With 8 bound, 12 of the others are needed. The check comes before both payments, so a
    // refusal takes nothing.
    const Character& kept = session.player->Kept();
    int64_t bound = std::min<int64_t>(kept.boundYuanbao, price);
    if (kept.yuanbao < price - bound)
        return false;
    Pay(session, eMoneyType::mtBindYuanbao, bound);
    Pay(session, eMoneyType::mtYuanbao, price - bound);
    session.Send(SMisc2sReliveResult{
        .nResult = 1, .nItemCount = static_cast<uint16_t>(bound == price ? 1 : 0), .nYuanbao = price});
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
        Revivals& revivals = RevivalsOf(player);
        // Checked before the payment, so that nobody pays for a refusal, while the count rises
        // only after it has succeeded. Going away costs nothing and isn't counted.
        if (revivals.dungeon != 0 && revivals.used >= mostInDungeon)
            return session.IsTold("This place lets nobody get up that often.");
        if (!PayToStay(session))
            return session.IsTold("You have too little yuanbao for that.");
        if (revivals.dungeon != 0)
            ++revivals.used;
    }
    session.world.Revive(player, request.nType == here);
});

} // namespace

void OfferRevival(Session& session, const Player& dead, const Figure* murderer) {
    if (murderer == &dead)
        murderer = nullptr;
    const auto* player = dynamic_cast<const Player*>(murderer);
    // After two uses in a dungeon 1 is left. Elsewhere used stays 0, so 3 is sent along with the
    // flag for no limit.
    const Revivals& revivals = RevivalsOf(dead);
    session.Send(SMisc2emsMisc2Relive{.sKillerName = murderer ? murderer->name : "",
                                      .nSecond = static_cast<uint16_t>(World::playersReturnAfter),
                                      .nItemId = feather,
                                      .nCount = 1,
                                      .nYuanbao = price,
                                      .nReliveCount = static_cast<uint16_t>(mostInDungeon - revivals.used),
                                      .bCanAlwaysMoneyRelife = static_cast<uint8_t>(revivals.dungeon == 0 ? 1 : 0),
                                      .fubenId = revivals.dungeon,
                                      .KillerProFession = static_cast<uint8_t>(player ? player->Kept().vocation : 0)});
}

} // namespace sandbox
