/*
 * Spreads the first looks of many models over several frames. LetWait enters a model, StandInLine
 * later adds the function that shows it, and Take runs these functions in its stage of the frame,
 * the nearest to the player first, until its few milliseconds are spent.
 */
#include "client/presentation/assets/ModelTurns.h"

#include <algorithm>

#include "client/core/ask/OwnCharacter.h"
#include "client/toolbox/XUtil.h"
#include "engine/base/Clock.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

struct Waiting {
    Ref<X3dModel> model, body;
    std::function<void()> show; // none yet while its look is loading
    float distance = 0;
};
std::vector<Waiting> g_waiting;

} // namespace

void ModelTurns::LetWait(X3dModel& piece, X3dModel& body) {
    static const JoinsFrame joined(Stage::Steps, Take);
    g_waiting.push_back({&piece, &body, nullptr});
}

bool ModelTurns::Waits(const X3dModel& model) {
    return std::ranges::find(g_waiting, &model, [](const Waiting& one) { return one.model.Get(); }) != g_waiting.end();
}

void ModelTurns::StandInLine(X3dModel& model, std::function<void()> show) {
    // The model must be waiting, which X3dModel asks with Waits beforehand: the entry found is
    // used without a check for the end of the list.
    std::ranges::find(g_waiting, &model, [](const Waiting& one) { return one.model.Get(); })->show = std::move(show);
}

void ModelTurns::Take() {
    constexpr double mostSeconds = 0.003;
    if (g_waiting.empty())
        return;
    double end = Clock::Seconds() + mostSeconds;
    std::erase_if(g_waiting, [](const Waiting& one) { return !one.model || one.model->HasEnded(); });
    if (std::optional<ask::MainPlayer> player = ask::mainPlayer()) {
        for (Waiting& one : g_waiting)
            one.distance = one.body ? XUtil::CalcDistanceSQR(player->position, one.body->Position()) : 0;
        // Equal distances keep their order, so of two pieces of one body the earlier stays first.
        std::ranges::stable_sort(g_waiting, {}, &Waiting::distance);
    }
    while (Clock::Seconds() < end) {
        auto next = std::ranges::find_if(g_waiting, [](const Waiting& one) { return one.show != nullptr; });
        if (next == g_waiting.end())
            return;
        // Taken out before the call, since new entries would make `next` invalid. The model also
        // no longer counts as waiting then, so the load that `show` starts goes through to an
        // instance.
        Waiting served = std::move(*next);
        g_waiting.erase(next);                         // it may bring others along
        if (served.model && !served.model->HasEnded()) // one before may have ended it
            served.show();
    }
}

} // namespace client
