/*
 * Ties an icon widget to a place in some box, and turns touches on it into calls that kinds of
 * slots override. The widget comes from the usual template through InitGameObject or from the
 * window through SetUIIcon; both end in Init, which registers the handlers. What is to be shown is
 * passed on to the widget if there is one. A drag is held by XDragMgr for all slots together:
 * OnDragIcon begins it in one slot, and OnDropIcon may end it in another.
 */
#include "client/slots/XBaseActionIcon.h"

#include "client/core/XEventManager.h"
#include "client/slots/ItemFunc.h"
#include "client/slots/XActionIconManager.h"
#include "client/slots/XDragMgr.h"
#include "client/ui/pages/PageRequest.h"
#include "client/ui/Parts.h"
#include "engine/graphics/Display.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/UIRoot.h"
#include "engine/widgets/WidgetTouches.h"
#include "tables/XCfgItem.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

// OnDragIcon turns away ids below this one, and takes fingers as well as this button.
constexpr int leftButton = -1; // of the mouse; fingers count from 0

constexpr double holdTime = 0.5;    // seconds; who moves earlier scrolls
constexpr float farthestStart = 20; // design pixels to a side

bool IsHeldStill(const WidgetTouch& touch, const SceneObject& icon) {
    const UIRoot* root = UIRoot::Of(icon);
    // Brings screen pixels to design pixels, so that the limit feels alike on all screens: at an
    // active height of 720 on a display of 1440, a way of 30 becomes 15 and still counts as held.
    float designPixels = root ? static_cast<float>(root->ActiveHeight()) / static_cast<float>(Display::Height()) : 1;
    Vector2 way = glm::abs(touch.wholeMovement) * designPixels;
    return touch.Duration() > holdTime && way.x < farthestStart && way.y < farthestStart;
}

// Another one may scroll meanwhile.
bool IsCarryingFinger() {
    const WidgetTouch* touch = WidgetTouches::Current();
    return touch && touch->isCarry;
}

} // namespace

// --- Its widget ---

XActionIcon* XBaseActionIcon::InitXActionIcon(SceneObject* parent) {
    // With a widget already there, the same one is given back and nothing is made.
    if (!mUIIcon)
        MakeOf(XActionIconManager::commonItem, parent, "CommonItem",
               Callback<void(SceneObject*)>(this, &XBaseActionIcon::InitGameObject));
    return mUIIcon.Get();
}

void XBaseActionIcon::InitGameObject(SceneObject* cell) {
    if (!cell)
        return;
    // The copied cell has to scroll the list that it now lies in.
    if (auto* scroll = cell->GetComponent<DragScroll>())
        scroll->view = cell->GetComponentAbove<ScrollView>();
    auto* icon = cell->AddComponent<XActionIcon>();
    icon->SetIsUseDefaultBoardBg(false, "itembg_gray", "itembg_normal");
    icon->BindParts();
    icon->DragUIAlpha = 1;
    // Before Reset, which reaches the icon only through mUIIcon.
    SetUIIcon(icon);
    Reset();
}

void XBaseActionIcon::SetUIIcon(XActionIcon* icon) {
    // None is allowed: the slot then lets go of its widget, and Init does nothing.
    mUIIcon = icon;
    Init();
}

void XBaseActionIcon::Init() {
    if (!mUIIcon)
        return;
    TouchListener& touches = TouchListener::Of(mUIIcon->Owner());
    touches.onClick.Set({this, &XBaseActionIcon::OnClickIcon});
    touches.onDoubleClick.Set({this, &XBaseActionIcon::OnDbClickIcon});
    touches.onTip.Set({this, &XBaseActionIcon::OnToolTipIcon});
    // Small and larger movements both lead to OnDragIcon; its test of IsDraging keeps the second
    // from beginning again.
    touches.onNudge.Set({this, &XBaseActionIcon::OnDragIcon});
    touches.onDrag.Set({this, &XBaseActionIcon::OnDragIcon});
    touches.onDrop.Set({this, &XBaseActionIcon::OnDropIcon});
    // Also when the window has closed meanwhile, and its slots are gone.
    touches.onDragEnd.Set([](SceneObject*) {
        if (IsCarryingFinger())
            XDragMgr::SP().End();
    });
}

// --- What it stands for ---

void XBaseActionIcon::SetLogicData(ActionIcon_Type type, int index, int objectIndex) {
    // Nothing is drawn anew. Without a third argument ObjectIndex goes back to 0.
    IconType = type;
    IconData = index;
    ObjectIndex = objectIndex;
}

void XBaseActionIcon::SetLogicDataAndIcon(XActionIcon* icon, ActionIcon_Type type, int index, uint32_t itemId,
                                          int count) {
    SetUIIcon(icon);
    SetLogicData(type, index);
    if (!icon)
        return;
    icon->SetSpriteByID(itemId);
    // Written straight to the label, after the picture. A count of 0 or less leaves what
    // SetSpriteByID has put there.
    if (count > 0 && icon->IconNum)
        icon->IconNum->SetText(std::to_string(count));
}

// --- What it shows ---

void XBaseActionIcon::Reset() {
    if (mUIIcon)
        mUIIcon->Reset();
}

void XBaseActionIcon::ResetUIAndLogic() {
    Reset();
    // ObjectIndex, userItem and the widget stay as they are.
    IconType = ActionIcon_Type::ActionIcon_ComDef;
    IconData = 0;
}

void XBaseActionIcon::ShowUnOpen(bool isOpen) {
    if (mUIIcon)
        mUIIcon->ShowUnOpen(isOpen);
}

void XBaseActionIcon::ShowStored(const Item& item, bool isOpen) {
    // A thing without a row in the table is treated like no thing at all.
    const XCfgItem* row = item ? item->CfgItem() : nullptr;
    if (!mUIIcon)
        return;
    // The same object is drawn over what is there, without emptying the cell first. Pointers are
    // compared, not contents, so an equal item in a new object does reset it.
    if (!row || mUIIcon->GetUserItem() != item)
        Reset();
    ShowUnOpen(isOpen);
    if (!row)
        return;
    mUIIcon->SetFullBgShow(*row, *item);
    XActionIcon::Look look = XActionIcon::Look::Of(*item);
    // Left out, these two would show the thing as neither better nor worse than the worn one, and
    // as usable.
    look.state = ItemFunc::CompareEquip(item);
    look.canUse = item->IsVocation();
    // Virtual, so a kind of slot can change the look of stored things too.
    SetSprite(look);
    CreateStarEffect(*row);
    // The next call compares with this one to decide whether to reset.
    SetUserItem(item);
}

void XBaseActionIcon::SetVisible(bool isVisible) {
    SetShown(mUIIcon, isVisible);
}

void XBaseActionIcon::SetSprite(const XActionIcon::Look& look) {
    if (mUIIcon)
        mUIIcon->SetSprite(look);
}

void XBaseActionIcon::SetSpriteByXUserItem(const Item& item, ActionIcon_Type type, bool isAddCollider,
                                           bool isShowStrengthenLevel) {
    // None changes nothing here; Reset is what empties a slot.
    if (!item || !mUIIcon)
        return;
    userItem = item;
    mUIIcon->SetSpriteByXUserItem(item, type, isAddCollider, isShowStrengthenLevel);
}

void XBaseActionIcon::SetUserItem(const Item& item) {
    // Kept even without a widget, and none is accepted, unlike in SetSpriteByXUserItem.
    userItem = item;
    if (mUIIcon)
        mUIIcon->SetUserItem(item);
}

void XBaseActionIcon::SetSpecLevel(const XCfgItem* row) {
    if (mUIIcon)
        mUIIcon->SetSpecLevel(row);
}

void XBaseActionIcon::SetStarLevel(int stars) {
    if (mUIIcon)
        mUIIcon->SetStarLevel(stars);
}

void XBaseActionIcon::CreateStarEffect(const XCfgItem& row) {
    if (!mUIIcon)
        return;
    mUIIcon->CreateStar(row.StarCount());
    mUIIcon->EnableEffect(row.StarEffect(), false, false);
}

void XBaseActionIcon::EnableEffect(uint32_t effectId, bool isAutoDestroy, bool isAddEffect) {
    if (mUIIcon)
        mUIIcon->EnableEffect(effectId, isAutoDestroy, isAddEffect);
}

void XBaseActionIcon::setCoolTime(float wholeSeconds, float secondsLeft) {
    if (mUIIcon)
        mUIIcon->SetCoolTime(wholeSeconds, secondsLeft);
}

void XBaseActionIcon::SetReclaimSel(bool isShown) {
    if (mUIIcon)
        mUIIcon->SetReclaimSel(isShown);
}

void XBaseActionIcon::ResetDragAlpha() {
    if (mUIIcon)
        mUIIcon->DragReset();
}

// --- Taps ---

void XBaseActionIcon::OnClickIcon(SceneObject* icon) {
    // The On... handlers test what the slot allows; overrides of ClickIcon and its like needn't
    // ask again.
    if (IsCanPopMenu)
        ClickIcon(icon);
}

void XBaseActionIcon::ClickIcon(SceneObject*) {
    const WidgetTouch* touch = WidgetTouches::Current();
    // The plain slot answers only the left mouse button, and only while its widget has never been
    // given a picture. Fingers, from 0 up, send nothing here.
    if (touch && touch->id == leftButton && mUIIcon && !mUIIcon->IsChange())
        SendEvent(EEvent::Bag_ItemSpace, IconType, IconData);
}

void XBaseActionIcon::OnDbClickIcon(SceneObject* icon) {
    if (!IsCanDBClick)
        return;
    // Set first, so that an override of DbClickIcon can ask XDragMgr where the thing lies.
    XDragMgr::SP().SetSource(IconType, IconData);
    DbClickIcon(icon);
}

void XBaseActionIcon::OnToolTipIcon(SceneObject* icon, bool isShown) {
    if (IsCanToolTip)
        HoverIcon(icon, isShown);
}

// --- Drags ---

void XBaseActionIcon::OnDragIcon(SceneObject* icon, Vector2 delta) {
    const WidgetTouch* touch = WidgetTouches::Current();
    XDragMgr& drag = XDragMgr::SP();
    // Called again with each movement, so most of these tests turn away a touch that is still too
    // short, or one after the drag has begun.
    if (!IsCanDrag || !mUIIcon || mUIIcon->IsEmpty() || !touch || touch->id < leftButton || drag.IsDraging || !icon ||
        !IsHeldStill(*touch, *icon))
        return;
    // Source first, then the finger, then the cursor: whoever hears the events finds the drag
    // already begun. IsCarryingFinger later knows the finger by its mark.
    drag.Begin(IconType, IconData);
    WidgetTouches::Carry();
    // The panel is asked for before it is sent the picture to show.
    SendEvent(EEvent::UI_Show, EUIPanel::eCursor);
    SendEvent(EEvent::Cursor_UpdateIcon, EUIPanel::eCursor, mUIIcon.Get());
    OnStartDragIcon(icon, delta);
}

void XBaseActionIcon::OnStartDragIcon(SceneObject*, const Vector2&) {
    // An override that should keep this has to call it.
    if (mUIIcon)
        mUIIcon->DragShow();
}

void XBaseActionIcon::OnDropIcon(SceneObject* icon, SceneObject* dragged) {
    // While one finger carries, another may let go over a slot; that is no drop.
    if (!IsCanDrop || !XDragMgr::SP().IsDraging || !IsCarryingFinger())
        return;
    // Ended before DropIcon, so an override runs with the drag already closed and may show windows
    // of its own.
    XDragMgr::SP().End();
    DropIcon(icon, dragged);
}

} // namespace client
