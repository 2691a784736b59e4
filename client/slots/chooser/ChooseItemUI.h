// The box beside a slot of the settings in which the player chooses the thing for it, for example the potion that he
// drinks by himself. It stands on the box's object, whose child "item" is the model of all rows.
#pragma once

#include <vector>

#include "client/core/Prelude.h"
#include "engine/widgets/lists/ScrollView.h"

namespace client {

class ChooseItemUI : public Component {
    DESCRIBED(ChooseItemUI, Component)

public:
    void OnCreate() override;
    // Things by their numbers in the table, for that slot.
    void ReSetItemType(const std::vector<int>& itemIDList, SceneObject* itemBtn) {
        ReSetScrollList(itemIDList, itemBtn);
    }
    void ReSetScrollList(const std::vector<int>& itemIDList, SceneObject* itemBtn);

private:
    struct ScrollItem {
        Ref<SceneObject> row;
        int itemId = 0;
    };

    void AddRow();
    void SetItem(ScrollItem& item, int itemId);
    void OnClickRow(SceneObject* row);
    void OnClickClose(SceneObject*) { Owner().SetActive(false); }

    Ref<ScrollView> m_scrollView;
    Ref<SceneObject> m_scroll; // the rows stand below it
    Ref<SceneObject> m_itemBtn;
    std::vector<ScrollItem> m_scrollItemList;
};

} // namespace client
