#include "client/core/Singleton.h"

#include <gmock/gmock.h>

#include "engine/objects/Frame.h"
#include "tests/support/LogNotes.h"

namespace client {

namespace {

using testing::ElementsAre;

class Manager : public XSingleton<Manager> {
    DESCRIBED(Manager, Object)

public:
    static inline int made = 0;
    Manager() { ++made; }
};

DESCRIBE(Manager) {}

class Entry : public USingleton<Entry> {
    DESCRIBED(Entry, Component)
};

DESCRIBE(Entry) {}

TEST(XSingleton, IsMadeOnce) {
    EXPECT_EQ(&Manager::SP(), &Manager::Sp());
    EXPECT_EQ(Manager::made, 1);
}

TEST(USingleton, IsFoundOrMadeAnew) {
    LogNotes log;
    Entry* entry = &Entry::Instance();
    EXPECT_EQ(&Entry::Instance(), entry);
    EXPECT_EQ(entry->Owner().Name(), "Entry");
    EXPECT_THAT(log.All(), ElementsAre("Instance Name: Entry", "Add New Singleton Entry in Game!"));
    Scene::Replace([] {});
    Frame::Step(0);
    EXPECT_EQ(&Entry::Instance(), entry) << "it survives scene loads";

    entry->Owner().Destroy();
    Frame::Step(0);
    Entry* other = SceneObject::Make("boot")->AddComponent<Entry>();
    EXPECT_EQ(&Entry::Instance(), other);
    EXPECT_EQ(log.All().back(), "Exist instance: boot");
    Scene::Clear();
}

} // namespace

} // namespace client
