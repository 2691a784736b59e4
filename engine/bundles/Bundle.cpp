/*
 * Opens packed files as bundles, makes their objects when they are first asked for, and writes
 * such files. Contents::Read splits the bytes into entries, on a worker for LoadAsync, and the
 * main thread turns the result into an open Bundle. Get leads through GetAt and MakeAt to the
 * kind's make function, which can come back through Context::Resolve for other objects. Unload can
 * leave objects behind as orphans, which UnloadUnused destroys once nothing it can follow refers
 * to them. The lists of open bundles, pending loads and orphans have no lock, so they belong to
 * the main thread.
 */
#include "engine/bundles/Bundle.h"

#include <algorithm>
#include <atomic>
#include <fstream>
#include <map>
#include <unordered_set>

#include "engine/base/Log.h"
#include "engine/base/ThreadPool.h"
#include "engine/base/Unicode.h"
#include "engine/bundles/ByteStream.h"
#include "engine/bundles/TemplateCodec.h"
#include "engine/objects/description/HasFields.h"
#include "engine/objects/Scene.h"

namespace engine {

namespace {

constexpr uint32_t magic = 0x4C444E42; // "BNDL"
constexpr uint32_t version = 1;

void TellFault(const std::string& path) {
    if (Bundle::whenFaulty)
        Bundle::whenFaulty(path);
}

// A static inside a function exists from its first use on. Kinds register while the globals of
// several files are being constructed, in no order to rely on, so a plain global might not be
// ready.
std::vector<AssetKind*>& Kinds() {
    static std::vector<AssetKind*> kinds;
    return kinds;
}

} // namespace

AssetKind::AssetKind(std::string_view name, const ClassInfo& type, Prepare prepare, Make make)
    : name(name), type(type), prepare(prepare), make(make) {
    // The list keeps the address, so a kind has to stay where it is for as long as anybody may
    // look it up.
    Kinds().push_back(this);
}

const AssetKind* AssetKind::Find(std::string_view name) {
    for (const AssetKind* kind : Kinds()) {
        if (kind->name == name)
            return kind;
    }
    return nullptr;
}

// What a file holds; made on any thread.
struct Bundle::Contents {
    struct Entry {
        std::string name;
        const AssetKind* kind;
        // A view into the memory that Contents holds, not a copy.
        std::span<const uint8_t> bytes;
        // Handed over when the object is made and empty from then on. Making the object again
        // prepares it again.
        std::shared_ptr<void> prepared;
        // Set while make runs, so that GetAt notices an object that needs itself.
        bool isBeingMade = false;
    };

    std::string name;
    std::vector<Entry> entries;
    std::unordered_map<std::string, size_t> byName; // lowered, the first of equal ones
    std::vector<BundleReference> references;
    std::shared_ptr<const void> memory;

    // Reads in the order in which WriteBundle writes. The bytes must stay alive through memory,
    // because entries only point into them. A fault throws, so the caller gets whole contents or
    // none.
    static std::shared_ptr<Contents> Read(std::span<const uint8_t> bytes, std::shared_ptr<const void> memory) {
        auto contents = std::make_shared<Contents>();
        contents->memory = std::move(memory);
        ByteReader reader(bytes);
        if (reader.Read<uint32_t>() != magic)
            throw BundleError("it is no bundle");
        if (reader.Read<uint32_t>() != version)
            throw BundleError("it was packed for another version");
        contents->name = reader.ReadText();
        contents->references.resize(reader.ReadCount(8));
        // Reads inside braces run from left to right, which the arguments of a plain function call
        // don't promise. WriteBundle puts the bundle's name before the object's.
        for (BundleReference& reference : contents->references)
            reference = {std::string(reader.ReadText()), std::string(reader.ReadText())};
        contents->entries.resize(reader.ReadCount(12));
        for (Entry& entry : contents->entries) {
            entry.name = reader.ReadText();
            std::string_view kind = reader.ReadText();
            entry.kind = AssetKind::Find(kind);
            if (!entry.kind)
                throw BundleError(fmt::format("it holds an object of an unknown kind \"{}\"", kind));
            entry.bytes = reader.Take(reader.Read<uint32_t>());
            // emplace leaves a name that is already there alone, which is what makes the first of
            // equal names win.
            contents->byName.emplace(Lowered(entry.name), static_cast<size_t>(&entry - contents->entries.data()));
        }
        return contents;
    }

    // Does the slow part of making ahead of time. One entry that throws ends the whole call, and
    // LoadLater then gives up the bundle. Without this step MakeAt prepares entry by entry.
    void Prepare(std::atomic<float>* progress = nullptr) {
        for (size_t i = 0; i < entries.size(); ++i) {
            Entry& entry = entries[i];
            if (entry.kind->prepare && !entry.prepared)
                entry.prepared = entry.kind->prepare(entry.bytes);
            // Reading the file counts as the first half, so two of four entries done gives 0.75.
            if (progress)
                *progress = 0.5f + 0.5f * static_cast<float>(i + 1) / static_cast<float>(entries.size());
        }
    }
};

// Knows what is open and what is on its way. Main thread only, but for the reading itself.
class BundleLoader {
public:
    // Shared by the worker and the main thread. The worker touches only the two atomics; the
    // answer is given on the main thread.
    struct Pending {
        Answer<Ref<Bundle>> answer;
        std::atomic<float> progress = 0;
        std::atomic<bool> isTaken = false; // somebody loaded it at once meanwhile
    };

    // Runs on the main thread for LoadNow and on a worker for LoadLater, so it must keep away from
    // the loader's lists.
    static std::shared_ptr<Bundle::Contents> ReadFile(const std::string& path) {
        // Opened at its end, so that tellg gives the size.
        std::ifstream stream(path, std::ios::binary | std::ios::ate);
        if (!stream)
            throw BundleError("it can't be read");
        auto bytes = std::make_shared<std::vector<uint8_t>>(static_cast<size_t>(stream.tellg()));
        stream.seekg(0);
        if (!stream.read(reinterpret_cast<char*>(bytes->data()), static_cast<std::streamsize>(bytes->size())))
            throw BundleError("it can't be read");
        // The vector goes in twice, as the bytes to read and as the owner that keeps them alive.
        return Bundle::Contents::Read(*bytes, bytes);
    }

    static Bundle* Add(const std::string& path, std::shared_ptr<Bundle::Contents> contents) {
        auto* bundle = new Bundle(path, std::move(contents));
        open.push_back(bundle);
        return bundle;
    }

    static Bundle* FindOpen(const std::string& path) {
        for (const Ref<Bundle>& bundle : open) {
            if (bundle && bundle->Path() == path)
                return bundle.Get();
        }
        return nullptr;
    }

    // Blocks until the file is read, but prepares nothing; that waits until an object is asked
    // for.
    static Bundle* LoadNow(const std::string& path) {
        if (Bundle* bundle = FindOpen(path))
            return bundle;
        Bundle* bundle = nullptr;
        try {
            bundle = Add(path, ReadFile(path));
        } catch (const std::exception& error) {
            LogError("the bundle {} can't be opened: {}", path, error.what());
            TellFault(path);
        }
        // A load of the same path may be on its way. Those who wait for it get this result now,
        // even a null one, and isTaken makes the worker's result be dropped. Otherwise the file
        // would end up open twice.
        if (auto found = pending.find(path); found != pending.end()) {
            found->second->isTaken = true;
            found->second->answer.Give(bundle);
            pending.erase(found);
        }
        return bundle;
    }

    static Answer<Ref<Bundle>> LoadLater(const std::string& path) {
        if (Bundle* bundle = FindOpen(path)) {
            Answer<Ref<Bundle>> answer;
            answer.Give(bundle);
            return answer;
        }
        // Creates an empty place when the path is new. A filled one means that the file is already
        // being read, and the second caller shares its answer.
        std::shared_ptr<Pending>& load = pending[path];
        if (load)
            return load->answer;
        load = std::make_shared<Pending>();
        // The job takes its own copy of the pointer, since load refers into the map. Finish
        // arrives through RunOnMainThread and so not before this function returns, even if the
        // pool runs the job at once.
        ThreadPool::Run([load, path] {
            std::shared_ptr<Bundle::Contents> contents;
            std::string error;
            try {
                contents = ReadFile(path);
                load->progress = 0.5f;
                // Spares the preparing when LoadNow was faster. Finish checks again, as the flag
                // can still change after this.
                if (!load->isTaken)
                    contents->Prepare(&load->progress);
            } catch (const std::exception& failure) {
                error = failure.what();
                contents = nullptr;
            }
            RunOnMainThread([load, path, contents, error] { Finish(*load, path, contents, error); });
        });
        return load->answer;
    }

    static void Finish(Pending& load, const std::string& path, std::shared_ptr<Bundle::Contents> contents,
                       const std::string& error) {
        // LoadNow has already answered and removed the entry. Going on could remove a newer load
        // of the same path.
        if (load.isTaken)
            return;
        if (!contents) {
            LogError("the bundle {} can't be opened: {}", path, error);
            TellFault(path);
        }
        Bundle* bundle = contents ? Add(path, std::move(contents)) : nullptr;
        // Removed before the answer is given, so whoever hears of a failure can start a new load
        // instead of joining the old one.
        pending.erase(path);
        load.answer.Give(bundle);
    }

    // Objects whose bundle was closed without them.
    static inline std::vector<Ref<Object>> orphans;
    // In the order of opening, which decides who wins when two bundles share a name or hold
    // objects of equal names. A place can be empty, so the loops test each one.
    static inline std::vector<Ref<Bundle>> open;
    static inline std::map<std::string, std::shared_ptr<Pending>> pending;
};

// Lives on the stack of MakeAt for one call of make and only borrows the bundle and the entry, so
// a make function must not keep it.
class Bundle::Context final : public BundleContext {
public:
    Context(Bundle& bundle, const Contents::Entry& entry) : m_bundle(bundle), m_entry(entry) {}

    Object* Resolve(uint32_t number, const ClassInfo& kind) override {
        // A number outside the table means damage, and the exception ends the making of this
        // object. A named object that can't be found is only logged, and the maker gets null.
        if (number >= m_bundle.m_contents->references.size())
            throw BundleError("it refers to an object that it doesn't name");
        const BundleReference& reference = m_bundle.m_contents->references[number];
        // An empty name stands for this bundle itself. Another one has to be open already, as
        // nothing is loaded from here.
        Bundle* bundle = reference.bundle.empty() ? &m_bundle : Find(reference.bundle);
        Object* object = bundle ? bundle->Get(reference.object, kind) : nullptr;
        if (!object)
            LogError("{} of {} refers to {} of {}, which is not there", m_entry.name, m_bundle.Name(), reference.object,
                     reference.bundle);
        return object;
    }
    std::shared_ptr<const void> Memory() const override { return m_bundle.m_contents->memory; }
    std::string_view ObjectName() const override { return m_entry.name; }

private:
    Bundle& m_bundle;
    const Contents::Entry& m_entry;
};

// m_objects takes its size from m_contents, not from the moved parameter, so the class must
// declare m_contents first.
Bundle::Bundle(std::string path, std::shared_ptr<Contents> contents)
    : m_path(std::move(path)), m_contents(std::move(contents)), m_objects(m_contents->entries.size()) {}

Bundle::~Bundle() = default;

const std::string& Bundle::Name() const {
    return m_contents->name;
}

Bundle* Bundle::Load(const std::string& path) {
    return BundleLoader::LoadNow(path);
}
Answer<Ref<Bundle>> Bundle::LoadAsync(const std::string& path) {
    return BundleLoader::LoadLater(path);
}

// A path that isn't being loaded gives 1, whether it is done, has failed or was never asked for.
float Bundle::Progress(const std::string& path) {
    auto found = BundleLoader::pending.find(path);
    return found == BundleLoader::pending.end() ? 1 : found->second->progress.load();
}

// Takes bytes that are already in memory, and doesn't look whether the path is open. The memory
// must own the bytes, since the entries point into them.
Bundle* Bundle::Open(std::span<const uint8_t> bytes, const std::string& path, std::shared_ptr<const void> memory) {
    try {
        return BundleLoader::Add(path, Contents::Read(bytes, std::move(memory)));
    } catch (const std::exception& error) {
        LogError("the bundle {} can't be opened: {}", path, error.what());
        TellFault(path);
        return nullptr;
    }
}

// The index must be below the number of entries. An object is made once and then returned from its
// place; if it has been destroyed since, the place is empty and it is made anew.
Object* Bundle::GetAt(size_t index) {
    if (Object* object = m_objects[index].Get())
        return object;
    // Objects are made inside each other when they refer to each other. A damaged bundle could do so for ever.
    static int depth = 0;
    // The depth is one count for all bundles, because a chain of references can lead from one into
    // another.
    constexpr int deepest = 100;
    Contents::Entry& entry = m_contents->entries[index];
    // isBeingMade catches rings, such as A needing B and B needing A, whose places are still empty
    // at that time. The depth catches long chains without a ring before they use up the stack.
    if (entry.isBeingMade || depth == deepest) {
        LogError("{} of the bundle {} needs itself, or too many others in a row", entry.name, Name());
        return nullptr;
    }
    ++depth;
    entry.isBeingMade = true;
    // MakeAt turns standard exceptions into null, so the two marks are taken back after a failure,
    // too.
    m_objects[index] = MakeAt(index);
    entry.isBeingMade = false;
    --depth;
    return m_objects[index].Get();
}

Object* Bundle::MakeAt(size_t index) {
    Contents::Entry& entry = m_contents->entries[index];
    try {
        // Nothing is prepared yet if the bundle came from LoadNow or Open, or if the object was
        // made before.
        if (entry.kind->prepare && !entry.prepared)
            entry.prepared = entry.kind->prepare(entry.bytes);
        Context context(*this, entry);
        return entry.kind->make(context, entry.bytes, std::move(entry.prepared));
    } catch (const std::exception& error) {
        LogError("{} of the bundle {} can't be loaded: {}", entry.name, Name(), error.what());
        TellFault(m_path);
        return nullptr;
    }
}

// The name is looked up in lower case and leads to the first entry that has it, even if a later
// one would fit the kind. The kind is checked before GetAt, so a wrong one makes nothing.
Object* Bundle::Get(std::string_view name, const ClassInfo& kind) {
    auto found = m_contents->byName.find(Lowered(name));
    if (found == m_contents->byName.end())
        return nullptr;
    const ClassInfo& type = m_contents->entries[found->second].kind->type;
    if (type.IsA(kind))
        return GetAt(found->second);
    // Asked for a component, a template can answer with the one on its root object.
    if (!kind.IsA(ClassOf<Component>()) || !type.IsA(ClassOf<SceneObject>()))
        return nullptr;
    auto* root = static_cast<SceneObject*>(GetAt(found->second));
    return root ? root->GetComponent(kind) : nullptr;
}

// Makes the matching objects that don't exist yet, which can take long. Those that fail are left
// out, and components inside templates aren't looked for.
std::vector<Object*> Bundle::GetAll(const ClassInfo& kind) {
    std::vector<Object*> objects;
    for (size_t i = 0; i < m_objects.size(); ++i) {
        if (!m_contents->entries[i].kind->type.IsA(kind))
            continue;
        if (Object* object = GetAt(i))
            objects.push_back(object);
    }
    return objects;
}

// Tells names and classes from the entries alone, without making an object.
std::vector<std::pair<std::string, const ClassInfo*>> Bundle::List() const {
    std::vector<std::pair<std::string, const ClassInfo*>> list;
    for (const Contents::Entry& entry : m_contents->entries)
        list.emplace_back(entry.name, &entry.kind->type);
    return list;
}

// Objects that stay move to the orphans, where UnloadUnused finds them later. Those that need the
// file's bytes must hold the memory themselves, as DataAsset does, because the bundle's own hold
// on it ends here.
void Bundle::Unload(bool withObjects) {
    for (const Ref<Object>& object : m_objects) {
        if (object && withObjects)
            DestroyNow(*object);
        else if (object)
            BundleLoader::orphans.push_back(object);
    }
    // Must come before the bundle is destroyed; after DestroyNow no member may be touched.
    std::erase(BundleLoader::open, Ref<Bundle>(this));
    DestroyNow(*this);
}

Bundle* Bundle::Find(std::string_view name) {
    for (const Ref<Bundle>& bundle : BundleLoader::open) {
        if (bundle && bundle->Name() == name)
            return bundle.Get();
    }
    return nullptr;
}

// Bundles are asked in the order of opening, and the object is made if it wasn't yet.
Object* Bundle::FindObject(std::string_view name, const ClassInfo& kind) {
    for (const Ref<Bundle>& bundle : BundleLoader::open) {
        if (Object* object = bundle ? bundle->Get(name, kind) : nullptr)
            return object;
    }
    return nullptr;
}

// Compares addresses, so it knows objects that an open bundle has made. For others, orphans
// included, both names are empty.
std::pair<std::string, std::string> Bundle::Origin(const Object& object) {
    for (const Ref<Bundle>& bundle : BundleLoader::open) {
        for (size_t i = 0; bundle && i < bundle->m_objects.size(); ++i) {
            if (bundle->m_objects[i] == &object)
                return {bundle->Name(), bundle->m_contents->entries[i].name};
        }
    }
    return {};
}

namespace {

// Follows described references from the scene, from templates and from asset to asset.
class Reachable {
public:
    void Visit(const SceneObject& object) {
        // Stops at what was seen before, which also ends rings of references.
        if (!m_seen.insert(&object).second)
            return;
        for (const Component* component : object.Components())
            VisitFields(component, component->Class());
        for (const SceneObject* child : object.Children())
            Visit(*child);
    }

    bool Has(const Object& object) const { return m_seen.contains(&object); }

private:
    void VisitObject(const Object* object) {
        if (!object)
            return;
        // Scene objects that are no templates aren't followed from here; UnloadUnused visits the
        // scene from its roots.
        if (auto* sceneObject = dynamic_cast<const SceneObject*>(object)) {
            // A reference into a template keeps the whole of it.
            while (sceneObject->IsTemplate() && sceneObject->Parent())
                sceneObject = sceneObject->Parent();
            if (sceneObject->IsTemplate())
                Visit(*sceneObject);
        } else if (!dynamic_cast<const Component*>(object) && m_seen.insert(object).second) {
            VisitFields(object, object->Class());
        }
    }

    void VisitFields(const void* self, const ClassInfo& info) {
        // Fields() belongs to one class of the chain, so the base classes are walked as well.
        for (const ClassInfo* part = &info; part; part = part->Base()) {
            for (const FieldInfo& field : part->Fields()) {
                if (field.stored)
                    VisitPlace(field.Place(self), *field.type);
            }
        }
    }

    // Finds references at any depth: a field can be a reference, a list, or a value with fields of
    // its own, and the last two lead back here.
    void VisitPlace(const void* place, const TypeInfo& type) {
        if (type.kind == ValueKind::Object) {
            VisitObject(type.read(place).As<Object*>());
        } else if (type.list && type.list->element->copy) {
            for (size_t i = 0; i < type.list->size(place); ++i) {
                // The list's function wants a pointer that isn't const, but the elements are only
                // read.
                if (const void* element = type.list->place(const_cast<void*>(place), i))
                    VisitPlace(element, *type.list->element);
            }
        } else if (HasFields(type)) {
            VisitFields(place, *type.described);
        }
    }

    std::unordered_set<const Object*> m_seen;
};

} // namespace

// Marks what can be reached and destroys the other orphans. Only described, stored fields are
// followed, so an orphan that nothing but a plain C++ variable points to counts as unused.
void Bundle::UnloadUnused() {
    std::erase_if(BundleLoader::orphans, [](const Ref<Object>& orphan) { return !orphan; });
    if (BundleLoader::orphans.empty())
        return; // it takes a whole frame to look for what is used
    Reachable reachable;
    for (const SceneObject* root : Scene::Roots())
        reachable.Visit(*root);
    // Templates of open bundles are starting points as well, since they can refer to objects of a
    // closed one.
    for (const Ref<Bundle>& bundle : BundleLoader::open) {
        for (const Ref<Object>& object : bundle ? bundle->m_objects : std::vector<Ref<Object>>()) {
            if (auto* root = dynamic_cast<SceneObject*>(object.Get()))
                reachable.Visit(*root);
        }
    }
    for (const Ref<Object>& orphan : BundleLoader::orphans) {
        // Tested again for each orphan, as destroying one may have taken another with it.
        if (orphan && !reachable.Has(*orphan))
            DestroyNow(*orphan);
    }
    std::erase_if(BundleLoader::orphans, [](const Ref<Object>& orphan) { return !orphan; });
}

// The bytes aren't copied. The asset shares the memory they lie in, and so stays readable after
// its bundle is closed.
DataAsset* DataAsset::Make(std::string_view name, std::span<const uint8_t> bytes, std::shared_ptr<const void> memory) {
    auto* asset = new DataAsset;
    asset->name = name;
    asset->m_bytes = bytes;
    asset->m_memory = std::move(memory);
    return asset;
}

// The counterpart of Contents::Read: a change to the order or width of what is written needs the
// same change there and a new version number.
std::vector<uint8_t> WriteBundle(const std::string& name, const std::vector<BundleObject>& objects,
                                 const std::vector<BundleReference>& references) {
    ByteWriter writer;
    size_t size = 0;
    // Besides its texts and bytes an object costs three 32-bit lengths: 100 bytes with a name and
    // a kind of 4 letters each take 120. The sum only saves regrowing, so it needn't be exact.
    for (const BundleObject& object : objects)
        size += object.bytes.size() + object.name.size() + object.kind.size() + 3 * sizeof(uint32_t);
    writer.bytes.reserve(size + 4096);
    writer.Write(magic);
    writer.Write(version);
    writer.WriteText(name);
    writer.WriteCount(references.size());
    for (const BundleReference& reference : references) {
        writer.WriteText(reference.bundle);
        writer.WriteText(reference.object);
    }
    writer.WriteCount(objects.size());
    for (const BundleObject& object : objects) {
        writer.WriteText(object.name);
        writer.WriteText(object.kind);
        writer.WriteCount(object.bytes.size());
        writer.Put(object.bytes.data(), object.bytes.size());
    }
    // A member isn't moved by a plain return, which would copy the whole bundle.
    return std::move(writer.bytes);
}

DESCRIBE(Bundle) {
    self.Property<&Self::Name>("name");
}

DESCRIBE(DataAsset) {
    FIELD(name);
    self.Property<&Self::Text>("text");
}

namespace {

// The name stands in packed files, so renaming a kind makes Read refuse those that use it. Null
// for prepare means that the bytes go to make as they are.
const AssetKind g_data("data", ClassOf<DataAsset>(), nullptr,
                       [](BundleContext& context, std::span<const uint8_t> bytes, std::shared_ptr<void>) -> Object* {
                           return DataAsset::Make(context.ObjectName(), bytes, context.Memory());
                       });

// Gets the context passed on, through which references to other objects can be resolved. The class
// SceneObject is what lets Bundle::Get look for components in it.
const AssetKind g_template("template", ClassOf<SceneObject>(), nullptr,
                           [](BundleContext& context, std::span<const uint8_t> bytes,
                              std::shared_ptr<void>) -> Object* { return ReadTemplateBytes(bytes, context); });

} // namespace

} // namespace engine
