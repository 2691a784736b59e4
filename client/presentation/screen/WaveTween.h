// Eight things in a row hop one after the other, over and over: the children "tween/1" to "tween/8".
#pragma once

#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class WaveTween : public Component {
    DESCRIBED(WaveTween, Component)

public:
    float DelaTime = 0.2f;  // seconds from one to the next
    float Height = 7;       // in the row's own space
    float TweenTime = 0.5f; // seconds of a hop

    void OnCreate() override;
    void OnFrame() override;

private:
    std::vector<Ref<SceneObject>> GoLists;
    size_t CurIndex = 0;
    double LastTick = 0;
};

} // namespace client
