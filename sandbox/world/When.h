// Where game systems take part in the world, each from its own file in sandbox/systems:
//
//     const Joins g_hunger(when::step, [](World& world) { … });          // 20 times a second
//     const Joins g_gear(when::strong, [](const Player& player, Bonuses& bonuses) { … });
#pragma once

#include <cstdint>
#include <exception>
#include <vector>

#include "engine/base/Log.h"

namespace sandbox {

class Bonuses;
class GameServer;
class World;
struct Monster;
struct Player;

template <class... Arguments>
class Moment {
public:
    using Function = void (*)(Arguments...);

    constexpr Moment() = default;
    void Add(Function function) { m_functions.push_back(function); }
    // One that fails keeps none of the others from it.
    void operator()(Arguments... arguments) const {
        for (Function function : m_functions) {
            try {
                function(arguments...);
            } catch (const std::exception& error) {
                engine::LogException("a moment of the world", error);
            }
        }
    }

private:
    std::vector<Function> m_functions;
};

struct Joins {
    template <class... Arguments>
    Joins(Moment<Arguments...>& moment, typename Moment<Arguments...>::Function function) {
        moment.Add(function);
    }
};

namespace when {

// After everybody has moved.
inline constinit Moment<World&> step;
// A player's strength is counted anew; World::Recount asks for that.
inline constinit Moment<const Player&, Bonuses&> strong;
// A monster has fallen, and what it drops lies there. The player struck it first.
inline constinit Moment<World&, Player&, const Monster&> killed;
// A player has fallen to another one, who comes first.
inline constinit Moment<World&, Player&, const Player&> beaten;
// A player who had fallen has got up.
inline constinit Moment<World&, Player&> revived;
// A player came into a place, for the first time or through a gate.
inline constinit Moment<World&, Player&> entered;
// Somebody whom a client plays came into the world, once he stands in his place. His client still loads, so he sees no
// tip that he is sent now.
inline constinit Moment<World&, Player&> joined;
// Somebody's client is back after its line broke, and sees the world anew. Whatever else may have changed meanwhile,
// and clients ask for only when they come into the world, is told again.
inline constinit Moment<World&, Player&> returned;
// Somebody leaves the world, and is still there.
inline constinit Moment<World&, Player&> left;
// A client plays him from now on, or none does any more: he came or left, or his line broke or was mended. His number,
// and whether it does.
inline constinit Moment<GameServer&, uint32_t, bool> cameOrWent;

} // namespace when

} // namespace sandbox
