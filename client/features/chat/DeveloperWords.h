// Words for developers, typed into the chat: "@blur", "@showResolution" and their like. They act only where the build's
// settings say DEVELOPER_COMMANDS=1; elsewhere they are words like any others.
#pragma once

#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace client {

// Does what the line says. False when it shall go out like any other. `window` is the chat window's object. A word
// that is no number where one belongs throws, so that the line stays where it was typed.
bool RunDeveloperWord(const std::string& line, SceneObject& window);

} // namespace client
