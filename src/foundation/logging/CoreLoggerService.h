#pragma once
#include <memory>
#include <string>

namespace engine {
class SceneObject;
}

namespace Diza {

/// Tells the platform's logger plug-in which object gets its lines, by the object's path.
class INativeWrapper {
public:
    virtual ~INativeWrapper() = default;
    virtual void SetListener(const std::string& listenerPath) = 0;
};

class AndroidNativeWrapper final : public INativeWrapper {
public:
    static constexpr const char* MainClassName = "com.vantaro.core.corelogger.CoreLogger";

    /// When the plug-in is missing, this only logs an error.
    void SetListener(const std::string& listenerPath) override;
};

/// For platforms without the plug-in.
class MockNativeWrapper final : public INativeWrapper {
public:
    void SetListener(const std::string&) override {}
};

class ICoreLoggerService {
public:
    virtual ~ICoreLoggerService() = default;
};

/// Puts the bridge for native log lines on an object and has the plug-in send them there.
class CoreLoggerService final : public ICoreLoggerService {
public:
    CoreLoggerService(engine::SceneObject& listenerObject, const std::string& listenerPath);

private:
    std::unique_ptr<INativeWrapper> _nativeWrapper;
};

}  // namespace Diza
