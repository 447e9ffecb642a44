#pragma once

namespace engine {

enum class SleepTimeout { System, Never };

/// The display of the device.
class Screen {
public:
    virtual ~Screen() = default;

    /// In pixels.
    virtual int Width() const = 0;
    virtual int Height() const = 0;
    virtual float DotsPerInch() const = 0;

    virtual SleepTimeout Sleep() const = 0;
    virtual void SetSleep(SleepTimeout timeout) = 0;
};

}  // namespace engine
