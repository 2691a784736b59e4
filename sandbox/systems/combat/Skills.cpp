// Casting skills, and improving them.
#include "protocol/Skill.h"
#include "sandbox/systems/Session.h"

namespace sandbox {

namespace {

using namespace client;

const Request<CSkillGetSkillList> g_list([](Session& session, const CSkillGetSkillList&) {
    session.SendSkills(*session.player);
});

// The request goes on as it came: the skill, the handle of the target, the point aimed at and the
// direction. No answer is sent from here.
const Request<CSkillUseSkill> g_use([](Session& session, const CSkillUseSkill& request) {
    session.world.Cast(*session.player, request.skillID, request.handle, {request.targetXAxis, request.targetYAxis},
                       static_cast<float>(request.lookAt));
});

const Request<CSkillUpGradeSkill> g_improve([](Session& session, const CSkillUpGradeSkill& request) {
    // Improve gives the new level, or nothing when the skill stays as it was; the client gets an
    // answer only in the first case.
    if (std::optional<int> level = session.world.Improve(*session.player, request.skillID))
        session.Send(SSkillUpGradeSkill{.skillID = request.skillID, .skillLevel = *level});
});

} // namespace

} // namespace sandbox
