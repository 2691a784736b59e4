/*
 * Keeps a single choice among the toggles of a list. Taps and code both end in HandleChange, which
 * compares the toggle's state with isChecked to drop repeats. Select then clears the other toggles
 * and reports the new index last.
 */
#include "client/ui/widgets/helpers/UIRadioButton.h"

#include <algorithm>

#include "engine/objects/Random.h"

namespace client {

void UIRadioButton::OnCreate() {
    for (const Ref<Toggle>& box : m_CheckBoxArr) {
        // An empty reference gets an entry too, so that indexes match m_CheckBoxArr.
        m_RadioBoxArr.push_back({box});
        if (!box)
            continue;
        // Switched off before the handler is added, so this change isn't taken for a tap.
        box->SetOn(false);
        box->onChange.Add({this, &UIRadioButton::HandleChange});
    }
}

void UIRadioButton::OnStart() {
    if (m_nCurrentSelect < 0)
        SetCurrentSelect(0);
}

void UIRadioButton::SetCurrentSelect(int index) {
    Toggle* box = index >= 0 && index < Count() ? m_RadioBoxArr[static_cast<size_t>(index)].m_CheckBox.Get() : nullptr;
    if (!box)
        return;
    box->SetOn(true);
    // The toggle keeps silent when the handler of another one made this choice.
    HandleChange(box, true);
}

void UIRadioButton::RandSelect() {
    SetCurrentSelect(Random::Range(0, Count()));
}

void UIRadioButton::HandleChange(Toggle* box, bool isOn) {
    auto changed = std::find_if(m_RadioBoxArr.begin(), m_RadioBoxArr.end(),
                                [&](const RadioBox& b) { return b.m_CheckBox == box; });
    if (changed == m_RadioBoxArr.end() || changed->isChecked == isOn)
        return;
    // isChecked is still true here, so the change this causes ends at the check above.
    if (!isOn)
        return box->SetOn(true); // a tap can't take the choice back
    changed->isChecked = true;
    Select(static_cast<int>(changed - m_RadioBoxArr.begin()));
}

void UIRadioButton::Select(int index) {
    if (index == m_nCurrentSelect)
        return;
    m_nCurrentSelect = index;
    for (int i = 0; i < Count(); ++i) {
        RadioBox& other = m_RadioBoxArr[static_cast<size_t>(i)];
        if (i == index)
            continue;
        // Cleared before the toggle is switched off; otherwise HandleChange would see the choice
        // taken back and switch it on again.
        other.isChecked = false;
        if (other.m_CheckBox)
            other.m_CheckBox->SetOn(false);
    }
    onRadioChanged(index);
}

DESCRIBE(UIRadioButton) {
    FIELD(m_CheckBoxArr);
    FIELD(onRadioChanged);
    PROPERTY(CurrentSelect, CurrentSelect, SetCurrentSelect);
    METHOD(RandSelect);
}

} // namespace client
