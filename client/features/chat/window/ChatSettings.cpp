/*
 * Lets the player switch chat channels in and out of the strip and flip two flags of XChatManager.
 * OnCreate binds the taps once. Ticks only mirror values kept elsewhere, so they are drawn anew
 * when the panel is toggled, and by ShowTicks when the chat window has changed the flags.
 */
#include "client/features/chat/window/ChatSettings.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/features/chat/ChatChannels.h"
#include "client/features/chat/XChatManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

// Ties the name of a box in the window to its channel and the number of its text.
struct ChannelBox {
    std::string_view name;
    ChatType channel;
    int text;
};
constexpr ChannelBox boxes[] = {
    {"CheckBox1", ChatType::ciChannelWorld, 12005}, {"CheckBox2", ChatType::ciChannelTeam, 12002},
    {"CheckBox3", ChatType::ciChannelGuild, 12003}, {"CheckBox4", ChatType::ciChannelSecret, 12004},
    {"CheckBox5", ChatType::ciChannelNear, 12001},  {"CheckBox6", ChatType::ciChannelHorn, 12008},
};

// Points into the constant table, so the result stays valid. It is null for a name that the table
// lacks.
const ChannelBox* FindBox(const SceneObject& object) {
    const ChannelBox* box = std::ranges::find(boxes, object.Name(), &ChannelBox::name);
    return box == std::end(boxes) ? nullptr : box;
}

void Tick(SceneObject* mark, bool isTicked) {
    SetShown(mark, isTicked);
}

} // namespace

void ChatSettings::OnCreate(SceneObject* window) {
    XUIBase::OnCreate(window);
    SetOpen(false);
    UITools::SetLabel(SettingPanel.Get(), "bg/Label", 15266);
    UITools::SetLabels(m_boxes.Get(), {{"CheckBox1/Label", 622003}, {"CheckBox2/Label", 622004}});
    for (SceneObject* box : SettingPanelGrid->Children())
        BindChannel(*box);
    OnTap(SettingBtn, [this] { OpenSettingPanel(); });
    OnTap(CloseSettingPanelBox, [this] { SetOpen(false); });
    BindBox(TeamMsgCheckBox.Get(), TeamMsgCheckBoxGou.Get(), XChatManager::IsShowTeamMessage);
    BindBox(AutoPlaySoundCheckBox.Get(), AutoPlaySoundCheckBoxGou.Get(), XChatManager::IsAutoPlaySound);
    // The channels' ticks are not drawn in OnCreate. OpenSettingPanel draws them from the values
    // of that moment.
    ReadStripChannels();
}

// The tap keeps a reference to the flag, so the flag must outlive the box. Both callers pass
// static members of XChatManager.
void ChatSettings::BindBox(SceneObject* box, SceneObject* mark, bool& flag) {
    Tick(mark, flag);
    OnTap(box, [&flag, mark = Ref<SceneObject>(mark)] {
        flag = !flag;
        Tick(mark.Get(), flag);
    });
}

void ChatSettings::BindChannel(SceneObject& box) {
    constexpr int labelPlace = 2; // among its parts
    const ChannelBox* choice = FindBox(box);
    SceneObject* label = box.Child(labelPlace);
    // A box that the table does not name keeps its label and gets no tap.
    if (!choice)
        return;
    if (label && label->GetComponent<Label>())
        label->GetComponent<Label>()->SetText(ask::text(choice->text));
    // The channel is looked up once, at binding, and used unchecked at the tap, so each channel in
    // the table must be one that FindChatChannel knows. The tick reads the value again after
    // SetInStrip and so shows what was really kept.
    OnTap(&box, [channel = FindChatChannel(choice->channel)](SceneObject* tapped) {
        SetInStrip(*channel, !*channel->isInStrip);
        Tick(tapped->Find("gou"), *channel->isInStrip);
    });
}

void ChatSettings::OpenSettingPanel() {
    // The same button opens and closes.
    SetOpen(!SettingPanel->IsActive());
    for (SceneObject* box : SettingPanelGrid->Children()) {
        if (const ChannelBox* choice = FindBox(*box))
            Tick(box->Find("gou"), *FindChatChannel(choice->channel)->isInStrip);
    }
}

// The channel panel and the list with the two boxes open and close together.
void ChatSettings::SetOpen(bool isOpen) {
    SettingPanel->SetActive(isOpen);
    m_boxes->SetActive(isOpen);
}

void ChatSettings::ShowTicks() {
    Tick(TeamMsgCheckBoxGou.Get(), XChatManager::IsShowTeamMessage);
    Tick(AutoPlaySoundCheckBoxGou.Get(), XChatManager::IsAutoPlaySound);
}

DESCRIBE(ChatSettings) {
    CHILD(SettingPanel);
    CHILD(SettingPanelGrid).At("SettingPanel/Grid");
    CHILD(SettingBtn);
    CHILD(CloseSettingPanelBox).At("SettingPanel/CloseSettingPanelbox");
    CHILD(m_boxes).At("CheckBoxList");
    CHILD(TeamMsgCheckBox).At("CheckBoxList/CheckBox1");
    CHILD(TeamMsgCheckBoxGou).At("CheckBoxList/CheckBox1/gou");
    CHILD(AutoPlaySoundCheckBox).At("CheckBoxList/CheckBox2");
    CHILD(AutoPlaySoundCheckBoxGou).At("CheckBoxList/CheckBox2/gou");
}

} // namespace client
