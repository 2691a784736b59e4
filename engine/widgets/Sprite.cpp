/*
 * Draws one picture of an atlas into the widget's rectangle, whole, with fixed borders, repeated
 * or in part. The setters only store a value and mark what has become stale: the mesh alone, or
 * the grouping too when texture and material may differ. GetSurface then names these two and Fill
 * builds the mesh. Both look the picture up by name each time, so a missing atlas or name simply
 * gives nothing to draw.
 */
#include "engine/widgets/Sprite.h"

#include <algorithm>
#include <cmath>

#include "engine/widgets/MeshBuilder.h"

namespace engine {

DESCRIBE_ENUM(SpriteKind) {
    MEMBER(Simple);
    MEMBER(Sliced);
    MEMBER(Tiled);
    MEMBER(Filled);
}

DESCRIBE_ENUM(FillDirection) {
    MEMBER(Horizontal);
    MEMBER(Vertical);
    MEMBER(Round);
}

DESCRIBE(Sprite) {
    self.Field<&Sprite::m_atlas, &Sprite::SetAtlas>("atlas");
    self.Field<&Sprite::m_pictureName, &Sprite::SetPictureName>("picture");
    self.Field<&Sprite::m_kind, &Sprite::SetKind>("kind");
    self.Field<&Sprite::m_fillsCenter, &Sprite::SetFillsCenter>("fillsCenter");
    self.Field<&Sprite::m_fillAmount, &Sprite::SetFillAmount>("fillAmount");
    self.Field<&Sprite::m_fillDirection, &Sprite::SetFillDirection>("fillDirection");
    self.Field<&Sprite::m_fillInverted, &Sprite::SetFillInverted>("fillInverted");
}

void Sprite::SetAtlas(Atlas* atlas) {
    if (m_atlas == atlas)
        return;
    m_atlas = atlas;
    MarkRegroup();
}

void Sprite::SetPictureName(const std::string& name) {
    if (name == m_pictureName)
        return;
    // This must be read before the name changes. Another picture of the same atlas keeps texture
    // and material, so only going from something to nothing, or back, changes the surface and
    // needs regrouping.
    bool drew = Picture();
    m_pictureName = name;
    MarkChanged();
    if (drew != (Picture() != nullptr))
        MarkRegroup();
}

const AtlasPicture* Sprite::Picture() const {
    return m_atlas ? m_atlas->Find(m_pictureName) : nullptr;
}

void Sprite::SetKind(SpriteKind kind) {
    m_kind = kind;
    MarkChanged();
}

void Sprite::SetFillsCenter(bool fills) {
    m_fillsCenter = fills;
    MarkChanged();
}

void Sprite::SetFillAmount(float amount) {
    amount = std::clamp(amount, 0.0f, 1.0f);
    if (amount == m_fillAmount)
        return;
    m_fillAmount = amount;
    MarkChanged();
}

void Sprite::SetFillDirection(FillDirection direction) {
    m_fillDirection = direction;
    MarkChanged();
}

void Sprite::SetFillInverted(bool inverted) {
    m_fillInverted = inverted;
    MarkChanged();
}

void Sprite::TakeOwnSize() {
    // Density is texture pixels per unit of widget size: a picture 101 pixels wide at density 2
    // gives 50.5, rounded to 51. Without a picture the size stays.
    if (const AtlasPicture* picture = Picture())
        SetSize(ToInt(std::round(static_cast<float>(picture->FullWidth()) / m_atlas->Density())),
                ToInt(std::round(static_cast<float>(picture->FullHeight()) / m_atlas->Density())));
}

Widget::Surface Sprite::GetSurface() const {
    if (!Picture())
        return {};
    return {m_atlas->GetTexture(), m_atlas->GetMaterial()};
}

void Sprite::Fill(WidgetMesh& mesh) {
    const AtlasPicture* picture = Picture();
    Texture* texture = m_atlas ? m_atlas->GetTexture() : nullptr;
    if (!picture || !texture || picture->width <= 0 || picture->height <= 0)
        return;
    Vector2 low = BottomLeft();
    Vector2 size(m_width, m_height);
    // Cut off edges are part of a picture that is stretched or tiled as a whole, but not of the borders.
    Vector2 full(picture->FullWidth(), picture->FullHeight());
    Rectangle area{low, low + size};
    if (m_kind != SpriteKind::Sliced && m_kind != SpriteKind::Tiled) {
        // Padding is scaled along with the picture: of a full width of 100 with 10 cut off at the
        // left, shown 200 wide, the area begins 20 further in.
        area.low += size * Vector2(picture->paddingLeft, picture->paddingBottom) / full;
        area.high -= size * Vector2(picture->paddingRight, picture->paddingTop) / full;
    }
    // The share of the texture that one of its pixels takes. The lower bound of 1 keeps the
    // division valid for an empty texture.
    Vector2 pixel = 1.0f / Vector2(std::max(texture->Width(), 1), std::max(texture->Height(), 1));
    Rectangle cut = PlaceInTexture(*picture, *texture);
    MeshBuilder builder(mesh, m_color);
    switch (m_kind) {
    case SpriteKind::Simple:
        builder.Add(area, cut);
        break;
    case SpriteKind::Sliced: {
        Borders borders{Vector2(picture->borderLeft, picture->borderBottom),
                        Vector2(picture->borderRight, picture->borderTop)};
        float density = m_atlas->Density();
        // Borders are passed in widget units and the pixel share is scaled to match: 12 pixels at
        // density 2 become 6 units, and each unit then covers two pixels of the texture.
        builder.AddSliced(area, cut, {borders.low / density, borders.high / density}, pixel * density, m_fillsCenter);
        break;
    }
    case SpriteKind::Tiled:
        // A tile is the stored picture without its padding: 64 pixels at density 2 repeat every 32
        // units.
        builder.AddTiled(area, cut, Vector2(picture->width, picture->height) / m_atlas->Density());
        break;
    case SpriteKind::Filled:
        if (m_fillDirection == FillDirection::Round)
            builder.AddRound(area, cut, m_fillAmount, m_fillInverted);
        else
            builder.AddShare(area, cut, m_fillDirection == FillDirection::Horizontal ? 0 : 1, m_fillAmount,
                             m_fillInverted);
        break;
    }
}

} // namespace engine
