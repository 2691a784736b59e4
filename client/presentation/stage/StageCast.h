// The figures of the window "Stage" (content/windows/stage), where developers dress avatars and watch crowds. They
// stand where the main camera looks, and go with the window.
#pragma once

#include <memory>

#include "client/presentation/avatar/X3dAvatar.h"

namespace client {

class StageCast : public Component {
    DESCRIBED(StageCast, Component)

public:
    // Somebody new, so many units to the right of the middle and behind it.
    X3dAvatar* Enter(EBehaviourType kind, const std::string& name, float right, float behind);
    // Who is told OnDead goes by himself afterwards.
    void Leave(X3dAvatar* avatar);
    // Players who walk about, dressed in turn out of the lists; 0 sends them all home.
    void Crowd(int count, const std::vector<uint32_t>& bodies, const std::vector<uint32_t>& weapons,
               const std::vector<uint32_t>& wings);
    // A thing of the scenery between the camera and the middle; 0 takes it away.
    void Build(uint32_t thing);

    void OnFrame() override;
    void OnDisable() override;

private:
    class Figure;

    static Vector3 Middle();
    static Vector3 TowardsCamera();
    Vector3 PlaceAt(float right, float behind) const;

    std::vector<std::unique_ptr<Figure>> m_figures, m_crowd;
    Ref<SelfOwnedAsset> m_thing;
};

} // namespace client
