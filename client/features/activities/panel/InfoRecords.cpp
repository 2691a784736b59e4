#include "client/features/activities/panel/InfoRecords.h"

#include "client/core/Prelude.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"

namespace client {

namespace {

constexpr std::string_view label = "label", toPlace = "pos", toBoss = "BossIndex";

template <class Number>
Number NumberIn(std::string_view text) {
    return engine::ParseNumber<Number>(text).value_or(0);
}

std::vector<std::string> PartsOf(std::string_view shown) {
    std::vector<std::string> parts;
    for (std::string_view part : SplitAt(shown, "$"))
        parts.emplace_back(part);
    return parts;
}

void ReadContent(std::string_view content, InfoRecord& row) {
    size_t goal = content.find('&'), at = content.find('@');
    row.isClickable = goal != content.npos;
    if (row.isClickable) {
        row.parts = PartsOf(content.substr(0, goal));
        bool isNamed = at < goal;
        row.name = isNamed ? std::string(content.substr(0, at)) + "&" : "";
        row.name += content.substr(goal + 1);
    } else if (at != content.npos) {
        row.name = content.substr(0, at);
    }
}

template <class ReadRest>
std::vector<InfoRecord> Read(std::string_view text, size_t fieldCount, ReadRest readRest) {
    std::vector<InfoRecord> records;
    for (std::string_view record : SplitAt(text, "|")) {
        std::vector<std::string_view> fields = SplitAt(record, "_");
        if (fields.size() < fieldCount)
            continue;
        InfoRecord& row = records.emplace_back();
        row.key = NumberIn<int>(fields[0]);
        row.isLabel = fields[1] == label;
        readRest(fields[fieldCount - 1], row);
    }
    return records;
}

} // namespace

std::vector<InfoRecord> InfoRecord::ReadRows(std::string_view text) {
    return Read(text, 5, &ReadContent);
}

std::vector<InfoRecord> InfoRecord::ReadChanges(std::string_view text) {
    return Read(text, 3, [](std::string_view shown, InfoRecord& row) { row.parts = PartsOf(shown); });
}

RowGoal RowGoal::Of(std::string_view rowName) {
    std::vector<std::string_view> parts = SplitAt(rowName, "*");
    parts.resize(3);
    RowGoal goal;
    if (rowName.find(toPlace) != rowName.npos) {
        auto x = NumberIn<float>(parts[1]), z = NumberIn<float>(parts[2]);
        if (std::isfinite(x) && std::isfinite(z))
            goal.place = engine::Vector3(x, z, z);
    }
    if (rowName.find(toBoss) != rowName.npos)
        goal.boss = NumberIn<int>(parts[1]);
    return goal;
}

} // namespace client
