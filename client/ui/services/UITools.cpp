#include "client/ui/services/UITools.h"

#include <algorithm>
#include <cmath>

#include "client/core/ask/OwnCharacter.h"
#include "client/core/XEventManager.h"
#include "client/resources/ResourceManager.h"
#include "client/resources/start/AppLoader.h"
#include "client/tables/XStringManager.h"
#include "client/toolbox/GlobalData.h"
#include "client/ui/LatestRequest.h"
#include "client/ui/services/WashGrades.h"
#include "engine/widgets/text/Label.h"
#include "tables/XCfgGameParam.h"

namespace client {

namespace {

struct Unit {
    uint64_t size;
    const char* name;
};
constexpr Unit europeanUnits[] = {{1'000'000'000'000, "Tril"}, {1'000'000'000, "B"}, {1'000'000, "M"}, {1'000, "K"}};

// Single precision, as everywhere in the game: prices on servers and in windows are rounded alike.
std::string Shortened(uint64_t amount, uint64_t unit, std::string_view name) {
    return FormatText("{0:0.##}", static_cast<float>(amount) / static_cast<float>(unit)) + std::string(name);
}

// Which of its signs a strengthened piece has: 15 levels each.
size_t StrongSign(int level) {
    return static_cast<size_t>((std::clamp(level, 1, 45) - 1) / 15);
}

std::string HexCode(float red, float green, float blue) {
    auto byte = [](float share) { return static_cast<int>(std::lround(std::clamp(share, 0.f, 1.f) * 255)); };
    return FormatText("{0:X2}{1:X2}{2:X2}", byte(red), byte(green), byte(blue));
}

} // namespace

void UITools::SetLabel(SceneObject* object, const std::string& path, int textId) {
    SceneObject* child = object ? object->Find(path) : nullptr;
    if (auto* label = child ? child->GetComponent<Label>() : nullptr)
        label->SetText(std::string(XStringManager::SP().GetString(textId)));
}

void UITools::SetLang(SceneObject* root, const std::vector<std::string>& paths, const std::vector<int>& textIds) {
    for (size_t i = 0; root && paths.size() == textIds.size() && i < paths.size(); ++i)
        SetLabel(root, paths[i], textIds[i]);
}

void UITools::SetUITexture(TextureWidget* widget, int textureId, bool pixelPerfect) {
    if (!widget)
        return;
    LatestRequest request = LatestRequest::Begin(*widget);
    auto show = [request, pixelPerfect](Object* loaded) {
        auto* latest = dynamic_cast<TextureWidget*>(request.Take());
        if (!latest)
            return;
        latest->SetTexture(dynamic_cast<Texture*>(loaded));
        if (pixelPerfect)
            latest->TakeOwnSize();
    };
    if (!ResourceManager::LoadObjectAsync(AssetFilePrx::xPng + std::to_string(textureId), show,
                                          AssetLoadType::ALT_NONE))
        request.Take(); // nobody will answer
}

std::string UITools::GetCoinString(uint64_t amount) {
    if (AppLoader::IsEuropean()) {
        for (const Unit& unit : europeanUnits) {
            if (amount >= unit.size)
                return Shortened(amount, unit.size, unit.name);
        }
        return std::to_string(amount);
    }
    std::string tenThousand(XStringManager::SP().GetString(3159));
    std::string hundredMillion(XStringManager::SP().GetString(13030));
    if (amount >= 1'000'000'000'000)
        return Shortened(amount, 1'000'000'000'000, tenThousand + hundredMillion);
    if (amount >= 100'000'000)
        return Shortened(amount, 100'000'000, hundredMillion);
    return amount < GlobalData::coinChangedCount ? std::to_string(amount) : Shortened(amount, 10'000, tenThousand);
}

std::string UITools::Sum(uint64_t amount, const std::string& elsewhere) {
    return AppLoader::IsEuropean() ? GetCoinString(amount) : elsewhere;
}

std::string UITools::GetItemQualityString(int quality) {
    return "QualityBack" + std::to_string(quality);
}

void UITools::SetStarList(std::vector<Ref<SceneObject>>& starList, SceneObject* starRoot) {
    if (!starRoot || !starList.empty())
        return;
    for (const char* path : {"grid/1", "grid/2", "grid/3"})
        starList.emplace_back(starRoot->Find(path));
}

PositionTween* UITools::BeginTweenPosition(SceneObject* object, float duration, const Vector3& position) {
    if (!object)
        return nullptr;
    PositionTween* tween = PositionTween::Begin(*object, duration, position);
    tween->onFinished.Clear();
    return tween;
}

int UITools::PeakdnessLevel(int circle, int level) {
    constexpr int neededCircle = 4, usualThreshold = 370;
    if (circle < 0 || level < 0) {
        std::optional<ask::MainPlayer> player = ask::mainPlayer();
        circle = circle < 0 && player ? player->circle : circle;
        level = level < 0 && player ? player->level : level;
    }
    if (circle < 0 || level < 0)
        return -1;
    const XCfgGameParam* threshold = XCfgGameParamMgr::SP().GetConfig(136);
    return circle >= neededCircle ? level - (threshold ? static_cast<int>(threshold->Value()) : usualThreshold) : -1;
}

std::string UITools::PeakdnessLevelString(int circle, int level) {
    int peak = PeakdnessLevel(circle, level);
    if (peak >= 1)
        return std::string(XStringManager::SP().GetString(14938)) + std::to_string(peak);
    std::optional<ask::MainPlayer> player = level < 0 ? ask::mainPlayer() : std::nullopt;
    return std::to_string(player ? player->level : level);
}

int UITools::GetStrongPreNum(int level) {
    return level < 16 ? level : (level - 1) % 15 + 1;
}

std::string UITools::GetStrongNumString(int level) {
    return std::to_string(GetStrongPreNum(level)) +
           std::string(level < 16 ? 0 : static_cast<size_t>(level - 1) / 15, 'S');
}

std::string UITools::GetStrongSpriteName(int level) {
    constexpr const char* names[] = {"star", "moon", "sun"};
    return names[StrongSign(level)];
}

std::string UITools::GetStrongGraySpriteName(int level) {
    constexpr const char* names[] = {"star2_gray", "moon_gray", "sun_gray"};
    return names[StrongSign(level)];
}

// --- Colours and texts ---

std::string UICommonTool::colorRGBtoHx16(int R, int G, int B) {
    return "[" + HexCode(static_cast<float>(R) / 255, static_cast<float>(G) / 255, static_cast<float>(B) / 255) + "]";
}

std::string UICommonTool::EncodeColor(const Color& color) {
    return HexCode(color.r, color.g, color.b);
}

std::string UICommonTool::GetWashRefineColor(int slot, int value, int washRefineId) {
    WashGrade grade = WashGrade::Of(XCfgWashRefineMgr::SP().GetConfig(washRefineId), slot, value);
    return colorRGBtoHx16(grade.red, grade.green, grade.blue);
}

std::string UICommonTool::TimeFormattedString(int seconds) {
    return FormatText("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

namespace {

std::string TranslateSegment(const std::string& segment) {
    size_t open = segment.find('('), close = segment.rfind(')');
    if (open != std::string::npos && close != std::string::npos && close > open + 1) {
        std::string words = segment.substr(open + 2, close - open - 2); // behind the letter
        std::string tail = segment.substr(close + 1);
        switch (segment[open + 1] | 0x20) {
        case 'c':
            return "[" + words + "]" + tail + "[-]";
        case 'f': // a size may stand before the colour
            return "[" + words.substr(words.find('#') + 1) + "]" + tail + "[-]";
        case 'n':
            return "[00BA1A]" + words + "[-]";
        case 's':
            return tail;
        case 'i':
            if (words.find('#', 1) != std::string::npos)
                return segment;
            break;
        default:
            break;
        }
    }
    size_t slash = segment.find('/');
    if (slash == std::string::npos)
        return "[FF0000]" + segment + "[-]";
    return slash == 0 ? "" : segment.substr(1, slash - 1);
}

} // namespace

std::string UICommonTool::Translate(const std::string& text, bool) {
    std::string result, rest = text;
    for (;;) {
        size_t open = rest.find('<'), close = rest.find('>');
        if (open == std::string::npos || close == std::string::npos || close < open)
            break;
        result += rest.substr(0, open) + TranslateSegment(rest.substr(open + 1, close - open - 1));
        rest = rest.substr(close + 1);
    }
    result += rest;
    std::replace(result.begin(), result.end(), '\\', '\n');
    return result;
}

DESCRIBE(UITools) {
    METHOD(SetLabel);
    METHOD(SetLang);
    METHOD(SetUITexture);
    METHOD(GetCoinString).amounts = true;
    METHOD(GetItemQualityString);
    METHOD(BeginTweenPosition);
    METHOD(PeakdnessLevel);
}

DESCRIBE(UICommonTool) {
    METHOD(colorRGBtoHx16);
    METHOD(EncodeColor);
    METHOD(GetWashRefineColor);
    METHOD(TimeFormattedString);
    METHOD(Translate);
}

} // namespace client
