/*
 * Puts a layout's children in order and has the derived class place them, either at once or from a
 * list of marked layouts that RunMarked works off. The flag m_marked keeps a layout from standing
 * in the list twice, and Reposition lowers it, so one that has run in the meantime is passed over.
 */
#include "engine/widgets/Layout.h"

#include <algorithm>
#include <utility>

#include "engine/widgets/WidgetTree.h"

namespace engine {

namespace {

std::vector<Ref<Layout>> g_marked;

int DepthInTree(const SceneObject& object) {
    int depth = 0;
    for (const SceneObject* above = object.Parent(); above; above = above->Parent())
        ++depth;
    return depth;
}

} // namespace

DESCRIBE_ENUM(LayoutOrder) {
    MEMBER(AsTheyStand);
    MEMBER(ByName);
    MEMBER(ByFunction);
}

DESCRIBE(Layout) {
    FIELD(skipInactive);
    FIELD(order);
    FIELD(onPlaced);
    METHOD(Reposition);
    METHOD(RepositionLater);
}

void Layout::Reposition() {
    // Lowered before placing, so that a mark made by a child or a callback meanwhile counts anew.
    m_marked = false;
    PlaceChildren(ChildrenInOrder());
    onPlaced(this);
}

void Layout::RepositionLater() {
    JoinFrame();
    if (!std::exchange(m_marked, true))
        g_marked.push_back(this);
}

void Layout::RunMarked() {
    // What an inner layout marks while it runs belongs to this frame too.
    while (!g_marked.empty()) {
        std::vector<std::pair<int, Ref<Layout>>> layouts;
        // The list is taken out whole; what is marked from here on goes into a new one for the
        // next round.
        for (const Ref<Layout>& layout : std::exchange(g_marked, {})) {
            if (layout)
                layouts.emplace_back(DepthInTree(layout->Owner()), layout);
        }
        // A layout at depth 3 runs before one at depth 1. Those of equal depth stay in the order
        // in which they were marked.
        std::stable_sort(layouts.begin(), layouts.end(), [](auto& a, auto& b) { return a.first > b.first; });
        for (const auto& [depth, layout] : layouts) {
            // An earlier layout of this round may have destroyed this one or run it already.
            if (!layout || !layout->m_marked)
                continue;
            // One that throws doesn't hold up the others. Its mark is already down, so it isn't
            // tried again until it is marked anew.
            try {
                layout->Reposition();
            } catch (const std::exception& error) {
                LogException("a layout failed", error);
            }
        }
    }
}

std::vector<SceneObject*> Layout::ChildrenInOrder() const {
    std::vector<SceneObject*> children;
    for (SceneObject* child : Owner().Children()) {
        if (child->IsActive() || !skipInactive)
            children.push_back(child);
    }
    if (order == LayoutOrder::ByName) {
        std::stable_sort(children.begin(), children.end(),
                         [](const SceneObject* a, const SceneObject* b) { return IsNameBefore(a->Name(), b->Name()); });
    } else if (order == LayoutOrder::ByFunction && isBefore) {
        // The function must be a strict order, false for equal objects, as the sort demands.
        // Without a function the children stay as they stand.
        std::stable_sort(children.begin(), children.end(),
                         [this](const SceneObject* a, const SceneObject* b) { return isBefore(*a, *b); });
    }
    return children;
}

bool IsNameBefore(std::string_view a, std::string_view b) {
    auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    // A number without its leading zeros; the longer one is the larger.
    auto takeNumber = [&](std::string_view& text) {
        size_t end = 0;
        while (end < text.size() && isDigit(text[end]))
            ++end;
        std::string_view number = text.substr(0, end);
        text.remove_prefix(end);
        // "007" becomes "7", and "000" becomes empty, which is shorter and so smaller than any
        // other number.
        number.remove_prefix(std::min(number.find_first_not_of('0'), number.size()));
        return number;
    };
    while (!a.empty() && !b.empty()) {
        if (isDigit(a[0]) && isDigit(b[0])) {
            std::string_view x = takeNumber(a);
            std::string_view y = takeNumber(b);
            // For "item 9" and "item 10" the lengths 1 and 2 decide. The digits are never
            // converted, so long numbers can't overflow.
            if (x != y)
                return x.size() != y.size() ? x.size() < y.size() : x < y;
            continue;
        }
        if (a[0] != b[0])
            return a[0] < b[0];
        a.remove_prefix(1);
        b.remove_prefix(1);
    }
    // One that is the start of the other comes first. "a07" and "a7" both end up empty here, so
    // neither is before the other.
    return a.size() < b.size();
}

} // namespace engine
