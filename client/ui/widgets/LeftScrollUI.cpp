/*
 * Copies a template tab for each AddItem, fills in its picture or text, and places it by the
 * number of tabs made so far or leaves that to a grid. The list of tabs serves as the counter, so
 * a tab joins it only after its place has been worked out.
 */
#include "client/ui/widgets/LeftScrollUI.h"

#include "client/core/XComponentUtil.h"
#include "client/toolbox/XUtil.h"
#include "engine/widgets/Layout.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

LeftScrollUI::LeftScrollUI(SceneObject* scrollItem, float firstItemPosY, float offSet)
    : m_scrollItem(scrollItem), m_pageItem(XComponentUtil::Find(scrollItem, "btn")),
      m_grid(XComponentUtil::Find(scrollItem, "grid")), m_firstItemPosY(firstItemPosY), m_offSetY(offSet) {}

SceneObject* LeftScrollUI::AddItem(const std::string& itemName, const std::string& labelText) {
    SceneObject* tab = XUtil::Instantiate(m_pageItem.Get(), m_scrollItem.Get());
    // A failed copy isn't counted, so it leaves no gap in the column.
    if (!tab)
        return nullptr;
    if (SceneObject* picture = tab->Find("sprite")) {
        if (auto* sprite = picture->GetComponent<Sprite>())
            sprite->SetPictureName(itemName);
        picture->SetActive(true);
    } else if (SceneObject* text = tab->Find("label")) {
        if (auto* label = text->GetComponentBelow<Label>(true))
            label->SetText(labelText);
        text->SetActive(true);
    }
    tab->SetName(itemName);
    // With the first tab at 100 and a distance of 60, the third one finds two in the list and
    // stands at 100 - 2 * 60 = -20.
    tab->SetLocalPosition({0, m_firstItemPosY - static_cast<float>(m_itemList.size()) * m_offSetY, 0});
    tab->SetActive(true);
    m_itemList.emplace_back(tab);
    // The grid's layout decides the place, so the one worked out above is dropped.
    if (m_grid) {
        tab->SetParentKeepLocal(m_grid.Get());
        tab->SetLocalPosition(Vector3(0));
        if (auto* layout = m_grid->GetComponent<Layout>())
            layout->RepositionLater();
    }
    return tab;
}

void LeftScrollUI::SetCanScroll(bool canScroll) {
    if (auto* view = m_scrollItem ? m_scrollItem->GetComponent<ScrollView>() : nullptr)
        view->SetEnabled(canScroll);
}

} // namespace client
