/*
 * Wraps a Linux eventfd, whose counter is above 0 while the event is set.
 */
#include "engine/net/WakeEvent.h"

#include <cerrno>
#include <system_error>

#include <sys/eventfd.h>
#include <unistd.h>

namespace engine {

WakeEvent::WakeEvent() : m_handle(eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC)) {
    if (m_handle < 0)
        throw std::system_error(errno, std::generic_category(), "no event to wake a network thread");
}

WakeEvent::~WakeEvent() {
    close(m_handle);
}

void WakeEvent::Set() {
    eventfd_write(m_handle, 1);
}

// One read takes the counter to 0, however often Set was called; at 0 it returns at once.
void WakeEvent::Clear() {
    eventfd_t count;
    eventfd_read(m_handle, &count);
}

} // namespace engine
