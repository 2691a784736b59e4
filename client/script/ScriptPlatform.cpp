// The platform's pages, and what scripts ask of the build's settings.
#include "client/resources/start/AppLoader.h"
#include "client/script/Offer.h"
#include "client/script/Platform.h"
#include "client/script/PlatformRecords.h"
#include "engine/base/Numbers.h"

namespace client {

namespace {

// The page is chosen by type and content alone; its id is left empty.
const Offer<LuaStaticTools::OpenActivity> g_page([](const std::string& type, const std::string& content) {
    ask::openPlatformPage({.type = type, .id = {}, .content = content});
});

const Offer<LuaStaticTools::OpenCustomerServicePage> g_customerService([] {
    // Login and customer are asked at each call, so the page gets the player's level, ingots and
    // power as they are now. Fields of the record that aren't set below keep their defaults.
    ask::Login login = ask::login();
    ask::Customer customer = ask::customer();
    PlatformExtraGameData data;
    // The id and the level are numbers in the login but go into the record as text.
    data.roleID = NumberToText(login.actorId);
    data.roleLevel = NumberToText(login.actorLevel);
    data.roleName = login.accountName; // the service looks players up by their accounts
    data.serverID = login.serverId;
    data.serverName = login.serverName;
    data.moneyNum = customer.ingots;
    data.Power = customer.battlePower;
    data.VipLevel = customer.vipLevel;
    ask::openCustomerService(data);
});

const Offer<LuaStaticTools::IsSupportChannelsAPI> g_hasPage([](const std::string& page) {
    return ask::hasPlatformPage(page);
});

// These four read AppLoader when the script calls, not when the offer is made, so a language that
// is set later still counts.
const Offer<LuaStaticTools::LuaIsChinese> g_chinese([] { return AppLoader::IsChinese(); });
const Offer<LuaStaticTools::LuaIsKorean> g_korean([] { return AppLoader::IsKorean(); });
const Offer<LuaStaticTools::LuaIsGangTai> g_gangTai([] { return AppLoader::IsGangTai(); });
const Offer<LuaStaticTools::LuaMlanguage> g_language([] { return AppLoader::m_language; });

} // namespace

// Scripts reach the fields by the names listed here, so a new field of the record has to be added
// to the list, and renaming one breaks scripts that use it. The constructor without arguments lets
// a script begin with a blank record and fill it in.
DESCRIBE(PlatformPayParams) {
    self.Constructor<>();
    FIELD(productId);
    FIELD(productName);
    FIELD(productDesc);
    FIELD(price);
    FIELD(FloatPrice);
    FIELD(buyNum);
    FIELD(coinNum);
    FIELD(serverId);
    FIELD(serverName);
    FIELD(roleId);
    FIELD(roleName);
    FIELD(roleLevel);
    FIELD(vip);
    FIELD(orderID);
    FIELD(extension);
    FIELD(payType);
    FIELD(sdkUsername);
    FIELD(spid);
}

} // namespace client
