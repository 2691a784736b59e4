// What the game server says about what the player has got for real money.
#include "client/app/LoginHandlerImpl.h"
#include "client/app/PlatformSDKInterface.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/features/vip/XVipManager.h"
#include "client/resources/start/AppLoader.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/ActivitySystem.h"
#include "protocol/Misc.h"
#include "protocol/Misc2.h"
#include "protocol/ShopSystem.h"
#include "protocol/VipRechargeSystem.h"

namespace client {

namespace {

// The purchase is ended before the result is looked at, so a failed one ends as well; the event
// goes out for success alone.
const Hear<SVipRechargeSystemBuyMonthCardResult> g_card([](const SVipRechargeSystemBuyMonthCardResult& message) {
    XVipManager::SP().EndPurchase();
    if (message.isSuccess == 1)
        SendEvent(EEvent::MonthCard_BuySuccess);
});
const Hear<SActivitySystemSendVipExpJadeTimes> g_jades([](const SActivitySystemSendVipExpJadeTimes& message) {
    SendEvent(EEvent::SetVipJadeTimes, message.times);
});
const Hear<SMiscSendGetFirstRewardResult> g_firstRecharge([](const auto& message) {
    if (message.result == 1)
        SendEvent(EEvent::FirstRecharge_Result, message.result);
});
const Hear<SMiscsBuyGrowFundResult> g_fund([](const auto& message) {
    SendEvent(EEvent::Buy_Grow_Fund_Result, message.nResult);
});
// The state is kept on the player before the event goes out, so a listener that asks
// getChargeBuyStateByChargeType for type 1 already gets the new value. Without a player nothing is
// kept, but the event is still sent.
const Hear<SMisc2SendBuyGiftStatus> g_chargeGift([](const auto& message) {
    if (XMainPlayer* player = XMainPlayer::Get())
        player->ChargeGiftBagState = message.status;
    SendEvent(EEvent::ChargeGiftBagStateUpdata, message);
});

// Only the platform of that edition counts what players pay.
const Hear<SShopSystemSendClientPayMoney> g_paid([](const SShopSystemSendClientPayMoney& message) {
    if (!AppLoader::IsGangTai())
        return;
    // Rounding is needed because 19.99 times 100 comes out slightly below 1999 in floating point,
    // and the cast further down would cut it to 1998.
    double cents = std::round(message.fMoney * 100.0);
    // The condition is negated on purpose: a NaN fails each comparison, so it lands in this branch
    // together with infinity and amounts beyond 32 bits. Written as a plain "greater than", it
    // would let NaN through to the cast, whose result is then undefined.
    if (!(std::abs(cents) <= std::numeric_limits<int32_t>::max())) {
        Helper::LogFormat("the payment {0} tells no amount", std::string(message.opid));
        return;
    }
    PlatformExtraGameData report = LoginHandlerImpl::SP().Report(PlatformExtraGameData::USER_PAYMENT_SUCCESS);
    report.auxId = static_cast<int32_t>(cents);
    report.dataTypeValue = message.opid;
    PlatformSDKInterface::Instance().SubmitGameData(report);
});

} // namespace

} // namespace client
