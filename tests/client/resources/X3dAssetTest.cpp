#include "client/resources/X3dAsset.h"

#include <gtest/gtest.h>

#include "client/resources/helpers/XPreloadManager.h"
#include "client/resources/Makers.h"
#include "engine/objects/Frame.h"
#include "engine/objects/Scene.h"

namespace client {

namespace {

class X3dAssetTest : public testing::Test {
protected:
    ~X3dAssetTest() override {
        Scene::Clear();
        Frame::Step(0);
    }

    static bool IsNear(const Vector3& a, const Vector3& b) { return glm::distance(a, b) < 1e-3f; }

    X3dAsset asset;
};

} // namespace

TEST_F(X3dAssetTest, WhatIsSetBeforeTheObjectArrivesIsAppliedThen) {
    SceneObject* parent = SceneObject::Make("parent");
    parent->SetPosition({5, 0, 0});
    parent->SetEuler({0, 90, 0});
    SceneObject* object = SceneObject::Make("object");
    SceneObject* part = SceneObject::Make("part", object);
    object->SetLocalPosition({9, 9, 9});

    asset.SetParent(parent);
    asset.SetPosition({1, 2, 3});
    asset.SetDirection({0, 30, 0});
    asset.SetLocalDirectionX({0, 77, 0}); // keeps nothing
    asset.SetScale({2, 2, 2});
    asset.SetVisible(false);
    asset.SetLayer(9);
    EXPECT_TRUE(IsNear(asset.LocalDirection(), {0, -60, 0}));
    asset.SelfObject = object;
    asset.Init3dObject();

    EXPECT_EQ(object->Parent(), parent);
    EXPECT_TRUE(IsNear(object->Position(), {1, 2, 3}));
    EXPECT_TRUE(IsNear(object->Euler(), {0, 30, 0}));
    EXPECT_EQ(object->LocalScale(), Vector3(2));
    EXPECT_FALSE(object->IsActive());
    EXPECT_EQ(part->Layer(), 9);
}

TEST_F(X3dAssetTest, WhileTheObjectIsThereItTellsHowItStands) {
    SceneObject* object = SceneObject::Make("object");
    asset.SelfObject = object;
    object->SetActive(false);
    object->SetPosition({4, 0, 0});
    EXPECT_FALSE(asset.Visible());
    EXPECT_EQ(asset.LocalPosition(), Vector3(4, 0, 0));
    SceneObject* parent = SceneObject::Make("parent");
    parent->SetPosition({1, 0, 0});
    object->SetParentKeepWorld(parent);
    EXPECT_TRUE(IsNear(asset.LocalPosition(), {3, 0, 0}));
    asset.SetLocalPosition({1, 1, 0});
    EXPECT_TRUE(IsNear(object->Position(), {2, 1, 0}));

    asset.Destroy();
    EXPECT_FALSE(asset.SelfObject);
    object->SetActive(true);
    EXPECT_FALSE(asset.Visible()) << "the last that was known";
}

TEST_F(X3dAssetTest, TheThreeCharactersArePreloadedOnce) {
    XPreloadManager& manager = XPreloadManager::SP();
    manager.PreLoad();
    EXPECT_TRUE(manager.Models().empty()) << "nobody can show models yet";

    static std::vector<std::pair<uint32_t, std::string>> asked;
    static std::vector<std::unique_ptr<X3dAsset>> models;
    SceneObject::Make("LogicApp");
    ask::model.AnswerWith([](uint32_t id, SceneObject* parent, X3dAsset::OnAssetLoadDone loadDone) {
        asked.emplace_back(id, parent->Name());
        X3dAsset* model = models.emplace_back(std::make_unique<X3dAsset>()).get();
        model->SelfObject = SceneObject::Make("model", parent);
        loadDone(model);
        return model;
    });
    manager.PreLoad();
    manager.PreLoad();
    ask::model.AnswerWith(nullptr);
    EXPECT_EQ(asked,
              (std::vector<std::pair<uint32_t, std::string>>{{101, "LogicApp"}, {201, "LogicApp"}, {301, "LogicApp"}}));
    for (const Ref<X3dAsset>& model : manager.Models())
        EXPECT_FALSE(model->SelfObject->IsActive());
    models.clear();
}

} // namespace client
