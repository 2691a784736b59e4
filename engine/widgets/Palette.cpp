#include "engine/widgets/Palette.h"

#include <cmath>
#include <unordered_map>

namespace engine {

namespace {

std::unordered_map<uint32_t, Color> g_shown; // by the bytes of red, green and blue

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
[[maybe_unused]] static const ClassRegistration g_color = ClassRegistration::Of<PaletteColor>("PaletteColor");

DESCRIBE(Palette) {
    FIELD(colors);
}

Color Palette::Shown(const Color& named) {
    auto found = g_shown.empty() ? g_shown.end() : g_shown.find(Key(named));
    if (found == g_shown.end())
        return named;
    Color shown = found->second;
    shown.a = named.a;
    return shown;
}

void Palette::OnEnable() {
    g_shown.clear();
    for (const PaletteColor& color : colors) {
        for (const Color& named : color.named)
            g_shown[Key(named)] = color.shown;
    }
}

} // namespace engine
