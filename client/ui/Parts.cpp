/*
 * Small helpers that change a part of a window if it is there and otherwise do nothing. The
 * overloads for paths and components look up the label or object and pass it on, so the check for
 * a missing part is repeated at each step.
 */
#include "client/ui/Parts.h"

#include "engine/physics/BoxCollider.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/TouchListener.h"

namespace client {

void Write(const Ref<Label>& label, const std::string& text) {
    if (label)
        label->SetText(text);
}

void Write(const Ref<SceneObject>& parent, std::string_view path, const std::string& text) {
    const SceneObject* part = parent ? parent->Find(path) : nullptr;
    // The label may sit on the part itself or deeper; a missing part or label ends as null in the
    // overload above, which ignores it.
    Write(part ? part->GetComponentBelow<Label>(true) : nullptr, text);
}

void SetShown(const Ref<SceneObject>& part, bool isShown) {
    if (part)
        part->SetActive(isShown);
}

void SetShown(const Ref<Component>& widget, bool isShown) {
    // Switches the whole object, so everything else on it and below it goes or comes too.
    if (widget)
        widget->Owner().SetActive(isShown);
}

void OnTap(const Ref<SceneObject>& button, const Callback<void(SceneObject*)>& tapped) {
    if (button)
        TouchListener::Of(*button).onClick.Set(tapped);
}

void OnTap(const Ref<SceneObject>& button, const Callback<void()>& tapped) {
    // The callback is copied into the wrapper, since it is called long after this function has
    // returned. The wrapper drops the tapped object.
    OnTap(button, [tapped](SceneObject*) { tapped(); });
}

void OnTap(const Ref<Component>& widget, const Callback<void(SceneObject*)>& tapped) {
    if (widget)
        OnTap(&widget->Owner(), tapped);
}

void OnTap(const Ref<Component>& widget, const Callback<void()>& tapped) {
    if (widget)
        OnTap(&widget->Owner(), tapped);
}

// Needs a Button on the object itself; without one the collider is left as it is.
void SetUsable(const Ref<SceneObject>& button, bool isUsable) {
    auto* look = button ? button->GetComponent<engine::Button>() : nullptr;
    if (!look)
        return;
    look->SetEnabled(isUsable);
    // The look and the touch area are separate components, so both are switched together.
    if (auto* collider = button->GetComponent<BoxCollider>())
        collider->SetEnabled(isUsable);
}

void Reposition(const Ref<SceneObject>& list) {
    if (auto* layout = list ? list->GetComponent<Layout>() : nullptr)
        layout->Reposition();
}

} // namespace client
