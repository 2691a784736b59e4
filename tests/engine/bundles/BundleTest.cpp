/*
 * Writes bundles to a folder of its own, loads them again and checks what comes back: templates
 * with their links, lookups by name and kind, background loads, unloading, scenes and damaged
 * files. Most tests start from SaveMarket, which turns a template text into an object tree, the
 * tree into bytes and the bytes into a bundle that refers to a second bundle. Answers and
 * destruction take effect with frames, hence the many calls of Frame::Step(0). Log lines are
 * caught by the fixture, so that tests can demand or forbid them.
 */
#include "engine/bundles/Bundle.h"

#include <filesystem>
#include <fstream>

#include <gtest/gtest.h>

#include "engine/base/ThreadPool.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/bundles/TemplateCodec.h"
#include "engine/objects/description/TreeText.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/templates/TemplateText.h"
#include "tests/support/LogNotes.h"

namespace engine {

namespace {

struct Price {
    int gold = 0;
    std::string note;
    Value gift;

    static void Describe(ClassBuilder<Price>& self);
};

// Holds one field of each sort a template must carry: plain values, lists, links to a component,
// an object and an asset, and a callback. clicks is not described; it only counts the calls of
// Click.
class Stall : public Component {
    DESCRIBED(Stall, Component)

public:
    std::string text;
    int depth = 1;
    std::vector<Price> prices;
    std::vector<bool> open;
    Ref<Stall> next;
    Ref<SceneObject> ware;
    Ref<DataAsset> notes;
    CallbackList<void()> onClick;
    int clicks = 0;

    void Click() { ++clicks; }
};

DESCRIBE(Price) {
    FIELD(gold);
    FIELD(note);
    FIELD(gift);
}

DESCRIBE(Stall) {
    FIELD(text);
    FIELD(depth);
    FIELD(prices);
    FIELD(open);
    FIELD(next);
    FIELD(ware);
    FIELD(notes);
    FIELD(onClick);
    METHOD(Click);
}

std::vector<uint8_t> Bytes(std::string_view text) {
    return {text.begin(), text.end()};
}

class BundleTest : public testing::Test {
protected:
    BundleTest() { std::filesystem::create_directories(folder); }
    // Bundles go first, together with their objects, then the scene; the step lets pending
    // destruction happen before the files are removed. The Refs of bundles that a test has
    // unloaded itself are empty and are skipped.
    ~BundleTest() override {
        for (Ref<Bundle>& bundle : bundles) {
            if (bundle)
                bundle->Unload(true);
        }
        Scene::Clear();
        Frame::Step(0);
        std::filesystem::remove_all(folder);
    }

    std::string Save(const std::string& name, const std::vector<uint8_t>& bytes) {
        std::string path = (folder / name).string();
        // The stream is a temporary, so the file is closed and complete before the path is
        // returned.
        std::ofstream(path, std::ios::binary)
            .write(reinterpret_cast<const char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
        return path;
    }
    Bundle* Load(const std::string& path) {
        Bundle* bundle = Bundle::Load(path);
        bundles.push_back(bundle);
        return bundle;
    }

    // A market of two stalls, one of which refers to a text of the bundle "notes".
    std::string SaveMarket() {
        // This bundle stays open: the template finds its text through it now, and the market needs
        // it again when it is loaded.
        Load(Save("notes", WriteBundle("notes", {{"Rules", "data", Bytes("be kind")}}, {})));
        TemplateSource source;
        source.asset = [](const ClassInfo& kind, std::string_view name) {
            return Bundle::Find("notes")->Get(name, kind);
        };
        // The links point both ways: Market names Second before it is declared, and Second points
        // back at its parent.
        SceneObject* market = ReadTemplate(R"(return object "Market" {
            position = { 1, 2 }, layer = 3,
            Stall { text = "fish", depth = 4, prices = { { gold = 5, note = "fresh", gift = 0.5 }, { gift = "a smile" }, { gift = true } }, open = { true, false },
                    next = ref "Second", notes = "rules", onClick = call("Second", "Click") },
            object "Second" { active = false, Stall { ware = ref "Market" } },
        })",
                                           "market.lua", source);
        std::vector<BundleReference> references;
        std::vector<uint8_t> bytes = WriteTemplate(*market, "market", references);
        // Kept for comparison with the loaded tree, and taken before the original is destroyed.
        text = TreeText(*market);
        market->Destroy();
        // The reference holds the asset's own spelling, Rules, not the "rules" written in the
        // template.
        EXPECT_EQ(references, (std::vector<BundleReference>{{"notes", "Rules"}}));
        // The same bytes serve as a template and as a scene.
        return Save("market",
                    WriteBundle("market", {{"Market", "template", bytes}, {"Town", "scene", bytes}}, references));
    }

    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("bundles" + std::to_string(getpid()));
    std::vector<Ref<Bundle>> bundles;
    std::string text;
    LogNotes log{LogNotes::Quiet};
};

} // namespace

TEST_F(BundleTest, TemplatesComeBackAsTheyWere) {
    Bundle* bundle = Load(SaveMarket());
    auto* market = bundle->Get<SceneObject>("MARKET");
    ASSERT_TRUE(market) << log;
    EXPECT_EQ(TreeText(*market), text);
    EXPECT_EQ(market->GetComponent<Stall>()->notes->Text(), "be kind");
    std::vector<Value> gifts;
    for (const Price& price : market->GetComponent<Stall>()->prices)
        gifts.push_back(price.gift);
    // Each gift keeps its kind: a number, a text and a bool.
    EXPECT_EQ(gifts, (std::vector<Value>{0.5, "a smile", true}));
    EXPECT_EQ(bundle->Get<SceneObject>("market"), market) << "asked twice, it is the same";
    SceneObject* copy = Copy(*market);
    // Links inside the tree must lead to the copy's own objects, so the click arrives at the
    // copy's Second and not at the template's.
    copy->GetComponent<Stall>()->onClick();
    EXPECT_EQ(copy->Find("Second")->GetComponent<Stall>()->clicks, 1);
    EXPECT_EQ(copy->Find("Second")->GetComponent<Stall>()->ware, copy);
    EXPECT_TRUE(log.All().empty()) << log;
}

TEST_F(BundleTest, NamesMatchWithoutCaseAndTheWrongKindGivesNone) {
    Bundle* bundle =
        Load(Save("a", WriteBundle("a", {{"Text", "data", Bytes("1")}, {"TEXT", "data", Bytes("2")}}, {})));
    // Both names are equal without case; the one written first wins, though GetAll still gives
    // both.
    EXPECT_EQ(bundle->Get<DataAsset>("text")->Text(), "1");
    EXPECT_EQ(bundle->Get<SceneObject>("text"), nullptr);
    EXPECT_EQ(bundle->Get<DataAsset>("other"), nullptr);
    EXPECT_EQ(bundle->GetAll(ClassOf<DataAsset>()).size(), 2u);
    EXPECT_EQ(bundle->GetAll(ClassOf<DataAsset>())[0], bundle->Get<DataAsset>("text"));
}

TEST_F(BundleTest, LoadsInTheBackgroundAnswerOnceInALaterFrame) {
    std::string path = Save("a", WriteBundle("a", {{"t", "data", Bytes("1")}}, {}));
    Answer<Ref<Bundle>> answer = Bundle::LoadAsync(path);
    Answer<Ref<Bundle>> missing = Bundle::LoadAsync("nowhere");
    ThreadPool::Wait();
    // The work in the background is done, but the answer is held back until a frame comes.
    EXPECT_FALSE(answer.HasArrived());
    Frame::Step(0);
    ASSERT_TRUE(answer.HasArrived() && missing.HasArrived());
    bundles.push_back(answer.Get());
    EXPECT_FALSE(missing.Get());
    EXPECT_TRUE(Bundle::LoadAsync(path).HasArrived()) << "what is open completes at once";

    bundles[0]->Unload(true);
    // This load is overtaken by the one on the next line, which must complete it with the same
    // bundle.
    Answer<Ref<Bundle>> pending = Bundle::LoadAsync(path);
    Bundle* now = Load(path);
    ASSERT_TRUE(pending.HasArrived());
    EXPECT_EQ(pending.Get(), now) << "a load at once finishes the pending one";
    ThreadPool::Wait();
    Frame::Step(0);
    // The late result of the background load must not replace the bundle that is already open.
    EXPECT_EQ(Bundle::Load(path), now);
}

TEST_F(BundleTest, UnusedObjectsOfClosedBundlesGo) {
    std::string path = SaveMarket();
    Bundle* notes = Bundle::Find("notes");
    Bundle* market = Load(path);
    Ref<SceneObject> copy = Copy(*market->Get<SceneObject>("Market"));
    Ref<DataAsset> rules = notes->Get<DataAsset>("Rules");
    // false closes the bundle but leaves its objects alive; true, on the next line, takes the
    // market's template along, while the copy in the scene stays.
    notes->Unload(false);
    market->Unload(true);
    Frame::Step(0);
    Bundle::UnloadUnused();
    Frame::Step(0);
    ASSERT_TRUE(rules) << "the copy in the scene still refers to it";
    EXPECT_EQ(rules->Text(), "be kind");
    copy->Destroy();
    // The copy has to be really gone before unused objects are sought, or it would still count as
    // a user of the text.
    Frame::Step(0);
    Bundle::UnloadUnused();
    // The local Ref did not keep the text alive: it only watches, and becomes empty.
    EXPECT_FALSE(rules);
}

TEST_F(BundleTest, ScenesLoadByNameWhileTheirBundleIsOpen) {
    Ref<SceneObject> old = SceneObject::Make("old");
    std::string path = SaveMarket();
    // SaveMarket has written the file but not opened it, so the name is unknown; the load fails
    // and the old scene stays.
    Answer<bool> none = SceneLoader::Load("Town");
    Frame::Step(0);
    EXPECT_FALSE(none.Get());
    EXPECT_TRUE(old);
    Load(path);
    Answer<bool> town = SceneLoader::Load("Town");
    EXPECT_FALSE(town.HasArrived());
    Frame::Step(0);
    EXPECT_TRUE(town.Get());
    EXPECT_FALSE(old);
    EXPECT_EQ(SceneLoader::CurrentName(), "Town");
    // A scene's top object is only a holder whose children become the roots. Market has one child,
    // so there is one root.
    EXPECT_EQ(Scene::Roots().size(), 1u);
}

TEST_F(BundleTest, ObjectsOfASceneFindEachOther) {
    SceneObject* town = ReadTemplate(R"(return object "Town" {
        object "Fish" { Stall { next = ref "Bread" } },
        object "Bread" { Stall { ware = ref "Fish" } },
    })",
                                     "town.lua");
    std::vector<BundleReference> references;
    std::vector<uint8_t> bytes = WriteTemplate(*town, "town", references);
    town->Destroy();
    Load(Save("town", WriteBundle("town", {{"Town", "scene", bytes}}, references)));
    // The second round replaces the scene by itself: again two roots, not four, with links among
    // the new objects.
    for (int i = 0; i < 2; ++i) {
        Answer<bool> loaded = SceneLoader::Load("Town");
        Frame::Step(0);
        ASSERT_TRUE(loaded.Get()) << log;
        ASSERT_EQ(Scene::Roots().size(), 2u);
        SceneObject* fish = Scene::Roots()[0];
        SceneObject* bread = Scene::Roots()[1];
        EXPECT_EQ(fish->Name() + bread->Name(), "FishBread");
        EXPECT_TRUE(bread->IsActiveInTree());
        EXPECT_EQ(fish->GetComponent<Stall>()->next, bread->GetComponent<Stall>());
        EXPECT_EQ(bread->GetComponent<Stall>()->ware, fish);
    }
}

TEST_F(BundleTest, ADamagedBundleGivesOneLineAndNone) {
    std::string path = SaveMarket();
    std::ifstream stream(path, std::ios::binary);
    std::string whole{std::istreambuf_iterator<char>(stream), {}};
    // Cuts the file at every seventh length, from empty on. Each cut must give no bundle and
    // exactly one log line.
    for (size_t length = 0; length < whole.size(); length += 7) {
        log.Clear();
        Bundle* bundle = Load(Save("cut", Bytes(whole.substr(0, length))));
        EXPECT_FALSE(bundle);
        EXPECT_EQ(log.All().size(), 1u) << log;
    }
    for (size_t place = 0; place < whole.size(); ++place) {
        std::string damaged = whole;
        // Flips four bits of one byte at a time. Such a file may still load, so no result is
        // demanded, only that reading all of its objects ends well.
        damaged[place] = static_cast<char>(damaged[place] ^ 0x55);
        if (Bundle* bundle = Load(Save("damaged", Bytes(damaged)))) {
            bundle->GetAll(ClassOf<Object>());
            // An open bundle would be returned again for the same path, so it has to go before the
            // next damaged file is read.
            bundle->Unload(true);
        }
        Frame::Step(0);
    }
}

TEST_F(BundleTest, AnObjectThatNeedsItselfComesWithoutIt) {
    SceneObject* fish = SceneObject::MakeTemplate("Fish");
    std::vector<BundleReference> references;
    Bundle* first =
        Load(Save("a", WriteBundle("a", {{"Fish", "template", WriteTemplate(*fish, "a", references)}}, {})));
    // Fish now refers to the Fish of bundle "a". Written below into another file that also calls
    // itself "a", it refers to itself.
    fish->AddComponent<Stall>()->ware = first->Get<SceneObject>("Fish");
    std::vector<uint8_t> bytes = WriteTemplate(*fish, "a", references);
    fish->Destroy();
    // Frees the name "a" for the second file.
    first->Unload(true);

    Bundle* bundle = Load(Save("b", WriteBundle("a", {{"Fish", "template", bytes}}, references)));
    ASSERT_TRUE(bundle->Get<SceneObject>("Fish")) << log;
    // The circle is cut at the link: the object arrives, its ware stays empty and the log says
    // why.
    EXPECT_FALSE(bundle->Get<SceneObject>("Fish")->GetComponent<Stall>()->ware);
    EXPECT_TRUE(log.Has("needs itself")) << log;
}

} // namespace engine
