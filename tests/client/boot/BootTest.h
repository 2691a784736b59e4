// The boot with its own scenes and windows, an update that plays a part, and folders that are empty at first.
#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "client/boot/GameEntry.h"
#include "client/boot/ModuleLoader.h"
#include "client/boot/StringTable.h"
#include "client/boot/TinyUIManager.h"
#include "client/toolbox/MobileUtil.h"
#include "engine/bundles/SceneLoader.h"
#include "engine/driver/WidgetDriver.h"
#include "engine/graphics/Display.h"
#include "engine/input/Input.h"
#include "engine/phone/Preferences.h"
#include "engine/phone/ScriptedPhone.h"
#include "tests/client/boot/ScriptedUpdate.h"
#include "tests/support/LogNotes.h"
#include "tests/support/PackedGame.h"
#include "tests/support/Steps.h"
#include "tests/support/TemporaryFolders.h"

namespace client {

class BootTest : public testing::Test {
protected:
    BootTest() {
        [[maybe_unused]] static const bool opened = OpenBundles();
        MobileUtil::SetDataPath({}); // the folders are new for each test
        auto played = std::make_unique<ScriptedUpdate>();
        update = played.get();
        IStartUpdate::SetInstance(std::move(played));
        Phone::SetSide(phone);
    }
    ~BootTest() override {
        TinyUIManager::Instance().Hide();
        ModuleLoader::SP()._loadModule = false;
        MobileUtil::SceneSate = ESceneState::eSceneIdle;
        Phone::SetSide(nullptr);
        Preferences::DeleteAll();
        Scene::Clear();
        InputEvents::Reset();
        Frame::Reset();
        Display::SetSize(1280, 720);
    }

    // As the build has packed them.
    static bool OpenBundles() {
        std::string folder = PackedGame() + "/assets/boot";
        return Bundle::Load(folder + "/art.asset") && Bundle::Load(folder + "/start.asset");
    }

    // Loads the boot scene and plays the update to its last report.
    void Boot(std::vector<ScriptedUpdate::Report> reports) {
        update->reports = std::move(reports);
        SceneLoader::Load("InitScene");
        ASSERT_TRUE(StepUntil([&] { return update->told == update->reports.size(); })) << log;
    }

    TemporaryFolders folders;
    ScriptedUpdate* update;
    std::shared_ptr<ScriptedPhone> phone = std::make_shared<ScriptedPhone>();
    LogNotes log;
};

} // namespace client
