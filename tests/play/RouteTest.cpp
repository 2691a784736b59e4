// Ways through several places.
#include "client/core/XEventManager.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XNpc.h"
#include "client/world/scene/XSceneManager.h"
#include "tests/play/Play.h"

namespace client {

namespace {

constexpr int willowford = 1003, fields = 2001, stonehaven = 1002;
constexpr int ilse = 1; // in the table of people and where they stand

class RoutePlay : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
    }
    void Go(const char* where, int place) {
        Run(std::string("go ") + where);
        AwaitPlace(place);
    }
    static void AwaitPlace(int place) {
        WayIn::Await("the place", [place] {
            return XSceneManager::SP().LoadedSceneId == place && MobileUtil::SceneSate == ESceneState::eSceneLoaded;
        });
    }
};

TEST_F(RoutePlay, TwoGatesThenIlse) {
    Go("1002 64 10", stonehaven);
    XMainPlayer* player = XMainPlayer::Get();
    Ref<XNpc> met;
    float distance = 0;
    XEventManager::SP().AddHandler(
        [&](int, Arguments args) {
            met = dynamic_cast<XNpc*>(args[0].As<Object*>());
            distance = XUtil::CalcDistanceXZ(player->Position(), met->Position());
        },
        {EEvent::Quest_SetNpc});
    ASSERT_TRUE(player->LeaveFor({60.5f, 0, 64.5f}, willowford, {0, ilse, PathEndActionType::PE_ACT_TALKNPC}));
    AwaitPlace(fields);
    EXPECT_FALSE(met);
    AwaitPlace(willowford);
    WayIn::Await("a talk", [&] { return met.Get() != nullptr; });
    EXPECT_EQ(met->KindIndex(), ilse);
    EXPECT_LT(distance, 3);
}

} // namespace

} // namespace client
