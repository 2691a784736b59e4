// The button that calls the mount into the fight, with a gauge of its strength. That grows while the player walks, and
// shrinks while he rides.
#pragma once

#include "client/core/ask/Mounts.h"
#include "client/presentation/effects/WidgetEffect.h"
#include "client/ui/XUIBase.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class MountButton final : public XUIBase {
    DESCRIBED(MountButton, XUIBase)

public:
    void OnCreate(SceneObject* root) override;
    void Hide() override;
    // In each frame.
    void Update() override;

    static bool CanRide();

    Ref<Sprite> gauge, lack, ban;
    Ref<Label> seconds;
    Ref<SceneObject> arrow;

private:
    void Step(const ask::MountPower& power);

    double m_lastStep = 0; // by the game's clock
    WidgetEffect m_full{24362};
};

} // namespace client
