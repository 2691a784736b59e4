/*
 * Turns on and off by tap or by SetOn, and keeps a group to one by switching the others off
 * through the same setter. Running toggles stand in g_toggles, which serves both the group lookup
 * and that switching. A change goes from SetOn to the mark's alpha and then to the handlers.
 */
#include "engine/widgets/inputs/Toggle.h"

#include <utility>

#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/Widget.h"

namespace engine {

namespace {

std::vector<Toggle*> g_toggles; // all that run
bool g_isTelling = false;

} // namespace

DESCRIBE(Toggle) {
    FIELD(group);
    FIELD(canBeNone);
    FIELD(mark);
    FIELD(fadeTime);
    self.Field<&Toggle::m_isOn, &Toggle::SetOn>("isOn");
    FIELD(onChange);
    METHOD(OnInGroup);
    METHOD(OnTap);
    METHOD(ClickSound);
}

void Toggle::OnEnable() {
    g_toggles.push_back(this);
    ShowMark(0);
}

void Toggle::OnDisable() {
    std::erase(g_toggles, this);
}

Toggle* Toggle::OnInGroup(int group) {
    for (Toggle* toggle : g_toggles) {
        if (toggle->group == group && toggle->m_isOn)
            return toggle;
    }
    return nullptr;
}

void Toggle::OnTap() {
    if (IsRunning() && !(m_isOn && group != 0 && !canBeNone))
        SetOn(!m_isOn);
}

void Toggle::SetOn(bool on) {
    if (on == m_isOn)
        return;
    if (Owner().IsTemplate()) {
        m_isOn = on;
        return;
    }
    // The others go off while this one is still off, so their handlers find none on in the group.
    if (on && group != 0) {
        for (Toggle* other : Neighbours()) {
            if (other != this && other->group == group)
                other->SetOn(false);
        }
    }
    m_isOn = on;
    ShowMark(fadeTime);
    // A change made by a handler still takes effect here, but only the outermost call tells and
    // clears the flag.
    if (std::exchange(g_isTelling, true))
        return;
    onChange(this, on);
    g_isTelling = false;
}

std::vector<Toggle*> Toggle::Neighbours() const {
    if (Owner().IsActiveInTree())
        return g_toggles;
    // Ends at the topmost inactive object above, since all that it hides comes back together.
    const SceneObject* hidden = &Owner();
    for (const SceneObject* above = hidden; above; above = above->Parent()) {
        if (!above->IsActive())
            hidden = above;
    }
    return hidden->GetComponentsBelow<Toggle>(true);
}

void Toggle::ShowMark(float seconds) {
    if (mark)
        AlphaTween::Begin(mark->Owner(), IsRunning() ? seconds : 0, m_isOn ? 1.0f : 0.0f);
}

} // namespace engine
