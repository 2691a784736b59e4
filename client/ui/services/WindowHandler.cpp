// Windows that the game server opens and closes.
#include "client/core/ask/Boxes.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/GlobalData.h"
#include "engine/objects/SceneObject.h"
#include "protocol/Logic.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

const Hear<SLogicWindOperate> g_window([](const SLogicWindOperate& message) {
    SendEvent(message.flag ? EEvent::UI_Hide : EEvent::UI_Show, static_cast<int>(message.windowsType));
});
// Somebody talks, or is about to open a window.
const Hear<SLogicNPCTalk> g_talk([](const SLogicNPCTalk& message) {
    XEventManager& events = XEventManager::SP();
    events.SendEvent(EEvent::UI_Hide, EUIPanel::ePkModeUI);
    if (GlobalData::CheckIsOpenDialog(message.talkStr)) {
        GlobalData::OpenAppointUI(message.talkStr);
        return;
    }
    events.SendEvent(message.flag ? EEvent::UI_Show : EEvent::UI_Hide, EUIPanel::eNpcDialog);
    events.SendEvent(EEvent::NpcDialog_NpcTalkBack, message.handle, std::string(message.talkStr));
});

// A notice, or a question with one answer. Others are the scripts' business.
const Hear<SLogicShowDialog> g_dialog([](const SLogicShowDialog& message) {
    constexpr uint8_t notice = 10;
    std::string text(message.title);
    if (message.msgPos == notice) {
        SendEvent(EEvent::MessageBox, Value(), Value(), text, Value(), Value(), Value(), Value(), Value(), true);
    } else if (message.buttonStrArray.size() == 1) {
        AskPlayer(text, [handle = message.handle, id = message.msgId] { LogicFunction::MessageBox(handle, 0, id); });
    }
});
const Hear<SLogicCloseMessageBox> g_closeBox([](const SLogicCloseMessageBox&) { SendEvent(EEvent::MessageBox_Close); });

} // namespace

} // namespace client
