#include "features/news/AnnouncementsPopupScreenView.h"
#include "foundation/logging/DebugLog.h"
#include "meta/presenters/CostPresenter.h"
#include "model/state/ParsedUserSession.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/playerRequests.h"
#include "net/support/webPages.h"
#include "ui/popups/popupCalls.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/utils/SceneScriptExtensions.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void AnnouncementsPopupScreenView::Show(Ptr<ParsedAnnouncement> announcement) {
    _announcement = announcement;
    TitleLabel->SetText(announcement->title);
    ClaimButtonLabel->SetText(announcement->buttonText);

    SetActiveOf(TextboxSmallWithReward, HasRewards());
    SetActiveOf(TextboxLargeNoReward, !HasRewards());
    (HasRewards() ? WithRewardContentLabel : NoRewardContentLabel)->SetText(announcement->text);
    if (const auto text = HasRewards() ? WithRewardScrollView : NoRewardScrollView)
        SceneScriptExtensions::InvokeAtEndOfFrame(*this, [text] { text->ResetPosition(); });  // once it has its size
    ShowFirstReward();

    if (_linkButton) _linkButton->SetClickable(true);
    SetTextOf(LinkLabel, announcement->linkText);
    SetActiveOf(LinkButtonGO, !announcement->link.empty() && !announcement->linkText.empty());

    // The tap that closed the previous popup must not accept this one.
    const auto attach = [this] {
        ClaimButton->clicks.Replace(this, HasRewards() ? &AnnouncementsPopupScreenView::OnClaimRewards
                                                       : &AnnouncementsPopupScreenView::OnOkay);
    };
    SceneScriptExtensions::InvokeAfterFrames(*this, attach, 1);
}

bool AnnouncementsPopupScreenView::HasRewards() const { return !_announcement->reward.empty(); }

void AnnouncementsPopupScreenView::ShowFirstReward() {
    SetActiveOf(ResourceIcon, HasRewards());
    if (!HasRewards()) return SetTextOf(ResourceAmount, {});
    const ParsedAnnouncementReward& reward = *_announcement->reward.front();
    SetTextOf(ResourceAmount, std::to_string(reward.amount));
    SetSpriteOf(ResourceIcon, CostPresenter(reward.id, reward.amount).IconName());
}

void AnnouncementsPopupScreenView::OnLinkButtonClick() {
    Accept([link = _announcement->link] { OpenWebPage(link); });
}

void AnnouncementsPopupScreenView::Accept(Callback then) {
    if (std::exchange(_isAccepted, true)) return;
    ClaimButton->SetClickable(false);
    if (_linkButton) _linkButton->SetClickable(false);

    const Callback onPartDone = Guard(this, [this, then, open = std::make_shared<int>(HasRewards() ? 2 : 1)] {
        if (--*open > 0) return;
        _screens->CloseState();
        CallIfSet(then);
    });
    DebugLog::AddBreadcrumb("[Announcement] Player claim announcement with id:" + _announcement->id);
    SendPopupAnswer(
        *_sender, *_gameModel, Make<Network::AcceptAnnouncement>(IdentityPreferences::UserId(), _announcement->id),
        "[AnnouncementClaim]", "Error while sending AnnouncementClaim Response, error message: {0}", onPartDone);
    if (HasRewards()) ParticleFlyer->PlayAnimation(_announcement->reward.front()->id, onPartDone);
}

}  // namespace Diza
