// A short text of pictures, one for each character: with the type "d", a 7 is the picture "d7" of the atlas. The
// characters stand side by side on the widget's object, centred. One that has no picture hides them all.
//
// Flying numbers are made of it. They are many and short-lived, so it is far cheaper than a label.
#pragma once

#include "client/core/Prelude.h"
#include "engine/widgets/Atlas.h"
#include "engine/widgets/Widget.h"

namespace client {

class MeshText : public Widget {
    DESCRIBED(MeshText, Widget)

public:
    MeshText() { m_width = m_height = 1; }

    Atlas* GetAtlas() const { return uiAtlas.Get(); }
    void SetAtlas(Atlas* atlas);

    // Empty: the character alone names the picture.
    const std::string& TextType() const { return mTextType; }
    void SetTextType(const std::string& type);
    const std::string& Text() const { return mText; }
    void SetText(const std::string& text);
    // Pixels by which each character covers the one before.
    float Xfloat() const { return mXfloat; }
    void SetXfloat(float overlap);

    // Whether it waits to be filled anew.
    bool ShouldBeProcessed() const { return mShouldBeProcessed; }
    void SetShouldBeProcessed(bool should);
    virtual void MarkAsChanged();

    // Always 1 × 1, whatever is asked for: the characters decide how large it looks.
    void SetSize(int, int) override {}

    // The atlas's, unless another one is set.
    Material* GetMaterial() const;
    void SetMaterial(Material* material);
    // Always that of widgets; a material may bring another.
    Shader* GetShader() const;
    void SetShader(Shader*) {}

protected:
    Surface GetSurface() const override;
    void Fill(WidgetMesh& mesh) override;
    PixelFit GetPixelFit() const override { return PixelFit::Corner; }
    Vector2 SharpPoint() const override { return m_mesh.empty() ? Vector2(0) : Vector2(m_mesh[0].position); }

private:
    Ref<Atlas> uiAtlas;
    Ref<Material> m_material;
    std::string mTextType = "d";
    std::string mText;
    float mXfloat = 0;
    bool mShouldBeProcessed = true;
};

} // namespace client
