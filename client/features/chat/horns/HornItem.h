// The text of one horn as a row of labels and pictures beside each other, beginning at the place of a template label.
// They are smaller on the screen: the label hangs on an object of that scale.
#pragma once

#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class HornItem {
public:
    static constexpr float scale = 0.571f;

    HornItem() = default;
    HornItem(const HornItem&) = delete;
    HornItem& operator=(const HornItem&) = delete;

    // The colour code that the text begins with holds for all of its parts. Clear the last text before.
    void ChangeTextFunc(const std::string& value, const SceneObject& label);
    void Clear();
    float Length() const { return m_length; } // on the screen, in design pixels

private:
    SceneObject* MakeText(const SceneObject& label, const std::string& text) const;
    SceneObject* MakePicture(const SceneObject& label, int atlas, const std::string& name) const;
    void Place(SceneObject* part);

    std::vector<Ref<SceneObject>> m_parts;
    float m_length = 0;
};

} // namespace client
