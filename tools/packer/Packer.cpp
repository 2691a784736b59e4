#include "tools/packer/Packer.h"

#include <iostream>
#include <mutex>
#include <sstream>

#include <fmt/format.h>

#include "client/resources/manifest/AssetManifest.h"
#include "client/tables/TableSchema.h"
#include "client/ui/Window.h"
#include "engine/base/Numbers.h"
#include "engine/base/ThreadPool.h"
#include "engine/bundles/ByteStream.h"
#include "engine/bundles/TemplateCodec.h"
#include "engine/data/Digest.h"
#include "engine/files/Files.h"
#include "engine/graphics/materials/MaterialText.h"
#include "engine/objects/Scene.h"
#include "engine/readers/Model.h"
#include "tools/packer/AtlasBuilder.h"
#include "tools/packer/Package.h"
#include "tools/places/PlaceChecks.h"
#include "tools/places/TilePainter.h"
#include "tools/stories/StoryText.h"
#include "tools/tables/TableError.h"
#include "tools/tables/TableWriter.h"

namespace tools {

namespace fs = std::filesystem;

using engine::BundleObject;
using engine::BundleReference;
using engine::ClassInfo;
using engine::SceneObject;

namespace {

constexpr const char* templateEnding = ".lua";
constexpr const char* sceneEnding = ".scene.lua";
constexpr const char* tableEnding = ".tsv";
constexpr const char* schemas = "../schema/tables"; // count as one more file of each bundle with tables

bool IsTemplate(const SourceBundle& bundle, std::string_view path) {
    return path.ends_with(templateEnding) && !bundle.Has("scripts") && !PlaceText::IsPlace(path);
}

bool IsMaterial(std::string_view path) {
    return path.ends_with(".material");
}

bool IsPicture(std::string_view path) {
    return path.ends_with(".png");
}

// Changes with every field that a template could set or has to leave out, and with every child that it must have.
std::string DescriptionDigest(const ClassInfo& info) {
    std::string text;
    for (const ClassInfo* part = &info; part; part = part->Base()) {
        for (const engine::FieldInfo& field : part->Fields())
            text += fmt::format("{} {} {}{}{}\n", field.name, field.type->name, field.childPath, field.filledByChild,
                                field.optional);
        for (const engine::MethodInfo& method : part->Methods())
            text += fmt::format("{}()\n", method.name);
    }
    return engine::Md5(text);
}

// Changes with all that schema/tables tells.
std::string SchemaDigest() {
    std::string text;
    for (const client::TableSchema* table : client::AllTables()) {
        text += fmt::format("{} {} {}\n", table->name, table->asset ? table->asset : "", table->keys);
        for (const client::TableColumn& column : table->columns)
            text += fmt::format("{} {} {}\n", column.name, static_cast<int>(column.type),
                                column.refersTo ? column.refersTo : "");
    }
    return engine::Md5(text);
}

// Importers know only the file itself; these are packed when the bundles that they refer to are there.
bool IsImported(const SourceBundle& bundle, std::string_view path) {
    return !IsTemplate(bundle, path) && !PlaceText::IsPlace(path) && !IsMaterial(path) &&
           (bundle.atlas.empty() || !IsPicture(path));
}

void Visit(SceneObject& object, auto&& visitor) {
    visitor(object);
    for (SceneObject* child : object.Children())
        Visit(*child, visitor);
}

} // namespace

Packer::Packer(fs::path content, fs::path output, fs::path notes)
    : m_content(std::move(content)), m_output(std::move(output)), m_notes(std::move(notes)) {}

fs::path Packer::CacheOf(const std::string& place) const {
    return m_notes / fmt::format("place_{}.cache", PlaceText::SceneOf(place));
}

void Packer::Fail(const std::string& message) {
    if (m_mistakes.insert(message).second) // several bundles may come from one text
        std::cerr << message << "\n";
}

bool Packer::Run() {
    try {
        PackChanged();
    } catch (const std::runtime_error& error) { // a folder has a mistake, or there is no room on the disk
        Fail(error.what());
    }
    engine::Scene::Clear(); // what was opened on the way
    return m_mistakes.empty();
}

void Packer::PackChanged() {
    fs::create_directories(m_output);
    fs::create_directories(m_notes);
    fs::path recordFile = m_notes / "packed.txt";
    for (SourceBundle& bundle : FindBundles(m_content))
        static_cast<SourceBundle&>(m_bundles[bundle.name]) = bundle;
    for (const fs::path& folder : {m_output, m_notes, LanguageFolder()})
        engine::Files::DeleteUnfinished(folder.string());
    m_record = ReadRecord(recordFile);
    ReadDigests();
    ImportChanged();
    WriteRecord(m_record, recordFile); // before the first bundle is written, as this may be broken off from then on
    for (auto& [name, bundle] : m_bundles)
        Ensure(bundle);
    CheckTables();
    CheckStories();
    RemoveOldBundles();
    RemoveOldPlaces();
    PackLanguages();
    WriteManifest();
    WriteRecord(m_record, recordFile);
}

void Packer::ReadDigests() {
    // Scripts may include texts from anywhere in the content, so all files count.
    std::mutex mutex;
    auto read = [this, &mutex](const fs::directory_entry& entry) {
        std::string path = entry.path().lexically_relative(m_content).generic_string();
        engine::ThreadPool::Run([this, &mutex, path] {
            std::string digest = engine::Md5(ReadBytes(m_content / path));
            std::lock_guard lock(mutex);
            m_digests[path] = digest;
        });
    };
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(m_content)) {
        if (entry.is_regular_file())
            read(entry);
    }
    if (fs::exists(WindowFolder(m_content))) {
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(WindowFolder(m_content))) {
            if (entry.path().extension() == templateEnding)
                read(entry);
        }
    }
    engine::ThreadPool::Wait();
    m_digests[schemas] = SchemaDigest();
}

bool Packer::IsCurrent(const Bundle& bundle) const {
    auto found = m_record.find(bundle.name);
    if (found == m_record.end() || !found->second.IsWhole() || !fs::exists(FileOf(bundle.name)))
        return false;
    const PackedBundle& packed = found->second;
    for (const std::string& file : bundle.files) {
        if (!packed.files.contains(file))
            return false;
    }
    for (const auto& [path, digest] : packed.files) {
        auto now = m_digests.find(path);
        if (now == m_digests.end() || now->second != digest)
            return false;
    }
    for (const auto& [name, digest] : packed.classes) {
        const ClassInfo* info = ClassInfo::Find(name);
        if (!info || DescriptionDigest(*info) != digest)
            return false;
    }
    return true;
}

void Packer::ImportChanged() {
    std::mutex mutex;
    for (auto& [name, bundle] : m_bundles) {
        if (IsCurrent(bundle))
            continue;
        m_record[name].files.clear(); // until it is packed
        for (const std::string& path : bundle.files) {
            if (!IsImported(bundle, path))
                continue;
            engine::ThreadPool::Run([this, &mutex, &bundle = bundle, path] {
                std::string mistake;
                BundleObject object;
                try {
                    SourceFile file{m_content, path, ObjectName(path), ReadBytes(m_content / path), &bundle};
                    object = Importer::Find(path)(file);
                } catch (const std::exception& error) {
                    mistake = error.what();
                }
                std::lock_guard lock(mutex);
                if (mistake.empty())
                    bundle.imported[path] = std::move(object);
                else
                    Fail(mistake);
            });
        }
    }
    engine::ThreadPool::Wait();
}

void Packer::Ensure(Bundle& bundle) {
    if (bundle.state == Bundle::State::Busy)
        throw ContentError(fmt::format("{}:1: the bundles {} and others refer to each other in a circle",
                                       bundle.files[0], bundle.name));
    if (bundle.state != Bundle::State::Waiting)
        return;
    bundle.state = Bundle::State::Busy;
    try {
        bool current = IsCurrent(bundle);
        if (current) {
            // Something that it refers to may have gone from a bundle that changed.
            for (const std::string& need : m_record[bundle.name].needs) {
                auto needed = m_bundles.find(need);
                if (needed != m_bundles.end())
                    Ensure(needed->second);
                current = current && needed != m_bundles.end() && !needed->second.isPacked;
            }
        }
        if (!current)
            Pack(bundle);
        bundle.state = Bundle::State::Ready;
    } catch (const std::exception& error) {
        if (engine::Bundle* open = engine::Bundle::Find(bundle.name)) // half packed, and its bytes are gone
            open->Unload(true);
        bundle.state = Bundle::State::Failed;
        m_record[bundle.name].files.clear();
        Fail(error.what());
    }
}

void Packer::Pack(Bundle& bundle) {
    Contents contents;
    std::map<std::string, std::string>& sources = contents.record.files;
    if (!bundle.settings.empty())
        sources[bundle.settings] = m_digests[bundle.settings];
    for (const std::string& path : bundle.files) {
        sources[path] = m_digests[path];
        if (path.ends_with(tableEnding))
            sources[schemas] = m_digests[schemas];
        if (PlaceText::IsPlace(path))
            PackPlace(bundle, path, contents);
        if (!IsImported(bundle, path))
            continue;
        auto imported = bundle.imported.find(path);
        if (imported == bundle.imported.end()) {
            SourceFile file{m_content, path, ObjectName(path), ReadBytes(m_content / path), &bundle};
            contents.objects.push_back(Importer::Find(path)(file));
        } else {
            contents.objects.push_back(std::move(imported->second));
        }
        if (contents.objects.back().kind == "model")
            AddModelSources(bundle, path, contents.objects.back(), contents.references);
    }
    if (!bundle.scripts.empty())
        contents.objects.push_back(ListWindows(bundle));
    if (!bundle.atlas.empty())
        AddAtlas(bundle, contents);
    bool isPlace = !bundle.files.empty() && PlaceText::IsPlace(bundle.files[0]);
    if (!isPlace) // they are large, and have nothing that this looks for
        AddTemplates(bundle, contents);
    Write(bundle, std::move(contents));
}

void Packer::Write(Bundle& bundle, Contents contents) {
    PackedBundle& record = contents.record;
    for (const BundleReference& reference : contents.references) {
        bool isNew = std::find(record.needs.begin(), record.needs.end(), reference.bundle) == record.needs.end();
        if (!reference.bundle.empty() && isNew)
            record.needs.push_back(reference.bundle);
    }
    std::vector<uint8_t> bytes = engine::WriteBundle(bundle.name, contents.objects, contents.references);
    WriteFile(FileOf(bundle.name), bytes);
    record.type = bundle.type;
    record.mainObject = bundle.mainObject;
    record.size = static_cast<int>(bytes.size());
    record.md5 = engine::Md5(bytes);
    m_record[bundle.name] = std::move(record);
    bundle.isPacked = true;
}

void Packer::PackPlace(Bundle& bundle, const std::string& path, Contents& contents) {
    auto place = m_places.find(path);
    if (place == m_places.end()) {
        PlaceCache cache(CacheOf(path));
        place = m_places.emplace(path, BuildPlace(m_content, path, cache)).first;
        if (place->second.painting)
            PaintTiles(place->second, m_content, cache);
        cache.Save();
    }
    const BuiltPlace& built = place->second;
    for (const std::string& file : built.files)
        contents.record.files[file] = m_digests[file];
    std::vector<BundleObject>& objects = contents.objects;
    if (bundle.type == tileKind) {
        objects.push_back({bundle.mainObject, "data", built.tiles[static_cast<size_t>(bundle.tile)]});
    } else if (bundle.type == "terrain") {
        objects.push_back({bundle.mainObject, "data", built.grid.Write()});
    } else if (bundle.type == "scenemodelsdata") {
        objects.push_back({bundle.mainObject, "data", client::WritePlacements(built.placements)});
    } else {
        objects = built.assets;
        std::vector<uint8_t> bytes = engine::WriteBundle(bundle.name, built.Placeholders(), {});
        engine::Bundle* open = engine::Bundle::Open(bytes, bundle.name);
        SceneObject* root = built.MakeScene(*open, bundle.mainObject);
        if (!built.objects.empty())
            AddStage(bundle, built.objects, *root, contents);
        objects.insert(objects.begin(),
                       {bundle.mainObject, "scene", engine::WriteTemplate(*root, bundle.name, contents.references)});
        root->Destroy();
        open->Unload(true);
    }
}

void Packer::AddStage(Bundle& bundle, const std::string& name, SceneObject& scene, Contents& contents) {
    engine::TemplateSource source = SourceFor(bundle, contents);
    std::optional<std::string> text = source.include(name);
    if (!text)
        throw ContentError(fmt::format("{}:1: there is no text \"{}\" with a stage's objects", bundle.files[0], name));
    SceneObject* objects = engine::ReadTemplate(*text, name + templateEnding, source);
    while (SceneObject* object = objects->Child(0))
        object->SetParentKeepLocal(&scene);
    objects->Destroy();
}

// The script "windows": the names of all scripts that belong to a window, for the one that loads them.
BundleObject Packer::ListWindows(const Bundle& bundle) const {
    std::string text = "return {";
    for (const std::string& path : bundle.scripts)
        text += fmt::format(" \"{}\",", ObjectName(path));
    text += " }\n";
    SourceFile file{m_content, "windows.lua", "windows", {text.begin(), text.end()}, &bundle};
    return Importer::Find(file.path)(file);
}

void Packer::AddAtlas(Bundle& bundle, Contents& contents) {
    std::vector<NamedPicture> pictures;
    for (const std::string& path : bundle.files) {
        if (!IsPicture(path))
            continue;
        std::optional<engine::Picture> picture = engine::ReadPng(ReadBytes(m_content / path), path);
        if (!picture)
            throw ContentError(path + ":1: this is no PNG");
        pictures.push_back({ObjectName(path), std::move(*picture)});
    }
    BuiltAtlas atlas = BuildAtlas(std::move(pictures));
    std::string textureName = bundle.atlas + "_texture";
    SourceFile file{m_content, bundle.files[0], textureName, engine::WritePng(atlas.picture), &bundle};
    BundleObject texture = Importer::Find(".png")(file);

    // The atlas refers to its texture as to any other object, so the texture is opened for a moment.
    std::vector<uint8_t> bytes = engine::WriteBundle(bundle.name, {texture}, {});
    engine::Bundle* open = engine::Bundle::Open(bytes, bundle.name);
    SceneObject* root = SceneObject::MakeTemplate(bundle.atlas);
    auto* component = root->AddComponent<engine::Atlas>();
    component->SetTexture(open->Get<engine::Texture>(textureName));
    component->SetPictures(std::move(atlas.pictures));
    component->SetDensity(*engine::ParseNumber<float>(bundle.density));
    contents.objects.insert(
        contents.objects.begin(),
        BundleObject{bundle.atlas, "template", engine::WriteTemplate(*root, bundle.name, contents.references)});
    contents.objects.push_back(std::move(texture));
    root->Destroy();
    open->Unload(true);
}

void Packer::AddModelSources(Bundle& bundle, const std::string& path, BundleObject& model,
                             std::vector<BundleReference>& references) {
    std::optional<engine::ModelData> data = engine::ReadGltf(model.bytes, path);
    std::vector<std::string> names = data->clipSources;
    for (const engine::ModelData::Hung& hung : data->hung)
        names.push_back(hung.source);
    if (names.empty())
        return;
    engine::ByteWriter figure;
    figure.WriteCount(names.size());
    for (const std::string& name : names) {
        engine::Object* source = FindAsset(bundle, engine::ClassOf<SceneObject>(), name);
        if (!source)
            throw ContentError(fmt::format("{}:1: there is no model \"{}\" to take", path, name));
        figure.Write(engine::ReferenceNumber(*source, bundle.name, references));
    }
    figure.Put(model.bytes.data(), model.bytes.size());
    model.kind = "figure";
    model.bytes = std::move(figure.bytes);
}

// With all that it refers to.
engine::Bundle* Packer::OpenPacked(const std::string& name) {
    if (engine::Bundle* open = engine::Bundle::Find(name))
        return open;
    for (const std::string& need : m_record[name].needs)
        OpenPacked(need);
    if (!fs::exists(FileOf(name))) // it has a mistake, which is told already
        return nullptr;
    return engine::Bundle::Load(FileOf(name).string());
}

engine::Object* Packer::FindAsset(Bundle& bundle, const ClassInfo& kind, std::string_view name) {
    size_t colon = name.find(':');
    std::string bundleName(name.substr(0, colon));
    auto found = m_bundles.find(bundleName);
    if (found == m_bundles.end()) {
        engine::Bundle* own = engine::Bundle::Find(bundle.name);
        return own ? own->Get(name, kind) : nullptr;
    }
    Ensure(found->second);
    engine::Bundle* open = OpenPacked(bundleName);
    std::string object =
        colon == std::string_view::npos ? found->second.mainObject : std::string(name.substr(colon + 1));
    return open ? open->Get(object, kind) : nullptr;
}

// What templates of the bundle may include and refer to.
engine::TemplateSource Packer::SourceFor(Bundle& bundle, Contents& contents) {
    engine::TemplateSource source;
    source.include = [this, &sources = contents.record.files](std::string_view name) -> std::optional<std::string> {
        std::string path = std::string(name) + templateEnding;
        if (!m_digests.contains(path)) // perhaps a part of a window with classes, which lies beside them
            path = fs::relative(WindowFolder(m_content) / path, m_content).generic_string();
        if (!m_digests.contains(path))
            return std::nullopt;
        sources[path] = m_digests[path];
        std::vector<uint8_t> bytes = ReadBytes(m_content / path);
        return std::string(bytes.begin(), bytes.end());
    };
    source.asset = [this, &bundle](const ClassInfo& kind, std::string_view name) {
        return FindAsset(bundle, kind, name);
    };
    return source;
}

void Packer::AddTemplates(Bundle& bundle, Contents& contents) {
    std::vector<BundleObject>& objects = contents.objects;
    std::vector<BundleReference>& references = contents.references;
    // What lies beside the templates can be referred to by its name alone.
    std::vector<uint8_t> ownBytes = engine::WriteBundle(bundle.name, objects, references);
    engine::Ref<engine::Bundle> own = engine::Bundle::Open(ownBytes, bundle.name);
    engine::TemplateSource source = SourceFor(bundle, contents);
    for (const std::string& path : bundle.files) {
        if (IsMaterial(path))
            objects.push_back(PackMaterial(bundle, path, references));
        if (!IsTemplate(bundle, path))
            continue;
        std::vector<uint8_t> bytes = ReadBytes(m_content / path);
        SceneObject* root = engine::ReadTemplate({bytes.begin(), bytes.end()}, path, source);
        ReportMissingChildren(path, *root);
        CheckWindow(path, *root);
        Visit(*root, [&classes = contents.record.classes](SceneObject& object) {
            for (const engine::Component* component : object.Components())
                classes[std::string(component->Class().Name())] = DescriptionDigest(component->Class());
        });
        const char* kind = path.ends_with(sceneEnding) ? "scene" : "template";
        objects.push_back({ObjectName(path), kind, engine::WriteTemplate(*root, bundle.name, references)});
        root->Destroy();
    }
    if (own)
        own->Unload(true);
}

BundleObject Packer::PackMaterial(Bundle& bundle, const std::string& path, std::vector<BundleReference>& references) {
    std::vector<uint8_t> bytes = ReadBytes(m_content / path);
    std::istringstream lines(std::string(bytes.begin(), bytes.end()));
    std::string line, packed;
    for (int number = 1; std::getline(lines, line); ++number) {
        std::istringstream words(line);
        std::string word, property, name;
        words >> word >> property >> name;
        if (word == "texture") {
            engine::Object* texture = FindAsset(bundle, engine::ClassOf<engine::Texture>(), name);
            if (!texture)
                throw ContentError(fmt::format("{}:{}: there is no texture \"{}\"", path, number, name));
            line = fmt::format("texture {} {}", property, engine::ReferenceNumber(*texture, bundle.name, references));
        }
        packed += line + "\n";
    }
    // Read once, so that a mistake is told now and not by the client.
    engine::Material* material = engine::ReadMaterial(packed, path, [](std::string_view) { return nullptr; });
    if (!material)
        throw ContentError(path + ":1: this is no material");
    engine::DestroyNow(*material);
    return {ObjectName(path), "material", {packed.begin(), packed.end()}};
}

void Packer::ReportMissingChildren(const std::string& file, SceneObject& root) {
    Visit(root, [&](SceneObject& object) {
        for (engine::Component* component : object.Components()) {
            for (std::string_view child : engine::MissingChildren(component->Class(), object))
                std::cerr << fmt::format("{}: {} asks for a child \"{}\", which \"{}\" lacks\n", file,
                                         component->Class().Name(), child, object.Name());
        }
    });
}

void Packer::CheckTables() {
    std::map<int, client::WalkGrid> grids;
    for (auto& [name, bundle] : m_bundles) {
        if (bundle.type != "terrain" || bundle.state != Bundle::State::Ready)
            continue;
        engine::Bundle* open = engine::Bundle::Load(FileOf(name).string());
        auto* data = open ? open->Get<engine::DataAsset>(bundle.mainObject) : nullptr;
        std::optional<client::WalkGrid> grid = data ? client::WalkGrid::Read(data->Bytes()) : std::nullopt;
        if (grid)
            grids[PlaceText::SceneOf(bundle.files[0])] = std::move(*grid);
    }
    try {
        for (const std::string& mistake : MisplacedRows(m_content / "tables", grids))
            Fail(mistake);
        TableWriter tables(m_content / "tables");
        std::string missing =
            tables.MissingBundles([this](const std::string& name) { return m_bundles.contains(name); });
        if (!missing.empty())
            Fail(missing.substr(0, missing.size() - 1));
    } catch (const TableError&) {
        // told when the table was packed
    }
}

// What they need may have gone since they were packed.
void Packer::CheckStories() {
    std::set<int> stories;
    fs::path tables = m_content / "tables";
    try {
        for (const auto& [path, digest] : m_digests) {
            if (!path.ends_with(StoryText::ending))
                continue;
            std::vector<uint8_t> bytes = ReadBytes(m_content / path);
            StoryText story = StoryText::Read({reinterpret_cast<const char*>(bytes.data()), bytes.size()}, path);
            for (const std::string& mistake :
                 story.Missing(tables, [this](const std::string& name) { return m_bundles.contains(name); }))
                Fail(mistake);
            if (!stories.insert(story.header.id).second)
                Fail(path + ":1: another story has this number");
        }
        if (!stories.empty()) {
            for (const std::string& mistake : StoryText::IdleBoxes(tables, stories))
                Fail(mistake);
        }
    } catch (const std::runtime_error&) {
        // told when it was packed
    }
}

// A window's view finds all that it asks for.
void Packer::CheckWindow(const std::string& file, const SceneObject& root) const {
    for (const client::WindowEntry& window : client::WindowEntry::All()) {
        if (ObjectName(file) != fmt::format("uipanel_{}", window.panel))
            continue;
        for (std::string_view child : engine::MissingChildren(*window.view, root))
            throw ContentError(
                fmt::format("{}:1: {} asks for \"{}\", which the window lacks", file, window.view->Name(), child));
    }
}

void Packer::RemoveOldBundles() {
    for (auto entry = m_record.begin(); entry != m_record.end();) {
        if (m_bundles.contains(entry->first)) {
            ++entry;
            continue;
        }
        fs::remove(FileOf(entry->first));
        entry = m_record.erase(entry);
    }
}

void Packer::RemoveOldPlaces() {
    std::set<fs::path> places;
    for (const auto& [path, digest] : m_digests) {
        if (PlaceText::IsPlace(path))
            places.insert(CacheOf(path));
    }
    std::vector<fs::path> old;
    for (const fs::directory_entry& entry : fs::directory_iterator(m_notes)) {
        if (entry.path().extension() == ".cache" && !places.contains(entry.path()))
            old.push_back(entry.path());
    }
    for (const fs::path& file : old)
        fs::remove(file);
}

void Packer::PackLanguages() {
    const std::string translations = fmt::format("tables/{}{}", Translations::table, tableEnding);
    if (!m_digests.contains(translations))
        return;
    fs::path folder = LanguageFolder(), tables = m_content / "tables";
    fs::path recordFile = m_notes / "languages.txt";
    Record before = ReadRecord(recordFile), now;
    for (const auto& [name, bundle] : m_bundles) {
        bool isRead = std::any_of(bundle.files.begin(), bundle.files.end(), [&](const std::string& path) {
            return path == translations || path.ends_with(StoryText::ending);
        });
        if (!isRead || bundle.state != Bundle::State::Ready)
            continue;
        for (const Language& language : languages) {
            std::string file = fmt::format("{}/{}.asset", language.number, name);
            PackedBundle& packed = now[file];
            packed.files = m_record[name].files;
            packed.files[translations] = m_digests[translations];
            if (before[file].files == packed.files && fs::exists(folder / file))
                continue;
            fs::remove(recordFile); // until all are written
            try {
                Translations texts(tables, language);
                TableWriter writer(tables, &texts);
                std::vector<BundleObject> objects;
                for (const std::string& path : bundle.files) {
                    std::string asset = ObjectName(path);
                    if (path.ends_with(tableEnding))
                        objects.push_back({asset, "data", writer.Write(asset)});
                    else
                        objects.push_back(Importer::Find(path)(
                            {m_content, path, asset, ReadBytes(m_content / path), &bundle, &texts}));
                }
                WriteFile(folder / file, engine::WriteBundle(name, objects, {}));
            } catch (const std::exception& error) {
                now.erase(file);
                Fail(error.what());
            }
        }
    }
    if (!now.empty())
        WriteRecord(now, recordFile);
}

void Packer::WriteManifest() const {
    std::vector<client::ManifestEntry> entries;
    for (const auto& [name, packed] : m_record) {
        if (!packed.IsWhole())
            continue;
        client::ManifestEntry entry{packed.type, name + ".asset", packed.mainObject, packed.size, packed.md5, {}};
        for (const std::string& need : packed.needs) {
            if (m_record.at(need).IsWhole()) // else it has a mistake
                entry.needs.push_back(need + ".asset");
        }
        entries.push_back(std::move(entry));
    }
    Package(m_content, m_output, m_digests).Write(std::move(entries));
}

} // namespace tools
