// What an activity has brought, before the player leaves its place. One stands in front of the others.
#pragma once

#include "client/hud/notices/hints/TimedPanel.h"

namespace client {

// It belongs to the dungeon in which it appeared: who is elsewhere by then stays there.
class ResultPanel : public TimedPanel {
    DESCRIBED(ResultPanel, TimedPanel)

protected:
    void BeginHere(int seconds);
    // Also asked outside of all dungeons, as 0.
    void RequestQuit() const;
    int Dungeon() const { return m_dungeon; }

private:
    int m_dungeon = 0;
};

class PassionAreaTotal : public ResultPanel {
    DESCRIBED(PassionAreaTotal, ResultPanel)

public:
    void OnCreate() override;
    // Without the second value there is only one, without a title the usual one.
    void SetPassionAreaTotal(const std::string& value1, const std::string& value2, int endSeconds,
                             const std::string& title);

private:
    void ShowLeft(int seconds) override;
    void OnEnd() override;
};

class ActivityEnd : public ResultPanel {
    DESCRIBED(ActivityEnd, ResultPanel)

public:
    void OnCreate() override { EndsBy("confirmbtn"); }
    // The title is a picture.
    void SetActivityEndTip(int endSeconds, const std::string& titleName, const std::string& desc);

private:
    void ShowLeft(int seconds) override;
    void OnEnd() override;
};

// How an escort has ended.
class DartResult : public TimedPanel {
    DESCRIBED(DartResult, TimedPanel)

public:
    void OnCreate() override { EndsBy("OkBtn"); }
    void ShowDartResult(bool isSucceed);

private:
    void ShowLeft(int seconds) override;
};

} // namespace client
