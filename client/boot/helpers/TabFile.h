// A small table held as text: a line of titles, then one line for each row, cells separated by tabs. Lines end with
// carriage return and line feed; empty ones don't count.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Helper.h"
#include "engine/base/Numbers.h"

namespace client {

// A cell that is missing reads as none or 0 and one that doesn't fit as 0, each with an error line. Reading before the
// first row or behind the last throws std::out_of_range.
class TabFile {
public:
    TabFile(std::string strFileName, std::string_view strContent);

    void Begin() { CurrentLine = -1; }
    // On to the next row; false behind the last.
    bool Next() { return ++CurrentLine < static_cast<int>(m_body.size()); }
    int CurrentLine = -1;

    const std::vector<std::string>& getTitleData() const { return m_title; }
    std::optional<std::string> getValueString(int nColIndex) const;
    std::optional<std::string> GetString(std::string_view strColName) const { return getValueString(Find(strColName)); }

    int32_t GetInt32(int column) const { return GetNumber<int32_t>(column); }
    int32_t GetInt32(std::string_view column) const { return GetNumber<int32_t>(Find(column)); }
    uint32_t GetUInt32(int column) const { return GetNumber<uint32_t>(column); }
    uint32_t GetUInt32(std::string_view column) const { return GetNumber<uint32_t>(Find(column)); }
    double GetDouble(int column) const { return GetNumber<double>(column); }
    double GetDouble(std::string_view column) const { return GetNumber<double>(Find(column)); }
    float GetFloat(int column) const { return static_cast<float>(GetDouble(column)); }
    float GetFloat(std::string_view column) const { return static_cast<float>(GetDouble(column)); }

    // As any type that a text can be read as.
    template <class T>
    T Get(int column) const {
        std::optional<T> value = Value(getValueString(column).value_or("")).To<T>();
        if (!value)
            Helper::LogErrorFormat("TabFile: {0} Wrong Format: {1}:{2}", m_fileName, column, CurrentLine);
        return value.value_or(T());
    }
    template <class T>
    T Get(std::string_view column) const {
        if (Find(column) >= 0)
            return Get<T>(Find(column));
        Helper::LogError("TabFile: read data error" + m_fileName + std::string(column));
        return T();
    }

private:
    // The first column with that title, -1 without one.
    int Find(std::string_view title) const;

    template <class T>
    T GetNumber(int column) const {
        std::optional<std::string> cell = getValueString(column);
        if (!cell)
            return 0;
        std::optional<T> number = ParseNumber<T>(*cell);
        if (!number)
            Helper::LogErrorFormat("TabFile: {0}Wrong Format: {1} : {2}", m_fileName, column, CurrentLine);
        return number.value_or(T());
    }

    std::string m_fileName;
    std::vector<std::string> m_title;
    std::vector<std::vector<std::string>> m_body;
};

} // namespace client
