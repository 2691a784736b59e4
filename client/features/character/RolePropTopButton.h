// A tab inside a page of the character window, such as a filter above the bag.
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class RolePropTopButton {
public:
    RolePropTopButton() = default;
    // With a red dot by its number, if that isn't 0.
    RolePropTopButton(SceneObject* button, int iconTip);

    void SetLabelText(const std::string& text);
    void SetState(const Color& color, const std::string& background);
    // As tabs usually look.
    void SetChosen(bool isChosen);

private:
    Ref<Label> label;
    Ref<Sprite> sprite;
    Ref<SceneObject> m_flag;
};

} // namespace client
