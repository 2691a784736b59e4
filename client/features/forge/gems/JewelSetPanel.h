// The panel over the gems' page in which the player chooses what to do with a socket: set one of the gems that fit,
// take out the one that is in it, upgrade that, or go where gems are sold.
#pragma once

#include "client/features/forge/gems/JewelFrame.h"
#include "client/features/forge/gems/JewelUpGradePanel.h"

namespace client {

class XUIStrengthenJewelSetPanelItem : public XUIItemBase {
    DESCRIBED(XUIStrengthenJewelSetPanelItem, XUIItemBase)

public:
    enum class Kind { Gem, Upgrade, Go };
    Kind kind = Kind::Gem;
    uint32_t goodId = 0;
    XItemManager::Item userItem; // of the bag

    void initUI(SceneObject* entry) override;
    void setData(const XItemManager::Item& gem, uint32_t socketed); // 0 for an empty socket
    void setUpGradeItem(const XUIStrengthenJewelPanelJewelFrame& frame);
    void setGoItem();

private:
    void resetUI(Kind look);
    void ShowIcon(const XCfgItem& gem);

    Ref<Sprite> _icon, _qualitySprite, _flag, _up;
    Ref<Label> _tipLab1, _tipLab2, _numLab;
    Ref<SceneObject> _grid, _item;
    std::vector<std::unique_ptr<XUIStrengthenJewelPanelProItem>> _jewelPanelProItems;
};

class XUIStrengthenJewelSetPanel : public XUIItemBase {
    DESCRIBED(XUIStrengthenJewelSetPanel, XUIItemBase)

public:
    using Item = XItemManager::Item;

    void initUI(SceneObject* panel) override;
    void setUpGradePanel(XUIStrengthenJewelUpGradePanel* panel) { _upGradePanel = panel; }
    using XUIItemBase::setActive;
    void setActive(bool isShown, XUIStrengthenJewelPanelJewelFrame* frame, const Item& piece);

    // Those of the bag that fit the piece, the first of each kind.
    static XItemManager::Items getCanSetJewels(const XUserItem& piece);

private:
    void refreshInfo();
    void refreshItem(const XUserItem& piece);
    void refreshItem1(const XUserItem& piece);
    std::vector<XUIStrengthenJewelSetPanelItem*> MakeEntries(size_t count);
    void ShowGems(std::span<XUIStrengthenJewelSetPanelItem* const> entries, const XItemManager::Items& gems);

    void onClick(XUIItemBase* entry);
    void onUpGradeItemClick();
    void onGoItemClick();
    void onDownBtnClick(SceneObject*);
    void onCloseBtnClick(SceneObject*) { XUIItemBase::setActive(false); }

    Ref<SceneObject> _closeBtn, _downBtn, _grid, _scrollView, _item;
    std::vector<std::unique_ptr<XUIStrengthenJewelSetPanelItem>> _jewelPanelSetPanelItems;
    Ref<XUIStrengthenJewelPanelJewelFrame> _curJewelFrame;
    uint64_t m_piece = 0; // its GUID
    Ref<XUIStrengthenJewelUpGradePanel> _upGradePanel;
};

} // namespace client
