/*
 * Keeps a list of texts with values, one of which may be chosen, and shows them as copies of a
 * template object. The list is built on the first opening and again when SetItems finds it open or
 * has marked it stale. Opening takes the focus, and losing it to anything outside the list closes
 * it. A tap on a copy comes back through TakeItem, which reads the index from the object's name.
 */
#include "engine/widgets/inputs/DropDown.h"

#include "engine/widgets/text/Label.h"
#include "engine/widgets/TouchListener.h"
#include "engine/widgets/WidgetTouches.h"

namespace engine {

void DropDownItem::Describe(ClassBuilder<DropDownItem>& self) {
    FIELD(text);
    FIELD(value);
}
const KnownClass<DropDownItem> g_item("DropDownItem");

DESCRIBE(DropDown) {
    FIELD(label);
    FIELD(list);
    FIELD(item);
    self.Field<&DropDown::m_items>("items");
    self.Field<&DropDown::m_chosen>("chosen");
    FIELD(onChange);
    METHOD(Choose);
    METHOD(ChooseValue);
    METHOD(ChosenText);
    METHOD(ChosenValue);
    METHOD(IsOpen);
    METHOD(Open);
    METHOD(Close);
    METHOD(OnClick);
    METHOD(ClickSound);
    METHOD(OnSelect);
}

void DropDown::SetItems(std::vector<DropDownItem> items) {
    m_items = std::move(items);
    m_isStale = true;
    // The index is kept, not the text. With item 4 chosen, a new list of three resets it to -1,
    // and onChange is not called for that.
    if (m_chosen >= std::ssize(m_items))
        m_chosen = -1;
    if (label)
        label->SetText(ChosenText());
    if (IsOpen())
        BuildItems();
}

std::string DropDown::ChosenText() const {
    return m_chosen >= 0 && m_chosen < std::ssize(m_items) ? m_items[static_cast<size_t>(m_chosen)].text : "";
}

Value DropDown::ChosenValue() const {
    return m_chosen >= 0 && m_chosen < std::ssize(m_items) ? m_items[static_cast<size_t>(m_chosen)].value : Value();
}

void DropDown::Choose(int index) {
    // -1 is let through to clear the choice. Choosing the same index again is silent, so a handler
    // of onChange may call this without going round in circles.
    if (index < -1 || index >= std::ssize(m_items) || index == m_chosen)
        return;
    m_chosen = index;
    if (label)
        label->SetText(ChosenText());
    onChange(this, index);
}

bool DropDown::ChooseValue(const Value& value) {
    for (size_t i = 0; i < m_items.size(); ++i) {
        if (m_items[i].value.SameKey(value)) {
            Choose(static_cast<int>(i));
            return true;
        }
    }
    return false;
}

bool DropDown::IsOpen() const {
    return list && list->IsActive();
}

void DropDown::Open() {
    if (!list || !item)
        return;
    if (m_isStale)
        BuildItems();
    list->SetActive(true);
    // Without the focus, OnSelect(false) would not come when the player taps elsewhere, and the
    // list would stay open.
    WidgetTouches::SetFocus(&Owner());
}

void DropDown::Close() {
    if (list)
        list->SetActive(false);
}

void DropDown::OnStart() {
    if (item)
        item->SetActive(false);
    Close();
    if (label)
        label->SetText(ChosenText());
}

void DropDown::OnClick() {
    if (!IsRunning())
        return;
    if (IsOpen())
        Close();
    else
        Open();
}

// A press on one of the items takes the focus, too, but the list must still be there for the release.
void DropDown::OnSelect(bool selected) {
    SceneObject* focus = WidgetTouches::Focus();
    if (!selected && !(focus && list && focus->IsBelow(*list)))
        Close();
}

void DropDown::BuildItems() {
    // The children are copied first, so the loop does not walk a list that Destroy may change.
    std::vector<SceneObject*> old(list->Children().begin(), list->Children().end());
    for (SceneObject* child : old) {
        // Copies are told by their TouchListener; the template and other children, such as a
        // background, stay.
        if (child != item && child->GetComponent<TouchListener>())
            child->Destroy();
    }
    auto* size = item->GetComponent<Widget>();
    // With a template 40 high, item 2 stands 80 below the template's place; without a widget the
    // step is 30.
    Vector3 step(0, size ? -static_cast<float>(size->Height()) : -30.0f, 0);
    for (size_t i = 0; i < m_items.size(); ++i) {
        SceneObject* made = Copy(*item, list.Get());
        // TakeItem turns this name back into the index, so it must stay a plain number.
        made->SetName(std::to_string(i));
        made->SetLocalPosition(item->LocalPosition() + step * static_cast<float>(i));
        if (auto* text = made->GetComponentBelow<Label>(true))
            text->SetText(m_items[i].text);
        TouchListener::Of(*made).onClick.Set({this, &DropDown::TakeItem});
        made->SetActive(true);
    }
    m_isStale = false;
}

void DropDown::TakeItem(SceneObject* object) {
    // Closed first, so handlers of onChange find the list shut.
    Close();
    Choose(std::stoi(object->Name()));
}

} // namespace engine
