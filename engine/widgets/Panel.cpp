/*
 * Gathers the widgets of each panel into drawing calls and settles how panels lie over one
 * another. In a frame, UpdateAll has the running panels find their visible area, cull, regroup and
 * refill what is stale; then it numbers the queues across panels, and Show hands the result to the
 * batches. That order matters, because Show reads the queue, the area and the batches made before
 * it. Changes in between mostly raise flags such as s_ranksStale, m_regroup and a call's stale,
 * and the work is done when its result is next needed.
 */
#include "engine/widgets/Panel.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/graphics/Display.h"
#include "engine/widgets/text/GlyphTexture.h"
#include "engine/widgets/UICamera.h"
#include "engine/widgets/WidgetTree.h"

namespace engine {

namespace {

// Panels without a starting queue of their own are numbered from here.
constexpr int firstAutomaticQueue = 3000;

// All that run. The order is put right when queues are numbered.
std::vector<Panel*> g_panels;
int g_filledCalls = 0;

// Neither turned nor mirrored in the plane. Only then can the two axes be rounded to pixels
// independently.
bool IsAlongAxes(const Matrix4& matrix) {
    return std::abs(matrix[0].y) < 1e-6f && std::abs(matrix[1].x) < 1e-6f && matrix[0].x > 0 && matrix[1].y > 0;
}

ClipRectangle Intersect(const ClipRectangle& a, const ClipRectangle& b) {
    Vector2 low = glm::max(a.center - a.size / 2.0f, b.center - b.size / 2.0f);
    // Held to at least the low corner, so rectangles that don't meet give size 0 instead of a
    // negative one: 0 to 10 and 20 to 30 give 20 to 20.
    Vector2 high = glm::max(low, glm::min(a.center + a.size / 2.0f, b.center + b.size / 2.0f));
    return {(low + high) / 2.0f, high - low, glm::max(a.softness, b.softness)};
}

// A clip rectangle as another object sees it; turned ones become the box around them.
ClipRectangle MoveClip(const ClipRectangle& clip, const SceneObject& from, const SceneObject& to) {
    Matrix4 matrix = to.WorldToLocal() * from.LocalToWorld();
    Bounds bounds = Bounds::Around(Vector3(clip.center, 0), Vector3(clip.size, 0)).Transformed(matrix);
    // The lengths of the two axes are their scales, which the softness has to follow.
    Vector2 scale(glm::length(Vector3(matrix[0])), glm::length(Vector3(matrix[1])));
    return {Vector2(bounds.Center()), Vector2(bounds.Size()), clip.softness * scale};
}

} // namespace

DESCRIBE(Panel) {
    self.Field<&Panel::m_sortingOrder, &Panel::SetSortingOrder>("sortingOrder");
    self.Field<&Panel::m_usesSortingOrder, &Panel::SetUseSortingOrder>("useSortingOrder");
    self.Field<&Panel::m_isBlock, &Panel::SetBlock>("block");
    self.Field<&Panel::m_depth, &Panel::SetDepth>("depth");
    self.Field<&Panel::m_startingQueue, &Panel::SetStartingQueue>("startingQueue");
    self.Field<&Panel::m_alpha, &Panel::SetAlpha>("alpha");
    self.Field<&Panel::m_clips, &Panel::SetClips>("clips");
    self.Field<&Panel::m_clipCenter>("clipCenter");
    self.Field<&Panel::m_clipSize>("clipSize");
    self.Field<&Panel::m_clipSoftness>("clipSoftness");
    self.Field<&Panel::m_clipOffset, &Panel::SetClipOffset>("clipOffset");
    FIELD(onClipMove);
    METHOD(BringToFront);
    METHOD(DrawCallCount);
}

void Panel::SetSortingOrder(int order) {
    m_sortingOrder = order;
    // Giving an order also switches its use on.
    SetUseSortingOrder(true);
}

void Panel::SetUseSortingOrder(bool use) {
    m_usesSortingOrder = use;
    s_ranksStale = true;
}

void Panel::SetDepth(int depth) {
    m_depth = depth;
    s_ranksStale = true;
}

void Panel::SetBlock(bool isBlock) {
    m_isBlock = isBlock;
    s_ranksStale = true;
}

void Panel::SetClipRectangle(const Vector2& center, const Vector2& size) {
    m_clips = true;
    m_clipCenter = center;
    m_clipSize = size;
}

void Panel::SetClipOffset(const Vector2& offset) {
    // Listeners hear of real changes only.
    if (offset == m_clipOffset)
        return;
    m_clipOffset = offset;
    onClipMove(this);
}

// The panel's own clip cut with what the panel above lets through, and so on upwards, in this
// panel's coordinates. None means that nothing limits it.
std::optional<ClipRectangle> Panel::VisibleArea() const {
    std::optional<ClipRectangle> area;
    if (m_clips)
        area = {m_clipCenter + m_clipOffset, m_clipSize, m_clipSoftness};
    const SceneObject* parent = Owner().Parent();
    Panel* above = parent ? Of(*parent) : nullptr;
    if (std::optional<ClipRectangle> around = above ? above->VisibleArea() : std::nullopt) {
        ClipRectangle seen = MoveClip(*around, above->Owner(), Owner());
        area = area ? Intersect(*area, seen) : seen;
    }
    return area;
}

bool Panel::IsVisibleAt(const Vector3& worldPoint) const {
    std::optional<ClipRectangle> area = VisibleArea();
    if (!area)
        return true;
    // The edge itself still counts as visible, and softness plays no part.
    Vector2 distance = glm::abs(Vector2(Owner().PointToLocal(worldPoint)) - area->center);
    return distance.x <= area->size.x / 2 && distance.y <= area->size.y / 2;
}

std::array<Vector3, 4> Panel::LocalCorners() const {
    // The corners go clockwise from the low left one. A panel that doesn't clip takes the whole
    // view of its layer's camera instead, brought into its own coordinates.
    Vector2 low = m_clipCenter + m_clipOffset - m_clipSize / 2.0f;
    Vector2 high = low + m_clipSize;
    if (!m_clips) {
        Vector2 half = UICamera::HalfView(Owner().Layer());
        low = Owner().PointToLocal(Vector3(-half, 0));
        high = Owner().PointToLocal(Vector3(half, 0));
    }
    return {Vector3(low, 0), Vector3(low.x, high.y, 0), Vector3(high, 0), Vector3(high.x, low.y, 0)};
}

std::array<Vector3, 4> Panel::WorldCorners() const {
    std::array<Vector3, 4> corners = LocalCorners();
    for (Vector3& corner : corners)
        corner = Owner().PointToWorld(corner);
    return corners;
}

// The nearest running panel, the object's own included. The walk goes on to the root after it is
// found, because a destroyed object anywhere above means none.
Panel* Panel::Of(const SceneObject& object) {
    Panel* found = nullptr;
    for (const SceneObject* above = &object; above; above = above->Parent()) {
        if (above->IsDestroyed())
            return nullptr;
        Panel* panel = found ? nullptr : above->GetComponent<Panel>();
        if (panel && panel->IsRunning())
            found = panel;
    }
    return found;
}

bool Panel::IsBehind(const Panel& a, const Panel& b) {
    RankAll();
    return a.m_rank < b.m_rank;
}

// Finds the block that the panel belongs to and puts the block's values before the panel's own, so
// that a block stays together. A panel of depth 2 in a block of depth 5 lies over the block's
// ground and under a block of depth 6 when the sorting orders are equal.
Panel::Rank Panel::FindRank() const {
    const Panel* block = this;
    for (const SceneObject* above = &Owner(); above; above = above->Parent()) {
        const Panel* panel = above->GetComponent<Panel>();
        if (!panel || !panel->m_isBlock)
            continue;
        // An outer block replaces an inner one, so the outermost decides unless one with a sorting
        // order of its own ends the walk.
        block = panel;
        if (panel->m_usesSortingOrder)
            break; // raised out of what is around it
    }
    // The block's own panel is the ground that the others stand on.
    bool isGround = block == this;
    return {block->SortingOrder(),         block->m_depth,         block->m_order,
            isGround ? 0 : SortingOrder(), isGround ? 0 : m_depth, isGround ? 0 : m_order};
}

void Panel::RankAll() {
    // The ranks are worked out once after a change, however many panels are compared.
    if (!std::exchange(s_ranksStale, false))
        return;
    for (Panel* panel : g_panels)
        panel->m_rank = panel->FindRank();
}

void Panel::BringToFront() {
    static uint32_t lastOrder = 0;
    // Starts at 1, so 0 marks a panel that was not yet brought to the front. Between equal sorting
    // orders and depths, the later one lies in front.
    m_order = ++lastOrder;
    s_ranksStale = true;
}

void Panel::OnEnable() {
    // A block comes to the front whenever it is enabled; another panel does so the first time and
    // then keeps its place.
    if (!m_order || m_isBlock)
        BringToFront();
    s_ranksStale = true;
    JoinFrame();
    WatchAbove(Owner());
    g_panels.push_back(this);
    // Widgets below may have belonged to a panel further up and now have to find this one.
    VisitWidgets(Owner(), [](Widget& widget) { widget.FindPanel(); });
}

void Panel::OnDisable() {
    s_ranksStale = true;
    std::erase(g_panels, this);
    // A copy, since Remove takes the widgets out of the member list during the loop.
    std::vector<Widget*> widgets = m_widgets;
    for (Widget* widget : widgets) {
        Remove(*widget);
        widget->FindPanel();
    }
    m_calls.clear();
    // Zero makes the next Update take the scale it finds as the one to fill for.
    m_filledScale = 0;
    m_regroup = true;
}

void Panel::Add(Widget& widget) {
    widget.m_panel = this;
    widget.m_panelIndex = m_widgets.size();
    // Has the call refilled even if it looks the same as before, and lets the first fill put the
    // widget on whole pixels at once.
    widget.m_isNew = true;
    widget.m_culled = false;
    m_widgets.push_back(&widget);
    m_regroup = true;
    m_contentChange.number = true;
    MarkContentMoved();
}

void Panel::Remove(Widget& widget) {
    // The last widget takes over the free place, so removing needs no search or shifting. The
    // order of the list doesn't matter, as Regroup sorts.
    m_widgets.back()->m_panelIndex = widget.m_panelIndex;
    std::swap(m_widgets[widget.m_panelIndex], m_widgets.back());
    m_widgets.pop_back();
    widget.m_panel = nullptr;
    widget.m_callIndex = -1;
    // The calls still point to the widget. Regrouping comes before the next fill and lets go of
    // it.
    m_regroup = true;
    m_contentChange = {true, true};
}

void Panel::MarkContentMoved() {
    // Without this the next culling could stop early, because the area itself hasn't moved.
    m_culledFor.reset();
    m_contentChange.places = true;
}

// --- Drawing calls ---

int Panel::DrawCallCount() const {
    // The number may be asked for between frames, so pending changes are worked in first.
    if (m_regroup)
        const_cast<Panel*>(this)->Regroup();
    return static_cast<int>(m_calls.size());
}

int Panel::FirstQueue() const {
    NumberQueues();
    return m_firstQueue;
}

void Panel::NumberQueues() {
    RankAll();
    auto isBelow = [](const Panel* a, const Panel* b) { return a->m_rank < b->m_rank; };
    // The order seldom changes, so it is tested before sorting. The sort moves panels within
    // g_panels, so nothing may walk that list while a queue is asked for.
    if (!std::is_sorted(g_panels.begin(), g_panels.end(), isBelow))
        std::sort(g_panels.begin(), g_panels.end(), isBelow);
    int queue = firstAutomaticQueue;
    for (Panel* panel : g_panels) {
        // A first panel with 2 calls takes 3000 and 3001, and the next begins at 3003. A panel
        // with a starting queue of its own doesn't move the count.
        int count = panel->DrawCallCount();
        panel->m_firstQueue = panel->m_startingQueue ? panel->m_startingQueue : queue;
        // One more stays free for what stands just in front of the panel.
        if (!panel->m_startingQueue)
            queue += count + 1;
    }
}

// Sorts the widgets that aren't culled by their drawing order and opens a new call wherever the
// surface changes. Surfaces A, A, B, A make three calls, since joining the last A to the first
// would draw it under B. The static list keeps its memory between runs.
void Panel::Regroup() {
    static std::vector<std::pair<std::tuple<int, bool, uint32_t>, Widget*>> inOrder;
    inOrder.clear();
    for (Widget* widget : m_widgets) {
        widget->m_callIndex = -1;
        if (!widget->m_culled)
            inOrder.emplace_back(widget->DrawOrder(), widget);
    }
    std::sort(inOrder.begin(), inOrder.end());

    std::vector<std::unique_ptr<DrawCall>> calls;
    Widget::Surface current;
    for (const auto& [order, widget] : inOrder) {
        Widget::Surface surface = widget->GetSurface();
        // Nothing to draw with: the widget gets no call, and its index stays at -1.
        if (surface == Widget::Surface())
            continue;
        if (calls.empty() || surface != current) {
            calls.push_back(std::make_unique<DrawCall>());
            calls.back()->texture = surface.texture;
            calls.back()->material = surface.material;
            current = surface;
        }
        calls.back()->widgets.push_back(widget);
        widget->m_callIndex = static_cast<int>(calls.size()) - 1;
    }
    // Must run while m_calls still holds the old calls, whose batches it takes.
    ReuseCalls(calls);
    m_calls = std::move(calls);
    m_regroup = false;
}

// Calls that hold the same widgets as before keep what they were filled with.
void Panel::ReuseCalls(std::vector<std::unique_ptr<DrawCall>>& calls) {
    // The search goes on behind the last match, so an old batch is handed on at most once. Calls
    // that changed places may miss their match and are then made anew.
    size_t next = 0;
    for (std::unique_ptr<DrawCall>& call : calls) {
        auto isSame = [&](const std::unique_ptr<DrawCall>& old) {
            return old->texture == call->texture && old->material == call->material && old->widgets == call->widgets;
        };
        auto old = std::find_if(m_calls.begin() + static_cast<ptrdiff_t>(next), m_calls.end(), isSame);
        if (old == m_calls.end())
            continue;
        next = static_cast<size_t>(old - m_calls.begin()) + 1;
        // The same pointers aren't enough: a widget may have left and come back, or have a mesh
        // that is out of date.
        bool changed = std::any_of(call->widgets.begin(), call->widgets.end(),
                                   [](const Widget* widget) { return widget->m_isNew || widget->m_meshStale; });
        call->stale = (*old)->stale || changed;
        call->batch = std::move((*old)->batch);
        call->origin = (*old)->origin;
    }
}

namespace {

// Where the panel stands on the screen: real pixels to a unit of the world and to its own, and its origin.
struct PixelGrid {
    float worldScale;
    float scale;
    Vector2 origin;
    bool isUsable;

    PixelGrid(const Matrix4& toWorld, int layer) {
        // Half the screen's height matches half the camera's view: 1080 pixels and a half view of
        // 540 make one pixel to a unit.
        worldScale = static_cast<float>(Display::Height()) / 2 / UICamera::HalfView(layer).y;
        scale = glm::length(Vector3(toWorld[0])) * worldScale;
        // Counted from the low left corner of the screen, while the world's origin lies in its
        // middle.
        origin = Vector2(toWorld[3]) * worldScale + Vector2(Display::Width(), Display::Height()) / 2.0f;
        isUsable = scale > 0 && IsAlongAxes(toWorld);
    }

    float Round(float place, int axis) const {
        // Rounds on the screen and goes back. With scale 2 and origin 0.5, the place 1.1 is at
        // pixel 2.7, goes to 3 and comes back as 1.25. The scale must not be zero, which isUsable
        // makes sure of.
        return (std::round(place * scale + origin[axis]) - origin[axis]) / scale;
    }

    // The shortest way in the world after which the panel stands whole pixels from where it once was.
    Vector3 WayToWholePixels(const Vector2& oldOrigin) const {
        Vector2 way = origin - oldOrigin;
        // Filled at 10.3 and now at 14.6, the panel has gone 4.3 pixels. It is put back by 0.3, so
        // that 4 whole ones remain.
        return Vector3((glm::round(way) - way) / worldScale, 0);
    }
};

// Shifts the widget without changing its size, so only the given corner is sure to lie on a pixel.
void MoveCornerToPixels(Matrix4& matrix, const PixelGrid& grid, const Vector2& corner) {
    Vector4 place = matrix * Vector4(corner, 0, 1);
    for (int axis : {0, 1})
        matrix[3][axis] += grid.Round(place[axis], axis) - place[axis];
}

// Rounds both edges and stretches the widget between them. At one pixel to a unit and origin 0,
// edges at 0.4 and 10.6 go to 0 and 11.
void MoveEdgesToPixels(Matrix4& matrix, const PixelGrid& grid, const Vector2& low, const Vector2& high) {
    for (int axis : {0, 1}) {
        float from = matrix[axis][axis] * low[axis] + matrix[3][axis];
        float to = matrix[axis][axis] * high[axis] + matrix[3][axis];
        // An edge pair without extent would be divided by zero below.
        if (to <= from)
            continue;
        float left = grid.Round(from, axis);
        // However thin it is, a widget keeps at least one pixel.
        float right = std::max(grid.Round(to, axis), left + 1 / grid.scale);
        matrix[axis][axis] *= (right - left) / (to - from);
        // The offset is worked out after the scale, so that the low edge lands exactly on the
        // rounded place.
        matrix[3][axis] = left - matrix[axis][axis] * low[axis];
    }
}

} // namespace

void Panel::Fill(DrawCall& call) {
    static std::vector<BatchVertex> corners; // as many as the largest call had
    size_t count = 0;
    // Corners are stored in the panel's own space, so a panel that moves needs a new matrix in
    // Show and no new fill.
    Matrix4 toPanel = Owner().WorldToLocal();
    PixelGrid grid(Owner().LocalToWorld(), Owner().Layer());
    // Lowered before the loop, which raises it again for widgets that need another fill in the
    // next frame.
    call.stale = false;
    call.origin = grid.origin;
    ++g_filledCalls;
    for (Widget* widget : call.widgets) {
        Matrix4 matrix = toPanel * widget->Owner().LocalToWorld();
        // What moves is left between the pixels, so that it moves evenly, and put onto them when it rests.
        bool moves = widget->m_moved && !widget->m_isNew;
        // The mesh is told how many real pixels one unit of the widget covers.
        bool isSettled = widget->UpdateMesh(grid.scale * glm::length(Vector3(matrix[0])));
        // A moving widget is filled again in the next frame; if it has stopped by then, it is put
        // onto the pixels.
        call.stale |= moves || !isSettled;
        widget->m_moved = false;
        widget->m_isNew = false;
        if (!moves && grid.isUsable && IsAlongAxes(matrix)) {
            Vector2 low = widget->BottomLeft();
            if (widget->GetPixelFit() == Widget::PixelFit::Corner)
                MoveCornerToPixels(matrix, grid, widget->SharpPoint());
            else if (widget->GetPixelFit() == Widget::PixelFit::Edges)
                MoveEdgesToPixels(matrix, grid, low, low + Vector2(widget->m_width, widget->m_height));
        }
        const Color& tint = widget->m_tint;
        // Only the opacity between the widget and its panel goes into the corners. The rest is
        // given to the batch in Show, so a panel can fade without being filled again.
        float alpha = tint.a * AlphaBetween(*widget, *this);
        const Vector3 right(matrix[0]), up(matrix[1]), ahead(matrix[2]), origin(matrix[3]);
        if (corners.size() < count + widget->m_mesh.size())
            corners.resize(count + widget->m_mesh.size());
        const WidgetCorner* before = nullptr; // mostly of the same colour
        for (const WidgetCorner& corner : widget->m_mesh) {
            BatchVertex& vertex = corners[count++];
            vertex.position = origin + right * corner.position.x + up * corner.position.y + ahead * corner.position.z;
            vertex.coordinates = corner.coordinates;
            const Color& c = corner.color;
            // Saves converting the same colour again. The count has already moved on, so the
            // corner before is at count - 2.
            if (before && before->color == c)
                std::memcpy(vertex.color, corners[count - 2].color, sizeof vertex.color);
            else
                vertex.SetColor({c.r * tint.r, c.g * tint.g, c.b * tint.b, c.a * alpha});
            before = &corner;
        }
    }
    call.batch->Fill({corners.data(), count});
}

void Panel::CullWidgets() {
    const std::optional<ClipRectangle>& area = m_visibleArea;
    // Widgets within half a view around the visible area are drawn, so that scrolling seldom changes the calls.
    if (area && m_culledFor && area->size == m_culledFor->size) {
        // For a visible width of 400, widgets within 800 are kept, 200 more on either side. The
        // result holds until the centre has moved more than 100, so nothing comes into view
        // unnoticed by scrolling alone.
        Vector2 moved = glm::abs(area->center - m_culledFor->center);
        if (moved.x <= area->size.x / 4 && moved.y <= area->size.y / 4)
            return;
    }
    // Without a limit there is nothing to cull, but if some widgets still are, one more pass
    // brings them back.
    if (!area && !m_hasCulled)
        return;
    m_culledFor = area;
    m_hasCulled = false;
    Matrix4 toPanel = Owner().WorldToLocal();
    for (Widget* widget : m_widgets) {
        bool culled = false;
        if (area) {
            // The huge depth leaves the distance along z out of the test.
            Bounds near = Bounds::Around(Vector3(area->center, 0), Vector3(area->size * 2.0f, 1e9f));
            culled = !near.Overlaps(widget->LocalBounds().Transformed(toPanel * widget->Owner().LocalToWorld()));
        }
        m_hasCulled |= culled;
        // The calls are regrouped only if a widget crosses the limit.
        if (culled == widget->m_culled)
            continue;
        widget->m_culled = culled;
        m_regroup = true;
        if (culled)
            widget->ReleaseMesh();
    }
}

void Panel::Update() {
    m_visibleArea = VisibleArea();
    // While the panel is folded to nothing, no widget has a place in it.
    const Matrix4& toWorld = Owner().LocalToWorld();
    bool isFolded = Vector3(toWorld[0]) == Vector3(0) || Vector3(toWorld[1]) == Vector3(0);
    if (!isFolded)
        CullWidgets();
    // Comes after culling, which decides the widgets that take part.
    if (m_regroup)
        Regroup();
    if (!Display::Draws())
        return;
    // Show uses the batch of each call without asking, so they are made even for a folded panel,
    // which isn't filled.
    for (std::unique_ptr<DrawCall>& call : m_calls) {
        if (!call->batch)
            call->batch = std::make_unique<Batch>();
    }
    if (isFolded)
        return;
    // Texts are drawn sharply again once a scaled panel has come to rest.
    PixelGrid grid(toWorld, Owner().Layer());
    // Waits until the scale is the same in two frames. When it goes from 1 over 1.2 to 1.5 and
    // stays there, the second frame at 1.5 refills.
    bool refill = m_filledScale && grid.scale != m_filledScale && grid.scale == m_seenScale;
    if (refill || !m_filledScale)
        m_filledScale = grid.scale;
    // At rest means along the axes, at the scale it was filled for and where it stood in the last
    // frame. Show aligns to pixels only then.
    m_rests = grid.isUsable && grid.scale == m_filledScale && grid.origin == m_seenOrigin;
    // Stored after the comparisons above, which need the values of the last frame.
    m_seenScale = grid.scale;
    m_seenOrigin = grid.origin;
    for (std::unique_ptr<DrawCall>& call : m_calls) {
        if (call->stale || refill)
            Fill(*call);
    }
}

void Panel::Show() {
    // The panel's own opacity times that from its parent upwards; the share below the panel is
    // already in the corners.
    float alpha = m_alpha * AlphaAt(Owner().Parent());
    bool visible = alpha > 0 && Of(Owner()) == this;
    int queue = m_firstQueue;
    PixelGrid grid(Owner().LocalToWorld(), Owner().Layer());
    for (std::unique_ptr<DrawCall>& call : m_calls) {
        Batch& batch = *call->batch;
        // The reference names a texture that is gone. A call that has no texture to begin with
        // isn't hidden by this.
        bool lostTexture = call->texture.Id() && !call->texture;
        batch.visible = visible && !lostTexture;
        batch.alpha = alpha;
        batch.layer = Owner().Layer();
        // The first part of the rank is the sorting order of the block, so the panels in it share
        // one.
        batch.sortingOrder = std::get<0>(m_rank);
        batch.renderQueue = queue++;
        batch.toWorld = Owner().LocalToWorld();
        // What was put onto whole pixels when it was filled must lie on them wherever the panel comes to rest.
        if (m_rests)
            batch.toWorld[3] += Vector4(grid.WayToWholePixels(call->origin), 0);
        batch.clip = m_visibleArea;
        batch.texture = call->texture;
        if (batch.visible && call->texture)
            call->texture->Watch();
        batch.material = call->material;
    }
}

int Panel::FilledCalls() {
    return g_filledCalls;
}

void Panel::UpdateAll() {
    g_filledCalls = 0;
    std::vector<Panel*> panels = g_panels; // a mesh that asks for its queue sorts them
    for (Panel* panel : panels)
        panel->Update();
    // Numbered after the updates, since regrouping may have changed how many queues a panel takes.
    NumberQueues();
    if (!Display::Draws())
        return;
    GlyphTexture::Upload();
    for (Panel* panel : panels)
        panel->Show();
}

} // namespace engine
