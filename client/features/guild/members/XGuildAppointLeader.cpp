/*
 * Lets the player pick one of four positions for a member and shows the rights of the picked one.
 * A tap on a tick button sends an event with the row, the panel hears it and runs SetCurrPage, and
 * that moves the tick and rebuilds the list of rights. SetInfo must have named the member before
 * OnClickConfirm, which either asks about handing over the guild or sends the new position at
 * once.
 */
#include "client/features/guild/members/XGuildAppointLeader.h"

#include <span>

#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/features/guild/GuildManager.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/ui/widgets/LeftPageItem.h"
#include "engine/text/PlainText.h"

namespace client {

namespace {

constexpr int titleText = 13226, tipText = 13225, nothingChosenText = 5076;

// The texts of what each position may do.
constexpr int leaderRights[] = {5070, 5071, 5072, 5073}, deputyRights[] = {5070, 5071, 5072, 5074},
              captainRights[] = {5070, 5071, 5072}, memberRights[] = {5075};
// The spans point at the constant arrays above, which live as long as the program.
struct Position {
    GuildMemberPos pos;
    std::span<const int> rights;
};
// The order here is the order on the screen. One index serves this table, m_guildPosItem, the
// event's argument and mCurrPage, and there must be at least positionCount entries.
constexpr Position positions[] = {{GuildMemberPos::GuildLeader, leaderRights},
                                  {GuildMemberPos::GuildAssistLeader, deputyRights},
                                  {GuildMemberPos::GuildQiShiTuanZhang, captainRights},
                                  {GuildMemberPos::GuildCommon, memberRights}};

constexpr Color letters{255 / 255.0f, 187 / 255.0f, 24 / 255.0f, 1};

// Names count from 1, so row 0 becomes "item-1".
SceneObject* AddRow(const SceneObject& pattern, SceneObject& parent, int row) {
    SceneObject* object = Copy(pattern, &parent);
    object->SetActive(true);
    object->SetName("item-" + std::to_string(row + 1));
    return object;
}

// Rows go downwards from y 107 in steps of 45: number 0 is at 107, number 2 at 107 - 90 = 17.
void Place(SceneObject* row, int number) {
    constexpr float left = 80, top = 107, step = 45;
    row->SetLocalPosition({left, top - step * static_cast<float>(number), 0});
}

void Dress(LeftPageItem& row) {
    row.SetSpriteName("ContentBar-choosen", "ContentBar");
    row.SetLabelColor(letters, letters);
}

} // namespace

// The answer concerns whom the question names, whatever becomes of the list meanwhile.
void AskToHandOver(uint32_t id, std::string_view name) {
    constexpr int question = 10096;
    // Only the id is captured, by value, so the answer needs nothing of the panel, which
    // OnClickConfirm hides right after asking.
    AskPlayer(XStringManager::SP().Format(question, AsPlainText(name)), [id] { GuildFunction::LeaderChangeReq(id); });
}

// Only its tick button chooses it.
class XGuildAppointLeader::GuildPosItem : public LeftPageItem {
    DESCRIBED(GuildPosItem, LeftPageItem)

public:
    // Fixed for the row's whole life; only the texts and the tick change.
    const GuildMemberPos m_memberPos;

    GuildPosItem(SceneObject* row, int index, GuildMemberPos pos) : LeftPageItem(row, index, ""), m_memberPos(pos) {
        FillFromChildren(*this, *row);
        // The row doesn't tick itself. It only reports its index, and SetCurrPage then sets the
        // ticks of all rows together.
        OnTap(_gouBtn, {this, [index] { SendEvent(EEvent::ClickGuildAppointLeaderPosItem, index); }});
        SetTicked(false);
    }
    void ShowTexts() {
        SetLabelName(GuildManager::GetMemberPosStr(m_memberPos));
        if (m_nameLabel)
            m_nameLabel->SetText(GuildManager::GetMemberPosDecStr(m_memberPos));
    }
    void SetTicked(bool isTicked) { SetShown(_gouIcon, isTicked); }

private:
    Ref<Label> m_nameLabel;
    Ref<SceneObject> _gouBtn, _gouIcon;
};

class XGuildAppointLeader::GuildAuthorityItem : public LeftPageItem {
    DESCRIBED(GuildAuthorityItem, LeftPageItem)

public:
    using LeftPageItem::LeftPageItem;

    // The panel only notes the index, in mAuthorityCurrPage; tapping a right changes no position.
    void OnClickItem(SceneObject*) override { SendEvent(EEvent::ClickGuildAppointLeaderAuthorityItem, m_index); }
};

// Both are defined here, below the two row classes, because destroying the unique_ptr members
// needs the complete types.
XGuildAppointLeader::XGuildAppointLeader() = default;
XGuildAppointLeader::~XGuildAppointLeader() = default;

void XGuildAppointLeader::OnCreate(SceneObject* root) {
    GuildQuestion::OnCreate(root);
    UITools::SetLabel(root, "bg/Label1", titleText);
    m_listening.Add(Unpacked(this, &XGuildAppointLeader::SetCurrPage), {EEvent::ClickGuildAppointLeaderPosItem});
    m_listening.Add(Unpacked(this, &XGuildAppointLeader::SetAuthorityCurrPage),
                    {EEvent::ClickGuildAppointLeaderAuthorityItem});
    InitialPosItem();
}

void XGuildAppointLeader::InitialPosItem() {
    if (!_grid || !m_posTemplate)
        return;
    for (int row = 0; row < static_cast<int>(positionCount); ++row) {
        SceneObject* object = AddRow(*m_posTemplate, *_grid, row);
        Place(object, row);
        auto item = std::make_unique<GuildPosItem>(object, row, positions[row].pos);
        Dress(*item);
        m_guildPosItem[static_cast<size_t>(row)] = std::move(item);
    }
    // Already ticks the first row and builds its rights, before the panel is shown for the first
    // time.
    SetCurrPage(0);
}

void XGuildAppointLeader::Show() {
    GuildQuestion::Show();
    Refresh();
    // A choice made at an earlier opening is dropped here.
    SetCurrPage(0);
}

void XGuildAppointLeader::Destroy() {
    // Stops the events first, so that none reaches a panel whose objects are being destroyed.
    m_listening.End();
    GuildQuestion::Destroy();
}

void XGuildAppointLeader::SetInfo(uint32_t actorID, const std::string& actorName) {
    // This id is what OnClickConfirm sends; the name serves the tip and the question about handing
    // over.
    m_actorID = actorID;
    m_actorName = actorName;
    if (_tipLab)
        _tipLab->SetText(XStringManager::SP().Format(tipText, actorName));
}

void XGuildAppointLeader::Refresh() {
    for (const std::unique_ptr<GuildPosItem>& position : m_guildPosItem) {
        // The entries are empty if InitialPosItem found no grid or no template.
        if (!position)
            continue;
        position->ShowTexts();
        position->SetSelect(false);
    }
}

void XGuildAppointLeader::SetCurrPage(int row) {
    // Since -1 is turned away too, a choice once made can be changed but not taken back.
    if (row < 0 || row >= static_cast<int>(positionCount))
        return;
    // Must be set before RefreshAuthorityList, which looks up the rights by it.
    mCurrPage = row;
    RefreshAuthorityList();
    for (const std::unique_ptr<GuildPosItem>& position : m_guildPosItem) {
        if (position)
            position->SetTicked(position == m_guildPosItem[static_cast<size_t>(row)]);
    }
}

void XGuildAppointLeader::RefreshAuthorityList() {
    // Needs a valid mCurrPage; its only caller, SetCurrPage, has checked the range.
    std::span<const int> rights = positions[mCurrPage].rights;
    if (!m_authorityPanel || !m_authorityTemplate)
        return;
    SceneObject& parent = m_authorityPanel->Owner();
    // Going from the leader's four rights to the common member's one destroys the last three rows
    // and rewrites the first; going back adds three. Destroy must run before pop_back frees the
    // item.
    for (; m_authorityList.size() > rights.size(); m_authorityList.pop_back())
        m_authorityList.back()->Destroy();
    for (int row = static_cast<int>(m_authorityList.size()); row < static_cast<int>(rights.size()); ++row) {
        SceneObject* object = AddRow(*m_authorityTemplate, parent, row);
        Dress(*m_authorityList.emplace_back(std::make_unique<GuildAuthorityItem>(object, row, "")));
    }
    // Kept rows still carry the former position's text and perhaps a selection, so every row is
    // set again, not only the new ones.
    for (size_t row = 0; row < rights.size(); ++row) {
        GuildAuthorityItem& right = *m_authorityList[row];
        right.SetSelect(false);
        right.SetLabelName(ask::text(rights[row]));
        Place(right.GetPageObject(), static_cast<int>(row));
    }
    // Undoes any scrolling in the former list: the clip offset and the position of the panel's
    // object are put back together.
    m_authorityPanel->SetClipOffset({0, 0});
    parent.SetLocalPosition({56.9f, 9, 0});
}

// Only the leader himself can hand over the guild. What a deputy asks for, the server refuses.
void XGuildAppointLeader::OnClickConfirm(SceneObject*) {
    // Nothing is chosen only until SetCurrPage first succeeds. The player is told, and the panel
    // stays open.
    if (mCurrPage < 0)
        return Tell(ENotice_Type::ENoitce_Type_CenterRight, nothingChosenText);
    GuildMemberPos pos = positions[mCurrPage].pos;
    // Only this case asks once more. A leader who picks the second row, for example, sends
    // GuildAssistLeader without a further question.
    if (pos == GuildMemberPos::GuildLeader && GuildManager::SP().IsMeGuildMainLeader())
        AskToHandOver(m_actorID, m_actorName);
    else
        GuildFunction::ChangeMemberGuildPos(m_actorID, static_cast<uint8_t>(pos));
    Hide();
}

DESCRIBE(XGuildAppointLeader::GuildPosItem) {
    CHILD(m_nameLabel).At("name").FirstBelow();
    CHILD(_gouBtn).At("GouBtn");
    CHILD(_gouIcon).At("Gou");
}

DESCRIBE(XGuildAppointLeader::GuildAuthorityItem) {}

DESCRIBE(XGuildAppointLeader) {
    CHILD(_grid).At("memberlist/Grid");
    CHILD(m_posTemplate).At("memberlist/item");
    CHILD(m_authorityPanel).At("authoritylist").Optional();
    CHILD(m_authorityTemplate).At("authoritylist/item").Optional();
    CHILD(_tipLab).At("Tip");
    // Setting the property takes the same path as a tap, with the range check and the new list of
    // rights.
    PROPERTY(CurrPage, CurrPage, SetCurrPage);
    PROPERTY(AuthorityCurrPage, AuthorityCurrPage, SetAuthorityCurrPage);
}

} // namespace client
