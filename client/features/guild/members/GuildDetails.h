// What shows the guild's details, on the child "guild-detailinfo" of its first page.
#pragma once

#include <memory>

#include "client/core/Question.h"
#include "client/ui/XUIBase.h"

namespace client::ask {

inline constinit Question<std::unique_ptr<XUIBase>()> makeGuildDetails{"makeGuildDetails"};

} // namespace client::ask
