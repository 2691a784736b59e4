// What the generated classes of the configuration tables are made of:
//
//     const XCfgItem* item = XCfgItemMgr::SP().GetConfig(id);
//     if (item && item->QualityLevel() > 3)
//
// Each table has a header of its own, "tables/XCfgItem.h". schema/tables tells its columns.
#pragma once

#include <concepts>

#include "client/tables/ColumnIndex.h"
#include "client/tables/KeyMgr.h"
#include "client/tables/TableSchema.h"

namespace client {

// One row. Texts and lists that it answers look into the table and stay for good.
template <class Self>
class TableRecord {
public:
    explicit TableRecord(int row) : m_row(row) {}

protected:
    template <class T>
    T Cell(int column) const {
        return s_file->template Get<T>(m_row, column);
    }

private:
    template <class, class, class>
    friend class TypedTable;

    static inline const DbcFile* s_file = nullptr; // a kind of record has one table

    int m_row;
};

// The manager of one table. It is made at the first use and lives to the end, and so do its records: who asks for
// the same row gets the same record. A table whose blob has not arrived is empty.
template <class Self, class Record, class Keys>
class TypedTable {
public:
    static Self& SP() { return _instance ? *_instance : *(_instance = new Self); }
    static Self& GetInstance() { return SP(); }

    // What the blob is loaded into, and what scripts see of the table.
    Keys& GetBase() { return m_mgr; }

    int GetRowCount() { return m_mgr.GetRowCount(); }

    // The record at a position from 0; none outside the table.
    const Record* GetOneRow(int nRowId) {
        size_t row = static_cast<size_t>(nRowId);
        return row < m_data.size() || row < Rows().size() ? &m_data[row] : nullptr;
    }

    // The first record with the key, or its position: none or -1 when there is none.
    const Record* GetConfig(int key)
        requires std::same_as<Keys, Lua1KeyMgr>
    {
        return Found(GetRowId(key));
    }
    int GetRowId(int key)
        requires std::same_as<Keys, Lua1KeyMgr>
    {
        return m_mgr.GetRowId(key);
    }
    const Record* GetConfig(int key1, int key2)
        requires std::same_as<Keys, Lua2KeyMgr>
    {
        return Found(GetRowId(key1, key2));
    }
    int GetRowId(int key1, int key2)
        requires std::same_as<Keys, Lua2KeyMgr>
    {
        return m_mgr.GetRowId(key1, key2);
    }

    // All records, in the order of the rows.
    std::span<const Record> Rows() {
        if (m_data.empty())
            InitData();
        return m_data;
    }

    // All records that have the value in a column of whole numbers, in the order of the rows. Quick enough to ask for
    // each item, entity or message:
    //     for (const XCfgRefreshMonster* spawn : spawns.Where<&XCfgRefreshMonster::SceneId>(scene))
    template <auto column>
    std::span<const Record* const> Where(int value) {
        static ColumnIndex<Record> index;
        if (!index.IsBuilt()) {
            if (Rows().empty())
                return {};
            index.Build(Rows(), column);
        }
        return index.Find(value);
    }

private:
    // The record of a row that exists; none for -1.
    const Record* Found(int row) {
        if (row < 0)
            return nullptr;
        if (m_data.empty())
            InitData();
        return &m_data[static_cast<size_t>(row)];
    }

    void InitData() {
        int rows = GetRowCount();
        m_data.reserve(static_cast<size_t>(rows));
        for (int row = 0; row < rows; ++row)
            m_data.emplace_back(row);
        Record::s_file = &m_mgr.File();
        if (rows > 0)
            ReportMissingColumns(Record::schema, m_mgr.File());
    }

    static inline Self* _instance = nullptr;

    Keys m_mgr;
    std::vector<Record> m_data;
};

} // namespace client
