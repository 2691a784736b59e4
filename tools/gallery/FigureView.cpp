/*
 * Shows one packed model on a patch of ground, with a weapon and wings if wished, and draws it
 * into the texture widget of its owner. Weapons, Wings and Figures sort the model numbers by what
 * the tables say of them. Show, Hold and Wear each change one choice and end in Dress, which hangs
 * the things on, starts the clip and fits the camera. The chosen weapon, wings and clip are
 * remembered, so they pass on to the next figure. Figure and things stand under m_stand, which
 * turns; ground and sun are under m_ground, which doesn't.
 */
#include "tools/gallery/FigureView.h"

#include <algorithm>
#include <map>

#include "client/toolbox/scene/SkeletonPoint.h"
#include "engine/base/Log.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "tables/XCfgAlmirah.h"
#include "tables/XCfgItem.h"
#include "tables/XCfgMonster.h"
#include "tables/XCfgMount.h"
#include "tables/XCfgNewWind.h"
#include "tables/XCfgNpcData.h"
#include "tables/XCfgRide.h"
#include "tools/gallery/Packed.h"

namespace tools {

using engine::Animation;
using engine::Color;
using engine::SceneObject;
using engine::Vector3;

namespace {

// A round patch of a colour that fades out: the ground, and the figure's shade on it.
void AddPatch(SceneObject& parent, float radius, float height, const Color& color) {
    // Point 0 is the middle with the full colour, 1 to 32 are the rim with alpha 0, and blending
    // between them makes the fade. The remainder closes the circle: for i = 31 the triangle is 0,
    // 32, 1.
    constexpr int rim = 32;
    engine::MeshData mesh{.parts = std::vector<engine::MeshData::Part>(1)};
    mesh.positions.emplace_back(0, height, 0);
    mesh.colors.emplace_back(color.r, color.g, color.b, color.a);
    for (uint32_t i = 0; i < rim; ++i) {
        float angle = glm::radians(360.0f / rim) * static_cast<float>(i);
        mesh.positions.emplace_back(std::sin(angle) * radius, height, std::cos(angle) * radius);
        mesh.colors.emplace_back(color.r, color.g, color.b, 0);
        mesh.parts[0].indices.insert(mesh.parts[0].indices.end(), {0, i + 1, (i + 1) % rim + 1});
    }
    auto* renderer = SceneObject::Make("Patch", &parent)->AddComponent<engine::MeshRenderer>();
    renderer->mesh = engine::Mesh::Make(std::move(mesh)).release();
    // Made with the first patch and shared by all later ones.
    static engine::Ref<engine::Material> material;
    if (!material)
        material = engine::Material::Make("Unlit/Transparent").release();
    renderer->SetFirstMaterial(material.Get());
}

constexpr int dress = 1; // in the wardrobe

// emplace leaves a name that is already there, so the order of the tables decides: a model used by
// both a person and a monster gets the person's name. Put a new table where its names should rank.
std::map<int, std::string> FindNames() {
    std::map<int, std::string> names;
    auto add = [&names](auto model, std::string_view name) { names.emplace(static_cast<int>(model), name); };
    for (const auto& row : RowsOf<client::XCfgNpcDataMgr>("XCfgNpcData"))
        add(row.modelid(), row.name());
    for (const auto& row : RowsOf<client::XCfgMonsterMgr>("XCfgMonster"))
        add(row.Modelid(), row.Name());
    for (const auto& row : RowsOf<client::XCfgMountMgr>("XCfgMount"))
        add(row.ModelId(), row.MountName());
    for (const auto& row : RowsOf<client::XCfgRideMgr>("XCfgRide"))
        add(row.ModelId(), row.RideName());
    for (const auto& row : RowsOf<client::XCfgNewWindMgr>("XCfgNewWind"))
        add(row.WindID(), row.WindName());
    for (const auto& row : RowsOf<client::XCfgItemMgr>("XCfgItem"))
        add(row.ModelId(), row.Name());
    for (const auto& row : RowsOf<client::XCfgAlmirahMgr>("XCfgAlmirah"))
        add(row.id(), row.name());
    return names;
}

} // namespace

// Items count by the model they name, wardrobe rows by their own id unless they are dresses. A
// model may be in both tables; unique drops equal neighbours only, hence the sort before it.
std::vector<int> FigureView::Weapons() {
    std::vector<int> weapons;
    for (const auto& row : RowsOf<client::XCfgItemMgr>("XCfgItem")) {
        if (row.ModelId() > 0)
            weapons.push_back(static_cast<int>(row.ModelId()));
    }
    for (const auto& row : RowsOf<client::XCfgAlmirahMgr>("XCfgAlmirah")) {
        if (row.type() != dress)
            weapons.push_back(row.id());
    }
    std::sort(weapons.begin(), weapons.end());
    weapons.erase(std::unique(weapons.begin(), weapons.end()), weapons.end());
    return weapons;
}

std::vector<int> FigureView::Wings() {
    std::vector<int> wings;
    for (const auto& row : RowsOf<client::XCfgNewWindMgr>("XCfgNewWind"))
        wings.push_back(static_cast<int>(row.WindID()));
    return wings;
}

// What is left of the packed models once those that are worn or held are taken out. A model newly
// entered in one of those tables therefore vanishes from this list.
std::vector<int> FigureView::Figures() {
    std::vector<int> figures = PackedNumbers("model");
    // The heroes who leap up to the camera do so only in the scene for which they are made.
    std::erase_if(figures, [](int model) { return model >= 10011 && model <= 10013; });
    for (const std::vector<int>& worn : {Weapons(), Wings()})
        std::erase_if(figures, [&](int model) { return std::count(worn.begin(), worn.end(), model) > 0; });
    return figures;
}

// The names are gathered at the first call and kept, so later changes of the tables don't show. A
// model without a name gets its number as text.
std::string FigureView::NameOf(int model) {
    static const std::map<int, std::string> names = FindNames();
    auto found = names.find(model);
    return found != names.end() ? found->second : std::to_string(model);
}

// If the model isn't packed, it gives false before anything is touched, and the former figure
// stays.
bool FigureView::Show(int model) {
    auto* source = FindPacked<SceneObject>("model", model);
    if (!source) {
        engine::LogError("the model {} isn't packed", model);
        return false;
    }
    // Made once, at the first figure; later figures find the stand as it was last turned.
    if (!m_stand) {
        m_stand = SceneObject::Make("Stand");
        m_ground = SceneObject::Make("Ground");
        AddPatch(*m_ground, 1.15f, -0.02f, {0.42f, 0.5f, 0.26f, 0.9f});
        // A little above the ground patch, so the shade is seen on it, and both just below the
        // feet at 0.
        AddPatch(*m_ground, 0.6f, -0.01f, {0.12f, 0.08f, 0.2f, 0.8f});
        m_ground->SetLayerOfAll(Stage::layer);
        // Under the ground and not the stand, so the light keeps its direction while the figure
        // turns.
        SceneObject* sun = SceneObject::Make("Sun", m_ground.Get());
        sun->SetEuler({45, 140, 0});
        auto* light = sun->AddComponent<engine::Light>();
        light->color = {0.98f, 0.73f, 0.42f, 1}; // as in the village
        light->ambient = {0.48f, 0.52f, 0.74f, 1};
        light->strength = 1;
        Turn(20);
    }
    if (m_figure)
        m_figure->Destroy();
    m_figure = Copy(*source, m_stand.Get());
    m_figure->SetLocalPosition(Vector3(0));
    Dress();
    return true;
}

// 0 or less takes the weapon away. Before the first Show the number is just kept, and Dress uses
// it once there is a figure.
void FigureView::Hold(int weapon) {
    m_weapon = weapon;
    Dress();
}

void FigureView::Wear(int wings) {
    m_wings = wings;
    Dress();
}

void FigureView::Dress() {
    // The order below matters: new copies must hang before the layer is set on everything, before
    // the clip starts on them too, and before Frame measures the whole.
    if (!m_figure)
        return;
    Hang(m_heldThing, m_weapon, hand);
    Hang(m_wornThing, m_wings, back);
    m_stand->SetLayerOfAll(Stage::layer);
    Play(m_clip);
    Frame();
}

// Weapons move with the figure's own joints, so they stand where it stands; wings hang on its back.
void FigureView::Hang(engine::Ref<SceneObject>& thing, int model, int point) {
    // The old thing goes in any case, so a figure without the point, or a model that isn't packed,
    // leaves the place empty instead of keeping the former thing.
    if (thing)
        thing->Destroy();
    thing = nullptr;
    auto* points = m_figure->GetComponent<client::SkeletonPoint>();
    SceneObject* place = points ? points->GetPoint(point) : nullptr;
    auto* source = model > 0 ? FindPacked<SceneObject>("model", model) : nullptr;
    if (!place || !source)
        return;
    // A weapon becomes a child of the figure, yet still needs the hand point to exist: a figure
    // without one holds nothing.
    thing = Copy(*source, point == hand ? m_figure.Get() : place);
    thing->SetLocalPosition(Vector3(0));
}

// Clips of the figure alone, not of weapon or wings; empty as long as there is no figure.
std::vector<std::string> FigureView::Clips() const {
    std::vector<std::string> names;
    auto* animation = m_figure ? m_figure->GetComponent<Animation>() : nullptr;
    if (!animation)
        return names;
    for (const engine::ClipState* state : animation->States())
        names.push_back(state->Name());
    return names;
}

void FigureView::Play(const std::string& clip) {
    // Kept even if this figure lacks the clip, so that the next one that has it plays it.
    m_clip = clip;
    for (const engine::Ref<SceneObject>& part : {m_figure, m_heldThing, m_wornThing}) {
        auto* animation = part ? part->GetComponent<Animation>() : nullptr;
        if (!animation)
            continue;
        // Each part looks for itself: one without the clip falls back to "idle", and one that
        // lacks this too is left as it is.
        engine::ClipState* state = animation->State(clip);
        if (!state)
            state = animation->State("idle");
        if (!state)
            continue;
        state->wrap = engine::WrapMode::Loop;
        animation->Play(state->Name());
        // Back to the start, so that figure, weapon and wings move in step even if one of them was
        // already playing.
        state->SetTime(0);
    }
}

// Adds to the present turn and does nothing before the first Show.
void FigureView::Turn(float degrees) {
    if (m_stand)
        m_stand->SetEuler({0, m_stand->Euler().y + degrees, 0});
}

// All of it is seen, however large it is.
void FigureView::Frame() {
    // Only what is under the stand is measured. The ground is scaled from the result, so counting
    // it would make it grow from one call to the next.
    engine::Bounds bounds;
    m_stand->VisitComponentsBelow(engine::ClassOf<engine::Renderer>(), true, [&](engine::Component& component) {
        bounds.Add(static_cast<engine::Renderer&>(component).WorldBounds());
    });
    if (bounds.IsEmpty())
        bounds = engine::Bounds::Around({0, 1, 0}, {2, 2, 2});
    // The greatest distance from the axis at 0, not half the width: from -0.5 to 1.2 it gives 1.2,
    // as the figure turns about that axis.
    float wide = std::max({-bounds.min.x, bounds.max.x, -bounds.min.z, bounds.max.z}); // however it is turned
    // At least 0.5, so that the camera doesn't come too close to tiny things.
    float reach = std::max({wide, bounds.Size().y / 2, 0.5f});
    Vector3 middle(0, bounds.Center().y, 0);
    m_ground->SetLocalScale(Vector3(reach));
    engine::Camera& camera = m_stage.GetCamera();
    constexpr float fieldOfView = 33;
    camera.fieldOfView = fieldOfView;
    camera.background = {0.12f, 0.1f, 0.11f, 0};
    // A ball of radius reach fills the view at reach / sin(16.5 degrees); 1.2 leaves a margin. For
    // a reach of 1 that is about 4.2 back and 1.7 up.
    camera.Owner().SetPosition(middle + Vector3(0, 0.4f, 1) * (reach * 1.2f / std::sin(glm::radians(fieldOfView / 2))));
    camera.Owner().LookAt(middle);
}

// Without a texture widget on the owner nothing is drawn.
void FigureView::OnLateFrame() {
    if (auto* widget = Owner().GetComponent<engine::TextureWidget>())
        m_stage.DrawInto(*widget);
}

// Stand and ground are made without a parent, so they wouldn't go with the owner. The figure and
// its things go with the stand, the sun with the ground.
void FigureView::OnDestroy() {
    for (const engine::Ref<SceneObject>& part : {m_stand, m_ground}) {
        if (part)
            part->Destroy();
    }
}

// Dress, Hang and Frame aren't listed; they are reached through Show, Hold and Wear.
DESCRIBE(FigureView) {
    METHOD(Figures);
    METHOD(Weapons);
    METHOD(Wings);
    METHOD(NameOf);
    METHOD(Show);
    METHOD(Hold);
    METHOD(Wear);
    METHOD(Clips);
    METHOD(Play);
    METHOD(Turn);
}

} // namespace tools
