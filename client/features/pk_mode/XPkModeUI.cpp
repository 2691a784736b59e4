/*
 * Shows one item for each fighting rule and sends the chosen one on as an event. Init copies the
 * model item once for each table row, and m_ItemList ties each copy to its mode; sorting, taps and
 * presses beside the list all go by it. The view itself doesn't talk to the server: SendPkMode
 * carries the choice out, and UI_Destory closes the list.
 */
#include "client/features/pk_mode/XPkModeUI.h"

#include <algorithm>
#include <optional>

#include "client/core/XEventManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/widgets/BoxEventPierce.h"
#include "client/ui/XUIManager.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/physics/Collider.h"
#include "engine/widgets/Sprite.h"
#include "tables/XCfgPkMode.h"

namespace client {

namespace {

// The only one that the place allows; none where everybody chooses.
std::optional<int> ForcedMode() {
    // The first row that names the loaded scene wins, so the table's order decides if several do.
    for (const XCfgPkMode& row : XCfgPkModeMgr::SP().Rows()) {
        auto places = row.ForceScene();
        if (std::ranges::count(places, XSceneManager::SP().LoadedSceneId) > 0)
            return row.PkModeID();
    }
    return std::nullopt;
}

} // namespace

bool XPkModeUI::Init() {
    XUIBaseLogic::Init();
    // The mark is a child of the model, so hiding it before the copies are made lets them all
    // start unmarked.
    m_BgSelect->SetActive(false);
    // Modes are counted from 0 up to the number of rows, 0 to 4 for five rows, so the ids in the
    // table must run without gaps.
    for (int mode = 0; mode < static_cast<int>(XCfgPkModeMgr::SP().Rows().size()); ++mode)
        AddItem(mode);
    m_PkItem->SetActive(false);
    // Order and comparison must be set before Reposition, which lays the items out by them. The
    // comparison looks items up in m_ItemList, so that has to be filled by now.
    m_Grid->order = LayoutOrder::ByFunction;
    m_Grid->isBefore = [this](const SceneObject& a, const SceneObject& b) { return SortPkMode(a, b); };
    m_Grid->Reposition();
    m_NullSprite->SetLayer(0);
    m_NullSprite->GetOrAddComponent<BoxEventPierce>()->onPress = {this, &XPkModeUI::onPressBox};
    return true;
}

void XPkModeUI::AddItem(int mode) {
    SceneObject* item = XUtil::Instantiate(m_PkItem.Get(), &m_Grid->Owner());
    item->SetName("PkItem");
    item->SetActive(true);
    if (const XCfgPkMode* row = XCfgPkModeMgr::SP().GetConfig(mode)) {
        item->Find("Icon")->GetComponent<Sprite>()->SetPictureName(std::string(row->SpriteName()));
        Write(item, "Content", std::string(row->Desc()));
        Write(item, "PkName", std::string(row->Name()));
    }
    OnTap(item, {this, &XPkModeUI::OnClickPkModeBtn});
    m_ItemList.push_back({item, mode});
}

const XPkModeUI::Item* XPkModeUI::ItemOf(const SceneObject* object) const {
    // The pointer leads into m_ItemList and holds only until another item is added.
    auto found = std::ranges::find_if(m_ItemList, [object](const Item& item) { return item.object.Get() == object; });
    return found == m_ItemList.end() ? nullptr : &*found;
}

bool XPkModeUI::SortPkMode(const SceneObject& a, const SceneObject& b) const {
    auto rowOf = [this](const SceneObject& object) {
        const Item* item = ItemOf(&object);
        return item ? XCfgPkModeMgr::SP().GetConfig(item->mode) : nullptr;
    };
    const XCfgPkMode *first = rowOf(a), *second = rowOf(b);
    // Lower positions come first. Equal ones give false both ways, as a sort needs.
    return first && second && first->ShowPosition() < second->ShowPosition();
}

void XPkModeUI::OnClickPkModeBtn(SceneObject* tapped) {
    for (const Item& item : m_ItemList)
        item.object->Find("Bg_select")->SetActive(item.object.Get() == tapped);
    const Item* chosen = ItemOf(tapped);
    std::optional<int> mode = ForcedMode();
    // A mode forced by the place goes before the tapped one: where 1 is forced, a tap on 3 sends
    // 1.
    if (!mode && chosen)
        mode = chosen->mode;
    if (mode)
        SendEvent(EEvent::SendPkMode, static_cast<uint8_t>(*mode));
}

void XPkModeUI::onPressBox(bool isPress, Vector3 place) {
    auto isHit = [&place](const Item& item) {
        const auto* box = item.object->GetComponent<Collider>();
        return box && box->WorldBounds().Contains(place);
    };
    // Only the press counts, not the release. An item without a collider can't be hit, so a press
    // on it closes the list as well.
    if (isPress && std::ranges::none_of(m_ItemList, isHit))
        SetPkModeClose();
}

void XPkModeUI::SetPkModeClose() {
    if (XUIManager::SP().IsShow(EUIPanel::ePkModeUI))
        SendEvent(EEvent::UI_Destory, EUIPanel::ePkModeUI);
}

DESCRIBE(XPkModeUI) {
    CHILD(m_PkItem).At("PkItem");
    CHILD(m_BgSelect).At("PkItem/Bg_select");
    CHILD(m_NullSprite).At("NullSprite");
    CHILD(m_Grid).At("Background/Grid");
}

} // namespace client
