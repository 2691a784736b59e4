// A line of the settings: a slider, and the thing that was chosen for it, for example a potion and at which share of
// health to drink it. Its child "Sprite" shows the thing and "Sprite/num" how many there are; a tap opens the "tipBox"
// beside it.
#pragma once

#include "client/core/Prelude.h"
#include "client/script/PlayerSettings.h"
#include "engine/widgets/inputs/Slider.h"

namespace client {

class SliderInfoUI : public Component {
    DESCRIBED(SliderInfoUI, Component)

public:
    SettingFlag m_settingFlag = SettingFlag::CheckValue;
    SettingItemClass m_itemType = SettingItemClass::Material;
    int m_itemId = 0; // the chosen one

    void SetFlag(int setting, SettingItemClass itemClass);
    // From the setting.
    void Refresh();
    void SetChooseItem(int itemId);

    void OnStart() override;

private:
    // The setting that holds the chosen thing.
    int ItemSetting() const { return static_cast<int>(m_settingFlag) + 4; }
    void SetImage(int itemId);
    void OnChangeProp(SceneObject* sprite);
    void OnSliderChange(ProgressBar* slider, float value);

    Ref<Slider> m_slider;
    Ref<SceneObject> m_tipBox;
};

} // namespace client
