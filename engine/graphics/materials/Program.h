// A shader, compiled for one kind of geometry. Only the painter uses it.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/graphics/materials/Shader.h"

namespace engine {

// What the geometry brings; together they choose the program.
enum ProgramUse : uint32_t {
    PlainGeometry = 0,
    JointedGeometry = 1,
    ClippedGeometry = 2,
    LightMappedGeometry = 4,
    CornerLitGeometry = 8, // the light map has a pixel for each corner
    ManyGeometry = 16,     // equal meshes in several places at once
    ProgramUses = 32
};

class Program {
public:
    struct Uniform {
        int property;
        ShaderProperty::Kind kind;
        int place;
        int scaleOffsetPlace; // of a texture
        int unit;
    };

    Program(const ShaderSource& source, std::span<const int> propertyIds, uint32_t uses);
    ~Program();
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;

    uint32_t handle = 0; // 0 when it could not be compiled, which was logged
    std::vector<Uniform> uniforms;

    int model, viewProjection, tint, eye, time;
    int sunDirection, sunColor, ambient;
    int lightMap, lightMapPlace;
    int rowsOfEach;
    int clip, clipSoftness;

    static constexpr int lightMapUnit = 7;
};

} // namespace engine
