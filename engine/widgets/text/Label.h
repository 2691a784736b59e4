// Shows a text. Its size is right in the same call that changes the text or how it looks, also while hidden.
// Mark-up codes are told in TextLayout.h.
#pragma once

#include "engine/text/TextMesh.h"
#include "engine/widgets/Widget.h"

namespace engine {

// Automatic: lines lie where the pivot is.
enum class LabelAlignment { Automatic, Left, Center, Right };

class Label : public Widget {
    DESCRIBED(Label, Widget)

public:
    // Read back exactly as set.
    const std::string& Text() const { return m_text; }
    void SetText(const std::string& text);

    const std::string& FontName() const { return m_fontName; } // empty: the client's own
    void SetFontName(const std::string& name);
    int FontSize() const { return m_fontSize; }
    void SetFontSize(int size);
    const Vector2& Spacing() const { return m_spacing; } // more room between letters and between lines
    void SetSpacing(const Vector2& spacing);
    LabelAlignment Alignment() const { return m_alignment; }
    void SetAlignment(LabelAlignment alignment);
    // What happens to a text that is longer than the widget.
    TextFit Fit() const { return m_fit; }
    void SetFit(TextFit fit);
    int MaxLines() const { return m_maxLines; } // 0: as many as there are
    void SetMaxLines(int lines);
    bool HasMarkup() const { return m_markup; }
    void SetMarkup(bool on);

    bool HasGradient() const { return m_gradient; }
    const Color& GradientTop() const { return m_gradientTop; }
    const Color& GradientBottom() const { return m_gradientBottom; }
    void SetGradient(bool on);
    void SetGradientTop(const Color& color);
    void SetGradientBottom(const Color& color);
    TextEffect Effect() const { return m_effect; }
    const Color& EffectColor() const { return m_effectColor; }
    const Vector2& EffectDistance() const { return m_effectDistance; }
    void SetEffect(TextEffect effect);
    void SetEffectColor(const Color& color);
    void SetEffectDistance(const Vector2& distance);

    void SetSize(int width, int height) override;
    void SetPivot(const Vector2& pivot) override;

    // The size of the text itself, whatever the widget's.
    Vector2 PrintedSize() const { return GetLayout().size; }
    int LineCount() const { return static_cast<int>(GetLayout().lines.size()); }
    // The part of the text that is shown: an exact prefix, codes and blanks included.
    std::string ShownText() const { return m_text.substr(0, GetLayout().shown); }
    // The link at a point in the world; empty when there is none.
    std::string LinkAt(const Vector3& worldPoint) const;

    // Any other text in the letters of this label: its size when nothing breaks it, the part that fits one line, and
    // with line breaks where it wraps.
    Vector2 Measure(const std::string& text) const;
    int CountLines(const std::string& text) const;
    std::string FitOneLine(const std::string& text, float width) const;
    // Whether it could begin there without a broken word.
    bool FirstWordFits(const std::string& text, float width) const;
    std::string Wrap(const std::string& text, float width) const;

    const TextLayout& GetLayout() const;
    // Where the layout's origin lies, seen from the object.
    Vector2 TextOrigin() const;
    // The top of a caret before that byte, seen from the object. An empty text has a place for one, too.
    Vector2 CaretAt(size_t byte) const;

protected:
    Surface GetSurface() const override;
    bool UpdateMesh(float pixelsPerUnit) override;
    void ReleaseMesh() override;
    PixelFit GetPixelFit() const override { return PixelFit::Corner; }
    Vector2 SharpPoint() const override { return TextOrigin(); }
    bool IsText() const override { return true; }
    virtual TextStyle Style() const;
    void LayOut();

private:
    template <class T>
    void Change(T& member, const T& value) {
        if (member == value)
            return;
        member = value;
        LayOut();
    }
    template <class T>
    void ChangeLook(T& member, const T& value) {
        if (member == value)
            return;
        member = value;
        MarkChanged();
    }

    std::string m_text;
    std::string m_fontName;
    int m_fontSize = 20;
    Vector2 m_spacing{0, 0};
    LabelAlignment m_alignment = LabelAlignment::Automatic;
    TextFit m_fit = TextFit::Shrink;
    int m_maxLines = 0;
    bool m_markup = true;
    bool m_gradient = false;
    Color m_gradientTop;
    Color m_gradientBottom{0.7f, 0.7f, 0.7f, 1};
    TextEffect m_effect = TextEffect::None;
    Color m_effectColor{0, 0, 0, 1};
    Vector2 m_effectDistance{1, 1};

    mutable TextLayout m_layout;
    mutable bool m_isLaidOut = false; // copies come without a layout
    GlyphAtlas::Hold m_glyphs;
    float m_filledDensity = 0; // real pixels to a unit: when the mesh was filled, and when it was last asked for
    float m_seenDensity = 0;
};

} // namespace engine
