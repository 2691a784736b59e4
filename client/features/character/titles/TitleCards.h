// The things in the player's bag that grant a title to whoever uses them, as they are now.
#pragma once

#include <memory>
#include <vector>

#include "client/items/XUserItem.h"

namespace client {

class TitleCards {
public:
    TitleCards();

    // The first one for that title; null when he has none.
    std::shared_ptr<XUserItem> Find(int titleId) const;
    // There is one for a title of this game.
    bool HasAny() const { return !m_cards.empty(); }

private:
    struct Card {
        int title;
        std::shared_ptr<XUserItem> item;
    };
    std::vector<Card> m_cards; // in the order of the bag
};

} // namespace client
