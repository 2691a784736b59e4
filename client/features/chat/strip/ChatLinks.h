// What the links in chat lines do, wherever they stand. Their data is a list of entries with backslashes between them:
//
//     @actorHandle=12\actorName=Ann
//     @OpenWindow\Winid=5102\LabelTab=2\Level=80
#pragma once

#include <string>

#include "client/core/Question.h"
#include "client/features/chat/text/RichText.h"

namespace client {

namespace ask {
// Pages of the forge: 1 combines, 2 makes divine gear, 4 exchanges.
inline constinit Question<bool(int page)> isForgePageOpen{"isForgePageOpen"};
inline constinit Question<void(int page)> showForgePage{"showForgePage"};
} // namespace ask

void FollowChatLink(HyperlinksType kind, const std::string& data);

} // namespace client
