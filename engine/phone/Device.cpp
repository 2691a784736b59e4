#include "engine/phone/Device.h"

#include "engine/data/Digest.h"
#include "engine/files/Files.h"

namespace engine {

DESCRIBE_ENUM(DeviceKind) {
    MEMBER(Android);
    MEMBER(Iphone);
    MEMBER(Windows);
    MEMBER(Mac);
    MEMBER(Linux);
}

DESCRIBE_ENUM(Network) {
    MEMBER(None);
    MEMBER(Mobile);
    MEMBER(Local);
}

DESCRIBE_ENUM(Language) {
    MEMBER(Chinese);
    MEMBER(English);
    MEMBER(Korean);
    MEMBER(TraditionalChinese);
    MEMBER(Unknown);
}

DESCRIBE(Device) {
    FIELD(kind);
    FIELD(model);
    FIELD(system);
    FIELD(memory);
    FIELD(processor);
    FIELD(processors);
    FIELD(graphics);
    FIELD(graphicsMemory);
    FIELD(shaderLevel);
    FIELD(battery);
    FIELD(notch);
    FIELD(network);
    FIELD(language);
}

std::string Device::LanguageName() const {
    return Value(language).ToText();
}

std::vector<std::pair<std::string, std::string>> Device::List() const {
    std::vector<std::pair<std::string, std::string>> list;
    for (const FieldInfo& field : ClassOf<Device>().Fields())
        list.emplace_back(field.name, field.Get(this).ToText());
    return list;
}

bool Device::Set(std::string_view name, std::string_view value) {
    const FieldInfo* field = ClassOf<Device>().FindField(name);
    return field && field->Set(this, Value(std::string(value)));
}

Device& TheDevice() {
    static Device device = [] {
        Device phone;
        // The machine's own id is not for others to know.
        phone.uniqueId = Md5("client" + Files::ReadText("/etc/machine-id").value_or(""));
        return phone;
    }();
    return device;
}

} // namespace engine
