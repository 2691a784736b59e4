// What the server lays on the ground of a place.
#include "tests/play/Play.h"

namespace client {

namespace {

constexpr int ring = 62450; // an effect

class MapEffectsTest : public Play {
protected:
    void Order(int status, int index, float x = 0, float y = 0) {
        EXPECT_EQ(Run(fmt::format(R"(send SActivitySystemSendMapEffectStatus {{"status":{},"effect":[)"
                                  R"({{"xPos":{},"yPos":{},"effectID":{},"effectIndex":{}}}]}})",
                                  status, x, y, ring, index)),
                  "");
    }
    void Show(int index, float x = 0, float y = 0) { Order(show, index, x, y); }

    // By name, in the order in which they came.
    static std::vector<std::string> Seen() {
        std::vector<std::string> names;
        if (const SceneObject* holder = LogicApp::SP()->Owner().Find("Map_EffectManager")) {
            for (const SceneObject* effect : holder->Children()) {
                if (effect->IsActiveInTree())
                    names.emplace_back(effect->Name());
            }
        }
        return names;
    }
    static void AwaitSeen(const std::vector<std::string>& names) {
        WayIn::Await("the effects", [&] { return Seen() == names; });
    }

    static constexpr int hide = 0, show = 1, remove = 2;
};

TEST_F(MapEffectsTest, AreKnownByTheirIndexFromTheRequestOn) {
    Enter("ada");
    Show(1);
    Order(remove, 1);
    Show(2);
    Order(hide, 2);
    Show(3, 60, 62);
    Show(3, 60, 62);
    AwaitSeen({"effect_3"}); // all are of one kind, so the others would be there, too
    const SceneObject* effect = LogicApp::SP()->Owner().Find("Map_EffectManager/effect_3");
    EXPECT_EQ(effect->Position(), Vector3(60.5f, 0.476f, 62.5f));
    Show(2);
    WayIn::Await("the hidden one", [] { return Seen().size() == 2; });
    Order(remove, 3);
    AwaitSeen({"effect_2"});
}

TEST_F(MapEffectsTest, StayInTheirPlace) {
    Enter("ada");
    Show(1);
    AwaitSeen({"effect_1"});
    Run("go 2001");
    Show(2); // behind the order to go there
    AwaitSeen({"effect_2"});
    WayIn::Await("the fields",
                 [] { return XSceneManager::SP().LoadedSceneId == 2001 && XSceneManager::SP().LoadDone; });
    EXPECT_EQ(Seen(), std::vector<std::string>{"effect_2"});
    XLogicWorld::SP().ReStartAccount();
    EXPECT_EQ(Seen(), std::vector<std::string>());
}

} // namespace

} // namespace client
