// The materials of one renderer. They are shared with others until somebody asks for the renderer's own.
#pragma once

#include <vector>

#include "engine/graphics/materials/Material.h"

namespace engine {

class MaterialList {
public:
    MaterialList() = default;
    ~MaterialList();
    MaterialList(const MaterialList&) = delete;
    MaterialList& operator=(const MaterialList&) = delete;

    const std::vector<Ref<Material>>& All() const { return m_materials; }
    void Set(std::vector<Ref<Material>> materials) { m_materials = std::move(materials); }

    // A copy that no other renderer draws with, made when first asked for; none outside the list. It stays alive as
    // long as the renderer, also while another material takes its place.
    Material* Own(size_t index);

    // A copied renderer shares what was shared and gets its own copies of the rest.
    void CopyAuthored(const MaterialList& from, const CopyMap& map);
    // One material or a list of them, as a template gives them.
    bool Write(const Value& value);

    static void Describe(ClassBuilder<MaterialList>& self);

private:
    bool IsOwn(const Ref<Material>& material) const;
    void DropOwn();

    std::vector<Ref<Material>> m_materials;
    std::vector<Ref<Material>> m_own;
};

} // namespace engine
