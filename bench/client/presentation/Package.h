// The packed game, for benches that show its figures and effects.
#pragma once

#include <filesystem>
#include <functional>
#include <thread>

#include "client/resources/AssetNodeManager.h"
#include "client/resources/ResourceManager.h"
#include "engine/objects/Frame.h"
#include "tests/support/PackedGame.h"

namespace client {

inline void OpenPackage() {
    [[maybe_unused]] static const bool isOpen = [] {
        std::string folder = std::filesystem::temp_directory_path() / "figures_bench";
        Folders::Set(folder + "/data", folder + "/cache", PackedGame());
        AssetNodeManager::Init();
        ResourceManager::LoadConfig(nullptr);
        Frame::Step(0);
        return true;
    }();
}

// Steps frames until all is loaded.
inline void LoadUntil(const std::function<bool()>& isThere) {
    while (!isThere()) {
        ResourceManager::Update();
        Frame::Step(0.01);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
}

} // namespace client
