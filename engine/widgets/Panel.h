// Draws the widgets below it, up to the next panel, with few drawing calls: neighbours in depth that share a picture
// go into one. A call is filled again only when one of its widgets changed; moving, fading and clipping the whole
// panel refills nothing.
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <tuple>
#include <utility>
#include <vector>

#include "engine/graphics/Batch.h"
#include "engine/objects/Geometry.h"
#include "engine/objects/SceneObject.h"

namespace engine {

class Widget;

class Panel : public Component {
    DESCRIBED(Panel, Component)

public:
    // Panels of a higher order are in front of all of a lower one. Without it, the order is 0.
    bool UsesSortingOrder() const { return m_usesSortingOrder; }
    int SortingOrder() const { return m_usesSortingOrder ? m_sortingOrder : 0; }
    void SetSortingOrder(int order);
    void SetUseSortingOrder(bool use);

    // Makes it and all panels below it one block: seen from outside, they stand where this one does, and their own
    // orders and depths count only among them. Of equal blocks, the one that was shown last is in front. A block with a
    // sorting order leaves the one around it, so that something can be raised out of its window.
    bool IsBlock() const { return m_isBlock; }
    void SetBlock(bool isBlock);

    // Within one sorting order; among equal ones the later made is in front.
    int Depth() const { return m_depth; }
    void SetDepth(int depth);
    // In front of all others of its order and depth, as if it had just been made or shown.
    void BringToFront();

    float Alpha() const { return m_alpha; }
    void SetAlpha(float alpha) { m_alpha = alpha; }

    // Cuts off what lies outside, and outside the clip rectangles of panels above. The offset moves the rectangle;
    // a scroll view keeps it in place on the screen while the panel's object moves.
    bool Clips() const { return m_clips; }
    void SetClips(bool clips) { m_clips = clips; }
    const Vector2& ClipCenter() const { return m_clipCenter; }
    const Vector2& ClipSize() const { return m_clipSize; }
    const Vector2& ClipSoftness() const { return m_clipSoftness; }
    const Vector2& ClipOffset() const { return m_clipOffset; }
    void SetClipRectangle(const Vector2& center, const Vector2& size);
    void SetClipSoftness(const Vector2& softness) { m_clipSoftness = softness; }
    void SetClipOffset(const Vector2& offset);
    // Whenever the clip offset has changed.
    CallbackList<void(Panel*)> onClipMove;

    // What can be seen of it, in its own space: the clip rectangles here and above; none when nothing cuts.
    std::optional<ClipRectangle> VisibleArea() const;
    bool IsVisibleAt(const Vector3& worldPoint) const;
    // The own clip rectangle, or the whole screen: bottom left, top left, top right, bottom right.
    std::array<Vector3, 4> LocalCorners() const;
    std::array<Vector3, 4> WorldCorners() const;

    // The sorting order that it is drawn with: its block's.
    int BlockOrder() const {
        RankAll();
        return std::get<0>(m_rank);
    }

    // The queue of its first drawing call; the others follow. 0 leaves the choice to the engine, which counts on
    // from 3000, panel after panel by depth.
    int StartingQueue() const { return m_startingQueue; }
    void SetStartingQueue(int queue) { m_startingQueue = queue; }
    // The queue in use, and that of what stands just in front of the panel.
    int FirstQueue() const;
    int QueueInFront() const { return FirstQueue() + DrawCallCount(); }
    int DrawCallCount() const;

    // The nearest running one on an object or above; none below a destroyed object.
    static Panel* Of(const SceneObject& object);

    // Whether a panel is drawn before another.
    static bool IsBehind(const Panel& a, const Panel& b);

    void OnEnable() override;
    void OnDisable() override;

    // Whether widgets of this panel came or went, moved or changed their size since this was last asked.
    struct ContentChange {
        bool number = false;
        bool places = false;
    };
    ContentChange TakeContentChange() { return std::exchange(m_contentChange, {}); }

    // Once a frame, before drawing.
    static void UpdateAll();
    // How many drawing calls of all panels that filled anew: 0 as long as nothing changes.
    static int FilledCalls();

private:
    friend class Widget;

    struct DrawCall {
        Ref<Texture> texture;
        Ref<Material> material;
        std::vector<Widget*> widgets;
        std::unique_ptr<Batch> batch; // none where nothing is drawn
        Vector2 origin{0, 0};         // of the panel when it was filled, in pixels of the screen
        bool stale = true;
    };

    friend class TreeWatcher;

    // What stands in front of what: the place of the block, then that within it.
    using Rank = std::tuple<int, int, uint32_t, int, int, uint32_t>;
    static void RankAll();
    Rank FindRank() const;

    void Add(Widget& widget);
    void Remove(Widget& widget);
    void MarkContentMoved();

    static void NumberQueues();
    void Update();
    void CullWidgets();
    void Regroup();
    void ReuseCalls(std::vector<std::unique_ptr<DrawCall>>& calls);
    void Fill(DrawCall& call);
    void Show();

    int m_sortingOrder = 0;
    int m_depth = 0;
    int m_startingQueue = 0;
    float m_alpha = 1;
    bool m_usesSortingOrder = false;
    bool m_isBlock = false;
    bool m_clips = false;
    Vector2 m_clipCenter{0, 0};
    Vector2 m_clipSize{300, 200};
    Vector2 m_clipSoftness{0, 0};
    Vector2 m_clipOffset{0, 0};

    std::vector<Widget*> m_widgets;                 // in no order; each knows its place
    std::vector<std::unique_ptr<DrawCall>> m_calls; // from back to front
    bool m_regroup = true;
    int m_firstQueue = 0;
    uint32_t m_order = 0; // of creation; of a block, of its last showing
    Rank m_rank;
    static inline bool s_ranksStale = true;

    std::optional<ClipRectangle> m_visibleArea;
    std::optional<ClipRectangle> m_culledFor; // none: widgets have moved since
    bool m_hasCulled = false;
    ContentChange m_contentChange;

    // Real pixels to a unit of the panel: in the last frame, and when its calls were filled.
    float m_seenScale = 0;
    float m_filledScale = 0;
    Vector2 m_seenOrigin{0, 0}; // in pixels of the screen
    bool m_rests = false;
};

} // namespace engine
