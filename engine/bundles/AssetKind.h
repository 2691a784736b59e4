// The kinds of objects that a bundle can hold. Each registers itself beside its class:
//
//   static const AssetKind g_kind("texture", ClassOf<Texture>(), Prepare, Make);
#pragma once

#include <memory>
#include <span>
#include <string_view>

#include "engine/objects/description/Class.h"

namespace engine {

class BundleContext;

class AssetKind {
public:
    // On any thread: what takes long, such as decoding. Throws when the bytes are damaged. May be null.
    using Prepare = std::shared_ptr<void> (*)(std::span<const uint8_t> bytes);
    // On the main thread: the object, out of what was prepared or of the bytes, which stay as long as the bundle
    // and all objects made from it.
    using Make = Object* (*)(BundleContext& context, std::span<const uint8_t> bytes, std::shared_ptr<void> prepared);

    AssetKind(std::string_view name, const ClassInfo& type, Prepare prepare, Make make);

    static const AssetKind* Find(std::string_view name);

    std::string_view name;
    const ClassInfo& type;
    Prepare prepare;
    Make make;
};

// What an object that is being made can ask of its bundle.
class BundleContext {
public:
    // An object that the bundle refers to, of its own or of another bundle, by the number the packer gave it.
    // None, with an error line, when it isn't there.
    virtual Object* Resolve(uint32_t reference, const ClassInfo& kind) = 0;
    // Keeps the bytes of the bundle in memory as long as it lives.
    virtual std::shared_ptr<const void> Memory() const = 0;
    virtual std::string_view ObjectName() const = 0;

protected:
    ~BundleContext() = default;
};

} // namespace engine
