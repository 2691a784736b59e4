// What a material draws with, known by its name. StandardShaders.cpp has those of the engine; others can be added.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/description/Class.h"
#include "engine/objects/Math.h"
#include "engine/objects/Object.h"

namespace engine {

class Program;

enum class ShaderBlend {
    Solid, // blends only where the material's `_Color` has faded
    Fade,
    Add
};

enum class ShaderDepth {
    Solid,  // hides what is behind, and is hidden
    Test,   // is only hidden
    Behind, // shows only where something stands in front
    None
};

struct ShaderProperty {
    enum class Kind { Number, Vector, Texture };

    std::string_view name;
    Kind kind = Kind::Vector;
    Vector4 value{0}; // until a material sets it; a texture is white until then
};

struct ShaderSource {
    std::string_view name;
    int renderQueue = 2000;
    ShaderBlend blend = ShaderBlend::Solid;
    ShaderDepth depth = ShaderDepth::Solid;
    bool twoSided = false;
    std::vector<ShaderProperty> properties;
    // The body of `vec4 Surface()`, in GLSL. What it may use stands at the top of Program.cpp.
    std::string_view surface;
};

class Shader : public Object {
    DESCRIBED(Shader, Object)

public:
    static constexpr int fadeQueue = 3000; // of most that blends

    static Shader* Find(std::string_view name); // none when absent
    static Shader* Add(const ShaderSource& source);
    ~Shader() override;

    std::string_view Name() const { return m_source.name; }
    int RenderQueue() const { return m_source.renderQueue; }
    const ShaderSource& Source() const { return m_source; }
    const ShaderProperty* Property(std::string_view name) const;
    const ShaderProperty* Property(int id) const;

    // Properties are found by number while drawing.
    static int PropertyId(std::string_view name);

private:
    friend class Painter;

    explicit Shader(const ShaderSource& source);
    static void DropPrograms(); // of all shaders, before the display closes

    ShaderSource m_source;
    std::vector<int> m_ids;                           // of the properties, in their order
    std::vector<std::unique_ptr<Program>> m_programs; // by what the geometry brings
};

} // namespace engine
