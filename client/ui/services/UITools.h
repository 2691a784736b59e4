// What many windows need: texts by number, pictures, money, colours in texts.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/TextureWidget.h"

namespace client {

struct FixedText {
    const char* path; // of a child with a label
    int text;
};

class UITools {
public:
    // On the label of a child; nothing happens where there is none.
    static void SetLabel(SceneObject* object, const std::string& path, int textId);
    template <size_t count>
    static void SetLabels(SceneObject* object, const FixedText (&texts)[count]) {
        for (const FixedText& fixed : texts)
            SetLabel(object, fixed.path, fixed.text);
    }
    // The same, for scripts.
    static void SetLang(SceneObject* root, const std::vector<std::string>& paths, const std::vector<int>& textIds);

    // A picture by its number. With `pixelPerfect` the widget takes its size. Only the latest request for a widget
    // counts.
    static void SetUITexture(TextureWidget* widget, int textureId, bool pixelPerfect);

    // Large amounts are shortened: "1.5K", or in tens of thousands where that is usual.
    static std::string GetCoinString(uint64_t amount);
    // Any sum that players read: with LANGUAGE=EU the same everywhere, else as its window writes it.
    static std::string Sum(uint64_t amount, const std::string& elsewhere);
    static std::string Sum(uint64_t amount) { return Sum(amount, std::to_string(amount)); }
    static std::string GetItemQualityString(int quality); // the name of its frame's picture
    // The three stars "grid/1" to "grid/3", unless the list is there already.
    static void SetStarList(std::vector<Ref<SceneObject>>& starList, SceneObject* starRoot);
    // From where the object stands. With a duration of 0 it is there at once.
    static PositionTween* BeginTweenPosition(SceneObject* object, float duration, const Vector3& position);
    // Levels above the threshold that the fourth rebirth opens; -1 before, and without a player. What is negative is
    // the main player's own.
    static int PeakdnessLevel(int circle, int level);
    static std::string PeakdnessLevelString(int circle, int level); // "Peak 30", or the level before

    // How strong a piece of equipment is: 15 levels of stars, then of moons and suns, which count from 1 again.
    static int GetStrongPreNum(int level);
    static std::string GetStrongNumString(int level); // "15", "1S", "1SS"
    static std::string GetStrongSpriteName(int level);
    static std::string GetStrongGraySpriteName(int level);

    static void Describe(ClassBuilder<UITools>& self);
};

class UICommonTool {
public:
    static std::string colorRGBtoHx16(int R, int G, int B); // "[F0E6DC]"
    static std::string EncodeColor(const Color& color);     // "F0E6DC"
    // The colour of how good a washed attribute is, as a code.
    static std::string GetWashRefineColor(int slot, int value, int washRefineId);
    static std::string TimeFormattedString(int seconds); // "01:02:03"
    // Turns marks of tables into colour codes: "<word>" is red, "<(cFF0000)word>" has its own colour, "<(nName)>" is a
    // name, "<(sx)word>" plain; of "<#12/name>" the number stays. A backslash ends a line.
    static std::string Translate(const std::string& text, bool displayLink);

    static void Describe(ClassBuilder<UICommonTool>& self);
};

} // namespace client
