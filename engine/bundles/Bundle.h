// One file of named, typed objects: templates, textures, sounds, texts. Objects are made when they are first asked
// for, and refer to objects of other bundles, which must be open by then.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/bundles/AssetKind.h"
#include "engine/objects/Routine.h"

namespace engine {

class Bundle : public Object {
    DESCRIBED(Bundle, Object)

public:
    // Opens a file at once; none, with one error line, when it is missing or damaged. The same file is never open
    // twice: a pending load of it is finished here and now.
    static Bundle* Load(const std::string& path);

    // Reads the file and decodes its objects in the background. The answer arrives in a later frame, at once when
    // the file is already open; none when it failed.
    static Answer<Ref<Bundle>> LoadAsync(const std::string& path);
    static float Progress(const std::string& path); // of a pending load, 0 to 1; 1 when none is pending

    // A bundle in memory that stays, such as the program's own, or is kept by `memory`.
    static Bundle* Open(std::span<const uint8_t> bytes, const std::string& path,
                        std::shared_ptr<const void> memory = nullptr);

    ~Bundle() override;

    // The name under which other bundles refer to this one, for example "uiatlas/uiatlas_1".
    const std::string& Name() const;
    const std::string& Path() const { return m_path; }

    // Names match without regard to case, the first of equal ones counts; none when it is of another kind. A
    // component is found on the template of that name.
    Object* Get(std::string_view name, const ClassInfo& kind);
    template <class T>
    T* Get(std::string_view name) {
        return static_cast<T*>(Get(name, ClassOf<T>()));
    }
    // In packed order.
    std::vector<Object*> GetAll(const ClassInfo& kind);
    // All names, in packed order, and the class of each.
    std::vector<std::pair<std::string, const ClassInfo*>> List() const;

    // Closes the file. Its objects go with it, or stay as long as something refers to them.
    void Unload(bool withObjects);

    // Who hears of each file that can't be opened, or has an object in it that can't be made; on the main thread.
    static inline void (*whenFaulty)(const std::string& path) = nullptr;

    // Ends the objects of closed bundles that no scene object, template or other asset refers to by a described
    // field. Code that keeps one only in a field of its own keeps its bundle open instead.
    static void UnloadUnused();

    // The open bundle of that name, none when it is not open.
    static Bundle* Find(std::string_view name);
    // The first object of that name and kind in any open bundle.
    static Object* FindObject(std::string_view name, const ClassInfo& kind);
    template <class T>
    static T* FindObject(std::string_view name) {
        return static_cast<T*>(FindObject(name, ClassOf<T>()));
    }
    // Where an object came from; for the packer. Empty when it is from no open bundle.
    static std::pair<std::string, std::string> Origin(const Object& object);

private:
    struct Contents;
    class Context;
    friend class BundleLoader;

    Bundle(std::string path, std::shared_ptr<Contents> contents);
    Object* GetAt(size_t index);
    Object* MakeAt(size_t index);

    std::string m_path;
    std::shared_ptr<Contents> m_contents;
    std::vector<Ref<Object>> m_objects; // by position, none until first asked for
};

// A text or raw bytes, where they stand in the bundle.
class DataAsset : public Object {
    DESCRIBED(DataAsset, Object)

public:
    std::string name;

    std::span<const uint8_t> Bytes() const { return m_bytes; }
    std::string_view Text() const { return {reinterpret_cast<const char*>(m_bytes.data()), m_bytes.size()}; }
    // Whoever holds it may read the bytes also when the bundle is gone.
    const std::shared_ptr<const void>& Memory() const { return m_memory; }

    static DataAsset* Make(std::string_view name, std::span<const uint8_t> bytes, std::shared_ptr<const void> memory);

private:
    std::span<const uint8_t> m_bytes;
    std::shared_ptr<const void> m_memory;
};

// --- Writing, for the packer ---

struct BundleObject {
    std::string name;
    std::string kind; // of an AssetKind
    std::vector<uint8_t> bytes;
};

// An object of this bundle (with an empty bundle name) or of another one.
struct BundleReference {
    std::string bundle;
    std::string object;

    bool operator==(const BundleReference&) const = default;
};

std::vector<uint8_t> WriteBundle(const std::string& name, const std::vector<BundleObject>& objects,
                                 const std::vector<BundleReference>& references);

} // namespace engine
