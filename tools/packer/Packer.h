// Turns the content folder into bundles, as Source.h tells, and writes their manifest.
#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/objects/SceneObject.h"
#include "engine/templates/TemplateText.h"
#include "tools/packer/Record.h"
#include "tools/packer/Source.h"
#include "tools/places/PlaceBuilder.h"

namespace tools {

class Packer {
public:
    // The notes tell the next run what it needn't make again.
    Packer(std::filesystem::path content, std::filesystem::path output, std::filesystem::path notes);

    // False when there was a mistake; each is told on standard error, and the other bundles are packed all the same.
    bool Run();

private:
    struct Bundle : SourceBundle {
        enum class State { Waiting, Busy, Ready, Failed } state = State::Waiting;
        bool isPacked = false; // in this run
        std::map<std::string, engine::BundleObject> imported;
    };
    // What goes into one.
    struct Contents {
        std::vector<engine::BundleObject> objects;
        std::vector<engine::BundleReference> references;
        PackedBundle record;
    };

    void PackChanged();
    void ReadDigests();
    void ImportChanged();
    bool IsCurrent(const Bundle& bundle) const;

    // Packs a bundle if needed, those that it refers to first.
    void Ensure(Bundle& bundle);
    void Pack(Bundle& bundle);
    void Write(Bundle& bundle, Contents contents);
    // One of the three bundles of a place.
    void PackPlace(Bundle& bundle, const std::string& path, Contents& contents);
    engine::BundleObject ListWindows(const Bundle& bundle) const;
    void AddAtlas(Bundle& bundle, Contents& contents);
    engine::TemplateSource SourceFor(Bundle& bundle, Contents& contents);
    void AddStage(Bundle& bundle, const std::string& name, engine::SceneObject& scene, Contents& contents);
    void AddTemplates(Bundle& bundle, Contents& contents);
    // Material texts name their textures; the bundle holds the numbers of its references instead.
    engine::BundleObject PackMaterial(Bundle& bundle, const std::string& path,
                                      std::vector<engine::BundleReference>& references);
    // A model refers to those whose clips it plays, and to what hangs on it.
    void AddModelSources(Bundle& bundle, const std::string& path, engine::BundleObject& model,
                         std::vector<engine::BundleReference>& references);
    engine::Bundle* OpenPacked(const std::string& name);
    engine::Object* FindAsset(Bundle& bundle, const engine::ClassInfo& kind, std::string_view name);
    void ReportMissingChildren(const std::string& file, engine::SceneObject& root);
    void CheckWindow(const std::string& file, const engine::SceneObject& root) const;
    // People, gates and monsters stand where one can walk, and all have their models, effects and sounds.
    void CheckTables();
    void CheckStories();
    void RemoveOldBundles();
    void RemoveOldPlaces();
    // The tables and stories in other languages than English. They lie beside the output folder, in
    // `languages/NUMBER/`, from where the resource server hands them out.
    void PackLanguages();
    void WriteManifest() const;

    std::filesystem::path CacheOf(const std::string& place) const;
    std::filesystem::path FileOf(const std::string& name) const { return m_output / (name + ".asset"); }
    std::filesystem::path LanguageFolder() const { return m_output.parent_path() / "languages"; }
    void Fail(const std::string& message);

    std::filesystem::path m_content;
    std::filesystem::path m_output;
    std::filesystem::path m_notes;
    std::map<std::string, Bundle> m_bundles; // by name
    std::map<std::string, std::string> m_digests;
    Record m_record;
    std::map<std::string, BuiltPlace> m_places; // made in this run, by their texts
    std::set<std::string> m_mistakes;
};

} // namespace tools
