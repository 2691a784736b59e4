// A check box that also changes its label: text, colours and effect. Those that name the same root exclude each other.
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/animation/Animation.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

class UICheckBoxColor : public Component {
    DESCRIBED(UICheckBoxColor, Component)

public:
    Ref<Label> checkLabel;
    std::string SelectText, NormalText;
    Color SelectFontColor, NormalFontColor;
    TextEffect SelectType = TextEffect::None;
    TextEffect NormalType = TextEffect::None;
    Color SelectColor, NormalColor; // of the effects

    Ref<Sprite> checkSprite; // seen while it is checked
    Ref<Sprite> tipSprite;   // the same; the label's gradient goes with it
    Ref<Animation> checkAnimation;
    bool instantTween = false;
    bool startsChecked = true;

    Ref<SceneObject> radioButtonRoot; // above all boxes of the group
    bool optionCanBeNone = false;     // a tap on the checked box of a group unchecks it
    bool option = false;              // the parent is the root when none is set

    // Told of each change, also of the first state: the callback, then the method of that name on the receiver.
    Callback<void(bool state)> onStateChange;
    Ref<SceneObject> eventReceiver; // the own object unless it is set
    std::string functionName = "OnActivate";
    static inline Ref<UICheckBoxColor> current; // whose change is being told

    bool isChecked() const { return mChecked; }
    void SetChecked(bool value);
    // Also where a tap couldn't.
    void Set(bool state);

    void OnCreate() override;
    void OnStart() override;

private:
    void HandleClick(SceneObject*) { Turn(); }
    void Turn() {
        if (IsRunning())
            SetChecked(!mChecked);
    }
    void UncheckOthers();
    void ShowLabel(bool state);
    void ShowMarks(bool state, float seconds);
    void Tell(bool state);
    void Animate(bool state);

    bool mChecked = true;
    bool mStarted = false;
};

} // namespace client
