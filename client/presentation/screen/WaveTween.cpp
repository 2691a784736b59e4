#include "client/presentation/screen/WaveTween.h"

#include "engine/objects/Frame.h"
#include "engine/widgets/motion/Tweens.h"

namespace client {

namespace {

constexpr int count = 8;

} // namespace

void WaveTween::OnCreate() {
    for (int i = 1; i <= count; ++i)
        GoLists.push_back(Owner().Find("tween/" + std::to_string(i)));
}

void WaveTween::OnFrame() {
    if (Frame::Time() - LastTick <= DelaTime)
        return;
    LastTick = Frame::Time();
    SceneObject* next = GoLists[CurIndex].Get();
    CurIndex = (CurIndex + 1) % GoLists.size();
    const auto* running = next ? next->GetComponent<PathTween>() : nullptr;
    if (!next || (running && running->IsRunning()))
        return; // in the air it doesn't stand where it belongs
    Vector3 place = next->LocalPosition();
    PathTween::Begin(*next, TweenTime, {place, place + Vector3(0, Height, 0), place});
}

DESCRIBE(WaveTween) {
    FIELD(DelaTime);
    FIELD(Height);
    FIELD(TweenTime);
}

} // namespace client
