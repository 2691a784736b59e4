// What the player is told in passing while he plays.
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "tests/play/Play.h"

namespace client {

namespace {

// Checks the passing hints that tell a player what he has gained. A command changes his level, and
// the tests count the pictures or read the labels beneath the hint window, which has to be shown
// first. The hints vanish by themselves, so each check has to come while they are still up.
TEST_F(Play, ANewLevelTellsOnceWhatItBrings) {
    Enter("ada");
    WayIn::Await("the hints", [] { return XUIManager::SP().IsShow(EUIPanel::eSystemHitUI); });
    auto gains = [](std::string_view name) {
        auto all = WidgetDriver::Find("SystemHit").GetComponentsBelow<Sprite>();
        return std::ranges::count(all, name, &Sprite::PictureName);
    };
    Run("level 5");
    WayIn::Await("stronger blows", [&] { return gains("attack") > 0; });
    EXPECT_EQ(gains("attack"), 1);
    EXPECT_EQ(gains("live"), 1);
    WayIn::Await("their end", [&] { return gains("attack") + gains("live") == 0; });
}

TEST_F(Play, WhatHeHasLostAgainBehindAWindowIsNotTold) {
    Enter("ada");
    WayIn::Await("the hints", [] { return XUIManager::SP().IsShow(EUIPanel::eSystemHitUI); });
    auto attack = [] { return XMainPlayer::Get()->DynGet(EPD::PROP_CREATURE_PHYSICAL_ATTACK_MAX); };
    auto told = [] {
        std::string all;
        for (const Label* label : WidgetDriver::Find("SystemHit").GetComponentsBelow<Label>())
            all += label->Text() + " ";
        return all;
    };
    // Waits until his attack differs from before, so each level asked for must change it.
    auto become = [&](int level) {
        int before = attack();
        Run(fmt::format("level {}", level));
        WayIn::Await("his new strength", [&] { return attack() != before; });
    };
    int before = attack();
    // Behind the window he rises to 9 and falls back. At 4 he is still stronger than at the start
    // and is told just that difference; at 1 nothing is left to tell.
    for (int left : {4, 1}) {
        OpenWindow(EUIPanel::eSettingUI);
        become(9);
        become(left);
        Send(EEvent::UI_Destory, EUIPanel::eSettingUI);
        StepFor(0.3);
        std::string gain = fmt::format("+{} ", attack() - before);
        EXPECT_EQ(told().find(gain) != std::string::npos, left > 1) << told();
        EXPECT_EQ(told().find('+') != std::string::npos, left > 1) << told();
        // Lets the hints of this round disappear, or the next would read them as its own.
        StepFor(6);
    }
}

} // namespace

} // namespace client
