// One thing that the player owns or is shown, or a pile of equal ones. Things are the server's: it describes each in a
// record of 100 bytes, and the client adds nothing but a few marks of its own.
//
// Whoever needs one for longer than a call shares it, since windows go on showing what has left the bag.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/base/Log.h"
#include "engine/objects/Class.h"
#include "tables/XCfgItem.h"

namespace client {

struct XUserItem {
    static constexpr size_t recordSize = 100;

    XUserItem() = default;
    explicit XUserItem(uint16_t dataID) : wItemId(dataID) {}

    uint64_t series = 0;    // its own number, which no other thing has
    uint16_t wItemId = 0;   // its row in the table
    uint16_t ItemIndex = 0; // its place within the box where it lies

    uint8_t btQuality = 0; // of this one, not of its kind
    uint8_t btStrong = 0, starLevel = 0;
    uint8_t suitLevel = 0; // 0 is none
    uint16_t wDura = 0, wDuraMax = 0;
    uint32_t time = 0;
    std::vector<uint16_t> wHoles = std::vector<uint16_t>(4); // ids of the gems in it; 0 is an empty socket
    // An attribute's id in the lowest byte, and its value above that; 0 is none.
    std::vector<int> smithAttrs = std::vector<int>(4), legendAttrs = std::vector<int>(3);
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
    bool IsNewItem = false; // nobody has looked at it in the bag
    double CDEndTick = 0;   // by the game's clock; until then it can't be used again

    // From the server's record. What that lacks at its end is 0.
    void Init(std::span<const uint8_t> data);
    // As a message brings it. None, and a line in the log that begins with the handler's name, when the record is cut
    // off or the tables lack the thing.
    static std::shared_ptr<XUserItem> Read(std::span<const uint8_t> record, std::string_view handler,
                                           LogKind unknown = LogKind::Error);

    // None for what the tables lack.
    const XCfgItem* CfgItem() const { return XCfgItemMgr::SP().GetConfig(wItemId); }
    bool isEquipment() const; // gems included
    bool isAlmirah() const;   // a piece for the wardrobe
    // Opened for yuanbao, while its time lasts.
    bool IsTimedGift() const;

    static void Describe(ClassBuilder<XUserItem>& self);
};

} // namespace client
