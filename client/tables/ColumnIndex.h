// Finds all records that have a value in one column.
#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <vector>

#include "client/tables/KeyIndex.h"

namespace client {

template <class Record>
class ColumnIndex {
public:
    template <class Column>
    void Build(std::span<const Record> records, Column column) {
        auto valueOf = [column](const Record* record) { return static_cast<uint32_t>((record->*column)()); };
        for (const Record& record : records)
            m_records.push_back(&record);
        std::stable_sort(m_records.begin(), m_records.end(),
                         [&](const Record* a, const Record* b) { return valueOf(a) < valueOf(b); });
        std::vector<uint32_t> values;
        for (uint32_t i = 0; i < m_records.size(); ++i) {
            if (i > 0 && valueOf(m_records[i]) == values.back())
                continue;
            values.push_back(valueOf(m_records[i]));
            m_starts.push_back(i);
        }
        m_starts.push_back(static_cast<uint32_t>(m_records.size()));
        m_groups.Build(values.size(), [&values](size_t group) { return KeyIndex<1>::Key{values[group]}; });
    }

    bool IsBuilt() const { return !m_starts.empty(); }

    // In the order of the rows.
    std::span<const Record* const> Find(int value) const {
        int group = m_groups.Find({static_cast<uint32_t>(value)});
        if (group < 0)
            return {};
        const uint32_t* start = &m_starts[static_cast<size_t>(group)];
        return {&m_records[start[0]], start[1] - start[0]};
    }

private:
    std::vector<const Record*> m_records; // those with the same value side by side
    std::vector<uint32_t> m_starts;       // where each value begins, and the end
    KeyIndex<1> m_groups;
};

} // namespace client
