// The game's fixed limits, distances and times.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/core/ask/GameText.h"
#include "engine/animation/Curve.h"

namespace client {

// Distances are in world units and times in seconds unless told otherwise.
struct Define {
    static constexpr std::string_view LUA_DIR = "Luas";
    static constexpr std::string_view LUA_AFFIX = ".lua";
    static constexpr int POLICY_SERVER_PORT = 44444;

    static constexpr int MAX_ACCOUNT_NAME_LEN = 21;
    static constexpr int MAX_ACCOUNT_PASSWORD_LEN = 21;
    static constexpr int MAX_PLAYER_NAME_LEN = 20;
    static constexpr int MIN_PLAYER_NAME_LEN = 2;
    static constexpr int MAX_CHAT_DATA_LEN = 45; // characters
    static constexpr uint32_t MAX_CLASS_LEVEL = 7;

    static constexpr float CONFIG_RATE_BASE = 10000; // rates in tables are whole numbers of this
    static constexpr float GRAVITATIONAL_ACCELERATION = -10;
    static constexpr float CELL_SIZE = 1; // of the walk grid
    static constexpr uint32_t DEFAULT_SHOW_PLAYER_NUM = 100;

    // On the ground: to click an NPC, and to keep a window open at it.
    static constexpr float GOOD_NPC_CLICK_DISTANCE = 3;
    static constexpr float MAX_NPC_CLICK_DISTANCE = 4;
    static constexpr float REGION_ENTER_DISTANCE = 3;
    static constexpr float REGION_LEAVE_DISTANCE = 4;
    static constexpr float MAX_TRANSPORT_MONSTER_DISTANCE = 36;

    static constexpr float DEAD_DESTROY_DELAY = 2;
    static constexpr float RECONNECT_VALID_TIME = 15;
    // How long the character selection waits for an answer, and for the scene.
    static constexpr float TINY_RESPONSE_TIME = 300;
    static constexpr float ENTER_SCENE_MAXTIME = 300;

    static inline const Vector3 PLAYER_FIGHT_DIRECTION{0, 90, 0};
    static inline const Vector3 PLAYER_FIGHT_POSITION{-14, 0, 0};
    static inline const Vector3 MAIN_CAMERA_INIT_POS{0, 9, -12};
    static inline const Vector3 MAIN_CAMERA_INIT_POS_1{0, 9, -11.3f};

    static std::string GoldName() { return ask::text(10100); }
    static std::string DiamondName() { return ask::text(10102); }
    static constexpr std::string_view Money_Icon_Id = "12000540";
    static constexpr std::string_view RealMoney_Icon_Id = "12000541";

    // From this level on an NPC's dialog goes on by itself, after so long.
    static constexpr int LEVEL_INSTEAD_PRESS_NPCDIALOG = 80;
    static constexpr float INTERVAL_INSTEAD_PRESS_NPCDIALOG = 8;
    static constexpr float INTERVAL_INSTEAD_PRESS_NPCDIALOGKOREAN = 5;
    static constexpr float MAINQUEST_DELAY_SHOW_ARROW = 4;
    static constexpr int MAINQUEST_EFFECT_MINLV = 25;
    static constexpr int QUEST_MAX_STAR = 10;
    static constexpr int QUEST_FRESH_TOP = 5;
    static constexpr int MAX_QUEST_TYPE_SIZE = 256;

    static constexpr int MaxShowAwardCount = 5;
    static constexpr int ContinueLoginDayCount = 7;
    static constexpr int LevelAchieveWelfareEventId = 39;
    static constexpr float CONTINUE_LOGIN_TIGER_PLAY_HEIGHT = 72;
    static constexpr float CONTINUE_LOGIN_TIGER_PLAY_TIME = 10;
    static constexpr float CONTINUE_LOGIN_TIGERMACHINEEND_UPDATEUI_TIME = 0.25f;

    static constexpr int TextTipBorderWidth = 60;
    static constexpr int TextTipBorderHeight = 50;
    static constexpr float CHECK_TOOLTIP_SHOWTIME = 0.5f;
    static constexpr float Check_UI_LoadDoneTime = 5;

    // Settings of the main camera; the application object keeps one Define for them.
    Curve MainCameraYCurve;
    float MainCameraRotateSpeed = 150;
    float MainCameraCurveSpeed = 30;
    float MainCameraScrollSpeed = 3;

    static void Describe(ClassBuilder<Define>& self); // only these, for scripts
};

// The sprites over an NPC's head.
struct ENpc_FuncIconName {
    static constexpr std::string_view ENpc_chatImage = "chatimage";
    static constexpr std::string_view ENpc_taskDoing = "taskdoing";
    static constexpr std::string_view ENpc_taskFinished = "taskfinished";
    static constexpr std::string_view ENpc_taskGotable = "taskrecievable";
};

// What the menu of a player list offers.
struct tagPlayerList {
    static constexpr int enLookEquip = 0;
    static constexpr int enPrivateChat = 1;
    static constexpr int enJoinTeam = 2;
    static constexpr int enDirectTrade = 3;
    static constexpr int enCount = 4;

    static void Describe(ClassBuilder<tagPlayerList>& self);
};

} // namespace client
