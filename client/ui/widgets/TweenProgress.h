// Moves a bar through several fills, for example the experience of several levels: past 1 it begins at 0 again. A run
// that ends at exactly 1 leaves it empty, since the next level has begun.
#pragma once

#include "client/core/Prelude.h"
#include "engine/widgets/motion/Tween.h"
#include "engine/widgets/ProgressBar.h"

namespace client {

class TweenProgress : public Tween {
    DESCRIBED(TweenProgress, Tween)

public:
    float from = 0;
    float to = 1;
    float playTime = 0.4f; // seconds of a run
    Ref<ProgressBar> slider;
    Callback<void()> finishFun;                           // only with a bar
    Callback<void(TweenProgress*, float, bool)> callBack; // for each step: how far it is, and whether it ends

    void init(ProgressBar* bar, Callback<void()> onFinish);
    void setDataAndPlay(float first, float last);

protected:
    void Apply(float share, bool isFinished) override;
};

} // namespace client
