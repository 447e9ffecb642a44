#pragma once
#include "engine/native/NativeBridge.h"

namespace engine {

/// Stand-ins for the classes of the mobile platform: the device described in content/device.json, the local services,
/// and one player who can sign in.
struct NativeStandIns {
    static OrderedMap<std::string, NativeRows> Classes();
    static NativeMethods Activity();
};

/// The logger of the platform's own libraries. It remembers its listeners.
class NativeLogger {
public:
    void SetListener(std::string path) { _listener = std::move(path); }
    const std::string& Listener() const { return _listener; }

    /// Writes a line as a library would: Write("Native_CoreLogger_Error",
    /// "LoggerPayment|Payment_NativePurchase|declined").
    void Write(std::string entry, std::string line) const;

private:
    std::string _listener;
};

/// The platform's sign-in with a single local player. It answers in the next frame.
class NativeSignIn {
public:
    std::string playerId = "local-player";
    std::string displayName = "Player";
    std::string email = "player@localhost";
    std::string signature = "local-signature";
    bool isAvailable = true;
    /// The error code with which the next sign-ins fail; 0 lets them succeed.
    int errorCode = 0;
    std::string errorMessage = "Sign-in failed";

    bool IsSignedIn(int provider) const { return std::ranges::find(_signedIn, provider) != _signedIn.end(); }
    NativeMethods Methods();

private:
    void Authenticate(int provider);
    void SignOut(int provider);

    std::string _listener;
    std::vector<int> _signedIn;
};

}  // namespace engine
