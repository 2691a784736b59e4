/*
 * Builds a fixed list of entries once and opens it beside a tapped point. A tapped row closes the
 * menu and acts on the player whom XPlayerListManager holds at that moment, so that one has to be
 * set before a row is chosen. Rows 0 to 2 go to its Process, and row 3 asks for friendship.
 */
#include "client/features/chat/window/ChatPlayerMenu.h"

#include "client/core/ask/GameText.h"
#include "client/features/players/XPlayerListManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "engine/base/TextParts.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/UICamera.h"
#include "protocol/FriendSystem.h"

namespace client {

namespace {

constexpr int entriesText = 13445; // five, with commas between them
constexpr int tradeEntry = 2;      // is none of this menu's
constexpr int addFriend = 3;       // the row; those before it are numbered as XPlayerListManager counts
constexpr uint8_t friendsList = 1;

// From "a,b,c,d,e" it makes a, b, d, e, so that the place in the list is the row's number. A
// shorter text gives fewer entries.
std::vector<std::string> Entries() {
    std::string text = ask::text(entriesText);
    std::vector<std::string> entries;
    for (std::string_view entry : SplitAt(text, ","))
        entries.emplace_back(entry);
    if (std::ssize(entries) > tradeEntry)
        entries.erase(entries.begin() + tradeEntry);
    return entries;
}

} // namespace

void ChatPlayerMenu::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    OnTap(m_outside, [this] { SetShow(false); });
    Item->SetActive(false);
    std::vector<std::string> entries = Entries();
    // Four rows are made whatever the text holds. One without an entry keeps the label of the
    // template.
    for (int row = 0; row <= addFriend; ++row) {
        SceneObject* made = XUtil::Instantiate(Item.Get(), Grid.Get());
        made->SetName(std::to_string(row));
        made->SetActive(true);
        if (row < std::ssize(entries))
            Write(made, "label", entries[static_cast<size_t>(row)]);
        OnTap(made, [this, row] { Choose(row); });
    }
    SetShow(false);
}

void ChatPlayerMenu::Choose(int row) {
    SetShow(false);
    const XPlayerListManager& player = XPlayerListManager::SP();
    if (row != addFriend)
        return XPlayerListManager::SP().Process(row);
    FriendSystemFunction::AddFriend(0, friendsList, static_cast<uint32_t>(player.PlayerId), player.PlayerName);
}

void ChatPlayerMenu::SetPosition(const Vector3& position) {
    if (!m_back)
        return;
    SceneObject& back = m_back->Owner();
    Vector2 view = UICamera::HalfView(back.Layer());
    Vector2 half = Vector2(m_back->Width(), m_back->Height()) * 0.5f;
    // It opens to the left and downwards, unless the edge of the screen is near.
    bool isAtLeft = position.x < -view.x / 2, isLow = position.y < 0;
    // The edges are judged in world units, but the place is set in those of the parent. With a
    // half view of 2 by 1, a tap at x = -1.5 lies beyond -1, so the menu moves right by half its
    // width; at y = -0.2 it moves up by half its height.
    Vector3 place = back.Parent()->PointToLocal(position);
    back.SetLocalPosition({place.x + (isAtLeft ? half.x : -half.x), place.y + (isLow ? half.y : -half.y), 0});
}

DESCRIBE(ChatPlayerMenu) {
    CHILD(m_back).At("bg");
    CHILD(Grid).At("bg/grid");
    CHILD(Item).At("item");
    CHILD(m_outside).At("box");
}

} // namespace client
