// What is known of every entity attribute: the kind of its value, its short name and the event of its change.
#pragma once

#include <cstdint>
#include <string_view>

#include "client/core/Prelude.h"
#include "core/EPD.h"

namespace client {

enum class EDT {
    DT_BOOLEAN = 1,
    DT_BYTE,
    DT_DOUBLE,
    DT_FLOAT,
    DT_INT,
    DT_SHORT,
    DT_UNSIGNED_BYTE,
    DT_UNSIGNED_INT,
    DT_UNSIGNED_SHORT,
    DT_STRING
};

class PropertyType {
public:
    // By attribute id. An unknown one counts as a nameless DT_INT that raises no event.
    static EDT getPropType(int index) { return IsKnown(index) ? ObjectPropertyENTITY[index] : EDT::DT_INT; }
    static std::string_view getPropName(int index) { return IsKnown(index) ? PropertyNameENTITY[index] : ""; }
    // The group of a change: the event is EEvent::Main_PropChange plus this. Group 1 has none.
    static int getPropEvent(int index) { return IsKnown(index) ? PropertyEvent[index] : 1; }

    // Generated from the schema.
    static const EDT ObjectPropertyENTITY[EPD::PROP_MAX_ACTOR + 1];
    static const std::string_view PropertyNameENTITY[EPD::PROP_MAX_ACTOR + 1];
    static const uint8_t PropertyEvent[EPD::PROP_MAX_ACTOR + 1];

private:
    static bool IsKnown(int index) { return index >= 0 && index <= EPD::PROP_MAX_ACTOR; }
};

} // namespace client
