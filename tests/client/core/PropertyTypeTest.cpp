#include "client/core/data/PropertyType.h"

#include <gtest/gtest.h>

#include "core/EEvent.h"
#include "engine/objects/description/Class.h"

namespace client {

namespace {

TEST(PropertyType, TellsKindNameAndEventOfAnAttribute) {
    struct Case {
        int id;
        EDT kind;
        std::string_view name;
        int group;
    };
    const Case cases[] = {
        {EPD::PROP_ENTITY_ID, EDT::DT_UNSIGNED_INT, "id", 1},
        {EPD::PROP_ENTITY_POSX, EDT::DT_FLOAT, "map_x", 1},
        {EPD::PROP_CREATURE_LEVEL, EDT::DT_INT, "Level", 6},
        {EPD::PROP_ACTOR_COIN, EDT::DT_UNSIGNED_INT, "gold", 7},
        {EPD::PROP_ACTOR_RIDE_STATE, EDT::DT_INT, "", 11},
        {EPD::PROP_MAX_ACTOR, EDT::DT_INT, "", 1},
        {-1, EDT::DT_INT, "", 1},
        {307, EDT::DT_INT, "", 1},
    };
    for (const Case& c : cases) {
        EXPECT_EQ(PropertyType::getPropType(c.id), c.kind) << c.id;
        EXPECT_EQ(PropertyType::getPropName(c.id), c.name) << c.id;
        EXPECT_EQ(PropertyType::getPropEvent(c.id), c.group) << c.id;
    }
    EXPECT_EQ(EEvent::Main_PropChange + PropertyType::getPropEvent(EPD::PROP_CREATURE_LEVEL), EEvent::Main_PropLevel);
}

TEST(EEvent, NamesAreKnownToScriptsAndTools) {
    EXPECT_EQ(EEvent::ItemTipShow, EEvent::ItemTipBtn_12);
    const FieldInfo* field = ClassInfo::Find("EEvent")->FindField("ItemTipShow");
    ASSERT_TRUE(field);
    EXPECT_EQ(field->Get(nullptr).As<int>(), 1209);
    EXPECT_FALSE(field->Set(nullptr, Value(1)));
}

} // namespace

} // namespace client
