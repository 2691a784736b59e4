// From place to place, as the server orders.
#include "client/tables/XStringManager.h"
#include "protocol/Logic.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Checks what the client does with orders that arrive before or during a load, and with a place
// that doesn't exist. Order sends from the server's side, AwaitLoad waits until a load is under
// way, and LoadsUntil counts the loads since the last count.
constexpr uint16_t fields = 2001, stonehaven = 1002; // places

class Orders : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        // Taken after Enter, so the loads on the way in don't count.
        m_loads = SceneLoader::LoadCount();
    }
    void Order(uint16_t place) { sandbox.game.Visitors().front()->Send(SLogicEnterScene{.sceneId = place}); }
    static void AwaitLoad() {
        WayIn::Await("a load", [] { return XLogicWorld::SP().Loading(); });
    }
    // And how many places were set up until then.
    int LoadsUntil(int place) {
        WayIn::Await("the place", [place] {
            return XLogicWorld::SP().LastSceneID == place && MobileUtil::SceneSate == ESceneState::eSceneLoaded;
        });
        WayIn::StepFor(1);
        EXPECT_EQ(XLogicWorld::SP().LastSceneID, place);
        EXPECT_FALSE(XUIManager::SP().IsShow(EUIPanel::eLoadSceneUI));
        // Returns the difference and keeps the new count: with 3 before and 5 now it gives 2, and
        // the next call starts from 5.
        return SceneLoader::LoadCount() - std::exchange(m_loads, SceneLoader::LoadCount());
    }

private:
    int m_loads = 0;
};

TEST_F(Orders, TheNewestCounts) {
    Order(fields);
    Order(stonehaven);
    EXPECT_EQ(LoadsUntil(stonehaven), 1) << "nothing had begun yet";

    Order(fields);
    AwaitLoad();
    Order(fields);
    EXPECT_EQ(LoadsUntil(fields), 1) << "it is answered when the place stands";

    Order(stonehaven);
    AwaitLoad();
    Order(fields);
    Order(stonehaven);
    Order(fields);
    // The load of stonehaven that had begun is one. Of the three orders during it only the last is
    // carried out, which makes two.
    EXPECT_EQ(LoadsUntil(fields), 2);
}

TEST_F(Orders, APlaceThatIsMissingLeadsBackToTheLogin) {
    world.Expect("scene/scene_9999.asset");
    world.Expect("scene 9999 can't be loaded");
    Order(9999);
    ASSERT_TRUE(World::Until([] { return !WayIn::Box().empty(); }));
    EXPECT_EQ(WayIn::Box(), XStringManager::SP().GetString(614900));
    WayIn::ConfirmBox();
    // Signing in again shows that the way back ended at a working login.
    Enter("ada");
}

} // namespace

} // namespace client
