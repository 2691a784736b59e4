// A window that lists what the engine logs, for developers: a scene may carry it, the back-quote key shows and hides
// it. It can be dragged by its upper edge.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/base/Log.h"
#include "engine/input/Key.h"
#include "engine/objects/SceneObject.h"

namespace client {

class ConsoleLog : public Component {
    DESCRIBED(ConsoleLog, Component)

public:
    struct ConsoleMessage {
        std::string message;
        std::string stackTrace;
        LogKind type;
    };

    Key toggleKey = Key::BackQuote;
    std::vector<ConsoleMessage> entries;
    bool show = false;
    bool collapse = false; // hides an entry that repeats the one before

    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    void OnDestroy() override;

    // For the window's own controls.
    void Clear();
    void Collapse(bool on);
    void Drag(Vector2 pixels);

private:
    struct Incoming;

    void MakeWindow();
    void TakeIncoming();
    void List();

    std::shared_ptr<Incoming> m_incoming; // written by any thread
    int m_hook = 0;
    Ref<SceneObject> m_window;
    bool m_changed = true;
};

} // namespace client
