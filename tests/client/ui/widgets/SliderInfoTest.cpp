/*
 * Checks a potion setting made of a slider and a tappable sprite against a world that is faked
 * through ask:: answers. The answers read and write static members, since their lambdas capture
 * nothing, so a test acts on the widget and then looks at s_settings, s_share or s_said. What the
 * widget reads in its first frame has to be set before Frame::Step.
 */
#include "client/core/ask/Notices.h"
#include "client/core/ask/Things.h"
#include "client/script/PlayerSettings.h"
#include "client/ui/widgets/SliderInfoUI.h"
#include "engine/widgets/WidgetTouches.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

// A slot for potions that are drunk by themselves, with the slider for when.
class SliderInfoTest : public WidgetTest {
protected:
    SliderInfoTest() {
        s_settings.clear();
        s_said.clear();
        s_items = std::nullopt;
        // -1 stands for a setting without a value. contains is asked first because operator[]
        // would add an entry, and a test expects that none was written.
        ask::settingValue.AnswerWith(
            [](int setting) { return s_settings.contains(setting) ? s_settings[setting] : -1; });
        ask::setSettingValue.AnswerWith([](int setting, int value) { s_settings[setting] = value; });
        ask::sliderValue.AnswerWith([](SettingFlag) { return s_share; });
        ask::setSliderValue.AnswerWith([](SettingFlag, float value) { s_share = value; });
        ask::choosableItems.AnswerWith([](SettingItemClass) { return s_items; });
        ask::showNotice.AnswerWith([](ENotice_Type, const std::string& text) { s_said += text; });
        ask::chooseItem.AnswerWith([](SceneObject* popup, const std::vector<int>& items, SceneObject* slot) {
            s_said += popup->Name() + " for " + slot->Name() + ": " + std::to_string(items.at(0));
        });
        SceneObject* object = Make("slot", root);
        slider = object->AddComponent<Slider>();
        info = object->AddComponent<SliderInfoUI>();
        info->SetFlag(static_cast<int>(SettingFlag::HpSetting), SettingItemClass::MedicineHpContinue);
        sprite = Add("Sprite", object);
        // Nobody hands this box to the widget, which has to find it by itself.
        tipBox = Make("tipBox", root);
        tipBox->SetActive(false);
    }

    static constexpr int itemSetting = static_cast<int>(SettingFlag::HpSetting) + 4;
    static inline std::map<int, int> s_settings;
    static inline float s_share;
    // Empty optional, empty list and filled list are three cases: a tap does nothing, shows a
    // notice or opens the choice.
    static inline std::optional<std::vector<int>> s_items;
    static inline std::string s_said;

    Slider* slider;
    SliderInfoUI* info;
    Sprite* sprite;
    SceneObject* tipBox;
    CleanWorld world;
};

TEST_F(SliderInfoTest, TheSliderKeepsWhatHasMovedFarEnough) {
    s_share = 0.3f;
    Frame::Step(0);
    EXPECT_EQ(slider->Value(), 0.3f);
    // 0.04 away from the kept 0.3 is too little to be stored, 0.3 away is enough.
    slider->SetValue(0.34f);
    EXPECT_EQ(s_share, 0.3f);
    slider->SetValue(0.6f);
    EXPECT_EQ(s_share, 0.6f);
}

TEST_F(SliderInfoTest, ATapOffersWhatThePlayerHas) {
    Frame::Step(0);
    EXPECT_TRUE(s_settings.empty()) << "nothing was chosen yet";
    WidgetTouches::Click(sprite->Owner());
    EXPECT_EQ(s_said, "");
    s_items.emplace();
    WidgetTouches::Click(sprite->Owner());
    EXPECT_TRUE(s_said.ends_with("！"));
    EXPECT_FALSE(tipBox->IsActive());
    s_said.clear();
    s_items->push_back(40001);
    WidgetTouches::Click(sprite->Owner());
    EXPECT_EQ(s_said, "tipBox for slot: 40001");
    EXPECT_TRUE(tipBox->IsActive());
    info->SetChooseItem(40001);
    EXPECT_EQ(s_settings[itemSetting], 40001);
    // The lack of a table leads to a log entry, yet the choice has been stored.
    EXPECT_TRUE(world.log.Has("get item config error,ID:40001")) << "this world has no tables";
}

TEST_F(SliderInfoTest, AThingThatIsUsedUpEndsTheSetting) {
    s_settings[itemSetting] = 40001;
    ask::itemCountInBag.AnswerWith([](uint32_t) { return 0; });
    Frame::Step(0);
    // A key that nobody wrote would read 0 here, so -1 proves that the widget set it.
    EXPECT_EQ(s_settings[static_cast<int>(SettingFlag::HpSetting)], -1);
}

} // namespace client
