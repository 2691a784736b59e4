// Scripts are packed once they are known to be free of slips of the pen; scrambled when their bundle has a key.
#include <memory>

#include <lua.hpp>

#include "client/toolbox/MobileUtil.h"
#include "engine/base/Numbers.h"
#include "tools/packer/Source.h"

namespace tools {

namespace {

void CheckSyntax(const SourceFile& file) {
    std::unique_ptr<lua_State, void (*)(lua_State*)> state(luaL_newstate(), lua_close);
    auto* text = reinterpret_cast<const char*>(file.bytes.data());
    if (luaL_loadbuffer(state.get(), text, file.bytes.size(), ("@" + file.path).c_str()))
        throw ContentError(lua_tostring(state.get(), -1));
}

engine::BundleObject ImportScript(const SourceFile& file) {
    CheckSyntax(file);
    if (file.bundle->key.empty())
        return {file.name, "data", file.bytes};
    std::optional<int32_t> key = engine::ParseNumber<int32_t>(file.bundle->key);
    if (!key)
        throw ContentError(file.path + ":1: the key of the script's bundle is no whole number");
    return {file.name, "data", client::MobileUtil::Encode(file.bytes, static_cast<uint32_t>(*key))};
}

const Importer g_script(".lua", ImportScript);

} // namespace

} // namespace tools
