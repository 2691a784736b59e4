/*
 * Turns a tree of scene objects into bytes and back. The writer numbers all objects, writes them
 * depth first into a body and collects the component classes it meets; their table goes in front
 * of the body, once it is complete. Of a component only the fields that differ from a newly made
 * one are stored. The reader takes in the table, makes the objects in the same order, and fills
 * fields that may refer to others at the end. Both sides must walk objects, components and fields
 * alike, so a change to one needs its match in the other.
 */
#include "engine/bundles/TemplateCodec.h"

#include <algorithm>
#include <memory>

#include "engine/base/Log.h"
#include "engine/bundles/ByteStream.h"
#include "engine/objects/Callback.h"
#include "engine/objects/description/HasFields.h"

namespace engine {

namespace {

// What a stored reference leads to.
enum class Target : uint8_t { None, Object, Component, Asset };

// These bits are stored, so their values must stay. Where a bit for position, rotation or scale is
// missing, no such value follows and the new object keeps its own.
enum ObjectFlag : uint8_t { Active = 1, HasPosition = 2, HasRotation = 4, HasScale = 8 };

// ReadObject calls itself once per level, so a damaged file could otherwise use up the stack. The
// root is at depth 0.
constexpr int maxDepth = 200;

// --- Writing ---

class TemplateWriter {
public:
    // Both are kept by reference and must outlive the writer. New references are added to the
    // caller's list.
    TemplateWriter(const std::string& bundle, std::vector<BundleReference>& references)
        : m_bundle(bundle), m_references(references) {}

    std::vector<uint8_t> Run(const SceneObject& root) {
        // All numbers must be given before anything is written, as a field may refer to an object
        // further down the tree.
        Number(root);
        WriteObject(root);
        ByteWriter whole;
        whole.WriteCount(m_classes.size());
        for (const UsedClass& used : m_classes) {
            // Classes, fields and types are stored by name, so that the reader can tell which of
            // them it still has.
            whole.WriteText(used.info->Name());
            whole.WriteCount(used.fields.size());
            for (const FieldInfo* field : used.fields) {
                whole.WriteText(field->name);
                whole.WriteText(field->type->name);
            }
        }
        whole.WriteCount(m_objects.size());
        whole.Put(m_body.bytes.data(), m_body.bytes.size());
        return std::move(whole.bytes);
    }

private:
    // The new object in it supplies the values to compare with. A field equal to it is left out,
    // so the component that the reader makes must start with the same value; a changed default
    // also shows in templates packed before.
    struct UsedClass {
        const ClassInfo* info;
        std::vector<const FieldInfo*> fields;
        std::unique_ptr<Object> fresh;
    };

    // References are by position, depth first.
    void Number(const SceneObject& object) {
        // A root with children A and B, where A has a child C, gives root 0, A 1, C 2 and B 3.
        // ReadObject adds to its list in this order too.
        m_objects.push_back(&object);
        for (const SceneObject* child : object.Children())
            Number(*child);
    }

    uint16_t ClassNumber(const ClassInfo& info) {
        for (size_t i = 0; i < m_classes.size(); ++i) {
            if (m_classes[i].info == &info)
                return static_cast<uint16_t>(i);
        }
        // Classes are only added at the end, so numbers already in the body stay right.
        UsedClass& used = m_classes.emplace_back(UsedClass{&info, {}, std::unique_ptr<Object>(info.Create())});
        // The fields of the class itself come first, then those of its bases. The position in this
        // list is the number stored with each value.
        for (const ClassInfo* part = &info; part; part = part->Base()) {
            for (const FieldInfo& field : part->Fields()) {
                if (field.stored && !IsShared(*field.type)) // such records are for the running game
                    used.fields.push_back(&field);
            }
        }
        return static_cast<uint16_t>(m_classes.size() - 1);
    }

    void WriteObject(const SceneObject& object) {
        ByteWriter& out = m_body;
        out.WriteText(object.Name());
        out.WriteText(object.Tag());
        out.Write(static_cast<uint8_t>(object.Layer()));
        bool moved = object.LocalPosition() != Vector3(0);
        bool turned = object.LocalRotation() != Quaternion(1, 0, 0, 0);
        bool scaled = object.LocalScale() != Vector3(1);
        // An active object that was only moved gets 1 | 2 = 3, and just its position follows.
        out.Write(static_cast<uint8_t>((object.IsActive() ? Active : 0) | (moved ? HasPosition : 0) |
                                       (turned ? HasRotation : 0) | (scaled ? HasScale : 0)));
        if (moved)
            out.Write(object.LocalPosition());
        if (turned)
            out.Write(object.LocalRotation());
        if (scaled)
            out.Write(object.LocalScale());
        out.Write(static_cast<uint16_t>(object.Components().size()));
        for (const Component* component : object.Components())
            WriteComponent(*component);
        out.Write(static_cast<uint16_t>(object.ChildCount()));
        for (const SceneObject* child : object.Children())
            WriteObject(*child);
    }

    void WriteComponent(const Component& component) {
        uint16_t number = ClassNumber(component.Class());
        m_body.Write(number);
        // How many fields differ is known only after the loop, so a 0 holds the place. It is
        // remembered as a position, since the bytes may move in memory as they grow.
        size_t countPlace = m_body.bytes.size();
        uint16_t count = 0;
        m_body.Write(count);
        for (size_t i = 0; i < m_classes[number].fields.size(); ++i) {
            const FieldInfo& field = *m_classes[number].fields[i];
            m_what = std::string(component.Class().Name()) + "." + std::string(field.name);
            // Comparing the written bytes works alike for texts, lists, records and references,
            // with no need for a comparison per type.
            ByteWriter value, otherwise;
            WritePlace(value, *field.type, field.Place(static_cast<const void*>(&component)));
            WritePlace(otherwise, *field.type, field.Place(static_cast<const void*>(m_classes[number].fresh.get())));
            if (value.bytes == otherwise.bytes)
                continue;
            m_body.Write(static_cast<uint16_t>(i));
            // The length lets the reader step over a field it no longer knows, or set the value
            // aside for later.
            m_body.WriteCount(value.bytes.size());
            m_body.Put(value.bytes.data(), value.bytes.size());
            ++count;
        }
        std::memcpy(&m_body.bytes[countPlace], &count, sizeof count);
    }

    // What the text of a template can say: a bool, a number or a text.
    void WriteValue(ByteWriter& out, const Value& value) {
        if (!value.IsNone() && !value.Is<bool>() && !value.Is<double>() && !value.Is<std::string>())
            throw BundleError(m_what + " holds a value that can't be stored");
        // The kind goes first, as ReadValue chooses by it; after None nothing follows.
        out.Write(value.Kind());
        if (value.Is<bool>())
            out.Write(static_cast<uint8_t>(value.As<bool>()));
        else if (value.Is<double>())
            out.Write(value.As<double>());
        else if (value.Is<std::string>())
            out.WriteText(value.As<std::string>());
    }

    // A type takes the first branch that fits, and ReadPlace tests in the same order. No type is
    // noted in the bytes, so a branch added or moved here must be added or moved there.
    void WritePlace(ByteWriter& out, const TypeInfo& type, const void* place) {
        if (type.kind == ValueKind::Text) {
            out.WriteText(*static_cast<const std::string*>(place));
        } else if (type.kind == ValueKind::Object) {
            WriteReference(out, type.read(place).As<Object*>());
        } else if (type.kind == ValueKind::Callback) {
            WriteCallback(out, type.read(place));
        } else if (type.list) {
            WriteList(out, type, place);
        } else if (type.kind == ValueKind::None) {
            WriteValue(out, *static_cast<const Value*>(place));
        } else if (HasFields(type)) {
            // Inside a record the fields stand one after another without number or length. Adding,
            // removing or reordering a stored one therefore changes the layout, and bundles that
            // hold such records must be packed again.
            for (const FieldInfo& field : type.described->Fields()) {
                if (field.stored)
                    WritePlace(out, *field.type, field.Place(place));
            }
        } else if (!type.copy && type.kind != ValueKind::Class && type.kind != ValueKind::Record) {
            out.Put(place, type.size);
        } else {
            throw BundleError(m_what + " is of a type that can't be stored");
        }
    }

    void WriteList(ByteWriter& out, const TypeInfo& type, const void* place) {
        size_t count = type.list->size(place);
        out.WriteCount(count);
        for (size_t i = 0; i < count; ++i) {
            // Null means that the list can't point to its elements, so they are fetched by value
            // instead. The cast is needed only for the call; nothing is changed.
            if (const void* element = type.list->place(const_cast<void*>(place), i))
                WritePlace(out, *type.list->element, element);
            else if (type.list->element->kind == ValueKind::Callback)
                WriteCallback(out, type.list->get(place, i));
            else
                out.Write(type.list->get(place, i).To<bool>().value_or(false)); // the one list without places
        }
    }

    void WriteCallback(ByteWriter& out, const Value& value) {
        // A callback without a named target is stored like an empty one: no reference and an empty
        // text.
        auto target = value.IsNone() ? std::nullopt : NamedTarget(value.As<AnyCallback>());
        WriteReference(out, target ? target->first : nullptr);
        out.WriteText(target ? target->second : "");
    }

    // Within the tree, the object's number is enough, and for a component also its position on the
    // object: the second component of object 3 is written as Component, 3, 1. What lies outside
    // the tree must come from an open bundle and goes through the list of references.
    void WriteReference(ByteWriter& out, Object* object) {
        auto* component = dynamic_cast<Component*>(object);
        auto* sceneObject = component ? &component->Owner() : dynamic_cast<SceneObject*>(object);
        auto found = std::find(m_objects.begin(), m_objects.end(), sceneObject);
        if (!object) {
            out.Write(Target::None);
        } else if (sceneObject && found != m_objects.end()) {
            out.Write(component ? Target::Component : Target::Object);
            out.Write(static_cast<uint32_t>(found - m_objects.begin()));
            if (component) {
                auto all = sceneObject->Components();
                out.Write(static_cast<uint16_t>(std::find(all.begin(), all.end(), component) - all.begin()));
            }
        } else {
            out.Write(Target::Asset);
            // ReferenceNumber doesn't know which field it works for, so the class and field are
            // put before its message here.
            try {
                out.Write(ReferenceNumber(*object, m_bundle, m_references));
            } catch (const BundleError& error) {
                throw BundleError(m_what + " " + error.what());
            }
        }
    }

    const std::string& m_bundle;
    std::vector<BundleReference>& m_references;
    std::vector<const SceneObject*> m_objects;
    std::vector<UsedClass> m_classes;
    ByteWriter m_body;
    std::string m_what; // for messages
};

// --- Reading ---

class TemplateReader {
public:
    // Values set aside point into these bytes, which must therefore stay until Run is done.
    TemplateReader(std::span<const uint8_t> bytes, BundleContext& context) : m_in(bytes), m_context(context) {}

    SceneObject* Run() {
        ReadClasses();
        // The count only reserves room; how many objects there are follows from the child counts
        // in the body. An object takes more than 8 bytes, so a sound file passes the check.
        m_objects.reserve(m_in.ReadCount(8));
        Ref<SceneObject> root = SceneObject::MakeTemplate();
        try {
            ReadObject(*root, 0);
            // Places that refer to parts further down are filled when all parts are there.
            for (const Late& late : m_late) {
                // Each value gets a reader of its own, so a damaged one can't run on into the
                // next.
                ByteReader value(late.bytes);
                ReadPlace(value, *late.type, late.place);
            }
        } catch (...) {
            // A tree that is only half filled must not stay behind; the caller gets the error
            // instead of an object.
            root->Destroy();
            throw;
        }
        return root.Get();
    }

private:
    struct KnownClass {
        const ClassInfo* info;
        std::vector<const FieldInfo*> fields; // null where the class has no such field any more
    };
    // A field to be filled once the tree is whole. The place lies in a component that is already
    // made, the bytes in the input.
    struct Late {
        const TypeInfo* type;
        void* place;
        std::span<const uint8_t> bytes;
    };

    void ReadClasses() {
        // A class takes at least 8 bytes, the length of its name and its field count, and a field
        // takes two lengths, 8 again. With 80 bytes left, more than 10 entries are refused before
        // any room is made.
        m_classes.resize(m_in.ReadCount(8));
        for (KnownClass& known : m_classes) {
            std::string_view name = m_in.ReadText();
            known.info = ClassInfo::Find(name);
            // Unlike a missing field, a missing class ends the whole template.
            if (!known.info || !known.info->IsA(ClassOf<Component>()))
                throw BundleError(fmt::format("it needs a component {}, which doesn't exist", name));
            known.fields.resize(m_in.ReadCount(8));
            for (const FieldInfo*& field : known.fields) {
                std::string_view fieldName = m_in.ReadText();
                std::string_view typeName = m_in.ReadText();
                field = known.info->FindField(fieldName);
                // With another type the stored bytes would be misread, so the field counts as
                // missing. Its entry stays as null, because the numbers in the body count it.
                if (field && (field->type->name != typeName || !field->stored))
                    field = nullptr;
                if (!field)
                    LogError("{} was packed for another version: {}.{} is left out", m_context.ObjectName(), name,
                             fieldName);
            }
        }
    }

    void ReadObject(SceneObject& object, int depth) {
        if (depth > maxDepth)
            throw BundleError("objects hang too deep in each other");
        // Added before its components and children are read, so that its position is the number
        // the writer gave it.
        m_objects.push_back(&object);
        object.SetName(m_in.ReadText());
        object.SetTag(m_in.ReadText());
        // Keeps the layer within 0 to 31; a damaged 33 becomes 1.
        object.SetLayer(m_in.Read<uint8_t>() & 31);
        uint8_t flags = m_in.Read<uint8_t>();
        if (flags & HasPosition)
            object.SetLocalPosition(m_in.Read<Vector3>());
        if (flags & HasRotation)
            object.SetLocalRotation(m_in.Read<Quaternion>());
        if (flags & HasScale)
            object.SetLocalScale(m_in.Read<Vector3>());
        for (int count = m_in.Read<uint16_t>(); count > 0; --count)
            ReadComponent(object);
        for (int count = m_in.Read<uint16_t>(); count > 0; --count)
            ReadObject(*SceneObject::Make({}, &object), depth + 1);
        object.SetActive(flags & Active);
    }

    void ReadComponent(SceneObject& object) {
        const KnownClass& known = At(m_classes, m_in.Read<uint16_t>());
        Component* component = object.AddComponent(*known.info);
        if (!component)
            throw BundleError(fmt::format("a component {} can't be made", known.info->Name()));
        for (int count = m_in.Read<uint16_t>(); count > 0; --count) {
            const FieldInfo* field = At(known.fields, m_in.Read<uint16_t>());
            // Taken before the field is looked at, so that the reader stands behind the value also
            // when it is left out.
            std::span<const uint8_t> bytes = m_in.Take(m_in.Read<uint32_t>());
            if (!field)
                continue;
            void* place = field->Place(component);
            // Plain values and texts refer to nothing and are set at once. The rest may lead to
            // objects that are not made yet and has to wait.
            if (IsPlain(*field->type) && field->type->size == bytes.size()) {
                PutPlain(*field->type, bytes, place);
            } else if (field->type->kind == ValueKind::Text) {
                ByteReader value(bytes);
                *static_cast<std::string*>(place) = value.ReadText();
            } else {
                m_late.push_back({field->type, place, bytes});
            }
        }
    }

    template <class T>
    static const T& At(const std::vector<T>& list, size_t index) {
        // The numbers come from the file, so a damaged one must end in an error and not in a read
        // outside the list.
        if (index >= list.size())
            throw BundleError("a number leads outside its list");
        return list[index];
    }

    void ReadPlace(ByteReader& in, const TypeInfo& type, void* place) {
        if (type.kind == ValueKind::Text) {
            *static_cast<std::string*>(place) = in.ReadText();
        } else if (type.kind == ValueKind::Object) {
            type.write(place, Value(ReadReference(in, *type.described)));
        } else if (type.kind == ValueKind::Callback) {
            type.write(place, ReadCallback(in));
        } else if (type.list) {
            size_t count = in.ReadCount();
            // These two kinds of list have no places to fill, so their elements are read by value
            // and inserted one by one.
            bool hasPlaces =
                type.list->element->kind != ValueKind::Callback && type.list->element->kind != ValueKind::Bool;
            // Resizing to 0 first removes what the new component put there itself; otherwise the
            // stored elements would come on top of it.
            type.list->resize(place, hasPlaces ? count : 0);
            for (size_t i = 0; i < count; ++i) {
                if (hasPlaces)
                    ReadPlace(in, *type.list->element, type.list->place(place, i));
                else if (type.list->element->kind == ValueKind::Callback)
                    type.list->insert(place, i, ReadCallback(in));
                else
                    type.list->insert(place, i, in.Read<uint8_t>() != 0);
            }
        } else if (type.kind == ValueKind::None) {
            *static_cast<Value*>(place) = ReadValue(in);
        } else if (HasFields(type)) {
            for (const FieldInfo& field : type.described->Fields()) {
                if (field.stored)
                    ReadPlace(in, *field.type, field.Place(place));
            }
        } else if (IsPlain(type)) {
            // Take throws when fewer bytes are left than the type needs, so PutPlain gets its full
            // size here.
            PutPlain(type, in.Take(type.size), place);
        }
    }

    static Value ReadValue(ByteReader& in) {
        switch (in.Read<ValueKind>()) {
        case ValueKind::Bool:
            return in.Read<uint8_t>() != 0;
        case ValueKind::Double:
            return in.Read<double>();
        case ValueKind::Text:
            return std::string(in.ReadText());
        // None lands here, and so does any kind that WriteValue doesn't write; no further bytes
        // are read for it.
        default:
            return {};
        }
    }

    // Must agree with the branch of WritePlace that puts the bytes down as they are.
    static bool IsPlain(const TypeInfo& type) {
        return !type.copy && type.kind != ValueKind::Record && type.kind != ValueKind::Class;
    }

    static void PutPlain(const TypeInfo& type, std::span<const uint8_t> bytes, void* place) {
        // A damaged byte must not become a bool that is neither true nor false.
        if (type.kind == ValueKind::Bool)
            *static_cast<bool*>(place) = bytes[0] != 0;
        else
            std::memcpy(place, bytes.data(), bytes.size());
    }

    Value ReadCallback(ByteReader& in) {
        Object* target = ReadReference(in, ClassOf<Object>());
        // Read also when there is no target, since in a list the next callback starts right behind
        // this text.
        std::string method(in.ReadText());
        return target ? Value(CallByName(target, std::move(method))) : Value();
    }

    Object* ReadReference(ByteReader& in, const ClassInfo& kind) {
        Target target = in.Read<Target>();
        if (target == Target::None)
            return nullptr;
        uint32_t number = in.Read<uint32_t>();
        if (target == Target::Asset)
            return m_context.Resolve(number, kind);
        // By now the list is complete, since references are read only from the values set aside.
        SceneObject* object = At(m_objects, number);
        if (target == Target::Object)
            return object;
        // The position holds only as long as AddComponent keeps the order in which the components
        // were written.
        uint16_t component = in.Read<uint16_t>();
        if (component >= object->Components().size())
            throw BundleError("a number leads outside its list");
        return object->Components()[component];
    }

    ByteReader m_in;
    BundleContext& m_context;
    std::vector<KnownClass> m_classes;
    std::vector<SceneObject*> m_objects;
    std::vector<Late> m_late;
};

} // namespace

uint32_t ReferenceNumber(const Object& asset, const std::string& bundleName, std::vector<BundleReference>& references) {
    // A component stands for the template that it is on.
    auto* component = dynamic_cast<const Component*>(&asset);
    // The reader gets the component back by asking for the template's name with the component's
    // class as the kind.
    auto [bundle, name] = Bundle::Origin(component ? component->Owner() : asset);
    if (name.empty())
        throw BundleError("refers to something that is in no bundle");
    BundleReference reference{bundle == bundleName ? "" : bundle, name};
    auto found = std::find(references.begin(), references.end(), reference);
    // Something referred to twice shares one entry. A new one goes to the end, so numbers given
    // before stay valid: with two entries in the list it gets number 2. The result of insert is
    // needed, as the list may have moved.
    if (found == references.end())
        found = references.insert(found, reference);
    return static_cast<uint32_t>(found - references.begin());
}

std::vector<uint8_t> WriteTemplate(const SceneObject& root, const std::string& bundleName,
                                   std::vector<BundleReference>& references) {
    // The list may already hold entries of other templates; the numbers in these bytes are
    // positions in it, so it must be stored in the same order.
    return TemplateWriter(bundleName, references).Run(root);
}

// Throws a BundleError when the bytes are damaged. Otherwise the caller has to destroy the tree in
// the end, as SceneAsset does.
SceneObject* ReadTemplateBytes(std::span<const uint8_t> bytes, BundleContext& context) {
    return TemplateReader(bytes, context).Run();
}

} // namespace engine
