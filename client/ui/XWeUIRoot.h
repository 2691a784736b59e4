// Stands on the root of all windows and knows what they hang on: the sides and corners of the screen, its middle, and a
// place of their own. When a scene is about to change, what hangs at the sides slides out, and in again afterwards.
#pragma once

#include <array>

#include "client/core/XEventManager.h"
#include "client/ui/Window.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/Panel.h"

namespace client {

class XWeUIRoot : public Component {
    DESCRIBED(XWeUIRoot, Component)

public:
    // By EUIAnchor; the tree may lack some.
    std::array<Ref<SceneObject>, static_cast<size_t>(EUIAnchor::eCount)> UIAnchors;
    Ref<engine::Panel> SquarePanel; // holds all that hangs at sides and corners
    Ref<SceneObject> hudRoot;       // of the boards over heads

    // The root that runs; none before.
    static XWeUIRoot* Current();
    static SceneObject* Anchor(EUIAnchor anchor);

    // While a story plays, nothing hangs at the sides.
    void ShowSquarePanel() { SetSquarePanelActive(true); }
    void HideSquarePanel() { SetSquarePanelActive(false); }

    // On a screen with a notch, what hangs left and right moves inwards, and black bars cover the rest.
    static void ResetAnchorResolution();

    void OnStart() override;

private:
    void SetSquarePanelActive(bool isActive);
    void TweenPlayForward(int evt, Arguments args);
    void TweenPlayRevers(int evt, Arguments args);
    void IsPlayForward(int evt, Arguments args);
    static bool Slide(SceneObject* anchor, bool isForward);
    void LeaveNotch();
};

} // namespace client
