// The heart beat: one Step runs everything that belongs to a frame, in a fixed order, on the main thread.
#pragma once

#include <cstdint>
#include <functional>
#include <string_view>

#include "engine/objects/Callback.h"

namespace engine {

// The order of a frame. Other parts of the engine join a stage with Frame::Join; the stages that belong to the
// components' life run by themselves.
enum class Stage {
    Answers, // of workers, web, services and loads
    Input,   // window and touch
    Starts,  // OnStart
    Steps,   // OnFrame, the application object first
    Calls,   // named calls, frame timers and routines that are due
    Clips,
    Tweens,
    Particles,
    Springs,
    Triggers,
    LateSteps, // OnStart of what is new, OnLateFrame
    Layout,    // OnStart of what is new, then what was marked, inner ones first
    Draw,      // OnStart of what the layout made
    End,       // end-of-frame routines
    Destroys,  // what was destroyed ends; preferences are written
    Count
};

class Frame {
public:
    // A whole frame, this much real time after the last one.
    static void Step(double seconds);

    // Steps frames at the target rate until Quit, also while the window is hidden or another has the focus.
    static void Run();
    static void Quit(int exitCode = 0);
    static bool IsQuitting();
    static int ExitCode();

    // Joins a stage; within it calls run in the order in which they joined.
    static void Join(Stage stage, std::function<void()> call);

    // All clocks keep their value for the whole frame.
    static double Time();  // game time: scaled, stops with the game
    static double Delta(); // of the game clock since the last frame; 0 is legal
    static double RealTime();
    static double RealDelta();
    static int64_t Number();

    static double TimeScale();
    static void SetTimeScale(double scale);
    static int TargetRate();
    static void SetTargetRate(int framesPerSecond);
    static double MeasuredRate();

    // Seconds that a stage took in the last frame.
    static double Duration(Stage stage);

    // Calls back exactly that many frames later; also before scripts start. The number is for Cancel.
    static int CallAfter(int frames, Callback<void()> callback);
    static void Cancel(int number);

    // Tests: all clocks of the frame back to 0, nothing pending.
    static void Reset();
};

// Joins when it is made: `static const JoinsFrame joined(Stage::Draw, RunAll);` where there is something to draw.
struct JoinsFrame {
    JoinsFrame(Stage stage, std::function<void()> call) { Frame::Join(stage, std::move(call)); }
};

} // namespace engine
