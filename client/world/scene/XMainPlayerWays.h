// The ways of the main player: to a point of this place or, through gates, of another one, and what he does there.
#pragma once

#include <optional>

#include "client/world/entities/XMainPlayer.h"

namespace client {

class XMainPlayerWays : public IMainPlayerWays {
public:
    explicit XMainPlayerWays(XMainPlayer& player) : m_player(player) {}

    bool LeaveFor(const Vector3& target, int sceneId, const PathEndAction& action) override;
    bool FindPathTo(const Vector3& target, Callback<void()> arrived) override;
    void StopFindPath() override;
    void FindPathDone() override;
    void SuspendFindPath() override;
    void ResumeFindPath() override;
    void TelePort() override;
    PathLocation Location() const override;

private:
    struct Way {
        Vector3 goal{0};
        int sceneId = 0;
        PathEndAction action;
        Callback<void()> arrived;
        bool isSuspended = false; // no walk of his leads there just now, but one will
        int number = 0;
    };

    bool SetOut(Way way);
    bool IsHere(const Way& way) const;
    Vector3 StopBefore(const Way& way) const;
    std::optional<Vector3> GateTo(int sceneId) const;

    void Perform(const PathEndAction& action);
    void ForgetTarget();
    void TalkTo(int person);
    void Gather(int plant);

    XMainPlayer& m_player;
    std::optional<Way> m_way;
    int m_lastNumber = 0;
};

} // namespace client
