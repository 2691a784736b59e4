// The messages of one chat channel, the oldest first.
#pragma once

#include <memory>
#include <vector>

#include "client/features/chat/text/ChatTypes.h"

namespace client {

class ChannelMsg : public Object {
    DESCRIBED(ChannelMsg, Object)

public:
    using Message = std::shared_ptr<ChatVo>;

    ChannelMsg() = default;
    explicit ChannelMsg(ChatType type) : Type(type) {}

    ChatType Type = ChatType::ciChannelSecret;

    int Count() const { return static_cast<int>(_ChatMsgList.size()); }
    void AddMsg(const Message& message) { _ChatMsgList.push_back(message); }
    Message GetMsgByIndex(int index) const; // none beyond the end
    void RemoveAt(int index);
    void Clear() { _ChatMsgList.clear(); }
    const std::vector<Message>& GetMsgArray() const { return _ChatMsgList; }

private:
    std::vector<Message> _ChatMsgList;
};

} // namespace client
