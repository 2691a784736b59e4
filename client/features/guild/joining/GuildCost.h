// One of the things that a new guild costs, red while the player has too little of it.
#pragma once

#include "client/slots/ShowSlots.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class GuildCost : public XUIItemBase {
    DESCRIBED(GuildCost, XUIItemBase)

public:
    // Costs are moneys by eMoneyType, up to yuanbao, or else things by their number.
    static bool IsMoney(int costId);
    static int64_t getGoodCount(int costId); // what the player has

    void initUI(SceneObject* cell) override;
    void setData(int costId, int needed);

private:
    void refershGoodNum(int needed);
    void ShowThing(const XCfgItem& row);

    int goodId = 0;
    Ref<Sprite> _icon;
    Ref<Label> _countLab;
    Ref<SceneObject> m_slot, _selectIcon, _moneyLock;
    XItemActionIcon _itemActionIcon;
};

} // namespace client
