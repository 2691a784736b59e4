// Packed stories, with the parameters of their steps.
#include "client/stories/StoryManager.h"
#include "tests/client/stories/StoryBytes.h"
#include "tests/fuzz/Fuzz.h"

namespace fuzz {

std::vector<std::string> Seeds() {
    std::vector<std::string> seeds;
    // One seed for each of these steps, as their parameters differ in number and kind, with fields
    // parted by "|".
    for (const client::StoryStep& step :
         std::initializer_list<client::StoryStep>{{"ST_Model_Create", "Rowan|301|62,0,66|0,90,0|1.2"},
                                                  {"ST_Model_Speaking", "Rowan,Mira|11,12"},
                                                  {"ST_Fx_Once", "glow|24|false|true|Rowan|0,0,0|0,0,0|0,0,0|1"}}) {
        // A plain ST_Sleep follows, so that each story has more than one step.
        std::vector<uint8_t> bytes = client::StoryBytes(1, {step, {"ST_Sleep", "0.5"}});
        seeds.emplace_back(bytes.begin(), bytes.end());
    }
    return seeds;
}

// The manager is a temporary, so the stories read from one input are gone before the next.
void Read(std::span<const uint8_t> input) {
    client::StoryManager().ReadStories(client::ByteSource{input}, "fuzz");
}

} // namespace fuzz
