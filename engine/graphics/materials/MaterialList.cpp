/*
 * Holds a renderer's materials and, in a second list, the copies made for it alone. Own exchanges
 * a shared material for a copy and notes it in both lists; the second one decides what is
 * destroyed with the renderer. Set and Write change just the first list, so a copy that was
 * replaced lives on and is known again when it is put back.
 */
#include "engine/graphics/materials/MaterialList.h"

#include <algorithm>
#include <utility>

#include "engine/objects/SceneObject.h"

namespace engine {

MaterialList::~MaterialList() {
    DropOwn();
}

void MaterialList::DropOwn() {
    // The list is emptied before the first copy is destroyed, so it doesn't hold destroyed
    // materials meanwhile.
    for (const Ref<Material>& material : std::exchange(m_own, {})) {
        if (material)
            DestroyNow(*material);
    }
}

bool MaterialList::IsOwn(const Ref<Material>& material) const {
    return std::find(m_own.begin(), m_own.end(), material) != m_own.end();
}

Material* MaterialList::Own(size_t index) {
    if (index >= m_materials.size() || !m_materials[index])
        return nullptr;
    // A reference to the place in the list, so that assigning the copy below replaces the shared
    // material there.
    Ref<Material>& material = m_materials[index];
    if (!IsOwn(material)) {
        material = Material::Copy(*material).release();
        m_own.push_back(material);
    }
    return material.Get();
}

void MaterialList::CopyAuthored(const MaterialList& from, const CopyMap&) {
    // Must come first: the old copies belong to places that are overwritten next.
    DropOwn();
    m_materials = from.m_materials;
    for (size_t i = 0; i < m_materials.size(); ++i) {
        // The other list's copy isn't in this one's m_own, so Own copies it once more, with the
        // values it has now.
        if (from.IsOwn(m_materials[i]))
            Own(i);
    }
}

bool MaterialList::Write(const Value& value) {
    if (std::optional<Ref<Material>> one = value.To<Ref<Material>>()) {
        m_materials = {*one};
        return true;
    }
    std::vector<Ref<Material>> materials;
    // Read into a list apart, so that a value that doesn't fit leaves the materials as they were.
    if (!TypeOf<std::vector<Ref<Material>>>().write(&materials, value))
        return false;
    m_materials = std::move(materials);
    return true;
}

DESCRIBE(MaterialList) {
    self.Field<&MaterialList::m_materials>("materials");
}

} // namespace engine
