#include "client/items/XUserItem.h"

#include "client/core/Helper.h"
#include "client/protocol/BodyReader.h"

namespace client {

namespace {

constexpr int functionItem = 102; // of ItemType

bool IsOfType(const XUserItem& item, int first, int last) {
    const XCfgItem* row = item.CfgItem();
    return row && row->ItemType() >= first && row->ItemType() <= last;
}

} // namespace

void XUserItem::Init(std::span<const uint8_t> data) {
    BodyReader record(data);
    auto readAll = [&record](auto& list) {
        for (auto& value : list)
            record.Read(value);
    };
    record.Read(series, wItemId, btQuality, btStrong, wDura, wDuraMax);
    readAll(wHoles);
    record.Read(time);
    readAll(smithAttrs);
    record.Read(locksmith, initAttrs, starLevel, suitLevel);
    readAll(legendAttrs);
    record.Read(btCount, btFlag, btLuck, btSmithCount, btDeportId, btHandPos, btSharp, btReserve, btStrongExp, btBless,
                wStrongTimes, godequiplv, diamonlv, messieurlv, tyrantlv, extpamar1, extpamar2, extpamar3, extpamar4);
}

std::shared_ptr<XUserItem> XUserItem::Read(std::span<const uint8_t> record, std::string_view handler, LogKind unknown) {
    if (record.size() < recordSize) {
        Helper::LogErrorFormat("{0} item record of {1} bytes", handler, record.size());
        return nullptr;
    }
    auto item = std::make_shared<XUserItem>();
    item->Init(record);
    if (item->CfgItem())
        return item;
    LogLine(unknown, FormatText("{0} item id not find  cfgitem{1}", handler, item->wItemId));
    return nullptr;
}

bool XUserItem::isEquipment() const {
    return IsOfType(*this, 1, 28);
}

bool XUserItem::isAlmirah() const {
    return IsOfType(*this, 13, 15);
}

bool XUserItem::IsTimedGift() const {
    const XCfgItem* row = CfgItem();
    return row && row->ItemType() == functionItem && row->UseTime() != 0 && row->useNeedYB() != 0;
}

DESCRIBE(XUserItem) {
    self.Constructor<>();
    self.Constructor<uint16_t>();
    FIELD(series);
    FIELD(wItemId);
    FIELD(ItemIndex);
    FIELD(btQuality);
    FIELD(btStrong);
    FIELD(starLevel);
    FIELD(suitLevel);
    FIELD(wDura);
    FIELD(wDuraMax);
    FIELD(time);
    FIELD(wHoles);
    FIELD(smithAttrs);
    FIELD(legendAttrs);
    FIELD(locksmith);
    FIELD(initAttrs);
    FIELD(btCount);
    FIELD(btFlag);
    FIELD(btLuck);
    FIELD(btSmithCount);
    FIELD(btDeportId);
    FIELD(btHandPos);
    FIELD(btSharp);
    FIELD(btReserve);
    FIELD(btStrongExp);
    FIELD(btBless);
    FIELD(wStrongTimes);
    FIELD(godequiplv);
    FIELD(diamonlv);
    FIELD(messieurlv);
    FIELD(tyrantlv);
    FIELD(extpamar1);
    FIELD(extpamar2);
    FIELD(extpamar3);
    FIELD(extpamar4);
    FIELD(IsNewItem);
    FIELD(CDEndTick);
    METHOD(isEquipment);
    METHOD(isAlmirah);
}

} // namespace client
