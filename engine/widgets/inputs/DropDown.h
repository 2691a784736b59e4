// Shows one of several texts; a tap opens the list of them, another one takes a text or closes the list again.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/SceneObject.h"

namespace engine {

class Label;

struct DropDownItem {
    static void Describe(ClassBuilder<DropDownItem>& self);

    std::string text;
    Value value; // whatever the text stands for
};

class DropDown : public Component {
    DESCRIBED(DropDown, Component)

public:
    Ref<Label> label;      // shows the chosen text
    Ref<SceneObject> list; // opens and closes; the items are put below it
    Ref<SceneObject> item; // what each item is copied from: something that can be touched, with a label

    const std::vector<DropDownItem>& Items() const { return m_items; }
    void SetItems(std::vector<DropDownItem> items);

    int Chosen() const { return m_chosen; } // -1 is none
    void Choose(int index);
    bool ChooseValue(const Value& value); // false when no item has it
    std::string ChosenText() const;
    Value ChosenValue() const;
    // When another one has been chosen.
    CallbackList<void(DropDown*, int)> onChange;

    bool IsOpen() const;
    void Open();
    void Close();

    void OnClick();
    Value ClickSound() const { return IsRunning() ? Value(0) : Value(); }
    void OnSelect(bool selected);
    void OnStart() override;

private:
    void BuildItems();
    void TakeItem(SceneObject* object);

    std::vector<DropDownItem> m_items;
    int m_chosen = -1;
    bool m_isStale = true; // the list has not been built from the items yet
};

} // namespace engine
