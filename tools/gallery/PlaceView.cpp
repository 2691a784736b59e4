#include "tools/gallery/PlaceView.h"

#include <algorithm>

#include <fmt/format.h>

#include "client/ui/widgets/SceneTerrain.h"
#include "client/world/grid/ScenePlacements.h"
#include "client/world/grid/WalkGrid.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/graphics/Renderer.h"

namespace tools {

using engine::Bundle;
using engine::SceneObject;
using engine::Vector3;

namespace {

constexpr Vector3 eyeFromPlayer{-8.5f, 11.7f, -8.5f};

template <class T>
T* Find(const char* kind, int number) {
    std::string name = fmt::format("{}_{}", kind, number);
    Bundle* bundle = Bundle::Load(fmt::format("{}/{}/{}.asset", engine::Folders::Assets(), kind, name));
    return bundle ? bundle->Get<T>(name) : nullptr;
}

} // namespace

std::vector<int> PlaceView::Scenes() {
    std::vector<int> scenes;
    for (const std::string& file : engine::Files::List(engine::Folders::Assets() + "/scene")) {
        std::string number = file.substr(file.find('_') + 1);
        if (auto scene = engine::ParseNumber<int>(number.substr(0, number.find('.'))))
            scenes.push_back(*scene);
    }
    return scenes;
}

bool PlaceView::Open(int scene) {
    Clear();
    auto* asset = Find<engine::SceneAsset>("scene", scene);
    if (!asset) {
        engine::LogError("the place {} isn't packed", scene);
        return false;
    }
    m_world = Copy(*asset->root);
    m_size = {0, 0};
    if (auto* terrain = m_world->GetComponentBelow<client::SceneTerrain>())
        m_size = {terrain->TerrainSize.x, terrain->TerrainSize.z};
    AddThings(scene);
    LookAt(m_size / 2.0f);
    return true;
}

void PlaceView::AddThings(int scene) {
    auto* data = Find<engine::DataAsset>("scenemodelsdata", scene);
    if (!data)
        return;
    for (const client::ScenePlacement& placement : client::ReadPlacements(data->Bytes())) {
        auto* model = Find<SceneObject>("scenemodel", static_cast<int>(placement.modelID));
        if (!model)
            continue;
        SceneObject* thing = Copy(*model, m_world.Get());
        thing->SetPosition(placement.position);
        thing->SetEuler(placement.rotate);
        thing->SetLocalScale(placement.scale);
        size_t next = 0;
        thing->VisitComponentsBelow(engine::ClassOf<engine::Renderer>(), true, [&](engine::Component& component) {
            if (next >= placement.lights.size())
                return;
            auto& renderer = static_cast<engine::Renderer&>(component);
            renderer.lightMap = placement.lights[next].index;
            renderer.lightMapPlace = placement.lights[next++].place;
        });
    }
}

void PlaceView::LookAt(const engine::Vector2& place) {
    m_place = glm::clamp(place, engine::Vector2(0), m_size);
    UpdateCamera();
}

void PlaceView::SetDistance(float distance) {
    m_distance = std::clamp(distance, 0.5f, 6.0f);
    UpdateCamera();
}

engine::Camera& PlaceView::GetCamera() {
    if (!m_camera) {
        m_camera = SceneObject::Make("PlaceCamera")->AddComponent<engine::Camera>();
        m_camera->fieldOfView = 33;
        m_camera->nearClip = 1;
        m_camera->layers = 1;
        m_camera->background = {0.03f, 0.04f, 0.09f, 1};
    }
    return *m_camera;
}

void PlaceView::UpdateCamera() {
    Vector3 player(m_place.x, 0, m_place.y);
    engine::Camera& camera = GetCamera();
    camera.Owner().SetPosition(player + eyeFromPlayer * m_distance);
    camera.Owner().LookAt(player);
    camera.farClip = 80 * std::max(1.0f, m_distance);
}

void PlaceView::Clear() {
    if (m_world)
        m_world->Destroy();
}

void PlaceView::OnDestroy() {
    Clear();
    if (m_camera)
        m_camera->Owner().Destroy();
}

DESCRIBE(PlaceView) {
    METHOD(Scenes);
    METHOD(Open);
    METHOD(LookAt);
    METHOD(Place);
    METHOD(SetDistance);
}

} // namespace tools
