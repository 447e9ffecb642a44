/*
 * Evaluates curves and colour gradients from keys ordered by time. Each evaluation finds the first
 * key later than the given time and blends it with the key before; outside the keys, the nearest
 * end value holds. Curves blend with the slopes of their keys, gradients linearly.
 */
#include "base/Curve.h"

#include <algorithm>
#include <cmath>

#include "base/numbers.h"

namespace base {

Curve::Curve(std::vector<CurveKey> keys) : keys(std::move(keys)) {
    // A stable sort keeps keys with equal times in the given order, so a pair of them can form a
    // jump.
    StableSort(this->keys, [](const CurveKey& a, const CurveKey& b) { return a.time < b.time; });
}

Curve Curve::Linear(float startTime, float startValue, float endTime, float endValue) {
    Curve curve({{startTime, startValue}, {endTime, endValue}});
    curve.EvenTangents();
    return curve;
}

Curve Curve::EaseInOut(float startTime, float startValue, float endTime, float endValue) {
    // The slopes stay at their default of 0, which makes both ends flat.
    return Curve({{startTime, startValue}, {endTime, endValue}});
}

void Curve::Add(float time, float value) {
    // Goes after existing keys with the same time.
    const auto later = [](float t, const CurveKey& key) { return t < key.time; };
    keys.insert(std::upper_bound(keys.begin(), keys.end(), time, later), {time, value});
}

void Curve::EvenTangents() {
    const auto slope = [this](std::size_t i) {
        const float time = keys[i + 1].time - keys[i].time;
        // Keys at the same time would otherwise divide by zero.
        return time > 0 ? (keys[i + 1].value - keys[i].value) / time : 0;
    };
    // A single key has no neighbour to take a slope from, so it is left alone.
    for (std::size_t i = 0; i < keys.size() && keys.size() > 1; ++i) {
        // The first and last keys have one neighbour, whose slope is used for both sides.
        const float before = slope(i == 0 ? 0 : i - 1);
        const float after = slope(i + 1 == keys.size() ? i - 1 : i);
        keys[i].in = keys[i].out = (before + after) / 2;
    }
}

float Curve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    // Written as a negation so that NaN also ends here.
    if (!(time > keys.front().time)) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;

    const auto next =
        std::upper_bound(keys.begin(), keys.end(), time, [](float t, const CurveKey& key) { return t < key.time; });
    if (next == keys.begin() || next == keys.end())  // only possible if the keys aren't sorted
        return keys.back().value;
    const CurveKey& a = *std::prev(next);
    const CurveKey& b = *next;
    // An infinite slope on either side of the segment makes a step.
    if (!std::isfinite(a.out) || !std::isfinite(b.in)) return a.value;

    const float length = b.time - a.time;
    const float t = (time - a.time) / length;
    const float t2 = t * t, t3 = t2 * t;
    // Cubic Hermite form. Slopes are per unit of time but t runs from 0 to 1, hence the factor
    // `length`. With flat ends, values 0 and 1 and t = 0.25, the result is 0.15625.
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.out + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * length * b.in;
}

namespace {

/// Interpolates linearly between the keys before and after `time`. Returns `without` if there are no keys.
template <class Key, class T>
T Between(const std::vector<Key>& keys, T Key::*value, float time, const T& without) {
    if (keys.empty()) return without;
    const auto next = std::find_if(keys.begin(), keys.end(), [time](const Key& key) { return key.time > time; });
    if (next == keys.begin()) return keys.front().*value;
    if (next == keys.end()) return keys.back().*value;
    // The key before `next` is not later than `time` and `next` is, so the divisor is above zero.
    const Key& a = *std::prev(next);
    const float t = (time - a.time) / (next->time - a.time);
    return a.*value * (1 - t) + (*next).*value * t;
}

}  // namespace

Color Gradient::Evaluate(float time) const {
    const Color color = Between(colors, &ColorKey::color, time, Color::White);
    return color.WithAlpha(Between(alphas, &AlphaKey::alpha, time, 1.0f));
}

}  // namespace base
