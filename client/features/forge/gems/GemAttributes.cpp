#include "client/features/forge/gems/GemAttributes.h"

#include "engine/base/FormatText.h"

namespace client {

void XUIStrengthenJewelPanelProItem::initUI(SceneObject* row) {
    XUIItemBase::initUI(row);
    FillFromChildren(*this, *row);
}

void XUIStrengthenJewelPanelProItem::setData(const XCfgAttrID& attribute, float value) {
    attrID = static_cast<uint32_t>(attribute.AttrID());
    gameObject->SetName(FormatText("{0:D5}", attrID));
    _name->SetText(std::string(attribute.bufftypeName()) + "：");
    _value->SetText(XItemTip::GetAttrValue(&attribute, value));
}

void XUIStrengthenJewelPanelProItem1::initUI(SceneObject* row) {
    XUIItemBase::initUI(row);
    FillFromChildren(*this, *row);
}

void XUIStrengthenJewelPanelProItem1::setData(const XCfgAttrID& attribute, float value) {
    attrID = static_cast<uint32_t>(attribute.AttrID());
    _nameValue->SetText("[ffd200]" + std::string(attribute.bufftypeName()) + "：[-][f0e6dc]" +
                        XItemTip::GetAttrValue(&attribute, value));
}

DESCRIBE(XUIStrengthenJewelPanelProItem) {
    CHILD(_name).At("Name");
    CHILD(_value).At("Value");
}

DESCRIBE(XUIStrengthenJewelPanelProItem1) {
    CHILD(_nameValue).At("NameValue");
}

} // namespace client
