/*
 * Times how 200 boards on a screen layer follow figures in the world while the world camera turns
 * a little each turn. The setup gives the two cameras separate layers and ties each board to its
 * own figure, and two frames pass before the clock starts. The loop then calls OnLateFrame on the
 * followers directly, so no other work of a frame is measured.
 */
#include <benchmark/benchmark.h>

#include "client/ui/widgets/helpers/SimpleHead.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/Widget.h"

namespace client {

// All of them in view, with three widgets each; without filling the drawing calls.
static void TwoHundredBoardsFollow(benchmark::State& state) {
    Display::Open(DisplayMode::Null);
    constexpr int worldLayer = 0, screenLayer = 5;
    auto* eye = SceneObject::Make("eye")->AddComponent<Camera>();
    // The layers are bit masks: 1 << 0 is 1 for the world, and 1 << 5 is 32 for the screen.
    eye->layers = 1 << worldLayer;
    SceneObject* screen = SceneObject::Make("screen");
    screen->AddComponent<UICamera>();
    screen->GetComponent<Camera>()->layers = 1 << screenLayer;
    SceneObject* root = SceneObject::Make("root");
    root->AddComponent<UIRoot>();
    root->AddComponent<Panel>();
    std::vector<UIFollowTarget*> followers;
    for (int i = 0; i < 200; ++i) {
        SceneObject* figure = SceneObject::Make("figure");
        // A grid of 20 by 10 figures, x from -10 to 9 and y from -5 to 4, all 40 away.
        figure->SetPosition({i % 20 - 10, i / 20 - 5, 40});
        SceneObject* board = SceneObject::Make("board", root);
        for (const char* part : {"name", "bar", "mark"})
            SceneObject::Make(part, board)->AddComponent<Widget>();
        auto* follower = board->AddComponent<UIFollowTarget>();
        follower->target = figure;
        follower->SelfHead = board->AddComponent<SimpleHead>();
        followers.push_back(follower);
        // Comes after the three parts are made, so that they are there to get the layer, too.
        board->SetLayerOfAll(screenLayer);
    }
    Frame::Step(0.03);
    Frame::Step(0.03);
    float heading = 0;
    for (auto _ : state) {
        // Keeps the heading below 10 degrees: after 9.8 comes 10.5, which wraps to 0.5. The camera
        // thus moves in every turn.
        heading = std::fmod(heading + 0.7f, 10.0f);
        eye->Owner().SetLocalEuler({0, heading, 0});
        for (UIFollowTarget* follower : followers)
            follower->OnLateFrame();
    }
    Scene::Clear();
}
BENCHMARK(TwoHundredBoardsFollow)->Unit(benchmark::kMicrosecond);

} // namespace client
