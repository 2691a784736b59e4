// What the client asks of the player's settings. The script module "XSettingManager" knows the same numbers.
#pragma once

#include <optional>
#include <vector>

#include "client/core/Question.h"
#include "client/script/LuaCalls.h"

namespace client {

// Boxes of the settings window.
enum class CheckFlag {
    CloseMusic = 0,
    CloseYinXiao = 1, // all other sounds
    CloseOtherPlayer = 2,
    HideMonster = 3, // but no boss
    CloseOtherEffect = 4,
    HideOtherWing = 5,
    TopRunQuality = 6,
    MidRunQuality = 7,
    DownRunQuality = 8,
    MinRunQuality = 9,
    AutoPickUpWhiteEquip = 10,
    AutoPickUpMinBlueEquip = 11,
    AutoPickUpGem = 12,
    AutoPickUpDrug = 13,
    AutoPickUpTwoItem = 14,
    AutoPickUpGold = 15,
    AutoPickUpOther = 16,
    AllAutoPickUp = 17, // without it, none of those before
    AutoBuyDrug = 18,
    AutoSell = 19,
    AutoEatEquip = 20,
    AutoRelife = 21,
    CloseOtherTitle = 22,
    CheckFlagMax = 32
};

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

inline constinit Question<bool(CheckFlag box)> isSettingTicked{
    "isSettingTicked", [](CheckFlag box) { return lua::XSettingManager::CIsCheckInSettingUI(static_cast<int>(box)); }};
// Below 0 is no value. Numbers beyond those of SettingFlag are settings, too.
inline constinit Question<int(int setting)> settingValue{"settingValue", [](int) { return -1; }};
inline constinit Question<void(int setting, int value)> setSettingValue{"setSettingValue"};
inline constinit Question<float(SettingFlag setting)> sliderValue{"sliderValue", [](SettingFlag) { return -0.01f; }};
inline constinit Question<void(SettingFlag setting, float value)> setSliderValue{"setSliderValue"};
// Ids of what the player has of that kind; none when there is nothing to choose.
inline constinit Question<std::optional<std::vector<int>>(SettingItemClass kind)> choosableItems{"choosableItems"};

} // namespace ask

} // namespace client
