// The box that asks the player something. Nobody calls it; whoever asks sends an event with the answers' callbacks.
// AskPlayer does so for most of them (client/core/ask/Boxes.h):
//
//     SendEvent(EEvent::MessageBox, onOk, onCancel, "Sell it?");
//
// MessageBox (1188) takes up to nine: what OK does, what cancel and close do, the text, the caption of OK, what hears
// the check box, the number or row of an item whose worth is listed, the text beside the check box, seconds until OK
// comes by itself, and anything at all for a single button. MessageBoxWithNoCancel (1191) takes the first four,
// MessageBoxRestTimeCountWithNoCancel (1192) the first three and the seconds until it closes by itself. A new question
// takes the place of the one that shows. When the character leaves, his questions go with him.
#pragma once

#include "client/ui/XUICtrlTemplate.h"
#include "engine/objects/Routine.h"
#include "engine/widgets/inputs/Button.h"
#include "engine/widgets/inputs/Toggle.h"
#include "engine/widgets/text/Label.h"

namespace client {

class XCfgItem;

class XMessageBox : public XUIBaseLogic {
    DESCRIBED(XMessageBox, XUIBaseLogic)

public:
    using ClickCallback = Callback<void(SceneObject* button)>;

    Ref<Label> LabelContent;
    Ref<Label> LabelConfirmBtnText;
    Ref<engine::Button> ButtonConfirm;
    Ref<engine::Button> ButtonCancel;
    Ref<engine::Toggle> Checkboxbg;
    Ref<SceneObject> CheckPanel;
    Ref<SceneObject> CloseBtn;
    Ref<SceneObject> recalaimDesc;
    Ref<Label> titleLogo;

    bool Init() override;
    void Hide() override;
    // Whoever asked hears no answer any more.
    void Reset() override;

    // What is none is not there.
    struct Request {
        Value onConfirm;
        Value onCancel; // the close button, too
        Value text;
        Value confirmText;
        Value onCheck;
        Value item;
        Value checkText;
        Value seconds;
        Value singleButton;
    };
    void MessageBox(const Request& request);
    // Counts down behind the text, then hides the box.
    void ShowLeftTimeCount(int leftSeconds);
    void ShowCheckBox() { CheckPanel->SetActive(true); }
    // As a tap on the close button would.
    void Close();

private:
    void OnClickConfirm(SceneObject*) { Hide(); }
    void OnClickCancel(SceneObject*) { Hide(); }
    void Attach(const Request& request);
    void Detach();
    void SetText(const std::string& text, LabelAlignment alignment);
    void ShowReclaim(const XCfgItem& item);
    void StopCounts();
    Routine ConfirmAfter(int seconds);
    void UpdateLeftTime();

    ClickCallback m_onConfirm;
    ClickCallback m_onCancel;
    Callback<void(engine::Toggle*, bool)> m_onCheck;
    std::string m_text;
    int LeftSecond = 0;
    RoutineHandle m_count;
    Ref<Label> m_cancelText;
    Ref<Label> m_checkText;
    Vector3 m_confirmPlace{0}; // of the OK button beside another one
};

class XUTMessageBox : public Controller<XMessageBox> {
    DESCRIBED(XUTMessageBox, XUICtrlTemplate)

public:
    XUTMessageBox();
    bool OnBackKey() override;

private:
    void PreMessageBox(int evt, Arguments args);
    void OnMessageBox(int evt, Arguments args);
};

class XUTMessageBoxWithNoCancel : public Controller<XMessageBox> {
    DESCRIBED(XUTMessageBoxWithNoCancel, XUICtrlTemplate)

public:
    XUTMessageBoxWithNoCancel();
    bool OnBackKey() override;

private:
    void PreMessageBox(int evt, Arguments args);
    void OnMessageBox(int evt, Arguments args);
    void OnMessageBoxWithRestTimeCount(int evt, Arguments args);
};

} // namespace client
