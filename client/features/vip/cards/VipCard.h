// The page that stands in place of the VIP levels: a list of cards, and beside it what the level brings that the chosen
// one gives. Its buttons, which buy the card and lead back, are hidden until whoever opens the page shows them.
#pragma once

#include <memory>
#include <vector>

#include "client/core/Listening.h"
#include "client/features/vip/cards/VipCardItem.h"
#include "client/features/vip/levels/PrivilegeLines.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "engine/widgets/TextureWidget.h"

namespace client {

class VipPage;

class VipCard : public XUIBase {
    DESCRIBED(VipCard, XUIBase)

public:
    static constexpr int VipCardNum = 3; // of which each has a description

    void SetVipPage(VipPage* page) { m_vipPage = page; } // which owns this one
    void OnCreate(SceneObject* root) override;
    void Destroy() override;

    void ReChooseVipCard(int index); // by its place in the list
    void ChangeVipPage(int key);     // by its number in the table
    void UpdateBtnLabelName();       // to buy the first card, or a further one

private:
    void InitCardList();
    void OnClickBtnBg(SceneObject*);
    void OnClickGetBtn(SceneObject*);

    Ref<SceneObject> m_cardTemplate, m_descGo, m_getBtn, m_backBtn, m_titleSprite;
    Ref<Label> m_getBtnLabel, m_vipTipLabel, vipTitleAttackLabel;
    Ref<Sprite> m_vipTitleSprite;
    Ref<TextureWidget> m_ground, m_decoration;

    VipPage* m_vipPage = nullptr;
    int m_curSelectIndex = 0; // the chosen card's number in the table; 0 is none
    std::vector<std::unique_ptr<VipCardItem>> m_cardList;
    PrivilegeLines m_lines{{.left = -124, .first = 121, .step = 41}};
    Listening m_listening;
};

} // namespace client
