// Hands data of the client over to scripts, as tables of their own. Nothing uses it yet.
#pragma once

#include <memory>
#include <string>

#include "client/core/data/NewDictionary.h"

namespace client {

class LuaExport {
public:
    // For each key a list of further ones, which scripts keep when they drop a table's content.
    static inline NewDictionary NotFlushLuaTabAndKey;

    // A function of a global table, as a method. Nothing happens where there is none.
    static void Call(const std::string& className, const std::string& functionName, Arguments args);

    // Whatever is no table comes back as it is. A table is copied into a new one, with all tables inside: keys that
    // read as a whole number become numbers, others texts. None when a table holds itself.
    static Value PushLuaData(const Value& obj);
    // The same, into a table. False when nothing stands there now.
    static bool PushLuaData(const std::shared_ptr<ScriptTable>& table, const Value& key, const Value& value);

    // Only the first one for a key counts.
    static void AddNotLuaFlushKey(const Value& key, const Value& keykey);
    static bool IsContainsNotFlushLuaKey(const Value& key, const Value& keykey);
};

} // namespace client
