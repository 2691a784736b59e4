#include "tools/packer/Source.h"

#include <algorithm>
#include <cstring>
#include <fstream>
#include <iterator>
#include <sstream>

#include <fmt/format.h>

#include "engine/base/Numbers.h"
#include "engine/base/Unicode.h"
#include "tools/places/PlaceText.h"
#include "tools/tables/TableError.h"

namespace tools {

namespace fs = std::filesystem;

namespace {

constexpr const char* settingsName = "bundle.txt";
constexpr const char* scriptEnding = ".script.lua";
constexpr const char* scriptBundle = "luas";

// Templates whose bundle follows from their name, wherever they lie.
constexpr const char* numberedKinds[] = {"uipanel", "prefab"};

std::vector<Importer>& Importers() {
    static std::vector<Importer> importers;
    return importers;
}

bool IsHidden(const fs::path& path) {
    return path.filename().string().starts_with('.');
}

// Descriptions for people and for the build are no content, and included texts are part of others.
bool IsContent(const fs::path& path) {
    std::string name = path.filename().string();
    return !IsHidden(path) && !name.ends_with(".part.lua") && name != settingsName && name != "CMakeLists.txt" &&
           path.extension() != ".md";
}

std::vector<fs::path> SortedEntries(const fs::path& folder) {
    std::vector<fs::path> entries{fs::directory_iterator(folder), {}};
    std::sort(entries.begin(), entries.end());
    return entries;
}

class Finder {
public:
    explicit Finder(const fs::path& content) : m_content(content) {}

    std::vector<SourceBundle> Run() {
        Visit(m_content);
        if (fs::exists(WindowFolder(m_content)))
            VisitWindows(WindowFolder(m_content));
        AddScripts();
        return std::move(m_bundles);
    }

private:
    void Visit(const fs::path& folder) {
        for (const fs::path& entry : SortedEntries(folder)) {
            if (fs::is_directory(entry)) {
                if (fs::exists(entry / settingsName))
                    AddFolder(entry);
                else if (!IsHidden(entry) && entry != m_content / looseFolder && entry != m_content / archiveFolder)
                    Visit(entry);
            } else if (IsContent(entry)) {
                std::string path = Relative(entry);
                if (path.ends_with(scriptEnding)) {
                    m_scripts.push_back(path);
                    continue;
                }
                if (PlaceText::IsPlace(path)) {
                    AddPlace(path);
                    continue;
                }
                AddFile(path);
            }
        }
    }

    // Sources and tests lie there, too.
    void VisitWindows(const fs::path& folder) {
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
            std::string path = Relative(entry.path());
            if (path.ends_with(scriptEnding))
                m_scripts.push_back(path);
            else if (entry.is_regular_file() && path.ends_with(".lua") && !path.ends_with(".part.lua"))
                AddFile(path);
        }
    }

    void AddFile(const std::string& path) {
        std::string name = ObjectName(path);
        std::string folder = path.substr(0, path.rfind('/') + 1);
        for (const char* kind : numberedKinds) {
            if (name.starts_with(std::string(kind) + "_"))
                folder = std::string(kind) + "/";
        }
        SourceBundle bundle;
        bundle.name = engine::Lowered(folder + name);
        bundle.mainObject = name;
        bundle.files = {path};
        Add(std::move(bundle));
    }

    void AddScripts() {
        std::sort(m_scripts.begin(), m_scripts.end());
        if (m_scripts.empty())
            return;
        auto scripts = std::find_if(m_bundles.begin(), m_bundles.end(),
                                    [](const SourceBundle& bundle) { return bundle.name == scriptBundle; });
        if (scripts == m_bundles.end())
            throw ContentError(m_scripts[0] + ":1: there is no folder " + scriptBundle + " for scripts");
        scripts->scripts = m_scripts;
        scripts->files.insert(scripts->files.end(), m_scripts.begin(), m_scripts.end());
    }

    void AddPlace(const std::string& path) {
        int scene = PlaceText::SceneOf(path);
        if (scene <= 0)
            throw ContentError(path + ":1: the file's name must begin with the number of a scene");
        for (const char* kind : {"scene", "terrain", "scenemodelsdata"}) {
            if (path.ends_with(PlaceText::stageEnding) && kind != std::string_view("scene"))
                continue;
            SourceBundle bundle;
            bundle.mainObject = fmt::format("{}_{}", kind, scene);
            bundle.name = fmt::format("{}/{}", kind, bundle.mainObject);
            bundle.files = {path};
            Add(std::move(bundle));
        }
        if (std::optional<Painting> painting = ReadPainting(scene))
            AddTiles(path, *painting);
    }

    std::optional<Painting> ReadPainting(int scene) const {
        try {
            return PaintingOf(m_content / "tables", scene);
        } catch (const TableError&) {
            return std::nullopt; // told when the table is packed
        }
    }

    void AddTiles(const std::string& path, const Painting& painting) {
        for (int i = 0; i < painting.columns * painting.rows; ++i) {
            SourceBundle bundle;
            bundle.mainObject =
                fmt::format("{}_{}", tileKind, painting.TileAt(i % painting.columns, i / painting.columns));
            bundle.name = fmt::format("{}/{}", tileKind, bundle.mainObject);
            bundle.files = {path};
            bundle.tile = i;
            Add(std::move(bundle));
        }
    }

    void AddFolder(const fs::path& folder) {
        SourceBundle bundle;
        bundle.name = engine::Lowered(Relative(folder));
        for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
            if (entry.is_regular_file() && IsContent(entry.path()))
                bundle.files.push_back(Relative(entry.path()));
        }
        std::sort(bundle.files.begin(), bundle.files.end());
        bundle.settings = Relative(folder / settingsName);
        ReadSettings(folder / settingsName, bundle);
        if (bundle.mainObject.empty())
            bundle.mainObject = !bundle.atlas.empty()  ? bundle.atlas
                                : bundle.files.empty() ? ""
                                                       : ObjectName(bundle.files[0]);
        Add(std::move(bundle));
    }

    void ReadSettings(const fs::path& file, SourceBundle& bundle) {
        std::ifstream stream(file);
        std::string line;
        for (int number = 1; std::getline(stream, line); ++number) {
            std::istringstream words(line.substr(0, line.find('#')));
            std::string word, value, rest;
            if (!(words >> word))
                continue;
            words >> value >> rest;
            std::string* setting = word == "name"      ? &bundle.name
                                   : word == "type"    ? &bundle.type
                                   : word == "main"    ? &bundle.mainObject
                                   : word == "atlas"   ? &bundle.atlas
                                   : word == "density" ? &bundle.density
                                   : word == "key"     ? &bundle.key
                                                       : nullptr;
            bool isWrongNumber = word == "density" && engine::ParseNumber<float>(value).value_or(0) <= 0;
            if (!rest.empty() || (setting != nullptr) == value.empty() || isWrongNumber)
                throw ContentError(Relative(file) + ":" + std::to_string(number) + ": this is no setting of a bundle");
            if (setting)
                *setting = value;
            else
                bundle.options.push_back(word);
        }
    }

    void Add(SourceBundle bundle) {
        if (bundle.type.empty())
            bundle.type = bundle.name.substr(0, bundle.name.find('/'));
        auto same = std::find_if(m_bundles.begin(), m_bundles.end(),
                                 [&](const SourceBundle& other) { return other.name == bundle.name; });
        if (same != m_bundles.end())
            throw ContentError(bundle.files[0] + ":1: a bundle " + bundle.name + " is already made from " +
                               same->files[0]);
        m_bundles.push_back(std::move(bundle));
    }

    std::string Relative(const fs::path& path) const { return path.lexically_relative(m_content).generic_string(); }

    const fs::path& m_content;
    std::vector<SourceBundle> m_bundles;
    std::vector<std::string> m_scripts;
};

} // namespace

bool SourceBundle::Has(std::string_view option) const {
    return std::find(options.begin(), options.end(), option) != options.end();
}

fs::path WindowFolder(const fs::path& content) {
    return content / ".." / "client";
}

std::vector<SourceBundle> FindBundles(const fs::path& content) {
    return Finder(content).Run();
}

Importer::Importer(const char* ending, Import import) : ending(ending), import(import) {
    Importers().push_back(*this);
}

Importer::Import Importer::Find(std::string_view path) {
    const Importer* found = nullptr;
    for (const Importer& importer : Importers()) {
        bool isCloser = !found || std::strlen(importer.ending) > std::strlen(found->ending);
        if (path.ends_with(importer.ending) && isCloser)
            found = &importer;
    }
    if (found)
        return found->import;
    return [](const SourceFile& file) { return engine::BundleObject{file.name, "data", file.bytes}; };
}

std::string ObjectName(std::string_view path) {
    std::string_view name = path.substr(path.rfind('/') + 1);
    return std::string(name.substr(0, name.find('.')));
}

std::vector<uint8_t> ReadBytes(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream)
        throw ContentError(file.string() + ":0: can't be read");
    return {std::istreambuf_iterator<char>(stream), {}};
}

} // namespace tools
