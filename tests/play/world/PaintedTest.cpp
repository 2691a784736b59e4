// Places that players see as paintings: tiles around the player, and a camera that looks no further.
#include "client/world/entities/XMainPlayer.h"
#include "client/world/scene/painted/Scene2DItemManager.h"
#include "client/world/scene/painted/Scene2DLoader.h"
#include "tests/play/Play.h"

namespace client {

namespace {

constexpr int willowford = 1003;
constexpr const char* stick = "JoyStickUI/stick";

class PaintedTest : public Play {
protected:
    // Spots of the screen, from corner to corner, below which there is no picture.
    static int BareSpots() {
        Camera& camera = *XCameraLogic::SP().mainCamera;
        int bare = 0;
        for (float x : {0.001f, 0.25f, 0.5f, 0.75f, 0.999f}) {
            for (float y : {0.001f, 0.25f, 0.5f, 0.75f, 0.999f}) {
                Ray ray = camera.RayThrough(camera.ViewportToScreen({x, y, 0}));
                bare += !IsPainted(ray.origin - ray.direction * (ray.origin.y / ray.direction.y));
            }
        }
        return bare;
    }

private:
    static bool IsPainted(const Vector3& ground) {
        SceneObject* map = SceneObject::FindActive("Scene2DMap");
        return map && std::ranges::any_of(map->GetComponentsBelow<MeshRenderer>(), [&](const MeshRenderer* tile) {
                   Vector3 way = glm::abs(tile->Owner().Position() - ground) * 2.0f;
                   return tile->IsRunning() && way.x <= TileMap::tile.x && way.z <= TileMap::tile.y;
               });
    }
};

TEST_F(PaintedTest, NoTileIsMissingAlongTheQuayAndNoneIsLeftBehind) {
    Enter("ada");
    Run("level 20");
    Go("5001 13 32");
    EXPECT_EQ(BareSpots(), 0) << "when the loading screen has closed";
    WidgetDriver::Press(stick);
    WidgetDriver::Move({80, 0});
    int bare = 0;
    EXPECT_TRUE(StepUntil([&] {
        bare += BareSpots();
        return XMainPlayer::Get()->Position().x > 13 + 10 * TileMap::tile.x;
    }));
    WidgetDriver::Release();
    EXPECT_EQ(bare, 0);
    StepFor(2);
    EXPECT_LE(Scene2DItemManager::SP().Count(), 49);

    Go("1003");
    EXPECT_EQ(Scene2DItemManager::SP().Count(), 0);
    EXPECT_FALSE(SceneObject::FindActive("Scene2DMap"));
    EXPECT_FALSE(XCameraLogic::SP().mainCamera->orthographic);
}

TEST_F(PaintedTest, CornersShowNothingBeyondThePicture) {
    Enter("ada");
    Run("level 20");
    for (const char* corner :
         {"5001 7.5 29.5", "5001 100 80", "5002 5.5 41", "5002 74 42", "5003 36 13", "5003 23 44"}) {
        Go(corner);
        EXPECT_TRUE(StepUntil([] { return BareSpots() == 0; })) << corner;
    }
}

TEST_F(PaintedTest, WhoJumpsFindsGroundUnderHisFeet) {
    Enter("ada");
    Run("level 20");
    Run("go 5001 13 32");
    StepFor(0.7);
    Run("go 100 58");
    AwaitPlace(5001);
    EXPECT_TRUE(StepUntil([] { return BareSpots() == 0; })) << "he was sent on while the place was loading";
    for (const char* jump : {"go 36 50", "go 100 58", "go 13 32", "go 100 80", "go 54 50"}) {
        Run(jump);
        StepFor(0.2);
    }
    EXPECT_TRUE(StepUntil([] { return BareSpots() == 0; })) << "more tiles wait to go than there are new ones";
}

TEST_F(PaintedTest, ATileThatComesBackAtOnceStays) {
    Enter("ada");
    Run("level 20");
    Go("5001 54 32");
    StepFor(2);
    Scene2DLoader& loader = Scene2DLoader::SP();
    auto hasPicture = [](int row, int column) {
        const Scene2DItem* tile = Scene2DItemManager::SP().Find(Scene2DItemManager::Coord2Index(row, column));
        return tile && tile->HasPicture();
    };
    ASSERT_TRUE(hasPicture(2, 5));
    loader.CalcMapPos(32, 100);
    loader.CalcMapPos(32, 54);
    EXPECT_TRUE(hasPicture(2, 5));
    StepFor(1);
    EXPECT_TRUE(hasPicture(2, 5));

    loader.CalcMapPos(32, 100);
    StepFor(3);
    EXPECT_FALSE(hasPicture(2, 5));
    loader.CalcMapPos(32, 54); // those on their way don't arrive in the next place
    loader.SceneLoadStart(willowford);
    StepFor(1);
    EXPECT_EQ(Scene2DItemManager::SP().Count(), 0);
}

} // namespace

} // namespace client
