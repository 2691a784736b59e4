// Draws the scene at the end of each frame: camera after camera by their depth, and what each one sees in order.
#pragma once

#include <functional>
#include <optional>
#include <span>
#include <vector>

#include "engine/graphics/materials/Material.h"
#include "engine/graphics/View.h"

namespace engine {

class Camera;
class Drawable;
class Mesh;
class Painter;
class RenderTexture;
class SceneObject;

// One drawing call. They run by sorting order, then render queue; what blends comes after what is solid, far before
// near.
struct DrawCall {
    Drawable* drawable = nullptr;
    Material* material = nullptr;
    int part = 0; // of the drawable
    int sortingOrder = 0;
    int renderQueue = 0;
    bool inFront = false; // of all else in the same queue
    bool blends = false;
    float distance = 0; // before the camera
    float opacity = 1;  // of a figure that has a colour of its own

    // What equal ones share, so that one call draws them all. Without a mesh it stands alone.
    struct Kind {
        const Mesh* mesh = nullptr;
        int lightMap = -1;
        bool isMirrored = false;

        bool operator==(const Kind&) const = default;
        auto operator<=>(const Kind&) const = default;
    };
    Kind kind;
    float kindDistance = 0; // of the nearest of its kind
    int count = 1;          // that it draws
    int firstRow = 0;       // of what makes them differ, in the painter's rows
};

// Whatever cameras can see. It is drawn while it is listed.
class Drawable {
public:
    virtual ~Drawable();

    // Adds a drawing call for each part that this view may show.
    virtual void Collect(const View& view, std::vector<DrawCall>& calls) = 0;
    virtual void Draw(Painter& painter, const DrawCall& call) = 0;
    // Rows of the painter that each of equal ones needs to be drawn together, and their contents.
    virtual int RowCount() const { return 0; }
    virtual void FillRows(std::span<Vector4> rows) const {}
    virtual int DrawLayer() const = 0;
    // The scene object it belongs to; it is no longer drawn once that is destroyed.
    virtual const SceneObject* DrawnObject() const { return nullptr; }

protected:
    void SetListed(bool listed);

private:
    bool m_listed = false;
};

class Drawing {
public:
    // What the camera would draw now, in order. Works without a display.
    static std::vector<DrawCall> CallsOf(const Camera& camera);

    // Drawing calls of the last frame; without a display, those that it would have taken.
    static int CallCount();

    // Where an effect goes that sets neither its sorting order nor a render queue: in front of everything in that
    // queue. The widgets answer with the panel above the object, none where there is no panel.
    struct Place {
        int sortingOrder = 0;
        int renderQueue = 0;
    };
    static void SetPlacing(std::function<std::optional<Place>(const SceneObject&)> placing);
    static std::optional<Place> PlaceOf(const SceneObject& object);

    // Scene light maps, by the number that renderers hold.
    static void SetLightMaps(std::vector<Ref<Texture>> maps);
    static int LightMapCount();
    static Texture* LightMap(int index);

private:
    friend class Camera;
    friend class Drawable;

    static void Start();
    static void Run();
    static std::vector<Camera*> WatchedCameras();
    static void DrawCamera(const Camera& camera);
    static void RunPasses(const Camera& camera, RenderTexture& picture);
};

} // namespace engine
