#pragma once
#include <string>

namespace Diza {

/// Sends the player to the game's page in the store, where it can be rated. Errors of the platform reach the caller.
class AppRatingService {
public:
    /// The kind of page on the other mobile platform.
    enum class RedirectURL { Apple, iRate, iRateReview };

    // {0} is the application's package name.
    static constexpr const char* MARKET_URI_FORMAT = "market://details?id={0}";
    static constexpr const char* GOOGLE_PLAY_URI_FORMAT = "http://store.example.com/store/apps/details?id={0}";

    /// Whether the platform can ask for a rating inside the game.
    static bool SupportsNativeRating() { return false; }
    static bool RequestNativeReview() { return false; }
    /// Opens the store's own app or, where there is none, its web page. Returns false if neither opens. Both arguments
    /// are for the other platform.
    static bool Start(const std::string& appToken, RedirectURL appStoreURLType);
};

}  // namespace Diza
