/*
 * Polls a web request by putting itself off through AnswerLater, again and again, until the
 * request is done.
 */
#include "sandbox/phone/WhenDone.h"

#include "engine/phone/AnswerLater.h"

namespace sandbox {

void WhenDone(const engine::WebRequest& request, std::function<void(const engine::WebRequest&)> then) {
    if (request.IsDone())
        then(request);
    else
        engine::AnswerLater(0, [request, then = std::move(then)] { WhenDone(request, then); });
}

} // namespace sandbox
