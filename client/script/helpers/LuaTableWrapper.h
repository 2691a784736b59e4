// A table of the scripts, for client code that reads, fills and calls it over a longer time. Nothing uses it yet.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/Callback.h"

namespace client {

class LuaTableWrapper {
public:
    explicit LuaTableWrapper(std::shared_ptr<ScriptTable> table) : m_cLuaTable(std::move(table)) {}

    // There is a table, and scripts run.
    bool Valid() const;
    std::shared_ptr<ScriptTable> LuaTable() const { return Valid() ? m_cLuaTable : nullptr; }

    // Under a name that is not empty, or a number above 0.
    void SetData(const std::string& strName, const Value& cValue);
    void SetData(int nIndex, const Value& cValue);
    // Into the table that stands there already, from 1 on.
    void SetData(const std::string& strName, const std::vector<Value>& cArrayValue);
    void SetData(int nIndex, const std::vector<Value>& cArrayValue);
    Value GetData(const std::string& strName) const;
    Value GetData(int nIndex) const;

    // Calls a function of the table, plainly, with up to three arguments or a list of them. The callback keeps the
    // function for the next time, and is emptied by an error, which is only logged.
    template <class... P>
        requires(sizeof...(P) <= 3 && (!std::is_same_v<P, std::vector<Value>> && ...))
    Value CallMethod(AnyCallback& cResFunc, const std::string& strFunc, const P&... params) const {
        return Call(cResFunc, strFunc, {Value(params)...}, sizeof...(P) == 1);
    }
    Value CallMethod(AnyCallback& cResFunc, const std::string& strFunc, const std::vector<Value>& aParams) const {
        return Call(cResFunc, strFunc, aParams, false);
    }

private:
    Value Get(const Value& key) const;
    void Set(const Value& key, const Value& value);
    void Fill(const Value& key, const std::vector<Value>& values);
    Value Call(AnyCallback& function, const std::string& name, std::vector<Value> arguments, bool logsPlainly) const;

    std::shared_ptr<ScriptTable> m_cLuaTable;
};

} // namespace client
