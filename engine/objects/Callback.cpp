/*
 * Makes callbacks from a target and a method name, which is looked up only when the call is made.
 * CallByName wraps the pair in a NamedCall, and NamedTarget gets it out again.
 */
#include "engine/objects/Callback.h"

#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

class NamedCall final : public CallbackNode {
public:
    NamedCall(Ref<Object> target, std::string method) : m_target(target), m_method(std::move(method)) {}

    Value Call(Arguments arguments, const TypeInfo&) override {
        Object* target = m_target.Get();
        // A SceneObject handles the name itself, any other object goes through CallMethod, and a
        // dead target gives an empty value.
        if (auto* object = dynamic_cast<SceneObject*>(target))
            return object->Call(m_method, arguments);
        return target ? CallMethod(*target, m_method, arguments) : Value();
    }
    bool IsAlive() const override { return static_cast<bool>(m_target); }
    bool SameAs(const CallbackNode& other) const override {
        auto* same = dynamic_cast<const NamedCall*>(&other);
        return same && same->m_target == m_target && same->m_method == m_method;
    }
    std::shared_ptr<CallbackNode> CopyAuthored(const CopyMap& map) const override {
        // The target goes through the map, so that a copy can call into the copied tree instead of
        // the original.
        return std::make_shared<NamedCall>(map.Find(m_target.Get()), m_method);
    }

    std::pair<Object*, std::string> Target() const { return {m_target.Get(), m_method}; }

private:
    Ref<Object> m_target;
    std::string m_method;
};

} // namespace

AnyCallback CallByName(Ref<Object> target, std::string method) {
    return AnyCallback(std::make_shared<NamedCall>(target, std::move(method)));
}

std::optional<std::pair<Object*, std::string>> NamedTarget(const AnyCallback& callback) {
    // Inner looks through the adapter that a typed Callback puts around a NamedCall, whose
    // Signature is null.
    auto* call = callback.Node() ? dynamic_cast<const NamedCall*>(&callback.Node()->Inner()) : nullptr;
    return call ? std::optional(call->Target()) : std::nullopt;
}

} // namespace engine
