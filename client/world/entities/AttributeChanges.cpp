/*
 * Narrows an event about many attributes down to one. OfAttribute wraps a callback in a node,
 * which takes the changes out of the event's arguments with ChangesIn and calls on only if they
 * hold its id.
 */
#include "client/world/entities/AttributeChanges.h"

namespace client {

namespace {

class AttributeNode final : public engine::detail::TypedNode<void(int, Arguments)> {
public:
    AttributeNode(int id, const Callback<void()>& onChange) : m_id(id), m_onChange(onChange) {}

    void Invoke(int, Arguments args) override {
        const XDynamicAttrMgr* changes = ChangesIn(args);
        if (changes && changes->Has(m_id))
            m_onChange();
    }
    bool IsAlive() const override { return static_cast<bool>(m_onChange); }
    // Compares id and callback rather than addresses, so a handler made anew equals the one made
    // before.
    bool SameAs(const engine::CallbackNode& other) const override {
        auto* same = dynamic_cast<const AttributeNode*>(&other);
        return same && same->m_id == m_id && same->m_onChange == m_onChange;
    }

private:
    int m_id;
    Callback<void()> m_onChange;
};

} // namespace

XDynamicAttrMgr* ChangesIn(Arguments args) {
    // A first argument of another type gives null as well.
    return args.empty() ? nullptr : args[0].To<XDynamicAttrMgr*>().value_or(nullptr);
}

XEventManager::XGlobalEventHandler OfAttribute(int id, const Callback<void()>& onChange) {
    return XEventManager::XGlobalEventHandler(std::make_shared<AttributeNode>(id, onChange));
}

} // namespace client
