// What the player wants to see and hear of the chat: which channels stand in the strip of the main screen, and two
// boxes that only count for the open tab.
#pragma once

#include "client/ui/XUIBase.h"

namespace client {

class ChatSettings : public XUIBase {
    DESCRIBED(ChatSettings, XUIBase)

public:
    void OnCreate(SceneObject* window) override;
    void ShowTicks(); // of the two boxes

private:
    void BindBox(SceneObject* box, SceneObject* mark, bool& flag);
    void BindChannel(SceneObject& box);
    void OpenSettingPanel();
    void SetOpen(bool isOpen);

    Ref<SceneObject> SettingPanel, SettingPanelGrid, SettingBtn, CloseSettingPanelBox;
    Ref<SceneObject> m_boxes, TeamMsgCheckBox, TeamMsgCheckBoxGou, AutoPlaySoundCheckBox, AutoPlaySoundCheckBoxGou;
};

} // namespace client
