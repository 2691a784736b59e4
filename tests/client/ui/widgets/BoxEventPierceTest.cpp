/*
 * Checks that a box lying behind another widget still hears a press at its place, and that the end
 * of this press is heard even after the finger has moved off the box.
 */
#include "client/ui/widgets/BoxEventPierce.h"

#include "engine/driver/WidgetDriver.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

class BoxEventPierceTest : public WidgetTest {
protected:
    CleanWorld world;
};

TEST_F(BoxEventPierceTest, HearsPressesBehindAWidgetAndTheirEndAnywhere) {
    auto* box = Add("box", root);
    box->FitCollider();
    auto* front = Add("front", root);
    // With depth 5 and layer 8 it lies over the box at (10, 10), the spot pressed below.
    front->SetDepth(5);
    front->Owner().SetLayer(8);
    front->FitCollider();
    std::string heard;
    box->Owner().AddComponent<BoxEventPierce>()->onPress = [&](bool isPress, Vector3) { heard += isPress ? "+" : "-"; };
    WidgetDriver::Step(2);

    WidgetDriver::PressAt(ToScreen(10, 10));
    EXPECT_EQ(heard, "+");
    WidgetDriver::Move({300, 0});
    WidgetDriver::Release();
    EXPECT_EQ(heard, "+-");
    WidgetDriver::TapAt(ToScreen(300, 0));
    EXPECT_EQ(heard, "+-") << "beside it";
}

} // namespace

} // namespace client
