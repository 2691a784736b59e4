#include "engine/widgets/text/PictureLabel.h"

#include "engine/base/Unicode.h"
#include "engine/widgets/MeshBuilder.h"

namespace engine {

DESCRIBE(PictureLabel) {
    self.Field<&PictureLabel::m_atlas, &PictureLabel::SetAtlas>("atlas");
    self.Field<&PictureLabel::m_prefix, &PictureLabel::SetPrefix>("prefix");
}

void PictureLabel::SetAtlas(Atlas* atlas) {
    if (m_atlas == atlas)
        return;
    m_atlas = atlas;
    MarkRegroup();
    LayOut();
}

void PictureLabel::SetPrefix(const std::string& prefix) {
    if (m_prefix == prefix)
        return;
    m_prefix = prefix;
    LayOut();
}

const AtlasPicture* PictureLabel::PictureOf(char32_t character) const {
    static std::string name; // keeps its memory
    name = m_prefix;
    AppendCharacter(name, character);
    return m_atlas ? m_atlas->Find(name) : nullptr;
}

float PictureLabel::Advance(char32_t character) const {
    const AtlasPicture* picture = PictureOf(character);
    return picture && picture->FullHeight() > 0
               ? static_cast<float>(picture->FullWidth()) / static_cast<float>(picture->FullHeight())
               : 0;
}

TextStyle PictureLabel::Style() const {
    TextStyle style = Label::Style();
    style.widths = this;
    return style;
}

Widget::Surface PictureLabel::GetSurface() const {
    if (Text().empty() || !m_atlas)
        return {};
    return {m_atlas->GetTexture(), m_atlas->GetMaterial()};
}

void PictureLabel::Fill(WidgetMesh& mesh) {
    const Texture* texture = m_atlas ? m_atlas->GetTexture() : nullptr;
    if (!texture)
        return;
    const TextLayout& layout = GetLayout();
    Vector2 top = TextOrigin();
    for (const TextLayout::Line& line : layout.lines) {
        for (size_t i = line.first; i < line.end; ++i) {
            const TextLayout::Letter& letter = layout.letters[i];
            const AtlasPicture* picture = letter.advance > 0 ? PictureOf(letter.character) : nullptr;
            if (!picture)
                continue;
            Vector2 low = top + Vector2(line.x + letter.x, -layout.letterSize);
            float unit = layout.letterSize / static_cast<float>(picture->FullHeight());
            Rectangle area{
                low + Vector2(picture->paddingLeft, picture->paddingBottom) * unit,
                low + Vector2(picture->paddingLeft + picture->width, picture->paddingBottom + picture->height) * unit};
            Color color = letter.color ? layout.colors[letter.color] : m_color;
            color.a *= letter.color ? m_color.a : 1;
            MeshBuilder(mesh, color).Add(area, PlaceInTexture(*picture, *texture));
        }
        top.y -= layout.lineHeight;
    }
}

} // namespace engine
