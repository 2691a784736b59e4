/*
 * Times a scripted window as it opens and as it shows again, then the cost of a hundred
 * controllers that were built but given no view. Game sets up a display, a camera, a root, a small
 * script and an inactive template; its Open copies the template under the root and hands the copy
 * to the controller. Two benchmarks drive that controller and keep the teardown off the clock,
 * while the other two do without Game.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "client/core/Question.h"
#include "client/ui/XCommLuaUI.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"

namespace client {

namespace {

// A scripted window of 300 pictures and 100 texts, as its bundle holds it.
class Game {
public:
    Game() : scripts({}) {
        Display::Open(DisplayMode::Offscreen);
        SceneObject::Make("camera")->AddComponent<UICamera>();
        root = SceneObject::Make("root");
        root->AddComponent<UIRoot>();
        // The window's own script functions do almost nothing, so the timings show the cost of
        // getting to them rather than of their work.
        scripts.Run(R"(
            UIManager = { CreateUI = function() end }
            Shop = {}
            Shop.__index = Shop
            function Shop.new() return setmetatable({}, Shop) end
            function Shop:Init() end
            function Shop:Show() self.shown = true end)");
        auto* atlas = SceneObject::MakeTemplate("atlas")->AddComponent<Atlas>();
        atlas->SetTexture(Texture::Make(Picture(64, 64)).release());
        atlas->SetPictures({{"plain", 0, 0, 32, 32, 4, 4, 4, 4}});
        window = SceneObject::MakeTemplate("Shop");
        window->AddComponent<Panel>();
        window->SetActive(false);
        for (int i = 0; i < 400; ++i) {
            SceneObject* part = SceneObject::Make("part", window);
            // Twenty parts to a row: part 399 lies at x = 19 * 50 - 500 = 450 and y = 19 * 30 -
            // 300 = 270.
            part->SetLocalPosition({i % 20 * 50 - 500, i / 20 * 30 - 300, 0});
            // Parts 0, 4, 8 and so on become the 100 texts, "Level 0" to "Level 99"; the other 300
            // become pictures.
            if (i % 4 == 0) {
                auto* label = part->AddComponent<Label>();
                label->SetDepth(1);
                label->SetText(fmt::format("Level {}", i / 4));
            } else {
                auto* sprite = part->AddComponent<Sprite>();
                sprite->SetAtlas(atlas);
                sprite->SetPictureName("plain");
                sprite->SetKind(SpriteKind::Sliced);
            }
        }
        Open();
        Frame::Step(0.03); // the letters are drawn once
    }
    // The body runs before the members are destroyed, so the scene is cleared while the controller
    // and the script runtime still exist.
    ~Game() { Scene::Clear(); }

    void Open() {
        SceneObject* copy = Copy(*window, root);
        auto* view = copy->AddComponent<XCommLuaUI>();
        // Has to match the name of the table that the script defines.
        view->className = "Shop";
        controller.OnCreated(view);
        controller.Show();
    }

    // Stands before controller, so it is built earlier and destroyed later.
    ScriptRuntime scripts;
    SceneObject* root;
    SceneObject* window;
    XUTCommLua controller;
};

} // namespace

// With its script and filled drawing calls.
static void AWindowOpensForTheFirstTime(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        state.PauseTiming();
        // The constructor has already opened a window, so the first turn has one to destroy, too.
        game.controller.OnDestroy();
        Frame::Step(0.03);
        state.ResumeTiming();
        game.Open();
        Panel::UpdateAll();
    }
}
BENCHMARK(AWindowOpensForTheFirstTime)->Unit(benchmark::kMicrosecond);

static void AWindowOpensAgain(benchmark::State& state) {
    Game game;
    for (auto _ : state) {
        state.PauseTiming();
        game.controller.Hide();
        state.ResumeTiming();
        game.controller.Show();
    }
}
BENCHMARK(AWindowOpensAgain)->Unit(benchmark::kMicrosecond);

static void AnEventForAHundredClosedWindows(benchmark::State& state) {
    std::vector<std::unique_ptr<XUTCommLua>> windows;
    for (int i = 0; i < 100; ++i) {
        windows.push_back(std::make_unique<XUTCommLua>());
        windows.back()->RegEventAgent_CheckCreated(EEvent::Bag_Update,
                                                   XEventManager::XGlobalEventHandler([](int, Arguments) {}));
    }
    for (auto _ : state)
        XEventManager::SP().SendEvent(EEvent::Bag_Update, 7);
    // The manager outlives this benchmark, so its handlers go before the windows are destroyed at
    // the end of the function.
    XEventManager::SP().ClearAllHandler();
}
BENCHMARK(AnEventForAHundredClosedWindows)->Unit(benchmark::kMicrosecond);

static void AFrameOfAHundredClosedWindows(benchmark::State& state) {
    std::vector<std::unique_ptr<XUICtrlBase>> windows;
    for (int i = 0; i < 100; ++i)
        windows.push_back(std::make_unique<XUTCommLua>());
    for (auto _ : state) {
        for (const auto& window : windows)
            window->Breathe();
    }
}
BENCHMARK(AFrameOfAHundredClosedWindows)->Unit(benchmark::kMicrosecond);

} // namespace client
