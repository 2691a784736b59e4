/*
 * Plays the server's buff messages to their handlers and checks the list of buffs on the main
 * player, along with the counts that are announced while it changes.
 */
#include <gmock/gmock.h>

#include "client/core/XEventManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XObjectManager.h"
#include "protocol/Buff.h"
#include "tables/XCfgBuff.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/World.h"
#include "tools/pack/TableWriter.h"

namespace client {

namespace {

using testing::ElementsAre;

TEST(BuffHandlerTest, AWholeListTakesThePlaceOfTheLast) {
    World world;
    FakeBody::Provide();
    // Packed from the game's own table, which must have rows for the buffs used here.
    XCfgBuffMgr::SP().GetBase().Init(tools::TableWriter("content/tables").Write("XCfgBuff"), "XCfgBuff");
    XMainPlayer player;
    player.ID = 7;
    XObjectManager::SP().SetMainPlayer(&player);
    Hear<SBuffAddBuff>::Tell({.Handle = 7, .BuffId = 201, .RestTime = 10, .valueAddTimes = 1});
    Hear<SBuffAddBuff>::Tell({.Handle = 8, .BuffId = 202}); // nobody
    EXPECT_THAT(player.BuffOper()->GetBuffList(), ElementsAre(201));

    std::vector<int> counts;
    // The second argument of the event is the new count. This handler comes after buff 201, so its
    // addition isn't heard.
    XEventManager::SP().AddHandler([&](int, Arguments args) { counts.push_back(*args[1].To<int>()); },
                                   {EEvent::buff_ChangeCount});
    const SBuffEntityBuffListResp::buffData_t buffs[] = {{.buffId = 303, .restTime = 5}, {.buffId = 302}};
    // The list reaches the main player although its handle is 0.
    Hear<SBuffEntityBuffListResp>::Tell({.handle = 0, .buffData = buffs});
    EXPECT_THAT(player.BuffOper()->GetBuffList(), ElementsAre(302, 303));
    Hear<SBuffDeleteBuff>::Tell({.Handle = 7, .Id = 302});
    // The old buff goes first, giving 0, then the two new ones make 1 and 2, and the deletion
    // leaves 1.
    EXPECT_THAT(counts, ElementsAre(0, 1, 2, 1));
}

} // namespace

} // namespace client
