/*
 * Maps asset names to the managers that take their blobs. Init enters the text manager and then
 * each schema that has an asset; scripts can add keyed tables of their own, and GetConfigManager
 * gives null for an unknown name.
 */
#include "client/tables/XDBConfigManager.h"

#include "client/tables/KeyMgr.h"
#include "client/tables/TableSchema.h"
#include "client/tables/XStringManager.h"
#include "tables/ECfgKeyType.h"

namespace client {

void XDBConfigManager::Init() {
    LogMessage("init cs config");
    // Comes first, so that the texts are not loaded as an ordinary table too.
    AddConfigManager("GameLang", &XStringManager::SP());
    for (const TableSchema* table : AllTables()) {
        // Calling manager() yields the table's manager before any blob has arrived.
        if (table->asset)
            AddConfigManager(table->asset, &table->manager());
    }
}

void XDBConfigManager::AddConfigManager(const std::string& key, IConfigManager* conf) {
    // emplace changes nothing when the name is taken, which is why the order of calls in Init
    // matters.
    m_ConfigList.emplace(key, conf);
}

void XDBConfigManager::AddLuaConfigManager(const std::string& configItemName, int keyType) {
    // Checked before anything is made, so a taken name does not leave a manager that nobody can
    // reach.
    if (ContainsConfigManager(configItemName) || keyType < 0 || keyType > ECfgKeyType::eUIntUInt)
        return;
    // Tables are never removed, so nobody needs to own them.
    if (keyType < ECfgKeyType::eByteByte)
        AddConfigManager(configItemName, new Lua1KeyMgr);
    else
        AddConfigManager(configItemName, new Lua2KeyMgr);
}

IConfigManager* XDBConfigManager::GetConfigManager(const std::string& name) const {
    auto found = m_ConfigList.find(name);
    return found == m_ConfigList.end() ? nullptr : found->second.Get();
}

DESCRIBE(XDBConfigManager) {
    METHOD(Sp);
    METHOD(Init);
    METHOD(AddConfigManager);
    METHOD(AddLuaConfigManager);
    METHOD(ContainsConfigManager);
    METHOD(GetConfigManager);
}

} // namespace client
