// Two clocks that their owner moves on by hand.
#pragma once

#include "client/core/Prelude.h"

namespace client {

// Counts down from a term.
struct TimeCalc {
    float mTerm = 0;
    float mLeftTime = 0;
    bool mIsStart = false;
    bool mEndDel = false; // ends with the first expiry instead of beginning anew
    bool mIsInit = false;

    void BeginTimeCalc(float term, bool isDel) { *this = {term, term, true, isDel, true}; }

    // True in the step in which the time left falls below 0.
    bool CountTime(float time) {
        if (!mIsStart)
            return false;
        mLeftTime -= time;
        if (mLeftTime >= 0)
            return false;
        if (mEndDel)
            mIsStart = false;
        else
            mLeftTime = mTerm;
        return true;
    }

    // Whether a repeating countdown has begun. One that ends after its first expiry answers false even while it runs.
    bool IsStart() const { return mIsInit ? !mEndDel : mIsStart; }
    float GetLeftTime() const { return mLeftTime; }
    void CleanUp() { *this = {}; }
};

// Expires when the clock that it is given reaches a term.
struct TickTimer {
    float mTerm = 0;
    float mInterval = 0;
    bool mIsStart = false;
    bool mEndDel = false;
    bool mIsInit = false;

    void Start(float currentTick, float interval, bool isEndDel) {
        *this = {currentTick + interval, interval, true, isEndDel, true};
    }
    void Start(float nextTick) { *this = {nextTick, 0, true, true, true}; }

    bool CheckTime(float currentTick) {
        if (!mIsStart || currentTick < mTerm)
            return false;
        if (mEndDel)
            mIsStart = false;
        else
            mTerm = currentTick + mInterval;
        return true;
    }

    float GetLeftTime(float currentTick) const { return mIsStart ? mTerm - currentTick : 0; }
    // As with TimeCalc.
    bool IsStart() const { return mIsInit ? !mEndDel : mIsStart; }
    void CleanUp() { *this = {}; }
};

} // namespace client
