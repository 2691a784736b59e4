// Whom the player attacks: he chooses, the server decides.
#include <map>

#include "client/world/entities/XMainPlayer.h"
#include "protocol/PK.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

constexpr int window = EUIPanel::ePkModeUI;
const std::string list = "PkModeUI/Background/Grid";
constexpr int peace = 0, everybody = 2;

class PkMode : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        Enter("ada");
        told.Listen();
    }
    static void Open() {
        WidgetDriver::Tap("MainPlayerInfo/PkMode");
        ASSERT_TRUE(Shows(window));
    }
    static auto Items() { return WidgetDriver::Find(list).Children(); }
    // All of them bear one name, until the test gives each its own.
    static void Choose(const std::string& name) {
        for (SceneObject* item : Items())
            item->SetName(item->Find("PkName")->GetComponent<Label>()->Text());
        WidgetDriver::Tap(list + "/" + name);
    }
    void Go(int place) {
        Play::Go(std::to_string(place));
        WayIn::Await("the button", [] { return WidgetDriver::IsVisible("MainPlayerInfo/PkMode"); });
    }

    ToldNotices told;
};

TEST_F(PkMode, TheServerHearsWhatHeChooses) {
    constexpr int fields = 2001;
    Go(fields);
    Open();
    std::map<float, std::string, std::greater<>> names; // from the top
    for (const SceneObject* item : Items())
        names[item->LocalPosition().y] = item->Find("PkName")->GetComponent<Label>()->Text();
    std::string order;
    for (const auto& [height, name] : names)
        order += name + " ";
    EXPECT_EQ(order, "Peace Allies Justice Anyone ");
    Heard heard(sandbox.game);
    told.Forget();
    Choose("Peace");
    WayIn::StepFor(0.3);
    EXPECT_FALSE(XUIManager::SP().IsShow(window));
    EXPECT_TRUE(heard.All<CPKSetPkMode>().empty()) << "that rule holds already";
    EXPECT_EQ(told.Count(), 0u);

    Open();
    Choose("Anyone");
    EXPECT_EQ(XMainPlayer::Get()->SelectPkMode, peace) << "until the server agrees";
    EXPECT_EQ(told.All(), std::vector<std::string>{"You choose the rule \"Anyone\"."});
    WayIn::Await("his rule", [] { return XMainPlayer::Get()->SelectPkMode == everybody; });
    WayIn::Await("its sign", [] { return WidgetDriver::Picture("MainPlayerInfo/PkMode/Icon") == "sword"; });

    Send(EEvent::SendPkMode, uint8_t{77});
    StartAgain();
    Enter("ada");
    WayIn::Await("the same rule", [] { return XMainPlayer::Get()->SelectPkMode == everybody; });
    EXPECT_EQ(heard.All<CPKSetPkMode>().size(), 1u);
}

TEST_F(PkMode, SomePlacesHaveARuleOfTheirOwn) {
    Heard heard(sandbox.game);
    Open();
    Choose("Anyone");
    WayIn::StepFor(0.3);
    EXPECT_FALSE(XUIManager::SP().IsShow(window));
    EXPECT_TRUE(heard.All<CPKSetPkMode>().empty()) << "in town there is peace, which holds already";

    Open();
    WidgetDriver::TapAt({900, 600});
    EXPECT_FALSE(XUIManager::SP().IsShow(window)) << "a tap beside the list";
}

} // namespace

} // namespace client
