// The wardrobe: looks that players collect and wear instead of their gear's own.
#pragma once

#include "sandbox/systems/Session.h"

namespace client {
class XCfgItem;
}

namespace sandbox {

// Models. In the upper half of a weapon's number stands its effect.
struct Outfit {
    uint32_t body = 0, weapon = 0, secondWeapon = 0, wings = 0;
};
// As everybody sees him.
Outfit OutfitOf(const Player& player);

bool IsFashion(const client::XCfgItem& row);
// Uses up one from his bag, which gives him its look, or makes that better. He is told why not.
void TakeLook(Session& session, Item& fashion);

} // namespace sandbox
