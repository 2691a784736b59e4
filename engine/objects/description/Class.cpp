/*
 * Gathers what descriptions register about classes and enumerations and answers from it by name.
 * Registration runs during static initialisation: Begin enters a type in a map shared by its kind,
 * Add and AddConstructor append members, and lookups then walk from a class through its bases.
 * Copying turns the stored fields into a list of steps at the first copy and reuses it, so a class
 * and its bases must be fully described by then. The functions on objects at the end rest on these
 * lookups, and so does the filling of fields from a tree of scene objects.
 */
#include "engine/objects/description/Class.h"

#include <map>

#include "engine/objects/Component.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

// One map for each kind of info. It is made at the first call because descriptions in different
// files register in no fixed order, and it is never deleted, so it still answers while other
// statics are destroyed. The keys are views: the names must live as long as the program, as the
// literals of the macros do.
template <class Info>
std::map<std::string_view, const Info*>& KnownTypes() {
    static auto* types = new std::map<std::string_view, const Info*>;
    return *types;
}

// Sorted by name, because the map is, and so independent of the order of registration.
template <class Info>
std::vector<const Info*> AllTypes() {
    std::vector<const Info*> all;
    for (const auto& [name, info] : KnownTypes<Info>())
        all.push_back(info);
    return all;
}

template <class Info>
const Info* FindTypeNamed(std::string_view name) {
    auto found = KnownTypes<Info>().find(name);
    return found == KnownTypes<Info>().end() ? nullptr : found->second;
}

} // namespace

// Bytes that are copied as they stand, or one field that takes care of itself.
struct ClassInfo::CopyStep {
    size_t offset;
    size_t size;
    // null: the bytes are copied with memcpy
    void (*copy)(void* to, const void* from, const CopyMap& map);
};

struct ClassInfo::Members {
    std::vector<FieldInfo> fields;
    std::vector<MethodInfo> methods;
    std::vector<MethodInfo> constructors;
    // The maps hold indices, not pointers, because the vectors move their elements as they grow.
    std::unordered_map<std::string_view, size_t> fieldByName;
    std::unordered_map<std::string_view, size_t> methodByName; // the first of several
    std::vector<CopyStep> copySteps;                           // with inherited ones, made for the first copy
    bool copyReady = false;
};

// A class without any description shares one empty set, so readers need no null check.
const ClassInfo::Members& ClassInfo::Get() const {
    static const Members none;
    return m_members ? *m_members : none;
}

// Other files may come before the one that begins the description.
ClassInfo::Members& ClassInfo::Make() {
    if (!m_members)
        m_members = new Members;
    return *m_members;
}

// Members that other files added earlier stay, since Make only creates what is not there yet.
void ClassInfo::Begin(std::string_view name, const ClassInfo* base) {
    m_name = name;
    m_base = base;
    Make();
    KnownTypes<ClassInfo>()[name] = this;
}

// The first field of a name keeps the name; a later one is listed but not found by it. The
// returned reference holds only until the next field is added, as the vector may move, so further
// words belong in the same statement.
FieldInfo& ClassInfo::Add(const FieldInfo& field) {
    Members& members = Make();
    members.fieldByName.emplace(field.name, members.fields.size());
    return members.fields.emplace_back(field);
}

MethodInfo& ClassInfo::Add(const MethodInfo& method) {
    Members& members = Make();
    auto [known, isFirst] = members.methodByName.emplace(method.name, members.methods.size());
    if (isFirst)
        return members.methods.emplace_back(method);
    MethodInfo& first = members.methods[known->second];
    if (method.standsIn)
        return first;
    return first.standsIn ? first = method : members.methods.emplace_back(method);
}

void ClassInfo::AddConstructor(const MethodInfo& constructor) {
    Make().constructors.push_back(constructor);
}

std::span<const FieldInfo> ClassInfo::Fields() const {
    return Get().fields;
}
std::span<const MethodInfo> ClassInfo::Methods() const {
    return Get().methods;
}
std::span<const MethodInfo> ClassInfo::Constructors() const {
    return Get().constructors;
}

// The nearest class wins: a field described in a derived class hides one of the same name in its
// base.
const FieldInfo* ClassInfo::FindField(std::string_view name) const {
    for (const ClassInfo* info = this; info; info = info->m_base) {
        const Members& members = info->Get();
        if (auto found = members.fieldByName.find(name); found != members.fieldByName.end())
            return &members.fields[found->second];
    }
    return nullptr;
}

const MethodInfo* ClassInfo::FindMethod(std::string_view name) const {
    for (const ClassInfo* info = this; info; info = info->m_base) {
        const Members& members = info->Get();
        if (auto found = members.methodByName.find(name); found != members.methodByName.end())
            return &members.methods[found->second];
    }
    return nullptr;
}

// Own methods come before inherited ones, which lets the choice among overloads settle a tie in
// favour of the derived class.
std::vector<const MethodInfo*> ClassInfo::FindMethods(std::string_view name) const {
    std::vector<const MethodInfo*> found;
    for (const ClassInfo* info = this; info; info = info->m_base) {
        for (const MethodInfo& method : info->Methods()) {
            if (method.name == name)
                found.push_back(&method);
        }
    }
    return found;
}

namespace {

// How well an argument suits a parameter: 2 for the same kind, 1 when it can be converted, 0 when not at all.
int Suits(const Value& value, const TypeInfo& wanted) {
    // The comparisons below rely on the order of the members of ValueKind; moving one changes
    // which conversions are accepted.
    ValueKind given = value.Kind();
    if (given == wanted.kind) {
        if (!wanted.described)
            return 2;
        // For described classes the same kind is not enough: the value's class must be the wanted
        // one or derive from it.
        const ClassInfo* described = value.DescribedClass();
        return described && described->IsA(*wanted.described) ? 2 : 0;
    }
    auto isNumber = [](ValueKind kind) { return kind > ValueKind::Bool && kind <= ValueKind::Double; };
    // A parameter of kind None takes any value, but scores less than an exact match.
    if (wanted.kind == ValueKind::None)
        return 1;
    if (given == ValueKind::None)
        return wanted.kind >= ValueKind::Class ? 1 : 0;
    if (isNumber(given) && (isNumber(wanted.kind) || wanted.kind == ValueKind::Enum))
        return 1;
    if (given == ValueKind::Enum && isNumber(wanted.kind))
        return 1;
    return given >= ValueKind::ScriptTable && wanted.kind >= ValueKind::Vector2 ? 1 : 0;
}

} // namespace

// Adds up the scores of all arguments: two exact matches give 4 and beat one exact and one
// converted, which give 3. Without arguments a matching method scores 0, still above the initial
// -1.
const MethodInfo* ClassInfo::FindMethod(std::string_view name, Arguments arguments) const {
    const MethodInfo* best = nullptr;
    int bestScore = -1;
    for (const MethodInfo* method : FindMethods(name)) {
        if (method->arguments.size() != arguments.size())
            continue;
        int score = 0;
        for (size_t i = 0; i < arguments.size() && score >= 0; ++i) {
            int suits = Suits(arguments[i], *method->arguments[i]);
            // One unsuitable argument rules the method out: -1 ends the loop and can't beat
            // bestScore.
            score = suits ? score + suits : -1;
        }
        if (score > bestScore) {
            best = method;
            bestScore = score;
        }
    }
    return best ? best : FindMethod(name);
}

void ClassInfo::CopyFields(void* to, const void* from, const CopyMap& map) const {
    if (!m_members)
        return m_base ? m_base->CopyFields(to, from, map) : void();
    // Adjacent fields without a copy function merge into one step: 4 bytes at offset 8 and 4 at
    // offset 12 become 8 bytes at offset 8. A gap or a field with its own copy function starts a
    // new step, so padding is never copied.
    if (!m_members->copyReady) {
        std::vector<CopyStep>& steps = m_members->copySteps;
        for (const ClassInfo* info = this; info; info = info->m_base) {
            for (const FieldInfo& field : info->Fields()) {
                if (!field.stored)
                    continue;
                bool follows = !steps.empty() && !steps.back().copy && !field.type->copy &&
                               steps.back().offset + steps.back().size == field.offset;
                if (follows)
                    steps.back().size += field.type->size;
                else
                    steps.push_back({field.offset, field.type->size, field.type->copy});
            }
        }
        m_members->copyReady = true;
    }
    for (const CopyStep& step : m_members->copySteps) {
        char* target = static_cast<char*>(to) + step.offset;
        const char* source = static_cast<const char*>(from) + step.offset;
        if (step.copy)
            step.copy(target, source, map);
        else
            std::memcpy(target, source, step.size);
    }
}

const ClassInfo* ClassInfo::Find(std::string_view name) {
    return FindTypeNamed<ClassInfo>(name);
}
std::vector<const ClassInfo*> ClassInfo::All() {
    return AllTypes<ClassInfo>();
}

void detail::CopyFields(void* to, const void* from, const ClassInfo& described, const CopyMap& map) {
    described.CopyFields(to, from, map);
}

struct EnumInfo::Index {
    std::vector<std::pair<std::string_view, int64_t>> members;
    std::unordered_map<std::string_view, int64_t> byName;
    std::unordered_map<int64_t, std::string_view> byNumber;
};

void EnumInfo::Begin(std::string_view name) {
    m_name = name;
    m_index = new Index;
    KnownTypes<EnumInfo>()[name] = this;
}

// Several names may share a number. After Red = 1 and Crimson = 1, both names find 1, but
// NameOf(1) stays Red, because emplace keeps the first entry. Begin must have run before, as it
// makes the index.
void EnumInfo::Add(std::string_view name, int64_t number) {
    m_index->members.emplace_back(name, number);
    m_index->byName.emplace(name, number);
    m_index->byNumber.emplace(number, name);
}

std::string_view EnumInfo::NameOf(int64_t number) const {
    if (!m_index)
        return {};
    auto found = m_index->byNumber.find(number);
    return found == m_index->byNumber.end() ? std::string_view() : found->second;
}

std::optional<int64_t> EnumInfo::Find(std::string_view name) const {
    if (!m_index)
        return {};
    auto found = m_index->byName.find(name);
    return found == m_index->byName.end() ? std::nullopt : std::optional(found->second);
}

// The span looks into the index itself, so adding a member may invalidate it.
std::span<const std::pair<std::string_view, int64_t>> EnumInfo::Members() const {
    return m_index ? std::span<const std::pair<std::string_view, int64_t>>(m_index->members)
                   : std::span<const std::pair<std::string_view, int64_t>>();
}

const EnumInfo* EnumInfo::FindType(std::string_view name) {
    return FindTypeNamed<EnumInfo>(name);
}
std::vector<const EnumInfo*> EnumInfo::All() {
    return AllTypes<EnumInfo>();
}

// None can mean an unknown field as well as a field that holds none; FindField tells them apart.
Value GetField(const Object& object, std::string_view name) {
    const FieldInfo* field = object.Class().FindField(name);
    return field ? field->Get(&object) : Value();
}

bool SetField(Object& object, std::string_view name, const Value& value) {
    const FieldInfo* field = object.Class().FindField(name);
    return field && field->Set(&object, value);
}

// Reference arguments come back in the caller's own values. A ValueError from arguments that don't
// fit passes through to the caller.
Value CallMethod(Object& object, std::string_view name, Arguments arguments) {
    const MethodInfo* method = object.Class().FindMethod(name, arguments);
    return method ? method->call(&object, arguments) : Value();
}

namespace {

// Calls `take(field, part)` for each child that the tree has; the part is none when the child lacks the component.
template <class Take>
std::vector<std::string_view> VisitChildFields(const ClassInfo& info, const SceneObject& root, Take&& take) {
    std::vector<std::string_view> missing;
    for (const ClassInfo* part = &info; part; part = part->Base()) {
        for (const FieldInfo& field : part->Fields()) {
            if (!field.filledByChild)
                continue;
            std::string_view asked = field.childPath.empty() ? field.name : field.childPath;
            SceneObject* child = field.childPath.empty() ? root.FindBelow(asked) : root.Find(asked);
            // A field filled by a child must have a type with a described class, as this is
            // dereferenced unchecked.
            const ClassInfo& kind = *field.type->described;
            Object* found = child;
            // A field of type SceneObject takes the child itself, any other a component of it.
            if (child && &kind != &ClassOf<SceneObject>())
                found = field.firstBelow ? child->GetComponentBelow(kind, true) : child->GetComponent(kind);
            if (!found && !field.optional)
                missing.push_back(asked);
            // A child without the component still reaches `take`, with null, so filling clears the
            // field; with no child at all the field keeps its value.
            if (child)
                take(field, found);
        }
    }
    return missing;
}

} // namespace

std::vector<std::string_view> FillFromChildren(Object& object, SceneObject& root) {
    return VisitChildFields(object.Class(), root,
                            [&](const FieldInfo& field, Object* part) { field.Set(&object, Value(part)); });
}

// Without an object only static fields can be set, as their place doesn't depend on self. The
// answer still names what the other fields lack.
std::vector<std::string_view> FillFromChildren(const ClassInfo& info, SceneObject& root) {
    return VisitChildFields(info, root, [](const FieldInfo& field, Object* part) {
        if (field.fixedPlace)
            field.Set(nullptr, Value(part));
    });
}

std::vector<std::string_view> MissingChildren(const ClassInfo& info, const SceneObject& root) {
    return VisitChildFields(info, root, [](const FieldInfo&, Object*) {});
}

DESCRIBE(Object) {
    // Without a setter it is read-only, and as a property it is not stored, so CopyFields leaves
    // the target its own id.
    self.Property<&Object::InstanceId>("InstanceId");
}

} // namespace engine
