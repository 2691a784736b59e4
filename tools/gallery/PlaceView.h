// A place of the game as players see it, with all that stands there. The gallery flies over it; on demand it shows
// where nobody walks, who is where, and where monsters appear.
#pragma once

#include <string>
#include <vector>

#include "client/world/grid/TileMap.h"
#include "engine/objects/Component.h"
#include "tools/gallery/Packed.h"
#include "tools/gallery/Stage.h"

namespace tools {

class PlaceView : public engine::Component {
    DESCRIBED(PlaceView, Component)

public:
    // The numbers of all scenes that are packed.
    static std::vector<int> Scenes() { return PackedNumbers("terrain"); }
    // As players read it.
    static std::string NameOf(int scene);

    // Shows the place in a texture widget instead of the whole screen; names stand below the given object.
    void ShowIn(engine::SceneObject* widget, engine::SceneObject* names);

    // False, with an error line, when it isn't packed.
    bool Open(int scene);
    // Where a player would stand.
    void LookAt(const engine::Vector2& place);
    const engine::Vector2& Place() const { return m_place; }
    // Moves the ground with the finger, by pixels of the screen.
    void Drag(const engine::Vector2& way);
    // 1 is what players see.
    void SetDistance(float distance);

    void ShowGrid(bool isShown);
    void ShowNames(bool isShown);
    void ShowSpawns(bool isShown);

    engine::Camera& GetCamera() { return m_stage.GetCamera(); }

    void OnLateFrame() override;
    void OnDestroy() override;

private:
    struct Name {
        engine::Vector3 place{0};
        engine::Ref<engine::SceneObject> label;
        bool isSpawn = false;
    };

    void Clear();
    void AddThings(int scene);
    void AddTiles(int scene);
    void AddGrid(int scene);
    void AddTables(int scene);
    void AddName(std::string text, const engine::Vector3& place, const engine::Color& color, bool isSpawn = false);
    void UpdateCamera();

    engine::Ref<engine::SceneObject> m_world;
    engine::Ref<engine::SceneObject> m_grid;
    engine::Ref<engine::SceneObject> m_spawns;
    Stage m_stage;
    engine::Ref<engine::SceneObject> m_widget;
    engine::Ref<engine::SceneObject> m_nameHolder;
    std::vector<Name> m_names;
    client::TileMap m_tiles; // of a painted place
    std::vector<engine::Owned<engine::Texture>> m_pictures;
    engine::Vector2 m_size{0};
    engine::Vector2 m_place{0};
    float m_distance = 1;
    bool m_areGridsShown = false;
    bool m_areNamesShown = false;
    bool m_areSpawnsShown = false;
};

} // namespace tools
