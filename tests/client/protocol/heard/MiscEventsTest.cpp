// Trades, activities, revival and small things.
#include "client/core/ask/Functions.h"
#include "client/core/ask/Lessons.h"
#include "client/presentation/assets/EffectHandle.h"
#include "client/presentation/assets/Makers.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/MobileUtil.h"
#include "client/ui/XUIManager.h"
#include "client/world/scene/XSceneManager.h"
#include "protocol/Achieve.h"
#include "protocol/DealSystem.h"
#include "protocol/Misc.h"
#include "protocol/Misc2.h"
#include "protocol/ScriptMiscSystem.h"
#include "protocol/Title.h"
#include "sandbox/systems/items/Belongings.h"
#include "sandbox/world/GameData.h"
#include "tests/client/protocol/heard/EventCases.h"
#include "tests/support/PackedGame.h"

namespace client {

namespace {

constexpr int potion = 40001;

// The packed game is put in place first, so that the tables are loaded with it.
void LoadTables() {
    UsePackedGame();
    sandbox::GameData::LoadTables();
}

TEST_F(EventCases, OfTrades) {
    LoadTables();
    // The record is number 7, one potion. The copy lacks its last byte, which makes it 99 bytes
    // instead of 100.
    std::vector<uint8_t> thing = sandbox::ItemRecord({7, potion, 1}), cutOff(thing.begin(), thing.end() - 1);
    // Each case pairs a message with the events it should cause, written as text with the type and
    // value of every argument; no text means no event. The 3,000,000,000 coins lie above the
    // largest int, 2,147,483,647, so the amount has to stay unsigned on its way.
    Check({
        {SDealSystemsDealRequest{.handle = 5, .entityName = "Ann"}, "InviteDealTip(bool True, XMsgManager.MsgItem)"},
        {SDealSystemsDealRefused{.entityName = "Ann"}, "Deal_DealRefused(string Ann)"},
        {SDealSystemsStartDeal{.handle = 5, .entityName = "Ann", .entityLevel = 9},
         "UI_Show(int 5122), Deal_StartDeal(ulong 5, string Ann, ushort 9)"},
        {SDealSystemsAddDealItemRet{.boSuccess = true, .series = 7, .pDealCount = 2},
         "Deal_MyselfAddDealItem(bool True, ulong 7, ushort 2)"},
        {SDealSystemsTargetAddDealItem{.userItemData = thing}, "Deal_CustomAddDealItem(XUserItem)"},
        {SDealSystemsChangeDealCoinRet{.boSuccess = true, .nMoneyCount = 3'000'000'000, .nMoneyType = 1},
         "Deal_ChangeDealMoneyBack(bool True, uint 3000000000, byte 1)"},
        {SDealSystemsTargetChgDealCoin{.nMoneyCount = 8, .nMoneyType = 1},
         "Deal_CustomChangeDealMoney(uint 8, byte 1)"},
        {SDealSystemsLockDeal{.sMeLockDeal = true}, "Deal_LockStateChange(bool True, bool False)"},
        {SDealSystemsDealCanceled{}, "Deal_DealCancel()"},
        {SDealSystemsDealNotLocked{}, "Deal_DealHasNotLock()"},
        {SDealSystemsDealComplete{}, "Deal_DealSuccess()"},
        {SDealSystemsDeleteDealItemRet{.boSuccess = true, .series = 7},
         "Deal_MyselfDeleteDealItem(bool True, ulong 7)"},
        {SDealSystemsTargetDeleteDealItem{.userItemData = thing}, "Deal_CustomDeleteDealItem(XUserItem)"},
        {SDealSystemsConfirmDeal{.boDealConfimed = true}, "Deal_ConfirmDeal(bool True)"},
    });
    // The complaint is announced before the message that causes it. A record one byte short is
    // dropped whole: the trade window hears nothing of it.
    world.Expect("item record of 99 bytes");
    Check({{SDealSystemsTargetAddDealItem{.userItemData = cutOff}, ""}});
}

TEST_F(EventCases, OfScenesWithAGoal) {
    std::vector<SMiscEnterActivityScene::titleArray_t> lines{{.title = "Wolves: {0}", .val = 3}};
    std::vector<SMiscChangeActivityProgress::valArray_t> values{{.val = 2}, {.val = 5}};
    // The same countdown is sent with different types, since the type alone picks the events: 1
    // shows the count and the arrow, 2 only the count, 5 and 6 only an arrow of their own, without
    // seconds or title.
    auto counts = [](uint8_t type) {
        return SMiscSendActivityCountDown{.seconds = 9, .title = "Go!", .type = type, .isShowArrow = 1};
    };
    Check({
        {SMiscEnterActivityScene{.activityName = "Hunt", .restTime = 60, .titleArray = lines, .tip = "Hurry"},
         "Activity_Start(string Hunt, uint 60, [ActivityRole], string Hurry)"},
        {SMiscChangeActivityProgress{.valArray = values}, "Activity_Change([int 2, int 5])"},
        {SMiscCloseActivityWind{}, "Activity_Close()"},
        {SMiscSendActivityRestTimeChange{.seconds = 30}, "Activity_RestTime(uint 30)"},
        {counts(1), "Activity_RightTop_CountDown(int 9, string Go!), Activity_LeaveArrow_StateChange(byte 1)"},
        {counts(2), "Activity_CountDown(int 9, string Go!)"},
        {counts(5), "HangUpArrow_StateChange(byte 1)"},
        {counts(6), "DragonCallArrow_StateChange(byte 1)"},
        {SMiscSendActivitySetFubenArrow{.isShowArrow = 1}, "Activity_LeaveArrow_StateChange(byte 1)"},
        {SMiscChangeActivityInfo{.type = 1, .pageIndex = 2, .title = "A", .infoStr = "B"},
         "Activity_InfoChange(byte 1, string A, string B, byte 2)"},
        {SMiscSendActivityTips{.tipStr = "Look up"}, "ActivitySendActivityTips(string Look up)"},
    });
}

TEST_F(EventCases, OfSmallThings) {
    // Some events carry the whole message and show up here by its type name only, so these cases
    // don't prove its fields. A first reward with result 2 stays silent, unlike result 1.
    Check({
        {SMiscRequestMysticShop{}, "CombineSheMiShop(SMiscRequestMysticShop)"},
        {SMiscGetOtherRankActorEquip{}, "Rank_GetRankActorEquip(SMiscGetOtherRankActorEquip)"},
        {SMiscSendGetFirstRewardResult{.result = 1}, "FirstRecharge_Result(byte 1)"},
        {SMiscSendGetFirstRewardResult{.result = 2}, ""},
        {SMiscsCheckInResult{.nResult = 1, .nCheckType = 2, .nTotalSigns = 3, .nCheckInValue = 4},
         "Check_In_Result(byte 1, byte 2, int 3, int 4)"},
        {SMiscsBuyGrowFundResult{.nResult = 1}, "Buy_Grow_Fund_Result(byte 1)"},
        {SMisc2SendFightProp{}, "Main_FightPropBack(SMisc2SendFightProp)"},
        {SMisc2sReliveResult{}, "Relive_Result(SMisc2sReliveResult)"},
        {SMisc2CircleResult{}, "Circle_Result(SMisc2CircleResult)"},
        {SMisc2UseExpRefiningResult{.isSucceed = 1}, "DealExpRefining(byte 1)"},
        {SMisc2GetLevelFromRefiningResult{.level = 9}, "GetLevelFromExpResult(byte 9)"},
        {SMisc2QiFuResult{.isSucceed = 1}, "DealQiFuResult(int 1)"},
        {SMisc2BackFunItemRes{}, "After_Use_Fun_Item(SMisc2BackFunItemRes)"},
        {SMisc2SendBuyGiftStatus{.status = 3}, "ChargeGiftBagStateUpdata(SMisc2SendBuyGiftStatus)"},
        {SScriptMiscSystemUseFlySheetResult{.result = 1}, "FlySheetResult(byte 1)"},
    });
    // The event's text doesn't show the status, so the 3 is looked up where the player keeps it.
    EXPECT_EQ(player.ChargeGiftBagState, 3);
}

TEST_F(EventCases, OfGoalsTitlesAndGifts) {
    LoadTables();
    std::vector<SMiscSendAwardStatus::battleArray_t> left{{.awardID = 1, .leftCount = 2}};
    // The cases share one world, so their order counts. The finish of goal 7 is silent before the
    // list has come and is told after it, though the message is the same. An award with result 0
    // reaches only the seven-day page; result 1 also counts as a reward received. An award status
    // without entries causes nothing.
    Check({
        {SAchieveAchieveFinish{.achieveID = 7}, ""}, // the list will tell
        {SAchieveAchieveListResp{}, ""},
        {SAchieveAchieveFinish{.achieveID = 7}, "Achieve_One_Finish(int 7)"},
        {SAchieveAchieveEventTrigger{.eventID = 2, .progress = 3}, ""},
        {SAchieveAchieveGetAwardResult{.achieveID = 7, .result = 0}, "SevenDay_AchieveFinish(int 7, byte 0)"},
        {SAchieveAchieveGetAwardResult{.achieveID = 7, .result = 1},
         "Achieve_Reward_Get(int 7), SevenDay_AchieveFinish(int 7, byte 1)"},
        {SMiscSendAwardStatus{}, ""},
        {SMiscSendAwardStatus{.battleArray = left},
         "OpenServerActivity_AwardStatus(SMiscSendAwardStatus), Activity_StatusChange_Event()"},
        {STitleRspondTitle{}, ""},
        {STitleAddTitle{.titleid = 4}, "Title_Add()"},
        {STitleDelTitle{.titleid = 4}, "Title_Del()"},
        {SMiscSendExtentPro{}, "RoleProp_ExtentPro(SMiscSendExtentPro, bool False)"},
        {SMiscGetConvertInfo{}, "FlushConvertPage()"},
        {SMisc2SendGiftInfo{}, "FlushGiftItemInfo(SMisc2SendGiftInfo)"},
    });
}

TEST_F(EventCases, WhomHeShallFightIsKnown) {
    // Not a number: a place that can't be walked to or compared.
    constexpr float nowhere = std::numeric_limits<float>::quiet_NaN();
    // The second message is dropped as a whole because of its x. Handle 8 mustn't replace 7
    // either, or the player would go after one target at the place of another. The z of the
    // message becomes the second coordinate of the position.
    Check({{SMisc2S2CSetActorAutoFight{.handle = 7, .x = 3, .z = 4}, ""},
           {SMisc2S2CSetActorAutoFight{.handle = 8, .x = nowhere, .z = 4}, ""}});
    EXPECT_EQ(player.AutoFightHandle, 7u);
    EXPECT_EQ(player.AutoFightPos, Vector2(3, 4));
}

TEST_F(EventCases, OfWhatTakesAWhile) {
    auto takes = [](int type) {
        return SMiscSendProgressDialog{.callBackMsgID = 7, .delayTime = 3, .progressType = type, .content = "Home"};
    };
    // Types 0 and 4 neither show the way home nor leave their callback number behind, so it is
    // still 0 afterwards.
    Check({{takes(0), ""}, {takes(4), ""}});
    EXPECT_EQ(GlobalData::returnCityMsg, 0);
    // Type 3 does both: the delay of 3 reaches the window as 2.5, and the callback number 7 is
    // kept.
    Check({{takes(3), "Show_ReturnCity(bool True, float 2.5, string Home)"}});
    EXPECT_EQ(GlobalData::returnCityMsg, 7);
}

// The next one to sign in learns the day, and nothing has changed for him.
TEST_F(EventCases, OfDays) {
    // Static, so that the lambdas reach it without a capture. It outlives the test and is
    // therefore emptied first.
    static std::vector<int> s_guided;
    s_guided.clear();
    ask::guideThroughDay.AnswerWith([](int day) { s_guided.push_back(day); });
    // A 0 stands for the forgetting. Both hooks write into one list, which shows their order as
    // well.
    ask::forgetOpenFunctions.AnswerWith([] { s_guided.push_back(0); });
    LoadTables();
    const std::string renewed = "OpenServerActivity_Refresh(), Zero_Refresh_Welfare_View(), ";
    auto day = [](int number) {
        return "SetLegendEquipState(bool True), Team_RefreshFunNoticePanel(int " + std::to_string(number) + "), ";
    };
    const std::string merged = "SetCombineState(bool False), ", last = "NewDayArrive()";
    // Each round is one sign-in, and the reset makes the second as new as the first. The first
    // message of a round lacks the renewal events, and the same day told again has them. When 7
    // becomes 8, the events of the day come twice.
    for (int signIn = 0; signIn < 2; ++signIn) {
        XUIManager::SP().Reset();
        Check({{SMiscSendOpenServerTime{.OpenDays = 7}, day(7) + merged + last},
               {SMiscSendOpenServerTime{.OpenDays = 7}, renewed + day(7) + merged + last},
               {SMiscSendOpenServerTime{.OpenDays = 8}, renewed + day(8) + day(8) + merged + last}});
    }
    // Per round there is one 0 and one 8. Day 7 is never guided through, because it was the first
    // day heard and then only repeated.
    EXPECT_EQ(s_guided, (std::vector<int>{0, 8, 0, 8}));
}

// Who can't see the world yet gets the window with it, and who is taken elsewhere gets it again, unless he lives by
// then.
TEST_F(EventCases, OfDeath) {
    const std::string window = "UI_HideMainUI(), UI_HideAllUI(), UI_Show(int 5109), "
                               "Relive_RoleDead(SMisc2emsMisc2Relive)";
    SMisc2emsMisc2Relive offer{.sKillerName = "Old Tusker"};
    // Plays the end of loading. The slot is emptied before its callback runs, so what the callback
    // stores there for the next arrival isn't wiped out.
    auto arrive = [this] {
        events.clear();
        std::exchange(XSceneManager::m_onLoadFinish, {})();
        return events;
    };
    MobileUtil::SceneSate = ESceneState::eSceneLoaded;
    player.IsServerInit = true;
    player.SetHp(0);
    // The scene is loaded, but the game scene hasn't been entered yet, so both offers wait. Two
    // offers still give one window per arrival, and the second arrival shows it again because the
    // first put the callback back.
    Check({{offer, ""}, {offer, ""}});
    EXPECT_EQ(arrive(), window);
    EXPECT_EQ(arrive(), window);
    // Arriving alive shows nothing and also ends the offer: with health back at 0, the next
    // arrival stays silent too.
    player.SetHp(5);
    EXPECT_EQ(arrive(), "");
    player.SetHp(0);
    EXPECT_EQ(arrive(), "") << "that offer is over";
    // Once he is in the game scene, an offer shows its window at once, without an arrival. While a
    // scene is loading, the offer waits again even though he has entered before.
    XLogicWorld::SP().HasEnterGameScene = true;
    Check({{offer, window}});
    MobileUtil::SceneSate = ESceneState::eSceneLoading;
    Check({{offer, ""}});
    arrive();
}

TEST_F(EventCases, OfWhoLooksDifferent) {
    constexpr uint64_t wolf = uint64_t{1} << 32 | 7;
    XObjectManager::SP().EntityAppear({.entityHandle = wolf, .entityName = "Wolf"});
    // The handle after the wolf's belongs to nobody, and its message is passed over without an
    // event.
    Check({{SMiscSendVocNpcEquip{.entityID = wolf, .weaponID = 12}, "Attr_WeaponItemID(XMonster, uint 12)"},
           {SMiscSendVocNpcEquip{.entityID = wolf + 1, .weaponID = 12}, ""}});
    // The weapon must stay with the wolf itself, not only travel in the event.
    EXPECT_EQ(XObjectManager::SP().GetObject<XCharacter>(tagEntityType::enMonster, wolf)->WeaponModelID(), 12u);
}

TEST_F(EventCases, OfEffectsAtSomebodysFeet) {
    static std::vector<uint32_t> s_effects;
    s_effects.clear();
    // Notes which effects are asked for and hands none back, so the handler has to get along with
    // a null effect.
    ask::newEffect.AnswerWith([](uint32_t id, bool, int) -> EffectHandle* {
        s_effects.push_back(id);
        return nullptr;
    });
    constexpr uint64_t wolf = uint64_t{1} << 32 | 7;
    XObjectManager::SP().EntityAppear({.entityHandle = wolf, .entityName = "Wolf"});
    Check({{SMiscplayEffect{.entityID = wolf + 1, .effectID = 5}, ""},
           {SMiscplayEffect{.entityID = wolf, .effectID = 6}, ""}}); // his body isn't there yet
    XObjectManager::SP().GetObject<XCharacter>(tagEntityType::enMonster, wolf)->SlotBottom = SceneObject::Make("feet");
    // Now there is a place at his feet to put the effect. Of 5, 6 and 7 only this last one was
    // ever asked for.
    Check({{SMiscplayEffect{.entityID = wolf, .effectID = 7}, ""}});
    EXPECT_EQ(s_effects, std::vector<uint32_t>{7});
}

} // namespace

} // namespace client
