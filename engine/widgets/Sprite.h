// Shows a picture of an atlas. A name that the atlas doesn't have shows nothing and is kept.
#pragma once

#include "engine/widgets/Atlas.h"
#include "engine/widgets/Widget.h"

namespace engine {

enum class SpriteKind {
    Simple, // stretched over the whole widget
    Sliced, // the borders keep their size, the middle is stretched
    Tiled,  // repeated in its own size
    Filled  // only a share of it shows
};

enum class FillDirection { Horizontal, Vertical, Round };

class Sprite : public Widget {
    DESCRIBED(Sprite, Widget)

public:
    Atlas* GetAtlas() const { return m_atlas.Get(); }
    void SetAtlas(Atlas* atlas);
    const std::string& PictureName() const { return m_pictureName; }
    void SetPictureName(const std::string& name);
    // None when the atlas doesn't have it.
    const AtlasPicture* Picture() const;

    SpriteKind Kind() const { return m_kind; }
    void SetKind(SpriteKind kind);
    // Whether the middle of a sliced picture is drawn.
    bool FillsCenter() const { return m_fillsCenter; }
    void SetFillsCenter(bool fills);

    // Of a filled picture: from the left, from the bottom or clockwise from the top, or the other way.
    float FillAmount() const { return m_fillAmount; }
    void SetFillAmount(float amount); // 0 to 1
    FillDirection GetFillDirection() const { return m_fillDirection; }
    void SetFillDirection(FillDirection direction);
    bool IsFillInverted() const { return m_fillInverted; }
    void SetFillInverted(bool inverted);

    // The size of the picture in its atlas.
    void TakeOwnSize() override;

protected:
    Surface GetSurface() const override;
    void Fill(WidgetMesh& mesh) override;
    PixelFit GetPixelFit() const override { return PixelFit::Edges; }

private:
    Ref<Atlas> m_atlas;
    std::string m_pictureName;
    SpriteKind m_kind = SpriteKind::Simple;
    bool m_fillsCenter = true;
    FillDirection m_fillDirection = FillDirection::Horizontal;
    bool m_fillInverted = false;
    float m_fillAmount = 1;
};

} // namespace engine
