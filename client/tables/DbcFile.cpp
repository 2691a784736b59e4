/*
 * Checks a table's blob, takes it over and reads its cells by row and column. Check compares the
 * announced lengths with the real one before readFile sets its pointers into the rows and texts.
 * From then on m_memory keeps those bytes alive, and getData uses the column's type to choose how
 * a cell is read.
 */
#include "client/tables/DbcFile.h"

#include <bit>

#include "engine/objects/description/Value.h"

namespace client {

static_assert(std::endian::native == std::endian::little, "blobs are read as they stand in memory");

namespace {

// Copies the bytes because the blob needn't be aligned for the struct. The caller must have made
// sure that a whole header is there.
TDBCHead HeadOf(std::span<const uint8_t> data) {
    TDBCHead head;
    std::memcpy(&head, data.data(), sizeof(head));
    return head;
}

// Whether so many bytes are left; takes them off.
bool Take(size_t& left, uint64_t count, uint64_t size) {
    // Dividing avoids a product that could overflow: with 100 bytes left, 3 items of 40 fail
    // because 3 > 100 / 40 = 2. A size of 0 takes nothing and must not reach the division.
    if (size && count > left / size)
        return false;
    left -= count * size;
    return true;
}

template <class T>
std::vector<T> Copy(const TableList<T>& list) {
    return {list.begin(), list.end()};
}

} // namespace

int DbcFile::Check(std::span<const uint8_t> data) {
    if (data.size() < HEADER_LENDTH)
        return -2;
    TDBCHead head = HeadOf(data);
    size_t left = data.size() - HEADER_LENDTH;
    // Rows without bytes could be announced by the billion in a blob of 24.
    bool hasEmptyRows = head.countRecord > 0 && head.sizeRecord == 0;
    // What remains after rows and descriptors must be exactly the texts. For 2 rows of 8 bytes, 1
    // column and 10 bytes of text, the blob has 62 bytes: 38 are left after the header, 22 after
    // the rows and 10 after the descriptor.
    if (hasEmptyRows || !Take(left, head.countRecord, head.sizeRecord) || !Take(left, head.countField, FIELD_LENDTH) ||
        left != head.sizeString)
        return -3;
    return head.magic == TDBC_MAGIC ? 0 : -4;
}

int DbcFile::readFile(std::span<const uint8_t> data, std::shared_ptr<const void> memory) {
    // Returns before any member changes, so a refused blob leaves the loaded table usable.
    if (int code = Check(data))
        return code;
    if (!memory) {
        auto copy = std::make_shared<std::vector<uint8_t>>(data.begin(), data.end());
        // From here on the span must show the copy, as the pointers taken below outlive the
        // caller's bytes.
        data = *copy;
        memory = std::move(copy);
    }
    m_memory = std::move(memory);
    m_head = HeadOf(data);
    m_rows = data.data() + HEADER_LENDTH;
    m_rowsSize = static_cast<size_t>(m_head.countRecord) * m_head.sizeRecord;
    m_fields.resize(m_head.countField);
    size_t fieldsSize = m_fields.size() * FIELD_LENDTH;
    // Without columns there is nothing to copy, and the empty vector's pointer may be null, which
    // memcpy doesn't allow.
    if (fieldsSize)
        std::memcpy(m_fields.data(), m_rows + m_rowsSize, fieldsSize);
    m_strings = {reinterpret_cast<const char*>(m_rows) + m_rowsSize + fieldsSize, m_head.sizeString};
    return 0;
}

std::string_view DbcFile::GetFiledName(int nColumn) const {
    if (static_cast<uint32_t>(nColumn) >= m_head.countField)
        return {};
    const field_data& field = m_fields[static_cast<size_t>(nColumn)];
    return ReadBuffString(static_cast<int>(field.name), field.nameWidth);
}

DataType DbcFile::getFieldType(int nColumn) const {
    if (static_cast<uint32_t>(nColumn) >= m_head.countField)
        return DataType::dtNull;
    DataType type = m_fields[static_cast<size_t>(nColumn)].type;
    return type < DataType::dtTypeMax ? type : DataType::dtNull;
}

std::string_view DbcFile::ReadBuffString(int nIndex, int nWidth) const {
    // The sum is made in size_t, since two large int values could overflow before the comparison.
    if (nIndex < 0 || nWidth < 0 || static_cast<size_t>(nIndex) + static_cast<size_t>(nWidth) > m_strings.size())
        return {};
    return m_strings.substr(static_cast<size_t>(nIndex), static_cast<size_t>(nWidth));
}

engine::Value DbcFile::getData(int nRow, int nColumn) const {
    if (!HasCell(nRow, nColumn))
        return {};
    // HasCell vouches for row and column only. The offset comes from the blob, so Read checks the
    // position against the end of the rows.
    size_t position = Position(nRow, nColumn);
    switch (getFieldType(nColumn)) {
    case DataType::dtNull:
    case DataType::dtTypeMax:
        return {};
    case DataType::dtChar:
        return Read<int8_t>(position);
    case DataType::dtByte:
        return Read<uint8_t>(position);
    case DataType::dtShort:
        return Read<int16_t>(position);
    case DataType::dtWord:
        return Read<uint16_t>(position);
    case DataType::dtInt:
        return Read<int32_t>(position);
    case DataType::dtUint:
        return Read<uint32_t>(position);
    case DataType::dtFloat:
        return Read<float>(position);
    case DataType::dtInt64:
        return Read<int64_t>(position);
    case DataType::dtCharList:
        // Lists are copied into vectors, so these values don't look into the blob.
        return Copy(Read<TableList<int8_t>>(position));
    case DataType::dtByteList:
        return Copy(Read<TableList<uint8_t>>(position));
    case DataType::dtShortList:
        return Copy(Read<TableList<int16_t>>(position));
    case DataType::dtWordList:
        return Copy(Read<TableList<uint16_t>>(position));
    case DataType::dtIntList:
        return Copy(Read<TableList<int32_t>>(position));
    case DataType::dtUintList:
        return Copy(Read<TableList<uint32_t>>(position));
    case DataType::dtFloatList:
        return Copy(Read<TableList<float>>(position));
    case DataType::dtInt64List:
        return Copy(Read<TableList<int64_t>>(position));
    case DataType::dtString:
        return Read<std::string_view>(position);
    case DataType::dtVctor3:
        return std::vector<float>{Read<float>(position), Read<float>(position + sizeof(float)),
                                  Read<float>(position + 2 * sizeof(float))};
    }
    return {};
}

int DbcFile::DataSize(DataType nType, int nArrayCount) {
    constexpr int sizes[] = {0, 1, 1, 2, 2, 4, 4, 4, 8};
    if (nType <= DataType::dtInt64)
        return sizes[static_cast<int>(nType)];
    // A list takes one byte for its length and then its elements. Subtracting dtInt64 leads to the
    // element's type: dtIntList is 13, 13 - 8 = 5 is dtInt with 4 bytes, so 3 elements take 4 * 3
    // + 1 = 13.
    if (nType <= DataType::dtInt64List)
        return sizes[static_cast<int>(nType) - static_cast<int>(DataType::dtInt64)] * nArrayCount + 1;
    // A text's cell holds two 32-bit numbers, its place and its width, and a vector holds three
    // floats.
    return nType == DataType::dtString ? 8 : nType == DataType::dtVctor3 ? 12 : 0;
}

} // namespace client
