/*
 * Fills batches with a rectangle each, lets Frame::Step draw them and compares pixels of the
 * offscreen picture. The flat camera shows x from -2 to 2 and y from -1 to 1 on 64 by 32 pixels,
 * so 16 pixels make one unit and the origin is at 32, 16.
 */
#include "engine/graphics/Batch.h"

#include "tests/engine/graphics/GraphicsTest.h"

namespace engine {

namespace {

void FillWith(Batch& batch, const Vector2& min, const Vector2& max, const Color& color) {
    // The corners run bottom left, top left, top right, bottom right, and the texture coordinates
    // grow to the right and upwards with them.
    BatchVertex corners[] = {{{min, 0}, {0, 0}, {}},
                             {{min.x, max.y, 0}, {0, 1}, {}},
                             {{max, 0}, {1, 1}, {}},
                             {{max.x, min.y, 0}, {1, 0}, {}}};
    for (BatchVertex& corner : corners)
        corner.SetColor(color);
    batch.Fill(corners);
}

} // namespace

TEST_F(DrawnTest, BatchesCoverEachOtherByOrderThenQueue) {
    MakeFlatCamera();
    struct {
        int orders[2];
        int queues[2];
        uint32_t expected;
    } cases[] = {{{0, 0}, {3000, 3001}, 0x00ff00}, {{0, 0}, {3001, 3000}, 0xff0000}, {{1, 0}, {3000, 3001}, 0xff0000}};
    // In the third case red wins by its order 1 although green has the later queue: queues decide
    // between equal orders.
    for (const auto& test : cases) {
        Batch red, green;
        FillWith(red, {-1, -1}, {1, 1}, {1, 0, 0, 1});
        FillWith(green, {-1, -1}, {1, 1}, {0, 1, 0, 1});
        red.sortingOrder = test.orders[0];
        green.sortingOrder = test.orders[1];
        red.renderQueue = test.queues[0];
        green.renderQueue = test.queues[1];
        Frame::Step(0);
        EXPECT_EQ(ColorAt(32, 16), test.expected);
    }
}

TEST_F(DrawnTest, AClipRectangleCutsInTheBatchsOwnSpace) {
    MakeFlatCamera();
    Batch batch;
    FillWith(batch, {-200, -100}, {200, 100}, {0, 0, 1, 1});
    batch.toWorld[0][0] = batch.toWorld[1][1] = 0.01f;
    // Centre and size in the batch's units: x from -100 to 0, y from -50 to 50. Scaled by 0.01
    // this covers pixels 16 to 32 across and 8 to 24 up, so 24, 16 is inside and the other three
    // points are not.
    batch.clip = ClipRectangle{{-50, 0}, {100, 100}};
    Frame::Step(0);
    EXPECT_EQ(ColorAt(24, 16), 0x0000ffu);
    EXPECT_EQ(ColorAt(34, 16), 0u);
    EXPECT_EQ(ColorAt(14, 16), 0u);
    EXPECT_EQ(ColorAt(24, 26), 0u);
    batch.alpha = 0.5f;
    Frame::Step(0);
    // Half of 255 is 127.5, so rounding either way is accepted.
    EXPECT_NEAR(ColorAt(24, 16), 0x80u, 1);
    batch.visible = false;
    Frame::Step(0);
    EXPECT_EQ(ColorAt(24, 16), 0u);
}

TEST_F(DrawnTest, TexturesStandUpright) {
    MakeFlatCamera();
    Picture picture(2, 2);
    const uint8_t colors[][4] = {{255, 0, 0, 255}, {0, 255, 0, 255}, {0, 0, 255, 255}, {255, 255, 255, 0}};
    // Row 0 is the top one: red and green, below them blue and a fully transparent white that lets
    // the black background through.
    for (int i = 0; i < 4; ++i)
        std::copy_n(colors[i], 4, picture.At(i % 2, i / 2));
    Texture* texture = Texture::Make(picture, "four").release();
    texture->SetFilter(TextureFilter::Point);
    Batch batch;
    FillWith(batch, {-2, -1}, {2, 1}, {});
    batch.texture = texture;
    Frame::Step(0);
    EXPECT_EQ(ColorAt(10, 25), 0xff0000u);
    EXPECT_EQ(ColorAt(50, 25), 0x00ff00u);
    EXPECT_EQ(ColorAt(10, 5), 0x0000ffu);
    EXPECT_EQ(ColorAt(50, 5), 0u);
    const uint8_t white[] = {255, 255, 255, 255};
    // Rows count from the top here, so this replaces the green pixel. ColorAt counts from the
    // bottom, where row 1 of two is again the top.
    texture->Update(1, 0, 1, 1, white);
    Frame::Step(0);
    EXPECT_EQ(ColorAt(50, 25), 0xffffffu);
    EXPECT_EQ(ColorAt(texture->Read(), 0, 1), 0xff0000u);
    DestroyNow(*texture);
}

} // namespace engine
