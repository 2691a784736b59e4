// A rectangle of the user interface in design pixels: how large it is, where its picture hangs, what stands in front.
// By itself it shows nothing and serves as a frame for what is below it. Kinds that show something derive from it and
// fill a mesh; the panel above draws the meshes of many widgets together, and asks again only for what changed.
#pragma once

#include <array>
#include <tuple>
#include <vector>

#include "engine/graphics/materials/Material.h"
#include "engine/graphics/textures/Texture.h"
#include "engine/objects/Geometry.h"
#include "engine/objects/SceneObject.h"

namespace engine {

class Panel;

struct WidgetCorner {
    Vector3 position;    // from the widget's object
    Vector2 coordinates; // in the texture, from its bottom left
    Color color;
};

// Rectangles of four corners each, one after the other around it.
using WidgetMesh = std::vector<WidgetCorner>;

// An edge that follows another widget: at a share of its width or height from the left or bottom, and pixels beyond.
struct WidgetEdge {
    static void Describe(ClassBuilder<WidgetEdge>& self);
    ~WidgetEdge() {} // more than bytes: in a copied tree it follows the copy of its target

    Ref<SceneObject> target; // none: the edge stays where it is
    float share = 0;
    float offset = 0;
};

class Widget : public Component {
    DESCRIBED(Widget, Component)

public:
    // Whole design pixels before any scale; right also while hidden.
    int Width() const { return m_width; }
    int Height() const { return m_height; }
    void SetWidth(int width) { SetSize(width, m_height); }
    void SetHeight(int height) { SetSize(m_width, height); }
    virtual void SetSize(int width, int height);

    // The point of the picture that lies on the object, from (0, 0) at the bottom left to (1, 1).
    const Vector2& Pivot() const { return m_pivot; }
    virtual void SetPivot(const Vector2& pivot);

    // Larger ones are in front, within their panel. Among equal ones texts are in front of pictures, and what was
    // made later in front of what was made earlier.
    int Depth() const { return m_depth; }
    void SetDepth(int depth);

    // The opacity also counts for everything below the object.
    const Color& GetColor() const { return m_color; }
    void SetColor(const Color& color);
    float Alpha() const { return m_color.a; }
    void SetAlpha(float alpha);
    // With that of everything above.
    float FinalAlpha() const;

    // What the colour is multiplied by for a while, for example while a button is pressed. It isn't stored or copied.
    const Color& Tint() const { return m_tint; }
    void SetTint(const Color& tint);
    Color ShownColor() const;

    // Where the size comes from a picture, its own size; otherwise nothing.
    virtual void TakeOwnSize() {}

    // Edges that follow other widgets, brought up to date once a frame. Call FollowEdges after changing them.
    WidgetEdge leftEdge, rightEdge, bottomEdge, topEdge;
    void FollowEdges();

    // The touch area follows the size from now on, or is fitted once. Makes one when there is none.
    bool KeepsColliderFitted() const { return m_keepsColliderFitted; }
    void SetKeepColliderFitted(bool keep);
    void FitCollider();

    // Around the picture, from the object: bottom left, top left, top right, bottom right.
    std::array<Vector3, 4> LocalCorners() const;
    std::array<Vector3, 4> WorldCorners() const;
    Bounds LocalBounds() const;

    // None while it is hidden or below no panel.
    Panel* GetPanel() const { return m_panel; }
    // The queue of the drawing call that shows it; 0 while it isn't drawn.
    int RenderQueue() const;
    // Called with the queue in every frame in which it is drawn; none ends it.
    void SetOnDrawn(Callback<void(Widget*, int)> call);

    // Whether one is drawn before another of the same panel.
    static bool IsBehind(const Widget& a, const Widget& b) { return a.DrawOrder() < b.DrawOrder(); }

    void OnEnable() override;
    void OnDisable() override;

protected:
    // What all rectangles of the mesh are drawn with. Without both nothing is drawn.
    struct Surface {
        Texture* texture = nullptr;
        Material* material = nullptr;

        bool operator==(const Surface&) const = default;
    };
    virtual Surface GetSurface() const { return {}; }

    // Adds the rectangles in the widget's own colour.
    virtual void Fill(WidgetMesh& mesh) {}

    // Brings the mesh up to date for that many real pixels to a design pixel. False when it wants to be asked again
    // in the next frame.
    virtual bool UpdateMesh(float pixelsPerUnit);
    // What the widget holds only for the screen is given back.
    virtual void ReleaseMesh();

    // The mesh must be filled anew.
    void MarkChanged();
    // Another surface, depth or place: the panel must sort its widgets anew.
    void MarkRegroup();

    // How the picture is moved onto whole pixels of the screen, so that it stays sharp.
    enum class PixelFit { None, Corner, Edges };
    virtual PixelFit GetPixelFit() const { return PixelFit::None; }
    // For PixelFit::Corner: the point that must fall between pixels.
    virtual Vector2 SharpPoint() const { return {0, 0}; }
    // Texts are in front of pictures of the same depth.
    virtual bool IsText() const { return false; }

    // Where the picture begins, seen from the object.
    Vector2 BottomLeft() const {
        return {-m_pivot.x * static_cast<float>(m_width), -m_pivot.y * static_cast<float>(m_height)};
    }

    int m_width = 100;
    int m_height = 100;
    Vector2 m_pivot{0.5f, 0.5f};
    int m_depth = 0;
    Color m_color;
    Color m_tint;
    WidgetMesh m_mesh;
    bool m_meshStale = true;

private:
    friend class Panel;
    friend class TreeWatcher;

    std::tuple<int, bool, uint32_t> DrawOrder() const { return {m_depth, IsText(), m_order}; }

    // Looks for the panel again: the nearest that runs, on this object or above.
    void FindPanel();
    void MarkMovedInPanel();
    // The drawing call must be filled anew.
    void MarkCallStale();
    bool HasEdges() const { return leftEdge.target || rightEdge.target || bottomEdge.target || topEdge.target; }
    // Whether it had to move.
    bool MoveEdges();

    friend void JoinFrame();
    static void FollowAllEdges();
    static void TellDrawn();

    bool m_keepsColliderFitted = false;
    bool m_moved = false;  // since it was last drawn
    bool m_culled = false; // far outside the panel's clip rectangle
    bool m_isNew = true;   // for its panel
    uint32_t m_order = 0;  // of creation
    Panel* m_panel = nullptr;
    size_t m_panelIndex = 0;
    int m_callIndex = -1; // of the panel's drawing calls
    Callback<void(Widget*, int)> m_onDrawn;
};

// The box around all visible widgets on an object and below it, in the world or as another object sees it.
Bounds WidgetBounds(const SceneObject& root);
Bounds WidgetBounds(const SceneObject& root, const SceneObject& seenFrom);

} // namespace engine
