// Any model of the game, turned by hand, in any of its clips, with what it can hold and wear.
#pragma once

#include <string>
#include <vector>

#include "engine/animation/Animation.h"
#include "engine/objects/Component.h"
#include "tools/gallery/Stage.h"

namespace tools {

class FigureView : public engine::Component {
    DESCRIBED(FigureView, Component)

public:
    // The numbers of the models that stand by themselves, of what hands hold, and of wings.
    static std::vector<int> Figures();
    static std::vector<int> Weapons();
    static std::vector<int> Wings();
    // As the first table that knows the model calls its owner.
    static std::string NameOf(int model);

    // False, with an error line, when it isn't packed. It keeps weapon and wings where it has a place for them.
    bool Show(int model);
    // 0 takes them away.
    void Hold(int weapon);
    void Wear(int wings);

    // The names of its clips.
    std::vector<std::string> Clips() const;
    // Again and again, also what is meant to happen once.
    void Play(const std::string& clip);

    void Turn(float degrees);

    void OnLateFrame() override;
    void OnDestroy() override;

private:
    // The bone table's numbers.
    static constexpr int hand = 5, back = 20;

    void Dress();
    void Hang(engine::Ref<engine::SceneObject>& thing, int model, int point);
    void Frame();

    Stage m_stage;
    engine::Ref<engine::SceneObject> m_stand; // turns
    engine::Ref<engine::SceneObject> m_ground;
    engine::Ref<engine::SceneObject> m_figure;
    engine::Ref<engine::SceneObject> m_heldThing;
    engine::Ref<engine::SceneObject> m_wornThing;
    int m_weapon = 0;
    int m_wings = 0;
    std::string m_clip;
};

} // namespace tools
