#include "client/resources/ResourceManager.h"

#include <set>

#include <gtest/gtest.h>

#include "client/core/time/TimerManager.h"
#include "client/resources/AssetLoader.h"
#include "client/resources/AssetNodeManager.h"
#include "client/resources/helpers/AssetBundleDestroyer.h"
#include "client/resources/manifest/AssetManifest.h"
#include "client/resources/MaterialAssetMannger.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/base/ThreadPool.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/bundles/TemplateCodec.h"
#include "engine/files/Files.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Random.h"
#include "engine/objects/Scene.h"
#include "tests/support/LogNotes.h"
#include "tests/support/Steps.h"
#include "tests/support/TemporaryFolders.h"

namespace client {

namespace {

// A made-up package: windows a and b need the atlas "icons", which needs "common".
class ResourceManagerTest : public testing::Test {
protected:
    ResourceManagerTest() {
        MobileUtil::SetDataPath({}); // the folders are new for each test
        AssetNodeManager::Init();
    }
    ~ResourceManagerTest() override {
        Scene::Clear();
        for (int i = 0; i < 20; ++i)
            Step(1);
        for (const auto& data : AssetLoader::All()) {
            if (data->Bundle)
                data->Bundle->Unload(true);
            data->Bundle = nullptr;
            data->Loading = AssetLoadingState::ALT_None;
        }
        Frame::Step(0);
        MobileUtil::SetDataPath({});
        MobileUtil::MyName.clear();
    }

    // Names are made unique, since the table of all bundles lives as long as the process.
    std::string Name(const std::string& name) const {
        std::string unique = testing::UnitTest::GetInstance()->current_test_info()->name();
        for (char& c : unique)
            c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
        return unique + "/" + name;
    }

    void Add(const std::string& name, std::vector<std::string> needs = {}, const char* kind = "template",
             bool writeFile = true) {
        SceneObject* root = SceneObject::MakeTemplate(name);
        std::vector<BundleReference> references;
        std::vector<uint8_t> bytes = WriteTemplate(*root, name, references);
        root->Destroy();
        std::string file = Name(name) + ".asset";
        if (writeFile)
            Files::Write(Folders::Assets() + "/" + file, WriteBundle(Name(name), {{name, kind, bytes}}, {}));
        ManifestEntry entry{Name("type"), file, name, 1, "aa", {}};
        for (const std::string& need : needs)
            entry.needs.push_back(Name(need) + ".asset");
        entries.push_back(std::move(entry));
    }
    void Finish() { ASSERT_TRUE(AssetLoader::LoadXmlByte(WriteManifest(entries))); }
    void AddWindows() {
        Add("common");
        Add("icons", {"common"});
        Add("a", {"icons"});
        Add("b", {"icons"});
        Finish();
    }

    void Step(double seconds = 0) {
        ThreadPool::Wait();
        Frame::Step(seconds);
        TimerManager::SP().Update(static_cast<float>(seconds));
        ResourceManager::Update();
    }
    AssetData& Data(const std::string& name) { return *ResourceManager::FindAssetData(Name(name)); }
    std::string Open() {
        std::string open;
        for (const ManifestEntry& entry : entries) {
            if (AssetLoader::FindAssetData(entry.fileName)->Bundle)
                open += entry.objName + " ";
        }
        return open;
    }
    SceneObject* Load(const std::string& name) {
        SceneObject* loaded = nullptr;
        EXPECT_TRUE(ResourceManager::LoadTemplateAsync(
            Name(name), [&](SceneObject* object) { loaded = object; }, AssetLoadType::ALT_REF));
        for (int i = 0; i < 10 && !loaded; ++i)
            Step();
        return loaded;
    }

    engine::TemporaryFolders folders;
    std::vector<ManifestEntry> entries;
    LogNotes log{LogNotes::Quiet};
};

} // namespace

TEST_F(ResourceManagerTest, WhatABundleNeedsOpensFirstAndOnce) {
    AddWindows();
    std::vector<std::string> arrived;
    auto ask = [&](const std::string& name) {
        return ResourceManager::LoadTemplateAsync(
            Name(name), [&](SceneObject* object) { arrived.push_back(object ? object->Name() : "none"); },
            AssetLoadType::ALT_REF);
    };
    EXPECT_TRUE(ask("a"));
    EXPECT_TRUE(ask("a"));
    EXPECT_TRUE(ask("b"));
    EXPECT_TRUE(arrived.empty());
    for (int i = 0; i < 10; ++i)
        Step();
    EXPECT_EQ(arrived, (std::vector<std::string>{"a", "a", "b"})) << log;
    EXPECT_EQ(Open(), "common icons a b ");
    EXPECT_TRUE(ask("a"));
    EXPECT_EQ(arrived.size(), 4u) << "what is loaded is answered inside the call";
    EXPECT_EQ(ResourceManager::GetAssetObject(Name("a")),
              ResourceManager::LoadTemplate(Name("a"), AssetLoadType::ALT_REF));
}

TEST_F(ResourceManagerTest, ALoadAtOnceFinishesOneThatIsUnderWay) {
    AddWindows();
    int answers = 0;
    SceneObject* later = nullptr;
    ResourceManager::LoadTemplateAsync(
        Name("a"),
        [&](SceneObject* object) {
            later = object;
            ++answers;
        },
        AssetLoadType::ALT_REF);
    Step();
    SceneObject* now = ResourceManager::LoadTemplate(Name("a"), AssetLoadType::ALT_REF);
    ASSERT_TRUE(now) << log;
    for (int i = 0; i < 10; ++i)
        Step();
    EXPECT_EQ(later, now);
    EXPECT_EQ(answers, 1);
}

TEST_F(ResourceManagerTest, WhatIsLoadedIsAnsweredWithinTheCall) {
    AddWindows();
    std::vector<SceneObject*> answers;
    auto ask = [&] {
        ResourceManager::LoadTemplateAsync(
            Name("a"), [&](SceneObject* object) { answers.push_back(object); }, AssetLoadType::ALT_REF);
    };
    ask();
    SceneObject* now = ResourceManager::LoadTemplate(Name("a"), AssetLoadType::ALT_REF);
    ask();
    EXPECT_EQ(answers, std::vector<SceneObject*>{now}) << "though the first request still waits";
    for (int i = 0; i < 10; ++i)
        Step();
    EXPECT_EQ(answers, (std::vector<SceneObject*>{now, now}));
}

TEST_F(ResourceManagerTest, TheFirstToGetAnObjectMayReleaseIt) {
    AddWindows();
    std::vector<bool> answers;
    for (int i = 0; i < 2; ++i) {
        ResourceManager::LoadTemplateAsync(
            Name("a"),
            [&](SceneObject* object) {
                answers.push_back(object && object->Name() == "a");
                ResourceManager::OnDestroyObject(Name("a"));
            },
            AssetLoadType::ALT_REF);
    }
    for (int i = 0; i < 10; ++i)
        Step();
    EXPECT_EQ(answers, (std::vector<bool>{true, false}));
}

TEST_F(ResourceManagerTest, AReleaseWaitsForWhoeverNeedsTheBundle) {
    AddWindows();
    ASSERT_TRUE(Load("icons"));
    SceneObject* window = nullptr;
    ResourceManager::LoadTemplateAsync(
        Name("a"), [&](SceneObject* object) { window = object; }, AssetLoadType::ALT_REF);
    ResourceManager::OnDestroyObject(Name("icons"));
    EXPECT_EQ(Open(), "common icons ") << "a bundle that is still loading needs it";
    for (int i = 0; i < 10; ++i)
        Step(1);
    EXPECT_TRUE(window);
    EXPECT_EQ(Open(), "common icons a ");
    ResourceManager::OnDestroyObject(Name("a"));
    for (int i = 0; i < 3; ++i)
        Step(1);
    EXPECT_EQ(Open(), "common ") << "the release is made up for";
}

TEST_F(ResourceManagerTest, ADamagedManifestGivesWayToThePackagedOne) {
    Add("a");
    std::vector<uint8_t> whole = WriteManifest(entries);
    Files::Write(Folders::Assets() + "/" + manifestName, whole);
    Files::Write(MobileUtil::DataPath() + manifestName, std::span(whole).first(whole.size() - 1));
    EXPECT_TRUE(AssetLoader().LoadConfig());
    EXPECT_TRUE(Load("a")) << log;
}

TEST_F(ResourceManagerTest, CopiesKeepABundleOpen) {
    AddWindows();
    SceneObject* window = Load("a");
    ASSERT_TRUE(window) << log;
    window->SetActive(false);
    SceneObject* first = ResourceManager::CloneTemplate(window);
    SceneObject* second = ResourceManager::CloneTemplate(window);
    EXPECT_FALSE(first->IsActive());
    EXPECT_EQ(Data("a").AssetNode.refCount, 2);
    EXPECT_EQ(Data("common").AssetNode.refCount, 2);
    first->Destroy();
    for (int i = 0; i < 5; ++i)
        Step(1);
    ResourceManager::OnDestroyObject(Name("a"));
    EXPECT_EQ(Open(), "common icons a ");
    second->Destroy();
    Step();
    // One bundle a second, those that others need last.
    std::vector<std::string> open;
    for (int i = 0; i < 4; ++i) {
        open.push_back(Open());
        Step(1);
    }
    EXPECT_EQ(open, (std::vector<std::string>{"common icons a ", "common icons ", "common ", ""}));
    EXPECT_TRUE(Load("a")) << "it can be loaded again";
}

TEST_F(ResourceManagerTest, AskedForAgainBeforeItsTurnItStays) {
    AddWindows();
    ResourceManager::CloneTemplate(Load("a"))->Destroy();
    Step();
    EXPECT_EQ(AssetNodeManager::Waiting().size(), 3u);
    Load("a");
    EXPECT_TRUE(AssetNodeManager::Waiting().empty());
    for (int i = 0; i < 4; ++i)
        Step(1);
    EXPECT_EQ(Open(), "common icons a ");
}

TEST_F(ResourceManagerTest, AFailureAnswersNoneOnceAndCanBeTriedAgain) {
    Add("a", {}, "template", false);
    Finish();
    std::vector<SceneObject*> answers;
    auto ask = [&] {
        return ResourceManager::LoadTemplateAsync(
            Name("a"), [&](SceneObject* object) { answers.push_back(object); }, AssetLoadType::ALT_NONE);
    };
    EXPECT_TRUE(ask());
    for (int i = 0; i < 5; ++i)
        Step();
    EXPECT_EQ(answers, std::vector<SceneObject*>{nullptr});
    EXPECT_EQ(ResourceManager::LoadTemplate(Name("a"), AssetLoadType::ALT_NONE), nullptr);
    entries.clear();
    Add("a");
    EXPECT_TRUE(ask());
    for (int i = 0; i < 5; ++i)
        Step();
    ASSERT_EQ(answers.size(), 2u);
    EXPECT_TRUE(answers[1]);
    EXPECT_FALSE(ResourceManager::LoadTemplateAsync(
        "nowhere", [&](SceneObject* object) { answers.push_back(object); }, AssetLoadType::ALT_NONE));
    EXPECT_EQ(answers.size(), 2u);
}

TEST_F(ResourceManagerTest, TheDataFolderWinsOverThePackage) {
    AddWindows();
    MobileUtil::MyName = "own";
    std::string file = Name("a") + ".asset";
    std::string packaged = Folders::Assets() + "/" + file;
    EXPECT_EQ(Data("a").GetAssetPath(), packaged);
    Files::Copy(packaged, Folders::Assets() + "/own/" + file);
    EXPECT_EQ(Data("a").GetAssetPath(), Folders::Assets() + "/own/" + file);
    Files::Copy(packaged, MobileUtil::DataPath() + file);
    Load("a");
    EXPECT_EQ(Data("a").Bundle->Path(), MobileUtil::DataPath() + file);
}

TEST_F(ResourceManagerTest, AnErrorInOneCallbackKeepsNothingFromTheOthers) {
    AddWindows();
    int answers = 0;
    for (const char* name : {"a", "a", "b"}) {
        ResourceManager::LoadTemplateAsync(
            Name(name),
            [&](SceneObject*) {
                if (++answers == 1)
                    throw std::runtime_error("not now");
            },
            AssetLoadType::ALT_REF);
        ResourceManager::LoadSceneAsync(
            Name(name), [&](std::string) { throw std::runtime_error("never"); }, AssetLoadType::ALT_REF);
    }
    for (int i = 0; i < 10; ++i)
        Step();
    EXPECT_EQ(answers, 3);
}

TEST_F(ResourceManagerTest, BundlesOpenByWebRequestsToo) {
    AddWindows();
    Add("gone", {}, "template", false);
    Finish();
    std::vector<bool> answers;
    auto ask = [&](const std::string& name) {
        return AssetLoader::WebAssetBundle(
            Name(name) + ".asset", [&](bool isOpen) { answers.push_back(isOpen); }, AssetLoadType::ALT_NONE);
    };
    EXPECT_TRUE(ask("a"));
    EXPECT_TRUE(ask("gone"));
    StepUntil([&] { return answers.size() == 2; }, [this] { Step(); });
    EXPECT_EQ(std::count(answers.begin(), answers.end(), true), 1) << log;
    EXPECT_EQ(Open(), "common icons a ");
    EXPECT_TRUE(ResourceManager::LoadTemplate(Name("a"), AssetLoadType::ALT_NONE));
}

TEST_F(ResourceManagerTest, TakenObjectsAndWholeBundlesCanBeGivenUp) {
    AddWindows();
    Ref<SceneObject> taken = Load("a");
    Data("a").OnUnloadAsset();
    Step();
    EXPECT_FALSE(taken);
    EXPECT_TRUE(Load("a")) << "the bundle is still open";
    AssetBundleDestroyer::Add(Data("a").Bundle.Get());
    AssetBundleDestroyer::DoDestroy();
    EXPECT_EQ(Open(), "common icons ");
}

TEST_F(ResourceManagerTest, SharedMaterialsAreThereOnceTheyAreLoaded) {
    for (const char* kind : {"material", "data"}) {
        std::string name = std::string("material/material_") + (kind[0] == 'm' ? "4011" : "4012");
        std::string text = "shader Unlit/Texture\n";
        std::vector<uint8_t> bytes = WriteBundle(name, {{"main", kind, {text.begin(), text.end()}}}, {});
        Files::Write(Folders::Assets() + "/" + name + ".asset", bytes);
        entries.push_back({"material", name + ".asset", "main", 1, "aa", {}});
    }
    Finish();
    EXPECT_EQ(MaterialAssetMannger::GetMaterialAsset(4011), nullptr);
    MaterialAssetMannger::LoadMaterialAsset(4011);
    MaterialAssetMannger::LoadMaterialAsset(4012);
    for (int i = 0; i < 5; ++i)
        Step();
    Material* material = MaterialAssetMannger::GetMaterialAsset(MaterialAssetMannger::Motion_Blur_Effect);
    EXPECT_TRUE(material) << log;
    EXPECT_EQ(MaterialAssetMannger::GetMaterialAsset(4011), material);
    EXPECT_TRUE(ResourceManager::GetAssetObject("material/material_4012"));
    EXPECT_EQ(MaterialAssetMannger::GetMaterialAsset(4012), nullptr) << "this bundle holds no material";
}

TEST_F(ResourceManagerTest, ScenesAndWholeTypesAnswerAlways) {
    Add("town", {}, "scene");
    Add("gone", {}, "template", false);
    Finish();
    std::string scene;
    EXPECT_TRUE(ResourceManager::LoadSceneAsync(
        Name("town"), [&](std::string name) { scene = name; }, AssetLoadType::ALT_NONE));
    for (int i = 0; i < 5; ++i)
        Step();
    EXPECT_EQ(scene, "town");
    Answer<bool> loaded = SceneLoader::Load(scene);
    Step();
    EXPECT_TRUE(loaded.Get());
    std::vector<size_t> counts;
    ResourceManager::LoadObjectsType(Name("type"),
                                     [&](std::vector<Object*> objects) { counts.push_back(objects.size()); });
    ResourceManager::LoadObjectsType("no such type",
                                     [&](std::vector<Object*> objects) { counts.push_back(objects.size()); });
    for (int i = 0; i < 5; ++i)
        Step();
    EXPECT_EQ(counts, (std::vector<size_t>{0, 1}));
}

TEST_F(ResourceManagerTest, LoadsCopiesAndDestructionsInAnyOrderLeaveNothingOpen) {
    AddWindows();
    engine::Random::Seed(7);
    std::vector<Ref<SceneObject>> copies;
    for (int i = 0; i < 1000; ++i) {
        std::string name = engine::Random::Range(0, 2) ? "a" : "b";
        switch (engine::Random::Range(0, 4)) {
        case 0:
            ResourceManager::LoadTemplateAsync(
                Name(name), [&](SceneObject* object) { copies.push_back(ResourceManager::CloneTemplate(object)); },
                AssetLoadType::ALT_REF);
            break;
        case 1:
            if (!copies.empty()) {
                if (copies.back())
                    copies.back()->Destroy();
                copies.pop_back();
            }
            break;
        case 2:
            Step(0.5);
            break;
        default:
            if (engine::Random::Range(0, 10) == 0)
                Scene::Clear();
        }
    }
    for (int i = 0; i < 5; ++i)
        Step();
    Scene::Clear();
    for (int i = 0; i < 10; ++i)
        Step(1);
    EXPECT_EQ(Open(), "") << log;
    EXPECT_TRUE(log.Errors().empty()) << log;
}

} // namespace client
