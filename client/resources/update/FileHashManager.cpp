/*
 * Keeps a text file of names and digests that outlives a run. WriteLine only appends, so a name
 * can occur more than once; ReadAllLine lets its last line win, and ReMoveRepeated writes that
 * result back.
 */
#include "client/resources/update/FileHashManager.h"

#include "client/toolbox/MobileUtil.h"
#include "engine/base/TextParts.h"
#include "engine/files/Files.h"

namespace client {

std::string FileHashManager::FilePath() {
    return MobileUtil::DataPath() + "hashtmp/tmp.file";
}

bool FileHashManager::FileExist() {
    return Files::Exists(FilePath());
}

bool FileHashManager::CreateFile() {
    return Files::Write(FilePath(), std::string_view());
}

bool FileHashManager::Cleanup() {
    // A file that isn't there counts as empty and isn't created.
    return !FileExist() || CreateFile();
}

bool FileHashManager::WriteLine(std::string_view name, std::string_view digest) {
    return !name.empty() && Files::Append(FilePath(), std::string(name) + "," + std::string(digest) + "\n");
}

FileHashManager::Digests FileHashManager::ReadAllLine() {
    Digests digests;
    std::string text = FileExist() ? Files::ReadText(FilePath()).value_or("") : "";
    for (std::string_view line : SplitAt(text, "\n")) {
        // An empty piece after the last line break falls out here, as does a line whose name holds
        // a comma.
        if (std::vector<std::string_view> parts = SplitAt(line, ","); parts.size() == 2)
            digests[std::string(parts[0])] = parts[1];
    }
    return digests;
}

bool FileHashManager::WriteAllLine(const Digests& digests) {
    std::string text;
    for (const auto& [name, digest] : digests)
        text += name + "," + digest + "\n";
    return Files::Write(FilePath(), text);
}

bool FileHashManager::ReMoveRepeated() {
    return !FileExist() || WriteAllLine(ReadAllLine());
}

} // namespace client
