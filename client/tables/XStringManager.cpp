/*
 * Loads the numbered texts, indexes them by column 0 and fills script values into their
 * placeholders. Unlike KeyMgr, Init builds the index at once and takes a later blob too, replacing
 * file and index together.
 */
#include "client/tables/XStringManager.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/objects/description/Class.h"

namespace client {

namespace {

// Scripts have only one kind of number, so a whole one counts as an integer: `{0:D2}` needs that.
TextArgument ArgumentOf(const Value& value, const std::string& text) {
    // Has its own case because the upper half of this range does not fit into int64_t.
    if (value.Is<uint64_t>())
        return value.As<uint64_t>();
    if (value.Is<float>())
        return value.As<float>();
    // 5.0 becomes the integer 5, while 2.5 stays a double. The bound keeps the cast within int64_t
    // and leaves infinity a double; NaN fails the comparison with its own truncation.
    if (std::optional<double> number = value.Is<double>() ? value.To<double>() : std::nullopt)
        return *number == std::trunc(*number) && std::abs(*number) < 1e15 ? TextArgument(static_cast<int64_t>(*number))
                                                                          : TextArgument(*number);
    bool isNumber = value.Kind() >= ValueKind::Int8 && value.Kind() <= ValueKind::Int64;
    return isNumber ? TextArgument(*value.Integer()) : TextArgument(text);
}

} // namespace

XStringManager& XStringManager::SP() {
    // Never deleted, so the texts can still be read while other static objects are destroyed.
    static auto* instance = new XStringManager;
    return *instance;
}

bool XStringManager::Init(std::span<const uint8_t> data, std::string_view cfgName, std::shared_ptr<const void> memory) {
    if (!data.data()) {
        LogError("[ERROR] Failed to init XStringManager, text is null");
        return false;
    }
    if (int code = m_file.readFile(data, std::move(memory))) {
        LogError("[ERROR] Failed to init XStringManager:XStringManager, retCode ={}, table {}", code, cfgName);
        return false;
    }
    // Wrong column types are only logged; the blob is kept and indexed all the same.
    if (m_file.getFieldType(0) != DataType::dtInt || m_file.getFieldType(1) != DataType::dtString)
        LogError("table {}: a number and a text are needed in columns 0 and 1", cfgName);
    // Must follow each successful readFile, since the index holds row positions of that very blob.
    // The cast to uint32_t matches the one in GetString, so negative numbers are found as well.
    m_index.Build(static_cast<size_t>(m_file.GetRowColumn().first), [this](size_t row) {
        return KeyIndex<1>::Key{static_cast<uint32_t>(m_file.Get<int32_t>(static_cast<int>(row), 0))};
    });
    return true;
}

std::string XStringManager::FormatWith(std::string_view text, std::span<const Value> args) {
    // All texts are made before the first argument, so the growing vector cannot move a string
    // that an argument refers to.
    std::vector<std::string> texts;
    for (const Value& arg : args)
        texts.push_back(arg.ToText());
    std::vector<TextArgument> arguments;
    for (size_t i = 0; i < args.size(); ++i)
        arguments.push_back(ArgumentOf(args[i], texts[i]));
    return FormatText(text, std::span<const TextArgument>(arguments));
}

const ClassInfo& XStringManager::Class() const {
    return ClassOf<XStringManager>();
}
DESCRIBE(XStringManager) {
    METHOD(Sp);
    METHOD(GetString);
    METHOD(getString);
    // Format itself is a template without a single address, so scripts get FormatValues under that
    // name.
    self.Method<&XStringManager::FormatValues>("Format");
}

} // namespace client
