/*
 * Keeps the size, pivot, depth and colours of a widget and tells its panel after a change how much
 * must be drawn anew. Size, pivot and colour make the mesh and its drawing call stale, a tint only
 * the call, and a depth makes the panel group its widgets again. FindPanel ties the widget to the
 * panel that draws it. Two lists reach across all panels: widgets whose edges follow others, which
 * FollowAllEdges moves, and widgets with a callback, which TellDrawn calls.
 */
#include "engine/widgets/Widget.h"

#include <cmath>

#include "engine/physics/BoxCollider.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetTree.h"

namespace engine {

namespace {

std::vector<Ref<Widget>> g_followers; // with edges that follow others
std::vector<Ref<Widget>> g_heard;     // with a call for when they are drawn

} // namespace

void WidgetEdge::Describe(ClassBuilder<WidgetEdge>& self) {
    FIELD(target);
    FIELD(share);
    FIELD(offset);
}
const KnownClass<WidgetEdge> g_edge("WidgetEdge");

DESCRIBE(Widget) {
    self.Field<&Widget::m_width, &Widget::SetWidth>("width");
    self.Field<&Widget::m_height, &Widget::SetHeight>("height");
    self.Field<&Widget::m_pivot, &Widget::SetPivot>("pivot");
    self.Field<&Widget::m_depth, &Widget::SetDepth>("depth");
    self.Field<&Widget::m_color, &Widget::SetColor>("color");
    PROPERTY(alpha, Alpha, SetAlpha);
    FIELD(leftEdge);
    FIELD(rightEdge);
    FIELD(bottomEdge);
    FIELD(topEdge);
    self.Field<&Widget::m_keepsColliderFitted, &Widget::SetKeepColliderFitted>("keepColliderFitted");
    METHOD(TakeOwnSize);
    METHOD(FitCollider);
    METHOD(RenderQueue);
}

void Widget::SetSize(int width, int height) {
    width = std::max(width, 0);
    height = std::max(height, 0);
    if (width == m_width && height == m_height)
        return;
    m_width = width;
    m_height = height;
    MarkChanged();
    if (m_panel)
        m_panel->MarkContentMoved();
    if (m_keepsColliderFitted)
        FitCollider();
}

void Widget::SetPivot(const Vector2& pivot) {
    if (pivot == m_pivot)
        return;
    m_pivot = pivot;
    MarkChanged();
    if (m_keepsColliderFitted)
        FitCollider();
}

void Widget::SetDepth(int depth) {
    if (depth == m_depth)
        return;
    m_depth = depth;
    MarkRegroup();
}

void Widget::SetColor(const Color& color) {
    if (color == m_color)
        return;
    bool faded = color.a != m_color.a;
    m_color = color;
    MarkChanged();
    // The opacity counts for everything below too, so those widgets must be filled anew; a change
    // of hue alone concerns only this one.
    if (faded)
        VisitWidgets(Owner(), [](Widget& below) { below.MarkChanged(); });
}

void Widget::SetTint(const Color& tint) {
    if (tint == m_tint)
        return;
    m_tint = tint;
    // The mesh holds the widget's own colour without the tint, so it can stay as it is.
    MarkCallStale();
}

Color Widget::ShownColor() const {
    return {m_color.r * m_tint.r, m_color.g * m_tint.g, m_color.b * m_tint.b, m_color.a * m_tint.a};
}

void Widget::SetAlpha(float alpha) {
    SetColor({m_color.r, m_color.g, m_color.b, alpha});
}

float Widget::FinalAlpha() const {
    return AlphaAt(&Owner());
}

void Widget::SetKeepColliderFitted(bool keep) {
    m_keepsColliderFitted = keep;
    if (keep && IsRunning())
        FitCollider();
}

void Widget::FitCollider() {
    auto* collider = Owner().GetOrAddComponent<BoxCollider>();
    Vector2 size(m_width, m_height);
    // The centre depends on the pivot: 100 by 40 pixels with the pivot at (0, 0) have it at (50,
    // 20), with the pivot in the middle at (0, 0).
    collider->SetCenter(Vector3(BottomLeft() + size / 2.0f, 0));
    collider->SetSize(Vector3(size, 0));
}

std::array<Vector3, 4> Widget::LocalCorners() const {
    Vector2 low = BottomLeft();
    Vector2 high = low + Vector2(m_width, m_height);
    // LocalBounds and EdgePoint count on this order: 2 lies across from 0, 1 above it and 3 to its
    // right.
    return {Vector3(low, 0), Vector3(low.x, high.y, 0), Vector3(high, 0), Vector3(high.x, low.y, 0)};
}

std::array<Vector3, 4> Widget::WorldCorners() const {
    std::array<Vector3, 4> corners = LocalCorners();
    for (Vector3& corner : corners)
        corner = Owner().PointToWorld(corner);
    return corners;
}

Bounds Widget::LocalBounds() const {
    std::array<Vector3, 4> corners = LocalCorners();
    return {corners[0], corners[2]};
}

int Widget::RenderQueue() const {
    if (!m_panel)
        return 0;
    int first = m_panel->FirstQueue(); // brings the calls up to date
    // The index may be read only now that the calls are up to date. With a first queue of 3000 and
    // call 2 the widget has queue 3002.
    return m_callIndex < 0 ? 0 : first + m_callIndex;
}

void Widget::SetOnDrawn(Callback<void(Widget*, int)> call) {
    m_onDrawn = std::move(call);
    // A widget stands in the list once, even when its callback is replaced. Setting none leaves
    // the entry there until TellDrawn next clears the list.
    if (m_onDrawn && std::find(g_heard.begin(), g_heard.end(), this) == g_heard.end())
        g_heard.push_back(this);
}

void Widget::TellDrawn() {
    std::erase_if(g_heard, [](const Ref<Widget>& widget) { return !widget || !widget->m_onDrawn; });
    // Goes by index, as a callback may call SetOnDrawn on another widget and so make the list
    // grow.
    for (size_t i = 0; i < g_heard.size(); ++i) {
        int queue = g_heard[i]->RenderQueue();
        if (!queue)
            continue;
        try {
            g_heard[i]->m_onDrawn(g_heard[i].Get(), queue);
        } catch (const std::exception& error) {
            LogException("a callback failed", error);
        }
    }
}

void Widget::OnEnable() {
    static uint32_t lastOrder = 0;
    // Given at the first enabling and then kept, so that hiding and showing a widget doesn't
    // change which of two equal ones is in front. Counting starts at 1, as 0 means that it has
    // none yet.
    if (!m_order)
        m_order = ++lastOrder;
    if (m_keepsColliderFitted)
        FitCollider();
    JoinFrame();
    FindPanel();
    if (HasEdges())
        FollowEdges();
}

void Widget::OnDisable() {
    if (m_panel)
        m_panel->Remove(*this);
    ReleaseMesh();
}

void Widget::FindPanel() {
    // While a window is being hidden its panel ends first; the widgets must not move to the next one for that moment.
    bool isShown = IsRunning() && Owner().IsActiveInTree();
    Panel* panel = isShown ? Panel::Of(Owner()) : nullptr;
    if (isShown)
        WatchAbove(Owner());
    // With the same panel there is nothing to remove or add, but the widget may have another place
    // in it. Without a panel before and after, this only notes the move.
    if (panel == m_panel)
        return MarkMovedInPanel();
    if (m_panel)
        m_panel->Remove(*this);
    if (panel)
        panel->Add(*this);
}

bool Widget::UpdateMesh(float) {
    if (!m_meshStale)
        return true;
    // Reset before Fill, so that a mesh that fails stays empty until the next change, instead of
    // failing and being logged again each time it is asked for.
    m_meshStale = false;
    m_mesh.clear();
    try {
        Fill(m_mesh);
    } catch (const std::exception& error) {
        m_mesh.clear();
        LogException(fmt::format("the mesh of {} on \"{}\" failed", Class().Name(), Owner().Name()), error);
    }
    return true;
}

void Widget::ReleaseMesh() {
    m_mesh = {};
    // Makes sure that the mesh is filled again when the widget is next shown.
    m_meshStale = true;
}

void Widget::MarkChanged() {
    m_meshStale = true;
    MarkCallStale();
}

void Widget::MarkCallStale() {
    if (m_panel && m_callIndex >= 0)
        m_panel->m_calls[static_cast<size_t>(m_callIndex)]->stale = true;
}

void Widget::MarkRegroup() {
    m_meshStale = true;
    if (m_panel)
        m_panel->m_regroup = true;
}

void Widget::MarkMovedInPanel() {
    m_moved = true;
    MarkCallStale();
    if (m_panel)
        m_panel->MarkContentMoved();
}

// --- Edges ---

namespace {

// Where an edge must stand, from the widget's parent; none when it follows nobody.
std::optional<Vector3> EdgePoint(const WidgetEdge& edge, const SceneObject& parent, bool horizontal) {
    if (!edge.target)
        return {};
    std::array<Vector3, 4> corners;
    // A widget goes before a panel on the same object; a target with neither counts as none.
    if (auto* widget = edge.target->GetComponent<Widget>())
        corners = widget->LocalCorners();
    else if (auto* panel = edge.target->GetComponent<Panel>())
        corners = panel->LocalCorners();
    else
        return {};
    // Runs from the bottom left to the bottom right for the left and right edges, to the top left
    // for the others. With a target 200 wide around its object, a share of 1 gives -100 + 200 =
    // 100.
    Vector3 along = corners[horizontal ? 3 : 1] - corners[0];
    // The target may stand below another parent with another scale, so the point goes through the
    // world. The offset is added afterwards and so counts in units of this widget's parent.
    Vector3 point = parent.PointToLocal(edge.target->PointToWorld(corners[0] + along * edge.share));
    (horizontal ? point.x : point.y) += edge.offset;
    // The way through the world costs the last digits; without them resting edges would never rest.
    return glm::round(point * 100.0f) / 100.0f;
}

struct Span {
    float low, high;
};

// One edge alone moves the widget, both also stretch it.
Span Follow(std::optional<Vector3> low, std::optional<Vector3> high, int axis, Span now) {
    // From 0 to 100 now, a low edge at 30 gives 30 to 130 and a high edge at 80 gives -20 to 80.
    // When both are there and cross, the length is 0 rather than negative.
    float length = now.high - now.low;
    if (low && high)
        return {(*low)[axis], std::max((*low)[axis], (*high)[axis])};
    if (low)
        return {(*low)[axis], (*low)[axis] + length};
    if (high)
        return {(*high)[axis] - length, (*high)[axis]};
    return now;
}

} // namespace

void Widget::FollowEdges() {
    if (HasEdges() && std::find(g_followers.begin(), g_followers.end(), this) == g_followers.end())
        g_followers.push_back(this);
    MoveEdges();
}

void Widget::FollowAllEdges() {
    // A widget that has lost all its targets drops out here and comes back only through
    // FollowEdges.
    std::erase_if(g_followers, [](const Ref<Widget>& widget) { return !widget || !widget->HasEdges(); });
    // One may follow another that comes later in the list; those that follow in a circle never rest.
    constexpr int mostRounds = 8;
    // Ends after the first round in which nothing moved. When A follows B and B comes later in the
    // list, the first round moves B, the second A, and the third finds both at rest.
    bool moved = true;
    for (int round = 0; moved && round < mostRounds; ++round) {
        moved = false;
        for (size_t i = 0; i < g_followers.size(); ++i)
            moved |= g_followers[i]->IsRunning() && g_followers[i]->MoveEdges();
    }
}

bool Widget::MoveEdges() {
    if (!Owner().Parent())
        return false;
    const SceneObject& parent = *Owner().Parent();
    Vector2 scale = Owner().LocalScale();
    // The new size is divided by the scale below, so a widget scaled to nothing keeps its place
    // and size.
    if (scale.x == 0 || scale.y == 0)
        return false;
    Vector3 position = Owner().LocalPosition();
    // The rectangle in units of the parent. At 50, with a width of 100, the pivot in the middle
    // and a scale of 2, it goes from -50 to 150.
    Vector2 low = Vector2(position) + BottomLeft() * scale;
    Vector2 high = low + Vector2(m_width, m_height) * scale;
    Span x = Follow(EdgePoint(leftEdge, parent, true), EdgePoint(rightEdge, parent, true), 0, {low.x, high.x});
    Span y = Follow(EdgePoint(bottomEdge, parent, false), EdgePoint(topEdge, parent, false), 1, {low.y, high.y});
    if (x.low == low.x && x.high == high.x && y.low == low.y && y.high == high.y)
        return false;
    std::pair<int, int> size(m_width, m_height);
    SetSize(ToInt(std::round((x.high - x.low) / scale.x)), ToInt(std::round((y.high - y.low) / scale.y)));
    // Must come after SetSize, as BottomLeft depends on the new size. Edges at 0 and 300 with a
    // scale of 1 and the pivot in the middle make the width 300, BottomLeft -150 and the position
    // 150.
    Vector3 place(Vector2(x.low, y.low) - BottomLeft() * scale, position.z);
    if (place != position)
        Owner().SetLocalPosition(place);
    // Only a real change counts as a move. Between edges at 0 and 100.3 the width is still rounded
    // to 100, and without this test such a widget would use up all the rounds.
    return place != position || size != std::pair(m_width, m_height);
}

// --- Bounds ---

namespace {

template <class Map>
Bounds FindBounds(const SceneObject& root, Map&& map) {
    Bounds bounds;
    root.VisitComponentsBelow(ClassOf<Widget>(), false, [&](Component& component) {
        auto& widget = static_cast<Widget&>(component);
        if (!widget.IsRunning())
            return;
        // Each corner is mapped by itself, as a turned widget can reach farthest with any of them.
        for (const Vector3& corner : widget.WorldCorners())
            bounds.Add(map(corner));
    });
    return bounds;
}

} // namespace

Bounds WidgetBounds(const SceneObject& root) {
    return FindBounds(root, [](const Vector3& point) { return point; });
}

// Maps the corners before the box is built; mapping a finished box could make it too large when
// the two objects are turned against each other.
Bounds WidgetBounds(const SceneObject& root, const SceneObject& seenFrom) {
    Matrix4 toLocal = seenFrom.WorldToLocal();
    return FindBounds(root, [&](const Vector3& point) { return Vector3(toLocal * Vector4(point, 1)); });
}

} // namespace engine
