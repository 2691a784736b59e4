// Reads the blob of one configuration table: a header, rows of fixed width, one descriptor for each column and a
// block of texts. Cells are read in place, so a table needs no more memory than its blob.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "client/tables/TableList.h"

namespace engine {
class Value;
}

namespace client {

// The types of a column, by the number that stands for them in the blob.
enum class DataType : uint8_t {
    dtNull,
    dtChar,
    dtByte,
    dtShort,
    dtWord,
    dtInt,
    dtUint,
    dtFloat,
    dtInt64,
    dtCharList,
    dtByteList,
    dtShortList,
    dtWordList,
    dtIntList,
    dtUintList,
    dtFloatList,
    dtInt64List,
    dtString,
    dtVctor3,
    dtTypeMax
};

// The blob's first 24 bytes, as they stand there.
struct TDBCHead {
    uint32_t magic;
    uint32_t version;
    uint32_t countRecord;
    uint32_t countField;
    uint32_t sizeRecord;
    uint32_t sizeString;
};

// One column, as it stands in the blob. Nothing relies on `width` and `arrayCount`: a list tells its own length.
struct field_data {
    uint32_t name; // where the column's name stands in the texts
    uint8_t nameWidth;
    DataType type;
    uint16_t offset; // of the cell within a row
    uint16_t width;
    uint16_t arrayCount;
};

class DbcFile {
public:
    static constexpr uint32_t TDBC_MAGIC = 52186;
    static constexpr uint32_t TDBC_VERSION = 2;
    static constexpr size_t HEADER_LENDTH = sizeof(TDBCHead);
    static constexpr size_t FIELD_LENDTH = sizeof(field_data);

    // Takes over the blob and answers 0, or refuses it and keeps what it had: -2 when there is no whole header, -3
    // when the length is not what the header announces, -4 when it is no table at all. The blob is copied, unless the
    // memory that it lies in is given, which then stays as long as it is read.
    int readFile(std::span<const uint8_t> data, std::shared_ptr<const void> memory = nullptr);

    // What readFile would answer.
    static int Check(std::span<const uint8_t> data);

    bool IsLoaded() const { return m_head.magic == TDBC_MAGIC; }

    // The number of rows and of columns.
    std::pair<int, int> GetRowColumn() const {
        return {static_cast<int>(m_head.countRecord), static_cast<int>(m_head.countField)};
    }
    std::string_view GetFiledName(int nColumn) const;
    // dtNull for a column that doesn't exist or has an unknown type.
    DataType getFieldType(int nColumn) const;

    // The cell as a value of its column's type; none when there is no such cell.
    engine::Value getData(int nRow, int nColumn) const;

    // The cell of a column that has exactly this type; 0, or an empty text or list, when there is none. Texts and
    // lists look into the table.
    template <class T>
    T Get(int nRow, int nColumn) const;

    // A part of the texts; empty when it doesn't lie inside them.
    std::string_view ReadBuffString(int nIndex, int nWidth) const;

    // Bytes that a cell takes in a row.
    static int DataSize(DataType nType, int nArrayCount);

private:
    template <class T>
    T Read(size_t position) const;

    // Where the cell begins, perhaps past the end of the rows.
    size_t Position(int nRow, int nColumn) const {
        return static_cast<size_t>(nRow) * m_head.sizeRecord + m_fields[static_cast<size_t>(nColumn)].offset;
    }
    bool HasCell(int nRow, int nColumn) const {
        return static_cast<uint32_t>(nRow) < m_head.countRecord && static_cast<uint32_t>(nColumn) < m_head.countField;
    }

    TDBCHead m_head{};
    std::shared_ptr<const void> m_memory;
    const uint8_t* m_rows = nullptr;
    size_t m_rowsSize = 0;
    std::vector<field_data> m_fields;
    std::string_view m_strings;
};

namespace detail {

template <class T>
inline constexpr DataType dataTypeOf = DataType::dtNull;
template <>
inline constexpr DataType dataTypeOf<int8_t> = DataType::dtChar;
template <>
inline constexpr DataType dataTypeOf<uint8_t> = DataType::dtByte;
template <>
inline constexpr DataType dataTypeOf<int16_t> = DataType::dtShort;
template <>
inline constexpr DataType dataTypeOf<uint16_t> = DataType::dtWord;
template <>
inline constexpr DataType dataTypeOf<int32_t> = DataType::dtInt;
template <>
inline constexpr DataType dataTypeOf<uint32_t> = DataType::dtUint;
template <>
inline constexpr DataType dataTypeOf<float> = DataType::dtFloat;
template <>
inline constexpr DataType dataTypeOf<int64_t> = DataType::dtInt64;
template <>
inline constexpr DataType dataTypeOf<std::string_view> = DataType::dtString;
// The list types follow the plain ones in the same order.
template <class T>
inline constexpr DataType dataTypeOf<TableList<T>> =
    static_cast<DataType>(static_cast<int>(dataTypeOf<T>) + static_cast<int>(DataType::dtInt64));

template <class T>
struct ListElement {
    using Type = void;
};
template <class T>
struct ListElement<TableList<T>> {
    using Type = T;
};

} // namespace detail

template <class T>
T DbcFile::Get(int nRow, int nColumn) const {
    static_assert(detail::dataTypeOf<T> != DataType::dtNull, "no column has this type");
    if (!HasCell(nRow, nColumn) || m_fields[static_cast<size_t>(nColumn)].type != detail::dataTypeOf<T>)
        return {};
    return Read<T>(Position(nRow, nColumn));
}

template <class T>
T DbcFile::Read(size_t position) const {
    using Element = typename detail::ListElement<T>::Type;
    if constexpr (std::is_same_v<T, std::string_view>) {
        return ReadBuffString(Read<int32_t>(position), Read<int32_t>(position + sizeof(int32_t)));
    } else if constexpr (!std::is_void_v<Element>) {
        uint8_t size = Read<uint8_t>(position);
        if (size == 0)
            return {};
        size_t stored = (m_rowsSize - position - 1) / sizeof(Element);
        return {m_rows + position + 1, size, static_cast<uint8_t>(stored < size ? stored : size)};
    } else {
        T value{};
        if (position + sizeof(T) <= m_rowsSize)
            std::memcpy(&value, m_rows + position, sizeof(T));
        return value;
    }
}

} // namespace client
