// All that the core asks of the systems above it; see Question.h.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Question.h"
#include "engine/objects/SceneObject.h"

namespace client {

enum class EAnimName : int;

namespace ask {

// --- The world ---
inline constinit Question<bool()> isReadyingScene;

struct MainPlayer {
    Vector3 position;
    int circle = 0;
    int level = 0;
};
inline constinit Question<std::optional<MainPlayer>()> mainPlayer;

inline constinit Question<bool(float x, float z)> isCellWalkable;
inline constinit Question<float(float x, float z)> terrainHeight;

// --- The tables ---
inline constinit Question<std::string(int id)> text{[](int) { return std::string("-"); }};

struct GameParameter {
    float Value = 0;
    std::vector<float> Value1;
};
inline constinit Question<std::optional<GameParameter>(int id)> gameParameter;

// Items that opening a bag cell costs, by the row of the enlargement table.
inline constinit Question<int(int row)> bagEnlargeItemCount;

// --- The boot object and what it has loaded ---
inline constinit Question<Vector2()> designSize;
inline constinit Question<bool()> usesHotUpdate;
// The scrambled bytes of a script, and the key that they are scrambled with.
inline constinit Question<std::optional<std::span<const uint8_t>>(std::string_view name)> script;
inline constinit Question<int32_t()> scriptKey;

// A copy of an object, as the loader of resources makes it: its components begin their life even if it is inactive.
inline constinit Question<SceneObject*(const SceneObject& original)> createGameObject{[](const SceneObject& original) {
    SceneObject* copy = Copy(original);
    if (!copy->IsActive()) {
        copy->SetActive(true);
        copy->SetActive(false);
    }
    return copy;
}};
inline constinit Question<std::string(EAnimName)> animationName;

} // namespace ask

} // namespace client
