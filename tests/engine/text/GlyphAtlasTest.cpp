/*
 * Fills meshes with letters from a GlyphAtlas and checks the pixels, the use of room, the area to
 * upload, and the colours and positions of the corners. Fill lays a text out and cuts its letters
 * from the atlas, and Pictures reads the pixels back through the corners of the mesh. The lifetime
 * of a mesh matters: letters of a living mesh keep their place and pixels, and room comes back
 * when a mesh is dropped or overwritten.
 */
#include <random>

#include <gtest/gtest.h>

#include "engine/base/Unicode.h"
#include "engine/text/TextMesh.h"

namespace engine {

namespace {

// The letters that a mesh cuts out of the atlas, each as its pixels.
std::vector<std::vector<uint8_t>> Pictures(const TextMesh& mesh, const GlyphAtlas& atlas) {
    std::vector<std::vector<uint8_t>> pictures;
    // Places are fractions of the atlas size. They are rounded because a product just below a
    // whole number would otherwise be cut down to the pixel before it.
    auto pixel = [&](float place) { return static_cast<int>(std::lround(place * static_cast<float>(atlas.Size()))); };
    // Each letter has four corners. Corner 1 has the smallest x and y in the atlas and corner 3
    // the largest, so these two span the whole picture.
    for (size_t i = 0; i < mesh.corners.size(); i += 4) {
        const Vector2& from = mesh.corners[i + 1].place;
        const Vector2& to = mesh.corners[i + 3].place;
        std::vector<uint8_t>& picture = pictures.emplace_back();
        for (int y = pixel(from.y); y < pixel(to.y); ++y) {
            for (int x = pixel(from.x); x < pixel(to.x); ++x)
                picture.push_back(atlas.Pixels()[static_cast<size_t>(y * atlas.Size() + x)]);
        }
    }
    return pictures;
}

// The mesh must be kept by the caller for as long as its letters are to hold their room in the
// atlas.
TextMesh Fill(std::string_view text, GlyphAtlas& atlas, float size = 20, const TextLook& look = {}) {
    TextStyle style;
    style.size = size;
    TextMesh mesh;
    FillTextMesh(LayOutText(text, style), look, 1, atlas, mesh);
    return mesh;
}

// Takes consecutive characters from U+4E00 on, so ranges that don't overlap share no letter:
// Chinese(0, 30) and Chinese(30, 30) need 60 different ones.
std::string Chinese(int from, int count) {
    std::string text;
    for (int i = 0; i < count; ++i)
        AppendCharacter(text, static_cast<char32_t>(0x4E00 + from + i));
    return text;
}

} // namespace

TEST(GlyphAtlasTest, MakingRoomNeverChangesALetterOnTheScreen) {
    GlyphAtlas atlas(256); // room for about a hundred letters
    TextMesh kept = Fill(Chinese(0, 30), atlas);
    auto before = Pictures(kept, atlas);
    ASSERT_EQ(before.size(), 30u);
    // Each round brings 30 new letters and drops them at its end, 1770 in all, far more than the
    // atlas holds. The sizes 20 and 16 take turns, so freed places are asked for in different
    // shapes.
    for (int i = 1; i < 60; ++i) {
        TextMesh passing = Fill(Chinese(i * 30, 30), atlas, i % 2 ? 20 : 16);
        ASSERT_TRUE(passing.complete) << i;
        // An atlas without a past shows what the letters should look like, wherever they lie in
        // the used one.
        GlyphAtlas fresh(256);
        EXPECT_EQ(Pictures(passing, atlas), Pictures(Fill(Chinese(i * 30, 30), fresh, i % 2 ? 20 : 16), fresh)) << i;
    }
    EXPECT_EQ(Pictures(kept, atlas), before);
    EXPECT_LT(atlas.GlyphCount(), 200u);
}

// Texts of all sizes come and go for a long time, and common letters always stay somewhere. As long as the screen shows
// far less than the atlas can hold, there is room for everything.
TEST(GlyphAtlasTest, LettersThatStayLeaveRoomForThoseThatCome) {
    GlyphAtlas atlas;
    std::vector<TextMesh> texts(150);
    // The fixed seed makes every run draw the same texts, so a failure can be repeated.
    std::minstd_rand chance(7);
    for (int i = 0; i < 3000; ++i) {
        size_t place = chance() % texts.size();
        std::string text;
        for (int letter = 0; letter < 6; ++letter) {
            double rarity = static_cast<double>(chance()) / std::minstd_rand::max();
            // Squaring favours low numbers: a rarity of 0.5 gives letter 875, so about half of the
            // draws come from the first quarter of the 3500.
            text += Chinese(static_cast<int>(rarity * rarity * 3500), 1);
        }
        TextLook look;
        look.effect = place % 4 == 0 ? TextEffect::Outline : TextEffect::None;
        // The new mesh is filled before the assignment releases the old one, so for a moment both
        // need room. Sizes go from 16 to 28.
        texts[place] = Fill(text, atlas, 16 + static_cast<float>(place % 7) * 2, look);
        ASSERT_TRUE(texts[place].complete) << "text " << i;
    }
}

TEST(GlyphAtlasTest, WhatFindsNoRoomStaysBlankUntilThereIsSome) {
    GlyphAtlas atlas(128);
    TextMesh all = Fill(Chinese(0, 200), atlas);
    EXPECT_FALSE(all.complete);
    TextMesh late = Fill(Chinese(300, 5), atlas);
    EXPECT_FALSE(late.complete);
    // None of these five letters is among the first 200, so they have nothing to share, and a
    // letter without room gets no corners at all.
    EXPECT_TRUE(late.corners.empty());
    all = {};
    EXPECT_TRUE(Fill(Chinese(300, 5), atlas).complete);
}

TEST(GlyphAtlasTest, TellsWhatToUpload) {
    GlyphAtlas atlas(128);
    // Takes whatever a new atlas reports, so that the next call tells only of the W.
    atlas.TakeChanges();
    TextMesh mesh = Fill("W", atlas);
    PixelArea changes = atlas.TakeChanges();
    EXPECT_GT(changes.width, 10);
    EXPECT_LT(changes.width, 40);
    Fill("W", atlas);
    EXPECT_TRUE(atlas.TakeChanges().IsEmpty());
}

TEST(TextMeshTest, ColoursComeFromCodesGradientAndEffect) {
    GlyphAtlas atlas(256);
    TextLook look;
    look.color = {1, 1, 1, 0.5f};
    look.gradient = true;
    look.gradientTop = {1, 1, 1, 1};
    look.gradientBottom = {0, 0, 0, 1};
    look.effect = TextEffect::Shadow;
    look.effectColor = {0, 0, 1, 1};
    TextMesh mesh = Fill("中[FF000080]中", atlas, 20, look);
    // Two letters, each with a shadow and a face of four corners: the shadows are corners 0 to 7,
    // the faces 8 to 15.
    ASSERT_EQ(mesh.corners.size(), 16u);
    EXPECT_EQ(mesh.corners[0].color, (Color{0, 0, 1, 0.5f})) << "the shadow comes first and fades along";
    EXPECT_FLOAT_EQ(mesh.corners[8].position.x + 1, mesh.corners[0].position.x);
    EXPECT_GT(mesh.corners[9].color.r, 0.8f);
    EXPECT_LT(mesh.corners[8].color.r, 0.2f);
    EXPECT_EQ(mesh.corners[13].color.g, 0);
    // The code brings its own alpha, hex 80 or 0.502, which is multiplied by the 0.5 of the look.
    EXPECT_NEAR(mesh.corners[13].color.a, 0.25f, 0.01f);
}

TEST(TextMeshTest, LettersStandOnWholePixels) {
    GlyphAtlas atlas(512);
    TextStyle style;
    style.size = 15;
    TextMesh mesh;
    FillTextMesh(LayOutText("中w国", style), {}, 1.5f, atlas, mesh);
    ASSERT_EQ(mesh.corners.size(), 12u);
    for (const TextMesh::Corner& corner : mesh.corners) {
        EXPECT_NEAR(corner.position.x * 1.5f, std::round(corner.position.x * 1.5f), 0.001f);
        EXPECT_NEAR(corner.position.y * 1.5f, std::round(corner.position.y * 1.5f), 0.001f);
    }
    // The width in the atlas must equal the width on the screen, so that one atlas pixel lands on
    // one screen pixel. 512 is the atlas size.
    float pixelWidth = (mesh.corners[3].place.x - mesh.corners[0].place.x) * 512;
    EXPECT_NEAR((mesh.corners[3].position.x - mesh.corners[0].position.x) * 1.5f, pixelWidth, 0.001f);
}

} // namespace engine
