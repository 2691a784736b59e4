// Windows that overlap: all that are shown stand on one stack, and the last one is in front.
#pragma once

#include <vector>

#include "client/ui/XUIBaseLogic.h"
#include "engine/physics/Collider.h"

namespace client {

class XDefaultFrame : public XUIBaseLogic {
    DESCRIBED(XDefaultFrame, XUIBaseLogic)

public:
    static constexpr float s_fFrontZ = -200; // of the lowest frame
    static constexpr float s_fDeltaZ = -150; // to the next one

    Ref<SceneObject> ButtonExit;
    std::vector<Ref<Collider>> TabCollider; // each gets an XTabFrame that names this frame
    Callback<void(const Vector3&)> afterReposition;

    bool Init() override;
    void Show() override;
    void Hide() override;
    virtual void Close() {}

    void Exit(SceneObject* go) { Close(); }
    void Top();
    void EscFrameList();
    void Front() { MoveBy(-s_fDeltaZ); }
    void Back() { MoveBy(s_fDeltaZ); }
    static void CloseTopFrame();

    void OnDestroy() override;

private:
    void MoveBy(float z);

    static inline std::vector<Ref<XDefaultFrame>> s_frameList; // from the back to the front
};

// Stands on what brings a frame to the front.
class XTabFrame : public Component {
    DESCRIBED(XTabFrame, Component)

public:
    Ref<XDefaultFrame> TgtFrame;
};

// Calls back when its object goes.
class XDestoryCallBack : public Component {
    DESCRIBED(XDestoryCallBack, Component)

public:
    Callback<void()> OnDestoryCallBack;

    void OnDestory() { OnDestoryCallBack(); }
    void OnDestroy() override { OnDestory(); }
};

} // namespace client
