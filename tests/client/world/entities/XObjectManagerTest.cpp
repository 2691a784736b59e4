#include "client/world/entities/XObjectManager.h"

#include <bit>

#include "client/core/ask/Ground.h"
#include "client/world/entities/XMonster.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/client/world/entities/FakeBody.h"
#include "tests/support/CleanWorld.h"

namespace client {

namespace {

constexpr uint64_t Handle(tagEntityType kind, uint32_t number) {
    return static_cast<uint64_t>(kind) << 32 | number;
}

// An entry for each attribute, as the server writes them.
std::vector<uint8_t> Block(std::initializer_list<std::pair<int, uint32_t>> attributes) {
    std::vector<uint8_t> bytes;
    for (auto [id, bits] : attributes) {
        for (uint32_t part : {uint32_t(id), uint32_t(id) >> 8, bits, bits >> 8, bits >> 16, bits >> 24})
            bytes.push_back(static_cast<uint8_t>(part));
    }
    return bytes;
}

class Player : public XGameObject {
public:
    Player() : XGameObject(Handle(tagEntityType::enActor, 1)) { m_isMainPlayer = true; }
};

// Does something in its step.
class Busy : public XGameObject {
public:
    using XGameObject::XGameObject;
    void Breathe() override {
        XGameObject::Breathe();
        s_step(*this);
    }
    static inline std::function<void(XGameObject&)> s_step = [](XGameObject&) {};
};
const EntityKind<Busy> g_busy(tagEntityType::enWalkRide);

class XObjectManagerTest : public testing::Test {
protected:
    XObjectManagerTest() {
        FakeBody::Provide();
        ask::exactHeight.AnswerWith([](float, float) { return 2.0f; });
        registry.SetMainPlayer(&player);
        registry.Init();
    }
    XGameObject* Appear(uint64_t handle, float x = 0, const std::vector<uint8_t>& attributes = {}) {
        SLogicEntityAppear message{.entityHandle = handle, .entityName = "Ada", .posX = x};
        std::vector<uint8_t> block = Block({{EPD::PROP_CREATURE_HP, 1}}); // he lives
        block.insert(block.end(), attributes.begin(), attributes.end());
        message.properties = block;
        registry.EntityAppear(message);
        return registry.GetObject(handle);
    }
    void StepFor(double seconds) {
        engine::StepFor(seconds, 1, [this] { registry.Breathe(); });
    }
    static FakeBody& BodyOf(const XGameObject* entity) { return dynamic_cast<FakeBody&>(*entity->Avatar()); }

    CleanWorld world;
    Player player;
    XObjectManager& registry = XObjectManager::SP();
    const uint64_t bot = Handle(tagEntityType::enActor, 7);
    const uint64_t wolf = Handle(tagEntityType::enMonster, 7);
};

TEST_F(XObjectManagerTest, WhoAppearsHasWhatTheServerTells) {
    XGameObject* entity = Appear(bot, 5, Block({{EPD::PROP_ENTITY_MODELID, 611}, {EPD::PROP_ENTITY_ID, 9}}));
    ASSERT_TRUE(entity);
    EXPECT_EQ(entity->Name(), "Ada");
    EXPECT_EQ(entity->ObjectId, 9);
    EXPECT_EQ(entity->Position(), Vector3(5, 2.05f, 0));
    EXPECT_EQ(BodyOf(entity).look.modelID, 611u);
    EXPECT_TRUE(entity->Visible());
    EXPECT_EQ(registry.GetObjectByDouble(std::bit_cast<double>(bot)), entity);
    EXPECT_EQ(registry.GetObject(player.ID), &player);
    EXPECT_FALSE(Appear(Handle(tagEntityType::enEnd, 1))) << "there is no such kind";
}

TEST_F(XObjectManagerTest, WhoLeavesForAMomentComesBackAsHeWas) {
    Ref<XGameObject> entity = Appear(bot);
    registry.EntityDisappear(bot);
    EXPECT_FALSE(BodyOf(entity.Get()).isVisible);
    StepFor(15);
    EXPECT_EQ(BodyOf(entity.Get()).steps, 0) << "he rests meanwhile";
    EXPECT_EQ(Appear(bot, 3), entity.Get());
    EXPECT_TRUE(entity->Visible());
    StepFor(25);
    EXPECT_TRUE(entity);

    registry.EntityDisappear(bot);
    StepFor(32);
    EXPECT_FALSE(entity);
    EXPECT_FALSE(registry.GetObject(bot));
}

TEST_F(XObjectManagerTest, WhoWasTakenAwayStaysOutOfSight) {
    FakeBody::s_loadsAtOnce = false;
    XGameObject* entity = Appear(bot);
    registry.EntityDisappear(bot);
    FakeBody::LoadAll();
    EXPECT_FALSE(BodyOf(entity).isVisible) << "his body came later";
    registry.SetAllObjectActive(false); // as a story does
    registry.SetAllObjectActive(true);
    EXPECT_FALSE(entity->Visible());
    Appear(bot);
    EXPECT_TRUE(entity->Visible());
    StepFor(1);
    EXPECT_EQ(BodyOf(entity).steps, 1);
}

TEST_F(XObjectManagerTest, WhoComesWhileAllAreHiddenWaitsForTheOthers) {
    XGameObject* back = Appear(bot);
    registry.EntityDisappear(bot);
    registry.SetAllObjectActiveByType(false, tagEntityType::enActor);
    Appear(bot);
    XGameObject* newcomer = Appear(bot + 1);
    for (XGameObject* entity : {back, newcomer}) {
        EXPECT_FALSE(entity->Visible() || BodyOf(entity).isVisible);
    }
    EXPECT_TRUE(Appear(wolf)->Visible()) << "only players are hidden";
    registry.SetAllObjectActiveByType(true, tagEntityType::enActor);
    EXPECT_TRUE(back->Visible() && newcomer->Visible());
    registry.SetAllObjectActive(false);
    registry.RemoveAllObject(false);
    EXPECT_TRUE(Appear(bot)->Visible()) << "the next place begins anew";
}

TEST_F(XObjectManagerTest, ScriptsFindWhoIsAround) {
    ScriptRuntime scripts({});
    Appear(Handle(tagEntityType::enMonster, 1), 3);
    Appear(Handle(tagEntityType::enMonster, 2), 5);
    Appear(bot, 6);
    auto answer = [&](const std::string& question) {
        return scripts.Run("local all, monster = XObjectManager.Sp(), tagEntityType.enMonster return " + question)
            .ToText();
    };
    const std::pair<const char*, const char*> cases[] = {
        {"all:GetNearestMonster(9).Position.x", "3"},
        {"all:GetNearestEntity(monster, 9, function(one) return one.Position.x > 4 end).Position.x", "5"},
        {"all:GetNearestEntity(monster, 4, function(one) return one.Position.x > 4 end) == nil", "True"},
        {"#all:GetNearByEntityList(monster, 9, nil)", "2"},
        {"#all:GetEntityList(monster)", "2"},
        {"all:GetEntityList(monster)[all:GetNearestMonster(9).ID].Position.x", "3"},
        {"#all:GetPlayerInRace()", "1"},
        {"all:GetPlayer(all:GetPlayerInRace()[0].ID).Name", "Ada"},
    };
    for (const auto& [question, expected] : cases)
        EXPECT_EQ(answer(question), expected) << question;
    scripts.Run("LuaStaticTools.SetObjectActiveByEntityType(true)");
    EXPECT_FALSE(registry.GetNearestMonster(9));
    scripts.Run("LuaStaticTools.SetObjectActiveByEntityType(false)");
    EXPECT_TRUE(registry.GetNearestMonster(9));
}

TEST_F(XObjectManagerTest, AHandleMayBeGivenAnewWhileTheOldOneGoes) {
    Ref<XGameObject> old = Appear(wolf);
    registry.EntityDie(wolf);
    XGameObject* next = Appear(wolf);
    EXPECT_NE(next, old.Get());
    StepFor(2);
    EXPECT_FALSE(old);
    EXPECT_EQ(registry.GetObject(wolf), next);
}

TEST_F(XObjectManagerTest, EntitiesMayMakeAndRemoveOthersInTheirStep) {
    auto number = [](uint32_t i) { return Handle(tagEntityType::enWalkRide, i); };
    for (uint32_t i = 1; i <= 4; ++i)
        Appear(number(i));
    std::vector<uint64_t> steps;
    Busy::s_step = [&](XGameObject& entity) {
        steps.push_back(entity.ID);
        if (entity.ID == number(2)) {
            registry.RemoveObject(tagEntityType::enWalkRide, number(1));
            registry.RemoveObject(tagEntityType::enWalkRide, number(2)); // itself
            Appear(number(9));
        } else if (entity.ID == number(4)) {
            registry.RemoveAllObject(false);
        }
    };
    StepFor(1);
    EXPECT_EQ(steps, (std::vector{number(1), number(2), number(3), number(4)})) << "nobody misses his";
    StepFor(1);
    EXPECT_TRUE(registry.GetEntityList(tagEntityType::enWalkRide).empty());
    Busy::s_step = [](XGameObject&) {};
}

TEST_F(XObjectManagerTest, TheNearestIsTheHighestOfEquals) {
    Appear(Handle(tagEntityType::enMonster, 1), 3);
    Appear(Handle(tagEntityType::enMonster, 2), -3);
    Appear(Handle(tagEntityType::enMonster, 3), 8);
    auto nearest = [&](float distance, uint64_t except = 0) {
        XGameObject* found = registry.GetNearestEntity(tagEntityType::enMonster, distance,
                                                       [except](XGameObject& entity) { return entity.ID != except; });
        return found ? static_cast<int>(found->ID & 0xFF) : 0;
    };
    EXPECT_EQ(nearest(10), 2);
    EXPECT_EQ(nearest(10, Handle(tagEntityType::enMonster, 2)), 1);
    EXPECT_EQ(nearest(2.9f), 0);
    EXPECT_EQ(registry.GetNearByEntityList(tagEntityType::enMonster, 8, {}).size(), 3u);
}

TEST(DynamicAttributes, AreReadByTheirKinds) {
    CleanWorld world;
    XDynamicAttrMgr attributes;
    std::vector<uint8_t> block = Block({{EPD::PROP_CREATURE_MOVEONESLOTTIME, std::bit_cast<uint32_t>(2.5f)},
                                        {31, std::bit_cast<uint32_t>(0.125f)},
                                        {EPD::PROP_ENTITY_ID, 4294967295u},
                                        {EPD::PROP_CREATURE_HP, 5},
                                        {EPD::PROP_CREATURE_HP2, 1},
                                        {EPD::PROP_CREATURE_LEVEL, 3},
                                        {EPD::PROP_CREATURE_LEVEL, 4}});
    block.push_back(7); // part of another entry
    attributes.UpdateDynAttrs(block);
    EXPECT_EQ(attributes.AllAttr().size(), 6u);
    EXPECT_EQ(attributes.GetPropShowStr(EPD::PROP_CREATURE_MOVEONESLOTTIME), "2");
    EXPECT_EQ(attributes.GetPropShowStr(31), "12%");
    EXPECT_EQ(attributes.GetPropShowStr(EPD::PROP_CREATURE_LEVEL), "4");
    EXPECT_EQ(attributes.GetLong(EPD::PROP_CREATURE_HP, EPD::PROP_CREATURE_HP2), (int64_t{1} << 32) + 5);
    EXPECT_EQ(attributes.GetUInt(EPD::PROP_ENTITY_ID), 4294967295u);
    world.Expect("Get<T>: 0");
    EXPECT_EQ(attributes.Get(EPD::PROP_ENTITY_ID), 0);
    EXPECT_FALSE(attributes.Has(99));
    EXPECT_EQ(attributes.Get(99), 0);
    EXPECT_TRUE(attributes.Has(99));
}

} // namespace

} // namespace client
