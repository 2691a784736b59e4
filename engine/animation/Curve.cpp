/*
 * Keeps a list of keys sorted by time and reads values between them from a cubic Hermite
 * polynomial. The constructor and the described field both go through SetKeys, so At can search
 * the keys by halves.
 */
#include "engine/animation/Curve.h"

#include <algorithm>

namespace engine {

Curve::Curve(std::vector<CurveKey> keys) {
    SetKeys(std::move(keys));
}

void Curve::SetKeys(std::vector<CurveKey> keys) {
    m_keys = std::move(keys);
    // Stable, so keys with the same time keep their given order, and At leaves from the last of
    // them.
    std::stable_sort(m_keys.begin(), m_keys.end(),
                     [](const CurveKey& a, const CurveKey& b) { return a.time < b.time; });
}

Curve Curve::Straight(float fromTime, float from, float toTime, float to) {
    float slope = toTime > fromTime ? (to - from) / (toTime - fromTime) : 0;
    return Curve({{fromTime, from, slope, slope}, {toTime, to, slope, slope}});
}

Curve Curve::Eased(float fromTime, float from, float toTime, float to) {
    return Curve({{fromTime, from}, {toTime, to}});
}

float Curve::At(float time) const {
    if (m_keys.empty())
        return 0;
    auto after =
        std::upper_bound(m_keys.begin(), m_keys.end(), time, [](float t, const CurveKey& key) { return t < key.time; });
    if (after == m_keys.begin())
        return m_keys.front().value;
    if (after == m_keys.end())
        return m_keys.back().value;
    const CurveKey& a = *std::prev(after);
    const CurveKey& b = *after;
    // Above zero, since upper_bound gives a.time <= time < b.time.
    float length = b.time - a.time;
    float t = (time - a.time) / length;
    float t2 = t * t, t3 = t2 * t;
    // The slopes are per unit of time but t runs from 0 to 1, hence the factor `length`. Eased
    // from 0 to 10 gives 1.5625 at a quarter of the way.
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.leaving + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * length * b.arriving;
}

DESCRIBE(CurveKey) {
    FIELD(time);
    FIELD(value);
    FIELD(arriving);
    FIELD(leaving);
}

DESCRIBE(Curve) {
    self.Field<&Curve::m_keys, &Curve::SetKeys>("keys");
    METHOD(At);
}

} // namespace engine
