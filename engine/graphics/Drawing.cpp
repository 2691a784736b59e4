/*
 * Gathers what cameras see into drawing calls, puts these in order and has a Painter carry them
 * out. Listed drawables stand in g_drawables; Collect asks them for calls, then measures, sorts
 * and joins these. Run does so for the watched cameras in the Draw stage, lets the image passes
 * change each picture and presents the screen at the end. CallsOf takes the same way through
 * Collect without drawing, so it shows the calls after joining.
 */
#include "engine/graphics/Drawing.h"

#include <algorithm>
#include <map>
#include <tuple>

#include "engine/base/Log.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/ImagePass.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/textures/ScreenPicture.h"
#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

std::vector<Drawable*> g_drawables; // gaps are null until the next drawing
std::function<std::optional<Drawing::Place>(const SceneObject&)> g_placing;
std::vector<Ref<Texture>> g_lightMaps;
int g_callCount = 0;

// Sorting order weighs most, then the queue, then what goes in front, then solid before blending.
// Blending calls run from far to near, since each mixes with what is already behind it: one at
// distance 8 comes before one at 3.
bool ComesBefore(const DrawCall& a, const DrawCall& b) {
    if (a.sortingOrder != b.sortingOrder)
        return a.sortingOrder < b.sortingOrder;
    if (a.renderQueue != b.renderQueue)
        return a.renderQueue < b.renderQueue;
    if (a.inFront != b.inFront)
        return b.inFront;
    if (a.blends != b.blends)
        return b.blends;
    if (a.blends)
        return a.distance > b.distance;
    // What is solid hides the more the sooner it is there; equal ones stand together.
    if (a.kindDistance != b.kindDistance)
        return a.kindDistance < b.kindDistance;
    // The order of the addresses means nothing in itself, but it brings equal calls next to each
    // other, which JoinEqual relies on.
    if (auto order = std::tie(a.kind, a.material, a.part) <=> std::tie(b.kind, b.material, b.part); order != 0)
        return order < 0;
    return a.distance < b.distance;
}

bool AreEqual(const DrawCall& a, const DrawCall& b) {
    return a.kind.mesh && a.blends == b.blends && a.kind == b.kind && a.material == b.material && a.part == b.part &&
           a.sortingOrder == b.sortingOrder && a.renderQueue == b.renderQueue && a.inFront == b.inFront;
}

// Each kind is as near as the nearest one of it.
void MeasureKinds(std::vector<DrawCall>& calls) {
    static std::map<std::tuple<DrawCall::Kind, const Material*, int>, float> nearest;
    nearest.clear();
    for (DrawCall& call : calls) {
        call.kindDistance = call.distance;
        // Blending calls keep their own distance, for their order from far to near must not be
        // broken up by kind.
        if (!call.kind.mesh || call.blends)
            continue;
        // With one mesh at distances 9 and 4 and another at 6, both calls of the first get 4. They
        // stay together and come before the 6.
        auto [known, isNew] = nearest.try_emplace({call.kind, call.material, call.part}, call.distance);
        known->second = std::min(known->second, call.distance);
    }
    for (DrawCall& call : calls) {
        if (call.kind.mesh && !call.blends)
            call.kindDistance = nearest[{call.kind, call.material, call.part}];
    }
}

// Of equal neighbours the first draws all, as many as fit into one call, in their order.
void JoinEqual(std::vector<DrawCall>& calls) {
    size_t kept = 0;
    for (size_t i = 0; i < calls.size();) {
        int rows = calls[i].drawable->RowCount();
        // A drawable that needs no rows is drawn alone. With 30 rows each, and if there were room
        // for 100, three would go into one call.
        size_t most = rows > 0 ? static_cast<size_t>(Painter::mostRows / rows) : 1;
        size_t end = i + 1;
        while (end < calls.size() && end - i < most && AreEqual(calls[i], calls[end]))
            ++end;
        DrawCall joined = calls[i];
        joined.count = static_cast<int>(end - i);
        if (joined.count > 1) {
            // Only joined calls get shared rows, laid one after the other in sorted order;
            // firstRow tells Draw where they begin.
            std::span<Vector4> all = Painter::TakeRows(joined.count * rows, joined.firstRow);
            for (size_t j = i; j < end; ++j)
                calls[j].drawable->FillRows(
                    all.subspan((j - i) * static_cast<size_t>(rows), static_cast<size_t>(rows)));
        }
        // kept never passes i, so this overwrites only calls that have been dealt with.
        calls[kept++] = joined;
        i = end;
    }
    calls.resize(kept);
}

void Collect(const View& view, uint32_t layers, std::vector<DrawCall>& calls) {
    // Closes the gaps that SetListed left, as the loop below uses each pointer without a test.
    std::erase(g_drawables, nullptr);
    for (Drawable* drawable : g_drawables) {
        const SceneObject* object = drawable->DrawnObject();
        if ((layers >> drawable->DrawLayer() & 1) && (!object || object->IsInScene()))
            drawable->Collect(view, calls);
    }
    // The sort needs kindDistance, and joining looks only at neighbours, so these three steps
    // can't change places. The stable sort leaves calls that compare equal in the order in which
    // they were collected.
    MeasureKinds(calls);
    std::stable_sort(calls.begin(), calls.end(), ComesBefore);
    JoinEqual(calls);
}

} // namespace

// --- Drawable ---

Drawable::~Drawable() {
    // Otherwise g_drawables would keep a pointer to a drawable that is gone.
    SetListed(false);
}

// The test for no change keeps a drawable from being listed twice, and makes sure that the search
// below finds it.
void Drawable::SetListed(bool listed) {
    if (listed == m_listed)
        return;
    m_listed = listed;
    if (listed) {
        g_drawables.push_back(this);
        Drawing::Start();
    } else {
        // The latest come and go most.
        *std::find(g_drawables.rbegin(), g_drawables.rend(), this) = nullptr;
    }
}

// --- Drawing ---

void Drawing::Start() {
    static const JoinsFrame joined(Stage::Draw, Run);
}

// The count and the painter's rows start afresh before the first camera. Without a display the
// image passes still run, but nothing is shown.
void Drawing::Run() {
    g_callCount = 0;
    Painter::ForgetRows();
    for (Camera* camera : WatchedCameras())
        DrawCamera(*camera);
    if (!Display::Draws())
        return;
    ScreenPicture::DrawOverEverything();
    Display::Present();
}

// Without those whose texture nobody has looked at since they drew it.
std::vector<Camera*> Drawing::WatchedCameras() {
    std::vector<Camera*> cameras = Camera::All();
    if (!Display::Draws())
        return cameras;
    std::erase_if(cameras, [](const Camera* camera) { return camera->target && !camera->target->m_isWatched; });
    // The marks are cleared after the filter is through, so two cameras that share a target both
    // draw. Looking at the texture later sets the mark again for the next time.
    for (const Camera* camera : cameras) {
        if (camera->target)
            camera->target->m_isWatched = false;
    }
    return cameras;
}

void Drawing::DrawCamera(const Camera& camera) {
    // Its texture has been given back: the screen is no place for what it shows.
    if (camera.target.Id() && !camera.target)
        return;
    RenderTexture& picture = camera.target ? *camera.target : Display::Screen();
    if (Display::Draws()) {
        View view = camera.GetView();
        std::vector<DrawCall> calls;
        Collect(view, camera.layers, calls);
        Painter painter(picture, view);
        if (camera.light)
            painter.SetLight(*camera.light);
        if (camera.clear == CameraClear::Color)
            painter.ClearColor(camera.background);
        else if (camera.clear == CameraClear::Depth)
            painter.ClearDepth();
        for (const DrawCall& call : calls)
            call.drawable->Draw(painter, call);
        g_callCount += static_cast<int>(calls.size());
    }
    // Stands outside the test for a display, because passes are applied without one, too.
    RunPasses(camera, picture);
}

void Drawing::RunPasses(const Camera& camera, RenderTexture& picture) {
    // A pass may remove or stop others while it runs, so the list is gathered first and each one
    // is tested again before its turn.
    std::vector<Ref<ImagePass>> passes;
    for (Component* component : camera.Owner().Components()) {
        auto* pass = dynamic_cast<ImagePass*>(component);
        if (pass && pass->IsRunning())
            passes.push_back(pass);
    }
    for (const Ref<ImagePass>& pass : passes) {
        if (!pass || !pass->IsRunning())
            continue;
        // The pass draws into the picture, so it has to read from a copy of it.
        auto* source = new RenderTexture(picture.Width(), picture.Height(), false);
        // Copying reads the picture, which must not count as somebody looking at it; else a camera
        // with passes would never rest.
        bool isWatched = picture.m_isWatched;
        DrawImage(picture, *source);
        picture.m_isWatched = isWatched;
        // After a failed pass the copy is still given back and the next pass gets its turn.
        try {
            pass->Apply(*source, picture);
        } catch (const std::exception& error) {
            LogException("an image pass failed", error);
        }
        source->GiveBack();
    }
}

std::vector<DrawCall> Drawing::CallsOf(const Camera& camera) {
    std::vector<DrawCall> calls;
    Collect(camera.GetView(), camera.layers, calls);
    return calls;
}

int Drawing::CallCount() {
    // Without a display no calls were counted, so they are collected anew for each active camera,
    // at the cost of a whole gathering.
    if (Display::Draws())
        return g_callCount;
    int count = 0;
    for (const Camera* camera : Camera::All())
        count += static_cast<int>(CallsOf(*camera).size());
    return count;
}

void Drawing::SetPlacing(std::function<std::optional<Place>(const SceneObject&)> placing) {
    g_placing = std::move(placing);
}

std::optional<Drawing::Place> Drawing::PlaceOf(const SceneObject& object) {
    return g_placing ? g_placing(object) : std::nullopt;
}

void Drawing::SetLightMaps(std::vector<Ref<Texture>> maps) {
    g_lightMaps = std::move(maps);
}

int Drawing::LightMapCount() {
    return static_cast<int>(g_lightMaps.size());
}

Texture* Drawing::LightMap(int index) {
    // An index out of range, such as the -1 that stands for no light map, gives null.
    return index >= 0 && index < LightMapCount() ? g_lightMaps[static_cast<size_t>(index)].Get() : nullptr;
}

// --- Image passes ---

void DrawImage(Texture& source, RenderTexture& destination, const Material* material) {
    if (!Display::Draws())
        return;
    // Made at the first drawing, when there surely is a display, and again should it have gone.
    static Ref<Material> copy;
    if (!copy)
        copy = Material::Make("Image/Copy").release();
    Painter painter(destination, View());
    painter.DrawPicture(source, {0, 0}, {destination.Width(), destination.Height()}, {}, material ? *material : *copy);
}

DESCRIBE(ImagePass) {}

} // namespace engine
