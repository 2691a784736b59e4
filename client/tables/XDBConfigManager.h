// Every table that can be loaded, by the name of the asset that holds its blob.
#pragma once

#include <string>
#include <string_view>
#include <unordered_map>

#include "client/core/Singleton.h"
#include "client/tables/IConfigManager.h"

namespace client {

class XDBConfigManager : public XSingleton<XDBConfigManager> {
    DESCRIBED(XDBConfigManager, Object)

public:
    // Registers the client's own tables.
    void Init();

    // The first one under a name stays.
    void AddConfigManager(const std::string& key, IConfigManager* conf);
    // Makes a table for scripts, by an ECfgKeyType. An unknown one makes none.
    void AddLuaConfigManager(const std::string& configItemName, int keyType);

    bool ContainsConfigManager(const std::string& name) const { return m_ConfigList.contains(name); }
    IConfigManager* GetConfigManager(const std::string& name) const;

private:
    std::unordered_map<std::string, Ref<IConfigManager>> m_ConfigList;
};

} // namespace client
