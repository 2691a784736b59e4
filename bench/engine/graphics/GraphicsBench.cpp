#include <benchmark/benchmark.h>

#include "engine/animation/Animation.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/Drawing.h"
#include "engine/graphics/meshes/ModelTemplate.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"

namespace engine {

namespace {

constexpr int bones = 30;

// A tree of bones, each with turning and moving keys, that bend a tube.
ModelData MakeFigure() {
    ModelData model;
    MeshData& mesh = model.meshes.emplace_back();
    ModelData::Clip& clip = model.clips.emplace_back();
    clip.name = "run";
    clip.length = 1;
    clip.loop = true;
    ModelData::Node skin;
    for (int i = 0; i < bones; ++i) {
        ModelData::Node& bone = model.nodes.emplace_back();
        bone.name = "bone" + std::to_string(i);
        bone.parent = i ? (i - 1) / 2 : -1;
        bone.position = {0, 0.2f, 0};
        skin.joints.push_back(i);
        mesh.meshToJoint.emplace_back(1);
        for (float x : {-0.1f, 0.1f, 0.0f}) {
            mesh.positions.emplace_back(x, x == 0 ? 0.2f : 0, 0);
            mesh.joints.emplace_back(i, 0, 0, 0);
            mesh.weights.emplace_back(1, 0, 0, 0);
        }
        for (ModelData::Target target : {ModelData::Target::Rotation, ModelData::Target::Position}) {
            ModelData::Track& track = clip.tracks.emplace_back();
            track.node = i;
            track.target = target;
            for (int key = 0; key <= 10; ++key) {
                Quaternion turn = FromEuler({static_cast<float>(key % 5) * 10, 0, static_cast<float>(key % 3) * 5});
                track.times.push_back(static_cast<float>(key) / 10);
                track.values.push_back(target == ModelData::Target::Rotation ? Vector4(turn.x, turn.y, turn.z, turn.w)
                                                                             : Vector4(0, 0.2f, 0.001f * key, 0));
            }
        }
    }
    mesh.parts.emplace_back();
    for (uint32_t i = 0; i < mesh.positions.size(); ++i)
        mesh.parts[0].indices.push_back(i);
    skin.name = "skin";
    skin.mesh = 0;
    model.nodes.push_back(skin);
    return model;
}

Camera* MakeScene(int figures) {
    auto* camera = SceneObject::Make("camera")->AddComponent<Camera>();
    camera->Owner().SetPosition({0, 2, -30});
    SceneObject* figure = MakeModelTemplate(MakeFigure(), "figure");
    for (int i = 0; i < figures; ++i)
        Copy(*figure)->SetPosition({static_cast<float>(i % 20) - 10, 0, static_cast<float>(i / 20)});
    figure->Destroy();
    return camera;
}

// All that a frame does before the first drawing call: clips, nodes, joints, what is seen and in which order.
void FrameOf200PlayingFigures(benchmark::State& state) {
    Camera* camera = MakeScene(200);
    Frame::Step(0.01);
    for (auto _ : state) {
        Frame::Step(0.016);
        benchmark::DoNotOptimize(Drawing::CallsOf(*camera));
    }
    state.counters["drawing calls"] = static_cast<double>(Drawing::CallsOf(*camera).size());
    Scene::Clear();
}
BENCHMARK(FrameOf200PlayingFigures)->Unit(benchmark::kMicrosecond);

// The same with the drawing calls, in software where there is no graphics card.
void DrawnFrameOf200PlayingFigures(benchmark::State& state) {
    if (!Display::Open(DisplayMode::Offscreen))
        return state.SkipWithError("no display");
    MakeScene(200);
    Frame::Step(0.01);
    for (auto _ : state)
        Frame::Step(0.016);
    Scene::Clear();
    Display::Close();
}
BENCHMARK(DrawnFrameOf200PlayingFigures)->Unit(benchmark::kMicrosecond);

void FrameOf10000Particles(benchmark::State& state) {
    for (int i = 0; i < 50; ++i) {
        auto* system = SceneObject::Make("sparks")->AddComponent<ParticleSystem>();
        system->burst = 200;
        system->duration = system->startLifetime = 1e6f;
    }
    Frame::Step(0.01);
    for (auto _ : state)
        Frame::Step(0.016);
    Scene::Clear();
}
BENCHMARK(FrameOf10000Particles)->Unit(benchmark::kMicrosecond);

} // namespace

} // namespace engine
