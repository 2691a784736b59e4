/*
 * Splits the whole text once and then reads cells of the row at CurrentLine. That starts before
 * the first row, so Next has to be called before the first read; access by title looks up the
 * column first.
 */
#include "client/boot/helpers/TabFile.h"

#include <algorithm>

#include "client/core/helpers/StringUtil.h"

namespace client {

TabFile::TabFile(std::string strFileName, std::string_view strContent) : m_fileName(std::move(strFileName)) {
    for (const std::string& line : StringUtil::split(strContent, "\r\n")) {
        if (line.empty())
            continue;
        std::vector<std::string> cells = StringUtil::split(line, "\t");
        if (m_title.empty())
            m_title = std::move(cells);
        else
            m_body.push_back(std::move(cells));
    }
}

std::optional<std::string> TabFile::getValueString(int nColIndex) const {
    // Before the first row, -1 turns into a huge index, which at() refuses.
    const std::vector<std::string>& row = m_body.at(static_cast<size_t>(CurrentLine));
    if (nColIndex >= 0 && nColIndex < static_cast<int>(row.size()))
        return row[static_cast<size_t>(nColIndex)];
    // Reached for a title that wasn't found, which comes as -1, and for a row with fewer cells
    // than the titles.
    Helper::LogErrorFormat("TabFile:{0} Wrong ColIndex: {1} At Line: {2}", m_fileName, nColIndex, CurrentLine);
    return std::nullopt;
}

int TabFile::Find(std::string_view title) const {
    auto found = std::ranges::find(m_title, title);
    return found == m_title.end() ? -1 : static_cast<int>(found - m_title.begin());
}

} // namespace client
