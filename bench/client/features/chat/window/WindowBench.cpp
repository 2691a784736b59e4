// Messages on their way into the chat window and the strip of the main screen.
#include <benchmark/benchmark.h>

#include "bench/client/presentation/Package.h"
#include "client/core/Question.h"
#include "client/core/Singleton.h"
#include "client/features/chat/strip/XChatUI.h"
#include "client/features/chat/window/XChatWindow.h"
#include "client/features/chat/XChatManager.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/UIRoot.h"

namespace client {

namespace {

// Opens the real strip and chat window from their templates and sends the same messages to both,
// so the cost of the views is measured along with that of their lists. Say only hands a message
// over; LayOut then runs the late frame of each list, which a full Frame::Step would otherwise
// reach. The constructor selects the world tab and sends 60 messages, so the rounds start with
// lists in use.
class Chat {
public:
    Chat() {
        Display::Open(DisplayMode::Offscreen);
        OpenPackage();
        SceneObject::Make("widgets")->AddComponent<UICamera>();
        m_root = SceneObject::Make("root");
        m_root->AddComponent<UIRoot>();
        strip = &Open<XChatUI>("uipanel_5091");
        window = &Open<XChatWindow>("uipanel_5007");
        // Gathered once, after both views are open. A list made later would be left out of LayOut.
        m_lists = m_root->GetComponentsBelow<ChatPanel>(true);
        Frame::Step(0.03);
        window->ChangeTableOutsize(ChatTable::Table_World);
        for (int i = 0; i < 60; ++i)
            Say();
        Frame::Step(0.03);
    }
    ~Chat() {
        // Both views belong to objects in the scene, so strip and window dangle from here on.
        Scene::Clear();
        Managers::DestroyAll();
    }

    void Say() {
        auto message = std::make_shared<ChatVo>();
        message->Type = ChatType::ciChannelWorld;
        // Counts up, so each message is later than the one before it.
        message->createTime = ++m_time;
        // A raw string, because the backslash between the two fields is part of the text.
        message->Sender = R"(*#select=[ffe44d]Corwen[-]###1###@actorHandle=12\actorName=Corwen#*)";
        message->Content = "See you at the ferry[kmg@1400.14000005.22.22]tonight";
        strip->UpdateChatMsg(message);
        window->UpdateCurTable(message);
    }
    void LayOut() const {
        for (ChatPanel* list : m_lists)
            list->OnLateFrame();
    }

    XChatUI* strip;
    XChatWindow* window;

private:
    // Clones the template, hangs it under m_root, which therefore has to exist already, and adds
    // the view to it. The scene owns the result; the reference holds until the scene is cleared.
    template <class View>
    View& Open(const std::string& name) {
        SceneObject* object = ResourceManager::CloneTemplate(
            ResourceManager::LoadTemplate("uipanel/" + name, AssetLoadType::ALT_FOREVER));
        object->SetParentKeepLocal(m_root);
        object->SetLayerOfAll(UICamera::layer);
        auto* view = object->AddComponent<View>();
        view->Init();
        return *view;
    }

    SceneObject* m_root;
    std::vector<ChatPanel*> m_lists;
    int64_t m_time = 0;
};

// Under 60 µs.
void OneMessage(benchmark::State& state) {
    Chat chat;
    int count = 0;
    for (auto _ : state) {
        chat.Say();
        chat.LayOut();
        // Rounds 50, 100 and so on step a frame with the timer paused. Without it the replaced
        // pieces would pile up, and stepping every round would pause the timer far more often.
        if (++count % 50 == 0) {
            state.PauseTiming();
            Frame::Step(0.03); // the old pieces go
            state.ResumeTiming();
        }
    }
}
BENCHMARK(OneMessage)->Unit(benchmark::kMicrosecond);

// Under 2 ms.
void ThousandHeldByTheLock(benchmark::State& state) {
    Chat chat;
    for (auto _ : state) {
        // The lock is on while the thousand arrive and comes off before the lists are laid out, so
        // the time covers holding the messages, letting them go and one layout. Only the window is
        // locked; the strip takes each message as it comes.
        chat.window->SetLockState(true);
        for (int i = 0; i < 1000; ++i)
            chat.Say();
        chat.window->SetLockState(false);
        chat.LayOut();
        state.PauseTiming();
        Frame::Step(0.03);
        state.ResumeTiming();
    }
}
BENCHMARK(ThousandHeldByTheLock)->Unit(benchmark::kMicrosecond);

// Under 2 µs, drawing aside.
void Rest(benchmark::State& state) {
    Chat chat;
    for (auto _ : state) {
        // The frame methods are called directly instead of through Frame::Step, which keeps
        // drawing out of the time.
        chat.strip->OnFrame();
        chat.window->OnFrame();
        chat.LayOut();
    }
}
BENCHMARK(Rest)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace client
