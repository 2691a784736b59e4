// Makes a window's column of tabs inside a scroll view, each copied from its child "btn". With a child "grid", that one
// places them.
#pragma once

#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class LeftScrollUI {
public:
    // How high the first tab stands, and how far below it the next one.
    LeftScrollUI(SceneObject* scrollItem, float firstItemPosY, float offSet);

    // A tab whose template has a child "sprite" shows that picture, any other one the text. None without a template.
    SceneObject* AddItem(const std::string& itemName, const std::string& labelText);
    void SetCanScroll(bool canScroll);

private:
    Ref<SceneObject> m_scrollItem;
    Ref<SceneObject> m_pageItem;
    Ref<SceneObject> m_grid;
    float m_firstItemPosY;
    float m_offSetY;
    std::vector<Ref<SceneObject>> m_itemList;
};

} // namespace client
