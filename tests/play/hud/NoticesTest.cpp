// What the player is told in passing while he plays.
#include "engine/widgets/Sprite.h"
#include "tests/play/Play.h"

namespace client {

namespace {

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

} // namespace

} // namespace client
