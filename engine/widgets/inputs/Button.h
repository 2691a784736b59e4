// Something to tap. It shows by picture and colour whether it is pressed or disabled. Three things switch off on
// their own: this component (it only looks disabled, and listeners on its object still hear of clicks), the collider
// (no touch at all), and the object.
#pragma once

#include <optional>
#include <string>

#include "engine/objects/SceneObject.h"

namespace engine {

class Sprite;
class Widget;

class Button : public Component {
    DESCRIBED(Button, Component)

public:
    CallbackList<void(SceneObject*)> onClick;

    // What changes its look: the object's own widget unless it is set.
    Ref<Widget> target;

    // Names in the atlas of the target; an empty one leaves the picture as it is.
    const std::string& NormalPicture() const { return m_normalPicture; }
    void SetNormalPicture(const std::string& name);
    std::string pressedPicture;
    std::string disabledPicture;
    // The target is tinted with these; its own colour stays.
    Color pressedColor{0.8f, 0.8f, 0.8f, 1};
    Color disabledColor{0.5f, 0.5f, 0.5f, 1};
    float pressedScale = 1;

    void OnPress(bool pressed);
    void OnClick();
    Value ClickSound() const { return IsRunning() ? Value(0) : Value(); }
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    friend class ButtonLook;

    enum class State { Normal, Pressed, Disabled };

    void Refresh();
    void Show(State state);
    void ShowPicture();
    void ShowScale();
    Widget* FindTarget() const;

    std::string m_normalPicture;
    std::string m_ownPicture; // of the target, while another one is shown
    bool m_isPictureReplaced = false;
    State m_state = State::Normal;
    Vector3 m_scale{1}; // before the press
    bool m_isScaled = false;
};

} // namespace engine
