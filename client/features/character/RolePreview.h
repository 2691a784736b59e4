// The player in the character window, in his own gear or in what he tries on. The floor may mirror him, and a finger
// turns him.
#pragma once

#include <memory>

#include "client/presentation/avatar/X3dAvatar.h"
#include "client/presentation/previews/X3dModelRTT.h"

namespace client {

class RolePreview : public Object {
    DESCRIBED(RolePreview, Object)

public:
    struct Gear {
        uint32_t model = 0, weapon = 0, secondWeapon = 0;
        int wings = 0; // 0 is none

        bool operator==(const Gear&) const = default;
        // The player with these; 0 is what he has. A quest may have made something else of him: here he is himself.
        static Gear TriedOn(uint32_t model, uint32_t weapon, uint32_t secondWeapon);
    };
    // What the picture shows: half of its height, and how far his feet stand below its middle, in units.
    struct View {
        float size = 2.5f, feet = 1.25f;
    };

    RolePreview() = default;
    explicit RolePreview(const View& view) : m_view(view) {}
    ~RolePreview() override { End(); }

    // He greets when he comes into the picture, and stays turned when he puts on something else.
    void Show(const Gear& gear, TextureWidget* picture, TextureWidget* reflection);
    // Whoever drags on that object turns him.
    void ListenTo(SceneObject& touched);
    void SetVisible(bool isVisible);
    void End();
    // While he is shown; for effects.
    X3dAvatar* Avatar() const { return m_avatar.get(); }

private:
    void OnBodyStands(X3dAvatar*);
    void Greet();
    void OnDragClickPanel(SceneObject*, Vector2 way);
    void PutOnLayer(X3dModel* piece) const;

    std::shared_ptr<X3dAvatar> m_avatar; // while he is shown
    std::unique_ptr<X3dModelRTT> m_rtt;
    Ref<TextureWidget> m_picture, m_reflection;
    View m_view;
    Gear m_gear;
    Vector3 m_direction{0};
};

} // namespace client
