// How a surface is drawn: a shader and its values by name. A renderer shares its materials with others until it
// asks for its own.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/materials/Shader.h"
#include "engine/graphics/textures/Texture.h"
#include "engine/objects/Math.h"

namespace engine {

class Material : public Object {
    DESCRIBED(Material, Object)

public:
    static Owned<Material> Make(Shader* shader);
    static Owned<Material> Make(std::string_view shaderName); // none, with an error line, when there is no such shader
    static Owned<Material> Copy(const Material& other);
    // Shared by all widgets and pictures that have none of their own.
    static Material& OfWidgets();

    Shader* GetShader() const { return m_shader.Get(); }
    void SetShader(Shader* shader); // values that the new one knows too are kept
    std::string_view ShaderName() const;
    void SetShaderName(std::string_view shaderName);

    // Whether the shader has a property of this name. Others can be set, and count once a shader knows them.
    bool Has(std::string_view property) const;

    // What was set, or else the shader's default, or else 0.
    float Number(std::string_view property) const { return Vector(property).x; }
    Vector4 Vector(std::string_view property) const;
    Color GetColor(std::string_view property) const;
    Texture* GetTexture(std::string_view property) const;
    Vector2 TextureScale(std::string_view property) const;
    Vector2 TextureOffset(std::string_view property) const;

    void SetNumber(std::string_view property, float value) { SetVector(property, {value, 0, 0, 0}); }
    void SetVector(std::string_view property, const Vector4& value);
    void SetColor(std::string_view property, const Color& color);
    void SetTexture(std::string_view property, Texture* texture);
    void SetTextureScale(std::string_view property, const Vector2& scale);
    void SetTextureOffset(std::string_view property, const Vector2& offset);

    // The two that nearly every shader has: `_Color` and `_MainTex`.
    Color MainColor() const { return GetColor("_Color"); }
    void SetMainColor(const Color& color) { SetColor("_Color", color); }
    Texture* MainTexture() const { return GetTexture("_MainTex"); }
    void SetMainTexture(Texture* texture) { SetTexture("_MainTex", texture); }

    // What is drawn later: lower numbers first. The shader's own until it is set.
    int RenderQueue() const;
    bool HasOwnQueue() const { return m_renderQueue != fromShader; }
    void SetRenderQueue(int queue) { m_renderQueue = queue; }
    static constexpr int fromShader = -1;

    std::string name;

private:
    friend class Painter;

    struct Property {
        int id;
        Vector4 value{0};
        Ref<Texture> texture;
        Vector4 scaleOffset{1, 1, 0, 0};
    };

    const Property* Find(int id) const;
    Property& Change(std::string_view property);

    Ref<Shader> m_shader;
    std::vector<Property> m_properties;
    int m_renderQueue = fromShader;
};

} // namespace engine
