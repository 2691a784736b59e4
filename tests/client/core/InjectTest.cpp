#include <gmock/gmock.h>

#include "client/core/helpers/DisposeObject.h"
#include "client/core/helpers/EventCache.h"
#include "client/core/helpers/InjectBase.h"
#include "engine/objects/Scene.h"
#include "engine/widgets/text/Label.h"
#include "tests/support/LogNotes.h"

namespace client {

namespace {

using testing::ElementsAre;

class BagView : public InjectBase {
    DESCRIBED(BagView, InjectBase)

public:
    Ref<SceneObject> panel;
    Ref<Label> countLab;
    Ref<SceneObject> missing;
    static inline Ref<SceneObject> shared;
};

DESCRIBE(BagView) {
    CHILD(panel);
    CHILD(countLab);
    CHILD(missing);
    CHILD(shared);
}

TEST(InjectBase, FillsMarkedFieldsFromTheTree) {
    SceneObject* root = SceneObject::MakeTemplate("BagUI");
    SceneObject* panel = SceneObject::Make("panel", root);
    SceneObject* item = SceneObject::Make("item", panel);
    item->SetActive(false);
    SceneObject* count = SceneObject::Make("countLab", item);
    auto* label = count->AddComponent<Label>();
    SceneObject* shared = SceneObject::Make("shared", item);

    LogNotes log;
    BagView view;
    view.missing = root;
    view.OnCreate(*root);
    EXPECT_EQ(view.panel.Get(), panel);
    EXPECT_EQ(view.countLab.Get(), label);
    EXPECT_EQ(view.missing.Get(), root) << "a missing child leaves its field alone";
    BagView::shared = nullptr;
    InjectHandle::AutoInject(*root, ClassOf<BagView>());
    EXPECT_EQ(BagView::shared.Get(), shared);
    EXPECT_EQ(log.Errors().size(), 0u);
    root->Destroy();
    Scene::Clear();
}

TEST(EventCache, KeepsEventsUntilItsOwnerIsReady) {
    std::string heard;
    bool isReady = false;
    EventCache cache;
    auto note = [&heard](int, Arguments args) { heard += args[0].ToText() + " "; };
    cache.RegEventAgent_CheckCreated(EEvent::Bag_Update, note);
    cache.RegEventAgent_CheckCreated(EEvent::Bag_Update, note);
    XEventManager::SP().SendEvent(EEvent::Bag_Update, 1);
    cache.FireEvent();
    EXPECT_EQ(heard, "") << "without a check nothing is delivered";

    cache.SetBoolDelegate([&isReady] { return isReady; });
    XEventManager::SP().SendEvent(EEvent::Bag_Update, 2);
    XEventManager::SP().SendEvent(EEvent::Bag_Update, 3);
    isReady = true;
    cache.FireEvent();
    XEventManager::SP().SendEvent(EEvent::Bag_Update, 4);
    EXPECT_EQ(heard, "2 2 3 3 4 4 ");
    XEventManager::SP().ClearAllHandler();
}

class Holder : public DisposeObject {
public:
    explicit Holder(std::vector<bool>& frees) : m_frees(frees) {}

protected:
    void OnFree(bool isManual) override {
        m_frees.push_back(isManual);
        Dispose();
    }

private:
    std::vector<bool>& m_frees;
};

TEST(DisposeObject, FreesOnce) {
    std::vector<bool> frees;
    {
        auto told = DisposeObject::Make<Holder>(frees);
        told->Dispose();
        told->Dispose();
        auto forgotten = DisposeObject::Make<Holder>(frees);
    }
    EXPECT_THAT(frees, ElementsAre(true, false));
}

} // namespace

} // namespace client
