// The base of all components that show something in the scene.
#pragma once

#include "engine/graphics/Drawing.h"
#include "engine/graphics/materials/MaterialList.h"
#include "engine/objects/Component.h"

namespace engine {

class Mesh;

class Renderer : public Component, public Drawable {
    DESCRIBED(Renderer, Component)

public:
    // Shared with other renderers. One more than the surfaces of a mesh draws all of it once more.
    const std::vector<Ref<Material>>& Materials() const { return m_materials.All(); }
    void SetMaterials(std::vector<Ref<Material>> materials) { m_materials.Set(std::move(materials)); }
    Material* FirstMaterial() const;
    void SetFirstMaterial(Material* material);

    // For changes that only this renderer shows: a copy of its own, made when first asked for.
    Material* OwnMaterial(int index = 0);
    std::vector<Ref<Material>> OwnMaterials();

    int sortingOrder = 0;
    int lightMap = -1; // of the scene's; -1 is none
    // Scale and offset of its part. A mesh without light-map coordinates has a pixel for each corner instead, one after
    // the other from the offset on, from the bottom row upwards.
    Vector4 lightMapPlace{1, 1, 0, 0};

    // The box around all of it, also before it was ever drawn.
    virtual Bounds WorldBounds() const = 0;

    // A renderer that declares these calls them, too.
    void OnEnable() override { SetListed(true); }
    void OnDisable() override { SetListed(false); }

    int DrawLayer() const override;
    const SceneObject* DrawnObject() const override;

protected:
    // A first guess, which doesn't make the figures on which it hangs take their pose.
    bool MayBeSeen(const View& view, const Mesh& mesh) const;
    // A call with the material in its place in the order; none without a material.
    void AddCall(const View& view, const Ref<Material>& material, int part, const Vector3& center,
                 std::vector<DrawCall>& calls);
    // Equal ones are drawn together when the renderer says what makes them differ.
    void AddMeshCalls(const View& view, const Mesh& mesh, const Bounds& bounds, std::vector<DrawCall>& calls);

    static constexpr int wholeMesh = -1;

private:
    MaterialList m_materials;
};

} // namespace engine
