// Stories go into their bundle as the records that the client plays.
#include "tools/packer/Source.h"
#include "tools/stories/StoryText.h"

namespace tools {

namespace {

const Importer g_story(StoryText::ending.data(), [](const SourceFile& file) {
    StoryText story = StoryText::Read({reinterpret_cast<const char*>(file.bytes.data()), file.bytes.size()}, file.path);
    return engine::BundleObject{file.name, "data", story.Write()};
});

} // namespace

} // namespace tools
