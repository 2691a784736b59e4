// Values that the whole client shares for the run: what the server tells about itself, flags between windows, numbers
// that scripts read, and the layers and tags of the scene.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/ask/Things.h"
#include "client/core/time/DateTime.h"
#include "engine/objects/Callback.h"
#include "engine/objects/SceneObject.h"

namespace client {

struct TreasurePlace {
    int sceneID = 0, xPos = 0, yPos = 0;

    static void Describe(ClassBuilder<TreasurePlace>& self);
};

struct GlobalData {
    // --- What the server tells ---
    static inline std::string G_Language; // of the build
    // Milliseconds since 1970 at which the server's packed times begin: 2010 in its own time zone.
    static inline int64_t G_MiniDateTimeBase = 1'262'275'200'000;
    static inline uint32_t G_SeverOpenTime = 0, G_CombineOpenTime = 0;
    static inline int OpenServerActivityLastDay = 0, OpenCombineActivityLastDay = 0;
    static inline int ServerCombineCnt = 0;
    static inline bool IsShowVersionReview = false;
    static inline int returnCityMsg = 0; // answers the progress dialog that runs; 0 is none

    // Days since the server opened, and since it was merged last. Windows hear of each change.
    static int OpenDay() { return m_openDay; }
    static void SetOpenDay(int days);
    static int CombineDays() { return m_combineDays; }
    static void SetCombineDays(int days);

    // The server's clock in seconds since 1970. It goes by itself, whatever happens to the device's; that one is taken
    // until the server has told the time.
    static int64_t G_ServerTime();
    static void SetG_ServerTime(int64_t seconds);
    static DateTime ServerDate();
    static int G_WeekDay(); // 0 is Sunday

    // --- The treasure that is dug for ---
    static inline TreasurePlace TreasurePos;
    static inline uint32_t DigTreasureItemID = 10084;
    static inline uint64_t DigTreasureItem_series = 0; // the map in use
    static inline bool isFindTreasure = false;         // the player is on his way
    static void RequestComfirm(const Callback<void(SceneObject*)>& callback);
    static void ConfirmFindTreasure(SceneObject* button);

    // --- Flags between windows ---
    static inline bool noticeUI_Flag = true; // the login shows the announcements
    // What the player doesn't want to be asked again, until the next login.
    static inline bool FubenBuyDoubleTip = false, QiFuBuyTip = false;
    static inline bool CanMouseDown = true; // taps on the ground count
    static inline bool PlayerIsInRide = false;
    static inline std::vector<uint8_t> addequipmagic; // of the other player's piece that was looked at last

    // --- Numbers ---
    static inline uint32_t flySheetID = 5454;
    // Money below this is written in full.
    static inline uint64_t coinChangedCount = 1'000'000;
    // Effects of an item slot: by quality, on the treasure page, and by level of the rank.
    static inline std::array<uint32_t, 7> effectId{0, 0, 0, 24209, 24218, 24217, 0};
    static inline std::array<uint32_t, 5> NewEffectId{0, 0, 157, 155, 156};
    static inline std::array<uint32_t, 3> MessieurEffect{46, 190, 191};
    // In front of a flying number, by what the blow was.
    static inline std::array<std::string, 9> FlyStrs{"", "!", "@", "#", "$", "%", "^", "&", "*"};
    // One bit for each row of the table of privileges.
    static int GetPrivilegeMaxSign();

    // --- For scripts alone ---
    static inline int FlySheetOpen = 37, group = 5;
    static inline int Bag_Depot_VipLev = 2, flySheetBigID = 107, Tower_ActivityID = 3, ShuaXingFreeLevel = 70,
                      TowerQuestAuto = 73, BuyMaxCount = 99, underPalaceLevelLimit = 50, shenluShopItemID = 10061,
                      openServer7Day = 7, openServer14Day = 14, TeamPlayerMaxLv = 200, TeamMaxMember = 4;
    static inline uint32_t consumeQuestItemCount = 1, fubenQuestItemID = 20043, Tower_ConsumeItem = 10081,
                           Tower_ConsumeYB = 200, HolyBossCost = 10082, HolyBossSpend = 200, UnderPalaceCostType = 2,
                           UnderPalaceCost = 500, FirstRCWeaponEffect = 24240;
    static inline float FubenEntranceUIauto = 15, MainQuestTpUISeconds = 5, AutoRideDis = 12;
    static inline bool FindFreeDayTip = false, FindDiamonDayTip = false, DartTip = false, FightEncourgeTip = false;
    static inline std::array<int, 4> GongXunGuideToGet{15, 0, 5, 0};
    static inline Value ChooseItem;
    static inline Ref<Object> G_LogicApp, G_Main2dCamera;

    // --- What people say: parts with a backslash between them, some of them orders ---
    static bool CheckIsOpenDialog(std::string_view talk);
    // Opens the window of "#EUIPanel=", at the page of "#tag=". With "#npcScriptId=" the player must stand beside him.
    static void OpenAppointUI(std::string_view talk);
    static void SetItemUISHow(SceneObject* object, const Value& item) { ask::showItem(object, item); }

    static void Describe(ClassBuilder<GlobalData>& self);

private:
    static inline int m_openDay = 0, m_combineDays = 0;
    static inline std::optional<double> s_serverStart; // what the server's clock shows when ours is 0
};

struct Global3dDefine {
    // Of what a tap on the ground may hit.
    static inline const std::string Tag_Road = "Road", Tag_Block = "Block";

    static inline int Layer_Default = 0;
    static inline int Layer_IgnoreRaycast = 2;
    static inline int Layer_UI = 5;
    static inline int Layer_UI_2D = 8;
    static inline int Layer_GameObject = 9;
    static inline int Layer_Decal = 10;
    static inline int Layer_Ground = 11;
    static inline int Layer_ModelRTT = 12;
    static inline int Layer_BattleObject = 13;
    static inline int Layer_TerrainObject = 14;
    static inline int Layer_Bust = 15;
    static inline int Layer_UICanvas = 16;
    static inline int Layer_Tip = 17;
    static inline int Layer_NpcModelRTT = 18;
    static inline int Layer_SceneMovie = 19;
    static inline int Layer_SceneMovieBg = 20;

    static void Describe(ClassBuilder<Global3dDefine>& self);
};

struct Config {
    static constexpr std::string_view CODE_VERSION = "1.1";
    static constexpr std::string_view COMPILE_VERSION = "2013-08-29 11:51:48";
    static constexpr std::string_view LANG = "cn";
    static constexpr bool SHOW_BLOOD = true;
};

} // namespace client
