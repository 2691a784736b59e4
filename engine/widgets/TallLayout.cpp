#include "engine/widgets/TallLayout.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <optional>
#include <string_view>
#include <unordered_map>

#include "engine/widgets/lists/ScrollView.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScreenAnchor.h"
#include "engine/widgets/Sprite.h"

namespace engine {

DESCRIBE(HangsAt) {
    FIELD(side);
}

namespace {

// Shares of the drawing's height.
constexpr float footBegins = 0.25f;   // below the middle: lists end there, and buttons follow
constexpr float leastThrough = 0.22f; // to grow: more than two rows or buttons, which never do
constexpr float leastWindow = 0.75f;  // what takes less is a box that opens in front
constexpr float leastPage = 0.5f;     // what takes less and lies at the middle is a sample that code copies

// From the drawing's middle upwards.
struct Span {
    float low = std::numeric_limits<float>::infinity();
    float high = -std::numeric_limits<float>::infinity();

    bool IsEmpty() const { return low > high; }
    float Height() const { return IsEmpty() ? 0 : high - low; }
    float Center() const { return (low + high) / 2; }
    void Add(const Span& other) {
        low = std::min(low, other.low);
        high = std::max(high, other.high);
    }
};

// Where an object's own space lies in the drawing.
struct Space {
    float y = 0, scale = 1;

    Space Of(const SceneObject& child) const {
        return {y + child.LocalPosition().y * scale, scale * child.LocalScale().y};
    }
    Span Map(float low, float high) const {
        auto [least, most] = std::minmax({y + low * scale, y + high * scale});
        return {least, most};
    }
};

// "Row7" is an entry of the list "Row".
std::string_view ListName(const SceneObject& object) {
    std::string_view name = object.Name();
    size_t end = name.find_last_not_of("0123456789");
    return end == std::string_view::npos || end + 1 == name.size() ? std::string_view() : name.substr(0, end + 1);
}

class Spreading {
public:
    Spreading(float drawn, float room) : m_drawn(drawn), m_more((room - drawn) / 2) {}

    // Without grounds, which are larger than the drawing.
    Span SpanOf(const SceneObject& object, const Space& space) const {
        Span all;
        if (auto* panel = object.GetComponent<Panel>(); panel && panel->Clips()) {
            float half = panel->ClipSize().y / 2, center = panel->ClipCenter().y;
            return space.Map(center - half, center + half);
        }
        if (auto* widget = object.GetComponent<Widget>()) {
            Span own = OwnSpan(*widget, space);
            if (own.Height() <= m_drawn)
                all.Add(own);
        }
        for (const SceneObject* child : object.Children())
            all.Add(SpanOf(*child, space.Of(*child)));
        return all;
    }

    // `moved` tells how far the object itself has gone, `together` where all below it go.
    void SpreadBelow(SceneObject& object, const Space& space, float moved, std::optional<float> together = {}) const {
        std::unordered_map<std::string_view, float> lists;
        for (SceneObject* child : object.Children()) {
            Space place = space.Of(*child);
            if (auto* hanging = child->GetComponent<HangsAt>()) {
                float up = hanging->side == ScreenSide::Top ? 1.0f : hanging->side == ScreenSide::Bottom ? -1.0f : 0.0f;
                Move(*child, (up * m_more - moved) / space.scale);
                continue;
            }
            Span span = SpanOf(*child, place);
            if (IsSample(*child, span, place))
                continue;
            if (IsThrough(span)) {
                SpreadThrough(*child, span, place, space.scale, moved);
                continue;
            }
            float way = together ? *together : span.IsEmpty() ? WayOf(place.y) : WayOf(span.Center());
            // Code adds to what only holds others: that stays where it is. A heading and its line stay together.
            if (child->LocalPosition().y == 0 && child->Components().empty() && child->ChildCount() > 0) {
                Move(*child, -moved / space.scale);
                bool isSmall = !span.IsEmpty() && span.Height() <= leastThrough * m_drawn;
                SpreadBelow(*child, place, 0, isSmall ? std::optional(way) : together);
                continue;
            }
            if (std::string_view list = ListName(*child); !list.empty())
                way = lists.try_emplace(list, way).first->second;
            Move(*child, (way - moved) / space.scale);
        }
    }

private:
    static Span OwnSpan(const Widget& widget, const Space& space) {
        auto corners = widget.LocalCorners();
        return space.Map(corners[0].y, corners[1].y);
    }

    float WayOf(float y) const { return y < -footBegins * m_drawn ? -m_more : m_more; }

    bool IsThrough(const Span& span) const {
        float foot = -footBegins * m_drawn;
        return span.low < foot && span.high > foot && span.Height() > leastThrough * m_drawn;
    }

    // What code copies or puts into its place lies at the middle until then.
    bool IsSample(const SceneObject& object, const Span& span, const Space& place) const {
        if (object.LocalPosition().y != 0 || (object.IsActive() && !object.GetComponent<Widget>()))
            return false;
        return span.IsEmpty() ? object.ChildCount() == 0
                              : span.low <= place.y && span.high >= place.y && span.Height() < leastPage * m_drawn;
    }

    static void Move(SceneObject& object, float way) {
        Vector3 position = object.LocalPosition();
        position.y += way;
        object.SetLocalPosition(position);
    }

    void SpreadThrough(SceneObject& object, const Span& span, const Space& place, float scaleAround,
                       float moved) const {
        auto* panel = object.GetComponent<Panel>();
        if (panel && panel->Clips()) {
            if (!object.GetComponent<ScrollView>())
                return;
            // Its contents hang at its upper edge. Lists that recycle their rows count from the middle of their panel,
            // others from a point of their own.
            float more = m_more / std::abs(place.scale);
            bool isCentered = panel->ClipCenter().y == 0;
            Move(object, ((isCentered ? 0 : m_more) - moved) / scaleAround);
            panel->SetClipRectangle(panel->ClipCenter() - Vector2(0, isCentered ? 0 : more),
                                    panel->ClipSize() + Vector2(0, 2 * more));
            for (SceneObject* child : object.Children()) {
                if (isCentered)
                    Move(*child, more);
            }
            return;
        }
        // A group with a place of its own is a figure with its floor, unless there are lists or frames in it.
        bool isInFront = panel && span.Height() < leastWindow * m_drawn;
        bool isWhole = isInFront || (object.LocalPosition().y != 0 && !object.GetComponentBelow<ScrollView>(true));
        float way = 0;
        auto* widget = object.GetComponent<Widget>();
        if (widget && !isInFront && Grows(*widget) && IsThrough(OwnSpan(*widget, place))) {
            way = m_more * (2 * widget->Pivot().y - 1);
            float more = 2 * m_more / std::abs(place.scale);
            widget->SetHeight(static_cast<int>(std::lround(static_cast<float>(widget->Height()) + more)));
            isWhole = isWhole && !dynamic_cast<Sprite*>(widget);
        }
        Move(object, (way - moved) / scaleAround);
        if (!isWhole)
            SpreadBelow(object, place, way);
    }

    // Frames and what only hears touches; neither pictures nor texts.
    static bool Grows(const Widget& widget) {
        auto* sprite = dynamic_cast<const Sprite*>(&widget);
        return sprite ? sprite->Kind() == SpriteKind::Sliced : &widget.Class() == &ClassOf<Widget>();
    }

    float m_drawn, m_more;
};

} // namespace

void SpreadOverHeight(SceneObject& window, float drawn, float room) {
    Spreading spreading(drawn, room);
    if (room < drawn + 2 || window.GetComponentBelow<ScreenAnchor>(true) ||
        spreading.SpanOf(window, {}).Height() < leastWindow * drawn)
        return;
    spreading.SpreadBelow(window, {}, 0);
}

} // namespace engine
