/*
 * Draws a texture, or a rectangular part of it, stretched over the whole widget. A new texture or
 * material calls for regrouping, while another part only changes the mesh that Fill builds.
 */
#include "engine/widgets/TextureWidget.h"

#include "engine/widgets/MeshBuilder.h"

namespace engine {

DESCRIBE(TextureWidget) {
    self.Field<&TextureWidget::m_texture, &TextureWidget::SetTexture>("texture");
    self.Field<&TextureWidget::m_material, &TextureWidget::SetMaterial>("material");
    self.Field<&TextureWidget::m_part, &TextureWidget::SetPart>("part");
}

void TextureWidget::SetTexture(Texture* texture) {
    if (m_texture == texture)
        return;
    m_texture = texture;
    MarkRegroup();
}

void TextureWidget::SetMaterial(Material* material) {
    m_material = material;
    MarkRegroup();
}

void TextureWidget::SetPart(const Vector4& part) {
    m_part = part;
    MarkChanged();
}

void TextureWidget::TakeOwnSize() {
    if (m_texture)
        SetSize(m_texture->Width(), m_texture->Height());
}

void TextureWidget::Fill(WidgetMesh& mesh) {
    Vector2 low = BottomLeft();
    Vector2 from(m_part);
    // The part holds a corner and a size, not two corners: (0.5, 0, 0.5, 1) goes from (0.5, 0) to
    // (1, 1), half the width at full height.
    MeshBuilder(mesh, m_color).Add({low, low + Vector2(m_width, m_height)}, {from, from + Vector2(m_part.z, m_part.w)});
}

} // namespace engine
