// A part of the hints' window that shows for some seconds and counts them down.
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

class TimedPanel : public Component {
    DESCRIBED(TimedPanel, Component)

protected:
    // Anew, when it is counting already.
    void Begin(int seconds);
    // Its time is over, or its button was pressed.
    void End();
    virtual void ShowLeft(int seconds) = 0;
    virtual void OnEnd() {}

    void Write(const char* label, const std::string& text) const;
    void EndsBy(const char* button);

private:
    void Count();

    double m_end = 0; // by the game's clock
    int m_left = 0;   // seconds that are shown
};

// How long it is until monsters come.
class MonsterCountdown : public TimedPanel {
    DESCRIBED(MonsterCountdown, TimedPanel)

public:
    // `{0}` in the text is the whole time. With "showicon" the player's skills return at its end.
    void SetMonsterRefresh(int leftTime, const std::string& text, const std::string& extra);

private:
    void ShowLeft(int seconds) override;
    void showIcon();
};

// A line below the countdown, for 3 s.
class MonsterCountdownLine : public Component {
    DESCRIBED(MonsterCountdownLine, Component)

public:
    void SetMonsterRefreshBellowTip(const std::string& text);

private:
    void Hide() { Owner().SetActive(false); }
};

} // namespace client
