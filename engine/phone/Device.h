// The device as the client sees it. It is a profile, not the machine below: a phone unless told otherwise.
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/objects/description/Class.h"

namespace engine {

enum class DeviceKind { Android, Iphone, Windows, Mac, Linux };

enum class Network { None, Mobile, Local };

// The numbers are stored in preferences and stand in addresses of the web gate.
enum class Language { Chinese = 6, English = 10, Korean = 23, TraditionalChinese = 40, Unknown = 42 };

struct Device {
    DeviceKind kind = DeviceKind::Android;
    std::string model = "Phone";
    std::string system = "Android OS 9 / API-28";
    int memory = 4096; // MB
    std::string processor = "ARM64";
    int processors = 8;
    std::string graphics = "OpenGL ES 3";
    int graphicsMemory = 1024; // MB
    int shaderLevel = 35;      // the version of the shading language, times ten
    int battery = 100;         // percent
    bool notch = false;
    Network network = Network::Local;
    Language language = Language::English;
    std::string uniqueId; // the same at every start; stands in no list

    std::string LanguageName() const;

    // All but the unique id, by name.
    std::vector<std::pair<std::string, std::string>> List() const;
    // Changes one of them, as the command line does. False when there is none of that name or the value doesn't fit.
    bool Set(std::string_view name, std::string_view value);

    static void Describe(ClassBuilder<Device>& self);
};

// The one that the client runs on. Tests change it.
Device& TheDevice();

} // namespace engine
