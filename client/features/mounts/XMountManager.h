// What carries the player: whether he sits on a fighting mount or a ride, the power by which the first one comes, and
// the mounts that he owns, which scripts put here.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/data/NewDictionary.h"
#include "client/core/Singleton.h"
#include "client/hud/notices/hints/MountWindow.h"
#include "tables/XCfgMount.h"

namespace client {

// One of them, as the server tells it.
struct MountInfo {
    explicit MountInfo(uint16_t mountId) : mountId(mountId) {}

    uint32_t exp = 0;
    uint8_t level = 0;
    uint16_t mapPointId = 0;
    uint8_t mapPointProgress = 0;
    uint32_t mapSpcPoint = 0;
    uint32_t maxExp = 0;
    uint16_t mountId;
    uint8_t rank = 0;
    uint8_t slotId = 0; // 0 is none
    uint8_t status = MountStatus_NotGot;
    float m_fightPower = 0;
    NewDictionary mountAttrDic, mountMaxAttrDic;
    const XCfgMount* mountCfg = nullptr;
    std::string mountName;

    bool IsMountGot() const { return status > MountStatus_Active; }
    float fightPower() const { return m_fightPower; }

    static void Describe(ClassBuilder<MountInfo>& self);
};

class XMountManager : public XSingleton<XMountManager> {
    DESCRIBED(XMountManager, Object)

public:
    using Info = std::shared_ptr<MountInfo>;

    XMountManager();

    // --- Whether he sits on one; follows his attribute ---
    bool IsMeMounting = false;
    bool IsMeRiding() const { return m_isMeRiding; }
    void SetIsMeRiding(bool isRiding);

    // --- The power of his fighting mount ---
    int CurMountPower = 0;
    int MaxPower = 100;                                   // with it, the mount comes
    int CostPower = 0;                                    // a second, while it carries him
    int AddPower = 0;                                     // a second, while it rests
    void SetCurMountInfo(uint16_t mountIndex, int power); // 0 is none
    bool CanSpellSkill() const { return CurMountPower == MaxPower && AddPower != 0; }

    // --- His mounts ---
    std::vector<Info> MountsInfoList; // empty until scripts fill it
    uint16_t GetMountIdBySlotId(uint8_t slot) const;
    Info GetMountInfoFromList(uint16_t mountId) const;
    bool IsMountSlotOpen(uint8_t slotId) const;
    bool CheckMountSlotEnough() const; // for one more

    std::vector<int> itemIdList; // to watch, each once
    void AddNeedCheckItem(int id);

    // --- Written by scripts alone ---
    bool IsWelComeMount = false; // while one is greeted, automatic combat waits
    float MountCountDown = 0, MaxMountCountDown = 0;
    bool HasShowMap_SkillIconTip = false;
    std::vector<uint16_t> m_NeedCheckAchieveIdArr;

    // The button by which he makes or catches one.
    void OperateMountWin(bool isOpen, uint8_t winType);

    // He goes back to the login.
    void ClearData();

private:
    void FollowAttribute();

    bool m_isMeRiding = false;
};

} // namespace client
