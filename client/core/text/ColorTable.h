// The colours of texts and names. In a text, a colour is six hexadecimal digits in brackets, and [-] ends it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/core/Log.h"
#include "engine/objects/description/Class.h"

namespace client {

struct ColorTable {
    static constexpr std::string_view Color_White = "ffffff";
    static constexpr std::string_view Color_Red = "ff0000";
    static constexpr std::string_view Color_Pink = "e5004f";
    static constexpr std::string_view Color_Orange = "f39800";
    static constexpr std::string_view Color_LiangHuang = "fff45c";
    static constexpr std::string_view Color_Green = "8fc31f";
    static constexpr std::string_view Color_Blue = "00b7ee";
    static constexpr std::string_view Color_Qianlan = "84ccc9";
    static constexpr std::string_view Color_Beige = "fffaf0";
    static constexpr std::string_view Color_HeSe = "d7cfa6";
    static constexpr std::string_view Color_Juhuang = "d27910";
    static constexpr std::string_view Color_DanHuang = "ffe44d";
    static constexpr std::string_view ColorRank1 = "fffb00";
    static constexpr std::string_view ColorRank2 = "fc9201";
    static constexpr std::string_view ColorRank3 = "ef5703";
    static constexpr std::string_view ColorRankOther = "d8cea6";
    static constexpr std::string_view ColorRankOfline = "888888";

    // The texts of all values, one behind the other, in that colour.
    template <class... Args>
    static std::string Format(std::string_view color, const Args&... args) {
        std::string text = "[" + std::string(color) + "]";
        ((text += Log::ObjectToString(args)), ...);
        return text + "[-]";
    }
};

constexpr Color OfBytes(int red, int green, int blue) {
    return {static_cast<float>(red) / 255, static_cast<float>(green) / 255, static_cast<float>(blue) / 255, 1};
}

// Colours by a number that the game gives: the tables of texts hold the opening tag.
struct XGameColorDefine {
    static const std::vector<std::string> Job_Color;
    static const std::vector<std::string> JJ_Color;
    static const std::vector<std::string> Quality_Color; // of an item, 0 to 5
    static const std::string& OfQuality(size_t quality); // that of 5 above it
    static const std::vector<std::string> Difficulty_Color;
    static const std::vector<std::string> Recalaim_DescColor;
    static const std::vector<std::string> NickName_Color;
    static const std::vector<Color> PkName_Color; // of a player's name, by its PK state
    static const std::vector<Color> MonsterName_Color;

    static void Describe(ClassBuilder<XGameColorDefine>& self);
};

} // namespace client
