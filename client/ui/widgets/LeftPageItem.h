// Tabs of a window: each wraps its object and shows by letters and pictures whether it is the selected one. Derive from
// them, and say in OnClickItem what a tap does. A class that overrides SetSelect calls it once, with false, when it has
// been made.
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Label;
class Sprite;
} // namespace engine

namespace client {

// What both kinds share.
class PageItem : public Object {
    DESCRIBED(PageItem, Object)

public:
    bool m_isSelected = false;

    virtual void OnClickItem(SceneObject* go) {}
    virtual void SetSelect(bool isSelect) { m_isSelected = isSelect; }

    void SetLabelName(const std::string& name);
    void SetLabelColor(const Color& sel, const Color& unsel);

protected:
    PageItem(SceneObject* pageItem, int index, const std::string& name);

    void SetLabelColor();

    Color mSelColor{236 / 255.0f, 216 / 255.0f, 181 / 255.0f, 1};
    Color mNotSelColor{82 / 255.0f, 96 / 255.0f, 104 / 255.0f, 1};
    Ref<SceneObject> m_pageItem;
    Ref<Label> m_label;
    Ref<Sprite> m_selectedSprite; // of the tab itself
    int m_index = 0;
};

// In a column at the left. Its child "label" has the text, "sprite" a picture.
class LeftPageItem : public PageItem {
    DESCRIBED(LeftPageItem, PageItem)

public:
    LeftPageItem(SceneObject* pageItem, int index, const std::string& name);

    // Names in the atlases of its sprites. Without an icon, the picture is "Select" or "Unselect" with the index.
    virtual void SetSpriteName(const std::string& select, const std::string& normal);
    virtual void SetSelectIcon(const std::string& selecticon, const std::string& unicon);
    void SetLabelFont(int selFont, int unSelFont);
    SceneObject* GetPageObject() const { return m_pageItem.Get(); }

    void SetSelect(bool isSelect) override;
    // With its object.
    virtual void Destroy();

protected:
    void SetSpriteBg();
    void SetLabelFont();

    int mSelFontSize = 42;
    int mUnSelFontSize = 42;
    std::string mSelectSpriteName = "TitleSelec";
    std::string mUnSelectSpriteName = "TitleNormal";
    std::string SelectSprite = "Select";
    std::string UnSelectSprite = "Unselect";
    std::string SelectIcon;
    std::string UnSelectIcon;
    Ref<SceneObject> m_effectObject; // the picture
};

// In a row at the top, with a size of its own while it is selected. Its child "label" has the text, "icon" a picture,
// which is named with the tab's index behind.
class TopPageItem : public PageItem {
    DESCRIBED(TopPageItem, PageItem)

public:
    TopPageItem(SceneObject* pageItem, int index, const std::string& name, const Vector2& selectedSize,
                const Vector2& unSelectedSize);

    void SetSpriteName(const std::string& select, const std::string& normal);
    void SetIconName(const std::string& select, const std::string& normal);

    void SetSelect(bool isSelect) override;

protected:
    void SetSpriteBg();

    std::string mSelectSpriteName = "pagebtn-highlight";
    std::string mUnSelectSpriteName = "pagebtn-normal";
    std::string mSelectIconName = "LightBtnIcon";
    std::string mUnSelectIconName = "UnLightBtnIcon";
    Ref<Sprite> m_selectedIcon;
    Vector2 m_selectedSize{0};
    Vector2 m_unSelctedSize{0};
};

} // namespace client
