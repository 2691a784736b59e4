// What the player types: from the line to the event that sends it.
#include <algorithm>

#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Guild.h"
#include "client/core/ask/Notices.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/features/chat/DeveloperWords.h"
#include "client/features/chat/text/ChatTabs.h"
#include "client/features/chat/window/TypedLine.h"
#include "client/features/chat/window/XChatWindow.h"
#include "client/features/chat/XChatManager.h"
#include "client/items/OwnThings.h"
#include "client/items/XItemManager.h"
#include "client/toolbox/Define.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/TextParts.h"
#include "engine/base/Unicode.h"
#include "engine/widgets/WidgetTouches.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

constexpr int horn = 5416; // an item

void GuideToGetHorn() {
    Tell(ENotice_Type::ENoitce_Type_CenterRight, 7016);
    AskPlayer(FormatText(ask::text(11495), 1), [] { ask::guideToGet(AwardType::Item, EUIPanel::eChatWindow, horn); });
}

// Tells the player the first thing that stands in the way, in the order level, empty line,
// channel, horn in the bag. One who is below the level and has typed nothing hears only of the
// level. It takes no horn away.
bool MayUseHorn(const std::string& line) {
    const XMainPlayer* player = XMainPlayer::Get();
    // Without a player the level isn't tested and the other conditions decide.
    int refusal = player && player->Level() < XChatManager::Chat_Level_Limit   ? 11270
                  : line.empty()                                               ? 1045
                  : !XChatManager::SP().IsCanChat(XChatManager::SP().SendType) ? 11305
                                                                               : 0;
    if (refusal != 0)
        Tell(ENotice_Type::ENoitce_Type_CenterTip, refusal);
    else if (OwnItems().GetItemCountByDataID(horn) == 0)
        GuideToGetHorn();
    else
        return true;
    return false;
}

} // namespace

// Sends the line through a chain of checks, the cheapest way out first. A line that is too long,
// or that MayUseHorn turns down, stays in the input so that the player can change it; one that
// passes is logged, sent as an event and cleared.
void XChatWindow::SubmitChat() {
    LimitFaceCount = 0;
    std::string line = mInputChat->Text();
    // Comes before the checks of length and horn, so that these don't hold up a developer's word.
    if (checkIsGMMsg(line))
        return mInputChat->SetText("");
    // Counted in UTF-16 units, not in the bytes of the string: a Chinese character counts as one
    // though it takes three bytes, and an emoji beyond the basic plane as two.
    if (Utf16Length(line) > Define::MAX_CHAT_DATA_LEN)
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, 1041);
    if (TabAt(m_tab).table == ChatTable::Table_Horn && !MayUseHorn(line))
        return;
    m_faces.SetShow(false);
    // A blank line stays out of the log but still goes on as an event.
    if (!Trimmed(line).empty())
        XChatManager::SP().AddLogContent(line);
    // XUTChatWindow::SendChatMsg takes this up; there a blank text becomes a notice instead of a
    // message.
    SendEvent(EEvent::Chat_SendChatMsg, OutgoingLine(line));
    mInputChat->SetText("");
}

bool XChatWindow::checkIsGMMsg(const std::string& cmd) {
    return RunDeveloperWord(cmd, Owner());
}

void XChatWindow::SetBrow(const std::string& code) {
    // Counts choices, not the faces in the text: deleting one by hand gives none back, and only
    // SubmitChat starts anew. The face that reaches the limit is still added, the next is not.
    if (++LimitFaceCount > XChatManager::Chat_Limit_FaceCount)
        return;
    mInputChat->SetText(mInputChat->Text() + code);
    OrderChat();
}

void XChatWindow::OrderChat() {
    WidgetTouches::SetFocus(&mInputChat->Owner());
}

void XChatWindow::OnToggleChat(SceneObject*, bool isTyping) {
    SendEvent(EEvent::Chat_ToggleChat, isTyping);
}

void XChatWindow::OnCurrChatType(SceneObject* choice) {
    struct Choice {
        std::string_view name;
        ChatType channel;
    };
    static constexpr Choice choices[] = {
        {"Table0", ChatType::ciChannelWorld}, {"Table1", ChatType::ciChannelSecret},
        {"Table2", ChatType::ciChannelGuild}, {"Table3", ChatType::ciChannelTeam},
        {"Table4", ChatType::ciChannelNear},
    };
    const Choice* chosen = std::ranges::find(choices, choice ? choice->Name() : "", &Choice::name);
    // A name outside the table leaves the channel as it was.
    if (chosen == std::end(choices))
        return;
    // Asked before SelectChannel, so a player without a guild keeps the channel he had.
    if (chosen->channel == ChatType::ciChannelGuild && !ask::isInGuild())
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, 5043);
    XChatManager::SP().SelectChannel(chosen->channel);
}

void XChatWindow::ShowPlaceholder(ChatTable table) {
    constexpr int usualText = 11245, hornText = 11489, whisperText = 11371, nobodyText = 622000;
    const std::string& partner = XChatManager::SP().WhisperName;
    // The partner's name stands between a colour code and its end, so that it alone is coloured.
    // Without a partner the whisper tab falls through to nobodyText below.
    if (table == ChatTable::Table_Secret && !partner.empty())
        mInputChat->placeholder = FormatText(ask::text(whisperText), "[00b7ee]", partner, "[-]");
    else
        mInputChat->placeholder = ask::text(table == ChatTable::Table_Secret ? nobodyText
                                            : table == ChatTable::Table_Horn ? hornText
                                                                             : usualText);
    // Done only where nothing is typed, so a half-written line survives a change of tab.
    if (mInputChat->Text().empty())
        mInputChat->SetText(""); // shows it
}

} // namespace client
