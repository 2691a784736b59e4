/*
 * Fills a list with the pick-up levels and shows the chosen one on the label. Show unfolds the
 * list, and OnFrame then holds the focus on this object. Losing the focus reaches OnSelect, which
 * sets m_isSelected and starts a routine that folds the list after a short delay. A drag of the
 * list during a press clears m_isSelected again, which calls off the folding. Entries carry their
 * key as the object's name, and a release reads it back from there.
 */
#include "client/ui/widgets/PopupList.h"

#include <cmath>

#include "client/core/ask/PickUpLevels.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/WidgetTouches.h"

namespace client {

namespace {

constexpr int firstEntry = 155; // its height in the list
constexpr int entryDistance = 55;
constexpr float unfoldingTime = 0.2f;
constexpr double foldingDelay = 0.2;
constexpr float dragLimit = 0.5f;

const engine::Curve g_easesOut({{0, 0, 0, 2}, {1, 1, 0, 0}});

} // namespace

void PopupList::OnCreate() {
    // Found before the start, because InitListItem already closes the list and shows the level,
    // which needs both parts.
    m_symbolSprite = Owner().Find("symbol");
    if (SceneObject* label = Owner().Find("Label"))
        m_curChoosenItemName = label->GetComponent<Label>();
}

void PopupList::OnStart() {
    InitListItem();
    InitBtn();
}

void PopupList::InitListItem() {
    m_itemNameList = ask::pickUpLevels();
    // Needs the dictionary from the line above, in which it looks up the text for the key.
    SetChoosenItemName(ask::pickUpLevel());
    m_listPanel = Owner().Find("listpanel");
    m_scrollView = Owner().Find("listpanel/listbg");
    if (!m_scrollView)
        return;
    // Folds without a visible movement, since Close uses a duration of 0.
    Close();
    const SceneObject* item = Owner().Find("list-item");
    for (int i = 0; item && i < m_itemNameList.Count(); ++i)
        AddEntry(*item, *m_scrollView, i);
}

void PopupList::AddEntry(const SceneObject& item, SceneObject& list, int index) {
    SceneObject* entry = XUtil::Instantiate(&item, &list);
    entry->SetActive(true);
    // OnItemRelease parses this name to learn the key, so it must stay the plain number.
    entry->SetName(m_itemNameList.Keys()[static_cast<size_t>(index)].ToText());
    entry->SetLocalScale(Vector3(1));
    // The entries stand at 155, 100, 45 and so on downwards.
    entry->SetLocalPosition({0, firstEntry - entryDistance * index, 0});
    Write(entry, "Label", m_itemNameList.Values()[static_cast<size_t>(index)].ToText());
    TouchListener& touches = TouchListener::Of(*entry);
    touches.onSelect.Add({this, &PopupList::OnItemHover});
    touches.onPress.Add(Callback<void(SceneObject*, bool)>(this, [this](SceneObject*, bool isPressed) {
        if (isPressed)
            OnItemPress();
        else
            OnItemRelease();
    }));
}

void PopupList::InitBtn() {
    if (auto* button = GetComponent<Button>())
        button->onClick.Add(Callback<void(SceneObject*)>(this, [this](SceneObject*) { Show(); }));
}

// --- Folding ---

void PopupList::Show() {
    // The button calls this for opening and closing alike.
    if (m_isShowList)
        return Close();
    m_isShowList = true;
    m_isSelected = false;
    if (m_listPanel)
        ScaleTween::Begin(*m_listPanel, unfoldingTime, Vector3(1))->curve = g_easesOut;
    SetSymbolAngle();
}

void PopupList::Close() {
    m_isShowList = false;
    m_isSelected = false;
    // Only the height shrinks to 0; the list stays active, and Show scales it back to 1.
    if (m_listPanel)
        ScaleTween::Begin(*m_listPanel, 0, {1, 0, 1});
    SetSymbolAngle();
}

void PopupList::SetSymbolAngle() {
    if (m_symbolSprite)
        m_symbolSprite->SetLocalEuler({0, 0, m_isShowList ? 90 : -90});
}

// While it is open it holds the focus, so that a tap anywhere else takes it away and tells.
void PopupList::OnFrame() {
    if (m_isPressing) {
        // Compares with the place at the press, so slow drags add up: from 10 to 12 is 2, more
        // than 0.5, and the list stays open.
        if (m_scrollView && std::abs(m_scrollView->LocalPosition().y - m_scrollViewPosY) > dragLimit)
            m_isSelected = false;
    } else if (m_isShowList && !m_isSelected && WidgetTouches::Focus() != &Owner()) {
        // Not while an entry is pressed or the folding is pending, or it would take the focus back
        // from what was just tapped.
        WidgetTouches::SetFocus(&Owner());
    }
}

// What was to fold it soon ends with its window's sight.
void PopupList::OnDisable() {
    // Closes at once, as the waiting routine won't get to it.
    if (m_isSelected)
        Close();
}

void PopupList::OnSelect(bool isSelected) {
    // Gaining the focus needs no answer, nor does losing it while the list is folded.
    if (isSelected || !m_isShowList)
        return;
    m_isSelected = true;
    // Ends an earlier wait, so the delay counts from the latest loss of focus.
    StopRoutines("Select");
    StartRoutine(Select(), "Select");
}

Routine PopupList::Select() {
    co_await Seconds(foldingDelay);
    // Asked again after the wait, because a drag, Show or Close may have cleared it meanwhile.
    if (m_isSelected)
        Close();
}

// --- Choosing ---

void PopupList::SetChoosenItemName(int index) {
    int place = m_itemNameList.FindKeyIdx(index);
    // An unknown key leaves the old text standing.
    if (place != NewDictionary::badIdx && m_curChoosenItemName)
        m_curChoosenItemName->SetText(m_itemNameList.Values()[static_cast<size_t>(place)].ToText());
}

void PopupList::SetItemBg(const Ref<SceneObject>& obj, bool isChoosen) {
    if (auto* sprite = obj ? obj->GetComponent<Sprite>() : nullptr)
        sprite->SetPictureName(isChoosen ? "bg1" : "bg2");
}

void PopupList::OnItemHover(SceneObject* go, bool isOver) {
    if (!isOver)
        return;
    // The old entry is unmarked before the new one is marked, so the same entry twice in a row
    // ends up marked.
    SetItemBg(m_choosenItem, false);
    m_choosenItem = go;
    SetItemBg(m_choosenItem, true);
}

void PopupList::OnItemPress() {
    if (!m_scrollView)
        return;
    m_scrollViewPosY = m_scrollView->LocalPosition().y;
    m_isPressing = true;
}

void PopupList::OnItemRelease() {
    m_isPressing = false;
    // Takes the entry last marked by OnItemHover. Without one, or with a name that is no number,
    // the key is 0, which changes the text only if the dictionary has it.
    SetChoosenItemName(m_choosenItem ? ParseNumber<int>(m_choosenItem->Name()).value_or(0) : 0);
}

DESCRIBE(PopupList) {
    METHOD(Show);
    METHOD(Close);
    METHOD(SetChoosenItemName);
    METHOD(OnSelect);
}

} // namespace client
