/*
 * Turns a layout into coloured rectangles cut from the glyph atlas, for letters and for underlined
 * runs. FillTextMesh lets a Filler go over the lines once for the silhouette of an effect, if
 * there is one, and once for the text itself. Filler reckons in pixels so that it can round to
 * them, and AddRectangle turns the results back into layout units. A glyph without a place marks
 * the mesh incomplete, which makes FillTextMesh release the old glyphs and try once more.
 */
#include "engine/text/TextMesh.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {

class Filler {
public:
    Filler(const TextLayout& layout, const TextLook& look, float pixelsPerUnit, GlyphAtlas& atlas, TextMesh& mesh)
        : m_layout(layout), m_look(look), m_pixels(pixelsPerUnit), m_atlas(atlas), m_mesh(mesh) {
        // Kept within limits before the cast: size 20 at 1.5 pixels per unit gives 30, and a tiny
        // text still gets 1.
        float size = std::clamp(std::round(layout.letterSize * pixelsPerUnit), 1.0f, 512.0f);
        m_letterPixels = static_cast<uint16_t>(size);
    }

    // The whole text in its own colours, or as the silhouette of an effect.
    void Fill(const Vector2& offset, float outline, const Color* silhouette) {
        m_offset = offset;
        m_outline = outline;
        m_silhouette = silhouette;
        for (size_t i = 0; i < m_layout.lines.size(); ++i) {
            m_top = -static_cast<float>(i) * m_layout.lineHeight;
            FillLine(m_layout.lines[i]);
        }
    }

private:
    void FillLine(const TextLayout::Line& line) {
        // Whole pixels for the letters' base keep horizontal strokes sharp.
        float base = std::round((m_top - m_layout.baseline + m_offset.y) * m_pixels);
        for (size_t i = line.first; i < line.end; ++i) {
            const TextLayout::Letter& letter = m_layout.letters[i];
            if (letter.character > ' ')
                FillLetter(letter, (line.x + letter.x + m_offset.x) * m_pixels, base);
        }
        FillUnderlines(line, base);
    }

    void FillLetter(const TextLayout::Letter& letter, float pen, float base) {
        // Letters of Latin are spaced by quarters of a pixel; the square ones of the East by whole ones, which keeps
        // the atlas small.
        float quarters = letter.character < 0x2E80 ? std::floor(pen * 4 + 0.5f) : std::floor(pen + 0.5f) * 4;
        // Rounding down below zero too keeps the shift within 0 to 3: a pen at 10.3 gives 41
        // quarters, so pixel 10 and shift 1; one at -0.3 gives -1 quarter, so pixel -1 and shift
        // 3.
        float whole = std::floor(quarters / 4);
        Glyph glyph;
        glyph.font = m_layout.font;
        glyph.character = letter.character;
        glyph.pixelSize = m_letterPixels;
        glyph.shift = static_cast<uint8_t>(ToInt(quarters - whole * 4));
        glyph.outline = static_cast<uint8_t>(ToInt(std::clamp(std::round(m_outline * m_pixels * 4), 0.0f, 255.0f)));
        glyph.bold = letter.bold;
        const GlyphAtlas::Place* place = m_atlas.Find(glyph);
        // The other letters are still filled, so a mesh that stays incomplete lacks only those
        // without a place.
        if (!place) {
            m_mesh.complete = false;
            return;
        }
        if (place->area.IsEmpty())
            return;
        m_mesh.hold.Add(*place);
        float scale = 1.0f / static_cast<float>(m_atlas.Size());
        Vector2 from = Vector2(place->area.x, place->area.y) * scale;
        Vector2 to = Vector2(place->area.x + place->area.width, place->area.y + place->area.height) * scale;
        float left = whole + static_cast<float>(place->left);
        float top = base + static_cast<float>(place->top);
        AddRectangle(left, top, left + static_cast<float>(place->area.width),
                     top - static_cast<float>(place->area.height), from, to, letter.color);
    }

    // Draws one bar for each run of neighbouring underlined letters; a change of colour starts a
    // new one, as a rectangle takes a single colour index. Letters of 32 pixels get a bar 2 pixels
    // thick, 3 below the base.
    void FillUnderlines(const TextLayout::Line& line, float base) {
        float thickness = std::max(1.0f, std::round(m_layout.letterSize * m_pixels / 16));
        float top = base - std::round(m_layout.letterSize * m_pixels * 0.08f);
        for (size_t i = line.first; i < line.end;) {
            const TextLayout::Letter& first = m_layout.letters[i];
            if (!first.underlined || first.character == '\n') {
                ++i;
                continue;
            }
            size_t end = i + 1;
            while (end < line.end && m_layout.letters[end].underlined && m_layout.letters[end].color == first.color)
                ++end;
            const TextLayout::Letter& last = m_layout.letters[end - 1];
            float grow = m_outline * m_pixels;
            float left = std::round((line.x + first.x + m_offset.x) * m_pixels);
            float right = std::round((line.x + last.x + last.advance * m_layout.letterSize + m_offset.x) * m_pixels);
            AddRectangle(left - grow, top + grow, right + grow, top - thickness - grow, m_atlas.SolidSpot(),
                         m_atlas.SolidSpot(), first.color);
            i = end;
        }
    }

    // The edges are pixels with y up, but the atlas counts down from its top, so from.y belongs to
    // the upper corners. m_pixels must not be 0 here.
    void AddRectangle(float left, float top, float right, float bottom, const Vector2& from, const Vector2& to,
                      uint32_t color) {
        float unit = 1 / m_pixels;
        Vector2 low(left * unit, bottom * unit);
        Vector2 high(right * unit, top * unit);
        Color upper = ColorAt(color, high.y);
        Color lower = ColorAt(color, low.y);
        m_mesh.corners.push_back({low, {from.x, to.y}, lower});
        m_mesh.corners.push_back({{low.x, high.y}, from, upper});
        m_mesh.corners.push_back({high, {to.x, from.y}, upper});
        m_mesh.corners.push_back({{high.x, low.y}, to, lower});
    }

    // Colours from the mark-up are multiplied by the look's alpha, so that they fade along with
    // the text. A silhouette takes neither them nor the gradient.
    Color ColorAt(uint32_t index, float y) const {
        if (m_silhouette)
            return *m_silhouette;
        Color color = m_look.color;
        if (index) {
            color = m_layout.colors[index];
            color.a *= m_look.color.a;
        }
        if (m_look.gradient) {
            // With letters of size 20, a corner 5 below the top of the line is a quarter of the
            // way to the bottom colour. Whatever sticks out above or below gets the colour of the
            // nearer end.
            float share = std::clamp((m_top - y) / std::max(m_layout.letterSize, 1.0f), 0.0f, 1.0f);
            auto blend = [&](float top, float bottom) { return top + (bottom - top) * share; };
            color.r *= blend(m_look.gradientTop.r, m_look.gradientBottom.r);
            color.g *= blend(m_look.gradientTop.g, m_look.gradientBottom.g);
            color.b *= blend(m_look.gradientTop.b, m_look.gradientBottom.b);
            color.a *= blend(m_look.gradientTop.a, m_look.gradientBottom.a);
        }
        return color;
    }

    const TextLayout& m_layout;
    const TextLook& m_look;
    float m_pixels;
    GlyphAtlas& m_atlas;
    TextMesh& m_mesh;
    uint16_t m_letterPixels;
    Vector2 m_offset{0, 0};
    float m_outline = 0;
    // Top of the current line in layout units, without m_offset.
    float m_top = 0;
    const Color* m_silhouette = nullptr;
};

} // namespace

void FillTextMesh(const TextLayout& layout, const TextLook& look, float pixelsPerUnit, GlyphAtlas& atlas,
                  TextMesh& mesh) {
    // The old letters are let go last, so that the same ones needn't be drawn again; unless they are in the way.
    GlyphAtlas::Hold old = std::exchange(mesh.hold, {});
    Color effect = look.effectColor;
    effect.a *= look.color.a;
    // The second attempt starts from empty corners, after the old glyphs were let go. If there is
    // still no room, the mesh goes back with `complete` false.
    for (int attempt = 0; attempt < 2; ++attempt) {
        mesh.corners.clear();
        mesh.complete = true;
        Filler filler(layout, look, pixelsPerUnit, atlas, mesh);
        // The effect's corners come before those of the letters, so that drawing them in order
        // puts it behind the text. Its distance counts downwards while y goes up, hence the minus.
        if (look.effect == TextEffect::Shadow)
            filler.Fill({look.effectDistance.x, -look.effectDistance.y}, 0, &effect);
        else if (look.effect == TextEffect::Outline)
            filler.Fill({0, 0}, look.effectDistance.x, &effect);
        filler.Fill({0, 0}, 0, nullptr);
        if (mesh.complete)
            return;
        old.Release();
    }
}

} // namespace engine
