/*
 * Makes, moves and draws particles. Once a frame RunAll updates each enabled system: Update first
 * ages and moves what flies, then lets Emit work out how many particles are due and Make start
 * them. Drawing goes through Collect, which asks for one call for each material, and Draw, which
 * builds rectangles that face the camera or draws a mesh for each particle. Particles are stored
 * either in world space or relative to the object without its scale, as `inWorld` says, so Move,
 * Make, the bounds and both ways of drawing have to agree on it.
 */
#include "engine/graphics/meshes/ParticleSystem.h"

#include <algorithm>
#include <cmath>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/graphics/Painter.h"
#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

constexpr float earthGravity = 9.81f;

std::vector<ParticleSystem*> g_systems; // the active ones

} // namespace

void ParticleSystem::OnEnable() {
    // A static local, so RunAll joins the frame once, when the first system is enabled.
    static const JoinsFrame joined(Stage::Particles, RunAll);
    Renderer::OnEnable();
    g_systems.push_back(this);
    m_chance.seed(InstanceId());
    Clear();
    m_playing = false;
    if (playsByItself)
        Play();
}

void ParticleSystem::OnDisable() {
    Renderer::OnDisable();
    std::erase(g_systems, this);
    m_playing = false;
    Clear();
}

void ParticleSystem::Play() {
    if (m_playing)
        return;
    m_playing = true;
    m_time = 0;
    m_due = 0;
    m_burst = false;
}

void ParticleSystem::Stop() {
    m_playing = false;
}

void ParticleSystem::Clear() {
    m_particles.clear();
}

float ParticleSystem::Chance(float from, float to) {
    return std::uniform_real_distribution<float>(0, 1)(m_chance) * (to - from) + from;
}

void ParticleSystem::RunAll() {
    auto delta = static_cast<float>(Frame::Delta());
    // Update must not enable or disable a system, as that would change the vector under this loop.
    for (ParticleSystem* system : g_systems)
        system->Update(delta);
}

void ParticleSystem::Update(float delta) {
    // Moves before emitting, because Make already carries new particles forward by their age; the
    // other way round they would fly part of the frame twice.
    if (!m_particles.empty())
        Move(delta);
    if (m_playing)
        Emit(delta);
}

void ParticleSystem::Move(float delta) {
    Vector3 fall(0, -gravity * earthGravity * delta, 0);
    if (!inWorld)
        fall = Owner().DirectionToLocal(fall);
    // With a drag of 0.5 and a frame of 0.1 seconds, 0.95 of the speed is left. The limit at zero
    // keeps a long frame from turning the flight round.
    float kept = std::max(0.0f, 1 - drag * delta);
    for (Particle& particle : m_particles) {
        particle.age += delta;
        particle.speed = particle.speed * kept + fall;
        particle.position += particle.speed * delta;
        particle.rotation += particle.rotationSpeed * delta;
    }
    // Leaves only particles whose age is below their lifetime, so that age divided by lifetime
    // stays below 1 when they are drawn.
    std::erase_if(m_particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
}

// Makes what is due between the last frame and this one.
void ParticleSystem::Emit(float delta) {
    float from = m_time - startDelay;
    m_time += delta;
    float to = m_time - startDelay;
    if (to < 0)
        return;
    float length = std::max(duration, 0.001f);
    // The part of this frame in which particles are made, without the delay and what lies past the
    // end. For a single duration of 1, a frame from 0.95 to 1.05 counts 0.05.
    float emitting = std::min(to, loop ? to : length) - std::max(from, 0.0f);
    if (emits) {
        // True when the frame crosses into a new duration: with a length of 1, from 0.95 to 1.05
        // the rounded-down quotient goes from 0 to 1. A frame that crosses several still makes one
        // burst.
        bool startsAgain = loop && std::floor(to / length) > std::floor(std::max(from, 0.0f) / length);
        if (!m_burst || startsAgain)
            Make(burst, 0);
        m_burst = true;
        // The remainder is carried over, so a low rate isn't lost: 10 a second at 0.016 seconds a
        // frame owes 0.16 more each time.
        m_due += std::max(0.0f, emitting) * rate;
        int count = ToInt(m_due);
        m_due -= static_cast<float>(count);
        // Spread over the frame, so that a slow one makes no clumps.
        for (int i = std::min(count, mostParticles); i > 0; --i)
            Make(1, emitting * static_cast<float>(i - 1) / static_cast<float>(count));
    }
    if (!loop && to >= length)
        m_playing = false;
}

// Where a particle begins, as a share of the shape's size, and which way it flies.
std::pair<Vector3, Vector3> ParticleSystem::ChooseStart() {
    Vector3 place(Chance(-1, 1), Chance(-1, 1), Chance(-1, 1));
    if (shape == ParticleShape::Disc)
        place.z = 0;
    Vector3 outwards = Normalized(place);
    if (shape == ParticleShape::Box)
        return {place, {0, 0, 1}};
    place = outwards * Chance(0, 1);
    if (shape != ParticleShape::Cone)
        return {place, outwards};
    // Tilts the forward direction by up to `spread` degrees; the turn around z below then spreads
    // it to all sides.
    Vector3 leaning = FromEuler({Chance(0, spread), 0, 0}) * Vector3(0, 0, 1);
    return {place, glm::angleAxis(glm::radians(Chance(0, 360)), Vector3(0, 0, 1)) * leaning};
}

// `age` is how long ago the particles began: they start that far along their way. Past
// mostParticles the rest are dropped.
void ParticleSystem::Make(int count, float age) {
    Vector3 size = shapeSize * Owner().WorldScale();
    Matrix4 space = inWorld ? Pose() : Matrix4(1);
    // Takes away a random share: a variety of 0.25 gives between 0.75 and 1 times the value.
    auto varied = [this](float value) { return value * (1 - Chance(0, variety)); };
    for (; count > 0 && ParticleCount() < mostParticles; --count) {
        auto [place, way] = ChooseStart();
        Particle particle{space * Vector4(place * size, 1),
                          glm::mat3(space) * way * varied(startSpeed),
                          age,
                          varied(startLifetime),
                          varied(startSize),
                          startRotation + Chance(0, 360) * variety,
                          Chance(0, 1) < 0.5f ? -rotationSpeed : rotationSpeed};
        particle.position += particle.speed * age;
        if (particle.lifetime > age)
            m_particles.push_back(particle);
    }
}

float ParticleSystem::SizeOf(const Particle& particle) const {
    return sizeOverLife.IsEmpty() ? particle.size : particle.size * sizeOverLife.At(particle.age / particle.lifetime);
}

Matrix4 ParticleSystem::Pose() const {
    return glm::translate(Matrix4(1), Owner().Position()) * glm::mat4_cast(Owner().Rotation());
}

Bounds ParticleSystem::WorldBounds() const {
    Bounds bounds = Bounds::Around(Vector3(0), Vector3(0));
    if (inWorld)
        bounds = Bounds::Around(Owner().Position(), Vector3(0));
    float largest = startSize;
    for (const Particle& particle : m_particles) {
        bounds.Add(particle.position);
        largest = std::max(largest, SizeOf(particle));
    }
    // The box grows by half the largest size on each side, since only the centers were added.
    bounds.min -= largest / 2;
    bounds.max += largest / 2;
    return inWorld ? bounds : bounds.Transformed(Pose());
}

void ParticleSystem::Collect(const View& view, std::vector<DrawCall>& calls) {
    if (m_particles.empty())
        return;
    Bounds bounds = WorldBounds();
    if (!view.Sees(bounds))
        return;
    for (const Ref<Material>& material : Materials())
        AddCall(view, material, 0, bounds.Center(), calls);
}

void ParticleSystem::Draw(Painter& painter, const DrawCall& call) {
    if (look == ParticleLook::Mesh)
        return DrawMeshes(painter, call);
    Matrix4 space = ParticlesToWorld();
    Vector3 right = painter.GetView().Right();
    Vector3 up = painter.GetView().Up();
    std::vector<BatchVertex> corners;
    corners.reserve(m_particles.size() * 4);
    for (const Particle& particle : m_particles) {
        Vector3 center = space * Vector4(particle.position, 1);
        float half = SizeOf(particle) / 2;
        float turn = glm::radians(particle.rotation);
        // Turns the camera's right and up by the particle's rotation; at 90 degrees x points along
        // up and y against right.
        Vector3 x = (right * std::cos(turn) + up * std::sin(turn)) * half;
        Vector3 y = (up * std::cos(turn) - right * std::sin(turn)) * half;
        size_t first = corners.size();
        corners.insert(corners.end(), {{center - x - y, {0, 0}, {}},
                                       {center - x + y, {0, 1}, {}},
                                       {center + x + y, {1, 1}, {}},
                                       {center + x - y, {1, 0}, {}}});
        corners[first].SetColor(Mix(startColor, endColor, particle.age / particle.lifetime));
        for (size_t i = 1; i < 4; ++i)
            std::copy_n(corners[first].color, 4, corners[first + i].color);
    }
    painter.DrawRectangles(corners, *call.material);
}

void ParticleSystem::DrawMeshes(Painter& painter, const DrawCall& call) {
    if (!mesh)
        return;
    for (const Particle& particle : m_particles) {
        // The mesh is scaled first, then turned around y, then moved, as the matrices apply from
        // the last to the first.
        Matrix4 place = glm::translate(ParticlesToWorld(), particle.position);
        place = glm::rotate(place, glm::radians(particle.rotation), Vector3(0, 1, 0));
        painter.DrawMesh(*mesh, wholeMesh, glm::scale(place, Vector3(SizeOf(particle))), *call.material,
                         {.color = Mix(startColor, endColor, particle.age / particle.lifetime)});
    }
}

DESCRIBE_ENUM(ParticleLook) {
    MEMBER(Billboard);
    MEMBER(Mesh);
}

DESCRIBE_ENUM(ParticleShape) {
    MEMBER(Sphere);
    MEMBER(Disc);
    MEMBER(Box);
    MEMBER(Cone);
}

DESCRIBE(ParticleSystem) {
    FIELD(playsByItself);
    FIELD(startDelay);
    FIELD(duration);
    FIELD(loop);
    FIELD(emits);
    FIELD(rate);
    FIELD(burst);
    FIELD(mostParticles);
    FIELD(shape);
    FIELD(shapeSize);
    FIELD(spread);
    FIELD(startLifetime);
    FIELD(startSpeed);
    FIELD(startSize);
    FIELD(startRotation);
    FIELD(rotationSpeed);
    FIELD(variety);
    FIELD(gravity);
    FIELD(drag);
    FIELD(inWorld);
    FIELD(startColor);
    FIELD(endColor);
    FIELD(sizeOverLife);
    FIELD(look);
    FIELD(mesh);
    METHOD(Play);
    METHOD(Stop);
    METHOD(Clear);
    METHOD(IsPlaying);
    METHOD(IsAlive);
}

} // namespace engine
