// Stories go into their bundle as the records that the client plays.
#include "tools/packer/Source.h"
#include "tools/stories/StoryText.h"

namespace tools {

namespace {

const Importer g_story(StoryText::ending.data(), [](const SourceFile& file) {
    std::string_view text(reinterpret_cast<const char*>(file.bytes.data()), file.bytes.size());
    StoryText story = StoryText::Read(text, file.path, file.translations);
    return engine::BundleObject{file.name, "data", story.Write()};
});

} // namespace

} // namespace tools
