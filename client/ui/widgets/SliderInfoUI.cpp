/*
 * Ties one line of the settings to the stored values in both directions. At the start the slider
 * takes its stored value and Refresh draws the chosen item; later moves and choices are written
 * back through the ask functions. A tap on the picture leads through OnChangeProp to the tip box,
 * and SetChooseItem takes in an item that was chosen. The flag has to be right before OnStart,
 * since it picks the setting that is read there.
 */
#include "client/ui/widgets/SliderInfoUI.h"

#include <cmath>

#include "client/core/ask/Notices.h"
#include "client/core/ask/Things.h"
#include "client/core/Helper.h"
#include "client/script/PlayerSettings.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/widgets/TouchListener.h"
#include "tables/XCfgItem.h"

namespace client {

namespace {

constexpr int nothingToChooseText = 3061;
constexpr float leastChange = 0.05f; // of the slider that is kept

} // namespace

void SliderInfoUI::OnStart() {
    m_slider = GetComponent<Slider>();
    if (m_slider) {
        // The value goes in before the handler is added, so loading it doesn't come back as a
        // change to be stored.
        m_slider->SetValue(ask::sliderValue(m_settingFlag));
        m_slider->onChange.Add({this, &SliderInfoUI::OnSliderChange});
    }
    Refresh();
    // The box is looked for under the parent, beside this object. Without a parent m_tipBox stays
    // empty, and a tap opens nothing.
    if (const SceneObject* parent = Owner().Parent())
        m_tipBox = parent->Find("tipBox");
}

void SliderInfoUI::SetFlag(int setting, SettingItemClass itemClass) {
    m_settingFlag = static_cast<SettingFlag>(setting);
    m_itemType = itemClass;
}

void SliderInfoUI::Refresh() {
    SceneObject* sprite = Owner().Find("Sprite");
    if (!sprite)
        return;
    // This stands before the early returns below, so that a line without a chosen item can still
    // be tapped to choose one.
    TouchListener::Of(*sprite).onClick.AddOnce({this, &SliderInfoUI::OnChangeProp});
    int itemId = ask::settingValue(ItemSetting());
    if (itemId <= 0)
        return;
    if (ask::itemCountInBag(static_cast<uint32_t>(itemId)) > 0)
        SetImage(itemId);
    else
        ask::setSettingValue(static_cast<int>(m_settingFlag), -1);
}

void SliderInfoUI::SetChooseItem(int itemId) {
    m_itemId = itemId;
    SetImage(itemId);
    // The item is kept four places after the line's own flag: a flag of 2 has its item in setting
    // 6.
    ask::setSettingValue(ItemSetting(), itemId);
}

void SliderInfoUI::SetImage(int itemId) {
    SceneObject* object = Owner().Find("Sprite");
    auto* sprite = object ? object->GetComponent<Sprite>() : nullptr;
    if (!sprite)
        return;
    const XCfgItem* item = XCfgItemMgr::SP().GetConfig(itemId);
    // An unknown id leaves the picture and the count as they were and is only logged.
    if (!item)
        return Helper::LogWarningFormat("get item config error,ID:{0}", itemId);
    XUIDynamicAtlas::SP().SetSprite(sprite, static_cast<int>(item->IconAtlasID()), std::string(item->IconID()), true,
                                    {});
    Write(object, "num", std::to_string(ask::itemCountInBag(static_cast<uint32_t>(itemId))));
}

void SliderInfoUI::OnChangeProp(SceneObject*) {
    std::optional<std::vector<int>> items = ask::choosableItems(m_itemType);
    // No list at all ends the tap silently, while an empty list tells the player that there is
    // nothing to choose.
    if (!items)
        return;
    if (items->empty())
        return Tell(ENotice_Type::ENoitce_Type_CenterTip,
                    std::string(XStringManager::SP().GetString(nothingToChooseText)) + "！");
    if (!m_tipBox)
        return;
    m_tipBox->SetActive(true);
    ask::chooseItem(m_tipBox.Get(), *items, &Owner());
}

void SliderInfoUI::OnSliderChange(ProgressBar*, float value) {
    // The comparison is with the stored value, not with the last event, so small steps add up:
    // from a stored 0.50, 0.53 is dropped and 0.56 is kept.
    if (std::abs(ask::sliderValue(m_settingFlag) - value) > leastChange)
        ask::setSliderValue(m_settingFlag, value);
}

DESCRIBE_ENUM(SettingFlag) {
    MEMBER(CheckValue);
    MEMBER(PickUpEquipLevel);
    MEMBER(MainItemId);
    MEMBER(TeamCheckValue);
    MEMBER(GuildStoreCheckValue);
    MEMBER(HpSetting);
    MEMBER(PickUpQuality);
    MEMBER(ReclaimCheckValue);
}

DESCRIBE_ENUM(SettingItemClass) {
    MEMBER(Material);
    MEMBER(MedicineHpContinue);
    MEMBER(MedicineMpContinue);
    MEMBER(MedicineBackImmediate);
    MEMBER(Money);
    MEMBER(Equip);
    MEMBER(BackCityVolume);
    MEMBER(AutoUseMedicine);
    MEMBER(PickUpQuality);
}

DESCRIBE(SliderInfoUI) {
    FIELD(m_settingFlag);
    FIELD(m_itemType);
    METHOD(SetFlag);
    METHOD(Refresh);
    METHOD(SetChooseItem);
}

} // namespace client
