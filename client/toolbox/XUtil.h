// The toolbox of client and scripts: the ground plane, scene objects, texts of tables, times, small look-ups, and calls
// into scripts. The ground is x and z, y points up; a walk cell is one unit square.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Helper.h"
#include "client/core/time/DateTime.h"
#include "client/core/XEventManager.h"
#include "engine/base/TextParts.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class Label;
}

namespace client {

class XUtil {
public:
    static constexpr int Skill_Count = 5;
    static constexpr int Player_Y_Offset = 10; // of parts of the boards over heads
    static inline const Vector3 showPos{1, 1, 1};
    static inline const Vector3 hidePos{0, 0, 0};
    static constexpr std::string_view CONFIG_VECTOR3_SEPARATOR = ";";
    static constexpr std::string_view CONFIG_LIST_SEPARATOR = ",";
    static constexpr float DEFAULT_TRIGGER_DISTANCE = 3;
    static inline Vector3 TgtDir{0, 0, 0}; // Euler angles that GetRotation found last
    // The eight neighbours of a cell.
    static constexpr std::array<int, 8> EIGHT_GRID_X{0, -1, -1, -1, 0, 1, 1, 1};
    static constexpr std::array<int, 8> EIGHT_GRID_Y{1, 1, 0, -1, -1, 0, -1, 1};

    // --- The ground plane ---
    static float CalcDistanceXZ(const Vector3& a, const Vector3& b);
    static float CalcDistanceSQR(const Vector3& a, const Vector3& b);
    // From b to a, of length 1; zero when they share x and z.
    static Vector3 CalcNormalized(const Vector3& a, const Vector3& b);
    static bool IsTrigger(const Vector3& a, const Vector3& b) { return IsTrigger(a, b, DEFAULT_TRIGGER_DISTANCE); }
    static bool IsTrigger(const Vector3& a, const Vector3& b, float dist) { return CalcDistanceXZ(a, b) <= dist; }
    // From the main player; false without one.
    static bool IsTrigger(const Vector3& target) { return IsTrigger(target, DEFAULT_TRIGGER_DISTANCE); }
    static bool IsTrigger(const Vector3& target, float dist);
    // The heading in degrees; 180 when both are the same point.
    static float GetRotation(const Vector3& start, const Vector3& end);
    static int To360Angle(int dir) { return (dir % 360 + 360) % 360; }
    static bool IsEqual(float a, float b);
    bool Vec3IsEqual(const Vector3& a, const Vector3& b, float epsilon) const;
    static bool IsTheSameCell(const Vector3& a, const Vector3& b);
    // Whether the main player stands in that cell.
    static bool IsEnterDes(const Vector3& destination);
    // The first neighbour of the position's cell that can be walked on, else the position.
    static Vector3 GetReachableCell(const Vector3& position);

    // --- Scene objects. A missing one gives none and nothing happens to it. ---
    // The middle of what is seen of it.
    static Vector3 GetCenter(const SceneObject* object);
    // Seconds until its last particle is gone; -1 when it never ends.
    static float ParticleLength(const SceneObject* object);
    // An effect grows from one scale to another, with its particles, which keep their size under the object's alone.
    static void ParticleScaler(SceneObject& object, float scale, float lastScale);
    // A copy beside the original, with its place.
    static SceneObject* Instantiate(const SceneObject* original);
    // At the parent's origin, or at a place and rotation there.
    static SceneObject* Instantiate(const SceneObject* original, SceneObject* parent);
    static SceneObject* Instantiate(const SceneObject* original, SceneObject* parent, const Vector3& localPosition,
                                    const Vector3& localRocation);
    // With the rotation in the world.
    static SceneObject* Instantiate(const SceneObject* original, SceneObject* parent, const Vector3& Position,
                                    const Vector3& Scale, const Vector3& Rocation);
    // Copies the component's object and gives the same component of the copy.
    static Component* Instantiate(const Component* original);
    template <class T>
        requires std::is_base_of_v<Component, T>
    static T* Instantiate(const T* original) {
        return static_cast<T*>(Instantiate(static_cast<const Component*>(original)));
    }
    // The same for an object that is there already. Without a place it stays where it is.
    static void Attach(SceneObject* object) {}
    static void Attach(SceneObject* object, SceneObject* parent) { Attach(object, parent, Vector3(0), Vector3(0)); }
    static void Attach(SceneObject* object, SceneObject* parent, const Vector3& localPosition,
                       const Vector3& localRocation);
    static void Attach(SceneObject* object, SceneObject* parent, const Vector3& Position, const Vector3& Scale,
                       const Vector3& Rocation);
    // With everything below it.
    static void SetLayer(SceneObject* object, int layer);
    // The object first, then its children, depth first.
    static void ForEachTransform(SceneObject* object, const Callback<void(SceneObject&)>& callback);
    static void DestoryChildren(SceneObject* object);
    static void DestoryImmediateChildren(SceneObject* object) { DestoryChildren(object); }
    static void ActivateChildren(SceneObject* object) { SetChildrenActive(object, true); }
    static void DeactivateChildren(SceneObject* object) { SetChildrenActive(object, false); }
    static void SetGameObjectActive(SceneObject* object, bool active);
    static bool IsActive(const SceneObject* object) { return object && object->IsActive(); }
    // Shows or hides the meshes in the active part of the tree; the second form also those that bend, and inactive
    // parts if asked.
    static void SetVisible(SceneObject* object, bool status);
    static void SetVisible(SceneObject* object, bool status, bool includeInactive);
    static void ApplyLabelGradient(Label* label, const Color& top, const Color& bottom);
    // Makes an item slot, an XActionIcon, of an object with the usual parts.
    static Component* InitXActionIcon(SceneObject* object);

    // --- Texts of tables ---
    // "1.5;2;3". What is missing or wrong, and all behind it, is 0.
    static Vector3 String2Vector3(std::string_view strPoint);
    // "1,2,3", up to the first piece that is wrong.
    template <class T>
    static std::vector<T> String2List(std::string_view strList);
    // "<255,0,0><0,128,255,64>", and the same in round brackets. A component that is no number is 255.
    static std::vector<Color> ParseStringToColor(std::string_view sColor) { return ParseColors(sColor, "<>"); }
    static std::vector<Color> ParseStringToColorEx(std::string_view sColor) { return ParseColors(sColor, "()"); }
    template <class T>
    static bool IsInRange(const T& value, const T& vBegin, const T& vEnd) {
        return !(value < vBegin) && value < vEnd;
    }
    template <class T>
    static bool NotInRange(const T& value, const T& vBegin, const T& vEnd) {
        return !IsInRange(value, vBegin, vEnd);
    }

    // --- Times. Seconds below 0 count as 0. ---
    // Of the game server's seconds since 2010 began, on the device's clock.
    static DateTime GetServerTime(uint32_t FirstIn_ServerTime);
    // "1d1h1m1s" with the words of the string table: all from the largest that is not 0 on, or only the first n.
    static std::string GetTimeStrByInt(int val, int n);
    static std::string FormatIntToTimeStr(int second);   // 01:01:01
    static std::string FormatIntToMinuteStr(int second); // 01:01, without the hours
    // 01:01 in hours and minutes, or with a word behind each.
    static std::string FormatIntToHourMinuteStr(int second, bool isShowZi);
    static void TranstoTime(int totalSeconds, int& hour, int& minute, int& second);
    static std::string GetTwoLength(int data);

    // --- Look-ups ---
    static std::string GetVocationName(int nID);
    static std::string GetCircleName(int vocation, int circle);
    static bool IsFunctionOpen(int circle, int level);
    // False when this edition has the window switched off.
    static bool IsOpenPanel(int nPanelId);
    // Items that it costs to open so many more bag cells.
    static int GetBagEnlargeNeedItemCount(int gridCount, int curCount, uint32_t paramKey);
    // The screen in design units.
    static Vector2 GetScreenAcept();
    // The newest copy of a file that came with the program. Empty when the path leads out of its folder.
    static std::string GetLoadUrl(std::string_view strPathName);
    static int GetDianliang(); // percent of the battery
    static void StartProfile();
    static void StopProfile(std::string_view content) {}

    // --- Scripts ---
    // Calls a function of a global script table. False when there is no answer: no such table or function, an error
    // inside, which is logged, or a script that answers nothing.
    static Value CallLuaFunction(const std::string& className, const std::string& funcName, Arguments args);
    template <OpenArgument... Args>
    static Value CallLuaFunction(const std::string& className, const std::string& funcName, Args&&... args) {
        Value values[sizeof...(Args) + 1] = {Value(std::forward<Args>(args))...};
        return CallLuaFunction(className, funcName, Arguments(values, sizeof...(Args)));
    }
    // The text of a script by the last part of its name, as the script runtime asks for it.
    static std::optional<std::string> loadFileWithSuffix(std::string_view strFile);
    static std::string FormatException(const std::exception& e) { return FormatException(std::string(e.what())); }
    static std::string FormatException(const std::string& message);

    static void Describe(ClassBuilder<XUtil>& self);

private:
    static void SetChildrenActive(SceneObject* object, bool active);
    static std::vector<Color> ParseColors(std::string_view text, std::string_view brackets);

    static inline double s_profileTick = 0; // real time of the last StartProfile
};

template <class T>
std::vector<T> XUtil::String2List(std::string_view strList) {
    std::vector<T> list;
    if (strList.empty())
        return list;
    for (std::string_view piece : SplitAt(strList, CONFIG_LIST_SEPARATOR)) {
        std::optional<T> value = Value(piece).To<T>();
        if (!value) {
            Helper::LogWarningFormat("String2List for {0}: {1}", strList, "wrong piece " + std::string(piece));
            break;
        }
        list.push_back(std::move(*value));
    }
    return list;
}

} // namespace client
