#pragma once
#include "base/enums.h"
#include <string>
#include <vector>

namespace engine {

enum class PlatformKind { Other, Android, IPhone, MacOs, Windows, WebGl };
ENUM_NAMES(PlatformKind, Other, Android, IPhone, MacOs, Windows, WebGl)

/// An IPv4 address of the device.
struct NetworkAddress {
    std::string address;
    bool isForDns = true;  // may be registered there
};
struct NetworkInterface {
    std::string name;
    std::vector<NetworkAddress> addresses;
};

/// What is known of the device that the game runs on.
class Device {
public:
    virtual ~Device() = default;

    virtual std::string UniqueId() const = 0;
    /// As its owner calls it.
    virtual std::string Name() const = 0;
    virtual std::string Model() const = 0;
    virtual std::string Processor() const = 0;
    /// Megabytes.
    virtual int Memory() const = 0;

    virtual std::string GraphicsName() const = 0;
    virtual std::string GraphicsVendor() const = 0;
    virtual std::string GraphicsVersion() const = 0;
    /// 30 is the third model of shaders.
    virtual int GraphicsLevel() const = 0;

    virtual std::string OsVersion() const = 0;
    /// Its English name: "German".
    virtual std::string Language() const = 0;
    virtual PlatformKind Platform() const = 0;
    /// In the order of the system.
    virtual std::vector<NetworkInterface> NetworkInterfaces() const = 0;
};

}  // namespace engine
