// Every text that players see, by its number.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/tables/DbcFile.h"
#include "client/tables/IConfigManager.h"
#include "client/tables/KeyIndex.h"
#include "engine/base/FormatText.h"
#include "engine/objects/description/Value.h"

namespace client {

class XStringManager : public IConfigManager {
    LIGHTLY_DESCRIBED(XStringManager, IConfigManager)

public:
    static XStringManager& SP();
    static XStringManager& Sp() { return SP(); }

    // Column 0 holds the numbers, column 1 the texts. A later blob replaces all texts.
    bool Init(std::span<const uint8_t> data, std::string_view cfgName,
              std::shared_ptr<const void> memory = nullptr) override;

    // "-" for a number without a text. Stays until another blob is taken.
    std::string_view GetString(int id) const {
        int row = m_index.Find({static_cast<uint32_t>(id)});
        return row < 0 ? "-" : m_file.Get<std::string_view>(row, 1);
    }

    std::string_view getString(int id) const { return GetString(id); }

    // The text with the arguments in place of `{0}`, `{1:D2}` and so on. A malformed one is shown as it stands.
    template <class... Args>
    std::string Format(int id, const Args&... args) const {
        return FormatText(GetString(id), args...);
    }
    // The same for any text, with arguments as scripts and events bring them.
    static std::string FormatWith(std::string_view text, std::span<const Value> args);

private:
    std::string FormatValues(int id, const std::vector<engine::Value>& args) const {
        return FormatWith(GetString(id), args);
    }

    DbcFile m_file;
    KeyIndex<1> m_index;
};

} // namespace client
