/*
 * Describes the fields of ChatVo and the values of the three chat enums to the engine under their
 * names in the code. The lists are kept by hand, so a new field or enum value has to be added here
 * as well as in the header. ChatVo's playsItself is left out of its list.
 */
#include "client/features/chat/text/ChatTypes.h"

namespace client {

DESCRIBE(ChatVo) {
    FIELD(createTime);
    FIELD(Type);
    FIELD(Sender);
    FIELD(Content);
    FIELD(Vip);
    FIELD(Job);
}

DESCRIBE_ENUM(ChatType) {
    MEMBER(ciChannelSecret);
    MEMBER(ciChannelNear);
    MEMBER(ciChannelHorn);
    MEMBER(ciChannelGuild);
    MEMBER(ciChannelTeam);
    MEMBER(ciChannelBigTeam);
    MEMBER(ciChannelMap);
    MEMBER(ciChannelTipmsg);
    MEMBER(ciChannelZhenying);
    MEMBER(ciChannelSystem);
    MEMBER(ciChannelWorld);
    MEMBER(ciChannelHelp);
    MEMBER(ciChannelSell);
    MEMBER(ciChannelFriend);
    MEMBER(ciChannelGetTeam);
    MEMBER(ciChannelMax);
}

DESCRIBE_ENUM(ChatTable) {
    MEMBER(None);
    MEMBER(Table_All);
    MEMBER(Table_World);
    MEMBER(Table_Secret);
    MEMBER(Table_Guild);
    MEMBER(Table_Team);
    MEMBER(Table_Near);
    MEMBER(Table_Horn);
    MEMBER(Table_GetTeam);
    MEMBER(TableMax);
}

DESCRIBE_ENUM(ChatPanelType) {
    MEMBER(None);
    MEMBER(Windows);
    MEMBER(UI);
}

} // namespace client
