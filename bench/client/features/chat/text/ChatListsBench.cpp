// Messages that come into full lists, and what the lists cost at rest.
#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "bench/Times.h"
#include "client/features/chat/text/ChatState.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"
#include "tests/client/features/chat/text/ChatLists.h"

namespace client {

namespace {

class Chat {
public:
    Chat() {
        Display::Open(DisplayMode::Offscreen);
        OpenPackage();
        ask::selectedChatTable.AnswerWith([] { return ChatTable::Table_World; });
        SceneObject::Make("widgets")->AddComponent<UICamera>();
        SceneObject* root = SceneObject::Make("root");
        root->SetLayer(UICamera::layer);
        root->AddComponent<UIRoot>();
        root->AddComponent<Panel>();
        strip = &ChatLists::Make(*root, ChatPanelType::UI);
        strip->MaxCount = 3;
        window = &ChatLists::Make(*root, ChatPanelType::Windows);
        window->IsLoadedAll = true;
        for (int i = 0; i < 60; ++i)
            Say(true, true);
        LayOut();
        XUIDynamicAtlas::SP().PreLoadAtlas(1400);
        LoadUntil([] { return ResourceManager::GetAssetObject(AssetFilePrx::xUiatlas + std::string("1400")); });
        for (int i = 0; i < 60; ++i)
            Say(true, true);
        Frame::Step(0.03);
        window->ResetPosition(); // with the bar
    }
    ~Chat() { Scene::Clear(); }

    void Say(bool inStrip, bool inWindow) {
        static const std::string line =
            "[00b7ee][World][-]" + ChatLists::Line("Corwen", "See you at the ferry[kmg@1400.14000005.22.22]tonight");
        auto message = std::make_shared<ChatVo>();
        message->Type = ChatType::ciChannelWorld;
        ++m_time;
        if (inStrip)
            strip->Add(line, "[ffffff]", ChatType::ciChannelMax, -1, 0, -1, message);
        if (inWindow)
            window->Add(line, "[ffffff]", ChatType::ciChannelWorld, m_time, 1, 0, message);
    }
    void LayOut() {
        strip->OnLateFrame();
        window->OnLateFrame();
    }

    ChatPanel* strip;
    ChatPanel* window;

private:
    int64_t m_time = 0;
};

// Under 60 µs: a message with a face, in the full strip and the full tab.
void OneMessage(benchmark::State& state) {
    Chat chat;
    int count = 0;
    for (auto _ : state) {
        chat.Say(true, true);
        chat.LayOut();
        if (++count % 50 == 0) {
            state.PauseTiming();
            Frame::Step(0.03); // the old pieces go
            state.ResumeTiming();
        }
    }
}
BENCHMARK(OneMessage)->Unit(benchmark::kMicrosecond);

// Under 2 ms: a thousand that were held back, in the strip or in a tab.
void ThousandMessages(benchmark::State& state) {
    Chat chat;
    bool isStrip = state.range(0) == 0;
    for (auto _ : state) {
        for (int i = 0; i < 1000; ++i)
            chat.Say(isStrip, !isStrip);
        chat.LayOut();
        state.PauseTiming();
        Frame::Step(0.03);
        state.ResumeTiming();
    }
}
BENCHMARK(ThousandMessages)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// Under 100 ms: the longest text that a message can hold, of which nobody can see the end.
void LongestMessage(benchmark::State& state) {
    Chat chat;
    const std::string line(60'000, 'm');
    for (auto _ : state) {
        chat.strip->Add(line, "[ffffff]", ChatType::ciChannelMax, -1, 0, -1, nullptr);
        chat.LayOut();
        state.PauseTiming();
        Frame::Step(0.03);
        state.ResumeTiming();
    }
}
BENCHMARK(LongestMessage)->Unit(benchmark::kMillisecond);

// Under 2 µs: a frame in which nobody speaks, drawing aside.
void Rest(benchmark::State& state) {
    Chat chat;
    for (auto _ : state) {
        Frame::Step(0.001);
        state.SetIterationTime(FrameSeconds());
    }
}
BENCHMARK(Rest)->UseManualTime()->Iterations(2000)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
