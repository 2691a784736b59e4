#include "engine/widgets/text/Label.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/text/Font.h"
#include "engine/widgets/Palette.h"
#include "engine/widgets/text/GlyphTexture.h"

namespace engine {

DESCRIBE_ENUM(LabelAlignment) {
    MEMBER(Automatic);
    MEMBER(Left);
    MEMBER(Center);
    MEMBER(Right);
}

DESCRIBE_ENUM(TextFit) {
    MEMBER(Shrink);
    MEMBER(Clamp);
    MEMBER(GrowHeight);
    MEMBER(GrowFreely);
}

DESCRIBE_ENUM(TextEffect) {
    MEMBER(None);
    MEMBER(Shadow);
    MEMBER(Outline);
}

DESCRIBE(Label) {
    self.Field<&Label::m_text, &Label::SetText>("text");
    self.Field<&Label::m_fontName, &Label::SetFontName>("fontName");
    self.Field<&Label::m_fontSize, &Label::SetFontSize>("fontSize");
    self.Field<&Label::m_spacing, &Label::SetSpacing>("spacing");
    self.Field<&Label::m_alignment, &Label::SetAlignment>("alignment");
    self.Field<&Label::m_fit, &Label::SetFit>("fit");
    self.Field<&Label::m_maxLines, &Label::SetMaxLines>("maxLines");
    self.Field<&Label::m_markup, &Label::SetMarkup>("markup");
    self.Field<&Label::m_gradient, &Label::SetGradient>("gradient");
    self.Field<&Label::m_gradientTop, &Label::SetGradientTop>("gradientTop");
    self.Field<&Label::m_gradientBottom, &Label::SetGradientBottom>("gradientBottom");
    self.Field<&Label::m_effect, &Label::SetEffect>("effect");
    self.Field<&Label::m_effectColor, &Label::SetEffectColor>("effectColor");
    self.Field<&Label::m_effectDistance, &Label::SetEffectDistance>("effectDistance");
    METHOD(PrintedSize);
    METHOD(LineCount);
    METHOD(ShownText);
    METHOD(LinkAt);
    METHOD(Measure);
    METHOD(CountLines);
    METHOD(FitOneLine);
    METHOD(FirstWordFits);
    METHOD(Wrap);
}

void Label::SetText(const std::string& text) {
    if (text.empty() != m_text.empty())
        MarkRegroup();
    Change(m_text, text);
}
void Label::SetFontName(const std::string& name) {
    Change(m_fontName, name);
}
void Label::SetFontSize(int size) {
    Change(m_fontSize, std::max(size, 1));
}
void Label::SetSpacing(const Vector2& spacing) {
    Change(m_spacing, spacing);
}
void Label::SetAlignment(LabelAlignment alignment) {
    Change(m_alignment, alignment);
}
void Label::SetFit(TextFit fit) {
    Change(m_fit, fit);
}
void Label::SetMaxLines(int lines) {
    Change(m_maxLines, std::max(lines, 0));
}
void Label::SetMarkup(bool on) {
    Change(m_markup, on);
}

void Label::SetGradient(bool on) {
    ChangeLook(m_gradient, on);
}
void Label::SetGradientTop(const Color& color) {
    ChangeLook(m_gradientTop, color);
}
void Label::SetGradientBottom(const Color& color) {
    ChangeLook(m_gradientBottom, color);
}
void Label::SetEffect(TextEffect effect) {
    ChangeLook(m_effect, effect);
}
void Label::SetEffectColor(const Color& color) {
    ChangeLook(m_effectColor, color);
}
void Label::SetEffectDistance(const Vector2& distance) {
    ChangeLook(m_effectDistance, distance);
}

void Label::SetPivot(const Vector2& pivot) {
    Widget::SetPivot(pivot);
    LayOut();
}

void Label::SetSize(int width, int height) {
    if (width == m_width && height == m_height)
        return;
    Widget::SetSize(width, height);
    LayOut();
}

TextStyle Label::Style() const {
    TextStyle style;
    style.font = &Font::Find(m_fontName);
    style.size = static_cast<float>(m_fontSize);
    style.spacing = m_spacing;
    style.fit = m_fit;
    // Also a widget without any width breaks its text: each line has one letter at least.
    style.width = std::max(static_cast<float>(m_width), 0.01f);
    style.height = static_cast<float>(m_height);
    style.maxLines = m_maxLines;
    style.markup = m_markup;
    if (m_alignment == LabelAlignment::Automatic)
        style.alignment = m_pivot.x < 0.25f   ? TextAlignment::Left
                          : m_pivot.x > 0.75f ? TextAlignment::Right
                                              : TextAlignment::Center;
    else
        style.alignment = static_cast<TextAlignment>(static_cast<int>(m_alignment) - 1);
    return style;
}

const TextLayout& Label::GetLayout() const {
    if (!m_isLaidOut) {
        LayOutText(m_text, Style(), m_layout);
        for (Color& color : m_layout.colors)
            color = Palette::Shown(color);
        m_isLaidOut = true;
    }
    return m_layout;
}

void Label::LayOut() {
    m_isLaidOut = false;
    const TextLayout& layout = GetLayout();
    int width = m_fit == TextFit::GrowFreely ? ToInt(std::ceil(layout.size.x - 0.01f)) : m_width;
    int height = m_fit == TextFit::GrowFreely || m_fit == TextFit::GrowHeight ? ToInt(std::ceil(layout.size.y - 0.01f))
                                                                              : m_height;
    Widget::SetSize(width, height);
    MarkChanged();
}

Vector2 Label::TextOrigin() const {
    const TextLayout& layout = GetLayout();
    Vector2 room = Vector2(m_width, m_height) - layout.size;
    // Across, the lines have been placed in the box.
    float left = m_fit == TextFit::GrowFreely ? room.x * m_pivot.x : 0;
    return BottomLeft() + Vector2(left, static_cast<float>(m_height) - room.y * (1 - m_pivot.y));
}

Vector2 Label::CaretAt(size_t byte) const {
    const TextLayout& layout = GetLayout();
    if (!layout.lines.empty())
        return TextOrigin() + layout.CaretAt(byte);
    TextAlignment alignment = Style().alignment;
    float across = alignment == TextAlignment::Left ? 0 : alignment == TextAlignment::Center ? 0.5f : 1;
    auto height = static_cast<float>(m_height);
    float top = height - (height - layout.letterSize) * (1 - m_pivot.y);
    return BottomLeft() + Vector2(static_cast<float>(m_width) * across, top);
}

std::string Label::LinkAt(const Vector3& worldPoint) const {
    const std::string* link = GetLayout().LinkAt(Vector2(Owner().PointToLocal(worldPoint)) - TextOrigin());
    return link ? *link : std::string();
}

Vector2 Label::Measure(const std::string& text) const {
    TextStyle style = Style();
    style.fit = TextFit::GrowFreely;
    style.maxLines = 0;
    return LayOutText(text, style).size;
}

int Label::CountLines(const std::string& text) const {
    TextStyle style = Style();
    style.fit = m_fit == TextFit::GrowFreely ? m_fit : TextFit::GrowHeight;
    style.maxLines = 0;
    return static_cast<int>(LayOutText(text, style).lines.size());
}

std::string Label::FitOneLine(const std::string& text, float width) const {
    return text.substr(0, engine::FitOneLine(text, Style(), width));
}

bool Label::FirstWordFits(const std::string& text, float width) const {
    return engine::FirstWordFits(text, Style(), width);
}

std::string Label::Wrap(const std::string& text, float width) const {
    return WrapText(text, Style(), width);
}

Widget::Surface Label::GetSurface() const {
    if (m_text.empty())
        return {};
    return {&GlyphTexture::GetTexture(), nullptr};
}

bool Label::UpdateMesh(float pixelsPerUnit) {
    bool sameDensity = std::abs(pixelsPerUnit - m_filledDensity) <= m_filledDensity * 0.001f;
    // While a label grows or shrinks its letters are stretched; they are drawn anew once it rests.
    if (!sameDensity && !m_meshStale && pixelsPerUnit != std::exchange(m_seenDensity, pixelsPerUnit))
        return false;
    if (sameDensity && !m_meshStale)
        return true;
    static TextMesh text;
    std::swap(text.hold, m_glyphs);
    TextLook look{Palette::Shown(m_color), m_gradient,      m_gradientTop, m_gradientBottom, m_effect,
                  m_effectColor,           m_effectDistance};
    FillTextMesh(GetLayout(), look, pixelsPerUnit, GlyphTexture::GetAtlas(), text);
    std::swap(text.hold, m_glyphs);
    m_mesh.clear();
    Vector2 origin = TextOrigin();
    for (const TextMesh::Corner& corner : text.corners)
        m_mesh.push_back({Vector3(origin + corner.position, 0), {corner.place.x, 1 - corner.place.y}, corner.color});
    m_filledDensity = m_seenDensity = pixelsPerUnit;
    m_meshStale = false;
    return text.complete;
}

void Label::ReleaseMesh() {
    Widget::ReleaseMesh();
    m_glyphs.Release();
}

} // namespace engine
