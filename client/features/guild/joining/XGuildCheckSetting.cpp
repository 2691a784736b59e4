/*
 * Edits the two numbers a guild asks of those who join, a level and a power. Show fills both
 * fields from the guild info, and confirming reads both, hands them to
 * GuildFunction::SetJoinGuildCondition and hides the panel. The text in the input is the only
 * place a number lives: typing and the two buttons both go through GetValue and SetText.
 */
#include "client/features/guild/joining/XGuildCheckSetting.h"

#include <algorithm>
#include <limits>

#include "client/features/guild/GuildManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/base/Numbers.h"

namespace client {

namespace {

constexpr int mostLevel = 1000, mostPower = 99999999;
// These index m_checkSetDic, which has one entry for each enum value before num.
constexpr size_t level = static_cast<size_t>(XGuildCheckSetting::CheckSetItemType::level),
                 power = static_cast<size_t>(XGuildCheckSetting::CheckSetItemType::power);

} // namespace

void XGuildCheckSetting::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    if (!root)
        return;
    UITools::SetLabels(
        root, {{"title", 627402}, {"level/Label", 627403}, {"power/Label", 627404}, {"confirm-bg/btn/Label", 627405}});
    // Without its child an entry has no input, so GetValue gives none and OnClickConfirm sends
    // nothing.
    if (m_level)
        m_checkSetDic[level].Create(*m_level, mostLevel);
    if (m_power)
        m_checkSetDic[power].Create(*m_power, mostPower);
    OnTap(m_confirm, {this, &XGuildCheckSetting::OnClickConfirm});
    OnTap(m_close, {this, &XGuildCheckSetting::Hide});
}

void XGuildCheckSetting::Show() {
    XUIBase::Show();
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    // Without guild info the fields keep the texts they had.
    if (!guild)
        return;
    m_checkSetDic[level].SetText(guild->m_joinNeedLevel);
    m_checkSetDic[power].SetText(guild->m_joinNeedPower);
}

void XGuildCheckSetting::OnClickConfirm(SceneObject*) {
    std::optional<int> neededLevel = m_checkSetDic[level].GetValue(), neededPower = m_checkSetDic[power].GetValue();
    // Both or neither: while one field holds no number, nothing is sent and the panel stays open.
    if (!neededLevel || !neededPower)
        return;
    GuildFunction::SetJoinGuildCondition(*neededLevel, *neededPower);
    Hide();
}

// --- A number ---

void XGuildCheckSetting::CheckSetItem::Create(SceneObject& root, int most) {
    FillFromChildren(*this, root);
    // Set before Adjust is connected, since Adjust cuts to this limit and would turn what is typed
    // into 0.
    m_most = most;
    SetText(0);
    if (m_contentInput)
        m_contentInput->onChange.Set({this, &CheckSetItem::Adjust});
    OnTap(m_minus, {this, [this] { Operate(-1); }});
    OnTap(m_plus, {this, [this] { Operate(1); }});
}

std::optional<int> XGuildCheckSetting::CheckSetItem::GetValue() const {
    // Read with 64 bits, so that 3000000000 is still a number and is cut to m_most, not refused;
    // the cut comes before the cast to int.
    std::optional<int64_t> value = m_contentInput ? ParseNumber<int64_t>(m_contentInput->Text()) : std::nullopt;
    if (!value)
        return {};
    return static_cast<int>(std::clamp<int64_t>(*value, std::numeric_limits<int>::min(), m_most));
}

void XGuildCheckSetting::CheckSetItem::SetText(int value) {
    if (m_contentInput)
        m_contentInput->SetText(std::to_string(value));
}

void XGuildCheckSetting::CheckSetItem::Operate(int step) {
    // At 1000 with a limit of 1000, plus gives 1001, which is cut back to 1000; at 0, minus stays
    // at 0.
    if (std::optional<int> value = GetValue())
        SetText(std::clamp(*value + step, 0, m_most));
}

void XGuildCheckSetting::CheckSetItem::Adjust(TextInput*) {
    // A typed 5000 becomes 1000 in the level field. Text that is no number, such as an emptied
    // field, is left as it is.
    if (std::optional<int> value = GetValue())
        SetText(*value);
}

DESCRIBE(XGuildCheckSetting::CheckSetItem) {
    CHILD(m_contentInput).At("sprite/Label");
    CHILD(m_minus).At("btn-1");
    CHILD(m_plus).At("btn-2");
}

DESCRIBE(XGuildCheckSetting) {
    CHILD(m_level).At("level");
    CHILD(m_power).At("power");
    CHILD(m_confirm).At("confirm-bg/btn");
    CHILD(m_close).At("close-btn").Optional();
}

} // namespace client
