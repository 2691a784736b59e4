// What the game server says about what the player has bought, in the game and for real money.
#include "client/app/LoginHandlerImpl.h"
#include "client/app/PlatformSDKInterface.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/resources/start/AppLoader.h"
#include "protocol/ShopSystem.h"
#include "protocol/VipRechargeSystem.h"

namespace client {

namespace {

const Hear<SShopSystemSIsBuyStoreItemSuccess> g_bought([](const SShopSystemSIsBuyStoreItemSuccess& message) {
    if (message.isSuccess == 1)
        SendEvent(EEvent::Shop_BuyItemResult, int{message.itemId}, message.nCount);
});

const Hear<SVipRechargeSystemBuyMonthCardResult> g_card([](const SVipRechargeSystemBuyMonthCardResult& message) {
    if (message.isSuccess == 1)
        SendEvent(EEvent::MonthCard_BuySuccess);
});

// Only the platform of that edition counts what players pay.
const Hear<SShopSystemSendClientPayMoney> g_paid([](const SShopSystemSendClientPayMoney& message) {
    if (!AppLoader::IsGangTai())
        return;
    double cents = std::round(message.fMoney * 100.0);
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
