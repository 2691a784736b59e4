/*
 * Puts textures into rectangles of pixels, by one of two paths. Enabled pictures stand in
 * g_pictures. Those without overEverything add a draw call in Collect and are painted when it
 * comes back to Draw; the others are picked out of g_pictures by DrawOverEverything and painted
 * straight onto the screen.
 */
#include "engine/graphics/textures/ScreenPicture.h"

#include <algorithm>

#include "engine/graphics/Display.h"
#include "engine/graphics/Painter.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

constexpr int queue = 4000; // in front of the scene, as long as nothing else asks for more

std::vector<ScreenPicture*> g_pictures; // the active ones

} // namespace

void ScreenPicture::OnEnable() {
    g_pictures.push_back(this);
    SetListed(true);
}

void ScreenPicture::OnDisable() {
    std::erase(g_pictures, this);
    SetListed(false);
}

int ScreenPicture::DrawLayer() const {
    return Owner().Layer();
}
const SceneObject* ScreenPicture::DrawnObject() const {
    return &Owner();
}

void ScreenPicture::Collect(const View&, std::vector<DrawCall>& calls) {
    if (texture && !overEverything)
        calls.push_back({this, &Material::OfWidgets(), 0, sortingOrder, queue, false, true, 0});
}

void ScreenPicture::Draw(Painter& painter, const DrawCall&) {
    Draw(painter);
}

void ScreenPicture::Draw(Painter& painter) {
    // Each side falls back on its own: a size of (0, 50) with a texture of 200 x 100 gives 200 x
    // 50. The texture must be set; Collect and DrawOverEverything pass over pictures without one.
    Vector2 used(size.x > 0 ? size.x : static_cast<float>(texture->Width()),
                 size.y > 0 ? size.y : static_cast<float>(texture->Height()));
    painter.DrawPicture(*texture, position, used, color, Material::OfWidgets());
}

void ScreenPicture::DrawOverEverything() {
    std::vector<ScreenPicture*> pictures;
    for (ScreenPicture* picture : g_pictures) {
        if (picture->overEverything && picture->texture && picture->Owner().IsInScene())
            pictures.push_back(picture);
    }
    if (pictures.empty())
        return;
    // Higher orders are painted later and so cover the others. The sort is stable, so that
    // pictures of equal order stay in the order in which they were enabled.
    std::stable_sort(pictures.begin(), pictures.end(),
                     [](ScreenPicture* a, ScreenPicture* b) { return a->sortingOrder < b->sortingOrder; });
    Painter painter(Display::Screen(), View());
    for (ScreenPicture* picture : pictures)
        picture->Draw(painter);
}

DESCRIBE(ScreenPicture) {
    FIELD(texture);
    FIELD(color);
    FIELD(position);
    FIELD(size);
    FIELD(sortingOrder);
    FIELD(overEverything);
}

} // namespace engine
