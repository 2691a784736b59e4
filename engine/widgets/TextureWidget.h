// Shows a whole texture, or a part of it.
#pragma once

#include "engine/widgets/Widget.h"

namespace engine {

class TextureWidget : public Widget {
    DESCRIBED(TextureWidget, Widget)

public:
    Texture* GetTexture() const { return m_texture.Get(); }
    void SetTexture(Texture* texture);
    // None: the usual one for widgets.
    Material* GetMaterial() const { return m_material.Get(); }
    void SetMaterial(Material* material);

    // Left, bottom, width and height of the part, where 1 is the whole texture.
    const Vector4& Part() const { return m_part; }
    void SetPart(const Vector4& part);

    // One design pixel to each of the texture's.
    void TakeOwnSize() override;

protected:
    Surface GetSurface() const override { return {m_texture.Get(), m_texture ? m_material.Get() : nullptr}; }
    void Fill(WidgetMesh& mesh) override;
    PixelFit GetPixelFit() const override { return PixelFit::Edges; }

private:
    Ref<Texture> m_texture;
    Ref<Material> m_material;
    Vector4 m_part{0, 0, 1, 1};
};

} // namespace engine
