#include "client/features/chat/ChannelMsg.h"

namespace client {

ChannelMsg::Message ChannelMsg::GetMsgByIndex(int index) const {
    return index >= 0 && index < Count() ? _ChatMsgList[static_cast<size_t>(index)] : nullptr;
}

void ChannelMsg::RemoveAt(int index) {
    if (index >= 0 && index < Count())
        _ChatMsgList.erase(_ChatMsgList.begin() + index);
}

DESCRIBE(ChannelMsg) {
    FIELD(Type);
    METHOD(Count);
    METHOD(AddMsg);
    METHOD(GetMsgByIndex);
    METHOD(RemoveAt);
    METHOD(Clear);
    METHOD(GetMsgArray);
}

} // namespace client
