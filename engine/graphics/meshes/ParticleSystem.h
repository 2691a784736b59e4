// Sparks, smoke, glitter: many small pictures or meshes that fly for a while. It starts clean whenever its object
// becomes active.
#pragma once

#include <random>

#include "engine/animation/Curve.h"
#include "engine/graphics/meshes/Mesh.h"
#include "engine/graphics/Renderer.h"

namespace engine {

enum class ParticleLook {
    Billboard, // faces the camera
    Mesh
};

// Where particles begin, and which way they fly: away from the middle, or forward in a cone.
enum class ParticleShape { Sphere, Disc, Box, Cone };

class ParticleSystem : public Renderer {
    DESCRIBED(ParticleSystem, Renderer)

public:
    bool playsByItself = true;
    float startDelay = 0; // seconds
    float duration = 1;   // seconds in which particles are made, over and over with `loop`
    bool loop = true;

    bool emits = true;
    float rate = 10; // particles a second
    int burst = 0;   // more of them at the start of each duration
    int mostParticles = 500;
    ParticleShape shape = ParticleShape::Cone;
    Vector3 shapeSize{0}; // half of the whole; it grows with the object's scale
    float spread = 25;    // of a cone, in degrees to each side

    float startLifetime = 1; // seconds
    float startSpeed = 1;
    float startSize = 0.2f;
    float startRotation = 0; // degrees
    float rotationSpeed = 0; // degrees a second, either way round
    float variety = 0;       // by which share lifetime, speed and size differ, and the rotation by that of a full turn
    float gravity = 0;       // 1 falls as things do on earth
    float drag = 0;          // share of the speed that is lost in a second
    bool inWorld = true;     // particles stay behind when the object moves

    Color startColor;
    Color endColor{1, 1, 1, 0};
    Curve sizeOverLife; // factor of the size, from 0 to 1; none: stays the same

    ParticleLook look = ParticleLook::Billboard;
    Ref<Mesh> mesh;

    void Play(); // from the beginning, unless it plays already
    void Stop(); // makes no more; those that fly finish their flight
    void Clear();
    bool IsPlaying() const { return m_playing; }
    // Whether something is still to be seen or to come.
    bool IsAlive() const { return m_playing || !m_particles.empty(); }
    int ParticleCount() const { return static_cast<int>(m_particles.size()); }

    Bounds WorldBounds() const override;
    void Collect(const View& view, std::vector<DrawCall>& calls) override;
    void Draw(Painter& painter, const DrawCall& call) override;
    void OnEnable() override;
    void OnDisable() override;

private:
    struct Particle {
        Vector3 position; // in the world, or from the object without its scale
        Vector3 speed;
        float age;
        float lifetime;
        float size;
        float rotation; // degrees
        float rotationSpeed;
    };

    static void RunAll();
    void Update(float delta);
    void Move(float delta);
    void Emit(float delta);
    void Make(int count, float age);
    std::pair<Vector3, Vector3> ChooseStart();
    float Chance(float from, float to);
    // The object's turn and place, without its scale.
    Matrix4 Pose() const;
    Matrix4 ParticlesToWorld() const { return inWorld ? Matrix4(1) : Pose(); }
    float SizeOf(const Particle& particle) const;
    void DrawMeshes(Painter& painter, const DrawCall& call);

    std::vector<Particle> m_particles;
    bool m_playing = false;
    bool m_burst = false;      // the first one has been made
    float m_time = 0;          // since the play, with the delay
    float m_due = 0;           // particles that the rate still owes
    std::minstd_rand m_chance; // of its own, so that effects never change the game's
};

} // namespace engine
