// A web request of the game, which never waits for it:
//
//   WebRequest request({.address = gate + "notice.php"});
//   co_await request;
//   if (request.Error().empty())
//       ShowNotices(request.Text());
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Routine.h"
#include "engine/web/WebQuery.h"

namespace engine {

// The request starts when it is made and is answered once, at the start of a later frame. Copies share it; when the
// last one goes, it is given up and nothing arrives any more.
class WebRequest {
public:
    WebRequest() = default; // none: done, with an error
    explicit WebRequest(WebQuery query);

    bool IsDone() const;
    double Progress() const; // 0 to 1, 0 as long as the length is unknown

    // Empty when all is well. Else it holds the status when the server refused (any from 400), "resolve host" when
    // its name is unknown, or "connect to host" when it can't be reached, and nothing else that reads like a status.
    const std::string& Error() const;

    // What arrived, also with an error that the server explains; empty before.
    const std::vector<uint8_t>& Bytes() const;
    std::string_view Text() const;

private:
    struct State;
    class Worker;

    std::shared_ptr<State> m_state;
};

inline WaitAwaiter operator co_await(WebRequest request) {
    return {Until([request] { return request.IsDone(); })};
}

} // namespace engine
