/*
 * Writes an object, its components and then its children into one string, two spaces deeper per
 * level. Each component is compared with a newly created one of its class, and a stored field is
 * written only where the two differ. Fields of base classes come before those of the class itself.
 */
#include "engine/objects/description/TreeText.h"

#include <memory>

#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

// Lists are written element by element through this same function, so strings in them are quoted
// too: ["a", "b"].
std::string ShortText(const Value& value) {
    if (value.Is<std::string>())
        return "\"" + value.ToText() + "\"";
    if (auto* box = std::get_if<Box>(&ValueAccess::Data(value)); box && box->type->list) {
        std::string text = "[";
        for (size_t i = 0; i < box->type->list->size(box->data.get()); ++i)
            text += (i ? ", " : "") + ShortText(box->type->list->get(box->data.get(), i));
        return text + "]";
    }
    return value.ToText();
}

// Stored fields only: what they were set to, not what follows from it.
void AddFields(std::string& text, const ClassInfo& info, const Object& object, const Object& fresh) {
    if (info.Base())
        AddFields(text, *info.Base(), object, fresh);
    for (const FieldInfo& field : info.Fields()) {
        if (!field.stored)
            continue;
        // The texts are compared, not the values, so a difference that ToText doesn't show is left
        // out.
        std::string value = ShortText(field.type->read(field.Place(&object)));
        if (value != ShortText(field.type->read(field.Place(&fresh))))
            text += " " + std::string(field.name) + "=" + value;
    }
}

void AddObject(std::string& text, const SceneObject& object, size_t indent) {
    text += std::string(indent, ' ') + object.Name();
    if (!object.IsActive())
        text += " (inactive)";
    if (object.LocalPosition() != Vector3(0))
        text += " position=" + Value(object.LocalPosition()).ToText();
    text += "\n";
    for (const Component* component : object.Components()) {
        // Made anew for each component and deleted after its line, so the defaults are those of
        // the component's own class.
        std::unique_ptr<Object> fresh(component->Class().Create());
        text += std::string(indent + 2, ' ') + std::string(component->Class().Name());
        AddFields(text, component->Class(), *component, *fresh);
        text += "\n";
    }
    for (const SceneObject* child : object.Children())
        AddObject(text, *child, indent + 2);
}

} // namespace

std::string TreeText(const SceneObject& root) {
    std::string text;
    AddObject(text, root, 0);
    return text;
}

} // namespace engine
