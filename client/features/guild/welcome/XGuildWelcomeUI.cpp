/*
 * Lists the new members that GuildManager keeps, in at most five reused rows, and greets them in
 * the guild's chat with a text drawn at random. The list widget calls OnListSrollUpdate with a row
 * and a member's index, and the row's cell is filled from there. Closing takes a detour through an
 * event: CloseUI empties the list and sends New_Member_Join with false, and OnNewMember answers by
 * asking to hide the window. Show adds that listener and Hide removes it.
 */
#include "client/features/guild/welcome/XGuildWelcomeUI.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/XEventManager.h"
#include "client/features/chat/XChatManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/Parts.h"
#include "engine/objects/Random.h"
#include "ui/EUIPanel.h"

namespace client {

namespace {

enum Text { title = 11555, greetAll = 11394, firstGreeting = 11395, lastGreeting = 11401 };

constexpr int mostRows = 5, rowHeight = 56;

std::vector<MemberNode>& NewMembers() {
    return GuildManager::SP().NewMemberArray();
}

} // namespace

bool XGuildWelcomeUI::Init() {
    XUIBaseLogic::Init();
    titleLogo->SetText(ask::text(title));
    _OneKeyLabel->SetText(ask::text(greetAll));
    _UIRecycleListExtend->isCenter = false;
    _UIRecycleListExtend->itemSize = rowHeight;
    _UIRecycleListExtend->onInitializeItem = {this, &XGuildWelcomeUI::OnListSrollUpdate};
    OnTap(_CloseBtn, {this, &XGuildWelcomeUI::CloseUI});
    OnTap(_OneKeyWelcomeBtn, {this, &XGuildWelcomeUI::OneKeyWelcome});
    return true;
}

void XGuildWelcomeUI::Show() {
    XUIBaseLogic::Show();
    XEventManager::SP().AddHandler(Unpacked(this, &XGuildWelcomeUI::OnNewMember), {EEvent::New_Member_Join});
    UpdateList();
}

void XGuildWelcomeUI::Hide() {
    XEventManager::SP().DelHandler(Unpacked(this, &XGuildWelcomeUI::OnNewMember), EEvent::New_Member_Join);
    XUIBaseLogic::Hide();
}

// Closing forgets everybody, so nobody may join unseen while the window is open.
void XGuildWelcomeUI::OnNewMember(bool hasJoined) {
    if (hasJoined)
        UpdateList();
    else
        SendEvent(EEvent::UI_Hide, EUIPanel::eGuildWelcomeUI);
}

// --- The list ---

void XGuildWelcomeUI::UpdateList() {
    int count = static_cast<int>(NewMembers().size());
    // The rows have to be in place before ReStart. maxIndex is the last member's index, so seven
    // members give 0 to 6; an empty list gives -1 and isn't started.
    CreateScrollListItem(count);
    _UIRecycleListExtend->minIndex = 0;
    _UIRecycleListExtend->maxIndex = count - 1;
    if (count > 0)
        _UIRecycleListExtend->ReStart();
}

void XGuildWelcomeUI::CreateScrollListItem(int count) {
    // Twelve members need five rows, three need three.
    auto needed = static_cast<size_t>(std::clamp(count, 0, mostRows));
    while (_WrapList.size() < needed)
        _WrapList.push_back(std::make_unique<GuildWelcomeCell>(
            *_WelcomePref, [this](const MemberNode* node) { OnCliceSignleWelcome(node); }));
    for (size_t i = 0; i < _WrapList.size(); ++i) {
        SceneObject& row = *_WrapList[i]->gameObject();
        // Rows are kept once made. When five shrink to three, the other two move from the list to
        // the window and are switched off, so that only the needed ones lie under the list widget.
        row.SetParentKeepLocal(i < needed ? &_UIRecycleListExtend->Owner() : &Owner());
        row.SetActive(i < needed);
    }
}

GuildWelcomeCell* XGuildWelcomeUI::GetWelcomeCell(int index) const {
    return index >= 0 && index < static_cast<int>(_WrapList.size()) ? _WrapList[static_cast<size_t>(index)].get()
                                                                    : nullptr;
}

void XGuildWelcomeUI::OnListSrollUpdate(SceneObject* row, int, int realIndex) {
    // The widget knows only scene objects, so the cell is found by its row. The index is checked
    // against the members as they are now.
    auto cell = std::ranges::find(_WrapList, row, &GuildWelcomeCell::gameObject);
    if (cell != _WrapList.end() && realIndex >= 0 && realIndex < static_cast<int>(NewMembers().size()))
        (*cell)->UpdateData(NewMembers()[static_cast<size_t>(realIndex)]);
}

// --- Greeting ---

void XGuildWelcomeUI::OnCliceSignleWelcome(const MemberNode* node) {
    // The upper bound is one past the last greeting, so the texts are 11395 to 11401, seven in
    // all.
    std::string greeting = ask::text(Random::Range(firstGreeting, lastGreeting + 1));
    // If the chat doesn't take the message, nobody is removed and the window stays open for
    // another try.
    if (!XChatManager::SP().SendContent(greeting, ChatType::ciChannelGuild))
        return;
    // Compared by name, so all entries with that name go. node points to the row's own copy and
    // survives the erasing.
    if (node)
        std::erase_if(NewMembers(), [node](const MemberNode& one) { return one.Name == node->Name; });
    if (!node || NewMembers().empty())
        CloseUI(nullptr);
    else
        UpdateList();
}

void XGuildWelcomeUI::OneKeyWelcome(SceneObject*) {
    OnCliceSignleWelcome(nullptr);
}

void XGuildWelcomeUI::CloseUI(SceneObject*) {
    // Emptied before the event goes out, so that listeners already find no new members.
    GuildManager::SP().CleanMemberArray();
    SendEvent(EEvent::New_Member_Join, false); // which hides the window, too
}

DESCRIBE(XGuildWelcomeUI) {
    METHOD(UpdateList);
    METHOD(CreateScrollListItem);
    METHOD(GetWelcomeCell);
    METHOD(OnListSrollUpdate);
    METHOD(CloseUI);
    METHOD(OneKeyWelcome);
    CHILD(_WelcomePref).At("Root/WelcomeItem");
    CHILD(_UIRecycleListExtend).At("Root/WelcomeList/ScrollView/ListWrapContent");
    CHILD(_CloseBtn).At("Root/CloseBtn");
    CHILD(_OneKeyWelcomeBtn).At("Root/OneKey");
    CHILD(_OneKeyLabel).At("Root/OneKey/Label");
    CHILD(titleLogo).At("Root/WelcomeTitle");
}

} // namespace client
