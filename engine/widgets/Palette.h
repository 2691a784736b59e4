// Which colours labels show in place of others. Code and texts name colours by what they mean, such as a hard green
// for what is met; how that looks is for the game to say. One counts for all labels: the last that was enabled.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/SceneObject.h"

namespace engine {

class Sprite;

struct PaletteColor {
    static void Describe(ClassBuilder<PaletteColor>& self);

    Color shown;
    std::vector<Color> named; // in code, in texts and on labels
};

// The colour in which letters can be read on these pictures.
struct PaletteLetters {
    static void Describe(ClassBuilder<PaletteLetters>& self);

    Color color;
    std::vector<std::string> pictures;
};

class Palette : public Component {
    DESCRIBED(Palette, Component)

public:
    std::vector<PaletteColor> colors;
    std::vector<PaletteLetters> letters;

    // Keeps its opacity. A colour that nobody replaces stays.
    static Color Shown(const Color& named);
    // None for a picture that nobody has named.
    static const Color* LettersOn(const std::string& picture);

    void OnEnable() override;
};

// Keeps the labels that stand on a picture readable whatever it becomes, such as that of a button which is switched
// off. They are below the component's object.
class ReadableLetters : public Component {
    DESCRIBED(ReadableLetters, Component)

public:
    Ref<Sprite> ground; // the object's own unless it is set

    void OnEnable() override { OnFrame(); }
    void OnFrame() override;

private:
    std::string m_seen;
};

} // namespace engine
