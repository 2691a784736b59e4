/*
 * Gives client code access to a script table by name or by index, and calls the functions in it.
 * The overloads of SetData and GetData only turn their key into a Value; Set and Get then check
 * the table, the running scripts and the key. Reading under a bad key gives none, and writing does
 * nothing. Call keeps the function it found in the caller's own callback.
 */
#include "client/script/helpers/LuaTableWrapper.h"

#include "client/core/Helper.h"
#include "client/toolbox/XUtil.h"
#include "engine/scripts/ScriptRuntime.h"

namespace client {

namespace {

bool CanBeKey(const Value& key) {
    // An index has to be 1 or more, as script lists count from 1, and a name can't be empty.
    return key.Is<std::string>() ? !key.As<std::string>().empty() : key.As<int>() > 0;
}

} // namespace

bool LuaTableWrapper::Valid() const {
    return m_cLuaTable && ScriptRuntime::Current();
}

void LuaTableWrapper::Set(const Value& key, const Value& value) {
    if (Valid() && CanBeKey(key))
        m_cLuaTable->Set(key, value);
}
void LuaTableWrapper::Fill(const Value& key, const std::vector<Value>& values) {
    Value entry = Get(key);
    // Fills a table that is already there and creates none.
    if (!entry.Is<std::shared_ptr<ScriptTable>>())
        return;
    // The first value goes to 1. Entries past the last value stay: three values over a list of
    // five leave 4 and 5 as they were.
    for (size_t i = 0; i < values.size(); ++i)
        entry.As<std::shared_ptr<ScriptTable>>()->Set(static_cast<int>(i + 1), values[i]);
}
Value LuaTableWrapper::Get(const Value& key) const {
    return Valid() && CanBeKey(key) ? m_cLuaTable->Get(key, TypeOf<Value>()) : Value();
}

void LuaTableWrapper::SetData(const std::string& strName, const Value& cValue) {
    Set(strName, cValue);
}
void LuaTableWrapper::SetData(int nIndex, const Value& cValue) {
    Set(nIndex, cValue);
}
void LuaTableWrapper::SetData(const std::string& strName, const std::vector<Value>& cArrayValue) {
    Fill(strName, cArrayValue);
}
void LuaTableWrapper::SetData(int nIndex, const std::vector<Value>& cArrayValue) {
    Fill(nIndex, cArrayValue);
}
Value LuaTableWrapper::GetData(const std::string& strName) const {
    return Get(strName);
}
Value LuaTableWrapper::GetData(int nIndex) const {
    return Get(nIndex);
}

Value LuaTableWrapper::Call(AnyCallback& function, const std::string& name, std::vector<Value> arguments,
                            bool logsPlainly) const {
    try {
        // The name is looked up only while the callback is empty. A function that the script puts
        // in its place later isn't noticed until then.
        if (!function) {
            Value found = Get(name);
            if (!found.Is<AnyCallback>())
                return {};
            function = found.As<AnyCallback>();
        }
        return function(arguments);
    } catch (const std::exception& error) {
        Helper::LogError(logsPlainly ? error.what() : XUtil::FormatException(error));
        // Forgets the function after a failure, so the next call looks the name up again.
        function = {};
        return {};
    }
}

} // namespace client
