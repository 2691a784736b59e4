// Copies trees: first all objects and components, then their values, so that references between any two of them
// can point into the copy.
#include <vector>

#include "engine/objects/LifeCycle.h"
#include "engine/objects/SceneObject.h"

namespace engine {

// One instance serves one Run or one Restore. Both fill m_components with pairs of source and copy
// and set m_copy; Find needs m_copy while CopyFields is given this object as its map.
class TreeCopier final : public CopyMap {
public:
    explicit TreeCopier(const SceneObject& source) : m_source(source) {}

    SceneObject* Run(SceneObject* parent, bool asTemplate, bool placeAtParent) {
        SceneObject* copy = CopyObjects(m_source, nullptr, asTemplate);
        for (const auto& [from, to] : m_components)
            from->Class().CopyFields(to, from, *this);
        // The root then sits exactly on its parent, while its scale stays that of the source.
        if (placeAtParent) {
            copy->m_localPosition = Vector3(0);
            copy->m_localRotation = Quaternion(1, 0, 0, 0);
        }
        // Joining and refreshing come last, so that whatever Refresh sets off finds the values
        // already copied.
        copy->JoinTree(parent);
        LifeCycle::Refresh(*copy);
        return copy;
    }

    // The source's objects and components stand first among those of the copy, so what is more came later.
    bool Restore(SceneObject& copy) {
        if (!Match(m_source, copy))
            return false;
        // Must be set before the loop, since FindCopy starts its way down from it.
        m_copy = &copy;
        for (const auto& [from, to] : m_components) {
            to->SetEnabled(from->IsEnabled());
            from->Class().CopyFields(to, from, *this);
        }
        return true;
    }

    // Most references lead to the same few objects or out of the tree, so a search from the object up to the
    // source's root tells quickly whether it is inside.
    Object* Find(Object* object) const override {
        // Null stays null, and whatever lies outside the source tree is returned as it is, so such
        // references go on pointing to the original.
        if (!object)
            return nullptr;
        auto* component = dynamic_cast<Component*>(object);
        auto* target = component ? &component->Owner() : dynamic_cast<SceneObject*>(object);
        SceneObject* copy = target ? FindCopy(*target) : nullptr;
        if (!copy)
            return object;
        if (!component)
            return copy;
        // The same index fits both lists: CopyObjects adds components in the source's order, and
        // Match accepts only equal classes at equal places.
        for (size_t i = 0; i < target->m_components.size(); ++i) {
            if (target->m_components[i] == component)
                return copy->m_components[i];
        }
        return object;
    }

private:
    // Builds the object, its components and then its children, depth first. Owner and parent are
    // written straight into the members; Run joins the tree only when everything exists.
    SceneObject* CopyObjects(const SceneObject& from, SceneObject* parent, bool asTemplate) {
        auto* to = new SceneObject(from.m_name);
        to->m_tag = from.m_tag;
        to->m_layer = from.m_layer;
        to->m_active = from.m_active;
        to->m_template = asTemplate;
        to->m_localPosition = from.LocalPosition();
        to->m_localRotation = from.LocalRotation();
        to->m_localScale = from.LocalScale();
        to->m_parent = parent;
        // Only the outermost call has no parent, so this is the root of the copy.
        if (!parent)
            m_copy = to;
        to->m_components.reserve(from.m_components.size());
        for (const Component* component : from.m_components) {
            auto* copy = static_cast<Component*>(component->Class().Create());
            copy->m_owner = to;
            to->m_components.push_back(copy);
            m_components.emplace_back(component, copy);
        }
        to->m_children.reserve(from.m_children.size());
        for (const SceneObject* child : from.m_children)
            to->m_children.push_back(CopyObjects(*child, to, asTemplate));
        return to;
    }

    // Pairs components by place and changes an object only after its whole subtree has matched.
    // With components A, B in the source and A, B, C in the copy, count is 2, two pairs are made
    // and C is destroyed below. A missing component or child, or another class or child name at
    // the same place, gives false.
    bool Match(const SceneObject& from, SceneObject& to) {
        size_t count = from.m_components.size();
        if (to.m_components.size() < count || to.m_children.size() < from.m_children.size())
            return false;
        for (size_t i = 0; i < count; ++i) {
            if (&to.m_components[i]->Class() != &from.m_components[i]->Class())
                return false;
            m_components.emplace_back(from.m_components[i], to.m_components[i]);
        }
        for (size_t i = 0; i < from.m_children.size(); ++i) {
            if (to.m_children[i]->m_name != from.m_children[i]->m_name ||
                !Match(*from.m_children[i], *to.m_children[i]))
                return false;
        }
        // Both loops rely on the destroyed one leaving its list at once, as they end only when the
        // sizes are equal.
        while (to.m_components.size() > count)
            DestroyNow(*to.m_components.back());
        while (to.m_children.size() > from.m_children.size())
            to.m_children.back()->Destroy();
        to.m_name = from.m_name;
        to.m_tag = from.m_tag;
        to.m_layer = from.m_layer;
        to.SetLocalPosition(from.m_localPosition);
        to.SetLocalRotation(from.m_localRotation);
        to.SetLocalScale(from.m_localScale);
        // The root keeps its own active state; only the objects below it take over the source's.
        if (&from != &m_source)
            to.SetActive(from.m_active);
        return true;
    }

    // The object at the same place of the copied tree.
    SceneObject* FindCopy(const SceneObject& object) const {
        if (&object == &m_source)
            return m_copy;
        // The top was reached without meeting the source, so the object is outside the copied
        // tree.
        if (!object.m_parent)
            return nullptr;
        // Climbs to the source first and then goes down by child index. For the second child of
        // the source's first child, it takes m_children[0] of the copy's root and then
        // m_children[1] of that.
        SceneObject* parent = FindCopy(*object.m_parent);
        if (!parent)
            return nullptr;
        const std::vector<SceneObject*>& siblings = object.m_parent->m_children;
        size_t index = static_cast<size_t>(std::find(siblings.begin(), siblings.end(), &object) - siblings.begin());
        return index < siblings.size() ? parent->m_children[index] : nullptr;
    }

    // Only a reference, so the source must outlive the copier.
    const SceneObject& m_source;
    SceneObject* m_copy = nullptr;
    std::vector<std::pair<const Component*, Component*>> m_components;
};

// The copy goes beside its source, or to no parent when the source is a template or destroyed. It
// is an ordinary object even when made from a template.
SceneObject* Copy(const SceneObject& source) {
    SceneObject* parent = source.IsTemplate() || source.IsDestroyed() ? nullptr : source.Parent();
    return TreeCopier(source).Run(parent, false, false);
}

// The copy becomes a template only below a template parent.
SceneObject* Copy(const SceneObject& source, SceneObject* parent) {
    return TreeCopier(source).Run(parent, parent && parent->IsTemplate(), true);
}

bool RestoreCopy(SceneObject& copy, const SceneObject& source) {
    return !source.IsDestroyed() && !copy.IsDestroyed() && TreeCopier(source).Restore(copy);
}

SceneObject* CopyAsTemplate(const SceneObject& source) {
    return TreeCopier(source).Run(nullptr, true, false);
}

} // namespace engine
