// What scripts know by the class XSpringActivity besides slots and pictures: the festival, and a few helpers for its
// window.
#include <memory>

#include "client/features/achievements/XAchieveManager.h"
#include "client/features/activities/festival/SpringFestival.h"
#include "client/features/activities/festival/WayArrow.h"
#include "client/slots/XSpringActivity.h"
#include "client/ui/services/XIconTipManager.h"

namespace client {

namespace {

SpringFestival& Festival() {
    return SpringFestival::SP();
}

XSpringActivity* Inst() {
    static Ref<XSpringActivity> s_inst;
    if (!s_inst) {
        SceneObject* object = SceneObject::Make("SpringLuaFunc");
        object->SurviveSceneLoads();
        s_inst = object->AddComponent<XSpringActivity>();
    }
    return s_inst.Get();
}

Value ListOf(int award, std::vector<int> SpringFestival::Award::*list) {
    const SpringFestival::Award* found = Festival().FindAward(award);
    return found ? Value(found->*list) : Value();
}

// To the left, or to the right when below 0.
uint32_t BitShift(uint32_t info, int bitNum) {
    constexpr uint32_t most = 31;
    auto way = static_cast<uint32_t>(bitNum);
    return bitNum >= 0 ? info << (way & most) : info >> ((0 - way) & most);
}

void DescribeFestival(ClassBuilder<XSpringActivity>& self) {
    self.Function("Inst", [] { return Inst(); });
    self.Function("Init", [] {});
    self.Function("HandleSpringTime",
                  [](const SSpringSystemSendActivityTime& curTime) { Festival().HandleSpringTime(curTime); });
    self.Function("HandleAward", [](const SSpringSystemSendActivityAward& obj) { Festival().HandleAward(obj); });
    self.Function("HandleBgId", [](const SSpringSystemSendBgId& obj) { Festival().HandleBgId(obj); });

    self.Function("GetCurSpringDay", [] { return Festival().GetCurSpringDay(); });
    self.Function("GetSpringOpenTime", [] { return Festival().GetSpringOpenTime(); });
    self.Function("IsOpen", [] { return Festival().IsOpen(); });
    self.Function("GetStartDay", [](int page) { return Festival().GetStartDay(page); });
    self.Function("GetEndDay", [](int page) { return Festival().GetEndDay(page); });
    self.Function("IsCanShowPage", [](int pageIdx) { return Festival().IsCanShowPage(pageIdx); });
    self.Function("GetAwardIds", [](int id) { return ListOf(id, &SpringFestival::Award::awardids); });
    self.Function("GetAwardCounts", [](int id) { return ListOf(id, &SpringFestival::Award::awardcounts); });
    self.Function("GetBgId", [] { return Festival().GetBgId(); });
}

void DescribeHelpers(ClassBuilder<XSpringActivity>& self) {
    self.Function("BitShift", [](uint32_t info, int bitNum) { return BitShift(info, bitNum); });
    self.Function("BitAnd", [](uint32_t info, uint32_t bitNum) { return info & bitNum; });
    // Older scripts call these two, and rely on nothing.
    self.Function("GetNumInBagById", [](uint32_t) { return 0; });
    self.Function("GuildRechargeToGet", [](int, int, int) {});
    self.Function("IsAchieveFinished", [](int id) { return XAchieveManager::SP().IsAchieveFinished(id); });
    self.Function("IsAchieveRewardGet", [](int id) { return XAchieveManager::SP().IsAchieveRewardGet(id); });
    self.Function("GetAchieveRewardApply", [](uint16_t id) { AchieveFunction::GetAchieveRewardApply(id); });
    self.Function("AddRefIconTip", [](int tipIdx) { XIconTipManager::SP().AddRef(tipIdx); });
    self.Function("RelRefIconTip", [](int tipIdx) { XIconTipManager::SP().RelRef(tipIdx); });
    self.Function("PlayerDirection", [](bool pIsAutoMove, const Vector3& pTargetPos) {
        if (pIsAutoMove)
            ShowWayArrow(pTargetPos);
    });
}

const DescribesMore<XSpringActivity> g_festival(&DescribeFestival);
const DescribesMore<XSpringActivity> g_helpers(&DescribeHelpers);

} // namespace

} // namespace client
