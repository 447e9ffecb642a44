#pragma once
#include <cstdint>
#include <string>

namespace engine {

/// Reminds the player while the game is in the background.
class LocalNotifications {
public:
    virtual ~LocalNotifications() = default;

    /// False when the device allows none.
    virtual bool Initialize() = 0;
    /// Seconds from now; 0 or less is due at once. The same id replaces what is still pending.
    virtual void Schedule(int64_t delay, const std::string& title, const std::string& message, int id,
                          const std::string& profile) = 0;
    virtual void CancelAll() = 0;
};

}  // namespace engine
