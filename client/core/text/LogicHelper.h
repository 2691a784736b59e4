// Reads values out of texts that may be empty or wrong. What is wrong is logged and gives the same as an empty text.
#pragma once

#include <string>
#include <string_view>

#include "client/core/Prelude.h"
#include "engine/objects/Math.h"

namespace client {

class LogicHelper {
public:
    static int StringToInt(std::string_view str);     // -1
    static float StringToFloat(std::string_view str); // 0
    static bool StringToBool(std::string_view str);   // false
    // "x,y,z". Another number of pieces gives zero without a line.
    static Vector3 StringToVector3(std::string_view str);
    static std::string Vector3ToString(const Vector3& vector);
    // The number behind the only separator, for example 7 in "a:7"; else -1.
    static int StringOfIndex(std::string_view str, char par);
};

} // namespace client
