#include <gtest/gtest.h>

#include "engine/files/Files.h"
#include "engine/readers/Model.h"
#include "engine/readers/Picture.h"
#include "engine/readers/Sound.h"

namespace engine {

namespace {

const std::string folder = "tests/engine/readers/data/";

std::string Replaced(std::string text, std::string_view from, std::string_view to) {
    text.replace(text.find(from), from.size(), to);
    return text;
}

std::span<const uint8_t> Bytes(std::string_view text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

} // namespace

TEST(PictureTest, PngKeepsEveryPixel) {
    Picture picture(3, 2);
    for (size_t i = 0; i < picture.pixels.size(); ++i)
        picture.pixels[i] = static_cast<uint8_t>(i * 11);
    std::vector<uint8_t> png = WritePng(picture);
    std::optional<Picture> read = ReadPng(png, "test");
    ASSERT_TRUE(read);
    EXPECT_EQ(read->width, 3);
    EXPECT_EQ(read->pixels, picture.pixels);
    png.resize(png.size() / 2);
    EXPECT_FALSE(ReadPng(png, "half a picture"));
    EXPECT_FALSE(ReadPngFile("nowhere.png"));
}

TEST(SoundTest, OggIsReadAsAWholeOrInSteps) {
    std::vector<uint8_t> bytes = *Files::Read(folder + "tone.ogg");
    std::optional<Sound> sound = ReadOgg(bytes, "tone");
    ASSERT_TRUE(sound);
    EXPECT_EQ(sound->rate, 22050);
    EXPECT_NEAR(sound->Length(), 0.5, 0.01);
    int crossings = 0;
    for (size_t i = 1; i < sound->samples.size(); ++i)
        crossings += sound->samples[i - 1] < 0 && sound->samples[i] >= 0;
    EXPECT_NEAR(crossings, 220, 2) << "half a second of 440 Hz";

    std::unique_ptr<OggStream> stream = OggStream::Open(bytes, "tone");
    ASSERT_TRUE(stream);
    std::vector<int16_t> room(1000);
    stream->Seek(0.25);
    size_t rest = 0;
    while (size_t read = stream->Read(room))
        rest += read;
    EXPECT_NEAR(static_cast<double>(rest), 0.25 * 22050, 20);
    EXPECT_FALSE(OggStream::Open({1, 2, 3}, "noise"));
}

TEST(ModelTest, GltfTurnsIntoOurSpace) {
    std::optional<ModelData> model = ReadGltfFile(folder + "arm.gltf");
    ASSERT_TRUE(model);
    ASSERT_EQ(model->nodes.size(), 4u);
    EXPECT_EQ(model->nodes[2].name, "upper");
    EXPECT_EQ(model->nodes[2].parent, 1);

    const MeshData& mesh = model->meshes[0];
    EXPECT_EQ(mesh.positions[1], Vector3(-0.2f, 0, 0)) << "x points the other way";
    EXPECT_EQ(mesh.coordinates[4].y, 1) << "texture coordinates start at the bottom";
    EXPECT_EQ(mesh.joints[2], glm::u8vec4(0, 1, 0, 0));
    const std::vector<uint32_t>& corners = mesh.parts[0].indices;
    ASSERT_EQ(corners.size(), 12u);
    Vector3 across = mesh.positions[corners[1]] - mesh.positions[corners[0]];
    Vector3 along = mesh.positions[corners[2]] - mesh.positions[corners[0]];
    EXPECT_GT(glm::cross(across, along).z, 0) << "clockwise from the front in a left-handed space";

    const ModelData::Clip& wave = model->clips[0];
    EXPECT_TRUE(wave.loop);
    EXPECT_EQ(wave.length, 1);
    EXPECT_LT(wave.tracks[0].values[1].z, 0) << "turns follow the mirrored axis";
    EXPECT_EQ(model->clips[1].events[0].method, "OnHit");
    EXPECT_EQ(model->nodes[3].joints, (std::vector<int>{1, 2}));
    EXPECT_EQ(mesh.meshToJoint[1][3], Vector4(0, -1, 0, 1));
}

TEST(ModelTest, BrokenGltfIsRefused) {
    std::vector<uint8_t> file = *Files::Read(folder + "arm.gltf");
    std::string text(file.begin(), file.end());
    EXPECT_TRUE(ReadGltf(Bytes(text), "whole"));
    for (auto [from, to] :
         {std::pair("\"count\": 12", "\"count\": 99999"), std::pair("\"byteOffset\": 0", "\"byteOffset\": 99999"),
          std::pair("\"mesh\": 0", "\"mesh\": 7"), std::pair("\"node\": 2", "\"node\": 44"),
          std::pair("\"joints\": [\n    1", "\"joints\": [\n    9"),
          std::pair("\"children\": [\n    2", "\"children\": [\n    0"), std::pair("{", "")})
        EXPECT_FALSE(ReadGltf(Bytes(Replaced(text, from, to)), to)) << to;
}

} // namespace engine
