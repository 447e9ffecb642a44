#include "frame/device/AppRatingService.h"
#include "base/format.h"
#include "engine/native/NativeBridge.h"

namespace Diza {

namespace {

constexpr const char* INTENT_ACTION_VIEW = "android.intent.action.VIEW";
constexpr const char* INTENT = "android.content.Intent";
constexpr const char* URI = "android.net.Uri";
constexpr const char* ACTIVITY_STARTER = "com.vantaro.core.frontend.AppRating.ActivityStarter";
constexpr int INTENT_FLAG_ACTIVITY_NO_HISTORY = 0x40000000;
constexpr int INTENT_FLAG_ACTIVITY_NEW_DOCUMENT = 0x80000;
constexpr int INTENT_FLAG_ACTIVITY_MULTIPLE_TASK = 0x8000000;

engine::NativeObject ViewIntent(const char* format, const std::string& packageName) {
    const auto link = engine::NativeClass(URI).CallStatic<engine::NativeObject>("parse", Format(format, {packageName}));
    return engine::NativeClass(INTENT).New(INTENT_ACTION_VIEW, link);
}

}  // namespace

bool AppRatingService::Start(const std::string&, RedirectURL) {
    const engine::NativeObject activity = engine::NativeBridge::Activity();
    const auto packageName = activity.Call<std::string>("getPackageName");

    const engine::NativeObject toStore = ViewIntent(MARKET_URI_FORMAT, packageName);
    toStore.Call("addFlags", INTENT_FLAG_ACTIVITY_NO_HISTORY | INTENT_FLAG_ACTIVITY_NEW_DOCUMENT |
                                 INTENT_FLAG_ACTIVITY_MULTIPLE_TASK);
    const engine::NativeObject starter = engine::NativeClass(ACTIVITY_STARTER).New();
    if (starter.Call<bool>("StartActivityWithIntent", activity, toStore)) return true;
    return starter.Call<bool>("StartActivityWithIntent", activity, ViewIntent(GOOGLE_PLAY_URI_FORMAT, packageName));
}

}  // namespace Diza
