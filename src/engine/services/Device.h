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
    bool isForDns = true;  // whether it may be registered with DNS
};
struct NetworkInterface {
    std::string name;
    std::vector<NetworkAddress> addresses;
};

/// Information about the device that the game runs on.
class Device {
public:
    virtual ~Device() = default;

    virtual std::string UniqueId() const = 0;
    /// The name that the owner has given to the device.
    virtual std::string Name() const = 0;
    virtual std::string Model() const = 0;
    virtual std::string Processor() const = 0;
    /// In megabytes.
    virtual int Memory() const = 0;

    virtual std::string GraphicsName() const = 0;
    virtual std::string GraphicsVendor() const = 0;
    virtual std::string GraphicsVersion() const = 0;
    /// The shader model times ten: 30 is shader model 3.0.
    virtual int GraphicsLevel() const = 0;

    virtual std::string OsVersion() const = 0;
    /// The English name of the device's language, such as "German".
    virtual std::string Language() const = 0;
    virtual PlatformKind Platform() const = 0;
    /// In the order of the operating system.
    virtual std::vector<NetworkInterface> NetworkInterfaces() const = 0;
};

}  // namespace engine
