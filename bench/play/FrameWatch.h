// Notes how much of the main thread's processor time each frame takes, and where a slow one spent it:
//
//     FrameWatch watch;
//     watch.Begin("opens the bag");
//     …                             // frames, whoever steps them
//     watch.Leave([] { … });        // what isn't the client's own
//     watch.Print();
#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <thread>
#include <vector>

namespace client {

class FrameWatch {
public:
    static constexpr double longest = 16; // milliseconds that a frame may take

    FrameWatch();
    ~FrameWatch();

    // What the player does from now on.
    void Begin(const std::string& doing);
    // Runs what shall not count.
    void Leave(const std::function<void()>& call);

    size_t Count() const { return m_times.size(); }
    size_t CountSlow() const;
    // The time that so many of a hundred frames keep to.
    double Milliseconds(double percent) const;
    // The slowest frames, what the player did, and the innermost functions that took at least half of the time.
    void Print() const;

private:
    using Stack = std::vector<void*>; // the innermost function comes first
    struct Slow {
        double milliseconds;
        std::string doing;
        std::vector<Stack> stacks;
    };

    void EndFrame();

    std::string m_doing = "starts";
    std::vector<double> m_times;
    std::vector<Slow> m_slow;
    double m_start = 0; // of this frame, later by what doesn't count
    std::atomic<bool> m_isEnding = false;
    std::thread m_sampler;
};

} // namespace client
