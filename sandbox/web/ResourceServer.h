// Plays the resource server and the publisher's web gate for a client, out of the content that the build has packed:
//
//   ResourceServer server(Folders::Assets());
//   server.Start();
//   BuildConfiguration::Replace("PLATFORM_AUTH_URL", server.AuthUrl());
//
// The next version's changes lie as plain files in sandbox/web/next/. What differs in other languages lies beside the
// packed content, in a folder for the number of each.
#pragma once

#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "client/resources/manifest/Versions.h"
#include "sandbox/web/Announcements.h"
#include "sandbox/web/WebServer.h"

namespace sandbox {

class ResourceServer {
public:
    // The latest one made; none before the first. Commands are for it.
    static ResourceServer* Current();

    explicit ResourceServer(std::string assets);
    ~ResourceServer();

    bool Start(int port = 0) { return m_web.Start(port); }
    // What the build configuration says as PLATFORM_AUTH_URL.
    std::string AuthUrl() const { return m_web.Address() + "/gate/auth.php"; }
    // Where phones pay orders (sandbox/systems/vip/Payments.cpp).
    std::string PaymentUrl() const { return m_web.Address() + "/gate/pay.php"; }
    WebServer& Web() { return m_web; }

    // Goes into the signature of what clients report; they have the same. Without one, any signature will do.
    void SetLoginSalt(std::string salt);
    bool HasSigned(const std::string& account, const std::string& signature) const;

    // A version with these files instead of what is packed.
    void Publish(const std::map<std::string, std::string>& files);
    // The same with the changes of the next version.
    void PublishNext();
    // A package of the client, for all who have an older one.
    void AnnouncePackage(const std::string& version, std::string content);

    // To players who sign in from now on.
    void Announce(std::string text);
    Announcements News() const;

    enum class Fault { None, Damage, Lose, Stall };
    void Spoil(const std::string& file, Fault fault);
    void SlowDown(double bytesPerSecond); // 0 is as fast as it goes

    // Of the packed content, or the one published last.
    client::AssetVersion Version() const;

private:
    WebServer::Reply Describe(const std::string& path) const;
    WebServer::Reply KeepVoice(const WebServer::Request& request);
    WebServer::Reply SendFile(const std::string& name, int language) const;
    // What a language has no file of its own for is the same in all.
    std::string Content(const std::string& name, int language) const;

    std::string m_assets;
    WebServer m_web;
    mutable std::mutex m_lock; // for all below, since the web server answers on threads of its own
    std::string m_loginSalt;
    Announcements m_announcements;
    double m_rate = 0;
    std::string m_packageVersion;
    client::AssetVersion m_version;
    std::map<std::string, std::string> m_files;                    // published since
    std::map<int, std::map<std::string, std::string>> m_languages; // the files of each
    std::map<std::string, Fault> m_faults;
    std::map<std::string, std::string> m_voices; // messages, by their paths
};

} // namespace sandbox
