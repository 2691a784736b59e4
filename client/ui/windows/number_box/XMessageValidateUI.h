// Asks for four digits before something that can't be undone happens to a character. Whoever needs it sends
// InputMessageBox with what the right number does, what cancel does, the character, and perhaps the number.
#pragma once

#include "client/ui/XUICtrlTemplate.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/inputs/TextInput.h"
#include "engine/widgets/text/Label.h"
#include "protocol/Login.h"

namespace client {

class XMessageValidateUI : public XUIBaseLogic {
    DESCRIBED(XMessageValidateUI, XUIBaseLogic)

public:
    using ClickCallback = Callback<void(SceneObject* button)>;

    Ref<Label> LableValidate;
    Ref<Label> LableActorName;
    Ref<Label> LableActorVocation;
    Ref<Label> LableActorLevel;
    Ref<engine::Button> BtnOk;
    Ref<engine::Button> BtnCancel;
    Ref<engine::Button> BtnClose;
    Ref<TextInput> InputValue;

    bool Init() override;
    void MessageValidate(const Value& onConfirm, const Value& onCancel, const Value& actor, const Value& number);
    void SetActorInfo(const SLoginRetActors::actorList_t& actor);
    void SetValidate(const std::string& number);
    // Whether the player typed exactly the number that is shown.
    bool CompareValidate() const;
    const ClickCallback& OnRightNumber() const { return m_onConfirm; }
    // As a tap on the cancel button would.
    void Cancel() { BtnCancel->onClick(&BtnCancel->Owner()); }

private:
    void OnClickConfirm(SceneObject*);
    void OnClickCancel(SceneObject*);

    ClickCallback m_onConfirm;
    ClickCallback m_onCancel;
};

class XUTMessageValidate : public Controller<XMessageValidateUI> {
    DESCRIBED(XUTMessageValidate, XUICtrlTemplate)

public:
    XUTMessageValidate();
    bool OnBackKey() override;
    static std::string YieldRandomNum(); // "1000" to "9998"

private:
    void OnMessageValidate(int evt, Arguments args);
    void PreOnMessageValidate(int evt, Arguments args);
    void ComfirmValidate(int evt, Arguments args);
};

} // namespace client
