// A value over time, led through keys by their tangents. Before the first key and after the last it stays the same.
#pragma once

#include <vector>

#include "engine/objects/description/Class.h"

namespace engine {

struct CurveKey {
    float time = 0;
    float value = 0;
    float arriving = 0; // slopes, in value for each unit of time
    float leaving = 0;

    bool operator==(const CurveKey&) const = default;
    static void Describe(ClassBuilder<CurveKey>& self);
};

class Curve {
public:
    Curve() = default;
    Curve(std::vector<CurveKey> keys);

    static Curve Constant(float value) { return Curve({{0, value}}); }
    static Curve Straight(float fromTime, float from, float toTime, float to);
    // Starts and ends gently.
    static Curve Eased(float fromTime, float from, float toTime, float to);

    float At(float time) const; // 0 without any key

    const std::vector<CurveKey>& Keys() const { return m_keys; }
    void SetKeys(std::vector<CurveKey> keys);
    bool IsEmpty() const { return m_keys.empty(); }
    float Length() const { return m_keys.empty() ? 0 : m_keys.back().time; }

    bool operator==(const Curve&) const = default;
    static void Describe(ClassBuilder<Curve>& self);

private:
    std::vector<CurveKey> m_keys; // by time
};

} // namespace engine
