// Gives a test empty folders of its own, and takes them away afterwards.
#pragma once

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <string>
#include <thread>

#include "engine/files/Folders.h"

namespace engine {

class TemporaryFolders {
public:
    TemporaryFolders() {
        std::string name = (std::filesystem::temp_directory_path() / "client-test-XXXXXX").string();
        m_root = mkdtemp(name.data());
        Folders::Set(m_root + "/data", m_root + "/cache", m_root + "/package");
    }
    ~TemporaryFolders() {
        std::error_code error; // the log may write a last line meanwhile
        for (int i = 0; i < 100 && (std::filesystem::remove_all(m_root, error), error); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    TemporaryFolders(const TemporaryFolders&) = delete;
    TemporaryFolders& operator=(const TemporaryFolders&) = delete;

    const std::string& Root() const { return m_root; }

private:
    std::string m_root;
};

} // namespace engine
