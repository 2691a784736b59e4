/*
 * Gives a character buffs by number and checks the list, the times and the events that come of it.
 * The buff table is loaded before the first AddBuff.
 */
#include "client/world/entities/XBuffOper.h"

#include <gmock/gmock.h>

#include "client/core/XEventManager.h"
#include "client/world/entities/XCharacter.h"
#include "tables/XCfgBuff.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/World.h"
#include "tools/pack/TableWriter.h"

namespace client {

namespace {

using testing::ElementsAre;

TEST(XBuffOperTest, KeepsWhatTheServerTellsByItsNumber) {
    World world;
    FakeBody::Provide();
    XCfgBuffMgr::SP().GetBase().Init(tools::TableWriter("content/tables").Write("XCfgBuff"), "XCfgBuff");
    std::vector<int> told;
    for (int event : {EEvent::Buff_AddBuff, EEvent::Buff_RemoveBuff, EEvent::buff_ChangeCount})
        XEventManager::SP().AddHandler([&told](int evt, Arguments) { told.push_back(evt); }, {event});
    XCharacter wolf(uint64_t{1} << 32 | 7);
    XBuffOper& buffs = *wolf.BuffOper();
    for (uint16_t id : {303, 201, 302})
        buffs.AddBuff(id, 0, 1);
    EXPECT_THAT(buffs.GetBuffList(), ElementsAre(201, 302, 303));
    XBuff* frozen = buffs.GetBuff(302);
    // A duration of 0 is stored as an end time of -1, which means no end.
    EXPECT_EQ(frozen->endTime, -1) << "for good";
    Frame::Step(5);
    told.clear();
    // Adding a number he already has renews the same object: the end counts from the current
    // frame, and valueAddTimes becomes 2 rather than 1 + 2.
    EXPECT_EQ(buffs.AddBuff(302, 30, 2), frozen);
    EXPECT_EQ(frozen->endTime, Frame::Time() + 30);
    EXPECT_EQ(frozen->valueAddTimes, 2);
    buffs.RemoveBuff(201);
    EXPECT_THAT(told, ElementsAre(EEvent::Buff_AddBuff, EEvent::buff_ChangeCount, EEvent::Buff_RemoveBuff,
                                  EEvent::buff_ChangeCount));
    told.clear();
    buffs.RemoveBuff(201);
    EXPECT_FALSE(buffs.AddBuff(4711, 5, 1));
    // Buffs 302 and 303 are still there, yet Clear drops them without an event.
    buffs.Clear();
    EXPECT_EQ(buffs.GetBuffCount(), 0);
    EXPECT_THAT(told, ElementsAre());
}

} // namespace

} // namespace client
