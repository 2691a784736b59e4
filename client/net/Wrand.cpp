/*
 * Draws 32-bit pseudo-random numbers from one shared state of sixteen words. Drawing and seeding
 * both change that state, so each of them holds the lock.
 */
#include "client/net/Wrand.h"

#include "engine/base/Clock.h"

namespace client {

Wrand& Wrand::Instance() {
    static Wrand instance;
    return instance;
}

uint32_t Wrand::wrand_value() {
    std::lock_guard guard(m_lock);
    uint32_t a = m_state[m_index];
    uint32_t c = m_state[(m_index + 13) & 15];
    uint32_t b = a ^ c ^ a << 16 ^ c << 15;
    c = m_state[(m_index + 9) & 15];
    c ^= c >> 11;
    a = m_state[m_index] = b ^ c;
    uint32_t d = a ^ (a << 5 & 0xDA442D24);
    // Steps one word back round the ring, as adding 15 under the mask is minus one: 5 becomes 4,
    // and 0 becomes 15.
    m_index = (m_index + 15) & 15;
    a = m_state[m_index];
    return m_state[m_index] = a ^ b ^ d ^ a << 2 ^ b << 18 ^ c << 28;
}

uint32_t Wrand::wrand(uint32_t max) {
    uint32_t value = wrand_value();
    return max ? value % max : value;
}

void Wrand::winit_seed(uint32_t seed) {
    if (seed == 0)
        seed = static_cast<uint32_t>(engine::Clock::UtcTicks() / engine::Clock::ticksPerSecond % 60);
    std::lock_guard guard(m_lock);
    for (uint32_t& word : m_state)
        word ^= seed;
}

} // namespace client
