// A web server for this machine only: it plays the resource server and the web gate, and all that can go wrong with
// them.
//
//   WebServer server;
//   server.Start();
//   server.ServeFolder("/resources", "build/content");
//   server.AnswerBy("/notice.php", [](const WebServer::Request& request) {
//       return WebServer::Reply{.body = request.Parameter("type") == "ver" ? "7" : notices};
//   });
#pragma once

#include <functional>
#include <list>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/net/TcpListener.h"

namespace sandbox {

class WebServer {
public:
    struct Request {
        std::string method;
        std::string path;                           // without the query
        std::map<std::string, std::string> query;   // names and values as they were meant, not as they were escaped
        std::map<std::string, std::string> headers; // names in lower case
        std::string body;

        std::string Parameter(const std::string& name) const; // of the query, empty when absent
    };

    enum class Fault {
        None,
        Silence, // closes the connection without an answer
        Break,   // closes it after half of the body
        Stall    // sends half of the body and then nothing more
    };

    struct Reply {
        int status = 200;
        std::string body;
        std::map<std::string, std::string> headers;
        double delay = 0; // seconds before the answer
        double rate = 0;  // bytes of the body a second; 0 is as fast as it goes
        Fault fault = Fault::None;
    };

    // Called on threads of the server.
    using Handler = std::function<Reply(const Request& request)>;

    WebServer() = default;
    ~WebServer() { Stop(); }
    WebServer(const WebServer&) = delete;
    WebServer& operator=(const WebServer&) = delete;

    // Port 0 takes any free one. False, with a line in the log, when it is taken.
    bool Start(int port = 0);
    void Stop();
    std::string Address() const; // http://127.0.0.1:port

    // Any time, the last call for a path counts. What nobody answers is 404.
    void AnswerBy(const std::string& path, Handler handler);
    void Answer(const std::string& path, Reply reply);
    // For every path below this one that has no answer of its own.
    void AnswerBelow(const std::string& path, Handler handler);
    // Everything below the path comes from the folder. Requests for the rest of a body get just that.
    void ServeFolder(const std::string& path, const std::string& folder);

    // What has been asked since the last call, oldest first.
    std::vector<Request> TakeRequests();
    // Whether they are kept for that, as they are unless told.
    void KeepRequests(bool keeps);
    // How many have been opened so far.
    int Connections();

private:
    struct Visit {
        std::unique_ptr<engine::TcpClient> connection;
        std::thread thread;
        bool over = false;
    };

    void Listen();
    void Serve(engine::TcpClient& connection);
    Reply ReplyTo(const Request& request);
    void EndVisits(bool all);

    engine::TcpListener m_listener;
    std::thread m_thread;
    std::mutex m_lock; // for all below
    bool m_stopped = false;
    int m_connections = 0;
    std::list<Visit> m_visits;
    std::map<std::string, Handler> m_handlers;
    std::map<std::string, Handler> m_handlersBelow;
    bool m_keepsRequests = true;
    std::vector<Request> m_requests;
};

} // namespace sandbox
