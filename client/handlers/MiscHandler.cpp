// What the game server says about small things that need no manager: windows and scripts hear of them by events.
#include <utility>

#include "client/core/XEventManager.h"
#include "client/handlers/ActivityRole.h"
#include "client/handlers/Shorthands.h"
#include "client/presentation/assets/EffectHandle.h"
#include "client/presentation/assets/Makers.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/entities/XNpc.h"
#include "protocol/Misc.h"
#include "protocol/Misc2.h"
#include "protocol/ScriptMiscSystem.h"

namespace client {

namespace {

// --- The scene of an activity ---

const Hear<SMiscEnterActivityScene> g_activity([](const auto& message) {
    std::vector<ActivityRole> lines;
    for (const auto& row : message.titleArray)
        lines.push_back({std::string(row.title), static_cast<double>(row.val)});
    SendEvent(EEvent::Activity_Start, std::string(message.activityName), message.restTime, lines,
              std::string(message.tip));
});
const Hear<SMiscChangeActivityProgress> g_progress([](const auto& message) {
    std::vector<int> values;
    for (const auto& row : message.valArray)
        values.push_back(row.val);
    SendEvent(EEvent::Activity_Change, values);
});
const Hear<SMiscChangeActivityInfo> g_info([](const auto& message) {
    SendEvent(EEvent::Activity_InfoChange, message.type, std::string(message.title), std::string(message.infoStr),
              message.pageIndex);
});
const Hear<SMiscSendActivityTips> g_tips([](const auto& message) {
    SendEvent(EEvent::ActivitySendActivityTips, std::string(message.tipStr));
});
const Hear<SMiscSendActivityRestTimeChange> g_restTime([](const auto& message) {
    SendEvent(EEvent::Activity_RestTime, static_cast<uint32_t>(std::max(message.seconds, 0)));
});
const Hear<SMiscSendActivitySetFubenArrow> g_leaveArrow([](const auto& message) {
    SendEvent(EEvent::Activity_LeaveArrow_StateChange, message.isShowArrow);
});
const Hear<SMiscCloseActivityWind> g_activityEnds([](const auto&) { SendEvent(EEvent::Activity_Close); });

const Hear<SMiscSendActivityCountDown> g_countDown([](const auto& message) {
    constexpr uint8_t toLeave = 1, toFight = 5, toDragon = 6;
    switch (message.type) {
    case toFight:
        return SendEvent(EEvent::HangUpArrow_StateChange, message.isShowArrow);
    case toDragon:
        return SendEvent(EEvent::DragonCallArrow_StateChange, message.isShowArrow);
    case toLeave:
        SendEvent(EEvent::Activity_RightTop_CountDown, message.seconds, std::string(message.title));
        return SendEvent(EEvent::Activity_LeaveArrow_StateChange, message.isShowArrow);
    default:
        return SendEvent(EEvent::Activity_CountDown, message.seconds, std::string(message.title));
    }
});

// --- Others ---

const Hear<SMiscplayEffect> g_effect([](const auto& message) {
    constexpr int waiting = 10;
    const XCharacter* character = Find(message.entityID);
    if (!character || !character->SlotBottom)
        return;
    if (EffectHandle* effect = ask::newEffect(message.effectID, true, waiting)) {
        effect->SetPosition(character->SlotBottom->Position());
        effect->SetDirection(character->Direction());
    }
});

const Hear<SMiscSendVocNpcEquip> g_equipment([](const auto& message) {
    XCharacter* character = Find(message.entityID);
    if (!character)
        return;
    character->SetWeaponModelID(message.weaponID);
    auto* person = dynamic_cast<XNpc*>(character);
    if (!person)
        return;
    person->SetVip(message.VipLevel);
    if (std::in_range<uint16_t>(message.headTitle))
        person->SetTitleId(static_cast<uint16_t>(message.headTitle));
});

// --- Shops, gifts and what one gets for money ---

const Hear<SMiscRequestMysticShop> g_mysticShop([](const auto& message) {
    SendEvent(EEvent::CombineSheMiShop, message);
});
const Hear<SMiscSendGetFirstRewardResult> g_firstRecharge([](const auto& message) {
    if (message.result == 1)
        SendEvent(EEvent::FirstRecharge_Result, message.result);
});
const Hear<SMiscsCheckInResult> g_checkIn([](const auto& message) {
    SendEvent(EEvent::Check_In_Result, message.nResult, message.nCheckType, static_cast<int>(message.nTotalSigns),
              static_cast<int>(message.nCheckInValue));
});
const Hear<SMiscsBuyGrowFundResult> g_fund([](const auto& message) {
    SendEvent(EEvent::Buy_Grow_Fund_Result, message.nResult);
});
const Hear<SMisc2SendBuyGiftStatus> g_chargeGift([](const auto& message) {
    if (XMainPlayer* player = XMainPlayer::Get())
        player->ChargeGiftBagState = message.status;
    SendEvent(EEvent::ChargeGiftBagStateUpdata, message);
});
const Hear<SMisc2BackFunItemRes> g_gains([](const auto& message) { SendEvent(EEvent::After_Use_Fun_Item, message); });

// --- Himself and others ---

const Hear<SMiscGetOtherRankActorEquip> g_ranked([](const auto& message) {
    SendEvent(EEvent::Rank_GetRankActorEquip, message);
});
const Hear<SMisc2SendFightProp> g_strength([](const auto& message) { SendEvent(EEvent::Main_FightPropBack, message); });
const Hear<SMisc2CircleResult> g_reborn([](const auto& message) { SendEvent(EEvent::Circle_Result, message); });
const Hear<SMisc2UseExpRefiningResult> g_refined([](const auto& message) {
    SendEvent(EEvent::DealExpRefining, message.isSucceed);
});
const Hear<SMisc2GetLevelFromRefiningResult> g_levelRefined([](const auto& message) {
    SendEvent(EEvent::GetLevelFromExpResult, message.level);
});
const Hear<SMisc2QiFuResult> g_blessed([](const auto& message) {
    SendEvent(EEvent::DealQiFuResult, static_cast<int>(message.isSucceed));
});
const Hear<SScriptMiscSystemUseFlySheetResult> g_flown([](const auto& message) {
    SendEvent(EEvent::FlySheetResult, message.result);
});

} // namespace

DESCRIBE(ActivityRole) {
    FIELD(FormatStr);
    FIELD(Desc);
}

} // namespace client
