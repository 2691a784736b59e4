#include "client/toolbox/GlobalData.h"

#include <cmath>
#include <ctime>

#include "client/core/ask/Boxes.h"
#include "client/core/ask/Functions.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Treasure.h"
#include "client/core/data/ListOrNone.h"
#include "client/core/time/DateTime.h"
#include "client/core/XEventManager.h"
#include "client/toolbox/Define.h"
#include "engine/base/FormatText.h"
#include "engine/base/Numbers.h"
#include "engine/base/SleepClock.h"
#include "tables/XCfgGameParam.h"
#include "tables/XCfgNpcData.h"
#include "tables/XCfgPrivilege.h"
#include "tables/XCfgSceneConfig.h"

namespace client {

namespace {

constexpr int daysToLegends = 43; // game parameters
constexpr int daysOfMerge = 60;
constexpr int digThere = 3139; // texts, with place and position
constexpr int diggingThere = 3140;

std::optional<float> Parameter(int id) {
    const XCfgGameParam* parameter = XCfgGameParamMgr::SP().GetConfig(id);
    return parameter ? std::optional(parameter->Value()) : std::nullopt;
}

std::string WithTreasurePlace(int text, const XCfgSceneConfig& scene) {
    const TreasurePlace& place = GlobalData::TreasurePos;
    return FormatText(ask::text(text), scene.ScenceName(), place.xPos, place.yPos);
}

// The parts of what somebody says.
template <class Visitor>
void ForEachPart(std::string_view talk, Visitor&& visitor) {
    while (!talk.empty()) {
        size_t end = std::min(talk.find('\\'), talk.size());
        if (end > 0)
            visitor(talk.substr(0, end));
        talk.remove_prefix(std::min(end + 1, talk.size()));
    }
}

// The number behind "#name=".
std::optional<int> NumberOf(std::string_view part, std::string_view name) {
    return part.starts_with(name) ? ParseNumber<int>(part.substr(name.size())) : std::nullopt;
}

// A field of the class whose value comes from a function and, if one is given, goes through one.
template <auto getter, auto setter = nullptr>
void Through(FieldInfo& field) {
    using Type = decltype(getter());
    field.type = &TypeOf<Type>();
    field.get = [](const void*) { return Value(getter()); };
    field.readOnly = std::is_null_pointer_v<decltype(setter)>;
    if constexpr (!std::is_null_pointer_v<decltype(setter)>)
        field.set = [](void*, const Value& value) {
            std::optional<Type> converted = value.To<Type>();
            if (converted)
                setter(*converted);
            return converted.has_value();
        };
}

bool IsFarFrom(int npcScript) {
    XCfgNpcDataMgr& people = XCfgNpcDataMgr::SP();
    for (int row = 0; row < people.GetRowCount(); ++row) {
        const XCfgNpcData* npc = people.GetOneRow(row);
        if (npc && npc->scriptId() == npcScript)
            return ask::distanceToNpc(npc->id()).value_or(0) >= Define::MAX_NPC_CLICK_DISTANCE;
    }
    return false;
}

} // namespace

void GlobalData::SetOpenDay(int days) {
    m_openDay = days;
    if (std::optional<float> needed = Parameter(daysToLegends)) {
        SendEvent(EEvent::SetLegendEquipState, *needed <= static_cast<float>(days));
        SendEvent(EEvent::Team_RefreshFunNoticePanel, days);
    }
}

void GlobalData::SetCombineDays(int days) {
    m_combineDays = days;
    bool isMerging = days >= 1 && static_cast<float>(days) <= Parameter(daysOfMerge).value_or(0);
    SendEvent(EEvent::SetCombineState, isMerging);
}

int64_t GlobalData::G_ServerTime() {
    return std::llround(s_serverStart ? *s_serverStart + SecondsWithSleep() : DateTime::Now().UnixTime());
}

void GlobalData::SetG_ServerTime(int64_t seconds) {
    s_serverStart = static_cast<double>(seconds) - SecondsWithSleep();
}

DateTime GlobalData::ServerDate() {
    return DateTime::FromUnixTime(static_cast<double>(G_ServerTime()));
}

int GlobalData::G_WeekDay() {
    return ServerDate().DayOfWeek();
}

int GlobalData::GetPrivilegeMaxSign() {
    int rows = XCfgPrivilegeMgr::SP().GetRowCount();
    return rows < 1 || rows > 32 ? 0 : static_cast<int>((uint64_t(1) << rows) - 1);
}

void GlobalData::RequestComfirm(const Callback<void(SceneObject*)>& callback) {
    if (const XCfgSceneConfig* scene = XCfgSceneConfigMgr::SP().GetConfig(TreasurePos.sceneID))
        AskPlayer(WithTreasurePlace(digThere, *scene), callback);
}

void GlobalData::ConfirmFindTreasure(SceneObject*) {
    const XCfgSceneConfig* scene = XCfgSceneConfigMgr::SP().GetConfig(TreasurePos.sceneID);
    Vector3 position(static_cast<float>(TreasurePos.xPos), 0, static_cast<float>(TreasurePos.yPos));
    isFindTreasure = true; // what the walk begins with asks for it
    isFindTreasure = ask::walkToTreasure(TreasurePos.sceneID, position,
                                         scene ? WithTreasurePlace(diggingThere, *scene) : std::string());
}

bool GlobalData::CheckIsOpenDialog(std::string_view talk) {
    bool isOrder = false;
    ForEachPart(talk, [&](std::string_view part) { isOrder |= part == "#OpenDialogs"; });
    return isOrder;
}

void GlobalData::OpenAppointUI(std::string_view talk) {
    std::optional<int> window, page;
    bool isTooFar = false;
    ForEachPart(talk, [&](std::string_view part) {
        if (std::optional<int> script = NumberOf(part, "#npcScriptId="))
            isTooFar |= IsFarFrom(*script);
        else if (std::optional<int> number = NumberOf(part, "#EUIPanel="))
            window = number;
        else if (std::optional<int> tag = NumberOf(part, "#tag="))
            page = tag;
    });
    if (window && !isTooFar && ask::isFunctionOpen(*window))
        SendEvent(EEvent::UI_Show, *window, page ? Value(*page) : Value());
}

DESCRIBE(TreasurePlace) {
    FIELD(sceneID);
    FIELD(xPos);
    FIELD(yPos);
}

DESCRIBE(GlobalData) {
    Through<&GlobalData::OpenDay, &GlobalData::SetOpenDay>(self.Field<&GlobalData::m_openDay>("OpenDay"));
    Through<&GlobalData::CombineDays, &GlobalData::SetCombineDays>(
        self.Field<&GlobalData::m_combineDays>("CombineDays"));
    self.Field<&GlobalData::m_openDay>("m_OpenDay");
    self.Field<&GlobalData::m_combineDays>("m_CombineDays");
    Through<&GlobalData::G_ServerTime, &GlobalData::SetG_ServerTime>(
        self.Field<&GlobalData::m_openDay>("G_ServerTime"));
    Through<&GlobalData::G_WeekDay>(self.Field<&GlobalData::m_openDay>("G_WeekDay"));
    Through<&GlobalData::GetPrivilegeMaxSign>(self.Field<&GlobalData::m_openDay>("PrivilegeMaxSign"));
    FIELD(G_Language);
    FIELD(G_MiniDateTimeBase);
    FIELD(DigTreasureItemID).readOnly = true;
    FIELD(FlySheetOpen).readOnly = true;
    FIELD(group).readOnly = true;
    FIELD(G_SeverOpenTime);
    FIELD(G_CombineOpenTime);
    FIELD(OpenServerActivityLastDay);
    FIELD(OpenCombineActivityLastDay);
    FIELD(ServerCombineCnt);
    FIELD(IsShowVersionReview);
    FIELD(returnCityMsg);
    FIELD(TreasurePos);
    FIELD(DigTreasureItem_series);
    FIELD(isFindTreasure);
    FIELD(noticeUI_Flag);
    FIELD(FubenBuyDoubleTip);
    FIELD(QiFuBuyTip);
    FIELD(CanMouseDown);
    FIELD(PlayerIsInRide);
    FIELD(addequipmagic).get = [](const void*) { return LiveListOrNone(addequipmagic); };
    FIELD(flySheetID);
    FIELD(coinChangedCount).amount = true;
    FIELD(effectId);
    FIELD(NewEffectId);
    FIELD(MessieurEffect);
    FIELD(FlyStrs);
    FIELD(Bag_Depot_VipLev);
    FIELD(flySheetBigID);
    FIELD(Tower_ActivityID);
    FIELD(ShuaXingFreeLevel);
    FIELD(TowerQuestAuto);
    FIELD(BuyMaxCount);
    FIELD(underPalaceLevelLimit);
    FIELD(shenluShopItemID);
    FIELD(openServer7Day);
    FIELD(openServer14Day);
    FIELD(TeamPlayerMaxLv);
    FIELD(TeamMaxMember);
    FIELD(consumeQuestItemCount);
    FIELD(fubenQuestItemID);
    FIELD(Tower_ConsumeItem);
    FIELD(Tower_ConsumeYB);
    FIELD(HolyBossCost);
    FIELD(HolyBossSpend);
    FIELD(UnderPalaceCostType);
    FIELD(UnderPalaceCost);
    FIELD(FirstRCWeaponEffect);
    FIELD(FubenEntranceUIauto);
    FIELD(MainQuestTpUISeconds);
    FIELD(AutoRideDis);
    FIELD(FindFreeDayTip);
    FIELD(FindDiamonDayTip);
    FIELD(DartTip);
    FIELD(FightEncourgeTip);
    FIELD(GongXunGuideToGet);
    FIELD(ChooseItem);
    FIELD(G_LogicApp);
    FIELD(G_Main2dCamera);
    METHOD(CheckIsOpenDialog);
    METHOD(OpenAppointUI);
    METHOD(SetItemUISHow);
    METHOD(GetPrivilegeMaxSign);
    METHOD(RequestComfirm);
    METHOD(ConfirmFindTreasure);
}

DESCRIBE(Global3dDefine) {
    FIELD(Tag_Road).readOnly = true;
    FIELD(Tag_Block).readOnly = true;
    FIELD(Layer_Default).readOnly = true;
    FIELD(Layer_IgnoreRaycast).readOnly = true;
    FIELD(Layer_UI).readOnly = true;
    FIELD(Layer_UI_2D).readOnly = true;
    FIELD(Layer_GameObject).readOnly = true;
    FIELD(Layer_Decal).readOnly = true;
    FIELD(Layer_Ground).readOnly = true;
    FIELD(Layer_ModelRTT).readOnly = true;
    FIELD(Layer_BattleObject).readOnly = true;
    FIELD(Layer_TerrainObject).readOnly = true;
    FIELD(Layer_Bust).readOnly = true;
    FIELD(Layer_UICanvas).readOnly = true;
    FIELD(Layer_Tip).readOnly = true;
    FIELD(Layer_NpcModelRTT).readOnly = true;
    FIELD(Layer_SceneMovie).readOnly = true;
    FIELD(Layer_SceneMovieBg).readOnly = true;
}

} // namespace client
