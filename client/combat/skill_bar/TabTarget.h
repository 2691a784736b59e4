// The button that goes from enemy to enemy, the nearest first. It remembers whom it has chosen for a while.
#pragma once

#include <deque>

#include "client/core/Prelude.h"

namespace client {

class XGameObject;

class TabTarget {
public:
    void ChooseNext();

private:
    // None when all have had their turn.
    XGameObject* FirstNew(const std::vector<XGameObject*>& enemies, size_t mostRemembered);

    std::deque<uint64_t> m_chosen; // the oldest first
    double m_forgotten = 0;        // when they last were, by the game's clock
};

} // namespace client
