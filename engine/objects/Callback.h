// Something to be called later that can be compared: a method of an object, a function, a lambda or a script
// function. On a dead target it does nothing.
#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Log.h"
#include "engine/objects/description/Class.h"

namespace engine {

// What a callback calls, whatever its signature. The script runtime derives its functions from it.
class CallbackNode {
public:
    virtual ~CallbackNode() = default;
    // The result is wanted as a value of the given type; one of another kind is left to the caller to convert.
    virtual Value Call(Arguments arguments, const TypeInfo& wanted) = 0;
    // The types that it takes; empty when it takes anything. Scripts convert their numbers by them.
    virtual std::span<const TypeInfo* const> Parameters() const { return {}; }
    virtual bool SameAs(const CallbackNode& other) const { return this == &other; }
    virtual bool IsAlive() const { return true; }
    virtual bool IsScript() const { return false; }

    // One address for each signature that can be called without values; null when it takes values only.
    virtual const void* Signature() const { return nullptr; }
    // What an adapter to another signature stands for.
    virtual const CallbackNode& Inner() const { return *this; }

    // Written in a template, not attached by code: goes along with copies.
    virtual std::shared_ptr<CallbackNode> CopyAuthored(const CopyMap&) const { return nullptr; }
};

// A callback of any signature, as values carry it.
class AnyCallback {
public:
    AnyCallback() = default;
    explicit AnyCallback(std::shared_ptr<CallbackNode> node) : m_node(std::move(node)) {}

    // None when there is nothing to call. An error inside reaches the caller.
    Value operator()(Arguments arguments, const TypeInfo& wanted = TypeOf<Value>()) const {
        return *this ? m_node->Call(arguments, wanted) : Value();
    }

    // Whether a call would reach anything.
    explicit operator bool() const { return m_node && m_node->IsAlive(); }
    bool IsScript() const { return m_node && m_node->IsScript(); }
    const std::shared_ptr<CallbackNode>& Node() const { return m_node; }

    // None, or a copy for the copied tree when it was written in a template.
    void CopyAuthored(const AnyCallback& from, const CopyMap& map) {
        m_node = from.m_node ? from.m_node->CopyAuthored(map) : nullptr;
    }

    bool operator==(const AnyCallback& other) const {
        return m_node == other.m_node || (m_node && other.m_node && m_node->Inner().SameAs(other.m_node->Inner()));
    }

protected:
    std::shared_ptr<CallbackNode> m_node;
};

// A call of a described method by name, on a component or on whatever component of an object has it: what a
// template binds to a list of callbacks. Nobody need hear it.
AnyCallback CallByName(Ref<Object> target, std::string method);
// The target and method of such a call; none for any other callback.
std::optional<std::pair<Object*, std::string>> NamedTarget(const AnyCallback& callback);

namespace detail {

template <class Signature>
inline constexpr char signatureMark = 0;

template <class Signature>
class TypedNode;

template <class R, class... P>
class TypedNode<R(P...)> : public CallbackNode {
public:
    virtual R Invoke(P... arguments) = 0;
    const void* Signature() const final { return &signatureMark<R(P...)>; }

    Value Call(Arguments arguments, const TypeInfo&) override {
        return SignatureInfo<R(P...)>::Call([this](P... given) -> R { return Invoke(std::forward<P>(given)...); },
                                            arguments);
    }
    std::span<const TypeInfo* const> Parameters() const final { return SignatureInfo<R(P...)>::arguments; }
};

template <class Function, class R, class... P>
class FunctionNode final : public TypedNode<R(P...)> {
public:
    explicit FunctionNode(Function function) : m_function(std::move(function)) {}

    R Invoke(P... arguments) override { return static_cast<R>(m_function(std::forward<P>(arguments)...)); }
    bool SameAs(const CallbackNode& other) const override {
        if constexpr (std::is_pointer_v<Function>) {
            auto* same = dynamic_cast<const FunctionNode*>(&other);
            return same && same->m_function == m_function;
        }
        return this == &other;
    }

private:
    Function m_function;
};

template <class T, class Method, class R, class... P>
class MethodNode final : public TypedNode<R(P...)> {
public:
    MethodNode(T* target, Method method) : m_target(target), m_method(method) {}

    R Invoke(P... arguments) override {
        if (T* target = m_target.Get())
            return static_cast<R>((target->*m_method)(std::forward<P>(arguments)...));
        return R();
    }
    bool IsAlive() const override { return static_cast<bool>(m_target); }
    bool SameAs(const CallbackNode& other) const override {
        auto* same = dynamic_cast<const MethodNode*>(&other);
        return same && same->m_target == m_target && same->m_method == m_method;
    }

private:
    Ref<T> m_target;
    Method m_method;
};

template <class Function, class R, class... P>
class OwnedNode final : public TypedNode<R(P...)> {
public:
    OwnedNode(Object* owner, Function function) : m_owner(owner), m_function(std::move(function)) {}

    R Invoke(P... arguments) override {
        if (m_owner)
            return static_cast<R>(m_function(std::forward<P>(arguments)...));
        return R();
    }
    bool IsAlive() const override { return static_cast<bool>(m_owner); }

private:
    Ref<Object> m_owner;
    Function m_function;
};

// Calls something of another signature, for example a script function, through values.
template <class R, class... P>
class AdapterNode final : public TypedNode<R(P...)> {
public:
    explicit AdapterNode(std::shared_ptr<CallbackNode> inner) : m_inner(std::move(inner)) {}

    R Invoke(P... arguments) override {
        if (!m_inner->IsAlive())
            return R();
        Value values[sizeof...(P) + 1] = {Value(arguments)...};
        Value result = m_inner->Call(Arguments(values, sizeof...(P)), TypeOf<Parameter<R>>());
        size_t index = 0;
        (PutBack(arguments, values[index++]), ...);
        if constexpr (!std::is_void_v<R>) {
            std::optional<R> converted = result.template To<R>();
            return converted ? *converted : R();
        }
    }
    bool IsAlive() const override { return m_inner->IsAlive(); }
    bool IsScript() const override { return m_inner->IsScript(); }
    const CallbackNode& Inner() const override { return m_inner->Inner(); }
    std::shared_ptr<CallbackNode> CopyAuthored(const CopyMap& map) const override {
        std::shared_ptr<CallbackNode> copy = m_inner->CopyAuthored(map);
        return copy ? std::make_shared<AdapterNode>(std::move(copy)) : nullptr;
    }

private:
    // What the other side changed in open arguments, the caller and later handlers see too.
    template <class T>
    static void PutBack(T& argument, const Value& value) {
        if constexpr (std::is_same_v<T, Arguments>) {
            const auto& list = value.As<std::vector<Value>>();
            std::copy_n(list.begin(), std::min(list.size(), argument.size()), argument.begin());
        }
    }

    std::shared_ptr<CallbackNode> m_inner;
};

} // namespace detail

template <class Signature>
class Callback;

template <class R, class... P>
class Callback<R(P...)> : public AnyCallback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    // A method of an object. Two of the same method and object are equal.
    template <class T, class C, class... M>
        requires std::is_base_of_v<C, T> && std::is_invocable_v<R (C::*)(M...), T*, P...>
    Callback(T* target, R (C::*method)(M...)) {
        if (target)
            m_node = std::make_shared<detail::MethodNode<T, R (C::*)(M...), R, P...>>(target, method);
    }

    // A function or lambda. Functions are equal when they are the same, lambdas only to their own copies.
    template <class Function>
        requires(std::is_invocable_v<Function&, P...> && !std::is_base_of_v<AnyCallback, std::decay_t<Function>>)
    Callback(Function&& function)
        : AnyCallback(std::make_shared<detail::FunctionNode<std::decay_t<Function>, R, P...>>(
              std::forward<Function>(function))) {}

    // A lambda that does nothing any more once its owner is gone.
    template <class Function>
        requires std::is_invocable_v<Function&, P...>
    Callback(Object* owner, Function function)
        : AnyCallback(std::make_shared<detail::OwnedNode<Function, R, P...>>(owner, std::move(function))) {}

    // What a value carried, for example a script function: one of another signature is called through values.
    explicit Callback(std::shared_ptr<CallbackNode> node) : AnyCallback(std::move(node)) {
        if (m_node && m_node->Signature() != &detail::signatureMark<R(P...)>)
            m_node = std::make_shared<detail::AdapterNode<R, P...>>(std::move(m_node));
    }
    explicit Callback(const AnyCallback& other) : Callback(other.Node()) {}

    R operator()(P... arguments) const {
        if (!m_node)
            return R();
        // The callback may drop itself while it runs.
        std::shared_ptr<CallbackNode> node = m_node;
        return static_cast<detail::TypedNode<R(P...)>&>(*node).Invoke(std::forward<P>(arguments)...);
    }

    // The same, only faster, for a caller who keeps this very callback until the call is over.
    R CallKept(P... arguments) const {
        if (!m_node)
            return R();
        return static_cast<detail::TypedNode<R(P...)>&>(*m_node).Invoke(std::forward<P>(arguments)...);
    }
};

// An ordered list of callbacks. Handlers may change it while it is called: the call goes on with the list as it
// was. An error in one is logged, the others still run.
template <class Signature>
class CallbackList;

template <class... P>
class CallbackList<void(P...)> {
public:
    using Entry = Callback<void(P...)>;

    void Add(Entry callback) { Change().push_back(std::move(callback)); }

    // Unless an equal one is there.
    void AddOnce(Entry callback) {
        if (!Contains(callback))
            Add(std::move(callback));
    }

    // Replaces all that code has attached.
    void Set(Entry callback) {
        Clear();
        if (callback.Node())
            Add(std::move(callback));
    }

    // Removes the first that equals; false when there is none.
    bool Remove(const AnyCallback& callback) {
        if (!Contains(callback))
            return false;
        std::vector<Entry>& entries = Change();
        entries.erase(std::find(entries.begin(), entries.end(), callback));
        return true;
    }

    void Clear() { m_entries = nullptr; }
    bool Contains(const AnyCallback& callback) const {
        return m_entries && std::find(m_entries->begin(), m_entries->end(), callback) != m_entries->end();
    }
    size_t Size() const { return m_entries ? m_entries->size() : 0; }
    bool IsEmpty() const { return Size() == 0; }

    void operator()(P... arguments) const {
        if (!m_entries)
            return;
        std::shared_ptr<std::vector<Entry>> entries = m_entries;
        for (const Entry& entry : *entries) {
            try {
                entry(arguments...);
            } catch (const std::exception& error) {
                LogException("a callback failed", error);
            }
        }
    }

    // How scripts and tools see it: as a list of callbacks of any signature.
    static constexpr const ListAccess* Access() { return &access; }

    // Takes one callback or a list of them, as a template gives them.
    bool Write(const Value& value) {
        if (value.Is<AnyCallback>()) {
            Add(value.As<Entry>());
            return true;
        }
        std::optional<std::vector<AnyCallback>> callbacks = value.To<std::vector<AnyCallback>>();
        for (size_t i = 0; callbacks && i < callbacks->size(); ++i)
            Add(Entry((*callbacks)[i]));
        return callbacks.has_value();
    }

    void CopyAuthored(const CallbackList& from, const CopyMap& map) {
        m_entries = nullptr;
        for (size_t i = 0; i < from.Size(); ++i) {
            Entry copy;
            copy.CopyAuthored((*from.m_entries)[i], map);
            if (copy.Node())
                Add(std::move(copy));
        }
    }

private:
    std::shared_ptr<std::vector<Entry>> m_entries; // above `access`, whose functions newer compilers read at once

    static CallbackList& At(void* list) { return *static_cast<CallbackList*>(list); }
    static constexpr ListAccess access{&TypeOf<AnyCallback>(),
                                       [](const void* list) { return static_cast<const CallbackList*>(list)->Size(); },
                                       [](const void* list, size_t index) {
                                           const CallbackList& self = *static_cast<const CallbackList*>(list);
                                           return index < self.Size() ? Value((*self.m_entries)[index]) : Value();
                                       },
                                       [](void* list, size_t index, const Value& value) {
                                           if (!value.Is<AnyCallback>() || index >= At(list).Size())
                                               return false;
                                           At(list).Change()[index] = value.As<Entry>();
                                           return true;
                                       },
                                       [](void* list, size_t index, const Value& value) {
                                           if (!value.Is<AnyCallback>() || index > At(list).Size())
                                               return false;
                                           std::vector<Entry>& entries = At(list).Change();
                                           entries.insert(entries.begin() + static_cast<ptrdiff_t>(index),
                                                          value.As<Entry>());
                                           return true;
                                       },
                                       [](void* list, size_t index) {
                                           std::vector<Entry>& entries = At(list).Change();
                                           if (index < entries.size())
                                               entries.erase(entries.begin() + static_cast<ptrdiff_t>(index));
                                       },
                                       [](void*, size_t) -> void* { return nullptr; },
                                       [](void* list, size_t size) { At(list).Change().resize(size); }};

    // A list that is being called is left alone; the change goes into a new one.
    std::vector<Entry>& Change() {
        if (!m_entries)
            m_entries = std::make_shared<std::vector<Entry>>();
        else if (m_entries.use_count() > 1)
            m_entries = std::make_shared<std::vector<Entry>>(*m_entries);
        return *m_entries;
    }
};

} // namespace engine
