#pragma once
#include "engine/ui/UIGrid.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/popups/standard/PopupWidget.h"

namespace Diza {

class GameModel;
class ISocialIntegrationService;
struct PlayerProfileRegiment;
struct PublicPlayerProfile;
struct SwitchToExistingUserPopupRequest;

class SwitchToExistingUserPopupWidget final : public PopupWidget {
public:
    Ref<engine::UIGrid> PortraitTable;
    Ref<engine::UILabel> IdLabel;

    FIELDS_OF(PopupWidget, PortraitTable, IdLabel)

private:
    bool EndsWithScreen() const override { return false; }
};

/// Asks whether to switch to the game account that is linked to the platform's account. Shows the best regiments of
/// that account.
class SwitchToExistingUserPopup final : public Object, public IPopup {
public:
    using Regiments = std::vector<Ptr<PlayerProfileRegiment>>;

    static Held<IPopup> Open(const SwitchToExistingUserPopupRequest& request, engine::Container& container);

    SwitchToExistingUserPopup(Callback onConfirmCallback, Callback onCancelCallback,
                              Ptr<PublicPlayerProfile> publicPlayerProfile, std::string socialId,
                              ISocialIntegrationService& platform, const GameModel& gameModel)
        : _onConfirmCallback(std::move(onConfirmCallback)),
          _onCancelCallback(std::move(onCancelCallback)),
          _publicPlayerProfile(std::move(publicPlayerProfile)),
          _socialId(std::move(socialId)),
          _platform(platform),
          _gameModel(gameModel) {}

    void Created() override { InitPopup(); }

    /// Prefers the highest levels, and then the most stars.
    static Regiments filterTop(Regiments regiments, size_t num);

    void HandleOnConfirmClicked();
    void HandleOnCancelClicked();

    /// Keeps the present account.
    void Close() override { HandleOnCancelClicked(); }
    bool EndsWithScreen() const override { return false; }
    bool IsShown() const override { return bool(_popup); }
    /// Returns false, because the player must make a choice.
    bool CanCloseWithBackButton() const override { return false; }

private:
    void InitPopup();
    void Dispose();
    void LoadPortraits(const Regiments& regiments);

    Callback _onConfirmCallback;
    Callback _onCancelCallback;
    Ptr<PublicPlayerProfile> _publicPlayerProfile;
    std::string _socialId;
    ISocialIntegrationService& _platform;
    const GameModel& _gameModel;
    Ref<SwitchToExistingUserPopupWidget> _popup;
};

}  // namespace Diza
