/*
 * Asks the player a question and hands the answer to callbacks that came with the event. The
 * controllers open their window and pack the event's arguments, by position, into a request for
 * XMessageBox::MessageBox. The view is used again for the next question, so each request first
 * stops the counts and detaches the callbacks of the one before, then attaches its own and sets
 * texts, check box, item list and buttons. Two counts can end a box without a tap: ConfirmAfter
 * acts as the confirm button, while UpdateLeftTime just hides the window.
 */
#include "client/ui/windows/message_box/XMessageBox.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Vip.h"
#include "client/core/Forgets.h"
#include "client/core/Helper.h"
#include "client/core/text/ColorTable.h"
#include "client/core/text/WithLines.h"
#include "client/tables/ScriptRow.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/ui/Parts.h"
#include "client/ui/Window.h"
#include "client/ui/XUIManager.h"
#include "engine/widgets/lists/Grid.h"
#include "engine/widgets/TouchListener.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

const Window<XUTMessageBox, XMessageBox> g_window(EUIPanel::eMessageBox, EUIAnchor::eCenter);
const Window<XUTMessageBoxWithNoCancel, XMessageBox> g_notice(EUIPanel::eMessageBoxWithNoCancel, EUIAnchor::eCenter);

// Hiding alone would leave the callbacks of the last question attached; Reset stops the counts and
// detaches them. A box that was not made yet has no control and is skipped.
const Forgets g_questions([] {
    for (int panel : {EUIPanel::eMessageBox, EUIPanel::eMessageBoxWithNoCancel}) {
        SendEvent(EEvent::UI_Hide, panel);
        if (XUICtrlBase* box = XUIManager::SP().GetUIControl(panel))
            box->Reset();
    }
});

// What an item gives back: experience, points and coins, as tables number them.
struct Reclaim {
    // The child of recalaimDesc that shows this line.
    const char* row;
    // Number of the caption for ask::text.
    int text;
    // Compared with both deal types of the item.
    uint8_t kind;
};
constexpr Reclaim reclaims[] = {{"ExpLab", 3103, 2}, {"PointLab", 3104, 47}, {"MoneyReclLab", 3105, 5}};
constexpr int reclaimPrivilege = 13;

template <class Function>
Function CallbackOf(const Value& value) {
    // What isn't a callback becomes an empty one, which the callers recognise by its Node().
    return value.Is<AnyCallback>() ? value.As<Function>() : Function();
}

void ShowText(SceneObject* row, const std::string& text) {
    // A row that the template lacks is passed over, so the result of Find can be given without a
    // check.
    if (auto* label = row ? row->GetComponentBelow<Label>(true) : nullptr) {
        row->SetActive(true);
        label->SetText(text);
    }
}

// By its number or, from scripts, by its row.
const XCfgItem* ItemOf(const Value& item) {
    XCfgItemMgr& items = XCfgItemMgr::SP();
    if (item.IsNone())
        return nullptr;
    // Tried before the number. What is neither a row nor a number is looked up as 0.
    if (auto row = item.To<std::shared_ptr<XLuaRow>>())
        return RowOf(items, *row, "Index");
    return items.GetConfig(item.To<int>().value_or(0));
}

Value At(Arguments args, size_t index) {
    // Arguments that were not sent become empty values, for which MessageBox has its defaults.
    return index < args.size() ? args[index] : Value();
}

} // namespace

bool XMessageBox::Init() {
    XUIBaseLogic::Init();
    titleLogo->SetText(ask::text(8057));
    if (m_cancelText)
        m_cancelText->SetText(ask::text(11004));
    SetShown(recalaimDesc, false);
    // A box with a single button moves this one to the middle, and the next box must be able to
    // put it back.
    m_confirmPlace = ButtonConfirm->Owner().LocalPosition();
    // First in their lists, so that whoever is called may ask the next question.
    ButtonConfirm->onClick.Add({this, &XMessageBox::OnClickConfirm});
    ButtonCancel->onClick.Add({this, &XMessageBox::OnClickCancel});
    // The cross counts as cancel.
    TouchListener::Of(*CloseBtn).onClick.Add({this, &XMessageBox::OnClickCancel});
    return true;
}

void XMessageBox::Hide() {
    // Ends the repeating call, which would otherwise go on behind the hidden window. ConfirmAfter
    // needs no stop here, as it looks at the window after each second.
    NewCancelInvoke({this, &XMessageBox::UpdateLeftTime});
    XUIBaseLogic::Hide();
    std::erase(XUIManager::SP().m_OpenUIList, CurPanel);
}

void XMessageBox::Reset() {
    XUIBaseLogic::Reset();
    StopCounts();
    Detach();
}

void XMessageBox::Close() {
    // Goes through the button, so that the cancel callback is called as for a tap.
    CloseBtn->Call("OnClick");
}

void XMessageBox::Detach() {
    // Callbacks are removed by the very values that were added, so this must run before Attach
    // overwrites the members. The cancel callback was added in two places and leaves both.
    ButtonConfirm->onClick.Remove(m_onConfirm);
    ButtonCancel->onClick.Remove(m_onCancel);
    TouchListener::Of(*CloseBtn).onClick.Remove(m_onCancel);
    Checkboxbg->onChange.Remove(m_onCheck);
}

void XMessageBox::Attach(const Request& request) {
    m_onConfirm = CallbackOf<ClickCallback>(request.onConfirm);
    m_onCancel = CallbackOf<ClickCallback>(request.onCancel);
    // Stays empty without a check callback; MessageBox shows the check panel by that.
    m_onCheck = nullptr;
    // The toggle also passes itself, which the caller's callback doesn't take, so it is wrapped.
    if (auto onCheck = CallbackOf<Callback<void(bool)>>(request.onCheck); onCheck.Node())
        m_onCheck = [onCheck](engine::Toggle*, bool isOn) { onCheck(isOn); };
    if (m_onConfirm.Node())
        ButtonConfirm->onClick.Add(m_onConfirm);
    if (m_onCancel.Node()) {
        ButtonCancel->onClick.Add(m_onCancel);
        TouchListener::Of(*CloseBtn).onClick.Add(m_onCancel);
    }
}

void XMessageBox::SetText(const std::string& text, LabelAlignment alignment) {
    LabelContent->SetAlignment(alignment);
    LabelContent->SetText(WithLines(text));
}

void XMessageBox::MessageBox(const Request& request) {
    StopCounts();
    Detach();
    Attach(request);
    // Kept because the count of the time left builds the whole label anew from it each second.
    m_text = request.text.ToText();
    LabelConfirmBtnText->SetText(request.confirmText.IsNone() ? ask::text(432) : request.confirmText.ToText());

    CheckPanel->SetActive(static_cast<bool>(m_onCheck.Node()));
    Checkboxbg->SetOn(false);
    if (m_onCheck.Node()) {
        Checkboxbg->onChange.Add(m_onCheck); // after the change above, of which nobody need hear
        // No value gives the default text, a string gives itself, and any other value leaves the
        // label empty.
        if (m_checkText)
            m_checkText->SetText(request.checkText.IsNone()            ? ask::text(11854)
                                 : request.checkText.Is<std::string>() ? request.checkText.ToText()
                                                                       : std::string());
    }

    const XCfgItem* item = ItemOf(request.item);
    // Needs both an item that the table knows and a template with the list. Otherwise the text is
    // centred, and a list left from the last question is hidden.
    bool listsItem = item && recalaimDesc;
    SetText(m_text, listsItem ? LabelAlignment::Left : LabelAlignment::Center);
    SetShown(recalaimDesc, listsItem);
    if (listsItem)
        ShowReclaim(*item);

    // What counts is that a value was given, not what it holds.
    bool isSingle = !request.singleButton.IsNone();
    ButtonCancel->Owner().SetActive(!isSingle);
    // A single button stands at x = 0; with two, confirm returns to the place saved in Init.
    ButtonConfirm->Owner().SetLocalPosition({isSingle ? 0 : m_confirmPlace.x, m_confirmPlace.y, m_confirmPlace.z});
    if (std::optional<int> seconds = request.seconds.To<int>(); seconds && !request.seconds.IsNone())
        m_count = CoroutineManager::StartCoroutine(ConfirmAfter(*seconds));
}

void XMessageBox::ShowReclaim(const XCfgItem& item) {
    int level = ask::vipLevel();
    for (const Reclaim& reclaim : reclaims) {
        // An item can have two prices, and those of the same kind add up. With 100 of kind 5 and
        // 20 of kind 47, MoneyReclLab shows 100, PointLab 20 and ExpLab 0.
        int worth = (item.DealType() == reclaim.kind ? item.Price() : 0) +
                    (item.DealType1() == reclaim.kind ? item.Price1() : 0);
        // Only the first entry, ExpLab, gets the privilege on top. The fraction is dropped: 99 at
        // a privilege of 0.2 is 118.8 and shows as 118.
        if (&reclaim == reclaims && worth >= 1)
            worth = static_cast<int>(static_cast<float>(worth) * (1 + ask::vipPrivilege(reclaimPrivilege, level)));
        ShowText(recalaimDesc->Find(reclaim.row), XGameColorDefine::Recalaim_DescColor[0] + ask::text(reclaim.text) +
                                                      "：" + XGameColorDefine::Recalaim_DescColor[1] +
                                                      std::to_string(worth));
    }
    // Level 0 is shown the percentage of level 1, while the sum above uses the real level. A
    // privilege of 0.25 gives 25.
    int percent = static_cast<int>(ask::vipPrivilege(reclaimPrivilege, std::max(level, 1)) * 100);
    ShowText(recalaimDesc->Find("VipTip"), XStringManager::SP().Format(11491, percent));
    // Comes after the rows were switched on, so that the grid places them too.
    if (auto* grid = recalaimDesc->GetComponentBelow<Grid>(true))
        grid->Reposition();
}

// --- Boxes that answer or close by themselves ---

void XMessageBox::StopCounts() {
    // A count left from the last question would confirm or hide the new one.
    m_count.Stop();
    NewCancelInvoke({this, &XMessageBox::UpdateLeftTime});
}

Routine XMessageBox::ConfirmAfter(int seconds) {
    Ref<XMessageBox> self = this; // the routine doesn't end with the window
    // The loop runs at least once: 3 shows 3, 2 and 1 and confirms after three seconds, while 0 or
    // less shows 0 and confirms after one.
    seconds = std::max(seconds, 0);
    do {
        LabelConfirmBtnText->SetText(FormatText("{0}({1})", ask::text(969), seconds));
        co_await Seconds(1);
        // The reference is tested first, because Owner() needs a living window. If the window was
        // hidden meanwhile, the count ends without an answer.
        if (!self || !Owner().IsActive())
            co_return;
    } while (--seconds > 0);
    // Calls the same list as a tap, so the window's own handler and the caller's both run.
    ButtonConfirm->onClick(&ButtonConfirm->Owner());
}

// Must follow MessageBox, which stops running counts and sets the text that the number is added
// to.
void XMessageBox::ShowLeftTimeCount(int leftSeconds) {
    LeftSecond = std::max(leftSeconds, 0);
    LabelContent->SetText(WithLines(m_text) + std::to_string(LeftSecond));
    NewInvokeRepeating({this, &XMessageBox::UpdateLeftTime}, 0, 1);
}

void XMessageBox::UpdateLeftTime() {
    --LeftSecond;
    LabelContent->SetText(WithLines(m_text) + std::to_string(LeftSecond));
    // The time runs out without a press of either button; Hide also cancels the repeating call.
    if (LeftSecond <= 0)
        Hide();
}

// --- What asks for them ---

XUTMessageBox::XUTMessageBox() {
    XEventManager::SP().AddHandler({this, &XUTMessageBox::PreMessageBox}, {EEvent::MessageBox});
    RegEventAgent_CheckCreated(EEvent::MessageBox, {this, &XUTMessageBox::OnMessageBox});
}

// The window opens first; its view then gets the question.
void XUTMessageBox::PreMessageBox(int, Arguments) {
    SendEvent(EEvent::UI_Show, EUIPanel::eMessageBox);
}

void XUTMessageBox::OnMessageBox(int, Arguments args) {
    SendEvent(EEvent::UI_Show, EUIPanel::eMessageBox);
    constexpr size_t most = 9;
    // From 4 to 9 arguments all are used. With any other number only the first three count, so the
    // last six of ten arguments and the fourth are ignored.
    if (args.size() < 4 || args.size() > most)
        args = args.first(std::min<size_t>(args.size(), 3));
    if (XMessageBox* view = LogicUI())
        view->MessageBox({At(args, 0), At(args, 1), At(args, 2), At(args, 3), At(args, 4), At(args, 5), At(args, 6),
                          At(args, 7), At(args, 8)});
}

bool XUTMessageBox::OnBackKey() {
    // The back key acts as the cross and so counts as cancel.
    if (XMessageBox* view = LogicUI())
        view->Close();
    return true;
}

XUTMessageBoxWithNoCancel::XUTMessageBoxWithNoCancel() {
    XEventManager& events = XEventManager::SP();
    events.AddHandler({this, &XUTMessageBoxWithNoCancel::PreMessageBox}, {EEvent::MessageBoxWithNoCancel});
    RegEventAgent_CheckCreated(EEvent::MessageBoxWithNoCancel, {this, &XUTMessageBoxWithNoCancel::OnMessageBox});
    // This event uses the same window and view, but its fourth argument is the number of seconds
    // to count down.
    events.AddHandler({this, &XUTMessageBoxWithNoCancel::PreMessageBox}, {EEvent::MessageBoxRestTimeCountWithNoCancel});
    RegEventAgent_CheckCreated(EEvent::MessageBoxRestTimeCountWithNoCancel,
                               {this, &XUTMessageBoxWithNoCancel::OnMessageBoxWithRestTimeCount});
}

void XUTMessageBoxWithNoCancel::PreMessageBox(int, Arguments) {
    SendEvent(EEvent::UI_Show, EUIPanel::eMessageBoxWithNoCancel);
}

void XUTMessageBoxWithNoCancel::OnMessageBox(int, Arguments args) {
    SendEvent(EEvent::UI_Show, EUIPanel::eMessageBoxWithNoCancel);
    // A fourth argument counts only if it is the last; with five it is left empty.
    if (XMessageBox* view = LogicUI())
        view->MessageBox({At(args, 0), At(args, 1), At(args, 2), args.size() == 4 ? args[3] : Value()});
}

void XUTMessageBoxWithNoCancel::OnMessageBoxWithRestTimeCount(int, Arguments args) {
    SendEvent(EEvent::UI_Show, EUIPanel::eMessageBoxWithNoCancel);
    if (XMessageBox* view = LogicUI()) {
        view->MessageBox({At(args, 0), At(args, 1), At(args, 2)});
        // Read after the request was set up. What isn't a number counts as 0, and the box then
        // closes at the first tick.
        view->ShowLeftTimeCount(At(args, 3).To<int>().value_or(0));
    }
}

bool XUTMessageBoxWithNoCancel::OnBackKey() {
    if (XMessageBox* view = LogicUI())
        view->Close();
    return true;
}

DESCRIBE(XMessageBox) {
    CHILD(titleLogo).At("panel/title/Label");
    CHILD(LabelContent).At("panel/tipslab").FirstBelow();
    CHILD(LabelConfirmBtnText).At("panel/confirmbtn/Label").FirstBelow();
    CHILD(ButtonConfirm).At("panel/confirmbtn").FirstBelow();
    CHILD(ButtonCancel).At("panel/cancelbtn").FirstBelow();
    // Has the same path as the button above; the type of the field tells them apart.
    CHILD(m_cancelText).At("panel/cancelbtn").FirstBelow();
    CHILD(Checkboxbg).At("panel/checkpanel/checkboxbg").FirstBelow();
    CHILD(CheckPanel).At("panel/checkpanel");
    CHILD(m_checkText).At("panel/checkpanel/canceltipstext").FirstBelow();
    CHILD(CloseBtn).At("panel/close-btn");
    // Not every template has the list, so the code checks for it before use.
    CHILD(recalaimDesc).At("panel/recalaimDesc").Optional();
}

DESCRIBE(XUTMessageBox) {}
DESCRIBE(XUTMessageBoxWithNoCancel) {}

} // namespace client
