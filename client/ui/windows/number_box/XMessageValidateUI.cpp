/*
 * Shows a character and a number, and runs a callback once the player has typed that number.
 * InputMessageBox reaches XUTMessageValidate, which asks for the window and hands the event's
 * arguments to XMessageValidateUI. OK sends ComfirmValidate, upon which the controller compares
 * the texts and either calls the callback or tells of the mistake with a MessageBox. The window
 * goes after OK in both cases, so a wrong number means asking anew. The view keeps the callbacks
 * of the latest question.
 */
#include "client/ui/windows/number_box/XMessageValidateUI.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/ui/Window.h"
#include "engine/objects/Random.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Window<XUTMessageValidate, XMessageValidateUI> g_window(EUIPanel::eMessageValidateUI, EUIAnchor::eCenter);

struct FixedText {
    const char* path;
    int text;
};
// Texts that don't depend on the question, written once by Init. The paths have to match the
// window's objects letter for letter, odd spellings included.
constexpr FixedText fixedTexts[] = {
    {"panel/title/Label", 11558},
    {"panel/tipslab", 11717},
    {"panel/Input/Label", 11718},
    {"panel/ActorName/lable", 11714},
    {"panel/ActorVocation/lable", 11715},
    {"panel/ActorLevel/lable", 11716},
    {"panel/confirmbtn", 969},
    {"panel/cancelbtn", 5060},
};

} // namespace

bool XMessageValidateUI::Init() {
    XUIBaseLogic::Init();
    for (const FixedText& fixed : fixedTexts)
        Write(&Owner(), fixed.path, ask::text(fixed.text));
    BtnOk->onClick.Add({this, &XMessageValidateUI::OnClickConfirm});
    BtnCancel->onClick.Add({this, &XMessageValidateUI::OnClickCancel});
    BtnClose->onClick.Add({this, &XMessageValidateUI::OnClickCancel});
    return true;
}

void XMessageValidateUI::MessageValidate(const Value& onConfirm, const Value& onCancel, const Value& actor,
                                         const Value& number) {
    InputValue->SetText("");
    // The view may have served an earlier question, whose cancel callback would otherwise run
    // along with the new one. It has to come off before m_onCancel is overwritten, because Remove
    // needs the old value.
    BtnCancel->onClick.Remove(m_onCancel);
    m_onConfirm = onConfirm.Is<AnyCallback>() ? onConfirm.As<ClickCallback>() : ClickCallback();
    m_onCancel = onCancel.Is<AnyCallback>() ? onCancel.As<ClickCallback>() : ClickCallback();
    if (m_onCancel.Node())
        BtnCancel->onClick.Add(m_onCancel);
    if (actor.Is<SLoginRetActors::actorList_t>())
        SetActorInfo(actor.As<SLoginRetActors::actorList_t>());
    if (!number.IsNone())
        SetValidate(number.ToText());
}

void XMessageValidateUI::SetActorInfo(const SLoginRetActors::actorList_t& actor) {
    LableActorName->SetText(std::string(actor.actorName));
    LableActorVocation->SetText(XUtil::GetCircleName(actor.job, actor.cricle));
    // A level of 0 is shown as 1.
    LableActorLevel->SetText(std::to_string(std::max(actor.level, 1)) + ask::text(405));
}

void XMessageValidateUI::SetValidate(const std::string& number) {
    if (!number.empty())
        LableValidate->SetText(number);
}

bool XMessageValidateUI::CompareValidate() const {
    // Texts are compared, not values: 01234 is not 1234. An empty input fails even against an
    // empty label.
    return !InputValue->Text().empty() && InputValue->Text() == LableValidate->Text();
}

void XMessageValidateUI::OnClickConfirm(SceneObject*) {
    XEventManager& events = XEventManager::SP();
    // The comparison reads this view's input and label, so it has to be asked for before the
    // window is destroyed.
    events.SendEvent(EEvent::ComfirmValidate);
    events.SendEvent(EEvent::UI_Destory, EUIPanel::eMessageValidateUI);
}

void XMessageValidateUI::OnClickCancel(SceneObject*) {
    Hide();
    SendEvent(EEvent::UI_Destory, EUIPanel::eMessageValidateUI);
}

XUTMessageValidate::XUTMessageValidate() {
    RegEventAgent_CheckCreated(EEvent::InputMessageBox, {this, &XUTMessageValidate::OnMessageValidate});
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &XUTMessageValidate::PreOnMessageValidate}, {EEvent::InputMessageBox});
    events.AddHandler({this, &XUTMessageValidate::ComfirmValidate}, {EEvent::ComfirmValidate});
}

bool XUTMessageValidate::OnBackKey() {
    // Goes through the click of the cancel button, so that the asker's cancel callback runs too.
    if (XMessageValidateUI* view = LogicUI())
        view->Cancel();
    return true;
}

std::string XUTMessageValidate::YieldRandomNum() {
    // The upper bound is left out. Starting at 1000 gives four digits without padding.
    return std::to_string(Random::Range(1000, 9999));
}

void XUTMessageValidate::PreOnMessageValidate(int, Arguments) {
    SendEvent(EEvent::UI_Show, EUIPanel::eMessageValidateUI);
}

void XUTMessageValidate::OnMessageValidate(int, Arguments args) {
    SendEvent(EEvent::UI_Show, EUIPanel::eMessageValidateUI);
    XMessageValidateUI* view = LogicUI();
    // Three arguments bring no number, so one is drawn here; a fourth is used in its place. With
    // any other count the view keeps what it had.
    if (view && (args.size() == 3 || args.size() == 4))
        view->MessageValidate(args[0], args[1], args[2], args.size() == 4 ? args[3] : Value(YieldRandomNum()));
}

void XUTMessageValidate::ComfirmValidate(int, Arguments) {
    XMessageValidateUI* view = LogicUI();
    if (!view)
        return;
    // The callback gets null where a click would bring the button, so it must not rely on its
    // argument.
    if (view->CompareValidate())
        view->OnRightNumber()(nullptr);
    else
        SendEvent(EEvent::MessageBox, Value(), Value(), ask::text(10039));
}

DESCRIBE(XMessageValidateUI) {
    CHILD(LableValidate).At("panel/Input/Validatelable");
    CHILD(LableActorName).At("panel/ActorName/LableNameBG/Name");
    CHILD(LableActorVocation).At("panel/ActorVocation/LableVocationBG/Vocation");
    CHILD(LableActorLevel).At("panel/ActorLevel/LableLevelBG/Level");
    CHILD(BtnOk).At("panel/confirmbtn");
    CHILD(BtnCancel).At("panel/cancelbtn");
    CHILD(BtnClose).At("panel/close-btn");
    CHILD(InputValue).At("panel/Input");
}

DESCRIBE(XUTMessageValidate) {}

} // namespace client
