// What scripts see of the player's gear.
#include "client/items/XEquipManager.h"
#include "client/protocol/DescribedMessage.h"
#include "client/tables/XLuaRow.h"

namespace client {

DESCRIBE(XEquipManager) {
    METHOD(Sp);
    FIELD(GEM_NUM);
    FIELD(m_isInit);
    METHOD(Init);
    METHOD(ReSet);
    METHOD(SetIconTip);

    // --- Places and parts ---
    self.Method<&XEquipManager::ScriptStrongListResp>("StrongListResp");
    METHOD(StrengthenResp);
    METHOD(GetStrongData);
    METHOD(GetBlessData);
    METHOD(GetGemDataBySlot);
    METHOD(GetSlotPos);
    METHOD(GetGemDataByPart);
    METHOD(GetTotalLevelByPart);
    METHOD(GetTotalLevel);
    METHOD(GetGemAddAttr);
    METHOD(SetLegendEquipData);
    METHOD(SetLegendEquipOneData);
    METHOD(GetLegendEquipData);
    METHOD(IsLegendEquipOpen);
    METHOD(IsCombineOpen);
    METHOD(PushConvertData);
    METHOD(GetConvertData);
    METHOD(equipForgeSuccess);
    METHOD(equipSetJewelSuccess);
    METHOD(equipUpgradeJewelSuccess);
    METHOD(equipDownJewelSuccess);
    METHOD(equipJingliangReuslt);
    METHOD(refreshLeftPanel);

    // --- The wardrobe ---
    METHOD(HandleInitDressesDataResp);
    self.Method<&XEquipManager::ScriptAlmirahItem>("GetAlmirahItem");
    METHOD(GetAlmirahItemCount);
    METHOD(IsItemCanActive);
    METHOD(TakeOnFashionEquip);
    METHOD(TakeOffFashionEquip);
    METHOD(SetShowState);
    METHOD(GetShowState);
    METHOD(GetConsumeArray);
    METHOD(GetweaponArray);
    METHOD(GetsecondweaponArray);
    METHOD(GetAllFashionItemList);
    METHOD(GetConsumePutOnItem);
    METHOD(GetWeaponPutOnItem);
    METHOD(GetSecondWeaponPutOnItem);
    METHOD(GetConsumeByModelId);
    METHOD(GetWeaponByModelId);
    METHOD(GetSecondWeaponByModelId);
    METHOD(GetConsumeItem);
    METHOD(GetWeaponItem);
    METHOD(GetSecondWeaponItem);
    METHOD(GetConsumeItemCount);
    METHOD(GetWeaponItemCount);
    METHOD(GetSecondWeaponItemCount);
    METHOD(IsConsumeActive);
    METHOD(IsWeaponActive);
    METHOD(IsSecondWeaponActive);
    METHOD(IsPrePutOnFashionCloth);
    METHOD(IsPrePutOnWeapon);
    METHOD(IsPrePutOnSecondWeapon);

    // --- Notes ---
    METHOD(SetRolePropPage);
    METHOD(GetRolePropPage);
    METHOD(SetIsShowExpJadePage);
    METHOD(IsShowExpJadePage);
    FIELD(NeddShowBagItemId);
    METHOD(SetFightingSpiritData);
    METHOD(GetFightingSpiritData);
    METHOD(UnEquipList);
    METHOD(IsInUnEquipList);

    // --- Power ---
    METHOD(UpdateBestPowerEquips);
    METHOD(GetBestPower);
    METHOD(GetFightPower);
    METHOD(GetShenBingInfo);
    METHOD(GetShenBingAddPowerValue);

    // Scripts call these, too, but there is nothing to do.
    self.Function("CheckLedengTip", [](uint32_t) {});
    self.Function("GetLegendCanUpItems", [] { return Value(); });
    self.Function("GetLegendNeiGongValue", [] {});
    self.Function("GetGemDataCountDic", [](int, const Value&) { return std::map<int, int>(); });
    self.Function("OnGemPointChange", [](int, Arguments) {});
}

const KnownClass<XEquipManager::AlmirahNode> g_node("AlmirahNode");
void XEquipManager::AlmirahNode::Describe(ClassBuilder<AlmirahNode>& self) {
    FIELD(btTakeOn);
    FIELD(nModelId);
    FIELD(nTime);
    FIELD(nItemId);
    FIELD(nCount);
}

} // namespace client
