// What the client forgets when a player leaves, told beside what is kept:
//
//     const Forgets g_offers([] { XMsgManager::SP().m_msgList.clear(); });
//
// It is asked whenever he leaves the world or the choice of characters, perhaps twice.
#pragma once

#include <array>
#include <exception>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/base/Log.h"

namespace client {

enum class Forgetting {
    // If he was in the world, while he still stands there: what plays with him, where he goes, whom he fights, and what
    // he carries.
    Stories,
    Way,
    Fight,
    Things,
    // Who is around him. He forgets no more than these when he turns back before the world.
    Entities,
    Actors,
    // What XUIManager::Reset empties, in the order that its callers know.
    ChargeActivity,
    Guide,
    Strengthen,
    Guild,
    Team,
    FuBen,
    Equip,
    DartTask,
    Treasure,
    Mount,
    // All that needs no order.
    Rest,
    End
};

class Forgets {
public:
    using Step = void (*)();

    explicit Forgets(Step forget) : Forgets(Forgetting::Rest, forget) {}
    Forgets(Forgetting order, Step forget) { Of(order).push_back(forget); }

    // What fails is logged; the others are asked all the same.
    static void All(Forgetting first, Forgetting last) {
        for (auto order = static_cast<size_t>(first); order <= static_cast<size_t>(last); ++order) {
            for (Step forget : s_steps[order])
                Run(forget);
        }
    }
    static void All(Forgetting order) { All(order, order); }

private:
    static std::vector<Step>& Of(Forgetting order) { return s_steps[static_cast<size_t>(order)]; }
    static void Run(Step forget) {
        try {
            forget();
        } catch (const std::exception& error) {
            LogException("forgetting a player", error);
        }
    }

    static inline constinit std::array<std::vector<Step>, static_cast<size_t>(Forgetting::End)> s_steps{};
};

} // namespace client
