// What the client's widgets ask of the player's settings.
#pragma once

#include <optional>
#include <vector>

#include "client/core/Question.h"
#include "client/script/LuaCalls.h"

namespace client {

enum class SettingFlag {
    CheckValue,
    PickUpEquipLevel,
    MainItemId,
    TeamCheckValue,
    GuildStoreCheckValue,
    HpSetting,
    PickUpQuality,
    ReclaimCheckValue
};

// Kinds of things that a setting chooses from.
enum class SettingItemClass {
    Material,
    MedicineHpContinue,
    MedicineMpContinue,
    MedicineBackImmediate,
    Money,
    Equip,
    BackCityVolume,
    AutoUseMedicine,
    PickUpQuality
};

namespace ask {

// A box of the settings window; the numbers are those of the settings.
inline constinit Question<bool(int flag)> isSettingTicked{"isSettingTicked", lua::XSettingManager::CIsCheckInSettingUI};
// Below 0 is no value. Numbers beyond those of SettingFlag are settings, too.
inline constinit Question<int(int setting)> settingValue{"settingValue", [](int) { return -1; }};
inline constinit Question<void(int setting, int value)> setSettingValue{"setSettingValue"};
inline constinit Question<float(SettingFlag setting)> sliderValue{"sliderValue", [](SettingFlag) { return -0.01f; }};
inline constinit Question<void(SettingFlag setting, float value)> setSliderValue{"setSliderValue"};
// Ids of what the player has of that kind; none when there is nothing to choose.
inline constinit Question<std::optional<std::vector<int>>(SettingItemClass kind)> choosableItems{"choosableItems"};

} // namespace ask

} // namespace client
