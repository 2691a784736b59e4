// One thing that the player owns or is shown, or a pile of equal ones. Things are the server's: it describes each in a
// record of 100 bytes, and the client adds nothing but a few marks of its own.
//
// Whoever needs one for longer than a call shares it, since windows go on showing what has left the bag.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/items/SharedList.h"
#include "engine/base/Log.h"

namespace client {

class XCfgItem;
class XCfgStrengthen;
class XLuaRow;

enum class EItem_Quality {
    EITEM_QUALITY_INVALID = -1,
    EITEM_QUALITY_WHITE = 0,
    EITEM_QUALITY_BLUE = 1,
    EITEM_QUALITY_PURPLE = 2,
    EITEM_QUALITY_ORANGE = 3,
    EITEM_QUALITY_RED = 4,
    EITEM_QUALITY_PINK = 5,
    EITEM_QUALITY_NUM = 6
};

// Which thing it is, and where it lies.
struct BaseUserItem {
    static constexpr float IntValueBase = 10000; // of shares, in attributes

    uint64_t series = 0;    // its own number, which no other thing has
    uint16_t wItemId = 0;   // its row in the table
    uint16_t ItemIndex = 0; // its place within the box where it lies

    // None for what the tables lack.
    const XCfgItem* CfgItem() const;
    double LuaGUID() const; // the bits of `series`, as scripts carry them

    static void Describe(ClassBuilder<BaseUserItem>& self);

private:
    // For scripts, which see rows in their own way.
    std::shared_ptr<XLuaRow> ScriptCfgItem() const;
    void SetScriptCfgItem(const std::shared_ptr<XLuaRow>& row); // makes it a thing of that kind
};

struct XUserItem : BaseUserItem {
    using Base = BaseUserItem;
    static constexpr size_t recordSize = 100;

    XUserItem() = default;
    explicit XUserItem(uint16_t dataID) { wItemId = dataID; }

    uint8_t btQuality = 0; // of this one, not of its kind
    uint8_t btStrong = 0, starLevel = 0;
    uint8_t suitLevel = 0; // 0 is none
    uint16_t wDura = 0, wDuraMax = 0;
    uint32_t time = 0;
    SharedList<uint16_t> wHoles{4}; // ids of the gems in it; 0 is an empty socket
    // An attribute's id in the lowest byte, and its value above that; 0 is none.
    using AttrWords = SharedList<int>;
    AttrWords smithAttrs{4}, legendAttrs{3};
    int locksmith = 0, initAttrs = 0;
    uint16_t btCount = 1;
    uint8_t btFlag = 0; // 1: bound to its owner
    int8_t btLuck = 0;
    uint16_t btSmithCount = 0;
    uint8_t btDeportId = 0, btHandPos = 0, btSharp = 0, btReserve = 0;
    uint32_t btStrongExp = 0;
    uint16_t btBless = 0, wStrongTimes = 0;
    uint8_t godequiplv = 0, diamonlv = 0, messieurlv = 0, tyrantlv = 0;
    int16_t extpamar1 = 0, extpamar2 = 0;
    int extpamar3 = 0, extpamar4 = 0;

    // --- The client's own marks ---
    bool IsNewItem = false;   // nobody has looked at it in the bag
    double CDEndTick = 0;     // by the game's clock; until then it can't be used again
    bool ReclaimFlag = false; // chosen for the sale

    // From the server's record. What that lacks at its end is 0.
    void Init(std::span<const uint8_t> data);
    // As a message brings it. None, and a line in the log that begins with the handler's name, when the record is cut
    // off or the tables lack the thing.
    static std::shared_ptr<XUserItem> Read(std::span<const uint8_t> record, std::string_view handler,
                                           LogKind unknown = LogKind::Error);

    std::vector<uint8_t> GetData() const; // the record again
    // The same as 35 numbers with commas between them, for scripts. What has fewer than 25 changes nothing; the first
    // one, the kind of thing, is never read. A wrong number changes nothing either, and throws a ValueError.
    std::string GetDataStr() const;
    void InitByStr(std::string_view itemData);

    void CopyData(const XUserItem& srcItem);  // all that is in the record, into lists of its own
    std::shared_ptr<XUserItem> Clone() const; // with the client's marks; both share their sockets and attributes
    void Reset();

    std::string Name() const; // equipment in the colour of its quality, behind the names of its grades
    EItem_Quality Color() const;
    bool IsBinding() const { return btFlag != 0; }
    bool IsVocation() const; // the main player's class can use it
    uint16_t ItemCount() const { return btCount; }
    void SetItemCount(uint16_t count); // and tells it; with 0 the place is empty
    uint16_t MaxPileCount() const;

    // --- What kind of thing it is ---
    bool isEquipment() const;     // gems included
    bool isBaseEquipment() const; // the ten parts that can be strengthened
    bool isPlayerEquip() const { return isBaseEquipment(); }
    bool isTeShuEquip() const; // charm, shield, crystal, pearl
    bool isDiamond() const;    // a gem that is worn
    bool IsSoulEquip() const;
    bool isRadeEquip() const; // for a mount
    bool isAlmirah() const;   // a piece for the wardrobe
    bool isAchieveXunZhang() const;
    bool isMine() const;
    bool isDiamondFragment() const;
    bool isMedicament() const;
    bool IsExpJade() const;
    // Opened for yuanbao, while its time lasts.
    bool IsTimedGift() const;
    bool IsWorked() const; // somebody has paid the forge to make it better

    // --- Sockets, of which only equipment has any ---
    uint32_t GemID(int index) const; // without the mark that it may carry
    uint32_t GetGemID(int index) const;
    uint8_t GetGemNum() const;
    void AddGem(uint8_t index, int gemID);
    void RemoveGem(uint32_t gemID);
    void RemoveGemAll();
    bool IsInlayGem(int gemid) const;

    // --- What it can do: XUserItemPower.cpp ---
    int GetItemMaxStrongLevel() const;
    int GetItemStrongLevel() const; // never above that
    const XCfgStrengthen* GetStrengthenCfg() const;
    bool CanSell() const;
    bool IsCanStrengthen() const { return isBaseEquipment(); }
    bool IsCanDecompose() const { return false; }
    bool IsCanUse(int dutyID, int level) const; // by the main player's level alone

    // --- Attributes. What isn't there is 0. ---
    uint16_t GetAttrID(const AttrWords& words, int index) const;
    uint32_t GetAttrValue(const AttrWords& words, int index) const;
    float GetAttrFloatValue(const AttrWords& words, int index) const; // shares as such
    float GetAttrFloatValueByType(int attrID, int value) const;
    float GetLegendAttrValue(int index) const { return static_cast<float>(GetAttrValue(legendAttrs, index)); }
    float GetWashfineAttrValue(int index) const { return static_cast<float>(GetAttrValue(smithAttrs, index)); }
    float GetStoneAttrValue(int index) const { return GetLegendAttrValue(index); }
    // Of its kind. False when the kind hasn't got it.
    bool GetAttrValue(int attrID, float& value) const;
    float GetAttrValue(int attrID) const;
    using ScriptRow = std::shared_ptr<XLuaRow>;
    // What a strengthening level adds; the second one takes this thing's level, and is -1 when it adds nothing.
    bool GetStrongAttrValue(int attrID, const ScriptRow& cfgItem, uint8_t strong, float& value) const;
    float GetStrongAttrValue(int attrID, const ScriptRow& cfgItem, uint8_t strong) const;

    // --- How much it adds to the power of a class, 1 to 4: by its kind, level, legend, wash and gems ---
    float GetBasicFightPower(int job) const;
    float GetStrongFightPower(int job) const;
    float GetLengueFightPower(int job) const { return PowerOf(legendAttrs, job); }
    float GetSmithFightPower(int job) const { return PowerOf(smithAttrs, job); }
    float GetHolesFightPower(int job) const;
    int GetFightPower() const; // all of them, for the main player's class
    int getPowerValue() const; // what two pieces are compared by

    static void Describe(ClassBuilder<XUserItem>& self);

private:
    float PowerOf(const AttrWords& words, int job) const;

    // For scripts, which see rows and bytes in their own way.
    ScriptRow ScriptStrengthenCfg() const;
    void ScriptInit(const std::vector<uint8_t>& data) { Init(data); }
};

} // namespace client
