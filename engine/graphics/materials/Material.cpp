/*
 * Keeps a shader and a short list of the values that were set, each under the number that Shader
 * gives its name. Setters go through Change, which finds or adds an entry; getters look in the
 * list first and then, for numbers, vectors and colours, at the shader's defaults. The list
 * doesn't depend on the shader, which may be exchanged or be none at all.
 */
#include "engine/graphics/materials/Material.h"

#include "engine/base/Log.h"
#include "engine/graphics/materials/Shader.h"

namespace engine {

Owned<Material> Material::Make(Shader* shader) {
    Owned<Material> material(new Material);
    material->m_shader = shader;
    return material;
}

Owned<Material> Material::Make(std::string_view shaderName) {
    if (Shader* shader = Shader::Find(shaderName))
        return Make(shader);
    LogError("there is no shader \"{}\"", shaderName);
    return nullptr;
}

Owned<Material> Material::Copy(const Material& other) {
    // The values are copied, while shader and textures stay shared, so a change to the copy's
    // colour doesn't show in the other material.
    Owned<Material> copy(new Material);
    copy->name = other.name;
    copy->m_shader = other.m_shader;
    copy->m_properties = other.m_properties;
    copy->m_renderQueue = other.m_renderQueue;
    return copy;
}

Material& Material::OfWidgets() {
    static Ref<Material> material;
    // Made at the first call, by which time the shader must be there to be found.
    if (!material)
        material = Make("UI/Transparent Colored").release();
    return *material;
}

void Material::SetShader(Shader* shader) {
    m_shader = shader;
}

std::string_view Material::ShaderName() const {
    return m_shader ? m_shader->Name() : std::string_view();
}

void Material::SetShaderName(std::string_view shaderName) {
    if (Shader* shader = Shader::Find(shaderName))
        m_shader = shader;
    else
        LogError("there is no shader \"{}\" for the material \"{}\"", shaderName, name);
}

bool Material::Has(std::string_view property) const {
    return m_shader && m_shader->Property(property);
}

// A plain search, as a material has few values. The pointer holds until an entry is added.
const Material::Property* Material::Find(int id) const {
    for (const Property& property : m_properties) {
        if (property.id == id)
            return &property;
    }
    return nullptr;
}

// The entry to write to, added when it is missing. The reference must be used at once: adding
// another entry can move them all.
Material::Property& Material::Change(std::string_view property) {
    int id = Shader::PropertyId(property);
    // Find is const for the getters' sake; this material isn't, so the cast is allowed.
    if (const Property* found = Find(id))
        return const_cast<Property&>(*found);
    // A new entry begins with the shader's default. Else setting just a texture's scale would turn
    // the property's value to 0, since an entry hides the default from then on, also that of a
    // later shader.
    const ShaderProperty* known = m_shader ? m_shader->Property(id) : nullptr;
    return m_properties.emplace_back(Property{id, known ? known->value : Vector4(0), nullptr});
}

Vector4 Material::Vector(std::string_view property) const {
    int id = Shader::PropertyId(property);
    if (const Property* found = Find(id))
        return found->value;
    const ShaderProperty* known = m_shader ? m_shader->Property(id) : nullptr;
    return known ? known->value : Vector4(0);
}

Color Material::GetColor(std::string_view property) const {
    Vector4 value = Vector(property);
    return {value.x, value.y, value.z, value.w};
}

Texture* Material::GetTexture(std::string_view property) const {
    const Property* found = Find(Shader::PropertyId(property));
    return found ? found->texture.Get() : nullptr;
}

// Scale and offset share one vector, the scale in x and y, the offset in z and w. Without an entry
// the texture is neither stretched nor moved.
Vector2 Material::TextureScale(std::string_view property) const {
    const Property* found = Find(Shader::PropertyId(property));
    return found ? Vector2(found->scaleOffset) : Vector2(1);
}

Vector2 Material::TextureOffset(std::string_view property) const {
    const Property* found = Find(Shader::PropertyId(property));
    return found ? Vector2(found->scaleOffset.z, found->scaleOffset.w) : Vector2(0);
}

void Material::SetVector(std::string_view property, const Vector4& value) {
    Change(property).value = value;
}

void Material::SetColor(std::string_view property, const Color& color) {
    Change(property).value = {color.r, color.g, color.b, color.a};
}

void Material::SetTexture(std::string_view property, Texture* texture) {
    Change(property).texture = texture;
}

void Material::SetTextureScale(std::string_view property, const Vector2& scale) {
    // Writes its own half and puts the other back: scale 2, 2 on 1, 1, 0.5, 0 gives 2, 2, 0.5, 0.
    Vector4& place = Change(property).scaleOffset;
    place = {scale.x, scale.y, place.z, place.w};
}

void Material::SetTextureOffset(std::string_view property, const Vector2& offset) {
    Vector4& place = Change(property).scaleOffset;
    place = {place.x, place.y, offset.x, offset.y};
}

int Material::RenderQueue() const {
    // Setting -1 therefore gives the queue back to the shader. Without a shader it is 0.
    if (m_renderQueue != fromShader)
        return m_renderQueue;
    return m_shader ? m_shader->RenderQueue() : 0;
}

// The shader goes by its name here, and an unknown name is logged and leaves the old shader in
// place.
DESCRIBE(Material) {
    FIELD(name);
    PROPERTY(shader, ShaderName, SetShaderName);
    PROPERTY(renderQueue, RenderQueue, SetRenderQueue);
    PROPERTY(color, MainColor, SetMainColor);
    PROPERTY(texture, MainTexture, SetMainTexture);
    METHOD(Copy);
    METHOD(Has);
    METHOD(Number);
    METHOD(Vector);
    METHOD(GetColor);
    METHOD(GetTexture);
    METHOD(SetNumber);
    METHOD(SetVector);
    METHOD(SetColor);
    METHOD(SetTexture);
    METHOD(SetTextureScale);
    METHOD(SetTextureOffset);
}

} // namespace engine
