#include "client/world/scene/SceneFunc.h"

#include <gtest/gtest.h>

#include "tests/client/world/scene/Gates.h"

namespace client {

namespace {

TEST(SceneFunc, FindsTheFewestGates) {
    constexpr int town = 1, fields = 2, crypt = 3, quay = 4, garden = 5, island = 6, nowhere = 7, attic = 8;
    test::FillGates({{town, town, 10},
                     {town, nowhere, 11}, // is in no table
                     {town, quay, 12},
                     {town, fields, 13},
                     {town, crypt, 14},
                     {fields, town, 20},
                     {fields, crypt, 21},
                     {fields, garden, 22},
                     {quay, town, 30},
                     {quay, garden, 31},
                     {crypt, attic, 40},
                     {garden, quay, 50},
                     {island, town, 60}});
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
