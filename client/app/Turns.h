// The game's managers in the order in which they are made, prepared, stepped and emptied. Each list is complete and
// stands here alone; a manager takes its places in them from its own file:
//
//     const Turn g_init(AppStart::XCameraLogic, [] { XCameraLogic::SP().Init(); });
//     const Turn g_breathe(AppFrame::XCameraLogic, [] { XCameraLogic::SP().Breathe(); });
//
// Places that nobody has taken are passed over. One that is taken twice stops the program before it begins.
#pragma once

#include <array>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <source_location>

#include "client/core/Prelude.h"
#include "engine/base/Log.h"

namespace client {

// Once, before anything is loaded.
enum class AppStart {
    XDownloadManager,
    AssetNodeManager,
    XTouchEventGate,
    XJoyStickManager,
    XViewAngleManager,
    XCameraLogic, // takes the cameras of the application object
    Scene2DLoader,
    XDBConfigManager,
    XUIManager,
    XLogicWorld,
    PoolManager,
    XNoticeManager,
    XTimerManager,
    StoryManager,
    End
};

// In every frame.
enum class AppFrame {
    BackKey,
    TimerManager,
    XTouchEventGate,
    XTimerManager,
    XEventManager,
    XLogicWorld,
    XCameraLogic,
    XUIManager,
    XEquipPromptManager,
    StoryManager,
    Scene2DLoader,
    ResourceManager,
    FrameRate,
    ClientTest,
    End
};

// Five times a second, from the end of the start on.
enum class AppTick { XAutoFightManager, End };

// Once: the managers of the world are made, and then prepared.
enum class WorldMade {
    XNetworkManager,
    LoginHandlerImpl,
    XObjectManager,
    XStoryManManager,
    XSceneManager,
    SkillManager,
    XMainPlayer,
    XChatManager,
    XAutoFightManager,
    XFuBenManger,
    End
};
enum class WorldReady {
    XMainPlayer,
    XSceneManager,
    XObjectManager,
    XStoryManManager,
    XActionIcon,
    XAudioManager,
    XNetworkManager,
    XSkillSpellManager,
    XAutoFightManager,
    XFuBenManger,
    XChallengeBossManager,
    LoginHandlerImpl,
    End
};

// In every frame, as the world's part of it.
enum class WorldFrame { XNetworkManager, XObjectManager, XMainPlayer, XStoryManManager, End };

// The player is on the way to the login: nothing may sign him in any more.
enum class ToLogin { LoginHandlerImpl, XUTChooseCharacter, End };

// The program ends.
enum class WorldEnded {
    XObjectManager,
    XNetworkManager,
    ResourceManager,
    SkillManager,
    XMainPlayer,
    XSceneManager,
    End
};

template <class Order>
class Turn {
public:
    using Step = void (*)();

    Turn(Order place, Step step, std::source_location where = std::source_location::current()) {
        Taken& taken = s_places[static_cast<size_t>(place)];
        if (taken.step) { // there is no log yet and nobody to catch
            std::fprintf(stderr, "%s and %s take the same turn\n", taken.by, where.file_name());
            std::_Exit(1);
        }
        taken = {step, where.file_name()};
    }

    // What fails is logged; the others have their turn all the same.
    static void All() {
        for (const Taken& taken : s_places)
            Run(taken);
    }
    static void Only(Order place) { Run(s_places[static_cast<size_t>(place)]); }

private:
    struct Taken {
        Step step = nullptr;
        const char* by = nullptr;
    };

    static void Run(const Taken& taken) {
        if (!taken.step)
            return;
        try {
            taken.step();
        } catch (const std::exception& error) {
            LogException("a manager's turn", error);
        }
    }

    static inline constinit std::array<Taken, static_cast<size_t>(Order::End)> s_places{};
};

} // namespace client
