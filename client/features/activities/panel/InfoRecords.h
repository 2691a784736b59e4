// The rows of the side panel as they are told, all in one text. Each ends with "|", its fields are divided by "_":
//
//     0_label_-5.9_-13.1_Old Tusker$LV24$00:01:05&BossIndex*0|    a row with all that belongs to it
//     0_label_Old Tusker$LV24$00:01:04|                           its texts have changed
//
// A row begins with its key. What follows "&" says where a tap leads: to a boss of the list, or with pos*12.5*30 to
// that spot. Places such as -5.9 and -13.1 are the sender's; the panel puts one row below the other.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Math.h"

namespace client {

struct InfoRecord {
    int key = 0;
    bool isLabel = false;           // the only kind that shows something
    std::vector<std::string> parts; // name, level and state; none of them is shown when one is missing
    std::string name;               // for the row's object; it says where a tap leads
    bool isClickable = false;

    // A broken record is left out.
    static std::vector<InfoRecord> ReadRows(std::string_view text);
    static std::vector<InfoRecord> ReadChanges(std::string_view text);
};

// Where a tap on a row of that name leads.
struct RowGoal {
    std::optional<engine::Vector3> place;
    std::optional<int> boss; // of the list, counted from 0

    static RowGoal Of(std::string_view rowName);
};

} // namespace client
