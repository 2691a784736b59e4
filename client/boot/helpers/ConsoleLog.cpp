/*
 * Shows the engine's log in a window. The hook puts messages into a locked queue, and OnFrame
 * moves them into the entries, handles the key, makes the window when it is first shown and writes
 * its text anew if something has changed. Clear and Collapse only mark a change, which the next
 * frame with a visible window takes up.
 */
#include "client/boot/helpers/ConsoleLog.h"

#include <iterator>
#include <mutex>

#include "engine/bundles/Bundle.h"
#include "engine/graphics/Display.h"
#include "engine/input/Input.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/UIRoot.h"

namespace client {

// The hook holds its own share of this, so the lock and the queue last as long as the hook does,
// even if the component is gone.
struct ConsoleLog::Incoming {
    std::mutex mutex;
    std::vector<ConsoleMessage> messages;
};

namespace {

const char* ColorOf(LogKind type) {
    if (type == LogKind::Error || type == LogKind::Exception)
        return "[FF0000]";
    return type == LogKind::Warning ? "[FFFF00]" : "[FFFFFF]";
}

} // namespace

void ConsoleLog::OnEnable() {
    m_incoming = std::make_shared<Incoming>();
    // It must not log, since it would hear that too.
    m_hook = AddLogHook([incoming = m_incoming](std::string_view text, std::string_view stack, LogKind kind) {
        std::lock_guard lock(incoming->mutex);
        incoming->messages.push_back({std::string(text), std::string(stack), kind});
    });
}

void ConsoleLog::OnDisable() {
    // The hook goes first, then the queue is emptied for the last time. OnEnable starts with a new
    // queue, so messages left in the old one would be lost.
    RemoveLogHook(m_hook);
    TakeIncoming();
}

void ConsoleLog::OnDestroy() {
    if (m_window)
        m_window->Destroy();
}

void ConsoleLog::OnFrame() {
    TakeIncoming();
    if (Input::WasPressed(toggleKey))
        show = !show;
    if (show && !m_window)
        MakeWindow();
    if (!m_window)
        return;
    m_window->SetActive(show);
    // While the window is hidden the mark stays set, so the text is brought up to date when it is
    // shown again.
    if (show && m_changed)
        List();
}

void ConsoleLog::MakeWindow() {
    auto* source = Bundle::FindObject<SceneObject>("ConsoleLog");
    UIRoot* root = UIRoot::Of(Owner());
    if (!source || !root) {
        // Without this the search would be repeated in every frame; now it waits for the next
        // press of the key.
        show = false;
        return;
    }
    m_window = Copy(*source, &root->Owner());
    m_window->SetLayerOfAll(root->Owner().Layer());
    TouchListener::Of(*m_window->Find("Handle")).onDrag.Add([this](SceneObject*, Vector2 pixels) { Drag(pixels); });
    TouchListener::Of(*m_window->Find("Clear")).onClick.Add([this](SceneObject*) { Clear(); });
    m_window->Find("Collapse")->GetComponent<Toggle>()->onChange.Add([this](Toggle*, bool on) { Collapse(on); });
}

void ConsoleLog::TakeIncoming() {
    std::lock_guard lock(m_incoming->mutex);
    // The old mark is kept, since an empty queue must not undo one set by Clear or Collapse.
    m_changed = m_changed || !m_incoming->messages.empty();
    std::ranges::move(m_incoming->messages, std::back_inserter(entries));
    m_incoming->messages.clear();
}

void ConsoleLog::List() {
    m_changed = false;
    std::string text;
    for (size_t i = 0; i < entries.size(); ++i) {
        // Only neighbours are compared, and only by message: A, A, B, A is listed as A, B, A.
        if (collapse && i > 0 && entries[i].message == entries[i - 1].message)
            continue;
        text += ColorOf(entries[i].type) + entries[i].message + "[-]\n";
    }
    m_window->FindBelow("Entries")->GetComponent<Label>()->SetText(text);
}

void ConsoleLog::Clear() {
    entries.clear();
    m_changed = true;
}

void ConsoleLog::Collapse(bool on) {
    collapse = on;
    m_changed = true;
}

void ConsoleLog::Drag(Vector2 pixels) {
    // Turns pixels of the display into units of the UI: with an active height of 720 on a display
    // of 1440, a drag by 10 pixels moves the window by 5.
    float scale = static_cast<float>(UIRoot::Of(Owner())->ActiveHeight()) / static_cast<float>(Display::Height());
    m_window->SetLocalPosition(m_window->LocalPosition() + Vector3(pixels * scale, 0));
}

DESCRIBE(ConsoleLog) {
    FIELD(show);
    FIELD(collapse);
}

} // namespace client
