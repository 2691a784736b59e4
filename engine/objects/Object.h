// The base of everything that others look on: scene objects, components, assets and the game's own classes.
#pragma once

#include <compare>
#include <cstdint>
#include <functional>
#include <memory>
#include <type_traits>

namespace engine {

class ClassInfo;
template <class T>
class ClassBuilder;

// Main thread only, except that a Ref can be carried and compared anywhere.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // A number that no other object ever gets.
    uint32_t InstanceId() const { return m_id; }

    static void Describe(ClassBuilder<Object>& self);
    virtual const ClassInfo& Class() const;

private:
    template <class T>
    friend class Ref;
    friend class LifeCycle;

    // From now on every Ref reads as none, though the memory still stands.
    void ReleaseRefs();

    uint32_t m_slot;
    uint32_t m_id;
};

namespace detail {

// Where a Ref finds its object: the slot's id changes with its tenant. Slot 0 stays empty for the Ref to none.
struct ObjectSlot {
    Object* object;
    uint32_t id;
    uint32_t nextFree;
};

inline constinit ObjectSlot g_emptySlot{};
inline constinit ObjectSlot* g_slots = &g_emptySlot;

[[noreturn]] void ThrowDeadRef();

} // namespace detail

// Looks on an object without owning it, and reads as none once that is gone. As small as a pointer.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) {
        if (object) {
            const Object* base = object;
            m_slot = base->m_slot;
            m_id = base->m_id;
        }
    }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : m_slot(other.m_slot), m_id(other.m_id) {}

    T* Get() const {
        const detail::ObjectSlot& slot = detail::g_slots[m_slot];
        return slot.id == m_id ? static_cast<T*>(slot.object) : nullptr;
    }

    explicit operator bool() const { return detail::g_slots[m_slot].id == m_id && m_id != 0; }

    // Throws when the object is gone, which ends the step or callback that relied on it.
    T* operator->() const {
        T* object = Get();
        if (!object)
            detail::ThrowDeadRef();
        return object;
    }
    T& operator*() const { return *operator->(); }

    // Identity: two Refs to the same object are equal, also after it is gone.
    template <class U>
    bool operator==(const Ref<U>& other) const {
        return m_id == other.m_id;
    }
    bool operator==(const Object* object) const { return object ? object->m_id == m_id : !*this; }
    template <class U>
    auto operator<=>(const Ref<U>& other) const {
        return m_id <=> other.m_id;
    }

    // The instance id of what it was made for, also after that is gone.
    uint32_t Id() const { return m_id; }

private:
    template <class U>
    friend class Ref;

    uint32_t m_slot = 0;
    uint32_t m_id = 0;
};

// A Ref as another kind, none when the object is not of that kind.
template <class T, class U>
Ref<T> RefCast(const Ref<U>& ref) {
    return dynamic_cast<T*>(ref.Get());
}

// Removes a component, a texture or a material at once: every Ref reads as none from now on.
void DestroyNow(Object& object);

// Holds a texture, material or other asset that code has made, which goes with its holder. A Ref only looks on.
struct Destroyer {
    void operator()(Object* object) const { DestroyNow(*object); }
};
template <class T>
using Owned = std::unique_ptr<T, Destroyer>;

} // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
    size_t operator()(const engine::Ref<T>& ref) const { return ref.Id(); }
};
