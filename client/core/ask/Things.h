// Things that players carry and wear, for whoever stands too low to know XUserItem.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/core/Question.h"
#include "engine/objects/SceneObject.h"

namespace client::ask {

struct ItemFacts {
    int id = 0;
    bool isWardrobe = false;
    bool isEquipment = false;
};
inline constinit Question<ItemFacts(const Value& item)> itemFacts{"itemFacts"};
inline constinit Question<Value(int itemId)> makeItem{"makeItem"};
// None for an empty place.
inline constinit Question<Value(int box, int slot)> itemInBox{"itemInBox"};
// What the player wears in that place, if his class can wear the thing.
inline constinit Question<Value(const Value& item)> wornInstead{"wornInstead"};
// How often a piece was put on; none when that list of the wardrobe lacks it.
inline constinit Question<std::optional<int>(int list, int itemId)> wardrobeCount{"wardrobeCount"};

// --- The bag ---
inline constinit Question<int(uint32_t itemId)> itemCountInBag{"itemCountInBag"};
// One from the bag. False when the player may not.
inline constinit Question<bool(uint32_t itemId)> useItem{"useItem"};
// He has got so many of an item at once: shows it.
inline constinit Question<void(int item, int count)> promptGain{"promptGain"};
// Where its button is seen, in the world of the widgets; none when it isn't.
inline constinit Question<std::optional<Vector3>()> bagButtonPlace{"bagButtonPlace"};
inline constinit Question<void(int page)> setCharacterPage{"setCharacterPage"};
// False while the character window shows a page that isn't about the player's things.
inline constinit Question<bool()> isAtBagPage{"isAtBagPage", [] { return true; }};

// --- Slots ---
// Makes an item slot of the object.
inline constinit Question<void(SceneObject* object, const Value& item)> showItem{"showItem"};
// Fills the pop-up on an object with things to choose from, for that slot.
inline constinit Question<void(SceneObject* popup, const std::vector<int>& items, SceneObject* slot)> chooseItem{
    "chooseItem"};

} // namespace client::ask
