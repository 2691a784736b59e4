// Archives that come with the package.
#include "engine/data/Zip.h"

#include "engine/data/Deflate.h"
#include "engine/files/Files.h"
#include "tests/fuzz/Fuzz.h"
#include "tests/support/TemporaryFolders.h"

// The library loses a few bytes when an entry is damaged in some ways.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libzip";
}

namespace fuzz {

std::vector<std::string> Seeds() {
    engine::TemporaryFolders folders;
    std::vector<std::string> seeds;
    for (std::string password : {"", "sesame"}) {
        std::string path = folders.Root() + "/seed.zip";
        engine::ZipWriter writer(path, password);
        writer.AddFolder("a");
        writer.Add("a/b", std::vector<uint8_t>(100, 'b'));
        writer.Finish();
        seeds.push_back(*engine::Files::ReadText(path));
    }
    return seeds;
}

void Read(std::span<const uint8_t> input) {
    engine::Inflate(input, 1 << 20);
    engine::ZipReader reader;
    if (!reader.OpenBytes({input.begin(), input.end()}, "sesame"))
        return;
    for (size_t i = 0; i < reader.Entries().size(); ++i) {
        if (reader.Entries()[i].size < 1 << 20)
            reader.Read(i);
    }
}

} // namespace fuzz
