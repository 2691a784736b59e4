// The player's settings: all of the client reads and changes them here. The script module "XSettingManager" keeps them,
// so that each question goes there. What needs the client itself happens here: sounds fall silent, others go out of
// sight. XSettingManagerItems.cpp has what can be chosen from the table of settings.
//
// A new box has a number in CheckFlag, an effect in SetGameFunctionOpen if scripts can't have it themselves, and a
// place in uipanel_5259.lua.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "client/core/data/NewDictionary.h"
#include "client/core/Singleton.h"
#include "client/features/guild/StoreFilters.h"
#include "client/features/settings/fruit/XAtuoBuyFruit.h"
#include "client/features/settings/SettingFlags.h"
#include "client/script/PlayerSettings.h"

namespace client {

class XGameObject;

class XSettingManager : public XSingleton<XSettingManager> {
    DESCRIBED(XSettingManager, Object)

public:
    using ItemClass = SettingItemClass;
    enum class JobType { Full = 0, HalfMonster = 1, Kings = 2, Bower = 3 };
    enum class EquipQuality { White = 0, Blue = 1, Purple = 2, Orange = 3, Red = 4 };

    // A row of the table.
    struct ItemInfo {
        int id = 0, itemclass = 0, itemId = 0, job = 0, level = 0, zhuan = 0;
        static void Describe(ClassBuilder<ItemInfo>& self);
    };

    XSettingManager();
    // The player goes back to the login.
    void Reset();

    // --- Boxes ---
    bool IsCheckInSettingUI(CheckFlag flag) const;
    bool IsChatCheckInSettingUI(ChatCheckFlag flag) const;
    bool IsCheckInTeamUI(TeamCheckFlag flag) const;
    void SetSettingUICheckValue(bool isCheck, CheckFlag flag);
    void SetSettingUIChatCheckValue(bool isCheck, ChatCheckFlag flag);
    // Nobody keeps these: they are off whenever their window opens.
    bool IsCheckInGuildUI(GuildStoreCheckFlag) const { return false; }
    void SetGuildStoreUICheckValue(bool, GuildStoreCheckFlag) {}
    bool IsCheckInReclaimUI(ReclaimCheckFlag) const { return false; }

    // Brings a box to where it acts.
    void SetGameFunctionOpen(CheckFlag flag, bool isCheck);
    bool IsEntityNeedToHide(const XGameObject& entity) const;

    // --- Numbers; -1 when the module keeps none ---
    int GetSettingValue(SettingFlag flag) const;
    void SetSettingValue(int value, SettingFlag flag);
    // As a share: 100 of a setting are a whole slider.
    float GetSliderValue(SettingFlag flag) const;
    void SetSliderValue(SettingFlag flag, float value);
    int GetQualityBySliderValue() const;

    // Everything as it was at first. Whoever shows settings asks for them again.
    void RestoreDefaults();

    // --- What can be chosen ---
    void Initial();
    // Key and text of each level from which things are picked up; from 1000 on they are circles.
    NewDictionary GetLevelAndZhuan() const;
    int GetPickUpEquipLevel() const { return 0; }
    std::optional<std::vector<int>> CheckItemExist(ItemClass) const { return std::nullopt; }
    // Of qualities, from the best to the least.
    const std::vector<std::string>& colorNames() const;

    // --- Medicine ---
    // His health has changed: soon the module looks whether he needs some.
    void AutoFightOperate();

    // --- The publisher's account and community ---
    void GetInfoToBindAccount(int evt, Arguments args);
    void GoToActivity_Community(int guid);
    void GotoActivityPosted(int guid, int menuId);
    void GotoBusPosted(int guid, int articleId);
    void GoToPerson() {}

    bool IsAttackDefence() const { return false; }
    void CreateRoleDefaultSetting() {} // the module knows what a new character begins with
    void SetData(const Value& records) { HasInit = true; }

    static int BitOr(int a, int b) { return a | b; }
    static int BitAnd(int a, int b) { return a & b; }
    static int BitXOr(int a, int b) { return a ^ b; }

    // --- For scripts ---
    std::map<int, int> m_settingValue, m_itemCdTimeDic;           // theirs alone
    std::map<int, std::vector<int>> m_itemClassDic, m_itemJobDic; // things by ItemClass and JobType
    std::map<int, std::vector<int>> m_itemLevelList, m_itemZhuanList;
    std::map<int, ItemInfo> m_itemInfoDic; // by thing
    float m_dataRatio = 100;
    Ref<XAtuoBuyFruit> mBuyFruit;
    std::array<uint32_t, 3> MedicineId{10028, 10026, 10024};
    std::array<int, 3> ShopItemId{203, 202, 201};
    bool alreadyBuy = false, BanAutoEatMedicine = false;
    bool HasInit = false; // the server has told what it keeps

private:
    void CheckPlayerAppearance();
    Routine DelayAutoEatMedicine();
    void NightPushChange(bool isCheck);
    void ChangeDragonChange();

    mutable std::vector<std::string> _corlorNames; // read when they are first asked for
};

} // namespace client
