// Hundreds of people may come into sight at once. Their models wait here, and get their first look as soon as a frame
// has time for it, the nearest first. Everything else about them is there already.
#pragma once

#include <functional>

#include "client/presentation/assets/X3dModel.h"

namespace client {

class ModelTurns {
public:
    // Until its first look has had its turn. What belongs to a body is as near as that.
    static void LetWait(X3dModel& model) { LetWait(model, model); }
    static void LetWait(X3dModel& piece, X3dModel& body);
    static bool Waits(const X3dModel& model);

    // Its look has been loaded and could be shown.
    static void StandInLine(X3dModel& model, std::function<void()> show);

private:
    static void Take();
};

} // namespace client
