// Which colours labels show in place of others. Code and texts name colours by what they mean, such as a hard green
// for what is met; how that looks is for the game to say. One counts for all labels: the last that was enabled.
#pragma once

#include <vector>

#include "engine/objects/SceneObject.h"

namespace engine {

struct PaletteColor {
    static void Describe(ClassBuilder<PaletteColor>& self);

    Color shown;
    std::vector<Color> named; // in code, in texts and on labels
};

class Palette : public Component {
    DESCRIBED(Palette, Component)

public:
    std::vector<PaletteColor> colors;

    // Keeps its opacity. A colour that nobody replaces stays.
    static Color Shown(const Color& named);

    void OnEnable() override;
};

} // namespace engine
