/*
 * Lists the enumerators of ActionIcon_Type for the engine's class descriptions, one line each; an
 * enumerator added in the header has to be added here as well, and the value 15 is named in
 * neither place.
 */
#include "client/slots/ActionIcon_Type.h"

#include "engine/objects/description/Class.h"

namespace client {

DESCRIBE_ENUM(ActionIcon_Type) {
    MEMBER(ActionIcon_ComDef);
    MEMBER(ActionIcon_Bag);
    MEMBER(ActionIcon_Equip);
    MEMBER(ActionIcon_Bank);
    MEMBER(ActionIcon_PetEquip);
    MEMBER(ActionIcon_Strengthen);
    MEMBER(ActionIcon_Trade);
    MEMBER(ActionIcon_SubSceneAwardSel);
    MEMBER(ActionIcon_Show);
    MEMBER(ActionIcon_Shop);
    MEMBER(ActionIcon_ShopBuyBack);
    MEMBER(ActionIcon_Auction);
    MEMBER(ActionIcon_Mail);
    MEMBER(ActionIcon_SWShop);
    MEMBER(ActionIcon_Sel);
    MEMBER(ActionIcon_TreasureBank);
    MEMBER(ActionIcon_LegendEquip);
    MEMBER(ActionIcon_Num);
}

} // namespace client
