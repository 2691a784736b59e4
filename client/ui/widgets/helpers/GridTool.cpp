/*
 * Grows a pool of items on demand and shows as many as are asked for. CreateAll and CreateAsyn
 * both go through Create, then have the layout arrange the result; the routine Ger repeats this
 * item by item. An item's name is its index, and that is how a tap finds its way to the selection
 * lists. Each new request first stops a running Ger.
 */
#include "client/ui/widgets/helpers/GridTool.h"

#include <algorithm>

#include "client/core/Helper.h"
#include "client/ui/Parts.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/TouchListener.h"

namespace client {

namespace {

SceneObject* FindChild(const SceneObject& item, const std::string& path) {
    return path.empty() ? nullptr : item.Find(path);
}

} // namespace

void GridTool::OnStart() {
    m_Grid = GetComponent<Layout>();
    if (!m_Item || !m_Grid)
        Helper::LogError("没有在面板集成模版=====");
}

void GridTool::OnDisable() {
    StopRoutines("Ger");
}

void GridTool::OnDestory() {
    StopRoutines("Ger");
    m_ObjGrid.clear();
    m_SelectObj.clear();
    m_UnSelectObj.clear();
}

// --- Items ---

void GridTool::CreateAll(int pNumber) {
    // A routine left running would go on to its own total: after CreateAll(3) it could still bring
    // up a fourth item.
    StopRoutines("Ger");
    Create(pNumber);
    Reposition();
    Reset();
}

void GridTool::CreateAsyn(float, int gernarateAtStart, int total) {
    StopRoutines("Ger");
    // With enough items in the pool there is nothing to build up slowly, so they appear at once.
    // The selection stays as it was on this path.
    if (gernarateAtStart >= total || Count() >= total) {
        Create(total);
        Reposition();
        return;
    }
    Owner().SetActive(true);
    if (!IsRunning()) // hidden with its window, it has nobody to show them to one by one
        return CreateAll(total);
    Create(gernarateAtStart);
    Reposition();
    StartRoutine(Ger(std::max(gernarateAtStart, 0), total), "Ger");
}

// Waits before each item: from 2 to 5 it waits three times and shows items 2, 3 and 4 by index.
// The first is selected only at the end.
Routine GridTool::Ger(int shown, int total) {
    while (shown < total) {
        co_await Seconds(m_DlayTime);
        Create(++shown);
        Reposition();
    }
    Reset();
}

void GridTool::Create(int pNumber) {
    if (!m_Item)
        return;
    if (m_ObjGrid.empty())
        AddItem(*m_Item);
    while (Count() < pNumber) {
        SceneObject* copy = Copy(*m_Item, &Owner());
        copy->SetLocalScale(Vector3(1));
        copy->SetLayerOfAll(Owner().Layer());
        AddItem(*copy);
    }
    // Surplus items are hidden, not destroyed: after five, Create(3) hides indices 3 and 4, and a
    // later Create(5) shows them again.
    for (int i = 0; i < Count(); ++i)
        SetShown(m_ObjGrid[static_cast<size_t>(i)], i < pNumber);
}

void GridTool::AddItem(SceneObject& obj) {
    if (std::find(m_ObjGrid.begin(), m_ObjGrid.end(), &obj) != m_ObjGrid.end())
        return;
    // Named before it is added, when Count() is still its own index. SetButtonSelected parses this
    // name, so renaming an item breaks its selection.
    obj.SetName(std::to_string(Count()));
    m_ObjGrid.emplace_back(&obj);
    if (!m_NeedClick || (m_SelectObjName.empty() && m_UnSelectObjName.empty()))
        return;
    SceneObject* selected = FindChild(obj, m_SelectObjName);
    if (selected)
        m_SelectObj.emplace_back(selected);
    m_UnSelectObj.emplace_back(FindChild(obj, m_UnSelectObjName));
    if (&obj != m_Item) { // the first one may have been selected when it was copied
        SetShown(selected, false);
        SetShown(m_UnSelectObj.back(), true);
    }
    TouchListener::Of(obj).onClick.Add({this, &GridTool::SetButtonSelected});
}

void GridTool::Reposition() {
    // Looked up here as well, since items may be created before OnStart has run.
    if (!m_Grid)
        m_Grid = GetComponent<Layout>();
    if (m_Grid)
        m_Grid->Reposition();
}

void GridTool::UpdateEveryGrade() {
    if (m_Grid)
        m_Grid->Reposition();
    if (m_UpperGrid)
        m_UpperGrid->Reposition();
}

// --- Selection ---

void GridTool::SetButtonSelected(SceneObject* obj) {
    // A name that is no number selects nothing, yet the selection of the upper grid is still
    // cleared.
    std::optional<size_t> index = obj ? ParseNumber<size_t>(obj->Name()) : std::nullopt;
    if (index && *index < m_SelectObj.size()) {
        if (m_SelectObj[*index])
            ShowSelected(*index);
        else
            Helper::LogError(obj->Name() + "没有找到子物体");
    }
    RefreshUpper();
}

// One pass switches the chosen item on and the others off. On empty lists, as when Reset runs
// without selectable items, it does nothing.
void GridTool::ShowSelected(size_t index) {
    for (size_t i = 0; i < m_SelectObj.size(); ++i) {
        SetShown(m_SelectObj[i], i == index);
        SetShown(m_UnSelectObj[i], i != index);
    }
}

void GridTool::ReSeting() {
    for (const Ref<SceneObject>& selected : m_SelectObj)
        SetShown(selected, false);
    for (const Ref<SceneObject>& unselected : m_UnSelectObj)
        SetShown(unselected, true);
}

void GridTool::RefreshUpper() {
    // Calls ReSeting there, not RefreshUpper, so the clearing goes up one level only.
    if (auto* tool = m_UpperGrid ? m_UpperGrid->GetComponent<GridTool>() : nullptr)
        tool->ReSeting();
}

DESCRIBE(GridTool) {
    FIELD(m_UpperGrid);
    FIELD(m_Item);
    FIELD(m_Distance);
    FIELD(m_NeedClick);
    FIELD(m_SelectObjName);
    FIELD(m_UnSelectObjName);
    FIELD(m_DlayTime);
    self.Property<&GridTool::ListGrid>("ListGrid");
    METHOD(CreateAll);
    METHOD(CreateAllAligent);
    METHOD(CreateAsyn);
    METHOD(SetButtonSelected);
    METHOD(Reset);
    METHOD(ReSeting);
    METHOD(RefreshUpper);
    METHOD(UpdateEveryGrade);
    METHOD(OnDisable);
    METHOD(OnDestory);
}

} // namespace client
