/*
 * Copies script tables into new ones with tidied keys, calls methods of global tables, and keeps
 * lists of keys that are to survive a flush. PushLuaData begins a copy with an empty helper table,
 * in which Copy notes the state of each table it meets. Failures while copying end there as none
 * and don't reach the caller as exceptions. The lists of keys are shared by the whole program.
 */
#include "client/script/helpers/LuaExport.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/scripts/ScriptRuntime.h"

namespace client {

namespace {

using Table = std::shared_ptr<ScriptTable>;

constexpr int deepest = 100;

// Both 12 and "12" become the number 12. 0 also stands for "no number" here, so it becomes the
// text "0", and so do numbers beyond 32 bits stay texts.
Value KeyOf(const Value& key) {
    std::string text = key.ToText();
    int32_t number = engine::ParseNumber<int32_t>(text).value_or(0);
    return number != 0 ? Value(number) : Value(text);
}

// A table that stands in several places is copied once; `copies` knows each, and marks those under way.
Value Copy(const Value& value, ScriptRuntime& scripts, ScriptTable& copies, int depth) {
    if (!value.Is<Table>())
        return value;
    // None means not met yet, true means under way, and a table is the finished copy.
    Value known = copies.Get(value, engine::TypeOf<Value>());
    if (known.Is<Table>())
        return known;
    // The outermost table has depth 0, so 100 levels pass and the next one throws.
    if (!known.IsNone() || depth == deepest)
        throw engine::ValueError("a table holds itself, or too many inside each other");
    // Has to come before the loop, or a table inside itself wouldn't be recognised.
    copies.Set(value, true);
    const Table& table = value.As<Table>();
    Table copy = scripts.NewTable();
    // Keys that become equal, such as 1 and "1", share one place, and the later one in Keys()
    // wins.
    for (const Value& key : table->Keys())
        copy->Set(KeyOf(key), Copy(table->Get(key, engine::TypeOf<Value>()), scripts, copies, depth + 1));
    copies.Set(value, copy);
    return copy;
}

} // namespace

void LuaExport::Call(const std::string& className, const std::string& functionName, Arguments args) {
    if (ScriptRuntime* scripts = ScriptRuntime::Current())
        scripts->CallMethod(className, functionName, args);
}

Value LuaExport::PushLuaData(const Value& obj) {
    if (!obj.Is<Table>())
        return obj;
    ScriptRuntime* scripts = ScriptRuntime::Current();
    if (!scripts)
        return {};
    try {
        return Copy(obj, *scripts, *scripts->NewTable(), 0);
    } catch (const std::exception&) {
        // Drops a half-made copy, so the caller gets either the whole table or none.
        return {};
    }
}

bool LuaExport::PushLuaData(const Table& table, const Value& key, const Value& value) {
    if (!table)
        return false;
    Value stored = PushLuaData(value);
    // Stored even when the copy failed, so what stood at the key is replaced by none and the
    // result is false.
    table->Set(KeyOf(key), stored);
    return !stored.IsNone();
}

void LuaExport::AddNotLuaFlushKey(const Value& key, const Value& keykey) {
    // A second call with the same key changes nothing, not even with another `keykey`.
    if (!NotFlushLuaTabAndKey.ContainsKey(key))
        NotFlushLuaTabAndKey.Add(key, std::vector<Value>{keykey});
}

bool LuaExport::IsContainsNotFlushLuaKey(const Value& key, const Value& keykey) {
    Value keys = NotFlushLuaTabAndKey[key];
    if (!keys.Is<std::vector<Value>>())
        return false;
    const std::vector<Value>& list = keys.As<std::vector<Value>>();
    return std::find(list.begin(), list.end(), keykey) != list.end();
}

} // namespace client
