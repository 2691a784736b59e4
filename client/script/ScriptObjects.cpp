// Scripts reach members of client objects by a name that they put together. What a class doesn't describe isn't there.
#include "client/core/Helper.h"
#include "client/script/Offer.h"
#include "engine/objects/Callback.h"
#include "engine/objects/description/HasFields.h"

namespace client {

namespace {

// The object or record itself, and what is described of it.
struct Target {
    void* self = nullptr;
    const ClassInfo* info = nullptr;
    bool isObject = false;

    explicit Target(const Value& value) : info(value.DescribedClass()) {
        if (Object* object = value.Is<Object*>() ? value.As<Object*>() : nullptr) {
            self = object;
            isObject = true;
        } else if (const Box* box = std::get_if<Box>(&ValueAccess::Data(value))) {
            self = box->data.get();
        }
        if (!self)
            throw ValueError("an object is needed, not " + (value.IsNone() ? "none" : value.ToText()));
    }
};

// What stands inside a record goes with it, so scripts get a copy. Of an object they get the very list.
Value Lend(const Target& target, Value part) {
    const Box* box = std::get_if<Box>(&ValueAccess::Data(part));
    bool isPart = box && box->data && box->data.use_count() == 0;
    return isPart && !target.isObject ? box->type->read(box->data.get()) : part;
}

const Offer<LuaStaticTools::InvokeMethod> g_invoke([](const Value& object, const std::string& name,
                                                      Arguments arguments) {
    Target target(object);
    const MethodInfo* method = target.info ? target.info->FindMethod(name, arguments) : nullptr;
    return method && !method->isStatic ? Lend(target, method->call(target.self, arguments)) : Value();
});

const Offer<LuaStaticTools::GetObjectProperty> g_read([](const Value& object, const std::string& name) {
    Target target(object);
    const FieldInfo* field = target.info ? target.info->FindField(name) : nullptr;
    if (!field || field->fixedPlace)
        return Value();
    const TypeInfo& type = *field->type;
    bool isPart = type.list || type.map || HasFields(type);
    if (isPart && (field->lent || !field->get))
        return Lend(target, Value::Share({std::shared_ptr<void>(), field->Place(target.self)}, type));
    return field->Get(target.self);
});

const Offer<LuaStaticTools::Excute> g_call([](const Callback<void()>& function) {
    if (!function.Node())
        throw ValueError("a function is needed, not none");
    function();
});

const Offer<LuaStaticTools::ShowLog> g_log([](const std::string& text) { Helper::Log(text); });

} // namespace

} // namespace client
