/*
 * Shows up to five lines from XChatManager's LogContents and hands a tapped one to onChoose. The
 * list itself stays with the manager: UpdateLogChat copies it into the labels, and a tap looks the
 * line up again by its index.
 */
#include "client/features/chat/window/TypedLinesMenu.h"

#include "client/core/ask/GameText.h"
#include "client/features/chat/XChatManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

constexpr int mostLines = 5;
constexpr int noLinesText = 6088;

// The same naming serves two parents: the menu's own entries are Table1 to Table3, the lines in
// the log panel Table0 to Table4.
SceneObject* Entry(const SceneObject& menu, int index) {
    return menu.Find("Table" + std::to_string(index));
}

} // namespace

void TypedLinesMenu::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    for (int entry = 1; entry <= 3; ++entry) {
        OnTap(Entry(*m_root, entry), [this, entry] { OnCurrFunMenuClick(entry); });
    }
    for (int line = 0; line < mostLines; ++line) {
        if (SceneObject* object = Entry(*mChatLogPanel, line)) {
            object->SetActive(false);
            OnTap(object, [this, line] { OnChatLogMenuClick(static_cast<size_t>(line)); });
        }
    }
    OnTap(m_outside, [this] { SetShow(false); });
    UITools::SetLabel(m_root.Get(), "Table1/Label", 622005);
    mChatLogPanel->SetActive(false);
    // Lines that the manager already holds appear at once, without waiting for a new one.
    UpdateLogChat();
    SetShow(false);
}

void TypedLinesMenu::Toggle() {
    SetShow(!m_root->IsActive());
    mChatLogPanel->SetActive(!XChatManager::SP().LogContents.empty());
}

// Entry 1 unfolds the lines, or says in the system channel that there are none. The other two just
// fold them away.
void TypedLinesMenu::OnCurrFunMenuClick(int entry) {
    constexpr int lines = 1;
    bool hasLines = !XChatManager::SP().LogContents.empty();
    mChatLogPanel->SetActive(entry == lines && hasLines);
    if (entry == lines && !hasLines)
        XChatManager::SP().AddContent(ChatType::ciChannelSystem, "", ask::text(noLinesText), 0, 0);
}

void TypedLinesMenu::UpdateLogChat() {
    const std::vector<std::string>& lines = XChatManager::SP().LogContents;
    // The manager must keep to five lines; with a sixth, the labels stay as they were.
    if (std::ssize(lines) > mostLines)
        return;
    for (int i = 0; i < std::ssize(lines); ++i) {
        const std::string& line = lines[static_cast<size_t>(i)];
        SceneObject* entry = Entry(*mChatLogPanel, i);
        Write(entry, "Label", line);
        SetShown(entry, !line.empty());
    }
}

void TypedLinesMenu::OnChatLogMenuClick(size_t line) {
    const std::vector<std::string>& lines = XChatManager::SP().LogContents;
    SetShow(false);
    // The list is read at the tap, not at binding, so the index has to be checked against its
    // present length.
    if (line < lines.size())
        onChoose(lines[line]);
}

DESCRIBE(TypedLinesMenu) {
    CHILD(mChatLogPanel).At("ChatLogMenu");
    CHILD(m_outside).At("Outside").Optional();
}

} // namespace client
