/*
 * Keeps two tables for the whole game: which colour is shown for a named one, and which colour
 * letters have on a picture. Enabling a palette fills both anew, so later changes to its lists
 * count only once it is enabled again. ReadableLetters looks into the second table when the
 * picture under its labels changes.
 */
#include "engine/widgets/Palette.h"

#include <cmath>
#include <unordered_map>

#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace engine {

namespace {

std::unordered_map<uint32_t, Color> g_shown; // by the bytes of red, green and blue
std::unordered_map<std::string, Color> g_letters;

// Opacity is left out. (1, 0.5, 0) gives the bytes 255, 128 and 0, so 0xFF8000. The clamp keeps a
// share from spilling into its neighbour's byte.
uint32_t Key(const Color& color) {
    uint32_t key = 0;
    for (float share : {color.r, color.g, color.b})
        key = key << 8 | static_cast<uint32_t>(std::lround(std::clamp(share, 0.0f, 1.0f) * 255));
    return key;
}

} // namespace

void PaletteColor::Describe(ClassBuilder<PaletteColor>& self) {
    FIELD(shown);
    FIELD(named);
}
const KnownClass<PaletteColor> g_color("PaletteColor");

void PaletteLetters::Describe(ClassBuilder<PaletteLetters>& self) {
    FIELD(color);
    FIELD(pictures);
}
const KnownClass<PaletteLetters> g_lettersClass("PaletteLetters");

DESCRIBE(Palette) {
    FIELD(colors);
    FIELD(letters);
}

DESCRIBE(ReadableLetters) {
    FIELD(ground);
}

Color Palette::Shown(const Color& named) {
    auto found = g_shown.empty() ? g_shown.end() : g_shown.find(Key(named));
    if (found == g_shown.end())
        return named;
    Color shown = found->second;
    shown.a = named.a;
    return shown;
}

// The pointer leads into the table and holds until a palette is enabled.
const Color* Palette::LettersOn(const std::string& picture) {
    auto found = g_letters.find(picture);
    return found == g_letters.end() ? nullptr : &found->second;
}

void Palette::OnEnable() {
    g_shown.clear();
    g_letters.clear();
    for (const PaletteLetters& kind : letters) {
        for (const std::string& picture : kind.pictures)
            g_letters[picture] = kind.color;
    }
    // When a colour or a picture is named twice, the later entry wins.
    for (const PaletteColor& color : colors) {
        for (const Color& named : color.named)
            g_shown[Key(named)] = color.shown;
    }
}

void ReadableLetters::OnFrame() {
    const Sprite* sprite = ground ? ground.Get() : GetComponent<Sprite>();
    if (!sprite || sprite->PictureName() == m_seen)
        return;
    // Noted even when no colour is known for the picture, so the search runs once for each change.
    m_seen = sprite->PictureName();
    Bounds area = sprite->LocalBounds();
    const Color* color = Palette::LettersOn(m_seen);
    // The labels then keep the colour they have.
    if (!color)
        return;
    Owner().VisitComponentsBelow(ClassOf<Label>(), true, [&](Component& label) {
        auto& letters = static_cast<Label&>(label);
        Vector3 place = sprite->Owner().PointToLocal(letters.Owner().Position());
        // Only the height counts: a label whose origin is level with the picture is coloured,
        // however far to the side it stands.
        if (std::abs(place.y - area.Center().y) < area.Size().y / 2)
            letters.SetColor({color->r, color->g, color->b, letters.Alpha()});
    });
}

} // namespace engine
