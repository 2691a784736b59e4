// The boxes and sliders of the settings.
#include "client/features/guild/CheckItem.h"
#include "client/features/settings/XSettingUI.h"
#include "client/tables/XStringManager.h"
#include "client/ui/Parts.h"
#include "client/ui/services/UITools.h"
#include "engine/widgets/TouchListener.h"

namespace client {

namespace {

constexpr int qualityText = 3300, healthText = 3301;
constexpr float nothing = 0.000001f; // sums of steps miss by as much

// Boxes in a row, with the text of the first one.
struct Boxes {
    const char* page;
    CheckFlag first, last;
    int text;
};
constexpr Boxes boxes[] = {
    {"basic", CheckFlag::CloseMusic, CheckFlag::AutoPickUpMinBlueEquip, 11730},
    {"protect", CheckFlag::AutoPickUpGem, CheckFlag::AutoPickUpOther, 11752},
    {"protect", CheckFlag::AllAutoPickUp, CheckFlag::AllAutoPickUp, 11842},
    {"Galvessa", CheckFlag::AutoBuyDrug, CheckFlag::AutoBuyDrug, 12498},
};

} // namespace

// --- Boxes ---

XSettingUI::CheckItem::CheckItem(int index, SceneObject& box)
    : m_index(index), m_checkTrans(&box), m_mark(box.Find("mark")) {}

void XSettingUI::CheckItem::SetCheckFlag(bool isCheck) {
    m_isCheck = isCheck;
    SetShown(m_mark, isCheck);
    XSettingManager::SP().SetGameFunctionOpen(Flag(), isCheck);
}

void XSettingUI::InitialCheckItem() {
    for (const Boxes& row : boxes) {
        int first = static_cast<int>(row.first);
        for (int index = first; index <= static_cast<int>(row.last); ++index) {
            SceneObject* box =
                Owner().Find("setting-bg/" + std::string(row.page) + "-page/check_" + std::to_string(index));
            UITools::SetLabel(box, "Label", row.text + index - first);
            AddCheckItem(index, box);
        }
    }
}

void XSettingUI::AddCheckItem(int index, SceneObject* box) {
    if (!box || m_checkDic.contains(index))
        return;
    auto item = std::make_unique<CheckItem>(index, *box);
    item->SetCheckFlag(XSettingManager::SP().IsCheckInSettingUI(item->Flag()));
    m_checkDic[index] = std::move(item);
    TouchListener::Of(*box).onClick.Add(
        Callback<void(SceneObject*)>(this, [this, index](SceneObject*) { OnClickCheck(index); }));
}

// It may take the place of another one.
void XSettingUI::OnClickCheck(int index) {
    CheckItem& clicked = *m_checkDic.at(index);
    bool isCheck = !clicked.IsCheck();
    XSettingManager& settings = XSettingManager::SP();
    settings.SetSettingUICheckValue(isCheck, clicked.Flag());
    clicked.SetCheckFlag(isCheck);
    for (const auto& [number, item] : m_checkDic) {
        bool isKept = settings.IsCheckInSettingUI(item->Flag());
        if (number != index && isKept != item->IsCheck())
            item->SetCheckFlag(isKept);
    }
}

void XSettingUI::ResetCheckFlag() {
    for (const auto& [index, item] : m_checkDic)
        item->SetCheckFlag(XSettingManager::SP().IsCheckInSettingUI(item->Flag()));
}

// --- Sliders ---

void XSettingUI::InitialSlider() {
    AddSlider("hpbar", SettingFlag::HpSetting, SettingItemClass::AutoUseMedicine);
    AddSlider("pickupbar", SettingFlag::PickUpQuality, SettingItemClass::PickUpQuality);
}

void XSettingUI::AddSlider(const char* name, SettingFlag flag, SettingItemClass kind) {
    SceneObject* object = Owner().Find("setting-bg/protect-page/" + std::string(name));
    if (!object)
        return;
    SettingSlider slider{object->GetOrAddComponent<SliderInfoUI>(), object->GetComponent<Slider>(),
                         object->Find("addBtn"), object->Find("delBtn")};
    slider.info->SetFlag(static_cast<int>(flag), kind);
    m_sliderList.push_back(slider);
    if (flag == SettingFlag::PickUpQuality) {
        const std::vector<std::string>& colors = XSettingManager::SP().colorNames();
        constexpr const char* scale[] = {"spilt5",       "spilt4/Label", "spilt3/Label",
                                         "spilt2/Label", "spilt1/Label", "spilt0"};
        for (size_t i = 0; i < std::min(colors.size(), std::size(scale)); ++i)
            Write(object, scale[i], colors[i]);
    }
    if (!slider.slider)
        return;
    for (SceneObject* button : {slider.addBtn.Get(), slider.delBtn.Get()}) {
        if (button)
            TouchListener::Of(*button).onPress.Add({this, &XSettingUI::OnPressOperate});
    }
    slider.slider->onChange.Add(
        Callback<void(ProgressBar*, float)>(this, [this, slider](ProgressBar*, float) { ShowSliderValue(slider); }));
    slider.slider->onDragEnd.Add(Callback<void(Slider*)>(this, [this, slider](Slider*) { StoreSlider(slider); }));
    ShowSliderValue(slider);
}

void XSettingUI::OnPressOperate(SceneObject* button, bool isPressed) {
    auto meant = std::ranges::find_if(
        m_sliderList, [button](const SettingSlider& one) { return one.addBtn == button || one.delBtn == button; });
    if (!isPressed || meant == m_sliderList.end())
        return;
    bool isHealth = meant->info->m_settingFlag == SettingFlag::HpSetting;
    float step = isHealth ? 0.01f : 0.2f, margin = isHealth ? 0 : nothing;
    float value = meant->slider->Value();
    if (button == meant->addBtn.Get() && value < 1 + margin)
        meant->slider->SetValue(value + step);
    else if (button == meant->delBtn.Get() && value + margin > step)
        meant->slider->SetValue(value - step);
    StoreSlider(*meant);
}

// While it moves, the slot of the slider keeps only larger steps.
void XSettingUI::StoreSlider(const SettingSlider& slider) {
    XSettingManager::SP().SetSliderValue(slider.info->m_settingFlag, slider.slider->Value());
}

void XSettingUI::ShowSliderValue(const SettingSlider& slider) {
    float value = slider.slider->Value();
    std::string text;
    if (slider.info->m_settingFlag == SettingFlag::HpSetting) {
        text = XStringManager::SP().Format(healthText, static_cast<int>((value + nothing) * 100));
    } else {
        const std::vector<std::string>& colors = XSettingManager::SP().colorNames();
        int color = static_cast<int>(colors.size()) - 1 - static_cast<int>((value + nothing) * 10) / 2;
        if (color >= 0)
            text = XStringManager::SP().Format(qualityText, colors[static_cast<size_t>(color)]);
    }
    Write(&slider.slider->Owner(), "Label", text);
}

void XSettingUI::ResetSliderValue() {
    for (const SettingSlider& slider : m_sliderList) {
        if (!slider.slider)
            continue;
        slider.slider->SetValue(XSettingManager::SP().GetSliderValue(slider.info->m_settingFlag));
        ShowSliderValue(slider);
    }
}

} // namespace client
