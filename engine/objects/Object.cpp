/*
 * Keeps the table of slots through which a Ref finds its object. Creating an object takes a slot
 * from a chain of free ones, and releasing it puts the slot back under a cleared id, so older Refs
 * no longer match.
 */
#include "engine/objects/Object.h"

#include <cstdlib>
#include <stdexcept>

#include "engine/objects/description/Class.h"

namespace engine {

namespace {

using detail::ObjectSlot;

uint32_t g_slotCount = 0;
// 0 ends the chain, as slot 0 is never handed out.
uint32_t g_firstFree = 0;
uint32_t g_lastId = 0;

// The slots are never given back, so that a Ref may be asked even while the program ends.
void GrowSlots() {
    uint32_t count = g_slotCount ? g_slotCount * 2 : 1024;
    auto* old = g_slotCount ? detail::g_slots : nullptr;
    auto* slots = static_cast<ObjectSlot*>(std::realloc(static_cast<void*>(old), count * sizeof(ObjectSlot)));
    if (!slots)
        throw std::bad_alloc();
    if (!old)
        slots[0] = {};
    // Runs downwards so that the lowest new slot is taken first: 1 after the first growth to 1024.
    for (uint32_t i = count - 1; i >= std::max(g_slotCount, 1u); --i) {
        slots[i] = {nullptr, 0, g_firstFree};
        g_firstFree = i;
    }
    g_slotCount = count;
    detail::g_slots = slots;
}

} // namespace

Object::Object() {
    if (!g_firstFree)
        GrowSlots();
    m_slot = g_firstFree;
    m_id = ++g_lastId;
    ObjectSlot& slot = detail::g_slots[m_slot];
    g_firstFree = slot.nextFree;
    slot = {this, m_id, 0};
}

Object::~Object() {
    ReleaseRefs();
}

void Object::ReleaseRefs() {
    ObjectSlot& slot = detail::g_slots[m_slot];
    // Already released, and the slot may have a new tenant that must be left alone.
    if (slot.id != m_id)
        return;
    slot = {nullptr, 0, g_firstFree};
    g_firstFree = m_slot;
}

const ClassInfo& Object::Class() const {
    return ClassOf<Object>();
}

void detail::ThrowDeadRef() {
    throw std::logic_error("the object is gone");
}

} // namespace engine
