// Boxes in the middle of the screen that wait for the player. EEvent::MessageBox and its kin can do more.
#pragma once

#include <string>

#include "client/core/XEventManager.h"
#include "engine/objects/SceneObject.h"

namespace client {

// Nothing happens when he says no. The caption is that of the button for yes, if it isn't "OK".
inline void AskPlayer(const std::string& text, const Callback<void(SceneObject*)>& onYes,
                      const std::string& caption = {}) {
    if (caption.empty())
        SendEvent(EEvent::MessageBox, onYes, Value(), text);
    else
        SendEvent(EEvent::MessageBox, onYes, Value(), text, caption);
}
inline void AskPlayer(const std::string& text, const Callback<void()>& onYes, const std::string& caption = {}) {
    AskPlayer(
        text, [onYes](SceneObject*) { onYes(); }, caption);
}

// He reads it and closes the box.
inline void TellInBox(const std::string& text, const Callback<void()>& onClosed = {}) {
    Value onButton = onClosed ? Value(Callback<void(SceneObject*)>([onClosed](SceneObject*) { onClosed(); })) : Value();
    SendEvent(EEvent::MessageBoxWithNoCancel, onButton, onButton, text);
}

} // namespace client
