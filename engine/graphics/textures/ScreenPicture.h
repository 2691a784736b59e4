// A texture in a rectangle of pixels: drawn by the camera that sees its object's layer, or over everything.
#pragma once

#include "engine/graphics/Drawing.h"
#include "engine/objects/Component.h"

namespace engine {

class ScreenPicture : public Component, public Drawable {
    DESCRIBED(ScreenPicture, Component)

public:
    Ref<Texture> texture;
    Color color;
    Vector2 position{0, 0}; // from the bottom left of the screen
    Vector2 size{0, 0};     // 0: that of the texture
    int sortingOrder = 0;   // higher ones cover lower ones
    bool overEverything = false;

    void OnEnable() override;
    void OnDisable() override;

    void Collect(const View& view, std::vector<DrawCall>& calls) override;
    void Draw(Painter& painter, const DrawCall& call) override;
    int DrawLayer() const override;
    const SceneObject* DrawnObject() const override;

    static void DrawOverEverything();

private:
    void Draw(Painter& painter);
};

} // namespace engine
