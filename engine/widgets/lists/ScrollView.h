// Scrolls what is below its panel. The panel's object moves, and its clip rectangle the opposite way, so that the
// visible area stays where it is on the screen.
#pragma once

#include <functional>

#include "engine/objects/Geometry.h"
#include "engine/objects/SceneObject.h"

namespace engine {

class Panel;
class ProgressBar;

enum class ScrollAxis { Horizontal, Vertical, Both };

class ScrollView : public Component {
    DESCRIBED(ScrollView, Component)

public:
    ScrollAxis axis = ScrollAxis::Vertical;
    // The content can't be left: it springs back, and content that fits stays at the start.
    bool restricts = true;
    bool hasInertia = true;
    // Content that fits can't be dragged at all.
    bool dragsOnlyWhenNeeded = false;
    // Where short content lies and a reset leads: (0, 1) is the top left.
    Vector2 startCorner{0, 1};
    // They show how far it is scrolled, from 0 to exactly 1, and scroll it when the player moves them. They follow the
    // content by themselves when it grows or shrinks.
    Ref<ProgressBar> horizontalBar;
    Ref<ProgressBar> verticalBar;
    // Where a few objects stand for many: the box around all of them, in the panel's space. It counts besides the
    // widgets that are there.
    std::function<Bounds()> wholeContent;
    bool measuresWidgets = true; // false: only wholeContent counts, which is fast however much there is

    CallbackList<void(ScrollView*)> onDragStart;
    CallbackList<void(ScrollView*)> onDragEnd;
    // After inertia and spring have run out.
    CallbackList<void(ScrollView*)> onStopped;

    bool MovesHorizontally() const { return axis != ScrollAxis::Vertical; }
    bool MovesVertically() const { return axis != ScrollAxis::Horizontal; }

    // Back to the start, at once.
    void ResetPosition();
    // By design pixels; right and up are positive.
    void MoveBy(const Vector3& way);
    // Back to where the content fills the view, at once.
    void PullInside();
    // So that the object stands in the middle, as far as the content reaches.
    void CenterOn(const SceneObject& object, float strength = 10);
    // From 0 at the left or top to 1 at the other end.
    Vector2 ScrolledShare() const;
    void ScrollToShare(const Vector2& share);
    void UpdateBars();
    // After the content has grown or shrunk: fills the view again and updates the bars. By itself it happens once a
    // frame.
    void FollowContent();
    void Stop();

    // Whether there is more than can be seen.
    bool NeedsScrolling() const;
    // Around all that can be scrolled, in the panel's space.
    Bounds ContentBounds() const;

    // What DragScroll hands on: the current touch pressed, dragged or released something inside.
    void Press(bool pressed);
    void Drag();
    void TurnWheel(float notches);

    void OnEnable() override;
    void OnDisable() override;

    // Once a frame, after all widgets have found their places.
    static void FollowContents();

private:
    Panel& GetPanel() const;
    // The way that brings the content back into view; zero when it is.
    Vector2 WayBack() const;
    void MoveTo(const Vector3& position);
    void SpringBack();
    bool IsSpringing() const;
    void StayNear();
    void Coast(float seconds);
    void BindBar(const Ref<ProgressBar>& bar);
    void TakeBarValue(ProgressBar* bar, float value);
    static void RunAll();

    Vector2 m_lastPoint{0}; // of the finger, in the space of the panel's parent
    Vector2 m_velocity{0};  // design pixels a second
    double m_dragTime = 0;
    bool m_isHeld = false;
    bool m_isDragging = false;
    bool m_isCoasting = false;
    bool m_wasMoving = false; // when the finger came down
    bool m_setsBars = false;
};

// Has drags and the wheel on its object scroll a view: the one given, or else the nearest above. It stands still under
// a finger that takes something along.
class DragScroll : public Component {
    DESCRIBED(DragScroll, Component)

public:
    Ref<ScrollView> view;

    void OnPress(bool pressed);
    void OnDrag();
    void OnWheel(float notches);

private:
    ScrollView* FindView() const;
};

} // namespace engine
