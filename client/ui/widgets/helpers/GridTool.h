// Fills the layout on its object with copies of one item, all at once or one after the other, and keeps them for the
// next time. On request, a tap selects one of them: a child that shows it comes up, and goes with the others.
#pragma once

#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/Routine.h"
#include "engine/widgets/Layout.h"

namespace client {

class GridTool : public Component {
    DESCRIBED(GridTool, Component)

public:
    Ref<SceneObject> m_Item; // item 0 itself, and what the others are copied from
    // Where this tool stands in an item of another one: that one's layout. A tap here ends the selection there.
    Ref<Layout> m_UpperGrid;

    bool m_NeedClick = false;      // items can be selected
    std::string m_SelectObjName;   // their child that is seen while they are; each must have it
    std::string m_UnSelectObjName; // that which is seen while they are not
    float m_DlayTime = 0.02f;      // seconds from one item to the next
    float m_Distance = 100;        // for scripts

    const std::vector<Ref<SceneObject>>& ListGrid() const { return m_ObjGrid; }

    void CreateAll(int pNumber);
    void CreateAllAligent(int pNumber, float pAligentDistance) { CreateAll(pNumber); }
    // The first ones at once, the others one by one.
    void CreateAsyn(float delayTime, int gernarateAtStart, int total);

    void SetButtonSelected(SceneObject* obj);
    void Reset() { ShowSelected(0); } // the first one
    void ReSeting();                  // none
    void RefreshUpper();
    void UpdateEveryGrade();
    // The last call of a script that gives the tool up.
    void OnDestory();

    void OnStart() override;
    void OnDisable() override;

private:
    void AddItem(SceneObject& obj);
    void Create(int pNumber);
    void Reposition();
    Routine Ger(int shown, int total);
    void ShowSelected(size_t index);
    int Count() const { return static_cast<int>(m_ObjGrid.size()); }

    Ref<Layout> m_Grid;
    std::vector<Ref<SceneObject>> m_ObjGrid; // each named after its index
    std::vector<Ref<SceneObject>> m_SelectObj;
    std::vector<Ref<SceneObject>> m_UnSelectObj;
};

} // namespace client
