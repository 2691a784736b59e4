/*
 * Builds a table of privileges against VIP levels out of the config tables, and afterwards only
 * repaints the cells' backgrounds when the player's level changes. OnCreate keeps an order: first
 * the header, then the rows, whose cell sprites go into m_welfareList, then UpdateVip, which needs
 * those sprites to light a column. Listening starts last. What a cell says is chosen by its
 * privilege and level when its row is made, and is not written again.
 */
#include "client/features/vip/welfare/WelfarePage.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/features/vip/VipParts.h"
#include "client/features/vip/XVipManager.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/Parts.h"
#include "client/world/entities/XMainPlayer.h"
#include "core/EPD.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgVip.h"

namespace client {

namespace {

// Being a global, it gives the answer before anyone asks, so the VIP window can make this page
// without knowing its class.
const Answers g_newWelfarePage(ask::newWelfarePage,
                               []() -> std::unique_ptr<XUIBase> { return std::make_unique<WelfarePage>(); });

// Null both when the path leads nowhere and when the object there has no Label, so callers need
// one check for the two.
Label* LabelAt(const SceneObject& root, const char* path) {
    SceneObject* object = root.Find(path);
    return object ? object->GetComponent<Label>() : nullptr;
}

Label* TitleOf(const SceneObject& cell) {
    return LabelAt(cell, "title");
}

} // namespace

void WelfarePage::OnCreate(SceneObject* root) {
    constexpr int privilegesText = 3060;
    XUIBase::OnCreate(root);
    if (!root)
        return;
    OnTap(m_closeBtn, {this, &WelfarePage::OnClickCloseBtn});
    Write(root, "title/privilege/Label", "VIP " + ask::text(privilegesText));
    InitTitle();
    InitPrivilegeList();
    UpdateVip();
    RegisterEvent();
}

// XUTVip hears the event and chooses the VIP page again, which brings the levels back.
void WelfarePage::OnClickCloseBtn(SceneObject*) {
    Hide();
    SendEvent(EEvent::VipPage_Show);
}

// --- The table ---

int WelfarePage::Levels() {
    // The row at index 0 gets no column, so a level is also its row's index: 16 rows would make
    // levels 1 to 15.
    return XCfgVipMgr::SP().GetRowCount() - 1;
}

// The caller must have checked m_vipItem. The place counts from the parent, and the cell is named
// by its level.
SceneObject* WelfarePage::MakeCell(int level, SceneObject* parent, const Vector3& place) const {
    SceneObject* cell = XUtil::Instantiate(m_vipItem.Get());
    cell->SetParentKeepLocal(parent);
    cell->SetName(std::to_string(level));
    cell->SetLocalPosition(place);
    cell->SetActive(true);
    return cell;
}

void WelfarePage::InitTitle() {
    constexpr float left = -321.6f, top = 225.6f, step = 61.1f;
    if (!m_vipItem || !m_title)
        return;
    for (int level = 1; level <= Levels(); ++level) {
        // Level 3 has x = 2 * 61.1 = 122.2, so its cell stands at -321.6 + 122.2 = -199.4. The
        // separator moves by the same x, but from the template's own place.
        float x = step * static_cast<float>(level - 1);
        if (m_separator) {
            SceneObject* line = XUtil::Instantiate(m_separator.Get());
            line->SetLocalPosition(m_separator->LocalPosition() + Vector3(x, 0, 0));
            line->SetActive(true);
        }
        SceneObject* cell = MakeCell(level, m_title.Get(), {left + x, top, 0});
        // A header cell is words only, without background or mark.
        if (auto* ground = cell->GetComponent<Sprite>())
            ground->SetEnabled(false);
        SetShown(cell->Find("selected"), false);
        SetShown(cell->Find("title"), true);
        if (Label* name = TitleOf(*cell))
            name->SetText(std::string(XCfgVipMgr::SP().GetOneRow(level)->name()));
    }
}

void WelfarePage::InitPrivilegeList() {
    constexpr float left = -10, first = 182, step = 46;
    if (!m_vipItem || !m_rowTemplate || !m_list)
        return;
    // Only a pattern for the rows: it is copied for each privilege that has a name and destroyed
    // after the loop.
    SceneObject* blank = MakeBlankRow();
    for (const XCfgVipPrivilege& privilege : XCfgVipPrivilegeMgr::SP().Rows()) {
        if (privilege.name().empty())
            continue; // this game has no use for it
        SceneObject* object = Copy(*blank, m_list.Get());
        // The list's size is the number of rows made so far, so a privilege passed over leaves no
        // gap. The third row stands at 182 - 2 * 46 = 90. The row must therefore join the list
        // only after it has its place.
        object->SetLocalPosition({left, first - step * static_cast<float>(m_welfareList.size()), 0});
        object->SetActive(true);
        if (Label* name = LabelAt(*object, "privilegename/Label"))
            name->SetText(std::string(privilege.name()));
        Cells cells;
        for (int level = 1; level <= Levels(); ++level) {
            // The cells are the row's last children, in the order of their levels, behind those
            // that the template brought along. With 3 of its own and 15 levels there are 18
            // children, and level 1 is child 18 - 15 + 1 - 1 = 3. A child added behind the cells
            // would shift them all.
            const SceneObject& cell = *object->Child(object->ChildCount() - Levels() + level - 1);
            Fill(cell, privilege, level);
            // A cell without a Sprite still takes its place in the list, so that index i keeps
            // meaning level i + 1.
            cells.emplace_back(cell.GetComponent<Sprite>());
        }
        m_welfareList.push_back(std::move(cells));
    }
    blank->Destroy();
    if (auto* view = m_list->GetComponent<ScrollView>())
        view->ResetPosition();
}

// To copy a row with its cells costs much less than to put each together.
SceneObject* WelfarePage::MakeBlankRow() const {
    constexpr float left = -225, top = -3.3f, step = 61;
    constexpr Color letters{248 / 255.0f, 240 / 255.0f, 226 / 255.0f, 1}, white{1, 1, 1, 1};
    SceneObject* row = XUtil::Instantiate(m_rowTemplate.Get());
    for (int level = 1; level <= Levels(); ++level) {
        const SceneObject* cell = MakeCell(level, row, {left + step * static_cast<float>(level - 1), top, 0});
        // Done on the pattern, so that the copies bring the gradient with them and it is not
        // applied again for each row.
        XUtil::ApplyLabelGradient(TitleOf(*cell), letters, white);
    }
    return row;
}

// A privilege that is open or not keeps the mark and only changes its picture. The others hide the
// mark and show words in its place. When there are no words, the cell stays as it was copied.
void WelfarePage::Fill(const SceneObject& cell, const XCfgVipPrivilege& privilege, int level) {
    if (privilege.type() == IsOpen) {
        SceneObject* mark = cell.Find("selected");
        if (auto* sprite = mark ? mark->GetComponent<Sprite>() : nullptr)
            sprite->SetPictureName(XVipManager::GetItemValue(level, &privilege, 0) > 0 ? "check" : "uncheck");
        return;
    }
    std::string text = TextOf(privilege, level);
    if (text.empty())
        return;
    SetShown(cell.Find("selected"), false);
    SetShown(cell.Find("title"), true);
    if (Label* label = TitleOf(cell))
        label->SetText(text);
}

std::string WelfarePage::TextOf(const XCfgVipPrivilege& privilege, int level) {
    constexpr int timesText = 3263, foldText = 3265, hoursText = 3266, pagesText = 3267;
    // The value's whole part is the index here: 0 takes text 3042 and 8 takes 3050. Outside of the
    // list the number is written as one more than the value, so 9 reads as 10.
    constexpr int numbers[] = {3042, 3264, 3044, 3045, 3046, 3047, 3048, 3049, 3050};
    float value = XVipManager::GetItemValue(level, &privilege, 0);
    auto whole = static_cast<int>(value);
    switch (privilege.type()) {
    case OpenTimes:
        return NumberToText(value) + ask::text(timesText);
    case Ratio:
        // The table holds a fraction: 0.5 reads as 50 percent.
        return "+" + NumberToText(value * 100) + "%";
    case RatioPerHour: {
        bool isNamed = whole >= 0 && whole < static_cast<int>(std::size(numbers));
        // This kind has two values for a level: the first makes the upper line, the second the
        // hours below it.
        return (isNamed ? ask::text(numbers[whole]) : std::to_string(whole + 1)) + ask::text(foldText) + "\n" +
               std::to_string(static_cast<int>(XVipManager::GetItemValue(level, &privilege, 1))) + ask::text(hoursText);
    }
    case OpenPage:
        return XStringManager::SP().Format(pagesText, whole);
    case Data:
        return NumberToText(value);
    case Multiple:
        return std::to_string(whole) + ask::text(foldText);
    case Cumulation: {
        TableList<int> added = privilege.addparam();
        // The first added parameter, if there is one, counts on top of the level's value: 2 with
        // an added 3 makes 5 times.
        return NumberToText(value + static_cast<float>(added.size() == 0 ? 0 : added[0])) + ask::text(timesText);
    }
    default:
        return "";
    }
}

// --- The player's column ---

void WelfarePage::RegisterEvent() {
    m_listening.Add({this, &WelfarePage::onUpdateVip}, {EEvent::Atrr_VipChange});
}

void WelfarePage::onUpdateVip(int, Arguments args) {
    // The first argument is the character whose level changed. Others than the player's own leave
    // the table alone.
    if (!args.empty() && args[0].As<XCharacter*>() == XMainPlayer::Get())
        UpdateVip();
}

void WelfarePage::UpdateVip() {
    static const std::string own = "privilege-bg3", other = "privilege-bg2";
    // Level 1 is column 0. At level 0 the unsigned subtraction wraps to the largest number, which
    // no column has, so none is lit.
    auto column = static_cast<size_t>(ask::ownAttribute(EPD::PROP_ACTOR_VIP_GRADE)) - 1;
    for (const Cells& cells : m_welfareList) {
        for (size_t i = 0; i < cells.size(); ++i) {
            if (!cells[i])
                return;
            cells[i]->SetPictureName(i == column ? own : other);
        }
    }
}

// Each part may be absent from the template. Without m_vipItem neither header nor rows are made;
// without the row template or the list only the rows are left out.
DESCRIBE(WelfarePage) {
    CHILD(m_vipItem).At("vipItem").Optional();
    CHILD(m_rowTemplate).At("scrollItem").Optional();
    CHILD(m_title).At("title").Optional();
    CHILD(m_separator).At("title/bg/split").Optional();
    CHILD(m_list).At("privilege-scroll").Optional();
    CHILD(m_closeBtn).At("close-btn").Optional();
}

} // namespace client
