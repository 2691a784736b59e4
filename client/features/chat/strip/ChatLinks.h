// What the links in chat lines do, wherever they stand. Their data is a list of entries with backslashes between them:
//
//     @actorHandle=12\actorName=Ann
//     @OpenWindow\Winid=5102\LabelTab=2\Level=80
#pragma once

#include <string>

#include "client/features/chat/text/RichText.h"

namespace client {

void FollowChatLink(HyperlinksType kind, const std::string& data);

} // namespace client
