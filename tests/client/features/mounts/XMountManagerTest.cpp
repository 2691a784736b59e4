/*
 * Drives the mount manager by attribute events, a server message and direct calls, and checks what
 * it then reports about riding, power and slots. The fixture answers attribute questions from a
 * map, so a test changes the map first and then sends the event that makes the manager look again.
 * Power limits come from a table row that the test fills in.
 */
#include "client/features/mounts/XMountManager.h"

#include "client/core/ask/Mounts.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/GlobalData.h"
#include "core/EPD.h"
#include "protocol/MountsSystem.h"
#include "tests/client/tables/TextTable.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class Mounts : public testing::Test {
protected:
    Mounts() {
        // The flag and the map are static and outlive a test, so values left by one would leak
        // into the next.
        GlobalData::PlayerIsInRide = false;
        s_attributes.clear();
        ask::ownAttribute.AnswerWith([](int id) { return s_attributes[id]; });
    }

    CleanWorld world;
    static inline std::map<int, int> s_attributes;
};

TEST_F(Mounts, WhatHeSitsOnFollowsHisAttribute) {
    // Below 1000 is a mount, above it a ride, and 0 and 1000 are neither. The last case has 1 in
    // its low 16 bits and counts as mount 1, whatever stands above them.
    const struct {
        int attribute;
        bool isMounted, isRiding;
    } cases[] = {{1, true, false},    {999, true, false}, {1000, false, false},
                 {1001, false, true}, {0, false, false},  {0x10001, true, false}};
    XMountManager& mounts = XMountManager::SP();
    for (const auto& [attribute, isMounted, isRiding] : cases) {
        s_attributes[EPD::PROP_ACTOR_RIDE_USE_ID] = attribute;
        SendEvent(EEvent::Main_PropMount);
        EXPECT_EQ(mounts.IsMeMounting, isMounted) << attribute;
        EXPECT_EQ(mounts.IsMeRiding(), isRiding) << attribute;
        EXPECT_EQ(GlobalData::PlayerIsInRide, isRiding) << attribute;
    }
}

TEST_F(Mounts, PowerComesFromTheTable) {
    test::FillTable<XCfgMount>(R"(
MountIndex int	MountMaxPower int	CostPower int	AddPower int
2	120	3	4
)");
    XMountManager& mounts = XMountManager::SP();
    // Reaching 120 of 120 gives true and the change to mount 0 gives false; the message with 119
    // must add no event of its own.
    std::vector<bool> shown;
    XEventManager::SP().AddHandler([&shown](int, Arguments args) { shown.push_back(args[0].As<bool>()); },
                                   {EEvent::SetMountActive});
    Hear<SMountsSystemSendMountSkillInfo>::Tell({.mountId = 2, .power = 119});
    ask::MountPower power = ask::mountPower();
    EXPECT_EQ(power.most, 120);
    EXPECT_EQ(power.cost, 3);
    EXPECT_EQ(power.gain, 4);
    EXPECT_FALSE(mounts.CanSpellSkill());
    ask::setMountPower(120);
    EXPECT_TRUE(mounts.CanSpellSkill());

    mounts.SetCurMountInfo(0, 100);
    EXPECT_EQ(mounts.MaxPower, 100);
    EXPECT_FALSE(mounts.CanSpellSkill()) << "it would never come back";
    EXPECT_EQ(shown, (std::vector<bool>{true, false}));
}

TEST_F(Mounts, HaveSlots) {
    XMountManager& mounts = XMountManager::SP();
    s_attributes[EPD::PROP_ACTOR_RIDE_OWN_FLAG] = 2;
    EXPECT_TRUE(mounts.CheckMountSlotEnough()) << "for his first one";
    // Searches by slot or id must step over the null entry. Mount 8 has no slot yet, so there is
    // room until it takes slot 2.
    mounts.MountsInfoList = {nullptr, std::make_shared<MountInfo>(7), std::make_shared<MountInfo>(8)};
    mounts.MountsInfoList[1]->slotId = 1;
    EXPECT_TRUE(mounts.CheckMountSlotEnough());
    EXPECT_EQ(mounts.GetMountIdBySlotId(1), 7);
    EXPECT_EQ(mounts.GetMountIdBySlotId(2), 0);
    EXPECT_EQ(mounts.GetMountInfoFromList(8), mounts.MountsInfoList[2]);
    EXPECT_EQ(mounts.GetMountInfoFromList(9), nullptr);
    mounts.MountsInfoList[2]->slotId = 2;
    EXPECT_FALSE(mounts.CheckMountSlotEnough());
    EXPECT_TRUE(mounts.IsMountSlotOpen(2));
    EXPECT_FALSE(mounts.IsMountSlotOpen(3));

    MountInfo& info = *mounts.MountsInfoList[1];
    // The status None counts as owned and Active does not, contrary to what the words suggest.
    info.status = MountStatus_Active;
    EXPECT_FALSE(info.IsMountGot());
    info.status = MountStatus_None;
    EXPECT_TRUE(info.IsMountGot());
    mounts.ClearData();
    EXPECT_EQ(mounts.GetMountIdBySlotId(1), 0);
}

} // namespace

} // namespace client
