// Tells a player who lacks something how to get it, and takes him there. The tables GuideToGet and GuideWay have the
// ways. All code asks by its question:
//
//     ask::guideToGet(awardType, EUIPanel::eStrengthenWindowUI, itemId);
//
// The windows that show the ways belong to the scripts. They name the button of a way after its place in the list, from
// 0, and a tap on it comes back to OnToGuide.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/ask/Notices.h"
#include "client/core/Singleton.h"
#include "client/tables/XLuaRow.h"
#include "engine/objects/SceneObject.h"

namespace client {

class XCfgGuideToGet;
class XCfgGuideWay;

// What a tap on a way does, as the table has it.
enum class OperationType { None, OpenUI, AutoFight, Transmit, OpenStore, FindNpc, FubenEntry };

class XGuideRechargeManager : public XSingleton<XGuideRechargeManager> {
    DESCRIBED(XGuideRechargeManager, Object)

public:
    static constexpr int keepsPanel = 6000; // for OpenOtherUI: the window that asked stays the one that it was

    // --- The last request. Scripts may change it. ---
    using ScriptRow = std::shared_ptr<XLuaRow>;
    ScriptRow myGuideData;                 // none when the table knows no way
    std::vector<ScriptRow> myGuideWayList; // those that he has come far enough for
    int currentPanel = 0;                  // the window that asked; it closes when he takes a way

    // By the type of an award, and the item if it is one. Yuanbao are bought.
    void GuideToGet(int awardType, int panel, int itemId);
    void GuideToGet(const std::string&, int awardType, int panel, int itemId) { GuideToGet(awardType, panel, itemId); }
    // The same among the hints that make him stronger.
    void GuideToGetInBestrong(int awardType, int panel, int itemId);
    void GuideToGetItem(int, int panel, int) { currentPanel = panel; }

    // A way was tapped.
    void OnToGuide(SceneObject* way);
    // Opens a window in place of `panel`: its number, a page, and what else it takes.
    void OpenOtherUI(const std::vector<int>& ids, int panel);

private:
    enum class NotifyType { NotifyTips, NotifyStrengthPlayer };

    bool Find(int awardType, int itemId);
    void GetMyGuideWay(const XCfgGuideToGet& goal);
    void ShowGuideTextTip(NotifyType kind);
    void GuideToRecharge();
    void OnToRecharge(SceneObject*);
    void Take(const XCfgGuideWay& way);
    void HideAsker() const;
    static void OpenStore(const XCfgGuideWay& way);
    static void ToFindNpc(int placeId);

    bool isShowNewGetWayUI = false; // one of the ways leads to the mall
};

} // namespace client
