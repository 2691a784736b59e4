/*
 * Keeps one list of shaders for the process and one table that numbers property names. The first
 * `Find` adds the standard shaders, then searches front to back, so of two equal names the one
 * added earlier wins, even over a standard one if it came before that first call. Each shader
 * holds its property numbers in the order of its descriptions, and `Property` relies on that
 * match.
 */
#include "engine/graphics/materials/Shader.h"

#include <unordered_map>

#include "engine/graphics/materials/Program.h"
#include "engine/graphics/materials/StandardShaders.h"

namespace engine {

namespace {

struct TextHash {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
};

// Shaders stay for the whole run.
std::vector<Shader*>& AllShaders() {
    static auto* shaders = new std::vector<Shader*>;
    return *shaders;
}

} // namespace

// One empty slot for each combination of the geometry flags, 0 to 31. The copied source still
// points at the caller's texts, which must outlive the shader.
Shader::Shader(const ShaderSource& source) : m_source(source), m_programs(ProgramUses) {
    for (const ShaderProperty& property : m_source.properties)
        m_ids.push_back(PropertyId(property.name));
}

// Stands here because `unique_ptr` needs the complete `Program` to delete it.
Shader::~Shader() = default;

Shader* Shader::Add(const ShaderSource& source) {
    auto* shader = new Shader(source);
    AllShaders().push_back(shader);
    return shader;
}

Shader* Shader::Find(std::string_view name) {
    [[maybe_unused]] static const bool added = [] {
        for (const ShaderSource& source : StandardShaders())
            Add(source);
        return true;
    }();
    for (Shader* shader : AllShaders()) {
        if (shader->Name() == name)
            return shader;
    }
    return nullptr;
}

void Shader::DropPrograms() {
    for (Shader* shader : AllShaders()) {
        for (std::unique_ptr<Program>& program : shader->m_programs)
            program.reset();
    }
}

const ShaderProperty* Shader::Property(int id) const {
    for (size_t i = 0; i < m_ids.size(); ++i) {
        if (m_ids[i] == id)
            return &m_source.properties[i];
    }
    return nullptr;
}

const ShaderProperty* Shader::Property(std::string_view name) const {
    return Property(PropertyId(name));
}

int Shader::PropertyId(std::string_view name) {
    static auto* ids = new std::unordered_map<std::string, int, TextHash, std::equal_to<>>;
    auto found = ids->find(name);
    // The size before the insertion is the number: the first name gets 0, the next 1.
    if (found == ids->end())
        found = ids->emplace(std::string(name), static_cast<int>(ids->size())).first;
    return found->second;
}

DESCRIBE(Shader) {
    METHOD(Find);
    self.Property<&Self::Name>("name");
}

} // namespace engine
