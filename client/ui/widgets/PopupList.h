// The choice of a pick-up level: a button that shows the current one, and a list that unfolds below it. A tap beside it
// folds the list. Its template has the children "list-item", from which entries are copied, "listpanel/listbg", which
// takes them, and if wanted "Label" and the arrow "symbol". The object's own button opens it.
#pragma once

#include "client/core/data/NewDictionary.h"
#include "engine/objects/Routine.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Label;
}

namespace client {

class PopupList : public Component {
    DESCRIBED(PopupList, Component)

public:
    // Folds it when it is open.
    void Show();
    void Close();
    // By its key; others change nothing.
    void SetChoosenItemName(int index);

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnSelect(bool isSelected);

private:
    void InitListItem();
    void InitBtn();
    void AddEntry(const SceneObject& item, SceneObject& list, int index);
    void SetSymbolAngle();
    void SetItemBg(const Ref<SceneObject>& obj, bool isChoosen);
    void OnItemHover(SceneObject* go, bool isOver);
    void OnItemPress();
    void OnItemRelease();
    Routine Select();

    Ref<SceneObject> m_listPanel;
    Ref<SceneObject> m_scrollView; // holds the entries, each named after its key
    Ref<SceneObject> m_symbolSprite;
    Ref<Label> m_curChoosenItemName;
    Ref<SceneObject> m_choosenItem;
    NewDictionary m_itemNameList;
    bool m_isShowList = false;
    bool m_isPressing = false;  // an entry
    bool m_isSelected = false;  // it lost the focus and folds soon
    float m_scrollViewPosY = 0; // when the press began
};

} // namespace client
