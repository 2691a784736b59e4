// The generator that client salts are drawn from: WELL512.
#pragma once

#include <array>
#include <cstdint>
#include <mutex>

namespace client {

// Any thread.
class Wrand {
public:
    static Wrand& Instance();

    uint32_t wrand_value();
    // Below `max`; any number for 0.
    uint32_t wrand(uint32_t max);
    // Stirs the state; with 0 by the current second.
    void winit_seed(uint32_t seed);

private:
    std::mutex m_lock;
    std::array<uint32_t, 16> m_state{0x8C4F1A27, 0x13D9E06B, 0xF5A2B87C, 0x60EE3D41, 0x2B97C5F8, 0xD7083A1E,
                                     0x49B6F2D3, 0xBE51740A, 0x07CDA896, 0x9A3E6FB5, 0x71F40C2D, 0xE68B9314,
                                     0x354DD7E9, 0xAC12508F, 0x5E7FB163, 0xC2A80DF6};
    uint32_t m_index = 0;
};

} // namespace client
