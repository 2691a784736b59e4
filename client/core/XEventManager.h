// The bus through which the parts of the client tell each other what happened, without knowing who listens.
//
//     XEventManager::SP().AddHandler({this, &XBagUI::OnUpdate}, {EEvent::Bag_Update, EEvent::Bag_Arrange});
//     XEventManager::SP().SendEvent(EEvent::Bag_Update, slot);
//
// schema/core/EEvent.txt lists the events with their arguments.
#pragma once

#include <array>
#include <deque>
#include <memory>
#include <mutex>
#include <optional>
#include <vector>

#include "client/core/Singleton.h"
#include "core/EEvent.h"
#include "engine/objects/Callback.h"

namespace client {

// A handler that takes the event's arguments as parameters of its own, whatever width the sender gave its numbers:
//
//     void XBagUI::OnUpdate(int slot);
//     XEventManager::SP().AddHandler(Unpacked(this, &XBagUI::OnUpdate), {EEvent::Bag_Update});
//
// Two of the same method and object are equal.
template <class T, class... P>
Callback<void(int evt, Arguments args)> Unpacked(T* target, void (T::*method)(P...)) {
    class Node final : public engine::detail::TypedNode<void(int, Arguments)> {
    public:
        Node(T* target, void (T::*method)(P...)) : m_target(target), m_method(method) {}

        void Invoke(int, Arguments args) override {
            if (T* object = m_target.Get())
                engine::detail::SignatureInfo<void(P...)>::Call(
                    [&](P... given) { (object->*m_method)(std::forward<P>(given)...); }, args);
        }
        bool IsAlive() const override { return static_cast<bool>(m_target); }
        bool SameAs(const engine::CallbackNode& other) const override {
            auto* same = dynamic_cast<const Node*>(&other);
            return same && same->m_target == m_target && same->m_method == m_method;
        }

    private:
        Ref<T> m_target;
        void (T::*m_method)(P...);
    };
    return Callback<void(int, Arguments)>(std::make_shared<Node>(target, method));
}

// What goes to handlers as one argument, unlike a whole list of them.
template <class T>
concept OpenArgument = !std::is_convertible_v<T, Arguments>;

class XEventManager : public XSingleton<XEventManager> {
    DESCRIBED(XEventManager, Object)

public:
    // Each handler of a send sees what the one before changed in the arguments.
    using XGlobalEventHandler = Callback<void(int evt, Arguments args)>;

    // A handler is registered once for an event, whatever its delay.
    void AddHandler(XGlobalEventHandler handler, const std::vector<int>& events);
    // For windows that redraw on frequent events: of all sends within that many frames only the first is heard, at
    // their end. A delay of 0 or less is none.
    void AddDelayHandler(XGlobalEventHandler handler, int e, int delay);
    // A delayed call that is under way still comes.
    void DelHandler(const XGlobalEventHandler& handler, int e);
    void ClearHandler(int e);
    void ClearAllHandler();
    void ClearAllLuaHandler();
    // Of all events, for whoever looks for some that nobody takes back.
    size_t HandlerCount() const;

    // Calls the handlers now, in the order of their registration. A handler that fails is logged, the others still
    // hear it. One added meanwhile hears the next send, one removed meanwhile is not called any more.
    void SendEvent(int e, Arguments args);
    template <OpenArgument... Args>
    void SendEvent(int e, Args&&... args) {
        Value values[sizeof...(Args) + 1] = {Value(std::forward<Args>(args))...};
        SendEvent(e, Arguments(values, sizeof...(Args)));
    }

    // Leave the event to the next Breathe. Any thread may call them. Events of the interface also wait until no
    // scene is being readied.
    void QueueEvent(int e, Arguments args) { m_eventQueue.Add(e, args); }
    template <OpenArgument... Args>
    void QueueEvent(int e, Args&&... args) {
        Value values[sizeof...(Args) + 1] = {Value(std::forward<Args>(args))...};
        QueueEvent(e, Arguments(values, sizeof...(Args)));
    }
    void QueueUIEvent(int e, Arguments args) { m_eventDelayQueue.Add(e, args); }
    template <OpenArgument... Args>
    void QueueUIEvent(int e, Args&&... args) {
        Value values[sizeof...(Args) + 1] = {Value(std::forward<Args>(args))...};
        QueueUIEvent(e, Arguments(values, sizeof...(Args)));
    }

    // Once per frame: delivers what was queued, also what handlers queue meanwhile.
    void Breathe();

    // With the limit on, a Breathe ends once the events it delivered, each counted as the time of a frame, exceed
    // that many seconds.
    bool LimitQueueProcesing = false;
    float MaxQueueProcessTime = 0.3f;

    // For scripts, whose functions become handlers as they are passed.
    static XGlobalEventHandler GetXGlobalEventHandler(XGlobalEventHandler handler) { return handler; }

private:
    struct CXGlobalEventHandler {
        XGlobalEventHandler handler;
        int DelayTime = 0;
        bool IsDelaying = false;
        bool isRemoved = false; // stays in the list until nobody sends from it
    };

    struct HandlerList {
        std::vector<std::shared_ptr<CXGlobalEventHandler>> handlers;
        int sends = 0; // under way, one inside the other
        bool hasRemoved = false;

        void Remove(size_t index);
        void EndSend();
    };

    struct EventTask {
        int eventID;
        std::vector<Value> args;
    };

    class EventQueue {
    public:
        void Add(int e, Arguments args);
        std::optional<EventTask> Take();

    private:
        std::mutex m_lock;
        std::deque<EventTask> m_tasks;
    };

    HandlerList* ListOf(int e);
    void Add(XGlobalEventHandler&& handler, int e, int delay);
    void SendLater(int e, const std::shared_ptr<CXGlobalEventHandler>& registration, Arguments args);
    // False when the limit ended it.
    bool Drain(EventQueue& queue, float& spent);

    std::array<HandlerList, EEvent::End> m_AllGlobalHandler;
    EventQueue m_eventQueue;
    EventQueue m_eventDelayQueue;
};

// For short. Windows and managers tell each other of most things this way.
template <OpenArgument... Args>
void SendEvent(int e, Args&&... args) {
    XEventManager::SP().SendEvent(e, std::forward<Args>(args)...);
}

} // namespace client
