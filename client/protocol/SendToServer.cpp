#include "client/protocol/SendToServer.h"

#include "client/net/NetSession.h"
#include "engine/base/Log.h"

namespace client {

void SendBody(std::shared_ptr<ByteBuffer> body, std::string_view message, const std::string& error) {
    if (error.empty()) {
        NetSession::Instance().send(std::move(body));
        return;
    }
    engine::LogError("{} is not sent: {}", message, error);
    ByteBuffer::release(std::move(body));
}

} // namespace client
