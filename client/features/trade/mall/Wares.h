// What all windows that sell something tell in the same way: names, prices, and what the player has of their money.
#pragma once

#include <cstdint>
#include <string>

#include "client/core/Prelude.h"
#include "client/slots/ShowSlots.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgItem.h"

namespace client::wares {

// Of a money by eMoneyType; 0 of an unknown one.
uint64_t OwnMoney(int money);
// Its sign, and the mark of what can't be traded. An unknown money leaves them as they are.
void ShowMoney(int money, Sprite* icon, SceneObject* boundMark);

// The slot that stands around the object's child "imageSprite".
void MakeSlot(XItemActionIcon& slot, SceneObject& object);

} // namespace client::wares
