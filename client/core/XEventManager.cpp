#include "client/core/XEventManager.h"

#include "client/core/ask/Places.h"
#include "client/core/Helper.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

// The handler's registration must outlive the call.
void CallHandler(const XEventManager::XGlobalEventHandler& handler, int e, Arguments args) {
    try {
        handler.CallKept(e, args);
    } catch (const std::exception& error) {
        LogException(fmt::format("a handler of event {} failed", e), error);
    }
}

} // namespace

void XEventManager::HandlerList::Remove(size_t index) {
    if (sends > 0)
        handlers[index]->isRemoved = hasRemoved = true;
    else
        handlers.erase(handlers.begin() + static_cast<ptrdiff_t>(index));
}

void XEventManager::HandlerList::EndSend() {
    if (--sends > 0 || !hasRemoved)
        return;
    std::erase_if(handlers, [](const auto& registration) { return registration->isRemoved; });
    hasRemoved = false;
}

void XEventManager::EventQueue::Add(int e, Arguments args) {
    EventTask task{e, std::vector<Value>(args.begin(), args.end())};
    std::lock_guard lock(m_lock);
    m_tasks.push_back(std::move(task));
}

std::optional<XEventManager::EventTask> XEventManager::EventQueue::Take() {
    std::lock_guard lock(m_lock);
    if (m_tasks.empty())
        return std::nullopt;
    EventTask task = std::move(m_tasks.front());
    m_tasks.pop_front();
    return task;
}

XEventManager::HandlerList* XEventManager::ListOf(int e) {
    return e >= 0 && e < EEvent::End ? &m_AllGlobalHandler[static_cast<size_t>(e)] : nullptr;
}

void XEventManager::Add(XGlobalEventHandler&& handler, int e, int delay) {
    HandlerList* list = ListOf(e);
    if (!list)
        return;
    for (size_t i = list->handlers.size(); i-- > 0;) {
        const CXGlobalEventHandler& registration = *list->handlers[i];
        if (registration.isRemoved)
            continue;
        if (registration.handler == handler)
            return;
        if (!registration.handler) // of a window that is gone; its event may never be sent
            list->Remove(i);
    }
    list->handlers.push_back(std::make_shared<CXGlobalEventHandler>(std::move(handler), std::max(delay, 0)));
}

void XEventManager::AddHandler(XGlobalEventHandler handler, const std::vector<int>& events) {
    for (int e : events)
        Add(XGlobalEventHandler(handler), e, 0);
}

void XEventManager::AddDelayHandler(XGlobalEventHandler handler, int e, int delay) {
    Add(std::move(handler), e, delay);
}

void XEventManager::DelHandler(const XGlobalEventHandler& handler, int e) {
    HandlerList* list = ListOf(e);
    for (size_t i = 0; list && i < list->handlers.size(); ++i) {
        if (!list->handlers[i]->isRemoved && list->handlers[i]->handler == handler)
            return list->Remove(i);
    }
}

void XEventManager::ClearHandler(int e) {
    HandlerList* list = ListOf(e);
    for (size_t i = list ? list->handlers.size() : 0; i-- > 0;)
        list->Remove(i);
}

void XEventManager::ClearAllHandler() {
    for (int e = 0; e < EEvent::End; ++e)
        ClearHandler(e);
}

size_t XEventManager::HandlerCount() const {
    size_t count = 0;
    for (const HandlerList& list : m_AllGlobalHandler)
        count += list.handlers.size();
    return count;
}

void XEventManager::ClearAllLuaHandler() {
    for (HandlerList& list : m_AllGlobalHandler) {
        for (size_t i = list.handlers.size(); i-- > 0;) {
            if (list.handlers[i]->handler.IsScript())
                list.Remove(i);
        }
    }
}

void XEventManager::SendEvent(int e, Arguments args) {
    HandlerList* list = ListOf(e);
    if (!list) {
        Helper::LogErrorFormat("ErrorId ={0} is Too large", e);
        return;
    }
    size_t count = list->handlers.size();
    ++list->sends;
    for (size_t i = 0; i < count; ++i) {
        // Held by the list until the send is over, whatever the handler does.
        const CXGlobalEventHandler& registration = *list->handlers[i];
        if (registration.isRemoved)
            continue;
        if (!registration.handler) { // whoever wanted to hear it is gone
            list->Remove(i);
            continue;
        }
        if (registration.DelayTime == 0)
            CallHandler(registration.handler, e, args);
        else if (!registration.IsDelaying)
            SendLater(e, list->handlers[i], args);
    }
    list->EndSend();
}

void XEventManager::SendLater(int e, const std::shared_ptr<CXGlobalEventHandler>& registration, Arguments args) {
    registration->IsDelaying = true;
    Frame::CallAfter(registration->DelayTime,
                     [e, registration, held = std::vector<Value>(args.begin(), args.end())]() mutable {
                         CallHandler(registration->handler, e, held);
                         registration->IsDelaying = false;
                     });
}

void XEventManager::Breathe() {
    float spent = 0;
    if (Drain(m_eventQueue, spent) && !ask::isReadyingScene())
        Drain(m_eventDelayQueue, spent);
}

bool XEventManager::Drain(EventQueue& queue, float& spent) {
    while (!LimitQueueProcesing || spent <= MaxQueueProcessTime) {
        std::optional<EventTask> task = queue.Take();
        if (!task)
            return true;
        SendEvent(task->eventID, task->args);
        if (LimitQueueProcesing)
            spent += static_cast<float>(Frame::Delta());
    }
    return false;
}

using ListOperation = void (XEventManager::*)(int, Arguments);

DESCRIBE(XEventManager) {
    METHOD(Sp);
    METHOD(GetXGlobalEventHandler);
    METHOD(AddHandler);
    METHOD(AddDelayHandler);
    METHOD(DelHandler);
    METHOD(ClearHandler);
    METHOD(ClearAllHandler);
    METHOD(ClearAllLuaHandler);
    self.Method<static_cast<ListOperation>(&XEventManager::SendEvent)>("SendEvent");
    self.Method<static_cast<ListOperation>(&XEventManager::QueueEvent)>("QueueEvent");
    self.Method<static_cast<ListOperation>(&XEventManager::QueueUIEvent)>("QueueUIEvent");
    METHOD(Breathe);
    FIELD(LimitQueueProcesing);
    FIELD(MaxQueueProcessTime);
}

} // namespace client
