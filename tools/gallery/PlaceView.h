// A place of the game as players see it, with all that stands there.
#pragma once

#include <string>
#include <vector>

#include "engine/graphics/Camera.h"
#include "engine/objects/Component.h"

namespace tools {

class PlaceView : public engine::Component {
    DESCRIBED(PlaceView, Component)

public:
    // The numbers of all scenes that are packed.
    static std::vector<int> Scenes();

    // False, with an error line, when it isn't packed.
    bool Open(int scene);
    // Where a player would stand.
    void LookAt(const engine::Vector2& place);
    const engine::Vector2& Place() const { return m_place; }
    // 1 is what players see.
    void SetDistance(float distance);

    engine::Camera& GetCamera();

    void OnDestroy() override;

private:
    void Clear();
    void AddThings(int scene);
    void UpdateCamera();

    engine::Ref<engine::SceneObject> m_world;
    engine::Ref<engine::Camera> m_camera;
    engine::Vector2 m_size{0};
    engine::Vector2 m_place{0};
    float m_distance = 1;
};

} // namespace tools
