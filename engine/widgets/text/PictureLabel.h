// A label whose letters are pictures of an atlas: with the prefix "n", a 7 is the picture "n7". All are as high as the
// letter size, and their colours are multiplied by those of the text. A letter without a picture takes no room.
#pragma once

#include "engine/widgets/Atlas.h"
#include "engine/widgets/text/Label.h"

namespace engine {

class PictureLabel : public Label, private LetterWidths {
    DESCRIBED(PictureLabel, Label)

public:
    Atlas* GetAtlas() const { return m_atlas.Get(); }
    void SetAtlas(Atlas* atlas);
    const std::string& Prefix() const { return m_prefix; }
    void SetPrefix(const std::string& prefix);

protected:
    Surface GetSurface() const override;
    TextStyle Style() const override;
    bool UpdateMesh(float pixelsPerUnit) override { return Widget::UpdateMesh(pixelsPerUnit); }
    void Fill(WidgetMesh& mesh) override;

private:
    const AtlasPicture* PictureOf(char32_t character) const;
    float Advance(char32_t character) const override;

    Ref<Atlas> m_atlas;
    std::string m_prefix;
};

} // namespace engine
