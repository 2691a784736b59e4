// On or off, changed by a tap. Of those in one group at most one is on: the others go off first. All may be off until
// one is tapped.
#pragma once

#include <vector>

#include "engine/objects/SceneObject.h"

namespace engine {

class Widget;

class Toggle : public Component {
    DESCRIBED(Toggle, Component)

public:
    int group = 0;          // toggles of the same number belong together; 0 is alone
    bool canBeNone = false; // a tap on the one that is on switches it off, also in a group
    Ref<Widget> mark;       // seen while it is on
    float fadeTime = 0.15f; // of the mark; 0 is at once

    bool IsOn() const { return m_isOn; }
    // Tells of it when it changed. What a handler sets on other toggles meanwhile tells nothing.
    void SetOn(bool on);
    CallbackList<void(Toggle*, bool)> onChange;

    // The one of a group that is on; none when all are off.
    static Toggle* OnInGroup(int group);

    void OnTap();
    Value ClickSound() const { return IsRunning() ? Value(0) : Value(); }
    void OnEnable() override;
    void OnDisable() override;

private:
    // Those that are there now; while this one is hidden, those that will be shown together with it.
    std::vector<Toggle*> Neighbours() const;
    void ShowMark(float seconds);

    bool m_isOn = false;
};

} // namespace engine
