// What the player buys for real money, by taps in the VIP window.
#include "client/app/LoginHandlerImpl.h"
#include "client/items/XItemManager.h"
#include "client/resources/start/AppLoader.h"
#include "client/slots/XActionIcon.h"
#include "client/world/entities/XMainPlayer.h"
#include "protocol/Logic.h"
#include "sandbox/world/Character.h"
#include "tests/play/Play.h"
#include "tests/support/Heard.h"
#include "tests/support/ToldNotices.h"

namespace client {

namespace {

const std::string page = "VipUI/RootWin/charge-bg/", goods = page + "charge-scroll/Grid/", panel = page + "GetWayUI/";

class Charge : public Play {
protected:
    void SetUp() override {
        Play::SetUp();
        EnterAs("ada");
        told.Listen();
        Open();
    }
    void TearDown() override {
        AppLoader::m_useSdk = false;
        Play::TearDown();
    }

    // Only the platform's accounts can pay; in this test they sign in like others.
    static void EnterAs(const std::string& account) {
        AppLoader::m_useSdk = false;
        Enter(account);
        AppLoader::m_useSdk = true;
    }
    static void Open() {
        OpenWindow(EUIPanel::eVipUI);
        Send(EEvent::VipCharge, 0);
        WayIn::Await("the goods", [] { return WayIn::Sees((goods + "8").c_str()); });
        StepFor(0.5);
    }
    sandbox::Character& Kept() { return sandbox.game.state.Of<sandbox::Character>(LoginHandlerImpl::SP().ActorID); }
    long Payments() const { return std::ranges::count(phone->TakeAsked(), "pay", &ScriptedPhone::Asked::method); }

    ToldNotices told;
};

TEST_F(Charge, TwoQuickTapsBuyOnce) {
    Heard heard(sandbox.game);
    EXPECT_EQ(WidgetDriver::Text(goods + "1/costlabel"), "$0.99");
    phone->TakeAsked();
    WidgetDriver::Tap(goods + "1");
    WidgetDriver::Tap(goods + "1");
    WayIn::Await("his yuanbao", [] { return XMainPlayer::Get()->YuanBao() == 120; });
    StepFor(3);
    EXPECT_EQ(XMainPlayer::Get()->YuanBao(), 120);
    EXPECT_EQ(heard.All<CLogicSendOpenCharge>().size(), 1u);
    EXPECT_EQ(Payments(), 1);

    EXPECT_EQ(told.Last(), "One moment: your last purchase isn't finished.");

    told.Forget();
    LetServersSleep(true);
    WidgetDriver::Tap(goods + "2");
    WayIn::Await("a word", [this] { return !told.Last().empty(); });
    EXPECT_EQ(told.Last(), "No order was made. Nothing was paid.");
    LetServersSleep(false);
    StepFor(3);
    EXPECT_EQ(Payments(), 0);
    EXPECT_EQ(heard.All<CLogicSendOpenCharge>().size(), 1u);
}

TEST_F(Charge, AGiftIsForHisClassAndBoughtOnce) {
    constexpr int stone = 10078;
    const std::string buy = panel + "ChargeBtn";
    int vocation = XMainPlayer::Get()->DynGet(EPD::PROP_ACTOR_VOCATION);
    WidgetDriver::Tap(goods + "7");
    auto things = [] {
        std::string pictures;
        for (const SceneObject* cell : WidgetDriver::Find(panel + "buyGrid").Children())
            pictures += cell->GetComponent<XActionIcon>()->ItemIcon->PictureName() + " ";
        return pictures;
    };
    WayIn::Await("what is in it",
                 [&] { return things() == fmt::format("item_10078 item_41003 item_{} ", 20120 + vocation); });
    EXPECT_EQ(WidgetDriver::Text(buy + "/name"), "Buy");
    WidgetDriver::Tap(buy);
    WayIn::Await("the gift", [] { return CountOf(stone) == 50; });
    StepFor(3);

    phone->TakeAsked();
    WidgetDriver::Tap(goods + "7");
    EXPECT_EQ(WidgetDriver::Text(buy + "/name"), "Bought");
    WidgetDriver::Tap(buy);
    StepFor(1);
    EXPECT_EQ(Payments(), 0);

    AppLoader::m_useSdk = false;
    XLogicWorld::SP().ReStartAccount();
    EnterAs("bram");
    Open();
    WidgetDriver::Tap(goods + "7");
    EXPECT_EQ(WidgetDriver::Text(buy + "/name"), "Buy");
    WidgetDriver::Tap(buy);
    WayIn::Await("the gift", [] { return CountOf(stone) == 50; });
}

TEST_F(Charge, WhatComesWhileHisLineIsBrokenIsThereAfterwards) {
    constexpr int stone = 10078;
    const std::string bonus = goods + "2/getlabel";
    Run("payments late 3"); // when he can buy the next one, too
    phone->TakeAsked();
    auto missCredit = [this](const std::function<bool()>& isCredited) {
        WayIn::Await("the payment", [this] { return Payments() == 1; });
        WhileHisLineIsBroken([&isCredited] { WayIn::Await("the credit", isCredited); });
    };
    EXPECT_TRUE(WidgetDriver::IsVisible(bonus));
    WidgetDriver::Tap(goods + "2");
    missCredit([this] { return Kept().yuanbao == 600; });
    WayIn::Await("his yuanbao", [] { return XMainPlayer::Get()->YuanBao() == 600; });
    WayIn::Await("the end of the bonus", [&] { return !WidgetDriver::IsVisible(bonus); });

    WidgetDriver::Tap(goods + "7");
    WidgetDriver::Tap(panel + "ChargeBtn");
    missCredit([this] { return Kept().CountOf(stone) == 50; });
    WayIn::Await("the gift", [] { return CountOf(stone) == 50; });
    WidgetDriver::Tap(goods + "7");
    EXPECT_EQ(WidgetDriver::Text(panel + "ChargeBtn/name"), "Bought");
}

TEST_F(Charge, TheOpenPanelOfAGiftFollowsItsPurchase) {
    const std::string word = panel + "ChargeBtn/name";
    Run("payments late 5");
    phone->TakeAsked();
    WidgetDriver::Tap(goods + "7");
    WidgetDriver::Tap(panel + "ChargeBtn");
    WayIn::Await("the payment", [&] { return Payments() == 1; });
    WidgetDriver::Tap(goods + "7");
    EXPECT_EQ(WidgetDriver::Text(word), "Buy");
    WayIn::Await("the end of the purchase", [&] { return WidgetDriver::Text(word) == "Bought"; });
}

TEST_F(Charge, WhoeverComesBackHearsThatAGiftWaitsForRoom) {
    auto isTold = [this] { return told.Last() == "Your gift waits until your bag has room for it."; };
    Kept().cells = static_cast<int>(Kept().bag.size());
    Run("payments late 2");
    phone->TakeAsked();
    WidgetDriver::Tap(goods + "7");
    WidgetDriver::Tap(panel + "ChargeBtn");
    WayIn::Await("the payment", [&] { return Payments() == 1; });
    WhileHisLineIsBroken([&isTold] {
        StepFor(4);
        EXPECT_FALSE(isTold());
    });
    WayIn::Await("the news", isTold);
    told.Forget();
    StepFor(4);
    EXPECT_FALSE(isTold()) << "once is enough";

    AppLoader::m_useSdk = false;
    SignOut();
    EnterAs("ada");
    WayIn::Await("the news", isTold);
}

} // namespace

} // namespace client
