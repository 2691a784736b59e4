// What windows do with parts of their templates. One that a template leaves out is passed over.
#pragma once

#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "engine/objects/Callback.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/text/Label.h"

namespace client {

void Write(const Ref<Label>& label, const std::string& text);
// On the child with that path.
void Write(const Ref<SceneObject>& parent, std::string_view path, const std::string& text);

void SetShown(const Ref<SceneObject>& part, bool isShown);
void SetShown(const Ref<Component>& widget, bool isShown); // with its object

// Instead of what a tap did there before.
void OnTap(const Ref<SceneObject>& button, const Callback<void(SceneObject*)>& tapped);
void OnTap(const Ref<SceneObject>& button, const Callback<void()>& tapped);
void OnTap(const Ref<Component>& widget, const Callback<void(SceneObject*)>& tapped);
void OnTap(const Ref<Component>& widget, const Callback<void()>& tapped);

// Grey, it hears no taps.
void SetUsable(const Ref<SceneObject>& button, bool isUsable);

// Puts the entries of a list into their places.
void Reposition(const Ref<SceneObject>& list);

} // namespace client
