#pragma once
#include <cstdint>
#include <string>

namespace engine {

/// Reminds the player while the game is in the background.
class LocalNotifications {
public:
    virtual ~LocalNotifications() = default;

    /// Returns false if the device allows no notifications.
    virtual bool Initialize() = 0;
    /// The delay is in seconds; 0 or less is due at once. A pending notification with the same id is replaced.
    virtual void Schedule(int64_t delay, const std::string& title, const std::string& message, int id,
                          const std::string& profile) = 0;
    virtual void CancelAll() = 0;
};

}  // namespace engine
