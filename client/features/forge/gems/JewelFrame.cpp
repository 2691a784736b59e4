#include "client/features/forge/gems/JewelFrame.h"

#include "client/ui/XUIDynamicAtlas.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr Color white{1, 1, 1, 1}, green{0, 230 / 255.0f, 0, 1};

void Write(const Ref<Label>& label, std::string_view text, const Color& color) {
    label->SetEnabled(!text.empty());
    label->SetText(std::string(text));
    label->SetColor(color);
}

} // namespace

void XUIStrengthenJewelPanelJewelFrame::initUI(SceneObject* frame) {
    XUIItemBase::initUI(frame);
    FillFromChildren(*this, *frame);
    _item->SetActive(false);
}

void XUIStrengthenJewelPanelJewelFrame::resetUI() {
    _unSelectIcon->SetEnabled(true);
    for (const Ref<Sprite>* mark : {&selectIcon, &_lockIcon, &_icon, &_addIcon, &_flag})
        (*mark)->SetEnabled(false);
    Write(_tipLab, {}, green);
    Write(_tipLab1, {}, white);
    _grid->SetActive(false);
    _goodId = 0;
    m_isLocked = false;
    itemCfg = nullptr;
}

void XUIStrengthenJewelPanelJewelFrame::setData(uint32_t gem, int socket, std::string_view hint, const GemsInBag& bag) {
    resetUI();
    pos = socket;
    if (gem == 0) {
        _addIcon->SetEnabled(true);
        return Write(_tipLab1, hint, white);
    }
    _goodId = gem;
    itemCfg = XCfgItemMgr::SP().GetConfig(static_cast<int>(gem));
    if (!itemCfg)
        return;
    _icon->SetEnabled(true);
    XUIDynamicAtlas::SP().SetSprite(_icon.Get(), static_cast<int>(itemCfg->IconAtlasID()),
                                    std::string(itemCfg->IconID()), true, {});
    Write(_tipLab, itemCfg->Name(), green);
    _grid->SetActive(true);
    ShowAttributes(*itemCfg, _jewelPanelProItems, _grid, _item);
    refreshFlag(bag);
}

void XUIStrengthenJewelPanelJewelFrame::setLock(const std::string& condition, int socket) {
    resetUI();
    pos = socket;
    m_isLocked = true;
    _lockIcon->SetEnabled(true);
    Write(_tipLab1, condition, white);
}

void XUIStrengthenJewelPanelJewelFrame::refreshFlag(const GemsInBag& bag) {
    _flag->SetEnabled(isHasGood() && bag.HasBetter(_goodId));
}

DESCRIBE(XUIStrengthenJewelPanelJewelFrame) {
    CHILD(_unSelectIcon).At("UnSelect");
    CHILD(selectIcon).At("Select");
    CHILD(_lockIcon).At("LockIcon");
    CHILD(_icon).At("Icon");
    CHILD(_addIcon).At("Add");
    CHILD(_flag).At("Flag");
    CHILD(_tipLab).At("TipLab");
    CHILD(_tipLab1).At("TipLab1");
    CHILD(_grid).At("ProGrid");
    CHILD(_item).At("ProItem");
}

} // namespace client
