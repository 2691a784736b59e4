#include "client/features/guidance/XGuideRechargeManager.h"

#include <algorithm>

#include "client/core/ask/Boxes.h"
#include "client/core/ask/GameText.h"
#include "client/core/ask/Notices.h"
#include "client/core/XEventManager.h"
#include "client/features/trade/mall/XUTShopSystem.h"
#include "client/items/ScriptRows.h"
#include "client/items/XEquipManager.h"
#include "client/script/Offer.h"
#include "client/toolbox/XUtil.h"
#include "client/ui/services/Hints.h"
#include "client/ui/XUIManager.h"
#include "client/world/entities/AutoFight.h"
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/XSceneManager.h"
#include "engine/base/Numbers.h"
#include "protocol/Achieve.h"
#include "tables/XCfgGuideToGet.h"
#include "tables/XCfgGuideWay.h"
#include "tables/XCfgShopItem.h"

namespace client {

namespace {

constexpr int chargeText = 3245, toChargeText = 3246, noWayText = 11402, closedText = 630501;
constexpr int dungeonEntry = 5254; // a window of the scripts

const XCfgGuideWay* WayOf(const XGuideRechargeManager::ScriptRow& row) {
    return RowOf(XCfgGuideWayMgr::SP(), row, "wayID");
}

bool IsOpen(const XCfgGuideWay& way) {
    return XUtil::IsFunctionOpen(way.circleLimit(), way.levelLimit());
}

const Answers g_guideToGet(ask::guideToGet, [](int awardType, int panel, int itemId) {
    XGuideRechargeManager::SP().GuideToGet(awardType, panel, itemId);
});

const Offer<LuaStaticTools::GuideToGet> g_forScripts([](int awardType, int panel) {
    XGuideRechargeManager::SP().GuideToGet(awardType, panel, 0);
    return true;
});
const Offer<LuaStaticTools::GuideToGet> g_forScriptsWithItem([](int awardType, int panel, int itemId) {
    XGuideRechargeManager::SP().GuideToGet(awardType, panel, itemId);
    return true;
});

} // namespace

// --- What he lacks ---

void XGuideRechargeManager::GuideToGet(int awardType, int panel, int itemId) {
    currentPanel = panel;
    if (awardType == AwardType::Yuanbao)
        return GuideToRecharge();
    if (Find(awardType, itemId))
        ShowGuideTextTip(NotifyType::NotifyTips);
    else if (itemId != 0)
        NameWhatIsMissing(itemId);
    else
        Tell(ENotice_Type::ENoitce_Type_CenterTip, noWayText);
}

void XGuideRechargeManager::GuideToGetInBestrong(int awardType, int panel, int itemId) {
    currentPanel = panel;
    if (Find(awardType, itemId))
        ShowGuideTextTip(NotifyType::NotifyStrengthPlayer);
}

bool XGuideRechargeManager::Find(int awardType, int itemId) {
    const XCfgGuideToGet* goal = XCfgGuideToGetMgr::SP().GetConfig(awardType, itemId);
    myGuideData = MakeScriptRow(XCfgGuideToGetMgr::SP(), goal);
    if (goal)
        GetMyGuideWay(*goal);
    else
        Helper::LogWarningFormat("XCfgGuideToGet对象---为空,请修改配置: {0}, {1}", awardType, itemId);
    return goal != nullptr;
}

void XGuideRechargeManager::GetMyGuideWay(const XCfgGuideToGet& goal) {
    myGuideWayList.clear();
    isShowNewGetWayUI = false;
    for (int id : goal.ways()) {
        const XCfgGuideWay* way = XCfgGuideWayMgr::SP().GetConfig(id);
        if (!way) {
            Helper::LogErrorFormat("GuideToGet.xlsx not set???{0}", id);
        } else if (IsOpen(*way)) {
            myGuideWayList.push_back(MakeScriptRow(XCfgGuideWayMgr::SP(), way));
            auto windows = way->openUI();
            isShowNewGetWayUI |= std::ranges::count(windows, static_cast<int>(EUIPanel::eShopSystemUI)) > 0;
        }
    }
    if (myGuideWayList.empty())
        Tell(ENotice_Type::ENoitce_Type_CenterTip, noWayText);
}

// --- The ways to it ---

void XGuideRechargeManager::ShowGuideTextTip(NotifyType kind) {
    if (myGuideWayList.empty())
        return;
    if (isShowNewGetWayUI)
        return SendEvent(EEvent::UI_Show, EUIPanel::eNewGetWayUI, myGuideData->op_luaIndex("itemID"));
    std::vector<Value> shown{myGuideData};
    std::vector<int> tags;
    for (const ScriptRow& row : myGuideWayList) {
        const XCfgGuideWay& way = *WayOf(row);
        shown.emplace_back(Callback<void(SceneObject*)>(this, &XGuideRechargeManager::OnToGuide));
        shown.emplace_back(std::string(way.description()));
        shown.emplace_back(std::string(way.spriteName()));
        tags.push_back(way.tag());
    }
    if (kind == NotifyType::NotifyTips)
        return XEventManager::SP().SendEvent(EEvent::GuideTextTip, Arguments(shown));
    Value lists[] = {Value(shown), Value(tags)};
    XEventManager::SP().SendEvent(EEvent::SelfBeStonger, Arguments(lists));
}

void XGuideRechargeManager::GuideToRecharge() {
    AskPlayer(ask::text(chargeText), {this, &XGuideRechargeManager::OnToRecharge}, ask::text(toChargeText));
}

void XGuideRechargeManager::OnToRecharge(SceneObject*) {
    constexpr int chargePage = 0;
    SendEvent(EEvent::UI_Destory, currentPanel);
    SendEvent(EEvent::UI_Show, EUIPanel::eVipUI);
    SendEvent(EEvent::VipCharge, chargePage);
}

// --- Taking one ---

void XGuideRechargeManager::OnToGuide(SceneObject* button) {
    std::optional<size_t> place = button ? ParseNumber<size_t>(button->Name()) : std::nullopt;
    const XCfgGuideWay* way = place && *place < myGuideWayList.size() ? WayOf(myGuideWayList[*place]) : nullptr;
    if (!way)
        return;
    if (IsOpen(*way))
        Take(*way);
    else
        Tell(ENotice_Type::ENoitce_Type_CenterTip, closedText);
}

void XGuideRechargeManager::Take(const XCfgGuideWay& way) {
    auto windows = way.openUI();
    switch (static_cast<OperationType>(way.clickOperate())) {
    case OperationType::OpenUI:
        return OpenOtherUI({windows.begin(), windows.end()}, keepsPanel);
    case OperationType::AutoFight:
        HideAsker();
        ask::startAutoFight(0);
        return SendEvent(EEvent::UI_ShowMainUI);
    case OperationType::Transmit:
        if (XSceneManager::SP().LoadedSceneId != way.sceneID()) {
            if (XMainPlayer* player = XMainPlayer::Get())
                player->GoHisOwnWay();
            AchieveFunction::TelToSceneBorn(way.sceneID());
        }
        return HideAsker();
    case OperationType::OpenStore:
        return OpenStore(way);
    case OperationType::FindNpc:
        HideAsker();
        SendEvent(EEvent::UI_ShowMainUI);
        return ToFindNpc(way.sceneID());
    case OperationType::FubenEntry:
        if (windows.size() >= 3)
            SendEvent(EEvent::UI_Show, dungeonEntry, windows[1]);
        return;
    case OperationType::None:
        return;
    }
}

void XGuideRechargeManager::HideAsker() const {
    SendEvent(EEvent::UI_Hide, currentPanel);
}

void XGuideRechargeManager::OpenStore(const XCfgGuideWay& way) {
    constexpr int firstPage = 1;
    auto windows = way.openUI();
    const XCfgShopItem* good = XCfgShopItemMgr::SP().GetConfig(way.storeItemID());
    if (good)
        XUTShopSystem::BuyWindow = good->ID();
    SendEvent(EEvent::UI_Show, EUIPanel::eShopSystemUI, windows.size() > 1 ? windows[1] : firstPage);
    if (good)
        SendEvent(EEvent::Shop_LabelChange, static_cast<int>(good->ClassType()));
}

void XGuideRechargeManager::ToFindNpc(int placeId) {
    if (XMainPlayer* player = XMainPlayer::Get())
        player->LeaveToTalk(placeId);
}

void XGuideRechargeManager::OpenOtherUI(const std::vector<int>& ids, int panel) {
    if (panel != keepsPanel)
        currentPanel = panel;
    if (ids.empty())
        return;
    int target = ids[0];
    if (target != currentPanel)
        SendEvent(EEvent::UI_Destory, currentPanel);
    if (ids.size() == 1)
        return SendEvent(EEvent::UI_Show, target);
    int page = ids[1];
    if (target == EUIPanel::eStrengthenWindowUI) {
        SendEvent(EEvent::Strengthen_SelectPageFromItem, static_cast<uint32_t>(page));
        SendEvent(EEvent::UI_Show, target);
    } else if (target == EUIPanel::eVipUI) {
        SendEvent(EEvent::UI_Show, target);
        SendEvent(EEvent::VipCharge, page);
    } else if (target == EUIPanel::eRolePropUI) {
        XEquipManager::SP().SetRolePropPage(page); // the window turns to it also while it is open
        const XUICtrlBase* window = XUIManager::SP().GetUIControl(target);
        if (!window || !window->IsLogicShow)
            SendEvent(EEvent::UI_Show, target);
    } else if (ids.size() == 2) {
        SendEvent(EEvent::UI_Show, target, page);
    } else {
        SendEvent(EEvent::UI_Show, target, page, ids[2]);
    }
}

DESCRIBE(XGuideRechargeManager) {
    METHOD(Sp);
    FIELD(myGuideData);
    FIELD(myGuideWayList);
    FIELD(currentPanel);
    OVERLOAD(GuideToGet, void(Self::*)(int, int, int));
    OVERLOAD(GuideToGet, void(Self::*)(const std::string&, int, int, int));
    METHOD(GuideToGetInBestrong);
    METHOD(GuideToGetItem);
    METHOD(OnToGuide);
    METHOD(OpenOtherUI);
}

DESCRIBE_ENUM(OperationType) {
    MEMBER(None);
    MEMBER(OpenUI);
    MEMBER(AutoFight);
    MEMBER(Transmit);
    MEMBER(OpenStore);
    MEMBER(FindNpc);
    MEMBER(FubenEntry);
}

} // namespace client
