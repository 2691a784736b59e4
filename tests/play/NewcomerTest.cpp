// A newcomer's first quests, played by tapping only where the finger points.
#include "client/features/tutorial/XGuideManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/play/Play.h"

namespace client {

namespace {

class Newcomer : public Play {
protected:
    static int LastQuest() {
        return ScriptRuntime::Current()->Run("return QuestManager.Last()").To<int>().value_or(-1);
    }
    static bool Points() {
        return XUIManager::SP().IsShow(EUIPanel::eGuideUI) && WidgetDriver::IsVisible("GuideUI/arrow");
    }
    static bool Announces() { return XUIManager::SP().IsShow(EUIPanel::eFunctionOpenUI); }
    // Until that quest is done.
    void FollowTheFinger(int quest) {
        while (LastQuest() < quest) {
            int steps = 0;
            WayIn::Await("the finger", [&] {
                if (++steps == 2500) {
                    const XCfgGuide* step = XGuideManager::SP().GetCurGudieCfg();
                    std::string open;
                    for (int panel : XUIManager::SP().Panels())
                        if (XUIManager::SP().IsShow(panel))
                            open += std::to_string(panel) + " ";
                    LogMessage("TUT stuck {} {} {} at {} quest {} guide {} logic {} open {} {}", XSceneManager::SP().LoadedSceneId, XMainPlayer::Get()->Position().x, XMainPlayer::Get()->Position().z, step ? step->id() : 0, LastQuest(), XGuideManager::SP().IsGuideUIShow(), XUIManager::SP().GetUIControl(5154)->IsLogicShow, open, XUIManager::SP().IsMainUIShow());
                    LogMessage("TUT bag {}", ScriptRuntime::Current()->Run("local t = '' for p = 0, 12 do local i = Things.Own():GetItem(0, p) t = t .. (i and (p .. ':' .. i.wItemId) or '-') .. ' ' end local v = LuaStaticTools.GetUILogic(5102) return t .. tostring(v) .. tostring(v and v.object:Find('BagPage/bagPanel/ItemPanel/panel/List0/cell0'))").ToText());
                    throw DriverError("stuck");
                }
                return Points() || Announces() || LastQuest() >= quest;
            });
            StepFor(0.6);
            if (Announces())
                WidgetDriver::Tap("FunctionOpenUI/bg");
            else if (Points())
                WidgetDriver::Tap("GuideUI/click/Sprite");
            StepFor(0.2);
            if (const XCfgGuide* step = XGuideManager::SP().GetCurGudieCfg())
                LogMessage("TUT {} quest {}", step->id(), LastQuest());
        }
    }
};

TEST_F(Newcomer, IsLedThroughHisFirstQuests) {
    Enter("ada");
    Run("quests 0");
    WayIn::Await("his first quest", [] { return LastQuest() == 0; });
    FollowTheFinger(3001);
    EXPECT_EQ(XMainPlayer::Get()->Level(), 2);
    FollowTheFinger(3002);
    EXPECT_EQ(XMainPlayer::Get()->Level(), 3);
    FollowTheFinger(3003);
    FollowTheFinger(3004);
    FollowTheFinger(3005);
    FollowTheFinger(3006);
    FollowTheFinger(3007);
}

} // namespace

} // namespace client
