// The gems' page of the forge as it is seen: a piece in its rings, its four sockets, and the panels that work on one of
// them.
#pragma once

#include "client/features/forge/ForgePages.h"
#include "client/features/forge/gems/JewelSetPanel.h"
#include "client/features/forge/TurningRings.h"

namespace client {

class XUIStrengthenJewelPage : public XPageView {
    DESCRIBED(XUIStrengthenJewelPage, XPageView)

public:
    using Item = XItemManager::Item;

    void OnCreate(SceneObject* root) override;
    void Show() override;
    void Hide() override;

    void ShowNothing();
    void refreshInfo(const Item& piece);
    // The same piece again, after the server has changed it.
    void refreshJewelFrame();
    // A panel works on the piece and the gem for which it was opened.
    void ClosePanels();

private:
    void onFrameClick(const Value& sender);
    void StrengthenAnimatiom(bool isPlay);

    PageSlot EquipItem;
    uint64_t m_piece = 0; // its GUID

    std::vector<std::unique_ptr<XUIStrengthenJewelPanelJewelFrame>> _jewelPanelJewelFrames; // by their sockets
    XUIStrengthenJewelSetPanel _setPanel;
    XUIStrengthenJewelUpGradePanel _upGradePanel;
    TurningRings m_rings;
    Ref<SceneObject> effectObj, m_sockets;
};

} // namespace client
