/*
 * Hands requests from the web server's threads to whoever calls Step, where the answers are made.
 * Await queues a task and blocks until its result is there, Step runs what has queued up, and
 * Close wakes those still waiting.
 */
#include "sandbox/web/GateAnswers.h"

#include <utility>

#include "engine/base/Log.h"

namespace sandbox {

namespace {

std::vector<std::pair<const char*, GateAnswer::Function>>& All() {
    // Inside the function, so it exists by the time the first GateAnswer registers, whichever file
    // that is in.
    static std::vector<std::pair<const char*, GateAnswer::Function>> all;
    return all;
}

} // namespace

GateAnswer::GateAnswer(const char* path, Function answer) {
    All().emplace_back(path, answer);
}

GateAnswers::GateAnswers(GameServer& server, WebServer& web) : m_server(server) {
    for (const auto& [path, answer] : All())
        web.AnswerBy(path, [this, answer](const WebServer::Request& request) { return Await(answer, request); });
}

WebServer::Reply GateAnswers::Await(GateAnswer::Function answer, const WebServer::Request& request) {
    std::future<WebServer::Reply> reply;
    {
        std::lock_guard guard(m_lock);
        if (m_isClosed)
            return {.status = 503};
        // The request can be held by reference because Await doesn't return before the task has
        // run or been dropped.
        m_waiting.emplace_back([this, answer, &request] { return answer(m_server, request); });
        reply = m_waiting.back().get_future();
    }
    try {
        return reply.get();
    } catch (const std::future_error&) {
        return {.status = 503}; // closed meanwhile
    } catch (const std::exception& error) {
        engine::LogError("{}: {}", request.path, error.what());
        return {.status = 500};
    }
}

void GateAnswers::Step() {
    std::vector<std::packaged_task<WebServer::Reply()>> waiting;
    {
        std::lock_guard guard(m_lock);
        // Taken out under the lock but run without it, so new requests can queue meanwhile.
        waiting.swap(m_waiting);
    }
    for (auto& answer : waiting)
        answer();
}

void GateAnswers::Close() {
    std::lock_guard guard(m_lock);
    m_isClosed = true;
    // Dropping a task that hasn't run breaks its promise, which Await catches as a future_error.
    m_waiting.clear();
}

} // namespace sandbox
