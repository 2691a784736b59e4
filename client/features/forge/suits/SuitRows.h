// The lines of the suits' page: what a forge costs, and what a suit gives to those who wear enough of it.
#pragma once

#include "client/features/forge/PageParts.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgAttrID.h"

namespace client {

class XUIStrengthenSuitPanelCostItem : public XUIItemBase {
    DESCRIBED(XUIStrengthenSuitPanelCostItem, XUIItemBase)

public:
    void initUI(SceneObject* row) override;
    void setData(uint32_t item, int needed);

private:
    PageSlot m_slot;
    Ref<Label> _countLab;
};

class XUIStrengthenSuitPanelProItem : public XUIItemBase {
    DESCRIBED(XUIStrengthenSuitPanelProItem, XUIItemBase)

public:
    uint32_t attrID = 0;
    float value = 0;

    void initUI(SceneObject* row) override;
    // The first of those that need the same number of pieces says so. What he wears enough for is open.
    void setData(const XCfgAttrID& attribute, float given, bool isOpen, bool isFirst, int needed);

private:
    Ref<Label> _name;
    Ref<Sprite> _icon;
};

} // namespace client
