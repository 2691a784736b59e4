// A card in the list. A tap chooses it.
#pragma once

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "tables/XCfgVipCard.h"

namespace client {

class VipCard;

class VipCardItem : public Object {
    DESCRIBED(VipCardItem, Object)

public:
    void OnCreate(int index, const SceneObject* cardTemplate, const XCfgVipCard& card, VipCard* page);
    void Destroy();

    int Index() const { return m_index; }
    void SetSelect(bool isSelected);

private:
    void OnClickVipCardItem(SceneObject*);

    Ref<SceneObject> m_cardItem, m_selectItem;
    int m_index = -1; // its place in the list
    VipCard* m_vipCard = nullptr;
};

} // namespace client
