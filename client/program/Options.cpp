#include "client/program/Options.h"

#include <algorithm>
#include <iostream>
#include <map>
#include <string_view>

#include <fmt/format.h>

#include "client/core/Prelude.h"
#include "client/resources/BuildConfiguration.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/phone/Device.h"

namespace client {

namespace {

constexpr int largest = 8192;

bool ReadSize(std::string_view text, Options& options) {
    size_t cross = text.find('x');
    if (cross == std::string_view::npos)
        return false;
    std::optional<int> width = ParseNumber<int>(text.substr(0, cross));
    std::optional<int> height = ParseNumber<int>(text.substr(cross + 1));
    if (!width || !height || *width < 1 || *height < 1 || *width > largest || *height > largest)
        return false;
    options.width = *width;
    options.height = *height;
    return true;
}

bool ReadDevice(std::string_view text, Options&) {
    size_t equals = text.find('=');
    return equals != std::string_view::npos && TheDevice().Set(text.substr(0, equals), text.substr(equals + 1));
}

struct ValueOption {
    std::string needs; // what a value must be
    bool (*read)(std::string_view value, Options& options);
};

const std::map<std::string_view, ValueOption> withValue{
    {"--size", {fmt::format("a size from 1x1 to {0}x{0}", largest), ReadSize}},
    {"--device", {"NAME=VALUE of a property that a phone has", ReadDevice}},
    {"--scene",
     {"the name of a scene",
      [](std::string_view value, Options& options) {
          options.scene = value;
          return !value.empty();
      }}},
    {"--until",
     {"picture, update, boot, login, characters or world",
      [](std::string_view value, Options& options) {
          constexpr std::string_view names[] = {"", "picture", "update", "boot", "login", "characters", "world"};
          auto found = std::find(std::begin(names) + 1, std::end(names), value);
          options.until = static_cast<Options::Until>((found - names) % std::ssize(names));
          return options.until != Options::Quit;
      }}},
    {"--account",
     {"a name",
      [](std::string_view value, Options& options) {
          options.account = value;
          return !value.empty();
      }}},
    {"--config",
     {"NAME=VALUE of a line of developer_config.properties",
      [](std::string_view value, Options&) {
          size_t equals = value.find('=');
          if (equals == std::string_view::npos || equals == 0)
              return false;
          BuildConfiguration::Replace(std::string(value.substr(0, equals)), std::string(value.substr(equals + 1)));
          return true;
      }}},
    {"--picture",
     {"a file name",
      [](std::string_view value, Options& options) {
          options.picture = value;
          return !value.empty();
      }}},
    {"--window",
     {"the number of a window, or several with commas",
      [](std::string_view value, Options& options) {
          for (std::string_view number : SplitAt(value, ",")) {
              std::optional<int> window = ParseNumber<int>(number);
              if (!window)
                  return false;
              options.windows.push_back(*window);
          }
          return true;
      }}},
    {"--tap",
     {"the path of a widget",
      [](std::string_view value, Options& options) {
          options.taps.emplace_back(value);
          return !value.empty();
      }}},
    {"--hold",
     {"the path of a widget and a way, such as JoyStickUI/stick:50,20",
      [](std::string_view value, Options& options) {
          size_t colon = value.rfind(':'), comma = value.rfind(',');
          if (colon == std::string_view::npos || comma == std::string_view::npos || comma < colon)
              return false;
          std::optional<int> x = ParseNumber<int>(value.substr(colon + 1, comma - colon - 1));
          std::optional<int> y = ParseNumber<int>(value.substr(comma + 1));
          options.held = value.substr(0, colon);
          options.holdWay = Vector2(x.value_or(0), y.value_or(0));
          return x && y;
      }}},
    {"--sandbox",
     {"a command of the sandbox",
      [](std::string_view value, Options& options) {
          options.orders.emplace_back(value);
          return !value.empty();
      }}},
    {"--wait",
     {"a number of seconds",
      [](std::string_view value, Options& options) {
          options.wait = ParseNumber<float>(value).value_or(-1);
          return options.wait >= 0;
      }}},
    {"--language",
     {"a number",
      [](std::string_view value, Options& options) {
          options.language = ParseNumber<int>(value);
          return options.language.has_value();
      }}},
};

} // namespace

std::optional<Options> ReadOptions(int count, const char* const* words) {
    Options options;
    for (int i = 1; i < count; ++i) {
        std::string_view word = words[i];
        if (word == "--offscreen") {
            options.offscreen = true;
        } else if (word == "--help") {
            options.help = true;
        } else if (auto option = withValue.find(word); option == withValue.end()) {
            std::cerr << "client: there is no option " << word << "\n" << usage;
            return std::nullopt;
        } else if (++i == count || !option->second.read(words[i], options)) {
            std::cerr << "client: " << word << " needs " << option->second.needs << "\n" << usage;
            return std::nullopt;
        }
    }
    return options;
}

} // namespace client
