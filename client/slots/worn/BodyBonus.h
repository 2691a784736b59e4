// What the strength and the stars of all worn gear bring together, as the tips of windows tell it: the bonus that has
// been reached, what the player has, and the next one.
#pragma once

#include <string>

namespace client {

struct BodyBonus {
    std::string title, content;

    static BodyBonus OfStrength();
    static BodyBonus OfStars();
};

} // namespace client
