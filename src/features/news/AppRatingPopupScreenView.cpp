#include "features/news/AppRatingPopupScreenView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/animation/Animator.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/logging/faults.h"
#include "frame/composition/MetaData.h"
#include "frame/device/AppRatingService.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/playerRequests.h"
#include "net/support/SupportToolManager.h"
#include "net/support/webPages.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/popupCalls.h"

namespace Diza {

namespace {

struct LocalKeys {
    std::string_view title, content, yesButton, noButton;
};

/// In the order of State.
constexpr LocalKeys RatingKeys[] = {
    {"app_rating_popup_opening_headline", "app_rating_popup_opening_description",
     "app_rating_popup_opening_button_positive", "app_rating_popup_opening_button_negative"},
    {"app_rating_popup_positive_headline", "app_rating_popup_positive_description",
     "app_rating_popup_positive_button_rate", "app_rating_popup_positive_button_close"},
    {"app_rating_popup_negative_headline", "app_rating_popup_negative_description",
     "app_rating_popup_negative_button_support", "app_rating_popup_negative_button_close"},
};

void TrackingForRatingPrompt(const std::string& action, const std::string& element) {
    TrackPopup("apprating", action, element);
}

void OpenRating(const MetaData& build) {
    try {
        if (AppRatingService::SupportsNativeRating())
            AppRatingService::RequestNativeReview();
        else if (!AppRatingService::Start(build.IOS_APPSTORE_ID, AppRatingService::RedirectURL::iRate))
            OpenWebPage(build.StoreURL());  // which tells the player the address
    } catch (const std::exception& error) {
        RecordFault("[AppRaiting]", Format("Error returned from AppRating core package: {0}", {error.what()}));
    }
}

}  // namespace

Held<IUIStateBaseHandler> AppRatingPopupScreenView::CreateHandler(UIStateHandlerFactory&) {
    auto& view = UiUtils::DuplicateIntoUIRoot(
        *UiUtils::ResourcesManager().Load<AppRatingPopupScreenView>(UiUtils::Templates().APPRATING_POPUP));
    view.Init();
    view.Object().SetActive(false);
    return &view;
}

void AppRatingPopupScreenView::Init() {
    yesButton->clicks.Add(this, &AppRatingPopupScreenView::OnYesButton);
    noButton->clicks.Add(this, &AppRatingPopupScreenView::OnNoButton);
}

engine::Routine AppRatingPopupScreenView::OnPreEntry() { co_return; }

engine::Routine AppRatingPopupScreenView::OnPreExit() { co_return; }

void AppRatingPopupScreenView::OnEntryWithArguments(Ptr<ParsedAppRatingDecision> ratingDecision,
                                                    Callback onExitCallback) {
    _onExitCallback = std::move(onExitCallback);
    OnEntryWithArguments(std::move(ratingDecision));
}

void AppRatingPopupScreenView::OnEntryWithArguments(Ptr<ParsedAppRatingDecision>) {
    OnEntry();
    _state = State::Openning;
    Show();
}

void AppRatingPopupScreenView::OnExit(bool) {
    Object().SetActive(false);
    CallIfSet(std::exchange(_onExitCallback, nullptr));
}

void AppRatingPopupScreenView::Show() {
    SetButtonsClickable(true);
    const LocalKeys& keys = RatingKeys[static_cast<int>(_state)];
    titleLabel->SetText(Localized(keys.title));
    contentLabel->SetText(Localized(keys.content));
    yesButtonLabel->SetText(Localized(keys.yesButton));
    noButtonLabel->SetText(Localized(keys.noButton));
    TrackingForRatingPrompt("open", {});
}

void AppRatingPopupScreenView::SetButtonsClickable(bool clickable) {
    yesButton->SetClickable(clickable);
    noButton->SetClickable(clickable);
}

void AppRatingPopupScreenView::Answer(bool isYes) {
    SetButtonsClickable(false);
    if (_state == State::Openning) {
        _state = isYes ? State::Positive : State::Negative;
        if (auto* animator = Get<engine::Animator>()) animator->SetTrigger("Restart");
        return Show();
    }
    const std::string decision = std::string(NameOf(_state)) + (isYes ? "_yes" : "_no");
    DebugLog::AddBreadcrumb("[App Rating] Player decision:" + decision);
    SendPopupAnswer(*_sender, *_gameModel,
                    Make<Network::AppRatingDecision>(IdentityPreferences::UserId(), decision, true), "[AppRaiting]",
                    "Error while sending App Rating Response, error message: {0}",
                    Guard(this, [this, isYes] { FollowUp(isYes); }));
}

void AppRatingPopupScreenView::FollowUp(bool isYes) {
    const bool likesIt = _state == State::Positive;
    if (isYes) {
        TrackingForRatingPrompt("click_link", likesIt ? "ratinglink" : "supportlink");
        likesIt ? OpenRating(*_build) : SupportToolManager::Instance()->OpenSupportPage();
    } else {
        TrackingForRatingPrompt("cancel", likesIt ? "rating_popup" : "support_popup");
    }
    // The back key may have closed the popup meanwhile.
    if (Object().IsActive()) _screens->CloseState();
}

}  // namespace Diza
