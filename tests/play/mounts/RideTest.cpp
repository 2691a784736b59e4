// What carries the player, and the button that calls it.
#include "client/combat/casting/XSkillSpellManager.h"
#include "client/features/mounts/XMountManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/Skill.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"

namespace client {

namespace {

constexpr const char* button = "SkillUI/skill/skill_mount";

class Ride : public Play {
protected:
    static void Call() {
        WayIn::Await("the button", [] { return WayIn::Sees(button); });
        WayIn::Await("power", [] { return XMountManager::SP().CanSpellSkill(); });
        WidgetDriver::Tap(button);
    }
};

TEST_F(Ride, AHorseComesAndGoes) {
    Enter("ada");
    EXPECT_FALSE(WayIn::Sees(button));
    EXPECT_EQ(Run("mount 1001"), "");
    XMountManager& mounts = XMountManager::SP();
    float onFoot = XMainPlayer::Get()->Speed();
    Call();
    WayIn::Await("the horse", [&] { return mounts.IsMeRiding(); });
    EXPECT_TRUE(GlobalData::PlayerIsInRide);
    EXPECT_FALSE(mounts.IsMeMounting);
    EXPECT_FLOAT_EQ(XMainPlayer::Get()->Speed(), onFoot * 1.5f);
    StepFor(1);
    Call();
    WayIn::Await("his own feet", [&] { return !mounts.IsMeRiding(); });

    XLogicWorld::SP().ReStartAccount();
    Enter("bram");
    StepFor(1);
    EXPECT_FALSE(WayIn::Sees(button)) << "it is another one's horse";
}

TEST_F(Ride, AMountFightsAndTiresUnlessHeGetsOff) {
    Enter("ada");
    Run("mount 1");
    Call();
    XMountManager& mounts = XMountManager::SP();
    WayIn::Await("the mount", [&] { return mounts.IsMeMounting; });
    EXPECT_FALSE(mounts.IsMeRiding());
    Heard heard(sandbox.game);
    WayIn::Await("three blows without a rest", [&] {
        XSkillSpellManager::SP().MountCommonAttack();
        return heard.All<CSkillUseSkill>().size() >= 3;
    });
    WayIn::Await("less power", [&] { return mounts.CurMountPower < mounts.MaxPower - 2; });
    EXPECT_FALSE(mounts.CanSpellSkill());
    WidgetDriver::Tap(button);
    WayIn::Await("his own feet", [&] { return !mounts.IsMeMounting; });
    EXPECT_GT(mounts.CurMountPower, 0);
}

} // namespace

} // namespace client
