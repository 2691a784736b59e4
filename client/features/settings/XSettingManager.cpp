#include "client/features/settings/XSettingManager.h"

#include <cmath>

#include "client/app/LoginHandlerImpl.h"
#include "client/app/PlatformSDKInterface.h"
#include "client/app/XLogicWorld.h"
#include "client/core/Forgets.h"
#include "client/core/Helper.h"
#include "client/features/guild/StoreFilters.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/script/LuaCalls.h"
#include "client/script/PlayerSettings.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/Sight.h"
#include "client/world/entities/XMonster.h"
#include "client/world/entities/XObjectManager.h"
#include "client/world/entities/XPlayer.h"
#include "engine/base/TextParts.h"
#include "engine/scripts/ScriptRuntime.h"
#include "protocol/AutoFight.h"
#include "protocol/Misc.h"

namespace client {

namespace {

constexpr const char* module = "XSettingManager";
constexpr int noValue = -1;

const Answers g_isSettingTicked(ask::isSettingTicked,
                                [](CheckFlag box) { return XSettingManager::SP().IsCheckInSettingUI(box); });
const Answers g_settingValue(ask::settingValue, [](int setting) {
    return XSettingManager::SP().GetSettingValue(static_cast<SettingFlag>(setting));
});
const Answers g_setSettingValue(ask::setSettingValue, [](int setting, int value) {
    XSettingManager::SP().SetSettingValue(value, static_cast<SettingFlag>(setting));
});
const Answers g_sliderValue(ask::sliderValue,
                            [](SettingFlag flag) { return XSettingManager::SP().GetSliderValue(flag); });
const Answers g_setSliderValue(ask::setSliderValue, [](SettingFlag flag, float value) {
    XSettingManager::SP().SetSliderValue(flag, value);
});
const Answers g_choosableItems(ask::choosableItems,
                               [](SettingItemClass kind) { return XSettingManager::SP().CheckItemExist(kind); });
const Answers g_isHiddenBySettings(ask::isHiddenBySettings, [](XGameObject& entity) {
    return XSettingManager::SP().IsEntityNeedToHide(entity);
});
const Answers g_isCheckInGuildUI(ask::isCheckInGuildUI,
                                 [](GuildStoreCheckFlag kind) { return XSettingManager::SP().IsCheckInGuildUI(kind); });
const Answers g_setGuildStoreUICheckValue(ask::setGuildStoreUICheckValue, [](bool isTicked, GuildStoreCheckFlag kind) {
    XSettingManager::SP().SetGuildStoreUICheckValue(isTicked, kind);
});
const Answers g_careForHealth(ask::careForHealth, [] { XSettingManager::SP().AutoFightOperate(); });
const Forgets g_settings([] { XSettingManager::SP().Reset(); });

template <class... Args>
Value Ask(const char* function, const Args&... args) {
    engine::ScriptRuntime* scripts = engine::ScriptRuntime::Current();
    Value arguments[sizeof...(Args) + 1] = {Value(args)...};
    return scripts ? scripts->Call(module, function, Arguments(arguments, sizeof...(Args))) : Value();
}

void SetMuted(EMuteType kind, bool isMuted) {
    XAudioManager& audio = XAudioManager::SP();
    int bit = static_cast<int>(kind), all = static_cast<int>(audio.MuteType);
    audio.ToggleMute(static_cast<EMuteType>(isMuted ? all | bit : all & ~bit));
}

// Scripts read the settings.
const Hear<SAutoFightSendAutoFightData> g_autoFight([](const auto&) { SendEvent(EEvent::Setting_SetData); });

} // namespace

XSettingManager::XSettingManager() : mBuyFruit(&XAtuoBuyFruit::SP()) {
    Initial();
    XEventManager::SP().AddHandler({this, &XSettingManager::GetInfoToBindAccount}, {EEvent::GetInfoToBindAccount});
}

void XSettingManager::Reset() {
    mBuyFruit->Reset();
    HasInit = false;
}

// --- What the module keeps ---

bool XSettingManager::IsCheckInSettingUI(CheckFlag flag) const {
    return lua::XSettingManager::CIsCheckInSettingUI(static_cast<int>(flag));
}

bool XSettingManager::IsChatCheckInSettingUI(ChatCheckFlag flag) const {
    return lua::XSettingManager::CIsChatCheckInSettingUI(static_cast<int>(flag));
}

bool XSettingManager::IsCheckInTeamUI(TeamCheckFlag flag) const {
    return lua::XSettingManager::CIsTeamCheckInSettingUI(static_cast<int>(flag));
}

void XSettingManager::SetSettingUICheckValue(bool isCheck, CheckFlag flag) {
    lua::XSettingManager::CSetSettingUICheckValue(isCheck, static_cast<int>(flag));
}

void XSettingManager::SetSettingUIChatCheckValue(bool isCheck, ChatCheckFlag flag) {
    lua::XSettingManager::CSetSettingUIChatCheckValue(isCheck, static_cast<int>(flag));
}

int XSettingManager::GetSettingValue(SettingFlag flag) const {
    return Ask("CGetSettingValue", static_cast<int>(flag)).To<int>().value_or(noValue);
}

void XSettingManager::SetSettingValue(int value, SettingFlag flag) {
    Ask("CSetSettingValue", value, static_cast<int>(flag));
}

float XSettingManager::GetSliderValue(SettingFlag flag) const {
    return m_dataRatio == 0 ? 0 : static_cast<float>(GetSettingValue(flag)) / m_dataRatio;
}

void XSettingManager::SetSliderValue(SettingFlag flag, float value) {
    SetSettingValue(static_cast<int>(std::lround(value * m_dataRatio)), flag);
}

void XSettingManager::RestoreDefaults() {
    Ask("CRestoreDefaults");
}

// --- Where boxes act ---

void XSettingManager::SetGameFunctionOpen(CheckFlag flag, bool isCheck) {
    switch (flag) {
    case CheckFlag::CloseMusic:
        return SetMuted(EMuteType::EMute_Music, isCheck);
    case CheckFlag::CloseYinXiao:
        return SetMuted(EMuteType::EMute_Effect, isCheck);
    case CheckFlag::CloseOtherPlayer: // and images of those who are away
        return XObjectManager::SP().SetObjectActiveByEntityType(!isCheck, tagEntityType::enActor, {});
    case CheckFlag::HideMonster:
        return XMonster::HideAll(isCheck);
    case CheckFlag::HideOtherWing:
        return CheckPlayerAppearance();
    default: // whoever it concerns asks for it
        return;
    }
}

void XSettingManager::CheckPlayerAppearance() {
    for (XPlayer* player : XObjectManager::SP().GetPlayerInRace())
        player->CheckAppearanceVisable();
}

bool XSettingManager::IsEntityNeedToHide(const XGameObject& entity) const {
    if (entity.ObjectType == tagEntityType::enActor)
        return IsCheckInSettingUI(CheckFlag::CloseOtherPlayer);
    if (entity.ObjectType != tagEntityType::enMonster)
        return false;
    auto* monster = dynamic_cast<const XMonster*>(&entity);
    if (monster && monster->Race() == XMonster::offlinePlayer)
        return IsCheckInSettingUI(CheckFlag::CloseOtherPlayer);
    return IsCheckInSettingUI(CheckFlag::HideMonster) && !(monster && monster->IsBoss());
}

// --- Medicine ---

void XSettingManager::AutoFightOperate() {
    CoroutineManager::StartCoroutine(DelayAutoEatMedicine());
}

Routine XSettingManager::DelayAutoEatMedicine() {
    co_await Seconds(1.5);
    lua::XSettingManager::CAutoEatMedicine();
}

// --- The publisher's account and community ---

// "type|login type|guest". The last one opens the account to whoever knows it, so it stays out of the log.
void XSettingManager::GetInfoToBindAccount(int, Arguments args) {
    std::string text = args.empty() ? std::string() : args[0].ToText();
    if (text.empty())
        return Helper::Log("  游客登录绑定帐号  GetInfoToBindAccount   funName  IsNullOrEmpty");
    std::vector<std::string_view> parts = SplitAt(text, "|");
    if (parts.size() < 3)
        return Helper::Log(" GetInfoToBindAccount  funDatas Length is less then 3 ");
    Helper::LogFormat("GetInfoToBindAccount type = {0}, login_type = {1}", std::string(parts[0]),
                      std::string(parts[1]));
    Json request = Json::Object(
        {{"type", std::string(parts[0])}, {"login_type", std::string(parts[1])}, {"guest_id", std::string(parts[2])}});
    PlatformSDKInterface::Instance().openActivity(request.Write());
}

void XSettingManager::GoToActivity_Community(int guid) {
    Helper::LogErrorFormat("callbackFun GoToActivity_Community guid = {0}", guid);
    MiscFunction::GetCommunityAward(guid);
}

void XSettingManager::GotoActivityPosted(int guid, int menuId) {
    Helper::LogFormat("callbackFun GotoActivityPosted guid = {0},menuid = {1}", guid, menuId);
    MiscFunction::GetActivityPostedAward(guid, menuId);
}

void XSettingManager::GotoBusPosted(int guid, int articleId) {
    Helper::LogFormat("callbackFun GotoBusPosted guid = {0},articleid = {1}", guid, articleId);
    MiscFunction::GetBusPostedAward(guid, articleId);
}

void XSettingManager::NightPushChange(bool isCheck) {
    XLogicWorld::LoginProc().ChangeNightPush(isCheck);
    Helper::LogFormat("NightPush:{0}", isCheck);
}

void XSettingManager::ChangeDragonChange() {
    Helper::Log("change to dragon");
}

} // namespace client
