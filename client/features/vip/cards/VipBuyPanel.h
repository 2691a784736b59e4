// Asks before a VIP card is bought: the player's card beside the new one, and what that brings. Whoever wants it lends
// it an object with the parts of buy_panel.part.lua; the workbench does.
#pragma once

#include "client/ui/XUIBase.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class VipBuyPanel : public XUIBase {
    DESCRIBED(VipBuyPanel, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void SetShow(bool isShown) override;
    void SetShowInfo(int key); // of the card to buy

    // The object belongs to whoever lends it.
    void Show() override {}
    void Hide() override {}
    void Destroy() override {}

private:
    void ShowOwnCard();
    void OnClickBuyBtn(SceneObject*);
    void OnClickCloseBtn(SceneObject*);

    Ref<Label> m_sourNameLabel, m_destNameLabel, m_tip1BgLabel, m_tip2BgLabel;
    Ref<Sprite> m_sourIconSprite, m_destIconSprite, m_sourIconBgSprite, m_destIconBgSprite;
    Ref<SceneObject> m_buyBtn, m_closeBtn;
    int m_index = -1; // the key of the card to buy
};

} // namespace client
