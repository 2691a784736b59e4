// Many small pictures in one texture, found by name. It stands on a template that sprites refer to.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/graphics/materials/Material.h"
#include "engine/graphics/textures/Texture.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// A picture of an atlas, in pixels from the top left of the texture. The borders of a sliced picture keep their size.
struct AtlasPicture {
    static void Describe(ClassBuilder<AtlasPicture>& self);

    std::string name;
    int x = 0, y = 0, width = 0, height = 0;
    int borderLeft = 0, borderRight = 0, borderTop = 0, borderBottom = 0;
    // Transparent edges that were cut off when it was packed; they still count for its size.
    int paddingLeft = 0, paddingRight = 0, paddingTop = 0, paddingBottom = 0;

    int FullWidth() const { return width + paddingLeft + paddingRight; }
    int FullHeight() const { return height + paddingTop + paddingBottom; }
};

class Atlas : public Component {
    DESCRIBED(Atlas, Component)

public:
    Texture* GetTexture() const { return m_texture.Get(); }
    void SetTexture(Texture* texture) { m_texture = texture; }
    // None: the usual one for widgets.
    Material* GetMaterial() const { return m_material.Get(); }
    void SetMaterial(Material* material) { m_material = material; }

    // Pixels of the texture to a design pixel: fine pictures stay sharp on large screens.
    float Density() const { return m_density; }
    void SetDensity(float density) { m_density = density; }

    const std::vector<AtlasPicture>& Pictures() const { return m_pictures; }
    void SetPictures(std::vector<AtlasPicture> pictures);

    bool Has(std::string_view name) const { return Find(name) != nullptr; }
    const AtlasPicture* Find(std::string_view name) const;

private:
    Ref<Texture> m_texture;
    Ref<Material> m_material;
    float m_density = 1;
    std::vector<AtlasPicture> m_pictures;
    mutable std::unordered_map<std::string_view, size_t> m_byName; // made for the first search
};

} // namespace engine
