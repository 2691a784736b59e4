/*
 * Builds one textured rectangle for each character of the text, straight from the atlas. Setters
 * store a value and mark the widget as changed; Fill then clears the mark and writes the mesh
 * anew. A change of atlas or material also asks for regrouping, as GetSurface hands out both.
 * Positions run along one line, starting far enough to the left that the text is centred.
 */
#include "client/ui/widgets/MeshText.h"

#include "engine/base/Unicode.h"
#include "engine/widgets/MeshBuilder.h"

namespace client {

void MeshText::SetAtlas(Atlas* atlas) {
    uiAtlas = atlas;
    MarkAsChanged();
    MarkRegroup();
}

void MeshText::SetTextType(const std::string& type) {
    mTextType = type;
    MarkAsChanged();
}

void MeshText::SetText(const std::string& text) {
    mText = text;
    MarkAsChanged();
}

void MeshText::SetXfloat(float overlap) {
    mXfloat = overlap;
    MarkAsChanged();
}

void MeshText::SetShouldBeProcessed(bool should) {
    mShouldBeProcessed = should;
    // Only raising the mark reaches the widget; lowering it just clears the flag.
    if (should)
        MarkChanged();
}

void MeshText::MarkAsChanged() {
    SetShouldBeProcessed(true);
}

Material* MeshText::GetMaterial() const {
    // A material of its own wins, then the atlas's; with neither the result is null.
    return m_material || !uiAtlas ? m_material.Get() : uiAtlas->GetMaterial();
}

void MeshText::SetMaterial(Material* material) {
    if (m_material == material)
        return;
    m_material = material;
    MarkRegroup();
}

Shader* MeshText::GetShader() const {
    return Shader::Find("UI/Transparent Colored");
}

Widget::Surface MeshText::GetSurface() const {
    return {uiAtlas ? uiAtlas->GetTexture() : nullptr, uiAtlas ? GetMaterial() : nullptr};
}

void MeshText::Fill(WidgetMesh& mesh) {
    mShouldBeProcessed = false;
    Texture* texture = uiAtlas ? uiAtlas->GetTexture() : nullptr;
    if (!texture)
        return;
    static std::string name; // keeps its memory
    // The mesh may already hold something, so a missing picture takes back only what this call has
    // added.
    const size_t before = mesh.size();
    // Turns pixels into texture coordinates from 0 to 1; the lower limit of 1 avoids a division by
    // zero.
    const Vector2 pixel = 1.0f / Vector2(std::max(texture->Width(), 1), std::max(texture->Height(), 1));
    const float unit = 1 / uiAtlas->Density();
    MeshBuilder builder(mesh, m_color);
    float left = 0; // of the next character, in its own heights
    for (size_t next = 0; next < mText.size();) {
        size_t begin = next;
        NextCharacter(mText, next);
        name.assign(mTextType).append(mText, begin, next - begin);
        const AtlasPicture* picture = uiAtlas->Find(name);
        if (!picture || picture->FullHeight() <= 0) {
            mesh.erase(mesh.begin() + static_cast<ptrdiff_t>(before), mesh.end());
            return;
        }
        float width = static_cast<float>(picture->FullWidth()) * unit;
        float height = static_cast<float>(picture->FullHeight()) * unit;
        // The first picture's width stands for all. Three characters 20 wide and 40 high with an
        // overlap of 2 give 3 * 18 / -2 / 40 = -0.675, so they begin at -27, -9 and 9.
        if (begin == 0)
            left = static_cast<float>(Utf16Length(mText)) * (width - mXfloat) / -2 / height;
        else
            left -= mXfloat / height;
        Vector2 low(left * height, 0);
        left += width / height;

        // The atlas counts y from the top, texture coordinates from the bottom. In a texture 256
        // high, a picture at y 10 and 40 high without borders reaches from 206 to 246.
        Vector2 cutLow(picture->x + picture->borderLeft,
                       texture->Height() - picture->y - picture->height + picture->borderBottom);
        Vector2 cutHigh(picture->x + picture->width - picture->borderRight,
                        texture->Height() - picture->y - picture->borderTop);
        // The padding is empty margin that belongs to the full size but not to the texture, so the
        // rectangle shrinks by it while the next character still keeps its distance.
        builder.Add({low + Vector2(picture->paddingLeft, picture->paddingBottom) * unit,
                     low + Vector2(width, height) - Vector2(picture->paddingRight, picture->paddingTop) * unit},
                    {cutLow * pixel, cutHigh * pixel});
    }
}

DESCRIBE(MeshText) {
    self.Field<&MeshText::uiAtlas, &MeshText::SetAtlas>("uiAtlas");
    self.Field<&MeshText::mTextType, &MeshText::SetTextType>("TextType");
    self.Field<&MeshText::mText, &MeshText::SetText>("Text");
    self.Field<&MeshText::mXfloat, &MeshText::SetXfloat>("Xfloat");
    // Reading gives the material in use, which may be the atlas's, while writing sets the widget's
    // own.
    self.Field<&MeshText::m_material, &MeshText::SetMaterial>("material").get = [](const void* text) {
        return Value(static_cast<const MeshText*>(text)->GetMaterial());
    };
    PROPERTY(shouldBeProcessed, ShouldBeProcessed, SetShouldBeProcessed);
    PROPERTY(WidgetSize, Width, SetWidth);
    PROPERTY(shader, GetShader, SetShader);
    METHOD(MarkAsChanged);
}

} // namespace client
