// What the main player has.
#pragma once

#include <memory>

#include "client/core/Question.h"
#include "client/items/XItemManager.h"

namespace client {

namespace ask {

// None before the world is made.
inline constinit Question<XItemManager*()> ownItems{"ownItems"};
// He has got so many, or lost them: shows what is new, and offers what he can use.
inline constinit Question<void(const std::shared_ptr<XUserItem>& item, bool isGain, int count)> promptItem{
    "promptItem"};

} // namespace ask

// He has nothing before the world is made.
inline XItemManager& OwnItems() {
    if (XItemManager* own = ask::ownItems())
        return *own;
    static XItemManager nothing;
    nothing.ClearAllData(); // what came too early is lost
    return nothing;
}

} // namespace client
