// What the server says about activities, dungeons, quests, the chat and the shop, and the events by which the client
// passes it on.
#include "client/app/LoginHandlerImpl.h"
#include "client/features/chat/ReadBar.h"
#include "client/protocol/HandlerClass.h"
#include "client/resources/start/AppLoader.h"
#include "client/toolbox/GlobalData.h"
#include "client/toolbox/XUtil.h"
#include "client/world/scene/XFuBenManger.h"
#include "engine/data/Json.h"
#include "engine/phone/ScriptedPhone.h"
#include "protocol/ActivitySystem.h"
#include "protocol/AlmirahSystem.h"
#include "protocol/Boss.h"
#include "protocol/Chat.h"
#include "protocol/Diamond.h"
#include "protocol/FuBen.h"
#include "protocol/NewWindSystem.h"
#include "protocol/Quest.h"
#include "protocol/ShopSystem.h"
#include "protocol/SpringSystem.h"
#include "protocol/VipRechargeSystem.h"
#include "tests/client/protocol/heard/EventCases.h"

namespace client {

namespace {

TEST_F(EventCases, OfActivities) {
    using Ranks = SActivitySystemSendYHTowerRankName;
    std::vector<Ranks::Rank1Data_t> first{{.RankName = "Ann"}, {.RankName = "Bo"}};
    std::vector<Ranks::MonsterData_t> monsters{{.MonsterName = "Tusker"}};
    Check({
        {SActivitySystemDartActivityInfo{.nIndex = 5}, "OnFreshDartTask(int 5)"},
        {SActivitySystemFreshDart{.nResult = 1}, ""},
        {Ranks{.Rank1Data = first, .MonsterData = monsters},
         "Tower_RankNameBack([string Ann, string Bo], [], [string Tusker])"},
        {SActivitySystemExitTowerResult{.result = 0}, ""},
        {SActivitySystemExitTowerResult{.result = 1}, "Activity_Close()"},
        {SActivitySystemLostGraveRefresLeftTime{.leftTime = 9, .addparam = "flushiconshow"}, "Skill_Hide(bool False)"},
        {SActivitySystemWorldOneRank{}, "WorldOne_Rank(SActivitySystemWorldOneRank)"},
        {SActivitySystemWorldOneCanEnter{.canSpell = 0, .lastTime = 9}, "Skill_Hide(bool True)"},
        {SActivitySystemWorldOneCanEnter{.canSpell = 1}, "Skill_Hide(bool False)"},
        {SActivitySystemWorldOneKillCount{}, "WorldOne_KillNum(SActivitySystemWorldOneKillCount)"},
        {SActivitySystemSendDartQualityInfo{
             .dartQuality = 1, .freshFreeTimes = 2, .dartTimes = 3, .isResponse = 4, .hasBuyProtect = 5, .isDouble = 6},
         "SetDartQualityInfo(int 1, int 3, int 2, byte 4, byte 5, byte 6)"},
        {SActivitySystemSendDartState{1, 2, 3, 4, 5, 6, 7, 8, 9, 10},
         "ChangeDartState(int 1, int 2, ulong 3, int 4, int 5, byte 6, int 7, int 8, int 9, int 10)"},
        {SActivitySystemSendVipExpJadeTimes{.times = 3}, "SetVipJadeTimes(int 3)"},
        {SActivitySystemRightActivityPanelInfo{1, "text", 2, "title", 3},
         "Activity_RightPanelInfo(byte 1, string text, byte 2, string title, int 3)"},
        {SActivitySystemHideActivityPanel{.isOpen = 2}, "ClickActivityUI(bool False)"},
        {SActivitySystemVersionReview{.state = 1}, "VersionReviewStateChange()"},
    });
    EXPECT_TRUE(GlobalData::IsShowVersionReview);
    Check({{SActivitySystemVersionReview{.state = 2}, "VersionReviewStateChange()"}});
    EXPECT_FALSE(GlobalData::IsShowVersionReview);
}

TEST_F(EventCases, OfDungeonsAndBosses) {
    std::vector<SFuBenFightEncourgeOpenResq::data_t> offers{{.index = 1}, {.index = 2, .isTop = 1}};
    XFuBenManger& dungeons = XFuBenManger::SP();
    Check({
        {SFuBenStartFuBen{.fubenId = 2}, "Fuben_Enter(int 2)"},
        {SFuBenStartFuBen{}, "Quest_MainQuestFuben(int 2), Fuben_Enter(int 0)"},
        {SFuBenQuitInfo{.fubenId = 3}, "Fuben_Leave(int 3), Quest_MainQuestFuben(int 3)"},
        {SFuBenFuBenLeftTime{.leftTime = 60}, ""},
        {SFuBenFuBenEndTimeTipResp{.restTime = 5, .tips = "Soon"},
         "MessageBoxRestTimeCountWithNoCancel(none, none, string Soon, int 5)"},
        {SFuBenGetFinishLeastTimeResp{}, ""},
        {SFuBenGetMyFinishLeastTime{}, "FuBen_FinishTimesDataChange()"},
        {SFuBenSendFubenStateResp{.fubenId = 2, .state = 5}, ""},
        {SFuBenFightEncourgeOpenResq{}, "FuBen_FightEncourgeUpdate(), Show_FightEncourge(bool False)"},
        {SFuBenFightEncourgeOpenResq{.data = offers}, "FuBen_FightEncourgeUpdate(), Show_FightEncourge(bool True)"},
        {SFuBensSendServerMatchQueue{.result = 0, .type = 1}, ""},
        {SFuBensSendServerMatchQueue{.result = 1, .type = 3}, ""},
        {SFuBensSendServerMatchQueue{.result = 1, .type = 1}, "Fuben_UpdateMatchStatus()"},
    });
    EXPECT_EQ(dungeons.LeftTime, std::lround(Frame::Time()) + 60);
    EXPECT_EQ(dungeons.GetCurFubenState(2), FubenState::NotMessageBox);
    EXPECT_EQ(dungeons.GetFightEncourgeGroupList()->at(1).isTop, 1);
    EXPECT_EQ(dungeons.IsTeamMatch(), TeamMatchType::isMatching);
    Check({{SFuBenMatchSuccess{.operateType = 1}, "Fuben_UpdateTeamFubenData(SFuBenMatchSuccess)"}});
    EXPECT_EQ(dungeons.IsTeamMatch(), TeamMatchType::isMatching);
    Check({{SFuBenMatchSuccess{}, "Fuben_SetTeamFubenData(SFuBenMatchSuccess)"}});
    EXPECT_EQ(dungeons.IsTeamMatch(), TeamMatchType::SuccessNotReady);
    Check({
        {SFuBenExitMatchWhenSuccess{}, "Fuben_ExitServerMatchUI(), Fuben_UpdateMatchStatus()"},
        {SFuBenRefreshBatch{.sceneid = 3001, .batch = 2}, "Scene_BatchRefresh(int 3001, int 2)"},
        {SFuBenLieHunSaoDangResp{.count = 3}, "LieHunFubenSaoDangResult(int 3)"},
        {SBossSendBuyBossHomeTimeNotice{.leftTime = 60}, "Boss_ShowBuyUI(uint 60)"},
        {SBossSendLitmitBossTimes{.remainTimes = 1, .totalTimes = 3}, "RefreshLimitBossTimes(int 1, int 3)"},
    });
}

TEST_F(EventCases, OfQuestsGearAndTheShop) {
    Check({
        {SQuestGiveUpQuest{.nQid = 7}, "RemoveShowQuest(ushort 7)"},
        {SQuestsEntrustOpt{}, "EntrustOptBack(SQuestsEntrustOpt)"},
        {SQuestSendMultiGetBack{}, "NpcDialog_CloseWin()"},
        {SQuestSendFlushStarLevel{}, "FlushStarLevelBack(SQuestSendFlushStarLevel)"},
        {SNewWindSystemUseWindNow{}, "WindActive(SNewWindSystemUseWindNow)"},
        {SNewWindSystemWindUpResult{}, "WindUp(SNewWindSystemWindUpResult)"},
        {SNewWindSystemWindpeidaiResule{}, "Windpeidai(SNewWindSystemWindpeidaiResule)"},
        {SDiamondUpGradeDiamondResult{.result = 1}, "Strengthen_DiamondCombineResult(byte 1)"},
        {SAlmirahSystemInitDressesDataResp{}, "MirachListRefresh()"},
        {SAlmirahSystemGetShowStateResp{.state = 1}, ""},
        {SShopSystemSIsBuyStoreItemSuccess{.itemId = 40001, .isSuccess = 0, .nCount = 5}, ""},
        {SShopSystemSIsBuyStoreItemSuccess{.itemId = 40001, .isSuccess = 1, .nCount = 5},
         "Shop_BuyItemResult(int 40001, int 5)"},
        {SVipRechargeSystemBuyMonthCardResult{.isSuccess = 2}, ""},
        {SVipRechargeSystemBuyMonthCardResult{.isSuccess = 1}, "MonthCard_BuySuccess()"},
    });
}

TEST_F(EventCases, OfTheChat) {
    Check({
        {SChatRetSubmitSuggestion{}, "Chat_SubBack(SChatRetSubmitSuggestion)"},
        {SChatGmBroadCast{.BCContent = "Hear!", .BCPosition = 1}, "Chat_OnChatMsg(int 4, SChatGmBroadCast)"},
        {SChatGmBroadCast{.BCContent = "5010", .BCPosition = -100}, "UI_Hide(int 5007), UI_Show(int 5010)"},
        {SChatGmBroadCast{.BCContent = "nonsense", .BCPosition = -100}, ""},
    });
}

TEST_F(EventCases, ABarWithoutAnEndIsOverAtOnce) {
    static float last;
    last = -1;
    ask::showReadBar.AnswerWith([](bool, float seconds, const std::string&, bool) { last = seconds; });
    for (auto [told, shown] : {std::pair(2.5f, 2.5f), {std::numeric_limits<float>::infinity(), 0.0f}}) {
        Check({{SActivitySystemSendReadBarInfo{.isShow = 1, .ReadSeconds = told}, ""}});
        EXPECT_EQ(last, shown);
    }
}

TEST_F(EventCases, WhoIsEscortedIsKnown) {
    Check({{SActivitySystemSendEscrotTargetData{.hanlde = 7, .nX = 3, .nY = 4}, ""}});
    EXPECT_EQ(player.EscortTargetID, 7u);
    EXPECT_EQ(player.EscortPosX, 3);
    EXPECT_EQ(player.EscortPosY, 4);
}

TEST_F(EventCases, TheLastWordAboutThePlatformsGiftCounts) {
    using Times = SSpringSystemSendOtherActivityTime;
    std::vector<Times::times_t> times{{.id = 20, .isOpen = false}, {.id = 20, .isOpen = true}, {.id = 21}};
    Check({{Times{.times = times}, ""}});
    EXPECT_TRUE(LoginHandlerImpl::SP().IsOpenKoreanGift);
}

TEST_F(EventCases, OnlyOneEditionTellsThePlatformWhatWasPaid) {
    auto phone = std::make_shared<ScriptedPhone>();
    phone->Answer("submitExtraData", [](Arguments) { return Value(); });
    Phone::SetSide(phone);
    LoginHandlerImpl::SP().ActorID = 9;
    std::string language = AppLoader::m_language;
    for (const char* edition : {"Korean", "GangTai"}) {
        AppLoader::m_language = edition;
        for (float money : {4.99f, 1e30f, std::numeric_limits<float>::quiet_NaN()})
            Check({{SShopSystemSendClientPayMoney{.opid = "order 7", .fMoney = money}, ""}});
    }
    AppLoader::m_language = language;
    std::vector<ScriptedPhone::Asked> told = phone->TakeAsked();
    Phone::SetSide(nullptr);
    ASSERT_EQ(told.size(), 1u);
    Json report = *ReadJson(told[0].arguments.at(0).ToText());
    EXPECT_EQ(report["dataType"].ToText(), "19");
    EXPECT_EQ(report["roleID"].ToText(), "9");
    EXPECT_EQ(report["auxId"].ToText(), "499");
    EXPECT_EQ(report["dataTypeValue"].ToText(), "order 7");
}

TEST_F(EventCases, NoMessageOfTheScriptsIsHeardHere) {
    for (const ServerMessage& message : AllServerMessages())
        EXPECT_FALSE(message.isForScripts && message.isHeard()) << message.id.name;
}

} // namespace

} // namespace client
