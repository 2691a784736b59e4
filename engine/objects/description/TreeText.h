// The tree below an object as text, for tests and for people who look for something:
//
//   Window
//     Panel depth=10
//     Title (inactive)
//       Label text="Shop" size=24
#pragma once

#include <string>

namespace engine {

class SceneObject;

// One line for each object and component, with what differs from a new one. A destroyed reference shows as none.
std::string TreeText(const SceneObject& root);

} // namespace engine
