/*
 * Steps tweens of text lines, progress bars and colours through time and compares their state at
 * chosen moments. A line goes from TweenPos through pushes by Tween until CanUse is true again. A
 * bar run ends in a callback that may start the next run, and a colour blink ends with the old
 * colours put back.
 */
#include "client/ui/widgets/TweenColorEx.h"
#include "client/ui/widgets/TweenLabel.h"
#include "client/ui/widgets/TweenProgress.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/widgets/inputs/Slider.h"
#include "tests/engine/widgets/WidgetTest.h"
#include "tests/support/CleanWorld.h"

namespace client {

class TweenLabelTest : public WidgetTest {
protected:
    TweenLabelTest() {
        auto* text = Add<engine::Label>("line", root);
        text->SetSize(200, 20);
        text->Owner().SetLocalScale({1.5f, 1.5f, 1});
        line = text->Owner().AddComponent<TweenLabel>();
        line->Label = text;
        line->OriPos = {10, 100, 0};
        line->ResetData();
    }

    // Smaller steps than any of its times.
    static void Run(double seconds) {
        // The small margin keeps rounding in the summed time from adding one more step.
        for (double time = 0; time < seconds - 1e-6; time += 0.05)
            Frame::Step(0.05);
    }
    float Y() const { return line->Owner().LocalPosition().y; }

    // The height of 20 at scale 1.5, plus 11, makes 41 for each rise.
    static constexpr float step = 1.5f * 20 + 11;
    TweenLabel* line;
    CleanWorld world;
};

TEST_F(TweenLabelTest, AMessageRisesStaysFadesAndFreesItsLine) {
    line->TweenPos();
    EXPECT_FALSE(line->CanUse());
    EXPECT_EQ(Y(), 100);
    Run(0.2);
    EXPECT_EQ(line->Owner().LocalPosition(), Vector3(10, 100 + step, -1));
    // At 1.6 s from the start the text is still full, at 2 s it is fading and by 2.5 s the line is
    // free again.
    Run(1.4);
    EXPECT_EQ(line->Label->Alpha(), 1) << "full until 1.5 s after it has risen";
    Run(0.4);
    EXPECT_LT(line->Label->Alpha(), 0.9f);
    Run(0.5);
    EXPECT_TRUE(line->CanUse());
    EXPECT_FALSE(line->Owner().IsActive());
    EXPECT_EQ(line->Owner().LocalPosition(), line->OriPos);

    line->TweenPos();
    EXPECT_TRUE(line->Owner().IsActive());
    EXPECT_EQ(line->Label->Alpha(), 1) << "used again";
}

TEST_F(TweenLabelTest, PushesMoveItUpAndTheThirdEndsIt) {
    line->Tween();
    EXPECT_EQ(Y(), 100) << "no message, nothing to push";
    line->TweenPos();
    Frame::Step(0.05);
    // No frame lies between the push and the check, so this kind moves at once: to 141 for the
    // unfinished rise, then to 182.
    line->Tween();
    EXPECT_FLOAT_EQ(Y(), 100 + 2 * step) << "a rise that goes on is finished first";
    Run(1.4);
    line->Tween();
    // 2.8 s have passed since the first push; without a new stay the text would have begun to
    // fade.
    Run(1.4);
    EXPECT_EQ(line->Label->Alpha(), 1) << "each push has it stay longer";
    line->Tween();
    EXPECT_TRUE(line->CanUse());
    EXPECT_FALSE(line->Owner().IsActive());
    Run(5);
    EXPECT_TRUE(line->CanUse());
}

TEST_F(TweenLabelTest, SlowPushesStartFromWhereItStands) {
    line->TweenPos();
    Run(0.2);
    line->TweenPos1();
    line->Tween1();
    EXPECT_LT(Y(), 100 + 2 * step);
    Run(0.4);
    EXPECT_FLOAT_EQ(Y(), 100 + 2 * step);
    // 2.9 s since the slow push, still within its 3 s but well past the 1.5 s of the first kind.
    Run(2.5);
    EXPECT_EQ(line->Label->Alpha(), 1) << "3 s, whatever the first kind of rise had planned";
    Run(1);
    EXPECT_TRUE(line->CanUse());
}

class BarTweenTest : public WidgetTest {
protected:
    BarTweenTest() {
        tween->init(bar, [this] { ++finished; });
    }

    // Steps through the run and answers the value at its end.
    float Play(float from, float to) {
        tween->setDataAndPlay(from, to);
        for (int i = 0; i < 10; ++i)
            Frame::Step(0.05);
        return bar->Value();
    }

    Slider* bar = Make("bar", root)->AddComponent<Slider>();
    TweenProgress* tween = Make("tween", root)->AddComponent<TweenProgress>();
    int finished = 0;
    CleanWorld world;
};

TEST_F(BarTweenTest, ABarRunsThroughSeveralFills) {
    int fills = 0;
    float last = 0;
    bar->onChange.Add([&](ProgressBar*, float value) {
        // The bar shows just the part after the whole number, so it falls back at 1 and at 2 on
        // the way to 2.25; each fall counts as one fill.
        fills += value < last;
        last = value;
    });
    EXPECT_FLOAT_EQ(Play(0.5f, 2.25f), 0.25f);
    EXPECT_EQ(fills, 2);
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(Play(0.25f, 1), 0) << "the next level begins empty";
    // Infinity and a negative target have no share to show; both must end with an empty bar.
    EXPECT_EQ(Play(0, std::numeric_limits<float>::infinity()), 0) << "a level that costs nothing";
    EXPECT_EQ(Play(0, -1), 0);
}

TEST_F(BarTweenTest, ItsEndMayStartTheNextRun) {
    tween->finishFun = [this] {
        // Only the first end starts another run, else the runs would go on without end. The new
        // one is set up inside the callback, so the tween must not treat it as finished
        // afterwards.
        if (++finished == 1)
            tween->setDataAndPlay(0, 0.5f);
    };
    Play(0, 1);
    for (int i = 0; i < 10; ++i)
        Frame::Step(0.05);
    EXPECT_EQ(finished, 2);
    EXPECT_FLOAT_EQ(bar->Value(), 0.5f);

    tween->slider = nullptr;
    int ends = 0;
    tween->callBack = [&](TweenProgress*, float, bool isFinished) { ends += isFinished; };
    Play(0, 1);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(finished, 2) << "the end of a bar that isn't there";
}

class ColorBlinkTest : public WidgetTest {
protected:
    static constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, own{0.2f, 0.3f, 0.4f, 1};

    // Blinks, and answers the colours seen at a sixth, a half and five sixths of the way, and in the end.
    std::vector<Color> Blink(SceneObject& object) {
        auto* tween = object.AddComponent<TweenColorEx>();
        tween->from = red;
        tween->to = green;
        tween->Restart();
        std::vector<Color> seen;
        Frame::Step(0);
        // The stops are at 1/6, 1/2, 5/6 and 7/6 s: the middle of each third, away from the
        // moments where the colour changes, and then past the end.
        for (double step : {1 / 6.0, 1 / 3.0, 1 / 3.0, 1 / 3.0}) {
            Frame::Step(step);
            seen.push_back(tween->GetColor());
        }
        return seen;
    }

    CleanWorld world;
};

TEST_F(ColorBlinkTest, EverythingGetsItsOwnColorBack) {
    const std::vector<Color> expected{green, red, green, own};
    Sprite* picture = Add("picture", Make("frame", root));
    picture->SetColor(own);
    EXPECT_EQ(Blink(*picture->Owner().Parent()), expected);

    SceneObject* lamp = SceneObject::Make("lamp");
    lamp->AddComponent<Light>()->color = own;
    EXPECT_EQ(Blink(*lamp), expected);

    Owned<Material> shared = Material::Make("Unlit/Texture");
    shared->SetMainColor(own);
    SceneObject* stone = SceneObject::Make("stone");
    stone->AddComponent<MeshRenderer>()->SetFirstMaterial(shared.get());
    // Two targets with different colours on one object: each must get back its own.
    stone->AddComponent<Light>()->color = red;
    Blink(*stone);
    EXPECT_EQ(stone->GetComponent<MeshRenderer>()->FirstMaterial()->MainColor(), own) << "not that of its light";
    EXPECT_EQ(stone->GetComponent<Light>()->color, red);
    EXPECT_EQ(shared->MainColor(), own);
}

TEST_F(ColorBlinkTest, ALightWithoutColorGoesOut) {
    SceneObject* lamp = SceneObject::Make("lamp");
    auto* light = lamp->AddComponent<Light>();
    auto* tween = lamp->AddComponent<TweenColorEx>();
    // The lit case stands between two dark ones, so the light has to come on again as well. 0.02
    // in one channel is enough, 0.004 isn't.
    for (const auto& [color, isOn] : {std::pair(Color{0, 0, 0}, false), std::pair(Color{0.02f, 0, 0}, true),
                                      std::pair(Color{0.004f, 0.003f, 0.002f}, false)}) {
        tween->SetColor(color);
        EXPECT_EQ(light->IsEnabled(), isOn);
    }
    // Without anything to colour, opaque black is answered.
    EXPECT_EQ(SceneObject::Make()->AddComponent<TweenColorEx>()->GetColor(), (Color{0, 0, 0, 1}));
}

} // namespace client
