// A socket of the piece on the gems' page: its gem, an invitation to set one, or a lock and what would open it.
#pragma once

#include "client/features/forge/gems/GemAttributes.h"
#include "client/features/forge/rules/Gems.h"
#include "engine/widgets/Sprite.h"

namespace client {

class XUIStrengthenJewelPanelJewelFrame : public XUIItemBase {
    DESCRIBED(XUIStrengthenJewelPanelJewelFrame, XUIItemBase)

public:
    int pos = 0; // which socket, from 0 on

    void initUI(SceneObject* frame) override;
    // 0 is an empty socket, in which the hint stands.
    void setData(uint32_t gem, int socket, std::string_view hint, const GemsInBag& bag);
    void setLock(const std::string& condition, int socket);
    void refreshFlag(const GemsInBag& bag); // whether the bag has a better one

    bool isLock() const { return m_isLocked; }
    bool isHasGood() const { return itemCfg != nullptr; }
    uint32_t goodId() const { return _goodId; }
    const XCfgItem* Gem() const { return itemCfg; } // none for an empty socket

private:
    void resetUI();

    Ref<Sprite> _unSelectIcon, selectIcon, _lockIcon, _icon, _addIcon, _flag;
    Ref<Label> _tipLab, _tipLab1;
    Ref<SceneObject> _grid, _item;
    std::vector<std::unique_ptr<XUIStrengthenJewelPanelProItem1>> _jewelPanelProItems;
    uint32_t _goodId = 0;
    bool m_isLocked = false;
    const XCfgItem* itemCfg = nullptr;
};

} // namespace client
