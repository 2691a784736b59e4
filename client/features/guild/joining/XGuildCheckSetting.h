// Whom the guild takes: from which level and power on. What isn't confirmed is forgotten.
#pragma once

#include <array>
#include <optional>

#include "client/ui/XUIBase.h"
#include "engine/widgets/inputs/TextInput.h"

namespace client {

class XGuildCheckSetting : public XUIBase {
    DESCRIBED(XGuildCheckSetting, XUIBase)

public:
    enum class CheckSetItemType { level, power, num };

    // A number, to be typed or changed by its buttons.
    class CheckSetItem : public Object {
        DESCRIBED(CheckSetItem, Object)

    public:
        void Create(SceneObject& root, int most);
        std::optional<int> GetValue() const; // none while the text is no whole number
        void SetText(int value);

    private:
        void Operate(int step);
        void Adjust(TextInput*);

        Ref<TextInput> m_contentInput;
        Ref<SceneObject> m_minus, m_plus;
        int m_most = 0;
    };

    void OnCreate(SceneObject* root) override;
    void Show() override;
    void OnClickConfirm(SceneObject*);

private:
    Ref<SceneObject> m_level, m_power, m_confirm, m_close;
    std::array<CheckSetItem, static_cast<size_t>(CheckSetItemType::num)> m_checkSetDic;
};

} // namespace client
