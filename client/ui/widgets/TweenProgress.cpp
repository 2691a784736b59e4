/*
 * Maps the share of the run to a value between from and to, and gives the bar only the fraction
 * once it reaches 1. The bar and its end handler come from init, and setDataAndPlay starts a run.
 */
#include "client/ui/widgets/TweenProgress.h"

#include <cmath>

namespace client {

void TweenProgress::init(ProgressBar* bar, Callback<void()> onFinish) {
    slider = bar;
    finishFun = std::move(onFinish);
}

void TweenProgress::setDataAndPlay(float first, float last) {
    from = first;
    to = last;
    // The time is taken over at each start, so a changed playTime counts from the next run.
    duration = playTime;
    Restart();
}

void TweenProgress::Apply(float share, bool isFinished) {
    if (slider) {
        float value = from + (to - from) * share;
        if (!std::isfinite(value)) // a level that costs nothing
            value = 0;
        // From 0.5 to 2.25, a share of 0.4 gives 1.2 and shows 0.2, and the end shows 0.25.
        slider->SetValue(value < 1 ? value : value - std::floor(value));
        if (isFinished)
            finishFun();
    }
    callBack(this, share, isFinished);
}

DESCRIBE(TweenProgress) {
    FIELD(from);
    FIELD(to);
    FIELD(playTime);
    FIELD(slider);
    FIELD(finishFun);
    FIELD(callBack);
    METHOD(init);
    METHOD(setDataAndPlay);
}

} // namespace client
