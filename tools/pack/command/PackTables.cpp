// packtables TEXTS BLOBS: packs every table of one folder into another. Blobs that stay the same are left untouched.
#include <fstream>
#include <iostream>
#include <iterator>

#include "tools/pack/TableError.h"
#include "tools/pack/TableWriter.h"

static void WriteIfChanged(const std::filesystem::path& file, const std::vector<uint8_t>& blob) {
    std::ifstream old(file, std::ios::binary);
    // Both ranges are given with their ends, so a blob that is only the beginning of the old file
    // counts as changed. The cast is needed where char is signed: a byte 0xFF would come out of
    // the stream as -1 and never equal 255.
    if (old &&
        std::equal(blob.begin(), blob.end(), std::istreambuf_iterator<char>(old), std::istreambuf_iterator<char>(),
                   [](uint8_t a, char b) { return a == static_cast<uint8_t>(b); }))
        return;
    std::ofstream stream(file, std::ios::binary);
    stream.write(reinterpret_cast<const char*>(blob.data()), static_cast<std::streamsize>(blob.size()));
    // The stream buffers, so a full disk may show only at the flush.
    if (!stream.flush())
        throw tools::TableError(file.string() + ": cannot be written");
}

int main(int count, char** words) {
    if (count != 3) {
        std::cerr << "usage: packtables TEXTS BLOBS\n";
        return 2;
    }
    tools::TableWriter writer(words[1]);
    int mistakes = 0;
    for (const std::string& asset : writer.Assets()) {
        try {
            WriteIfChanged(std::filesystem::path(words[2]) / asset, writer.Write(asset));
        } catch (const tools::TableError& error) {
            std::cerr << error.what() << "\n";
            ++mistakes;
        }
    }
    return mistakes > 0;
}
