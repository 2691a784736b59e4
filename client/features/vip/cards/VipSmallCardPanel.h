// The panel over the VIP levels that sells cards: each is bought with one tap. The levels open and close it.
#pragma once

#include <memory>
#include <vector>

#include "client/ui/XUIBase.h"
#include "engine/widgets/lists/Grid.h"
#include "tables/XCfgVipCard.h"

namespace client {

class VipSmallCardItem : public Object {
    DESCRIBED(VipSmallCardItem, Object)

public:
    void OnCreate(int index, SceneObject* grid, const SceneObject* cardTemplate, const XCfgVipCard* card);
    void Destroy();

private:
    void OnClickBuyVipCardItem(SceneObject*);

    Ref<SceneObject> m_CardItem;
    int m_Index = -1; // in the table
    const XCfgVipCard* m_VipCardCfg = nullptr;
};

class VipSmallCardPanel : public XUIBase {
    DESCRIBED(VipSmallCardPanel, XUIBase)

public:
    void OnCreate(SceneObject* root) override;

private:
    Ref<Grid> m_grid;
    Ref<SceneObject> m_cardTemplate;
    std::vector<std::unique_ptr<VipSmallCardItem>> m_cards;
};

} // namespace client
