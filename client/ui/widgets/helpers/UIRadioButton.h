// A row of toggles of which one is always chosen.
#pragma once

#include <vector>

#include "client/core/Prelude.h"
#include "engine/widgets/inputs/Toggle.h"

namespace client {

class UIRadioButton : public Component {
    DESCRIBED(UIRadioButton, Component)

public:
    std::vector<Ref<Toggle>> m_CheckBoxArr;
    // After another one was chosen, be it by a tap or by code. The first choice, usually option 0, is told in the first
    // frame, when the window listens.
    Callback<void(int index)> onRadioChanged;

    int CurrentSelect() const { return m_nCurrentSelect; } // -1 before the first choice
    void SetCurrentSelect(int index);
    void RandSelect();

    void OnCreate() override;
    void OnStart() override;

private:
    struct RadioBox {
        Ref<Toggle> m_CheckBox;
        bool isChecked = false; // the chosen one
    };

    void HandleChange(Toggle* box, bool isOn);
    void Select(int index);
    int Count() const { return static_cast<int>(m_RadioBoxArr.size()); }

    std::vector<RadioBox> m_RadioBoxArr;
    int m_nCurrentSelect = -1;
};

} // namespace client
