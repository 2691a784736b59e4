// Whatever the blob of a table can be loaded into.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Prelude.h"
#include "engine/objects/Object.h"

// As DESCRIBED of engine/objects/description/Class.h, for headers that every typed table includes: it leaves the heavy
// one to the source file.
#define LIGHTLY_DESCRIBED(Type, BaseType)                                                                              \
public:                                                                                                                \
    using Base = BaseType;                                                                                             \
    using Self = Type;                                                                                                 \
    static void Describe(::engine::ClassBuilder<Type>& self);                                                          \
    const ::engine::ClassInfo& Class() const override;                                                                 \
                                                                                                                       \
private:

namespace client {

class IConfigManager : public Object {
    LIGHTLY_DESCRIBED(IConfigManager, Object)

public:
    // Takes over the blob: a copy, or the blob itself when the memory that it lies in is given. A refused one is
    // logged and leaves the earlier one as it is.
    virtual bool Init(std::span<const uint8_t> data, std::string_view cfgName,
                      std::shared_ptr<const void> memory = nullptr) = 0;

private:
    bool InitFromScript(const std::vector<uint8_t>& data, const std::string& cfgName) { return Init(data, cfgName); }
};

} // namespace client
