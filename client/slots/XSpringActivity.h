// Slots and pictures that only show something, for windows that own none of it: rewards, goods, gifts.
//
//     XSpringActivity::MakeNewActionIcon(cell, itemId, 0, 0, count, 0, 0);
//
// Scripts know the festival's own functions by the same class. Their folder adds them to the description, with
// `ClassBuilder<XSpringActivity>().Function("GetBgId", …)`; what needs an instance is called on one all the same.
#pragma once

#include "client/core/Prelude.h"
#include "client/items/XUserItem.h"
#include "engine/widgets/TextureWidget.h"

namespace client {

class XSpringActivity : public Component {
    DESCRIBED(XSpringActivity, Component)

public:
    // By its number, as UITools does.
    static void SetUITexture(TextureWidget* uiTex, int textureId, bool perfect);

    // Fill a slot, which gets its widget where it has none; a tap opens the thing's tip. What the tables lack empties
    // the slot.
    static void MakeActionIcon(SceneObject* go, uint32_t itemId, int btStrong, int btFlag, int cnt);
    static void MakeNewActionIcon(SceneObject* go, uint32_t itemId, int btStrong, int btFlag, int cnt, int starlevel,
                                  int suitlevel);
    static void MakeActionIconByUserItem(SceneObject* go, const std::shared_ptr<XUserItem>& data, bool addEffect);

    // On a slot that has its widget.
    static void SetActionIconItemNum(SceneObject* go, int num);
    static void EnableActionIconEffect(SceneObject* go, uint32_t nEffID, bool isAutoDestory); // 0 hides it
};

} // namespace client
