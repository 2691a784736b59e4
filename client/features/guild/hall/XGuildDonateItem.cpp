/*
 * Counts one kind of gift in units, from buttons or from typed text. Every change by the player
 * runs through Choose, which writes the number, lets JudgeInput cut it to what he can pay, and
 * then sends Guild_Donate_Change. Write remembers its own text in m_written, so that OnTextChange
 * can tell it from the player's typing and doesn't answer itself. Rates, unit and daily limit come
 * from the table row of the item's type.
 */
#include "client/features/guild/hall/XGuildDonateItem.h"

#include <algorithm>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/XEventManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/Parts.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/Numbers.h"
#include "tables/XCfgGuild.h"

namespace client {

namespace {

constexpr int startText = 3205, noCoinsText = 3229, noYuanbaoText = 3230;

} // namespace

XGuildDonateItem::XGuildDonateItem(SceneObject& row, GuildDonateType type) : m_donateType(type) {
    FillFromChildren(*this, row);
    const std::pair<const char*, void (XGuildDonateItem::*)(SceneObject*)> buttons[] = {
        {"sub-btn", &XGuildDonateItem::OnClickSubBtn},
        {"add-btn", &XGuildDonateItem::OnClickAddBtn},
        {"max-btn", &XGuildDonateItem::OnClickMaxBtn},
    };
    for (const auto& [path, act] : buttons)
        OnTap(row.Find(path), {this, act});
    if (!m_uiInput)
        return;
    // Set before the callback is attached, so the opening text is not taken for typing and turned
    // into 0.
    m_uiInput->SetText(ask::text(startText));
    m_uiInput->onChange.Set({this, &XGuildDonateItem::OnTextChange});
}

// --- What the table says ---

const XCfgGuild* XGuildDonateItem::Row() const {
    return XCfgGuildMgr::SP().GetConfig(static_cast<int>(m_donateType));
}

int XGuildDonateItem::GetDonateType() const {
    return Row() ? Row()->costType() : 0;
}

int XGuildDonateItem::GetDonateRate() const {
    return Row() ? Row()->rate() : 0;
}

int XGuildDonateItem::GetFundRate() const {
    return Row() ? Row()->fundRate() : 0;
}

// --- The number ---

int XGuildDonateItem::GetDonateValue() const {
    return m_uiInput ? std::max(ParseNumber<int>(m_uiInput->Text()).value_or(0), 0) : 0;
}

void XGuildDonateItem::Write(int64_t value) {
    // Must come before SetText: if the field reports the change at once, OnTextChange has to find
    // the new text here already, or it would call Choose again.
    m_written = std::to_string(value);
    if (m_uiInput)
        m_uiInput->SetText(m_written);
}

int64_t XGuildDonateItem::Money() const {
    XMainPlayer* player = XMainPlayer::Get();
    // Nothing is counted for GuildWarDonate, so JudgeInput finds nothing affordable for it.
    if (!player || m_donateType == GuildDonateType::GuildWarDonate)
        return 0;
    if (m_donateType == GuildDonateType::DiamondDonate)
        return player->YuanBao();
    return player->Coin() + player->BindCoin();
}

void XGuildDonateItem::JudgeInput(uint32_t requested) {
    int unit = Row() ? Row()->unit() : 0;
    // 25000 coins at 10000 a unit pay for 2 units, so a request for 5 is written back as 2. A unit
    // of 0 is not divided by; the money itself is then the limit.
    int64_t affordable = unit > 0 ? Money() / unit : Money();
    if (affordable == 0)
        Tell(ENotice_Type::ENoitce_Type_CenterTip,
             m_donateType == GuildDonateType::CoinDonate ? noCoinsText : noYuanbaoText);
    if (affordable < requested)
        Write(affordable);
}

// The value must not be negative, as the cast would make a huge number of it; the callers here see
// to that. The event goes last, so that listeners read the number after it was cut.
void XGuildDonateItem::Choose(int value) {
    Write(value);
    JudgeInput(static_cast<uint32_t>(value));
    SendEvent(EEvent::Guild_Donate_Change);
}

void XGuildDonateItem::OnTextChange(TextInput* input) {
    // Typed text that is no number, such as "abc", is replaced by "0" here.
    if (input->Text() != m_written)
        Choose(GetDonateValue());
}

void XGuildDonateItem::OnClickSubBtn(SceneObject*) {
    if (m_uiInput && !m_uiInput->Text().empty())
        Choose(std::max(GetDonateValue() - 1, 0));
}

void XGuildDonateItem::OnClickAddBtn(SceneObject*) {
    // Only this button stops at 999; a typed number or the day's rest may be higher and is then
    // left as it is, but still measured against the money.
    constexpr int most = 999;
    int value = GetDonateValue();
    if (m_uiInput && !m_uiInput->Text().empty())
        Choose(value < most ? value + 1 : value);
}

void XGuildDonateItem::OnClickMaxBtn(SceneObject*) {
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    // Without a guild or a row the number stays, and only the event goes out.
    if (!guild || !Row())
        return SendEvent(EEvent::Guild_Donate_Change);
    bool isCoin = m_donateType == GuildDonateType::CoinDonate;
    int done = std::max(0, isCoin ? guild->m_todayMyDonateCoin : guild->m_todayMyDonateYB);
    // With a limit of 20 and 5 given today this chooses 15, which Choose may still lower to what
    // the player can pay.
    Choose(std::max(0, static_cast<int>(Row()->cost()) - done));
}

DESCRIBE(XGuildDonateItem) {
    METHOD(GetDonateValue);
    METHOD(ReSetDonateValue);
    METHOD(GetDonateType);
    METHOD(GetDonateRate);
    METHOD(GetFundRate);
    METHOD(JudgeInput);
    CHILD(m_uiInput).At("inputlabel");
}

} // namespace client
