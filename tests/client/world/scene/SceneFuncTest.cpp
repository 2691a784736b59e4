#include "client/world/scene/SceneFunc.h"

#include <gtest/gtest.h>

#include "tests/client/world/scene/Gates.h"

namespace client {

namespace {

TEST(SceneFunc, FindsTheFewestGates) {
    using namespace test;
    FillSampleGates();
    struct Case {
        const char* name;
        int from, to;
        float gate; // 0 for none
    };
    for (const Case& c : {Case{"straight", town, crypt, 14},
                          {"the first of two that are as near", town, garden, 12},
                          {"where no gate leads on", town, attic, 14},
                          {"through the town", garden, crypt, 50},
                          {"no gate leads there", town, island, 0},
                          {"no gate leads away", attic, town, 0},
                          {"here", town, town, 0}}) {
        std::optional<Vector3> gate = SceneFunc::findLinkPos(c.from, c.to);
        EXPECT_EQ(gate ? gate->x : 0, c.gate) << c.name;
    }
}

} // namespace

} // namespace client
