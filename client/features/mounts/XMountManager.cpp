/*
 * Keeps the state of the player's mounts for the rest of the client. Server messages set the power
 * and open the window, and his ride attribute decides whether he sits on something. Other code
 * reads the power through the ask functions, and scripts fill MountsInfoList, which the slot
 * lookups search. ClearData puts the state back when Forgetting::Mount is called.
 */
#include "client/features/mounts/XMountManager.h"

#include <algorithm>
#include <utility>

#include "client/core/ask/Mounts.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/Forgets.h"
#include "client/core/XEventManager.h"
#include "client/hud/notices/hints/XUTSystemHit.h"
#include "client/toolbox/GlobalData.h"
#include "core/EPD.h"
#include "protocol/MountsSystem.h"

namespace client {

namespace {

const Hear<SMountsSystemSendMountSkillInfo> g_power([](const auto& message) {
    XMountManager::SP().SetCurMountInfo(message.mountId, message.power);
});
const Hear<SMountsSystemOpenMountWin> g_window([](const auto& message) {
    XMountManager::SP().OperateMountWin(message.isOpen == 1, message.winType);
});

// Copies the four numbers at the moment of asking. Their order here must be that of the fields of
// ask::MountPower.
const Answers g_mountPower(ask::mountPower, [] {
    const XMountManager& mounts = XMountManager::SP();
    return ask::MountPower{mounts.CurMountPower, mounts.MaxPower, mounts.CostPower, mounts.AddPower};
});
const Answers g_setMountPower(ask::setMountPower, [](int current) { XMountManager::SP().CurMountPower = current; });
const Answers g_isGreetingMount(ask::isGreetingMount, [] { return XMountManager::SP().IsWelComeMount; });
const Forgets g_mounts(Forgetting::Mount, [] { XMountManager::SP().ClearData(); });

} // namespace

XMountManager::XMountManager() {
    XEventManager::SP().AddHandler(Unpacked(this, &XMountManager::FollowAttribute), {EEvent::Main_PropMount});
    // The event tells only of later changes, so what the attribute holds already is read once
    // here.
    FollowAttribute();
}

// --- Whether he sits on one ---

void XMountManager::FollowAttribute() {
    constexpr uint16_t firstRide = 1000; // which is none itself
    auto mount = static_cast<uint16_t>(ask::ownAttribute(EPD::PROP_ACTOR_RIDE_USE_ID));
    // One attribute serves both kinds: 12 is a fighting mount, 1005 a ride, while 0 and 1000 are
    // neither. The two flags are thus never both set from here.
    IsMeMounting = mount > 0 && mount < firstRide;
    SetIsMeRiding(mount > firstRide);
}

void XMountManager::SetIsMeRiding(bool isRiding) {
    // The exchange stores the new value and gives back the old one, so GlobalData is written only
    // on a change.
    if (std::exchange(m_isMeRiding, isRiding) != isRiding)
        GlobalData::PlayerIsInRide = isRiding;
}

// --- Power ---

void XMountManager::SetCurMountInfo(uint16_t mountIndex, int power) {
    // Goes out before the numbers below are set, so a handler that runs at once still reads the
    // former power.
    SendEvent(EEvent::SetMountActive, mountIndex != 0);
    const XCfgMount* row = XCfgMountMgr::SP().GetConfig(mountIndex);
    // Without a row the limit is 100 and both rates are 0. AddPower of 0 also keeps CanSpellSkill
    // false, even at 100 of 100.
    MaxPower = row ? row->MountMaxPower() : 100;
    CostPower = row ? row->CostPower() : 0;
    AddPower = row ? row->AddPower() : 0;
    CurMountPower = power;
}

// --- His mounts ---

uint16_t XMountManager::GetMountIdBySlotId(uint8_t slot) const {
    // Scripts fill the list, so null entries are passed over. 0 means that no mount was found.
    // Mounts in no slot carry slotId 0 themselves, so asking for slot 0 gives the first of those.
    auto info = std::ranges::find_if(MountsInfoList, [slot](const Info& one) { return one && one->slotId == slot; });
    return info == MountsInfoList.end() ? 0 : (*info)->mountId;
}

XMountManager::Info XMountManager::GetMountInfoFromList(uint16_t mountId) const {
    auto info =
        std::ranges::find_if(MountsInfoList, [mountId](const Info& one) { return one && one->mountId == mountId; });
    return info == MountsInfoList.end() ? nullptr : *info;
}

bool XMountManager::IsMountSlotOpen(uint8_t slotId) const {
    // The attribute is the number of open slots, which count from 1: with 3, slots 1 to 3 are open
    // and 4 is not.
    return slotId <= ask::ownAttribute(EPD::PROP_ACTOR_RIDE_OWN_FLAG);
}

bool XMountManager::CheckMountSlotEnough() const {
    // Only mounts that sit in a slot count. With 3 open slots, 2 used ones leave room and 3 don't.
    auto used = std::ranges::count_if(MountsInfoList, [](const Info& one) { return one && one->slotId != 0; });
    return used < ask::ownAttribute(EPD::PROP_ACTOR_RIDE_OWN_FLAG);
}

void XMountManager::AddNeedCheckItem(int id) {
    if (std::ranges::count(itemIdList, id) == 0)
        itemIdList.push_back(id);
}

void XMountManager::OperateMountWin(bool isOpen, uint8_t winType) {
    XUTSystemHit::Show<MountWindow>([isOpen, winType](MountWindow& window) { window.OpenMountWin(isOpen, winType); });
}

void XMountManager::ClearData() {
    MountsInfoList.clear();
    IsMeMounting = false;
    // Goes through the setter so that GlobalData follows; writing the member alone would leave it
    // behind.
    SetIsMeRiding(false);
    // Index 0 also sends SetMountActive with false, so listeners hear that the mount is gone.
    SetCurMountInfo(0, 0);
}

DESCRIBE(MountInfo) {
    self.Constructor<uint16_t>();
    FIELD(exp);
    FIELD(level);
    FIELD(mapPointId);
    FIELD(mapPointProgress);
    FIELD(mapSpcPoint);
    FIELD(maxExp);
    FIELD(mountId);
    FIELD(rank);
    FIELD(slotId);
    FIELD(status);
    FIELD(mountAttrDic);
    FIELD(mountMaxAttrDic);
    FIELD(mountName);
    METHOD(IsMountGot);
    FIELD(m_fightPower);
    self.Property<&MountInfo::fightPower>("fightPower");
}

DESCRIBE(XMountManager) {
    METHOD(Sp);
    FIELD(IsMeMounting);
    // Bound to the setter, not as a field, so that a script's write reaches GlobalData too.
    PROPERTY(IsMeRiding, IsMeRiding, SetIsMeRiding);
    FIELD(CurMountPower);
    FIELD(MaxPower);
    FIELD(CostPower);
    FIELD(AddPower);
    FIELD(MountsInfoList);
    FIELD(itemIdList);
    FIELD(IsWelComeMount);
    FIELD(MountCountDown);
    FIELD(MaxMountCountDown);
    FIELD(HasShowMap_SkillIconTip);
    FIELD(m_NeedCheckAchieveIdArr);
    METHOD(SetCurMountInfo);
    METHOD(CanSpellSkill);
    METHOD(OperateMountWin);
    METHOD(ClearData);
    METHOD(AddNeedCheckItem);
    METHOD(GetMountIdBySlotId);
    METHOD(GetMountInfoFromList);
    METHOD(IsMountSlotOpen);
    METHOD(CheckMountSlotEnough);
}

} // namespace client
