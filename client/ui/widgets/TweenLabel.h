// One line of a message list: it rises into its place, is pushed up by the messages after it, fades and is free again.
// Whoever keeps the list takes a free line for each message and pushes the others.
#pragma once

#include "client/script/LLuaBehaviourBase.h"
#include "engine/widgets/text/Label.h"

namespace client {

class TweenLabel : public LLuaBehaviourBase {
    DESCRIBED(TweenLabel, LLuaBehaviourBase)

public:
    Ref<engine::Label> Label;
    Vector3 OriPos{0};               // where a message begins, in the parent's space
    float PosTime = 0.1f;            // seconds that it rises
    float DeltaAlphaAnimTime = 1.5f; // seconds until it fades
    float AlphaTime = 0.5f;          // seconds that it fades
    float DeltaPos = 11;             // pixels between two lines
    int32_t ReserveSize = 3;         // it disappears with that many pushes

    float LastTick = 0;     // game time at which it was last reset
    int32_t TweenCount = 0; // pushes since the message began
    bool Tweening = false;  // in use

    bool CanUse() const { return !Tweening; }
    void ResetData();

    // Begins a new message.
    void TweenPos();
    // The same, always in 0.1 s, and it fades 3 s from now.
    void TweenPos1();
    // Pushes the line up: at once, or in 0.3 s and with 3 s more until it fades.
    void Tween();
    void Tween1();
    void DeltaAlphaAnim();

    void OnFrame() override {} // scripts are not called each frame

private:
    Vector3 LineStep() const;
    void Begin();
    void FadeAfter(float seconds);
    void CountPush();
    void Free();
};

} // namespace client
