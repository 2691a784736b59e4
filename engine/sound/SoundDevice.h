// The loudspeaker. While it is closed, or when there is none, sounds play and end as always, but nobody hears them.
#pragma once

namespace engine {

class SoundDevice {
public:
    // Once, before anything plays. False, with a log line, when the system has none.
    static bool Open();
    // At the end of the program.
    static void Close();
    static bool IsOpen();
};

} // namespace engine
