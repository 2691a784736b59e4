// The panel over the gems' page that upgrades the gem in a socket for yuanbao: the gem, the next one, and the price.
#pragma once

#include "client/features/forge/gems/GemAttributes.h"
#include "engine/widgets/Sprite.h"

namespace client {

// One of the two gems.
class XUIStrengthenJewelUpGradePanelItem : public XUIItemBase {
    DESCRIBED(XUIStrengthenJewelUpGradePanelItem, XUIItemBase)

public:
    void initUI(SceneObject* item) override;
    void setData(const XCfgItem& gem);

private:
    Ref<Sprite> _icon;
    Ref<SceneObject> _grid, _item;
    std::vector<std::unique_ptr<XUIStrengthenJewelPanelProItem>> _jewelPanelProItems;
};

class XUIStrengthenJewelUpGradePanel : public XUIItemBase {
    DESCRIBED(XUIStrengthenJewelUpGradePanel, XUIItemBase)

public:
    void initUI(SceneObject* panel) override;
    // Of the piece with that number; nothing changes for what is no gem.
    void refreshInfo(uint32_t gem, uint64_t piece, int socket);

private:
    void onUpGradeBtnClick(SceneObject*);
    void onCloseBtnClick(SceneObject*) { setActive(false); }

    Ref<SceneObject> _closeBtn, _upGradeBtn, m_items;
    Ref<Label> _costLab;
    std::vector<std::unique_ptr<XUIStrengthenJewelUpGradePanelItem>> _jewelPanelUpGradePanelItems;
    struct Upgrade {
        uint64_t piece = 0;
        int socket = 0;
        uint32_t gem = 0; // that is in it
        bool operator==(const Upgrade&) const = default;
    } m_shown, m_asked; // and the last one that the server was asked for
    double m_askedAt = 0;
    int m_cost = 0;
};

} // namespace client
