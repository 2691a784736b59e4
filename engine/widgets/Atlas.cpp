/*
 * Names the fields of atlases and their pictures for the engine, and finds pictures through an
 * index by name that the first search builds.
 */
#include "engine/widgets/Atlas.h"

namespace engine {

void AtlasPicture::Describe(ClassBuilder<AtlasPicture>& self) {
    FIELD(name);
    FIELD(x);
    FIELD(y);
    FIELD(width);
    FIELD(height);
    FIELD(borderLeft);
    FIELD(borderRight);
    FIELD(borderTop);
    FIELD(borderBottom);
    FIELD(paddingLeft);
    FIELD(paddingRight);
    FIELD(paddingTop);
    FIELD(paddingBottom);
}
const KnownClass<AtlasPicture> g_picture("AtlasPicture");

DESCRIBE(Atlas) {
    self.Field<&Atlas::m_texture>("texture");
    self.Field<&Atlas::m_material>("material");
    self.Field<&Atlas::m_density>("density");
    self.Field<&Atlas::m_pictures>("pictures");
    METHOD(Has);
}

void Atlas::SetPictures(std::vector<AtlasPicture> pictures) {
    m_pictures = std::move(pictures);
    // The keys are views into the names of the old pictures, so they must go with them. The next
    // Find builds the index again.
    m_byName.clear();
}

const AtlasPicture* Atlas::Find(std::string_view name) const {
    if (m_byName.empty()) {
        // Of two pictures with the same name, emplace keeps the first.
        for (size_t i = 0; i < m_pictures.size(); ++i)
            m_byName.emplace(m_pictures[i].name, i);
    }
    auto found = m_byName.find(name);
    return found == m_byName.end() ? nullptr : &m_pictures[found->second];
}

} // namespace engine
