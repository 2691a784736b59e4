// What entities consist of besides themselves. Tests put simpler ones in their place.
#pragma once

#include <memory>

#include "client/core/Question.h"

namespace client {

class IMainPlayerOperations;
class IMainPlayerWays;
class ISkillDisplay;
class XMainPlayer;
class XSkill;

namespace ask {

inline constinit Question<std::unique_ptr<IMainPlayerOperations>(XMainPlayer& player)> newOperations{"newOperations"};
inline constinit Question<std::unique_ptr<IMainPlayerWays>(XMainPlayer& player)> newWays{"newWays"};
inline constinit Question<std::unique_ptr<ISkillDisplay>(XSkill& skill)> newSkillDisplay{"newSkillDisplay"};

} // namespace ask

} // namespace client
