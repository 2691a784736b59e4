// What the command line asks of the client.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Math.h"

namespace client {

struct Options {
    bool offscreen = false;
    int width = 1280;
    int height = 720;
    std::string scene = "SplashScene"; // that it begins with
    enum Until { Quit, Picture, Update, Boot, Login, Characters, World } until = Quit;
    std::string account;
    std::string picture;
    std::optional<int> language;
    std::vector<int> windows;        // opened at the end, one after the other
    std::vector<std::string> taps;   // on widgets, after that
    std::vector<std::string> orders; // to the sandbox, before both
    std::string held;                // a widget under a finger at the end
    engine::Vector2 holdWay{0};      // that the finger has moved it by, in pixels
    float wait = 0;                  // seconds before the end
    bool help = false;
};

inline constexpr const char* usage =
    "usage: client [OPTION]...\n"
    "  --size WIDTHxHEIGHT   of the screen in pixels, 1280x720 unless told\n"
    "  --language NUMBER     6 simplified Chinese, 10 English, 23 Korean, 40 traditional Chinese; it is remembered\n"
    "  --device NAME=VALUE   plays another phone, for example --device notch=true\n"
    "  --offscreen           draws without a window\n"
    "  --config NAME=VALUE   replaces a line of developer_config.properties for this run\n"
    "  --account NAME        types that account, or has the platform know it\n"
    "  --scene NAME          begins with that scene instead of the game's first; LoadTest tries out the loader\n"
    "  --until picture       ends with the first picture\n"
    "  --until update        ends halfway through a download\n"
    "  --until boot          ends when the boot is done; with code 1 when it fails or gets stuck\n"
    "  --until login         ends at the login window\n"
    "  --until characters    signs in, and ends at the characters of the account\n"
    "  --until world         enters the world as well, with a new character if there is none\n"
    "  --sandbox COMMAND     tells its own server that after the way in, such as \"spawn 103 5\"; may stand several "
    "times\n"
    "  --window NUMBER       opens that window before one of the last four ends; several, such as 5102,5028, each get "
    "a\n"
    "                        picture of their own, with the number in its name\n"
    "  --tap PATH            taps a widget after that, such as Workbench/Try/Box; may stand several times\n"
    "  --hold PATH:X,Y       drags a widget so many pixels to the right and up, and keeps it there\n"
    "  --wait SECONDS        lets the game go on for so long after all that\n"
    "  --picture FILE        writes the last frame as PNG\n"
    "  --help                shows this\n";

// None, with a line on standard error, when the words can't be understood. Devices are set right away.
std::optional<Options> ReadOptions(int count, const char* const* words);

} // namespace client
