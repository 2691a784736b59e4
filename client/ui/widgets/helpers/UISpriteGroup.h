// A row of pictures to tap. One of them shows the pressed picture and a bright label.
#pragma once

#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class UISpriteGroup : public Component {
    DESCRIBED(UISpriteGroup, Component)

public:
    std::vector<Ref<SceneObject>> m_GOArray; // each with a sprite, and perhaps a label, on it or below
    std::string m_PressSpriteName;
    Callback<void(int index)> mModify; // after a tap, or a choice through CurrentSelect

    int CurrentSelect() const { return m_nCurrentSelect; }
    void SetCurrentSelect(int index);
    void OnSelect(int index);
    // The same without telling; below 0 is none.
    void Select(int index);
    void ReSet() { Select(0); }
    // Changes the look of one entry only.
    void SetSelect(int index, bool isSelected);

    Sprite* GetSprite(int index) const;
    void SetVisible(int count); // the first ones
    void SetText(int index, const std::string& text);

    void OnCreate() override;

private:
    struct SingleSprite {
        Ref<Sprite> m_Sprite;
        Ref<Label> m_Label;
        std::string m_OldSpriteName;
        Color m_OrignalColor;
    };

    void Show(const SingleSprite& entry, bool isSelected) const;
    const SingleSprite* Find(int index) const;
    int Count() const { return static_cast<int>(m_SpriteList.size()); }

    std::vector<SingleSprite> m_SpriteList;
    int m_nCurrentSelect = 0;
};

} // namespace client
