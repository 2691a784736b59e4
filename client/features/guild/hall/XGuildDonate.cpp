/*
 * Lets the player choose units of coins and yuanbao, shows what they would bring, and sends them
 * to the server. Each kind has an XGuildDonateItem of its own, which keeps the number within the
 * player's money and reports a change by Guild_Donate_Change. That event, guild updates and
 * changes of the player's own contribution all end in UpdateGuildDonateShow, which works
 * everything out anew from the two items and the guild record. The donate button reads both
 * numbers, clears them and sends one request for both kinds.
 */
#include "client/features/guild/hall/XGuildDonate.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "client/world/entities/AttributeChanges.h"
#include "core/EPD.h"
#include "tables/XCfgGuild.h"

namespace client {

namespace {

constexpr int unitsText = 3159, allGivenText = 3231;

// How many units a day allows.
int MostOfDay(GuildDonateType type) {
    // Without a row in the table the limit is 0, so callers that must tell "no row" from "nothing
    // allowed" have to look for the row themselves, as IsDone does.
    const XCfgGuild* row = XCfgGuildMgr::SP().GetConfig(static_cast<int>(type));
    return row ? static_cast<int>(row->cost()) : 0;
}

// A kind without a row is not done: its limit would be 0, and any count from 0 up would pass for a
// used-up day. With a limit of 20, a count of 19 is not done and 20 is.
bool IsDone(GuildDonateType type, int today) {
    return XCfgGuildMgr::SP().GetConfig(static_cast<int>(type)) && today >= MostOfDay(type);
}

// Joins what is there with what the chosen gift would add, in a second colour. A gain below 1
// leaves that part out, so with both fields at 0 only the amount stands there.
std::string WithGain(int64_t amount, int64_t gain) {
    auto sum = [](int64_t number) { return UITools::Sum(static_cast<uint64_t>(number)); };
    return fmt::format("[f8f0e2]{}{}", sum(amount), gain >= 1 ? fmt::format("  [00b400]+{}", sum(gain)) : "");
}

// Coins are given by the ten thousand.
std::string OfUnits(int count) {
    // For 3 units this passes on the sum 30000 together with the wording "3" and text 3159.
    constexpr uint64_t unit = 10'000;
    return UITools::Sum(static_cast<uint64_t>(count) * unit, std::to_string(count) + ask::text(unitsText));
}

} // namespace

uint32_t XGuildDonate::OwnContribution() {
    return static_cast<uint32_t>(ask::ownAttribute(EPD::PROP_ACTOR_GUILDEXP));
}

void XGuildDonate::OnCreate(SceneObject* root) {
    XUIBase::OnCreate(root);
    if (!root)
        return;
    SetLanguage();
    OnTap(m_closeBtn, {this, &XGuildDonate::OnClickCloseBtn});
    OnTap(m_donateBtn, {this, &XGuildDonate::OnClickDonateBtn});
    root->SetActive(true);
    m_listening.Add(Unpacked(this, &XGuildDonate::OnGuildDonateChange),
                    {EEvent::Guild_Donate_Change, EEvent::GuildInfoUpdate});
    // The contribution is an attribute of the player and no part of the guild record, so it needs
    // a listener besides the one for guild events.
    m_listening.Add(OfAttribute(EPD::PROP_ACTOR_GUILDEXP, {this, &XGuildDonate::UpdateGuildDonateShow}),
                    {EEvent::Main_PropNumber});
    // The items must exist before the first UpdateGuildDonateShow below, which reads their
    // numbers. A row the template lacks leaves its pointer null, and the methods here check for
    // that.
    if (m_coinRow)
        m_donateCoinItem = std::make_unique<XGuildDonateItem>(*m_coinRow, GuildDonateType::CoinDonate);
    if (m_diamondRow)
        m_donateDiamondItem = std::make_unique<XGuildDonateItem>(*m_diamondRow, GuildDonateType::DiamondDonate);
    UpdateGuildDonateShow();
}

void XGuildDonate::SetLanguage() {
    UITools::SetLabels(m_root.Get(), {{"bg/juxian", 8011},
                                      {"donate-btn/Label", 11180},
                                      {"donate-coin/donatebind", 11171},
                                      {"donate-coin/donatetip", 11172},
                                      {"donate-coin/donatetip2", 11173},
                                      {"donate-coin/title", 11174},
                                      {"donate-diamond/donatetip", 11176},
                                      {"donate-diamond/donatetip2", 11177},
                                      {"alreadyDonatetitle", 11169},
                                      {"canDonatetitle", 11170},
                                      {"title1", 11178},
                                      {"title2", 11179},
                                      {"donate-coin/max-btn/Label", 627802},
                                      {"donate-diamond/max-btn/Label", 627802}});
}

void XGuildDonate::Destroy() {
    m_listening.End();
    XUIBase::Destroy();
}

void XGuildDonate::UpdateGuildDonateShow() {
    int64_t gain = 0, fundGain = 0;
    // Both kinds add to the same two gains. 3 units at rate 10 and fund rate 100 bring the player
    // 30 and the guild 300. Units are held in 64 bits, so the products can't overflow an int.
    for (const auto* item : {&m_donateCoinItem, &m_donateDiamondItem}) {
        if (!*item)
            continue;
        int64_t units = (*item)->GetDonateValue();
        gain += units * (*item)->GetDonateRate();
        fundGain += units * (*item)->GetFundRate();
    }
    // Written before the guild is looked up, so the player's own sum is right even without a
    // guild; the other three labels then keep their text.
    Write(m_guildMyDonate, WithGain(OwnContribution(), gain));
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    if (!guild)
        return;
    Write(m_guildCoin, WithGain(guild->m_guildFund, fundGain));
    // These two labels count coins alone. With a limit of 20 and 5 given they stand for 5 and 15;
    // if 25 were given, for 20 and 0, as neither may pass the limit or fall below 0.
    int most = MostOfDay(GuildDonateType::CoinDonate), today = guild->m_todayMyDonateCoin;
    Write(m_alreadyDonate, OfUnits(std::min(most, today)));
    Write(m_canDonate, OfUnits(std::max(0, most - today)));
}

// The server checks amounts, money and what the day allows.
void XGuildDonate::OnClickDonateBtn(SceneObject*) {
    GuildManager::Info guild = GuildManager::SP().GetGuildInfo();
    if (!guild)
        return;
    struct Gift {
        uint8_t kind = 0;
        int count = 0;
    };
    // Reads the number before setting the field to 0, as the reset would lose it. A missing item
    // gives kind 0 and count 0.
    auto take = [](const std::unique_ptr<XGuildDonateItem>& item) {
        if (!item)
            return Gift();
        Gift gift{static_cast<uint8_t>(item->GetDonateType()), item->GetDonateValue()};
        item->ReSetDonateValue();
        return gift;
    };
    Gift coins = take(m_donateCoinItem), yuanbao = take(m_donateDiamondItem);
    // Resetting an item sends no Guild_Donate_Change, since the item ignores text it wrote itself,
    // so the gains must be redrawn by hand here.
    UpdateGuildDonateShow();
    // Refuses only when both kinds are used up for the day. If one is still open, the request goes
    // out with both counts as they were chosen. The fields are empty of their numbers in either
    // case.
    if (IsDone(GuildDonateType::CoinDonate, guild->m_todayMyDonateCoin) &&
        IsDone(GuildDonateType::DiamondDonate, guild->m_todayMyDonateYB))
        return Tell(ENotice_Type::ENoitce_Type_CenterTip, allGivenText);
    GuildFunction::DonateReq(coins.kind, coins.count, yuanbao.kind, yuanbao.count);
}

DESCRIBE(XGuildDonate) {
    self.Constructor<>();
    METHOD(OnCreate);
    METHOD(SetShow);
    METHOD(UpdateGuildDonateShow);
    METHOD(ReSetInfo);
    METHOD(ClearShowInfo);
    CHILD(m_coinRow).At("donate-coin");
    CHILD(m_diamondRow).At("donate-diamond");
    CHILD(m_closeBtn).At("close-btn");
    CHILD(m_donateBtn).At("donate-btn");
    CHILD(m_guildMyDonate).At("guildDonate");
    CHILD(m_guildCoin).At("guildCoin");
    CHILD(m_alreadyDonate).At("alreadyDonate");
    CHILD(m_canDonate).At("canDonate");
}

} // namespace client
