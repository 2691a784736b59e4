#include <gmock/gmock.h>

#include "client/core/pools/ObjectPool.h"
#include "client/core/pools/PoolManager.h"
#include "engine/objects/Frame.h"
#include "tests/support/LogNotes.h"

namespace client {

namespace {

using testing::ElementsAre;

class PoolTest : public testing::Test {
protected:
    ~PoolTest() override { Scene::Clear(); }

    PoolManager pools;
    LogNotes log;
};

TEST_F(PoolTest, MakesAPoolOfWhatIsPushed) {
    SceneObject* text = SceneObject::Make("text");
    pools.Push("fly", text);
    EXPECT_EQ(text->Parent()->Name(), "PoolManager");
    EXPECT_FALSE(text->IsActive());
    EXPECT_EQ(pools.Pop("fly"), text);
    SceneObject* copy = pools.Pop("fly");
    ASSERT_TRUE(copy);
    EXPECT_NE(copy, text);
    EXPECT_EQ(copy->Name(), "text");
    EXPECT_FALSE(copy->IsActive());
}

TEST_F(PoolTest, KeepsOneMoreThanItsSize) {
    for (int i = 0; i < 22; ++i)
        pools.Push("fly", SceneObject::Make());
    EXPECT_EQ(pools.GetPool("fly")->Count(), 21);
    pools.CreatePool("all", 0, 0, SceneObject::Make(), nullptr);
    for (int i = 0; i < 50; ++i)
        pools.Push("all", SceneObject::Make());
    EXPECT_EQ(pools.GetPool("all")->Count(), 50);
}

TEST_F(PoolTest, SkipsWhatWasDestroyedElsewhere) {
    int resets = 0;
    pools.CreatePool("fly", 5, 3, SceneObject::Make("fly"), [&resets](SceneObject&) { ++resets; });
    SceneObject* first = pools.Pop("fly");
    SceneObject* second = pools.Pop("fly");
    pools.Push("fly", first);
    pools.Push("fly", second);
    second->Destroy();
    Frame::Step(0);
    EXPECT_EQ(pools.Pop("fly"), first);
    EXPECT_EQ(resets, 3);

    XObjectPool models(-1);
    SceneObject* model = SceneObject::Make("model");
    SceneObject* gone = SceneObject::Make("gone");
    EXPECT_TRUE(models.Push(model));
    EXPECT_TRUE(models.Push(gone));
    gone->Destroy();
    EXPECT_EQ(models.Pop(), model);
    EXPECT_EQ(models.Pop(), nullptr);
    models.maxCount = 0;
    EXPECT_FALSE(models.Push(model));
    models.maxCount = 1;
    EXPECT_TRUE(models.Push(model));
    EXPECT_FALSE(models.Push(SceneObject::Make()));
}

TEST_F(PoolTest, TellsWhatIsWrong) {
    SceneObject* item = SceneObject::Make();
    EXPECT_TRUE(pools.CreatePool("fly", item));
    EXPECT_FALSE(pools.CreatePool("fly", item));
    EXPECT_TRUE(item->IsDestroyed());
    pools.Clear("fly");
    EXPECT_EQ(pools.Pop("fly"), nullptr);
    pools.Clear("fly");
    EXPECT_THAT(log.All(),
                ElementsAre("has same key to pool manager :fly", "has no pool named:fly", "has no pool named:fly"));
}

TEST(ObjectPool, GivesBackTheLastOneCleaned) {
    ObjectPool<std::string> pool;
    EXPECT_EQ(pool.GetObject(), nullptr);
    pool.Init(
        1, [] { return std::make_shared<std::string>("new"); }, [](std::string& text) { text = "clean"; });
    std::shared_ptr<std::string> text = pool.GetObject();
    *text = "used";
    pool.Store(text);
    EXPECT_EQ(pool.GetObject(), text);
    EXPECT_EQ(*text, "clean");
    EXPECT_EQ(*pool.GetObject(), "new");
}

TEST(ClassPool, BeginsWithOneAndEndsWithClear) {
    ClassPool<int> pool(10, 0);
    EXPECT_EQ(pool.Count(), 1);
    EXPECT_EQ(ClassPool<int>(3, 10).Count(), 3);
    pool.Clear();
    pool.Push(std::make_shared<int>());
    EXPECT_EQ(pool.Pop(), nullptr);
    EXPECT_FALSE(pool.Valid());
}

} // namespace

} // namespace client
