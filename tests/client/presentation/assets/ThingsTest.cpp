// Item models, pieces of scenery and sounds.
#include "client/core/ask/Places.h"
#include "client/presentation/assets/X3dAudio.h"
#include "client/presentation/assets/X3dItemModel.h"
#include "client/presentation/assets/X3dSceneModel.h"
#include "client/resources/manifest/AssetManifest.h"
#include "engine/files/Files.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "tests/client/presentation/Figures.h"

namespace client {

namespace {

constexpr uint32_t stone = 61001, tree = 61002;

class ThingsTest : public FiguresTest {
protected:
    ThingsTest() {
        // The scene of the moment is 5, the same as in the record below. A test that wants scenery
        // from elsewhere changes the record, not this answer.
        ask::loadedSceneId.AnswerWith([] { return 5; });
        // Two things of the scenery, as things by themselves.
        std::vector<ManifestEntry> entries;
        // Each piece of scenery is copied to where item files are looked for: 61001 becomes
        // item/item_61001.asset, while the asset inside keeps the name scenemodel_61001.
        for (uint32_t id : {stone, tree}) {
            std::string scenery = "scenemodel_" + std::to_string(id);
            std::string item = "item/item_" + std::to_string(id) + ".asset";
            auto bytes = Files::Read(Folders::Assets() + "/scenemodel/" + scenery + ".asset");
            // If reading fails, the && stops before the empty result is dereferenced, and the
            // expectation reports it.
            EXPECT_TRUE(bytes && Files::Write(MobileUtil::DataPath() + item, *bytes));
            entries.push_back({"item", item, scenery, 1, "", {}});
        }
        EXPECT_TRUE(AssetLoader::LoadXmlByte(WriteManifest(entries)));
    }

    // With a cacheCount of 0 the instance is destroyed after use; with 1 it can wait for the next
    // model of its number. If loading takes too long, the test fails but still gets the unfinished
    // item back.
    static Ref<X3dItemModel> LoadItem(uint32_t id, int cacheCount = 0) {
        Ref<X3dItemModel> item = new X3dItemModel("thing", id, cacheCount);
        EXPECT_TRUE(StepUntil([&] { return item->LoadDone; }));
        return item;
    }

    // GoogleTest makes a new fixture for each test, so a test may change this record without
    // affecting the next one.
    MapObject record{.position = {3, 0, 4}, .rotate = {0, 90, 0}, .scale = Vector3(2), .modelID = stone, .sceneID = 5};
};

} // namespace

TEST_F(ThingsTest, AnItemModelKeepsItsPlaceWhenItsNumberChanges) {
    SceneObject* shelf = SceneObject::Make("shelf");
    int calls = 0;
    // A call counts only if it brings an asset that is already loaded, so one that comes too early
    // would be missing from the sum.
    auto loadDone = [&](X3dAsset* asset) { calls += asset && asset->LoadDone; };
    Ref<X3dItemModel> item = new X3dItemModel("thing", stone, shelf, loadDone, 0);
    item->SetPosition({1, 2, 3});
    // The same number is asked for again while it is still on its way. This must neither start a
    // second load nor lead to a second call.
    item->RefreshDynObject(stone, loadDone);
    ASSERT_TRUE(StepUntil([&] { return item->LoadDone; }));
    Ref<SceneObject> first = item->SelfObject;
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(first->Parent(), shelf);
    shelf->SetPosition({10, 0, 0}); // takes it along

    // Here, too, two requests for one number add a single call, which makes 2 in all.
    item->RefreshDynObject(tree, loadDone);
    item->RefreshDynObject(tree, loadDone);
    ASSERT_TRUE(StepUntil([&] { return item->LoadDone; }));
    // The replaced object goes at the end of a frame, so one has to pass before it can be missed.
    Frame::Step(0);
    EXPECT_EQ(calls, 2);
    EXPECT_FALSE(first) << "no pool wants it";
    EXPECT_EQ(shelf->ChildCount(), 1);
    EXPECT_EQ(item->Parent(), shelf);
    // The item stood at {1, 2, 3} on a shelf that has moved by 10 along x. The new model takes
    // over the place on the shelf, hence {11, 2, 3}.
    EXPECT_TRUE(IsNear(item->Position(), {11, 2, 3}));
    EXPECT_EQ(item->ID(), tree);
}

TEST_F(ThingsTest, AUsedItemModelWaitsAsAuthored) {
    Ref<X3dItemModel> item = LoadItem(stone, 1);
    Ref<SceneObject> instance = item->SelfObject;
    // Turning and scaling leave traces on the instance that the pool has to remove before somebody
    // else gets it.
    item->SetModelDirection({0, 45, 0});
    item->ChangScale(3);
    EXPECT_TRUE(IsNear(instance->LocalEuler(), {0, 45, 0}));
    item->DestroyObject(false);
    Frame::Step(0);
    // A Ref does not keep its object alive: once the handle is freed, it tests as false.
    EXPECT_FALSE(item);
    item = LoadItem(stone, 1);
    EXPECT_EQ(item->SelfObject, instance);
    EXPECT_EQ(instance->LocalScale(), Vector3(1));
    EXPECT_TRUE(IsNear(instance->LocalEuler(), Vector3(0)));
    item->DestroyObject(false);
    // The item waits in the pool again by now, and clearing the scene must destroy what waits
    // there.
    ResourceManager::SceneClear();
    Frame::Step(0);
    EXPECT_FALSE(instance);
}

TEST_F(ThingsTest, SceneryIsPlacedAndLitAsItsRecordTells) {
    Owned<Texture> map = Texture::Make(Picture(1, 1));
    Drawing::SetLightMaps({map.get(), map.get()});
    // Only the indices 0 and 1 exist, so the second entry points past the end of the list. The
    // first one must reach its renderer all the same.
    record.lightMaps = {{.lightmapIndex = 1, .lightmapOff = {1, 2, 3, 4}},
                        {.lightmapIndex = 7, .lightmapOff = {5, 6, 7, 8}}};
    SceneObject* places = SceneObject::Make("places");
    int calls = 0;
    Ref<X3dSceneModel> piece = new X3dSceneModel(
        record, places, [&](SceneryPiece* done) { calls += done != nullptr; }, 1);
    // The callback is awaited instead of LoadDone, because a piece may be loaded before it has
    // told so.
    ASSERT_TRUE(StepUntil([&] { return calls == 1; }));
    EXPECT_EQ(piece->Parent(), places);
    EXPECT_TRUE(IsNear(piece->Position(), {3, 0, 4}));
    EXPECT_TRUE(IsNear(piece->Direction(), {0, 90, 0}));
    EXPECT_TRUE(IsNear(piece->Scale(), Vector3(2)));
    auto* renderer = piece->SelfObject->GetComponentBelow<MeshRenderer>(true);
    EXPECT_EQ(renderer->lightMap, 1);
    EXPECT_EQ(renderer->lightMapPlace, Vector4(1, 2, 3, 4));

    // The next one of that number knows nothing of this light.
    Ref<SceneObject> instance = piece->SelfObject;
    piece->DestroyObject(true);
    // The same instance is wanted again, now without any entry for light. Its renderer must fall
    // back to -1 instead of keeping map 1.
    record.lightMaps.clear();
    piece = new X3dSceneModel(record, places, nullptr, 1);
    ASSERT_TRUE(StepUntil([&] { return piece->LoadDone; }));
    EXPECT_EQ(piece->SelfObject, instance);
    // The renderer was looked up on the first piece. The pointer is still good because the pool
    // gave the same instance back.
    EXPECT_EQ(renderer->lightMap, -1);
    // The drawing was given plain pointers to the local texture, so the list is emptied before
    // that texture goes.
    Drawing::SetLightMaps({});
}

TEST_F(ThingsTest, SceneryOfAnotherSceneOrOneThatEndsEarlyIsNotShown) {
    SceneObject* places = SceneObject::Make("places");
    std::string heard;
    auto loadDone = [&](SceneryPiece* piece) { heard += piece ? "piece " : "none "; };
    record.sceneID = 6;
    Ref<X3dSceneModel> elsewhere = new X3dSceneModel(record, places, loadDone, 0);
    // Scenery of scene 6 ends by itself while 5 is shown, and does so without calling back, not
    // even with null.
    ASSERT_TRUE(StepUntil([&] { return !elsewhere; }));
    EXPECT_EQ(heard, "");

    record.sceneID = 5;
    // This piece brings the asset into memory, so that the next one can stand within its
    // constructor.
    Ref<X3dSceneModel> loaded = new X3dSceneModel(record, places, nullptr, 0);
    ASSERT_TRUE(StepUntil([&] { return loaded->LoadDone; }));
    Ref<X3dSceneModel> early = new X3dSceneModel(record, places, loadDone, 0); // in memory: stands at once
    ASSERT_TRUE(early->LoadDone);
    // The piece stands already but has not told anybody. Ended at this point, it still owes its
    // one answer, which is null.
    early->DestroyObject(true);
    Frame::Step(0);
    EXPECT_EQ(heard, "none ");
    // The one child belongs to the piece called loaded. Neither of the other two has left an
    // object behind.
    EXPECT_EQ(places->ChildCount(), 1);

    world.Expect("scenemodel_4711");
    record.modelID = 4711; // there is none
    Ref<X3dSceneModel> missing = new X3dSceneModel(record, places, nullptr, 0);
    // A number that nobody knows ends the handle within its constructor, so no frame has to pass
    // first.
    EXPECT_TRUE(missing->HasEnded());
}

TEST_F(ThingsTest, ASoundAskedForTwiceOnItsWayAnswersOnce) {
    int calls = 0;
    X3dAudio audio(101, [&](X3dAsset*) { ++calls; });
    // Turning to 102 and back to 101 passes no callback, yet the one from the constructor stays in
    // force.
    audio.RefreshDynObject(102, nullptr);
    audio.RefreshDynObject(101, nullptr);
    ASSERT_TRUE(StepUntil([&] { return audio.audioClip(); }));
    // The clip is there, but other loads may still be running. They get time to finish, so that a
    // second answer would be counted.
    ThreadPool::Wait();
    StepFor(0.5);
    EXPECT_EQ(calls, 1);
    audio.SelfObject->Destroy();
}

TEST_F(ThingsTest, WhoLetsGoOfASoundLeavesItToOthers) {
    X3dAudio music(101), effect(101);
    ASSERT_TRUE(StepUntil([&] { return music.audioClip() && effect.audioClip(); }));
    // Both handles share one clip. This Ref only watches it: the clip must outlast the first
    // handle and go with the second.
    Ref<SoundClip> clip = effect.audioClip();
    music.DestroyObject(true);
    Frame::Step(0);
    EXPECT_TRUE(effect.audioClip());
    effect.DestroyObject(true);
    Frame::Step(0);
    EXPECT_FALSE(clip);
    music.SelfObject->Destroy();
    effect.SelfObject->Destroy();
}

TEST_F(ThingsTest, ASoundHasItsObjectAtOnceAndTellsWhenItIsMissing) {
    int calls = 0;
    // Success adds 1 and failure 100, so the sum tells both apart: 101 means one of each.
    X3dAudio audio(101, [&](X3dAsset* asset) { calls += asset ? 1 : 100; });
    ASSERT_TRUE(audio.SelfObject);
    EXPECT_EQ(audio.SelfObject->Name(), "Audio_101");
    ASSERT_TRUE(StepUntil([&] { return audio.audioClip(); }));
    Ref<SceneObject> holder = audio.SelfObject;
    // The number is loaded already, so object and clip stay and the callback is not called again.
    audio.RefreshDynObject(101, nullptr);
    EXPECT_EQ(audio.SelfObject, holder);
    EXPECT_TRUE(audio.audioClip());
    EXPECT_EQ(calls, 1);

    world.Expect("audio_4711");
    audio.RefreshDynObject(4711, nullptr);
    // The new name is there at once, long before it is known that the sound is missing.
    EXPECT_EQ(audio.SelfObject->Name(), "Audio_4711");
    ASSERT_TRUE(StepUntil([&] { return calls > 1; }));
    EXPECT_EQ(calls, 101);
    EXPECT_FALSE(audio.LoadDone);
    EXPECT_FALSE(audio.audioClip());
    audio.SelfObject->Destroy();
}

} // namespace client
