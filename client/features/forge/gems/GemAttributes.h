// What a gem gives, as lines of a list.
#pragma once

#include <memory>
#include <vector>

#include "client/features/forge/PageParts.h"
#include "client/ui/Parts.h"
#include "client/ui/services/XItemTip.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgAttrID.h"
#include "tables/XCfgItem.h"

namespace client {

// Name and value beside each other.
class XUIStrengthenJewelPanelProItem : public XUIItemBase {
    DESCRIBED(XUIStrengthenJewelPanelProItem, XUIItemBase)

public:
    uint32_t attrID = 0;

    void initUI(SceneObject* row) override;
    void setData(const XCfgAttrID& attribute, float value);

private:
    Ref<Label> _name, _value;
};

// Both in one text, below a socket.
class XUIStrengthenJewelPanelProItem1 : public XUIItemBase {
    DESCRIBED(XUIStrengthenJewelPanelProItem1, XUIItemBase)

public:
    uint32_t attrID = 0;

    void initUI(SceneObject* row) override;
    void setData(const XCfgAttrID& attribute, float value);

private:
    Ref<Label> _nameValue;
};

template <class Row>
void ShowAttributes(const XCfgItem& gem, std::vector<std::unique_ptr<Row>>& rows, const Ref<SceneObject>& grid,
                    const Ref<SceneObject>& rowTemplate) {
    auto types = gem.AttrTypes();
    XUIItemSetDataUtil::Create(static_cast<int>(types.size()), rows, grid.Get(), rowTemplate.Get(), {});
    for (size_t i = 0; i < std::min(types.size(), rows.size()); ++i) {
        if (const XCfgAttrID* attribute = XCfgAttrIDMgr::SP().GetConfig(types[i]))
            rows[i]->setData(*attribute, gem.AttrValues()[i]);
    }
    Reposition(grid.Get());
}

} // namespace client
