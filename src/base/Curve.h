#pragma once

#include <vector>

#include "base/Color.h"

namespace base {

/// A point of a curve, with the slope on each side. An infinite slope holds the value until the next key.
struct CurveKey {
    float time = 0;
    float value = 0;
    float in = 0;
    float out = 0;
};

/// A smooth line through its keys, constant before the first and after the last.
struct Curve {
    std::vector<CurveKey> keys;  // sorted by time

    Curve() = default;
    Curve(std::vector<CurveKey> keys);

    static Curve Linear(float startTime = 0, float startValue = 0, float endTime = 1, float endValue = 1);
    /// A curve that starts and ends with slope 0.
    static Curve EaseInOut(float startTime = 0, float startValue = 0, float endTime = 1, float endValue = 1);

    /// Inserts a key in order of time, with both slopes 0.
    void Add(float time, float value);
    /// Gives each key the mean slope to its neighbours. That makes the curve smooth, and straight when it has two keys.
    void EvenTangents();

    /// A curve without keys is 0 everywhere.
    float Evaluate(float time) const;
    /// The last key's time; 0 without keys.
    float Duration() const { return keys.empty() ? 0 : keys.back().time; }
};

/// Colours over 0 to 1. Colour and alpha have keys of their own, in order of time; white where there are none.
struct Gradient {
    struct ColorKey {
        Color color;  // its alpha is not used
        float time = 0;
    };
    struct AlphaKey {
        float alpha = 1;
        float time = 0;
    };

    std::vector<ColorKey> colors;
    std::vector<AlphaKey> alphas;

    Color Evaluate(float time) const;
};

}  // namespace base
