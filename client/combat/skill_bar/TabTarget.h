// Goes from enemy to enemy, the nearest first, and remembers for a while who has had his turn.
#pragma once

#include <cstdint>
#include <deque>
#include <vector>

#include "client/core/Prelude.h"

namespace client {

class XGameObject;

class TabTarget {
public:
    // None when there is nobody but the present target.
    XGameObject* Next();

private:
    // None when all have had their turn.
    XGameObject* FirstNew(const std::vector<XGameObject*>& enemies, size_t mostRemembered);

    std::deque<uint64_t> m_chosen; // the oldest first
    double m_forgotten = 0;        // when they last were, by the game's clock
};

} // namespace client
