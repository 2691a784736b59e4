// Plays with the pages of the gallery as a finger would. They are the packed ones that the program shows.
#include "tools/gallery/Gallery.h"

#include <cstdlib>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/animation/Animation.h"
#include "engine/driver/WidgetDriver.h"
#include "engine/graphics/Display.h"
#include "engine/graphics/Drawing.h"
#include "engine/graphics/meshes/Mesh.h"
#include "engine/input/Input.h"
#include "engine/readers/Picture.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "tests/support/LogNotes.h"
#include "tests/support/PackedGame.h"
#include "tools/gallery/PlaceView.h"

namespace tools {

using engine::WidgetDriver;
using testing::IsEmpty;

namespace {

class GalleryTest : public testing::Test {
protected:
    GalleryTest() { engine::UsePackedGame(); }
    ~GalleryTest() override { engine::InputEvents::Reset(); }

    void Show(const std::string& page) {
        ASSERT_TRUE(gallery.Open());
        ASSERT_TRUE(gallery.Show(page));
        WidgetDriver::Step(3);
    }

    template <class T>
    static T& Part(std::string_view path) {
        return *WidgetDriver::Find(path).GetComponent<T>();
    }

    engine::LogNotes log;
    Gallery gallery;
};

} // namespace

TEST_F(GalleryTest, TheMenuOpensEveryPage) {
    Show("controls");
    for (const std::string& page : gallery.Pages()) {
        WidgetDriver::Tap("Menu/Pages/" + page);
        EXPECT_EQ(gallery.CurrentPage(), page);
        WidgetDriver::Step(10);
    }
    gallery.Reload();
    EXPECT_EQ(gallery.CurrentPage(), gallery.Pages().back());
    WidgetDriver::Tap("Menu/Pages/texts");
    EXPECT_EQ(gallery.CurrentPage(), "texts");
    EXPECT_FALSE(gallery.Show("cellar"));
    EXPECT_THAT(log.Complaints(), testing::ElementsAre(testing::HasSubstr("cellar")));
}

TEST_F(GalleryTest, ControlsAnswer) {
    Show("controls");
    WidgetDriver::Tap("Page/controls/Buttons/Play");
    WidgetDriver::Tap("Page/controls/Buttons/Heart");
    WidgetDriver::Tap("Page/controls/Buttons/Locked"); // only looks locked, as buttons without their behaviour do
    EXPECT_EQ(WidgetDriver::Text("Page/controls/Buttons/Clicks"), "2 taps");
    WidgetDriver::Tap("Page/controls/Switches/High");
    EXPECT_EQ(WidgetDriver::Text("Page/controls/Switches/Quality"), "Quality: high");
    WidgetDriver::Drag("Page/controls/Bars/Volume", {105, 0});
    EXPECT_NEAR(Part<engine::ProgressBar>("Page/controls/Bars/Way").Value(), 0.75, 0.01);
    WidgetDriver::Type("Page/controls/Writing/Name", "Mira");
    WidgetDriver::Tap("Page/controls/Writing/Realm");
    WidgetDriver::Step(2);
    WidgetDriver::Tap("Page/controls/Writing/Realm/List/2");
    EXPECT_EQ(WidgetDriver::Text("Page/controls/Writing/Greeting"), "Mira of Silverpine");
    EXPECT_THAT(log.Complaints(), IsEmpty());
}

TEST_F(GalleryTest, AThousandRowsShowTheRightEntriesAtBothEnds) {
    Show("lists");
    auto shown = [] {
        std::string ranks;
        for (engine::SceneObject* row : WidgetDriver::Find("Page/lists/Thousand/View/Content/Players").Children()) {
            std::string path = row->Path();
            if (WidgetDriver::IsVisible(path + "/Rank"))
                ranks += " " + WidgetDriver::Text(path + "/Rank");
        }
        return ranks + " ";
    };
    EXPECT_THAT(shown(), testing::HasSubstr(" 1 2 3 4 "));
    WidgetDriver::Tap("Page/lists/Thousand/Last");
    WidgetDriver::Step(60);
    EXPECT_THAT(shown(), testing::HasSubstr(" 1000 "));
    for (int i = 0; i < 3; ++i)
        WidgetDriver::Drag(WidgetDriver::TakerAt(WidgetDriver::ScreenPoint("Page/lists/Thousand/View/Back")), {0, 120},
                           3);
    WidgetDriver::Step(90);
    EXPECT_THAT(shown(), testing::HasSubstr(" 1000 ")) << "it springs back at the end";
    WidgetDriver::Tap("Page/lists/Thousand/First");
    WidgetDriver::Step(60);
    EXPECT_THAT(shown(), testing::HasSubstr(" 1 2 3 4 "));
    EXPECT_THAT(log.Complaints(), IsEmpty());
}

TEST_F(GalleryTest, ThingsAreDraggedToOtherPlaces) {
    Show("bag");
    engine::Vector2 from = WidgetDriver::ScreenPoint("Page/bag/Bag/Slots/Slot1");
    engine::Vector2 to = WidgetDriver::ScreenPoint("Page/bag/Wear/Slots/Slot5");
    WidgetDriver::Drag("Page/bag/Bag/Slots/Slot1", to - from);
    EXPECT_EQ(WidgetDriver::Picture("Page/bag/Wear/Slots/Slot5/Icon"), "sword");
    EXPECT_EQ(WidgetDriver::Picture("Page/bag/Bag/Slots/Slot1/Icon"), "");
    EXPECT_EQ(WidgetDriver::Text("Page/bag/Wear/Worth"), "One thing");
    EXPECT_FALSE(WidgetDriver::Find("Page/bag/Carried").IsActive());
    EXPECT_THAT(log.Complaints(), IsEmpty());
}

TEST_F(GalleryTest, OneFingerLeadsTheFigureWhileAnotherTaps) {
    Show("figures");
    auto& animation = *WidgetDriver::Find("Page/figures/Stage/Figure").GetComponentBelow<engine::Animation>();
    engine::SceneObject& knob = WidgetDriver::Find("Page/figures/Stage/Stick/Knob");
    WidgetDriver::Press("Page/figures/Stage/Stick", 0);
    WidgetDriver::Move({25, 0}, 3, 0);
    EXPECT_NEAR(knob.LocalPosition().x, 25, 1);
    EXPECT_TRUE(animation.IsPlaying("walk"));
    WidgetDriver::Tap("Page/figures/Clips/cast", 1);
    EXPECT_TRUE(animation.IsPlaying("cast"));
    EXPECT_NEAR(knob.LocalPosition().x, 25, 1) << "the first finger still holds it";
    WidgetDriver::Step(60);
    EXPECT_TRUE(animation.IsPlaying("walk")) << "it walks on";
    WidgetDriver::Release(0);
    WidgetDriver::Step(20);
    EXPECT_EQ(knob.LocalPosition(), engine::Vector3(0));
    EXPECT_TRUE(animation.IsPlaying("idle"));
    EXPECT_THAT(log.Complaints(), IsEmpty());
}

TEST_F(GalleryTest, AFingerFliesOverPlaces) {
    Show("places");
    auto& view = Part<PlaceView>("Page/places/View/Picture");
    engine::Vector2 before = view.Place();
    WidgetDriver::Drag("Page/places/View/Picture", {-200, 0});
    EXPECT_GT(view.Place().x, before.x) << "what lies to the right comes into the picture";
    EXPECT_LT(view.Place().y, before.y);
    std::string place = WidgetDriver::Text("Page/places/Choice/Name");
    WidgetDriver::Tap("Page/places/Choice/Next");
    EXPECT_NE(WidgetDriver::Text("Page/places/Choice/Name"), place);
    EXPECT_THAT(log.Complaints(), IsEmpty());
}

// Wherever a player stands.
TEST_F(GalleryTest, NoPlaceShowsTooMuchAtOnce) {
    Show("places");
    auto& view = Part<PlaceView>("Page/places/View/Picture");
    for (int scene : PlaceView::Scenes()) {
        ASSERT_TRUE(view.Open(scene));
        engine::Vector2 size = view.Place() * 2.0f;
        size_t mostCalls = 0, mostTriangles = 0;
        for (float x = 4; x < size.x; x += 8) {
            for (float y = 4; y < size.y; y += 8) {
                view.LookAt({x, y});
                WidgetDriver::Step();
                size_t triangles = 0;
                std::vector<engine::DrawCall> calls = engine::Drawing::CallsOf(view.GetCamera());
                for (const engine::DrawCall& call : calls) {
                    if (call.kind.mesh)
                        triangles += call.kind.mesh->Data().parts[static_cast<size_t>(call.part)].indices.size() / 3 *
                                     static_cast<size_t>(call.count);
                }
                mostCalls = std::max(mostCalls, calls.size());
                mostTriangles = std::max(mostTriangles, triangles);
            }
        }
        EXPECT_LE(mostCalls, 120u) << scene;
        EXPECT_LE(mostTriangles, 60'000u) << scene;
    }
}

TEST_F(GalleryTest, AnyFigureShowsItsClipsWithWhatItHolds) {
    Show("creatures");
    std::string page = "Page/creatures/", model = page + "Models/List/Content/Rows/Row",
                clip = page + "Clips/List/Content/Rows/Row";
    WidgetDriver::Tap(model + "6");
    WidgetDriver::Tap(page + "Things/Weapon/Next");
    WidgetDriver::Tap(page + "Things/Wings/Next");
    WidgetDriver::Tap(clip + "3");
    std::string name = WidgetDriver::Text(clip + "3/Text");
    int playing = 0;
    for (engine::Animation* animation :
         engine::SceneObject::FindActive("Stand")->GetComponentsBelow<engine::Animation>())
        playing += animation->IsPlaying(name);
    EXPECT_EQ(playing, 3) << "the figure, its weapon and its wings";
    WidgetDriver::Tap(page + "Things/Weapon/Back");
    EXPECT_EQ(WidgetDriver::Text(page + "Things/Weapon/Text"), "No weapon");
    EXPECT_EQ(engine::SceneObject::FindActive("Stand")->GetComponentsBelow<engine::Animation>().size(), 2u);
    EXPECT_THAT(log.Complaints(), IsEmpty());
}

class DrawnGalleryTest : public GalleryTest {
protected:
    static void SetUpTestSuite() { ASSERT_TRUE(engine::Display::Open(engine::DisplayMode::Offscreen, 1280, 720)); }
    static void TearDownTestSuite() { engine::Display::Close(); }

    // How many pixels right of `left` change while time goes on: inside a rectangle of the screen, and elsewhere.
    static std::pair<int, int> CountMoving(int left, const engine::Vector2& middle, const engine::Vector2& size) {
        engine::Picture before = engine::Display::Screenshot();
        WidgetDriver::Step(5);
        engine::Picture now = engine::Display::Screenshot();
        int inside = 0, outside = 0;
        for (int y = 0; y < now.height; ++y) {
            for (int x = left; x < now.width; ++x) {
                if (std::equal(now.At(x, y), now.At(x, y) + 4, before.At(x, y)))
                    continue;
                engine::Vector2 away = glm::abs(engine::Vector2(x, now.height - y) - middle);
                ++(away.x <= size.x / 2 && away.y <= size.y / 2 ? inside : outside);
            }
        }
        return {inside, outside};
    }
};

TEST_F(DrawnGalleryTest, ParticlesStayInsideTheirScrollViewAndBehindTheNextWindow) {
    Show("effects");
    WidgetDriver::Drag("Page/effects/Cut/View/Content/Rows/Row2", {0, 57});
    WidgetDriver::Step(60);
    engine::Vector2 view = WidgetDriver::ScreenPoint("Page/effects/Cut/View/Back");
    auto [inside, outside] = CountMoving(760, view, {302, 218});
    EXPECT_GT(inside, 200);
    EXPECT_EQ(outside, 0);

    engine::SceneObject* window = engine::SceneObject::Make("window", &WidgetDriver::Find("Page/effects/Cut/View"));
    window->AddComponent<engine::Panel>()->SetDepth(50);
    auto* sheet = window->AddComponent<engine::Sprite>();
    sheet->SetAtlas(WidgetDriver::Find("Page/effects/Frame").GetComponent<engine::Sprite>()->GetAtlas());
    sheet->SetPictureName("plain");
    sheet->SetSize(320, 240);
    WidgetDriver::Step();
    EXPECT_EQ(CountMoving(760, view, {302, 218}).first, 0);
    EXPECT_THAT(log.Complaints(), IsEmpty());
}

TEST(GalleryProgram, DrawsTheSameInAWindowAndOffscreen) {
    std::string folder = testing::TempDir();
    std::string program = engine::ProgramFolder() + "/gallery --page controls --picture " + folder;
    ASSERT_EQ(std::system((program + "offscreen.png --offscreen").c_str()), 0);
    // In a sanitized run the leaks of the desktop's libraries, which are unloaded by then, would count as ours.
    std::string inWindow = "ASAN_OPTIONS=detect_leaks=0 xvfb-run -a -s '-screen 0 1280x720x24' " + program;
    ASSERT_EQ(std::system((inWindow + "window.png").c_str()), 0);
    auto offscreen = engine::ReadPngFile(folder + "offscreen.png");
    auto window = engine::ReadPngFile(folder + "window.png");
    ASSERT_TRUE(offscreen && window);
    EXPECT_EQ(offscreen->width, 1280);
    EXPECT_TRUE(offscreen->pixels == window->pixels);
}

} // namespace tools
