#include "engine/graphics/Light.h"

#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

std::vector<Light*> g_lights; // the active ones

} // namespace

void Light::OnEnable() {
    g_lights.push_back(this);
}

void Light::OnDisable() {
    std::erase(g_lights, this);
}

Light::Values Light::Now() {
    static const Light usual;
    const Light& light = g_lights.empty() ? usual : *g_lights.front();
    Vector3 direction = g_lights.empty() ? Normalized(Vector3(-0.4f, -1, 0.6f)) : light.Owner().Forward();
    return {direction, Vector3(light.color.r, light.color.g, light.color.b) * light.strength,
            Vector3(light.ambient.r, light.ambient.g, light.ambient.b)};
}

DESCRIBE(Light) {
    FIELD(color);
    FIELD(ambient);
    FIELD(strength);
}

} // namespace engine
