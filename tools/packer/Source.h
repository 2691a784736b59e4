// The content folder as the packer sees it. Every file becomes a bundle of its own, named by its path without the
// ending: `content/effect/effect_24101.lua` is the bundle "effect/effect_24101". A folder with a file `bundle.txt`
// becomes one bundle with all that lies in it. Texts that are only there to be included by others end in `.part.lua`.
//
// Each line of `bundle.txt` is one of:
//   name PATH       the bundle's name, instead of the folder's
//   type WORD       its group in the manifest, instead of the first part of its name
//   main NAME       its main object, instead of the first one
//   atlas NAME      its pictures become one atlas of that name
//   density NUMBER  of the atlas: pixels of its pictures to a design pixel
//   key NUMBER      what its scripts are scrambled with: the boot object's CheckSum; without one they stay as they are
//   OPTION          for importers, for example "scripts": its Lua texts are no templates
//
// A text of the folder `places` becomes the three bundles of its scene, a stage only the first of them: see
// tools/places/PlaceText.h. One that players see as a painting also becomes a bundle for each tile.
//
// A window is a folder of its own, below `content` or, with its classes, below `client`: `uipanel_5041.lua` becomes the
// bundle "uipanel/uipanel_5041" wherever it lies, and so do pages and small templates, `prefab_6025.lua`. A script
// beside it, `Alert.script.lua`, joins those of `content/luas`.
//
// What lies in the folder `package` is no bundle: it goes into the package as it stands. So does `first_run`, as an
// archive that the client unpacks at its first start.
#pragma once

#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/bundles/Bundle.h"
#include "engine/files/Files.h"
#include "tools/tables/Translations.h"

namespace tools {

// A mistake in the content, told as "file:line: what is wrong".
class ContentError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct SourceBundle {
    std::string name;
    std::string type;
    std::string mainObject;
    std::string atlas;
    std::string density = "1";
    std::string key;
    std::vector<std::string> options;
    std::string settings;             // the path of its bundle.txt; empty when it has none
    std::vector<std::string> files;   // from the content folder, sorted
    std::vector<std::string> scripts; // those of them that belong to windows
    int tile = 0;                     // of a painted place, counted row by row

    bool Has(std::string_view option) const;
};

inline constexpr const char* tileKind = "scene2d";
inline constexpr const char* looseFolder = "package";
inline constexpr const char* archiveFolder = "first_run";

// The folder that windows with classes lie in; it may be missing.
std::filesystem::path WindowFolder(const std::filesystem::path& content);
std::vector<SourceBundle> FindBundles(const std::filesystem::path& content);

struct SourceFile {
    std::filesystem::path content; // the content folder
    std::string path;              // below the content folder, for messages
    std::string name;              // of the object: the file's, without its endings
    std::vector<uint8_t> bytes;
    const SourceBundle* bundle;
    const Translations* translations = nullptr; // for players of another language than English
};

// Turns a kind of file into an object of a bundle, on any thread. It registers itself from its own file, by ending; the
// longest counts.
struct Importer {
    using Import = engine::BundleObject (*)(const SourceFile& file); // throws a ContentError

    Importer(const char* ending, Import import);

    // The one for this file; files without one go in as raw bytes.
    static Import Find(std::string_view path);

    const char* ending;
    Import import;
};

std::string ObjectName(std::string_view path);
std::vector<uint8_t> ReadBytes(const std::filesystem::path& file);

// Whole or not at all, with folders as needed; throws a ContentError when it can't.
void WriteFile(const std::filesystem::path& file, const auto& content) {
    if (!engine::Files::Write(file.string(), content))
        throw ContentError(file.string() + ":0: can't be written");
}

} // namespace tools
