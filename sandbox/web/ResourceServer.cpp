/*
 * Serves the resources of the game over the web, describes their versions, and keeps voice
 * messages. The constructor loads version and translations and ties paths to Describe, KeepVoice
 * and SendFile. Content finds the bytes of a file: a translated one goes before a published one,
 * and that before the one on disk. Publish replaces files, manifest and version in one go under
 * m_lock, so no client sees half of it. Content takes no lock of its own; its callers hold it.
 */
#include "sandbox/web/ResourceServer.h"

#include <fmt/format.h>

#include "client/resources/manifest/AssetManifest.h"
#include "engine/base/Numbers.h"
#include "engine/data/Digest.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"

namespace sandbox {

namespace {

constexpr const char* resources = "/resources";
constexpr const char* platforms[] = {"Android/", "IOS/", "Standalone/"};
constexpr int languages[] = {6, 10, 23, 40};
constexpr const char* packagePath = "/client.apk";

ResourceServer* g_current = nullptr;

// The same manifest with the digests and sizes of other files.
std::vector<uint8_t> Rewrite(const std::string& manifest, const std::map<std::string, std::string>& files) {
    std::vector<client::ManifestEntry> entries;
    client::ManifestReader reader;
    reader.onAsset = [&](const client::TypeHeader& type, const client::AssetHeader& asset) {
        client::ManifestEntry entry{std::string(type.name),     std::string(asset.fileName),
                                    std::string(asset.objName), asset.size,
                                    std::string(asset.md5),     {}};
        // Size and digest must be those of the file that will be sent. Files that the manifest
        // doesn't list are passed over here, not added.
        if (auto file = files.find(entry.fileName); file != files.end()) {
            entry.size = static_cast<int32_t>(file->second.size());
            entry.md5 = engine::Md5(file->second);
        }
        entries.push_back(std::move(entry));
    };
    // A dependency belongs to the asset read last, so the reader has to report an asset before
    // what it needs.
    reader.onDependency = [&](const client::DepHeader& need) { entries.back().needs.emplace_back(need.fileName); };
    reader.Read({std::span(reinterpret_cast<const uint8_t*>(manifest.data()), manifest.size())});
    return client::WriteManifest(entries);
}

using FileMap = std::map<std::string, std::string>;

// What stands in place of others for players of that language; null where nothing does.
const FileMap* TranslatedTo(int language, const std::map<int, FileMap>& languages) {
    auto found = languages.find(language);
    // The constructor gives each language an entry even if its folder holds nothing, so an empty
    // map counts as no translation.
    return found == languages.end() || found->second.empty() ? nullptr : &found->second;
}

FileMap FilesBelow(const std::string& folder, const std::string& start = "") {
    FileMap files;
    // Names are kept relative to the first folder, with start as the path so far. A file that
    // can't be read becomes an empty text.
    for (const std::string& name : engine::Files::List(folder))
        files[start + name] = engine::Files::ReadText(folder + "/" + name).value_or("");
    for (const std::string& name : engine::Files::ListFolders(folder))
        files.merge(FilesBelow(folder + "/" + name, start + name + "/"));
    return files;
}

} // namespace

ResourceServer* ResourceServer::Current() {
    return g_current;
}

ResourceServer::ResourceServer(std::string assets) : m_assets(std::move(assets)) {
    g_current = this;
    // Without a readable Version.txt the version keeps its default.
    if (std::optional<std::string> text = engine::Files::ReadText(m_assets + "/Version.txt"))
        m_version = client::AssetVersion::Read(*text).value_or(m_version);
    for (int language : languages)
        m_languages[language] = FilesBelow(fmt::format("{}/../languages/{}", m_assets, language));
    m_web.AnswerBelow("/gate/xml", [this](const WebServer::Request& request) { return Describe(request.path); });
    m_web.AnswerBelow("/gate/voice", [this](const WebServer::Request& request) { return KeepVoice(request); });
    m_web.AnswerBelow(resources, [this](const WebServer::Request& request) {
        // "/resources/10/Android/a/b" becomes "10/Android/a/b", then language 10 with
        // "Android/a/b", and at last "a/b".
        std::string name = request.path.substr(std::string_view(resources).size() + 1);
        size_t slash = std::min(name.find('/'), name.size());
        // A first part that isn't a number gives 0, and the name stays whole.
        int language = engine::ParseNumber<int>(std::string_view(name).substr(0, slash)).value_or(0);
        if (language != 0)
            name.erase(0, slash + 1);
        for (std::string_view platform : platforms) {
            if (name.starts_with(platform))
                name.erase(0, platform.size());
        }
        return SendFile(name, language);
    });
}

ResourceServer::~ResourceServer() {
    // The web server's threads call into this object, so they must be done before its members go.
    m_web.Stop();
    // A server built later may have taken the place already, and must keep it.
    if (g_current == this)
        g_current = nullptr;
}

void ResourceServer::SetLoginSalt(std::string salt) {
    std::lock_guard guard(m_lock);
    m_loginSalt = std::move(salt);
}

bool ResourceServer::HasSigned(const std::string& account, const std::string& signature) const {
    std::lock_guard guard(m_lock);
    return m_loginSalt.empty() || signature == engine::Md5(account + m_loginSalt);
}

client::AssetVersion ResourceServer::Version() const {
    std::lock_guard guard(m_lock);
    return m_version;
}

// --- What people and tests make it do ---

void ResourceServer::Publish(const std::map<std::string, std::string>& files) {
    std::lock_guard guard(m_lock);
    for (const auto& [name, content] : files)
        m_files[name] = content;
    // The new files have to be in m_files first, or their digests would be missing. It starts from
    // the manifest published last, if there is one, so earlier changes stay in.
    std::vector<uint8_t> manifest = Rewrite(Content(client::manifestName, 0), m_files);
    m_files[client::manifestName] = {manifest.begin(), manifest.end()};
    m_version.assetVersion = client::VersionOfNow();
    // Taken from the rewritten manifest, since Describe tells clients this checksum.
    m_version.assetChecksum = engine::Md5(manifest);
}

void ResourceServer::PublishNext() {
    // The folder is read before Publish takes the lock, so requests don't wait for the disk.
    std::map<std::string, std::string> files = FilesBelow(m_assets + "/../../next");
    for (auto& [name, content] : files)
        content += client::VersionOfNow(); // readers stop before it, but there is something to fetch each time
    Publish(files);
}

void ResourceServer::AnnouncePackage(const std::string& version, std::string content) {
    std::lock_guard guard(m_lock);
    m_packageVersion = version;
    // Without its slash the name is the one SendFile looks for once the resources path has been
    // cut off.
    m_files[packagePath + 1] = std::move(content);
}

void ResourceServer::Announce(std::string text) {
    std::lock_guard guard(m_lock);
    m_announcements.Add(std::move(text));
}

Announcements ResourceServer::News() const {
    std::lock_guard guard(m_lock);
    return m_announcements;
}

void ResourceServer::Spoil(const std::string& file, Fault fault) {
    std::lock_guard guard(m_lock);
    m_faults[file] = fault;
}

void ResourceServer::SlowDown(double bytesPerSecond) {
    std::lock_guard guard(m_lock);
    m_rate = bytesPerSecond;
}

// --- What clients ask ---

// "…/new_1.xml" describes the resources, with "_" and a number those of a language; "…/1.xml" the package.
WebServer::Reply ResourceServer::Describe(const std::string& path) const {
    std::lock_guard guard(m_lock);
    std::string name = path.substr(path.rfind('/') + 1);
    name = name.substr(0, name.rfind('.'));
    if (!name.starts_with("new_"))
        return {.body = fmt::format("<package><version>{}</version><download_url>{}{}{}</download_url></package>",
                                    m_packageVersion, m_web.Address(), resources, packagePath)};
    int language = m_version.langFlag;
    // The search starts behind "new_": "new_1" has no further mark and keeps the version's own
    // language, "new_1_10" means 10. What isn't a number becomes 0, which is no known language.
    if (size_t mark = name.find('_', 4); mark != std::string::npos) {
        language = engine::ParseNumber<int>(std::string_view(name).substr(mark + 1)).value_or(0);
        if (!m_languages.contains(language))
            return {.status = 404, .body = name + " is not exists"};
    }
    // A known language without files is sent to the common root with the common checksum, but its
    // number is still written as LangFlag.
    bool isTranslated = TranslatedTo(language, m_languages) != nullptr;
    return {.body = fmt::format("<config><update><AssetRoot>{}{}{}/</AssetRoot><apkVersion>{}</apkVersion>"
                                "<assetVersion>{}</assetVersion><assetChecksum>{}</assetChecksum>"
                                "<LangFlag>{}</LangFlag><updateApk>{}</updateApk></update></config>",
                                m_web.Address(), resources, isTranslated ? fmt::format("/{}", language) : "",
                                m_version.apkVersion, m_version.assetVersion,
                                isTranslated ? engine::Md5(Content(client::manifestName, language))
                                             : m_version.assetChecksum,
                                language, m_packageVersion.empty() ? 0 : 1)};
}

// Takes a message, or gives it back.
WebServer::Reply ResourceServer::KeepVoice(const WebServer::Request& request) {
    constexpr size_t most = 500, longest = 1 << 20;
    std::lock_guard guard(m_lock);
    if (request.method != "POST") {
        auto voice = m_voices.find(request.path);
        return voice == m_voices.end() ? WebServer::Reply{.status = 404} : WebServer::Reply{.body = voice->second};
    }
    if (request.body.empty() || request.body.size() > longest)
        return {.status = 400};
    if (m_voices.size() >= most)
        m_voices.erase(m_voices.begin()); // their names begin with the time
    // The path is the key both ways, so a message is fetched from where it was posted.
    m_voices[request.path] = request.body;
    return {};
}

std::string ResourceServer::Content(const std::string& name, int language) const {
    if (const FileMap* translated = TranslatedTo(language, m_languages)) {
        if (auto file = translated->find(name); file != translated->end())
            return file->second;
        // A translation without a manifest of its own gets the common one, published changes
        // included, with the digests of its own files. The inner call can't come back here,
        // because language 0 has no files.
        if (name == client::manifestName) {
            std::vector<uint8_t> manifest = Rewrite(Content(name, 0), *translated);
            return {manifest.begin(), manifest.end()};
        }
    }
    if (auto published = m_files.find(name); published != m_files.end())
        return published->second;
    std::optional<std::string> path = engine::Folders::Inside(m_assets, name);
    return path && engine::Files::Exists(*path) ? engine::Files::ReadText(*path).value_or("") : "";
}

WebServer::Reply ResourceServer::SendFile(const std::string& name, int language) const {
    std::lock_guard guard(m_lock);
    WebServer::Reply reply{.body = Content(name, language), .rate = m_rate};
    // Language and platform are already cut off the name, so a fault strikes the file for all of
    // them.
    auto fault = m_faults.find(name);
    Fault kind = fault == m_faults.end() ? Fault::None : fault->second;
    // Content gives an empty text for a file it can't find, so an empty file counts as missing
    // too.
    if (reply.body.empty() || kind == Fault::Lose)
        return {.status = 404, .body = "not here"};
    // One bit in the middle changes the digest but not the size. Only this reply is touched, and
    // it can't be empty here.
    if (kind == Fault::Damage)
        reply.body[reply.body.size() / 2] ^= 1;
    if (kind == Fault::Stall)
        reply.fault = WebServer::Fault::Stall;
    return reply;
}

} // namespace sandbox
