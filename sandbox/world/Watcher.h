// Looks at the world through one player's eyes. The world calls it at once; numbers that change come with the end of
// the step. Who overrides nothing sees nothing.
#pragma once

#include <string_view>

#include "sandbox/world/Figure.h"

namespace sandbox {

class Watcher {
public:
    virtual ~Watcher() = default;

    // The player himself comes into a place, and has lost sight of all that he saw.
    virtual void Enters(const Player& /*self*/) {}

    virtual void Appears(const Figure& /*figure*/) {}
    virtual void Disappears(const Figure& /*figure*/) {}
    virtual void Walks(const Fighter& /*fighter*/) {} // from his position to his goal
    virtual void Charges(const Fighter& /*fighter*/, float /*speed*/) {}
    virtual void Stops(const Fighter& /*fighter*/) {}
    virtual void Turns(const Fighter& /*fighter*/) {}
    virtual void IsPut(const Fighter& /*fighter*/) {} // somewhere else, without a way between
    virtual void Changes(const Fighter& /*fighter*/, uint32_t /*changes*/) {}

    virtual void Casts(const Fighter& /*fighter*/, int /*skill*/, int /*level*/, engine::Vector2 /*point*/) {}
    virtual void Swings(const Fighter& /*fighter*/) {} // a blow without a skill
    virtual void Talks(const Monster& /*monster*/) {}  // in a fight
    virtual void IsStruck(const Fighter& /*attacker*/, const Fighter& /*target*/, const Blow& /*blow*/) {}
    virtual void GetsBuff(const Fighter& /*fighter*/, int /*buff*/, double /*seconds*/) {}
    virtual void LosesBuff(const Fighter& /*fighter*/, int /*buff*/) {}
    virtual void IsClaimed(const Monster& /*boss*/, const Player* /*owner*/) {
    } // whose drops will it be? None: nobody's
    virtual void Dies(const Fighter& /*fighter*/, Handle /*murderer*/) {}

    virtual void IsTaken(const Drop& /*drop*/, const Player& /*taker*/) {}
    virtual void Gets(const Item& /*item*/, bool /*isNew*/) {} // or has more of it
    virtual void Learns(int /*skill*/) {}
    // The text stands in content/tables/Translations.tsv, too; each {} in it is filled with a value.
    virtual void IsTold(std::string_view /*text*/, std::initializer_list<std::string> /*values*/ = {}) {}
};

} // namespace sandbox
