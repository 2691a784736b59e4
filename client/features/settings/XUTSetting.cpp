#include "client/features/settings/XUTSetting.h"

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/text/TextOr.h"
#include "client/ui/Window.h"
#include "protocol/Chat.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int notTakenText = 630300, thanksText = 630301;

const Window<XUTSetting, XSettingUI> g_window(EUIPanel::eSettingUI, EUIAnchor::eCenter);

} // namespace

XUTSetting::XUTSetting() {
    RegEventAgent_CheckCreated(EEvent::Chat_SubBack, {this, &XUTSetting::SubBack});
    XEventManager::SP().AddHandler(Unpacked(this, &XUTSetting::OnOtherHidden), {EEvent::UI_OnHide});
}

// What was refused stays in the form, to be sent once more.
void XUTSetting::SubBack(int, Arguments args) {
    auto answer = args.empty() ? std::nullopt : args[0].To<SChatRetSubmitSuggestion>();
    bool isTaken = answer && answer->SgtResult;
    if (XSettingUI* view = LogicUI(); view && isTaken)
        view->SubBack();
    Tell(ENotice_Type::ENoitce_Type_GetResMoney, isTaken ? TextOr(thanksText, "提交成功!") : ask::text(notTakenText));
}

void XUTSetting::OnOtherHidden(Object* window) {
    auto* other = dynamic_cast<XUIBaseLogic*>(window);
    if (XSettingUI* view = LogicUI(); view && other)
        view->ReturnFrom(other->CurPanel);
}

DESCRIBE(XUTSetting) {
    METHOD(LogicUI);
    METHOD(SubBack);
}

} // namespace client
