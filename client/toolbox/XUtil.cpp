#include "client/toolbox/XUtil.h"

#include <cmath>
#include <limits>

#include "client/core/ask/GameText.h"
#include "client/core/ask/Ground.h"
#include "client/core/ask/OwnCharacter.h"
#include "client/core/ask/Program.h"
#include "client/core/time/CMiniDateTime.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/graphics/Display.h"
#include "engine/objects/Frame.h"
#include "engine/phone/Device.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tables/VocationType.h"
#include "tables/XCfgBagEnlarge.h"
#include "tables/XCfgGameParam.h"

namespace client {

namespace {

Vector3 OnGround(const Vector3& v) {
    return {v.x, 0, v.z};
}

} // namespace

// --- The ground plane ---

float XUtil::CalcDistanceXZ(const Vector3& a, const Vector3& b) {
    return glm::length(OnGround(a - b));
}

float XUtil::CalcDistanceSQR(const Vector3& a, const Vector3& b) {
    Vector3 way = OnGround(a - b);
    return glm::dot(way, way);
}

Vector3 XUtil::CalcNormalized(const Vector3& a, const Vector3& b) {
    return Normalized(OnGround(a - b));
}

bool XUtil::IsTrigger(const Vector3& target, float dist) {
    std::optional<ask::MainPlayer> player = ask::mainPlayer();
    return player && IsTrigger(target, player->position, dist);
}

float XUtil::GetRotation(const Vector3& start, const Vector3& end) {
    if (start == end)
        return 180;
    Vector3 way = end - start;
    auto turn = [](float radians) { return std::fmod(glm::degrees(radians) + 360, 360.0f); };
    TgtDir = {turn(-std::atan2(way.y, glm::length(OnGround(way)))), turn(std::atan2(way.x, way.z)), 0};
    return TgtDir.y;
}

bool XUtil::IsEqual(float a, float b) {
    return std::abs(a - b) <= std::numeric_limits<float>::denorm_min();
}

bool XUtil::Vec3IsEqual(const Vector3& a, const Vector3& b, float epsilon) const {
    return glm::all(glm::lessThanEqual(glm::abs(a - b), Vector3(epsilon)));
}

bool XUtil::IsTheSameCell(const Vector3& a, const Vector3& b) {
    return std::trunc(a.x) == std::trunc(b.x) && std::trunc(a.z) == std::trunc(b.z);
}

bool XUtil::IsEnterDes(const Vector3& destination) {
    std::optional<ask::MainPlayer> player = ask::mainPlayer();
    return player && IsTheSameCell(player->position, destination);
}

Vector3 XUtil::GetReachableCell(const Vector3& position) {
    for (size_t i = 0; i < EIGHT_GRID_X.size(); ++i) {
        float x = std::trunc(position.x) + static_cast<float>(EIGHT_GRID_X[i]);
        float z = std::trunc(position.z) + static_cast<float>(EIGHT_GRID_Y[i]);
        if (ask::isCellWalkable(x, z))
            return {x, ask::terrainHeight(x, z), z};
    }
    return position;
}

// --- Texts of tables ---

Vector3 XUtil::String2Vector3(std::string_view strPoint) {
    Vector3 result(0);
    if (strPoint.empty())
        return result;
    std::vector<std::string_view> pieces = SplitAt(strPoint, CONFIG_VECTOR3_SEPARATOR);
    for (size_t i = 0; i < std::min<size_t>(pieces.size(), 3); ++i) {
        std::optional<float> number = ParseNumber<float>(pieces[i]);
        if (!number) {
            Helper::LogWarningFormat("String2Vector3 for {0}: {1}", strPoint, std::string(pieces[i]) + " is no number");
            break;
        }
        result[static_cast<int>(i)] = *number;
    }
    return result;
}

std::vector<Color> XUtil::ParseColors(std::string_view text, std::string_view brackets) {
    std::vector<Color> colors;
    for (std::string_view group : SplitAt(text, brackets)) {
        if (group.empty())
            continue;
        std::vector<std::string_view> pieces = SplitAt(group, ",");
        Color color;
        float* components[] = {&color.r, &color.g, &color.b, &color.a};
        for (size_t i = 0; i < std::min(pieces.size(), std::size(components)); ++i)
            *components[i] = ParseNumber<float>(pieces[i]).value_or(255.0f) / 255;
        colors.push_back(color);
    }
    return colors;
}

// --- Times ---

DateTime XUtil::GetServerTime(uint32_t FirstIn_ServerTime) {
    return CMiniDateTime().decode().AddSeconds(FirstIn_ServerTime).ToLocal();
}

std::string XUtil::GetTimeStrByInt(int val, int n) {
    val = std::max(val, 0);
    struct {
        int count;
        int word;
    } parts[] = {{val / 86'400, 1003}, {val % 86'400 / 3600, 1004}, {val % 3600 / 60, 1005}, {val % 60, 1006}};
    std::string text;
    int shown = 0;
    for (size_t i = 0; i < std::size(parts); ++i) {
        bool isLast = i + 1 == std::size(parts);
        if ((parts[i].count == 0 && shown == 0 && !isLast) || (n >= 1 && shown == n))
            continue;
        text += std::to_string(parts[i].count) + ask::text(parts[i].word);
        ++shown;
    }
    return text;
}

void XUtil::TranstoTime(int totalSeconds, int& hour, int& minute, int& second) {
    totalSeconds = std::max(totalSeconds, 0);
    hour = totalSeconds / 3600;
    minute = totalSeconds % 3600 / 60;
    second = totalSeconds % 60;
}

std::string XUtil::GetTwoLength(int data) {
    return (data < 10 ? "0" : "") + std::to_string(data);
}

std::string XUtil::FormatIntToTimeStr(int second) {
    int hours, minutes, seconds;
    TranstoTime(second, hours, minutes, seconds);
    return GetTwoLength(hours) + ":" + GetTwoLength(minutes) + ":" + GetTwoLength(seconds);
}

std::string XUtil::FormatIntToMinuteStr(int second) {
    int hours, minutes, seconds;
    TranstoTime(second, hours, minutes, seconds);
    return GetTwoLength(minutes) + ":" + GetTwoLength(seconds);
}

std::string XUtil::FormatIntToHourMinuteStr(int second, bool isShowZi) {
    int hours, minutes, seconds;
    TranstoTime(second, hours, minutes, seconds);
    if (isShowZi)
        return GetTwoLength(hours) + ask::text(1004) + GetTwoLength(minutes) + ask::text(1005);
    return GetTwoLength(hours) + ":" + GetTwoLength(minutes);
}

// --- Look-ups ---

std::string XUtil::GetVocationName(int nID) {
    return ask::text(3008 + nID);
}

std::string XUtil::GetCircleName(int vocation, int circle) {
    constexpr int warrior = 13203, mage = 13204, archer = 13205; // texts
    std::string names = ask::text(vocation == VocationType::Mage     ? mage
                                  : vocation == VocationType::Archer ? archer
                                                                     : warrior);
    std::vector<std::string_view> pieces = SplitAt(names, ",");
    return std::string(pieces[static_cast<size_t>(std::clamp(circle, 0, static_cast<int>(pieces.size()) - 1))]);
}

bool XUtil::IsFunctionOpen(int circle, int level) {
    std::optional<ask::MainPlayer> player = ask::mainPlayer();
    return player && player->circle >= circle && player->level >= level;
}

bool XUtil::IsOpenPanel(int nPanelId) {
    constexpr int switchedOffWindows = 139;
    const XCfgGameParam* parameter = XCfgGameParamMgr::SP().GetConfig(switchedOffWindows);
    if (!parameter)
        return true;
    TableList<float> windows = parameter->Value1();
    return std::none_of(windows.begin(), windows.end(),
                        [nPanelId](float id) { return static_cast<int>(id) == nPanelId; });
}

int XUtil::GetBagEnlargeNeedItemCount(int gridCount, int curCount, uint32_t paramKey) {
    if (gridCount < 1)
        return 0;
    const XCfgGameParam* parameter = XCfgGameParamMgr::SP().GetConfig(static_cast<int>(paramKey));
    if (!parameter)
        return gridCount;
    int freeCells = static_cast<int>(parameter->Value());
    int sum = 0;
    for (int cell = curCount; cell < curCount + gridCount; ++cell) {
        if (const XCfgBagEnlarge* cost = XCfgBagEnlargeMgr::SP().GetConfig(cell - freeCells + 1))
            sum += cost->itemCount();
    }
    return sum;
}

Vector2 XUtil::GetScreenAcept() {
    Vector2 size = ask::designSize();
    float width = static_cast<float>(Display::Width());
    float aspect = width / static_cast<float>(Display::Height());
    // A screen that is wider or higher than the design shows more of it.
    if (aspect > size.x / size.y)
        size.x = std::max(size.x, aspect * size.y);
    else if (aspect < size.x / size.y)
        size.y = std::max(size.y, size.x / aspect);
    constexpr float notchPixels = 176;
    if (TheDevice().notch)
        size.x *= 1 - notchPixels / width;
    return size;
}

std::string XUtil::GetLoadUrl(std::string_view strPathName) {
    std::optional<std::string> loaded = Folders::Inside(Folders::Data(), strPathName);
    if (loaded && ask::usesHotUpdate() && Files::Exists(*loaded))
        return *loaded;
    return Folders::Inside(Folders::Package(), strPathName).value_or("");
}

int XUtil::GetDianliang() {
    return TheDevice().battery;
}

void XUtil::StartProfile() {
    s_profileTick = Frame::RealTime();
}

// --- Scripts ---

Value XUtil::CallLuaFunction(const std::string& className, const std::string& funcName, Arguments args) {
    ScriptRuntime* scripts = ScriptRuntime::Current();
    if (className.empty() || !scripts)
        return false;
    try {
        Value table = scripts->Global(className);
        if (table.IsNone())
            return false;
        Value function = table.As<std::shared_ptr<ScriptTable>>()->Get(funcName, TypeOf<Value>());
        if (function.IsNone())
            return false;
        Value result = function.As<AnyCallback>()(args);
        return result.IsNone() ? Value(false) : result;
    } catch (const std::exception& error) {
        Helper::LogError(FormatException(error));
        return false;
    }
}

std::optional<std::string> XUtil::loadFileWithSuffix(std::string_view strFile) {
    std::string_view name = strFile.substr(strFile.find_last_of('/') + 1);
    if (name.empty())
        return std::nullopt;
    std::optional<std::span<const uint8_t>> scrambled = ask::script(name);
    if (!scrambled)
        return std::nullopt;
    MobileUtil::Bytes text = MobileUtil::Decode(*scrambled, static_cast<uint32_t>(ask::scriptKey()));
    return std::string(text.begin(), text.end());
}

std::string XUtil::FormatException(const std::string& message) {
    return FormatText("{0}\nLua (at {1})", message, "<no source>");
}

} // namespace client
