#include "tools/packer/Packer.h"

#include <gtest/gtest.h>

#include "client/resources/manifest/AssetManifest.h"
#include "client/tables/TableSchema.h"
#include "client/toolbox/scene/SkeletonPoint.h"
#include "engine/animation/Animation.h"
#include "engine/base/Log.h"
#include "engine/bundles/Bundle.h"
#include "engine/data/Zip.h"
#include "engine/files/Files.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/physics/CapsuleCollider.h"
#include "tests/support/TemporaryFolders.h"

namespace tools {

namespace {

struct BrokenOff {};

class Shelf : public engine::Component {
    DESCRIBED(Shelf, Component)

public:
    engine::Color color;
    engine::Ref<engine::SceneObject> Title;

    // A text that sets it ends the packer there, as Ctrl+C does.
    bool IsLast() const { return false; }
    void SetLast(bool) { throw BrokenOff(); }
};

DESCRIBE(Shelf) {
    FIELD(color);
    PROPERTY(isLast, IsLast, SetLast);
    CHILD(Title);
}

class PackerTest : public testing::Test {
protected:
    PackerTest() { engine::SetLogToConsole(false); }
    ~PackerTest() override {
        engine::SetLogToConsole(true);
        engine::Scene::Clear();
        engine::Frame::Step(0);
    }

    void Write(const std::string& path, const std::string& text) {
        engine::Files::Write(folders.Root() + "/content/" + path, text);
    }
    bool Pack() {
        testing::internal::CaptureStderr();
        bool success = false;
        try {
            success = Packer(folders.Root() + "/content", folders.Root() + "/packed", folders.Root() + "/notes").Run();
        } catch (const BrokenOff&) {
        }
        told = testing::internal::GetCapturedStderr();
        return success;
    }
    std::string FileOf(const std::string& bundle) const { return folders.Root() + "/packed/" + bundle + ".asset"; }
    // By name, without the version, which rises with each change.
    std::map<std::string, std::string> Packed() const {
        std::map<std::string, std::string> files;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folders.Root() + "/packed")) {
            if (entry.is_regular_file() && entry.path().filename() != "Version.txt")
                files[entry.path()] = *engine::Files::ReadText(entry.path());
        }
        return files;
    }
    std::string ColorOf(const std::string& bundle) {
        engine::Bundle* open = engine::Bundle::Load(FileOf(bundle));
        if (!open)
            return "no bundle";
        auto* shelf = open->Get<Shelf>(bundle.substr(bundle.rfind('/') + 1));
        std::string color = shelf ? engine::Value(shelf->color).ToText() : "no shelf";
        open->Unload(true);
        return color;
    }

    engine::TemporaryFolders folders;
    std::string told; // on standard error
};

} // namespace

TEST_F(PackerTest, PacksOnlyWhatChanged) {
    Write("ui/colors.part.lua", "return { wood = '00FF00' }");
    Write("ui/a.lua", "local colors = include 'ui/colors.part'\n"
                      "return object 'a' { Shelf { color = colors.wood }, object 'Title' {} }");
    Write("ui/b.lua", "return object 'b' { Shelf { color = 'FF0000' }, object 'Title' {} }");
    ASSERT_TRUE(Pack()) << told;
    EXPECT_EQ(told, "");
    EXPECT_EQ(ColorOf("ui/a"), "(0, 1, 0, 1)");

    client::AssetItems items;
    auto manifest = engine::Files::Read(folders.Root() + "/packed/" + client::manifestName);
    ASSERT_TRUE(manifest && client::ReadAssetBytes(*manifest, items));
    EXPECT_EQ(items.All().size(), 2u) << "parts are no bundles";
    EXPECT_TRUE(items.Find("ui/a.asset"));

    // What is not packed again keeps the mark.
    auto mark = [this] {
        for (const char* name : {"ui/a", "ui/b"})
            engine::Files::Write(FileOf(name), "x");
    };
    mark();
    ASSERT_TRUE(Pack());
    EXPECT_EQ(ColorOf("ui/a") + ColorOf("ui/b"), "no bundleno bundle");
    Write("ui/colors.part.lua", "return { wood = '0000FF' }");
    ASSERT_TRUE(Pack());
    EXPECT_EQ(ColorOf("ui/a"), "(0, 0, 1, 1)");
    EXPECT_EQ(ColorOf("ui/b"), "no bundle");
}

TEST_F(PackerTest, NothingStaysOfChangesThatAreTakenBack) {
    auto write = [this](const std::string& name, const std::string& fields) {
        Write("ui/" + name + ".lua", "return object '" + name + "' { Shelf { " + fields + " }, object 'Title' {} }");
    };
    auto remove = [this](const std::string& name) {
        engine::Files::Delete(folders.Root() + "/content/ui/" + name + ".lua");
    };
    write("a", "color = 'FF0000'");
    write("c", "color = 'FF0000'");
    ASSERT_TRUE(Pack()) << told;
    const auto before = Packed();

    write("a", "color = '00FF00'");
    write("b", "color = '00FF00'");
    write("c", "isLast = true");
    EXPECT_FALSE(Pack());
    EXPECT_EQ(ColorOf("ui/a") + ColorOf("ui/b"), "(0, 1, 0, 1)(0, 1, 0, 1)") << "they were written before the end";
    write("a", "color = 'FF0000'");
    remove("b");
    write("c", "color = 'FF0000'");
    ASSERT_TRUE(Pack()) << told;
    EXPECT_EQ(Packed(), before);

    write("b", "color = '00FF00'");
    ASSERT_TRUE(Pack()) << told;
    write("b", "colour = '00FF00'");
    EXPECT_FALSE(Pack());
    EXPECT_EQ(ColorOf("ui/b"), "(0, 1, 0, 1)") << "what it was is still shown";
    remove("b");
    ASSERT_TRUE(Pack()) << told;
    EXPECT_EQ(Packed(), before);
}

TEST_F(PackerTest, NothingIsPackedThatItsNotesCantTellOf) {
    Write("ui/a.lua", "return object 'a' { Shelf { color = 'FF0000' }, object 'Title' {} }");
    ASSERT_TRUE(Pack()) << told;
    Write("ui/a.lua", "return object 'a' { Shelf { color = '00FF00' }, object 'Title' {} }");
    const std::string notes = folders.Root() + "/notes/packed.txt";
    engine::Files::Delete(notes);
    engine::Files::Write(notes + "/in the way", "x");
    EXPECT_FALSE(Pack());
    EXPECT_NE(told.find("packed.txt:0: can't be written"), std::string::npos) << told;
    EXPECT_EQ(ColorOf("ui/a"), "(1, 0, 0, 1)");
}

TEST_F(PackerTest, TablesArePackedAgainWithTheirColumns) {
    Write("tables/bundle.txt", "name tables");
    Write("tables/Signs.tsv", "id int\ttext string\n1\tTo the mill\n");
    Write("tables/Translations.tsv", "text string\tzh string\tko string\nTo the mill\t去磨坊\t\n");
    ASSERT_TRUE(Pack()) << told;
    const std::string files[] = {FileOf("tables"), folders.Root() + "/languages/6/tables.asset"};
    for (const std::string& file : files)
        engine::Files::Write(file, "x");
    ASSERT_TRUE(Pack()) << told;
    for (const std::string& file : files)
        EXPECT_EQ(engine::Files::ReadText(file), "x") << "nothing has changed";

    static constexpr client::TableColumn columns[] = {
        {"id", client::DataType::dtInt}, {"text", client::DataType::dtString}, {"size", client::DataType::dtInt}};
    static const client::TableSchema signs{"Signs", "Signs", 1, columns, nullptr};
    client::TableRegistration registration{&signs};
    ASSERT_TRUE(Pack()) << told;
    for (const std::string& file : files)
        EXPECT_NE(engine::Files::ReadText(file), "x") << file;
}

TEST_F(PackerTest, ActorsOfStoriesHaveTheirNamesInEachLanguage) {
    Write("model/model_301.lua", "return object 'Man' {}");
    Write("stories/bundle.txt", "scripts");
    Write("stories/7_walk.story.lua", "actor('Rowan', 301, { 1, 1 })\nwalk('Rowan', { 1, 2 })");
    auto expectName = [](const std::string& file, const std::string& name) {
        std::string story = engine::Files::ReadText(file).value_or("");
        EXPECT_NE(story.find(name + "|301|1,0,1"), std::string::npos) << name;
        EXPECT_NE(story.find(name + "|1,0,2"), std::string::npos) << name;
    };
    for (std::string name : {"로언", "로완"}) {
        Write("tables/Translations.tsv", "text string\tzh string\tko string\nRowan\t罗恩\t" + name + "\n");
        ASSERT_TRUE(Pack()) << told;
        expectName(FileOf("stories"), "Rowan");
        expectName(folders.Root() + "/languages/23/stories.asset", name);
        expectName(folders.Root() + "/languages/40/stories.asset", "羅恩");
    }
}

TEST_F(PackerTest, TheArchiveOpensWithThePasswordBesideIt) {
    Write("first_run/Textures/1.png", "picture");
    for (const char* password : {"willow", "ford"}) {
        Write("package/myKey.txt", password);
        ASSERT_TRUE(Pack()) << told;
        engine::ZipReader archive;
        ASSERT_TRUE(archive.OpenFile(folders.Root() + "/packed/0.zip", password)) << archive.Error();
        EXPECT_TRUE(archive.Read(0)) << archive.Error();
    }
}

TEST_F(PackerTest, PartsOfAWindowMayLieBesideItsClasses) {
    Write("../client/shop/wood.part.lua", "return '00FF00'");
    Write("ui/a.lua", "return object 'a' { Shelf { color = include 'shop/wood.part' }, object 'Title' {} }");
    ASSERT_TRUE(Pack()) << told;
    EXPECT_EQ(ColorOf("ui/a"), "(0, 1, 0, 1)");
    Write("../client/shop/wood.part.lua", "return '0000FF'");
    ASSERT_TRUE(Pack());
    EXPECT_EQ(ColorOf("ui/a"), "(0, 0, 1, 1)");
}

TEST_F(PackerTest, ALinkBecomesABundleOfItsOwnName) {
    Write("ui/a.lua", "return object 'a' { Shelf { color = '00FF00' }, object 'Title' {} }");
    std::filesystem::create_symlink("a.lua", folders.Root() + "/content/ui/b.lua");
    ASSERT_TRUE(Pack()) << told;
    EXPECT_EQ(ColorOf("ui/a"), ColorOf("ui/b"));
}

TEST_F(PackerTest, MistakesAreToldWithFileAndLineAndStopNothingElse) {
    Write("ui/a.lua", "return object 'a' {\n  Shelf { colour = 'FF0000' } }");
    Write("ui/b.lua", "return object 'b' { Shelf {} }");
    EXPECT_FALSE(Pack());
    EXPECT_NE(told.find("ui/a.lua:2: Shelf has no field \"colour\""), std::string::npos) << told;
    EXPECT_NE(told.find("ui/b.lua: Shelf asks for a child \"Title\", which \"b\" lacks"), std::string::npos) << told;
    EXPECT_NE(ColorOf("ui/b"), "no bundle");
    Write("ui/a.lua", "return object 'a' {\n  Shelf { color = 'FF0000' }, object 'Title' {} }");
    EXPECT_TRUE(Pack()) << told;
    EXPECT_EQ(ColorOf("ui/a"), "(1, 0, 0, 1)");
}

TEST_F(PackerTest, AWindowHasAllThatItsViewAsksFor) {
    Write("windows/waiting/uipanel_5041.lua", "return object 'ReadTip' { object 'image' {} }");
    EXPECT_FALSE(Pack());
    EXPECT_NE(told.find("uipanel_5041.lua:1: XReadTip asks for \"loadingimage\", which the window lacks"),
              std::string::npos)
        << told;
    Write("windows/waiting/uipanel_5041.lua", "return object 'ReadTip' { object 'loadingimage' {} }");
    EXPECT_TRUE(Pack()) << told;
}

TEST_F(PackerTest, TemplatesNameMeshes) {
    Write("effects/arm.mesh.glb", *engine::Files::ReadText("tests/engine/readers/data/arm.gltf"));
    Write("effects/wave.lua", "return object 'wave' { MeshRenderer { mesh = 'effects/arm' } }");
    ASSERT_TRUE(Pack()) << told;
    ASSERT_TRUE(engine::Bundle::Load(FileOf("effects/arm")));
    auto* renderer = engine::Bundle::Load(FileOf("effects/wave"))->Get<engine::MeshRenderer>("wave");
    ASSERT_TRUE(renderer && renderer->mesh);
    EXPECT_FALSE(renderer->mesh->Data().positions.empty());

    // Whatever lies beside a mistake isn't there for others either.
    Write("sparks/bundle.txt", "");
    Write("sparks/arm.mesh.glb", *engine::Files::ReadText("tests/engine/readers/data/arm.gltf"));
    Write("sparks/flame.lua", "return object 'flame' { Flame {} }");
    Write("waves/wave.lua", "return object 'wave' { MeshRenderer { mesh = 'sparks:arm' } }");
    EXPECT_FALSE(Pack());
    EXPECT_NE(told.find("sparks/flame.lua:1: "), std::string::npos) << told;
    EXPECT_NE(told.find("waves/wave.lua:1: "), std::string::npos) << told;

    Write("effects/arm.mesh.glb", "no mesh");
    EXPECT_FALSE(Pack());
    EXPECT_NE(told.find("effects/arm.mesh.glb:1: "), std::string::npos) << told;
}

// A family of models has its clips once, each model its own bones and body.
TEST_F(PackerTest, ModelsPlayTheClipsOfOthersAndCarryWhatTheyName) {
    std::string arm = *engine::Files::ReadText("tests/engine/readers/data/arm.gltf");
    Write("model/clips/arm.glb", arm);
    Write("effects/glow.lua", "return object \"Glow\" { tag = \"Light\", object \"Core\" {} }");
    auto write = [&](const std::string& extras) {
        std::string hand = arm;
        hand.replace(hand.find("\"animations\""), 12, "\"unused\"");
        hand.replace(hand.find("\"scenes\": [\n  {"), 15, "\"scenes\": [ { \"extras\": " + extras + ",");
        Write("model/hand.glb", hand);
    };
    write(R"({ "clips": ["model/clips/arm"], "hangs": { "lower": "effects/glow" }, "components": {
        "CapsuleCollider": { "height": 1.5, "center": [0, 0.75, 0], "enabled": false },
        "SkeletonPoint": { "keletonTypes": [5, 15], "keletonTrans": ["upper", "lower"] } } })");
    ASSERT_TRUE(Pack()) << told;
    ASSERT_TRUE(engine::Bundle::Load(FileOf("model/clips/arm")));
    auto* model = engine::Bundle::Load(FileOf("model/hand"))->Get<engine::SceneObject>("hand");
    ASSERT_TRUE(model);
    engine::SceneObject* copy = Copy(*model);
    EXPECT_EQ(copy->GetComponent<engine::Animation>()->State("wave")->Length(), 1);
    EXPECT_FALSE(copy->GetComponent<engine::CapsuleCollider>()->IsEnabled());
    EXPECT_EQ(copy->GetComponent<engine::CapsuleCollider>()->Center(), engine::Vector3(0, 0.75f, 0));
    EXPECT_EQ(client::SkeletonPoint::Get(copy)->GetPoint(15), copy->FindBelow("lower"));
    EXPECT_FALSE(client::SkeletonPoint::Get(copy)->GetPoint(1));
    ASSERT_TRUE(copy->FindBelow("lower")->Find("Glow/Core"));
    EXPECT_EQ(copy->FindBelow("Glow")->Tag(), "Light");

    write(R"({ "hangs": { "lower": "effects/glitter" } })");
    EXPECT_FALSE(Pack());
    EXPECT_NE(told.find("model/hand.glb:1: there is no model \"effects/glitter\""), std::string::npos) << told;
    write(R"({ "clips": ["model/clips/leg"] })");
    EXPECT_FALSE(Pack());
    EXPECT_NE(told.find("model/hand.glb:1: there is no model \"model/clips/leg\""), std::string::npos) << told;
    write(R"({ "components": { "Capsule": true } })");
    EXPECT_FALSE(Pack());
    EXPECT_NE(told.find("model/hand.glb:1: there is no component Capsule"), std::string::npos) << told;
}

TEST_F(PackerTest, AnAnimationOfATemplateNamesItsClips) {
    std::string arm = *engine::Files::ReadText("tests/engine/readers/data/arm.gltf");
    arm.replace(arm.find("\"node\": 2"), 9, "\"node\": 0");
    Write("flight.clip.glb", arm);
    Write("effects/turning.lua",
          "return object \"Turning\" { Animation { clips = { \"flight\" } }, object \"upper\" {} }");
    ASSERT_TRUE(Pack()) << told;
    ASSERT_TRUE(engine::Bundle::Load(FileOf("flight")));
    auto* turning = engine::Bundle::Load(FileOf("effects/turning"))->Get<engine::SceneObject>("turning");
    ASSERT_TRUE(turning);
    engine::SceneObject* copy = Copy(*turning);
    engine::ClipState* flight = copy->GetComponent<engine::Animation>()->State("flight");
    ASSERT_TRUE(flight);
    flight->SetTime(flight->Length() / 2);
    EXPECT_NE(copy->LocalRotation(), engine::Quaternion(1, 0, 0, 0)) << "it moves as the outermost node does";

    Write("flight.clip.glb", "no clip");
    EXPECT_FALSE(Pack());
    EXPECT_NE(told.find("flight.clip.glb:1: "), std::string::npos) << told;
}

} // namespace tools
