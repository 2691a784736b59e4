// What the server tells of the player's gear apart from the things themselves: how far its places are strengthened, the
// gems in them, and his wardrobe. Windows also leave notes for each other here, such as the page that the next one
// opens.
//
// Lists from the server may end anywhere; what they lack is 0.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "client/core/data/NewDictionary.h"
#include "client/core/Singleton.h"
#include "client/items/XUserItem.h"
#include "protocol/AlmirahSystem.h"
#include "protocol/Equip.h"
#include "protocol/Misc.h"

namespace client {

class XEquipManager : public XSingleton<XEquipManager> {
    DESCRIBED(XEquipManager, Object)

public:
    static constexpr int GEM_NUM = 6; // sockets of a part

    bool m_isInit = false;

    // Once: keeps the forge's red dots up to date from then on.
    void Init();
    void ReSet(); // forgets the player

    // --- Places and parts. A part is an ItemType without 1; each has six gems. ---
    void StrongListResp(const SEquipEquipPartDataResp& message);
    void StrengthenResp(const SEquipStrengthenResp& message);
    int GetStrongData(int slot) const;
    int GetBlessData(int slot) const;
    uint8_t GetGemDataBySlot(int slot) const;
    int GetSlotPos(int itemType, int index) const;
    // The levels of a part's gems by their sockets; none of `data` takes what the server has told.
    std::map<int, uint8_t> GetGemDataByPart(int part, const Value& data) const;
    int GetTotalLevelByPart(int part) const;
    int GetTotalLevel() const;
    std::vector<std::shared_ptr<XLuaRow>> GetGemAddAttr() const; // rows of his class

    void SetLegendEquipData(std::vector<uint8_t> data);
    void SetLegendEquipOneData(uint8_t index, uint8_t id);
    const std::optional<std::vector<uint8_t>>& GetLegendEquipData() const { return m_own.legends; }
    bool IsLegendEquipOpen() const;
    bool IsCombineOpen() const;

    // What he can exchange; none changes nothing.
    using Exchanges = std::vector<SMiscGetConvertInfo::list_t>;
    void PushConvertData(const Value& list);
    const std::optional<Exchanges>& GetConvertData() const { return m_own.exchanges; }

    // --- What has become of a piece that he wears. Nothing happens to others. ---
    void equipForgeSuccess(const SEquipequipForgeBack& message);
    void equipSetJewelSuccess(const SEquipsetJewelBack& message);
    void equipUpgradeJewelSuccess(const SEquipjewelUpGradeBack& message);
    void equipDownJewelSuccess(const SEquipdownJewelBack& message);
    void equipJingliangReuslt(const SEquipEquipJingliangResult& message);
    void refreshLeftPanel(); // has windows show all that he wears again

    // --- The wardrobe: XEquipManagerWardrobe.cpp. Lists are 1 clothes, 0 weapons, else second weapons. ---
    struct AlmirahNode {
        uint8_t btTakeOn = 0; // 1 is worn
        uint16_t nModelId = 0;
        uint32_t nTime = 0; // seconds left
        uint32_t nItemId = 0;
        uint32_t nCount = 0;

        static void Describe(ClassBuilder<AlmirahNode>& self);
    };
    using Node = std::shared_ptr<AlmirahNode>;
    using Nodes = std::vector<Node>;
    using Wardrobe = std::shared_ptr<Nodes>; // none before the server has told; then the same for good

    using Message = SAlmirahSystemInitDressesDataResp;
    void HandleInitDressesDataResp(const MessageList<Message::consumeArray_t>& consumeArray,
                                   const MessageList<Message::weaponArray_t>& weaponArray,
                                   const MessageList<Message::secondweaponArray_t>& secondweaponArray,
                                   const MessageList<Message::FashionList_t>& fashionList);
    const AlmirahNode* GetAlmirahItem(int type, int itemId) const { return FindItem(ListOf(type), itemId).get(); }
    int GetAlmirahItemCount(int type, int itemId) const { return CountItem(ListOf(type), itemId); }
    bool IsItemCanActive(int type) const; // whether the bag holds a piece of that list
    void TakeOnFashionEquip(int type, int modelId);
    void TakeOffFashionEquip(int type, int modelId);
    void SetShowState(uint8_t state) { m_own.showState = state; }
    uint8_t GetShowState() const { return m_own.showState; }

    Wardrobe GetConsumeArray() const { return m_own.wardrobe[Clothes]; }
    Wardrobe GetweaponArray() const { return m_own.wardrobe[Weapons]; }
    Wardrobe GetsecondweaponArray() const { return m_own.wardrobe[SecondWeapons]; }
    Wardrobe GetAllFashionItemList() const { return m_own.wardrobe[All]; }
    // The piece that he wears, or that looks so, or that the item gives.
    Node GetConsumePutOnItem() const { return FindWorn(Clothes); }
    Node GetWeaponPutOnItem() const { return FindWorn(Weapons); }
    Node GetSecondWeaponPutOnItem() const { return FindWorn(SecondWeapons); }
    Node GetConsumeByModelId(int modelId) const { return FindModel(Clothes, modelId); }
    Node GetWeaponByModelId(int modelId) const { return FindModel(Weapons, modelId); }
    Node GetSecondWeaponByModelId(int modelId) const { return FindModel(SecondWeapons, modelId); }
    Node GetConsumeItem(int itemId) const { return FindItem(Clothes, itemId); }
    Node GetWeaponItem(int itemId) const { return FindItem(Weapons, itemId); }
    Node GetSecondWeaponItem(int itemId) const { return FindItem(SecondWeapons, itemId); }
    int GetConsumeItemCount(int itemId) const { return CountItem(Clothes, itemId); }
    int GetWeaponItemCount(int itemId) const { return CountItem(Weapons, itemId); }
    int GetSecondWeaponItemCount(int itemId) const { return CountItem(SecondWeapons, itemId); }
    // Whether he has the look and could change into it; and whether it is what he looks like now.
    bool IsConsumeActive(int modelId) const { return IsActive(Clothes, modelId); }
    bool IsWeaponActive(int modelId) const { return IsActive(Weapons, modelId); }
    bool IsSecondWeaponActive(int modelId) const { return IsActive(SecondWeapons, modelId); }
    bool IsPrePutOnFashionCloth(int modelId) const { return LooksLike(Clothes, modelId); }
    bool IsPrePutOnWeapon(int modelId) const { return LooksLike(Weapons, modelId); }
    bool IsPrePutOnSecondWeapon(int modelId) const { return LooksLike(SecondWeapons, modelId); }

    // --- Notes between windows ---
    // The page at which the character window opens next; -1 is its first.
    void SetRolePropPage(int page) { m_own.rolePropPage = page; }
    int GetRolePropPage() const { return m_own.rolePropPage; }
    void SetIsShowExpJadePage(bool isShow) { m_own.isShowExpJadePage = isShow; }
    bool IsShowExpJadePage() const { return m_own.isShowExpJadePage; }
    uint32_t NeddShowBagItemId = 0; // the bag scrolls to it when it opens
    void SetFightingSpiritData(int partType, float attributes) { m_own.fightingSpirit[partType] = attributes; }
    const std::map<int, float>& GetFightingSpiritData() const { return m_own.fightingSpirit; }

    // --- What he has taken off himself, which isn't new when it returns to the bag ---
    void UnEquipList(uint64_t series);
    bool IsInUnEquipList(uint64_t series) const;

    // --- The most that a kind of thing can be worth to him, among those that he has and can use ---
    void UpdateBestPowerEquips();
    float GetBestPower(int posType) const; // as of the last update
    float GetFightPower(const std::shared_ptr<XLuaRow>& cfgItem) const;

    // --- What the scripts know of divine weapons ---
    static std::vector<NewDictionary> GetShenBingInfo();
    std::optional<std::map<uint8_t, float>> GetShenBingAddPowerValue() const; // of each attribute

    void SetIconTip(); // the forge's red dots

private:
    enum WardrobeList { Weapons, Clothes, SecondWeapons, All };
    static WardrobeList ListOf(int type) { return type == 0 || type == 1 ? WardrobeList(type) : SecondWeapons; }

    // All that belongs to the player who is in the game.
    struct OfPlayer {
        std::vector<uint8_t> strengthening; // a byte for each place
        std::vector<uint8_t> blessings;     // two for each
        std::vector<uint8_t> gems;          // six for each part
        std::optional<std::vector<uint8_t>> legends;
        std::optional<Exchanges> exchanges;
        Wardrobe wardrobe[4];
        uint8_t showState = 0;
        std::vector<uint64_t> takenOff;
        std::map<int, float> fightingSpirit;
        std::map<int, float> bestPowers;
        int rolePropPage = -1;
        bool isShowExpJadePage = false;
    };

    template <class Change>
    bool ChangeWorn(uint64_t guid, Change change);
    bool SetSocket(uint64_t guid, int pos, uint32_t jewelId);
    void ScriptStrongListResp(const Value& message); // none changes nothing, but is told
    void OnBagCountChange(int, Arguments) { SetIconTip(); }

    template <class Record>
    void Fill(WardrobeList list, const MessageList<Record>& records);
    template <class Accepts>
    Node FindNode(WardrobeList list, Accepts accepts) const;
    Node FindWorn(WardrobeList list) const;
    Node FindModel(WardrobeList list, int modelId) const;
    Node FindItem(WardrobeList list, int itemId) const;
    Node ScriptAlmirahItem(int type, int itemId) const { return FindItem(ListOf(type), itemId); }
    int CountItem(WardrobeList list, int itemId) const;
    bool IsActive(WardrobeList list, int modelId) const;
    static bool LooksLike(WardrobeList list, int modelId);

    OfPlayer m_own;
};

} // namespace client
