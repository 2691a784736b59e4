// A packed story for tests.
#pragma once

#include "client/stories/records/StoryHeader.h"

namespace client {

// Builds a packed story in memory: one header, then a node header for each step.
struct StoryStep {
    const char* type;
    std::string text = {};
};

inline std::vector<uint8_t> StoryBytes(int id, const std::vector<StoryStep>& steps, bool loop = false) {
    std::vector<uint8_t> bytes;
    // The count comes from the vector, so header and nodes agree.
    StoryHeader{"test", id, loop, static_cast<int32_t>(steps.size())}.Save(bytes);
    for (size_t i = 0; i < steps.size(); ++i)
        StoryNodeHeader{static_cast<int32_t>(i), steps[i].type, steps[i].text}.Save(bytes);
    return bytes;
}

} // namespace client
