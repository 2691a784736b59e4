// Draws the scene at the end of each frame: camera after camera by their depth, and what each one sees in order.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/graphics/Material.h"
#include "engine/graphics/View.h"

namespace engine {

class Camera;
class Drawable;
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
};

// Whatever cameras can see. It is drawn while it is listed.
class Drawable {
public:
    virtual ~Drawable();

    // Adds a drawing call for each part that this view may show.
    virtual void Collect(const View& view, std::vector<DrawCall>& calls) = 0;
    virtual void Draw(Painter& painter, const DrawCall& call) = 0;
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
    static void DrawCamera(const Camera& camera);
    static void RunPasses(const Camera& camera, RenderTexture& picture);
};

} // namespace engine
