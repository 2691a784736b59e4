/*
 * Scrolls by moving the content's object one way and the panel's clip offset the other, so the
 * window stays in place while the content slides. Drags, the wheel, the bars and coasting all go
 * through MoveBy, which keeps the two in step and updates the bars. Press halts what moves, Drag
 * follows the finger and measures its speed, and the release either coasts frame by frame in
 * RunAll or goes to SpringBack, which ends with onStopped. Limits and shares come from comparing
 * the view with the content on one axis at a time. DragScroll passes touches on inner objects to
 * the view.
 */
#include "engine/widgets/lists/ScrollView.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/objects/Frame.h"
#include "engine/widgets/inputs/ScrollBar.h"
#include "engine/widgets/motion/Spring.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/WidgetTouches.h"

namespace engine {

namespace {

// A throw at 1000 a second falls to the slowest speed after ln(1000 / 15) / 4, about 1.05 seconds.
constexpr float coastingLoss = 4;       // how fast inertia runs out, as an exponent for each second
constexpr float outsideLoss = 25;       // the same beyond the end of the content
constexpr float slowest = 15;           // design pixels a second that still count as movement
constexpr float holdTime = 0.1f;        // a finger that rests so long before it leaves throws nothing
constexpr float farthestOutside = 0.3f; // of the view that may be empty beyond an end
constexpr float backStrength = 13;      // of the spring at the ends
constexpr float wheelStep = 60;         // design pixels for each notch
// Differences up to this count as none, so rounding to whole pixels neither asks for scrolling nor
// pulls the content.
constexpr float nearlyThere = 0.5f;

std::vector<ScrollView*> g_views; // that run
std::vector<ScrollView*> g_coasting;

} // namespace

DESCRIBE_ENUM(ScrollAxis) {
    MEMBER(Horizontal);
    MEMBER(Vertical);
    MEMBER(Both);
}

DESCRIBE(ScrollView) {
    FIELD(axis);
    FIELD(restricts);
    FIELD(hasInertia);
    FIELD(dragsOnlyWhenNeeded);
    FIELD(startCorner);
    FIELD(horizontalBar);
    FIELD(verticalBar);
    FIELD(onDragStart);
    FIELD(onDragEnd);
    FIELD(onStopped);
    METHOD(ResetPosition);
    METHOD(MoveBy);
    METHOD(PullInside);
    METHOD(CenterOn);
    METHOD(ScrolledShare);
    METHOD(ScrollToShare);
    METHOD(UpdateBars);
    METHOD(NeedsScrolling);
}

DESCRIBE(DragScroll) {
    FIELD(view);
    METHOD(OnPress);
    METHOD(OnDrag);
    METHOD(OnWheel);
}

void ScrollView::OnEnable() {
    g_views.push_back(this);
}

void ScrollView::OnDisable() {
    std::erase(g_views, this);
    // Also takes the view off the coasting list, so that RunAll doesn't go on moving it.
    Stop();
}

void ScrollView::FollowContents() {
    // A copy, since handlers that run meanwhile may enable or disable views and so change the
    // list.
    std::vector<ScrollView*> views = g_views;
    for (ScrollView* view : views) {
        Panel::ContentChange change = view->GetPanel().TakeContentChange();
        // What only moves, as a picture that beats at the end of the content, must not shake the view.
        if (change.number)
            view->FollowContent();
        else if (change.places)
            view->UpdateBars();
    }
}

void ScrollView::FollowContent() {
    if (!IsRunning())
        return;
    // While a finger, inertia or a spring moves the content, pulling it would work against them;
    // each of these sees to the ends itself.
    bool rests = !m_isHeld && !m_isCoasting && !IsSpringing();
    // Content that has become shorter than the way it was scrolled would leave the view empty.
    if (restricts && rests && GetPanel().ClipOffset() != Vector2(0))
        PullInside();
    UpdateBars();
}

Panel& ScrollView::GetPanel() const {
    return *Owner().GetOrAddComponent<Panel>();
}

Bounds ScrollView::ContentBounds() const {
    Bounds bounds = wholeContent ? wholeContent() : Bounds();
    // The given box is enough by itself unless the widgets are to be measured as well; then the
    // children are added to it.
    if (wholeContent && !measuresWidgets)
        return bounds;
    for (const SceneObject* child : Owner().Children())
        bounds.Add(WidgetBounds(*child, Owner()));
    return bounds;
}

// --- Where the content stands ---

namespace {

// One axis of the view and of the content, both in the panel's space.
struct Lengths {
    float viewLow, viewHigh, low, high;

    // Negative when the content is shorter than the view.
    float Excess() const { return (high - low) - (viewHigh - viewLow); }
    // The way that puts the content where its share lies at the low end of the view.
    float WayToShare(float share) const { return viewLow - low - Excess() * share; }
    // With a view from 0 to 100, content from 20 to 300 goes back by -20 and content from -250 to
    // 80 by 20. Content that fits goes to its start: from 0 to 40 with a start of 1 it moves by
    // 60, to the high end.
    float WayBack(float start) const {
        if (Excess() <= nearlyThere)
            return WayToShare(start);
        return low > viewLow ? viewLow - low : high < viewHigh ? viewHigh - high : 0;
    }
};

Lengths FindLengths(const Panel& panel, const Bounds& content, int axis) {
    std::array<Vector3, 4> corners = panel.LocalCorners();
    // Empty content counts as a point at the low end of the view.
    if (content.IsEmpty())
        return {corners[0][axis], corners[2][axis], corners[0][axis], corners[0][axis]};
    return {corners[0][axis], corners[2][axis], content.min[axis], content.max[axis]};
}

} // namespace

bool ScrollView::NeedsScrolling() const {
    Bounds content = ContentBounds();
    return (MovesHorizontally() && FindLengths(GetPanel(), content, 0).Excess() > nearlyThere) ||
           (MovesVertically() && FindLengths(GetPanel(), content, 1).Excess() > nearlyThere);
}

Vector2 ScrollView::WayBack() const {
    Bounds content = ContentBounds();
    Vector2 way(0, 0);
    // Content without a box has no ends, so it may scroll on in both directions.
    if (content.IsEmpty())
        return way;
    if (MovesHorizontally())
        way.x = FindLengths(GetPanel(), content, 0).WayBack(startCorner.x);
    if (MovesVertically())
        way.y = FindLengths(GetPanel(), content, 1).WayBack(startCorner.y);
    // The lengths are in the object's own space, but its position is in that of its parent, hence
    // the scale.
    return way * Vector2(Owner().LocalScale());
}

Vector2 ScrollView::ScrolledShare() const {
    Bounds content = ContentBounds();
    auto share = [&](int axis) {
        Lengths lengths = FindLengths(GetPanel(), content, axis);
        if (lengths.Excess() <= nearlyThere)
            return 0.0f;
        // Horizontally the share counts from the left, vertically from the top. Content from -200
        // to 200 in a view from 0 to 100 has 100 of its excess of 300 above the view, a share of a
        // third.
        float done = axis == 0 ? lengths.viewLow - lengths.low : lengths.high - lengths.viewHigh;
        if (done >= lengths.Excess() - nearlyThere)
            return 1.0f;
        return done <= nearlyThere ? 0.0f : done / lengths.Excess();
    };
    return {share(0), share(1)};
}

void ScrollView::ScrollToShare(const Vector2& share) {
    Stop();
    Bounds content = ContentBounds();
    // With nothing to measure, undoing the whole clip offset leads back to the unscrolled place.
    if (content.IsEmpty())
        return MoveBy(Vector3(GetPanel().ClipOffset() * Vector2(Owner().LocalScale()), 0));
    Vector2 way(0, 0);
    if (MovesHorizontally())
        way.x = FindLengths(GetPanel(), content, 0).WayToShare(share.x);
    // The share counts from the top but WayToShare from the low end, so it is turned round;
    // ResetPosition turns its corner beforehand to make up for this.
    if (MovesVertically())
        way.y = FindLengths(GetPanel(), content, 1).WayToShare(1 - share.y);
    MoveTo(Owner().LocalPosition() + Vector3(way * Vector2(Owner().LocalScale()), 0));
}

void ScrollView::ResetPosition() {
    ScrollToShare({startCorner.x, 1 - startCorner.y});
}

void ScrollView::CenterOn(const SceneObject& object, float strength) {
    Stop();
    Bounds content = ContentBounds();
    Vector3 place = Owner().PointToLocal(object.Position());
    Vector3 target = Owner().LocalPosition();
    for (int axis : {0, 1}) {
        if (axis == 0 ? !MovesHorizontally() : !MovesVertically())
            continue;
        Lengths lengths = FindLengths(GetPanel(), content, axis);
        float way = (lengths.viewLow + lengths.viewHigh) / 2 - place[axis];
        if (restricts) {
            // The limits are checked as if the content had already moved, and the correction is
            // added, so an object near an end comes only as close to the middle as the end allows.
            Lengths moved{lengths.viewLow, lengths.viewHigh, lengths.low + way, lengths.high + way};
            way += moved.WayBack(startCorner[axis]);
        }
        target[axis] += way * Owner().LocalScale()[axis];
    }
    if (strength > 0)
        Spring::Begin(Owner(), target, strength);
    else
        MoveTo(target);
}

void ScrollView::PullInside() {
    if (Vector2 way = WayBack(); glm::length(way) > nearlyThere)
        MoveTo(Owner().LocalPosition() + Vector3(way, 0));
}

// Whole pixels keep texts sharp.
void ScrollView::MoveTo(const Vector3& position) {
    // Rounds the target and not the way, or a fraction in the present position would remain.
    MoveBy(glm::round(position) - Owner().LocalPosition());
}

void ScrollView::MoveBy(const Vector3& way) {
    Panel& panel = GetPanel();
    Owner().SetLocalPosition(Owner().LocalPosition() + way);
    // The clip offset is in the object's own units, so the way is divided by the scale; the lower
    // bound keeps a scale of 0 from dividing by zero.
    Vector2 scale = glm::max(glm::abs(Vector2(Owner().LocalScale())), Vector2(1e-6f));
    panel.SetClipOffset(panel.ClipOffset() - Vector2(way) / scale);
    UpdateBars();
}

// --- Bars ---

void ScrollView::UpdateBars() {
    if (!horizontalBar && !verticalBar)
        return;
    BindBar(horizontalBar);
    BindBar(verticalBar);
    Bounds content = ContentBounds();
    Vector2 share = ScrolledShare();
    // Setting a bar's value can come back through TakeBarValue, which would scroll again; the flag
    // stops that. The former value is restored at the end, so a nested call doesn't clear it for
    // the outer one.
    bool before = std::exchange(m_setsBars, true);
    auto show = [&](const Ref<ProgressBar>& bar, int axis) {
        if (!bar)
            return;
        if (ScrollBar* scrollBar = RefCast<ScrollBar>(bar).Get()) {
            Lengths lengths = FindLengths(GetPanel(), content, axis);
            // A view of 100 over content of 400 gives a bar size of 0.25.
            scrollBar->SetBarSize((lengths.viewHigh - lengths.viewLow) / std::max(lengths.high - lengths.low, 1.0f));
        }
        bar->SetValue(share[axis]);
    };
    show(horizontalBar, 0);
    show(verticalBar, 1);
    m_setsBars = before;
}

void ScrollView::BindBar(const Ref<ProgressBar>& bar) {
    if (bar)
        bar->onChange.AddOnce({this, &ScrollView::TakeBarValue});
}

void ScrollView::TakeBarValue(ProgressBar* bar, float value) {
    if (m_setsBars)
        return;
    Vector2 share = ScrolledShare();
    // The other axis keeps the share it has now.
    share[verticalBar == bar ? 1 : 0] = value;
    ScrollToShare(share);
}

// --- Fingers ---

namespace {

Vector2 FingerPoint(const SceneObject& view) {
    const WidgetTouch* touch = WidgetTouches::Current();
    Vector3 point = touch ? touch->worldPoint : Vector3(0);
    // Measured in the parent's space, because the view's own space moves along with the content
    // and would swallow part of the finger's way.
    return view.Parent() ? view.Parent()->PointToLocal(point) : point;
}

} // namespace

void ScrollView::Press(bool pressed) {
    if (!IsRunning())
        return;
    if (pressed) {
        // Must be read before Stop, which clears both.
        m_wasMoving = m_isCoasting || IsSpringing();
        Stop();
        m_isHeld = true;
        m_lastPoint = FingerPoint(Owner());
        return;
    }
    m_isHeld = false;
    // Without a drag since the press this was a tap, and neither onDragEnd nor inertia follows.
    if (!std::exchange(m_isDragging, false)) {
        // A tap only halts it where it is, unless that is beyond an end.
        if (m_wasMoving)
            SpringBack();
        return;
    }
    onDragEnd(this);
    // Whoever heard it may have hidden the view or sent it elsewhere.
    if (!IsRunning() || IsSpringing())
        return;
    // m_dragTime is the time of the last movement, so this is how long the finger lay still before
    // it left.
    bool rested = Frame::RealTime() - m_dragTime > holdTime;
    if (!hasInertia || rested || glm::length(m_velocity) < slowest)
        return SpringBack();
    // Made once, at the first throw, and shared by all views.
    static const JoinsFrame joined(Stage::Springs, RunAll);
    m_isCoasting = true;
    g_coasting.push_back(this);
}

void ScrollView::Drag() {
    if (!IsRunning() || (dragsOnlyWhenNeeded && !NeedsScrolling()))
        return;
    Vector2 point = FingerPoint(Owner());
    Vector2 way = point - std::exchange(m_lastPoint, point);
    // Only the first call of a drag enters here. With a drag limit of 5 and a whole movement of
    // 20, three quarters of the way count.
    if (!std::exchange(m_isDragging, true)) {
        // What the finger may move before it drags is left out, or the content would jump.
        way *= std::max(0.0f, 1 - WidgetTouches::DragLimit() / glm::length(WidgetTouches::Current()->wholeMovement));
        m_velocity = Vector2(0);
        // The first movement has none before it to measure from, so it is taken to have lasted one
        // frame.
        m_dragTime = Frame::RealTime() - Frame::RealDelta();
        onDragStart(this);
    }
    if (!MovesHorizontally())
        way.x = 0;
    if (!MovesVertically())
        way.y = 0;
    // Beyond its ends the content follows half as far.
    if (Vector2 back = restricts ? WayBack() : Vector2(0); back != Vector2(0))
        way *= 0.5f;
    // At least a millisecond, since two movements at the same time would divide by zero.
    double seconds = std::max(Frame::RealTime() - std::exchange(m_dragTime, Frame::RealTime()), 0.001);
    // The mean of old and new evens out jerks: a first movement at 600 a second gives 300, a
    // second one 450.
    m_velocity = (m_velocity + way / static_cast<float>(seconds)) / 2.0f;
    MoveBy(Vector3(way, 0));
    StayNear();
}

void ScrollView::TurnWheel(float notches) {
    if (!IsRunning() || !NeedsScrolling())
        return;
    Stop();
    // May go beyond an end; SpringBack then brings the content back.
    MoveBy(MovesVertically() ? Vector3(0, -notches * wheelStep, 0) : Vector3(notches * wheelStep, 0, 0));
    SpringBack();
}

bool ScrollView::IsSpringing() const {
    auto* spring = GetComponent<Spring>();
    return spring && spring->IsEnabled();
}

// Ends every kind of movement where it stands and doesn't call onStopped; the callers decide what
// follows.
void ScrollView::Stop() {
    m_velocity = Vector2(0);
    m_isHeld = false;
    m_isCoasting = false;
    m_isDragging = false;
    std::erase(g_coasting, this);
    if (auto* spring = GetComponent<Spring>())
        spring->SetEnabled(false);
}

void ScrollView::RunAll() {
    // A copy, because Coast takes a view off the list when it ends.
    std::vector<ScrollView*> views = g_coasting;
    for (ScrollView* view : views) {
        // A handler called for an earlier view may have stopped this one since the copy was made.
        if (view->m_isCoasting)
            view->Coast(static_cast<float>(Frame::RealDelta()));
    }
}

void ScrollView::Coast(float seconds) {
    bool outside = restricts && WayBack() != Vector2(0);
    MoveBy(Vector3(m_velocity * seconds, 0));
    StayNear();
    // The exponent grows with the time passed, so the speed runs out equally fast at any frame
    // rate.
    m_velocity *= std::exp(-(outside ? outsideLoss : coastingLoss) * seconds);
    if (glm::length(m_velocity) >= slowest)
        return;
    Stop();
    SpringBack();
}

// However hard it is thrown, the content never leaves the view.
void ScrollView::StayNear() {
    if (!restricts)
        return;
    std::array<Vector3, 4> corners = GetPanel().LocalCorners();
    Vector2 limit = Vector2(corners[2] - corners[0]) * Vector2(Owner().LocalScale()) * farthestOutside;
    Vector2 back = WayBack();
    // With a view of 500 the limit is 150; content that is 200 beyond its end is moved back by 50.
    Vector2 excess = back - glm::clamp(back, -limit, limit);
    if (excess != Vector2(0))
        MoveBy(Vector3(excess, 0));
}

void ScrollView::SpringBack() {
    Vector3 target = glm::round(Owner().LocalPosition());
    if (restricts)
        target = glm::round(Owner().LocalPosition() + Vector3(WayBack(), 0));
    // Less than a pixel isn't worth a spring: the content is set there and onStopped comes at
    // once, not when a spring finishes.
    if (glm::distance(target, Owner().LocalPosition()) < 1) {
        MoveTo(target);
        return onStopped(this);
    }
    Spring::Begin(Owner(), target, backStrength)->onFinished.Add(Callback<void(Spring*)>(this, [this](Spring*) {
        onStopped(this);
    }));
}

// --- Drags from inside ---

ScrollView* DragScroll::FindView() const {
    // A view that was set goes before the one found above.
    return view ? view.Get() : Owner().GetComponentAbove<ScrollView>();
}

void DragScroll::OnPress(bool pressed) {
    ScrollView* found = FindView();
    if (found && IsRunning())
        found->Press(pressed);
}

void DragScroll::OnDrag() {
    ScrollView* found = FindView();
    // Movement of a touch marked isCarry doesn't scroll, though its press and release still reach
    // the view.
    if (found && IsRunning() && !WidgetTouches::Current()->isCarry)
        found->Drag();
}

void DragScroll::OnWheel(float notches) {
    ScrollView* found = FindView();
    if (found && IsRunning())
        found->TurnWheel(notches);
}

} // namespace engine
