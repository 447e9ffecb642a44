#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "ui/kit/Held.h"
#include "ui/screens/IUIStateHandler.h"

namespace Diza {

class GameModel;
class INetworkPopupSender;
class IUIExecutor;
class MetaData;
class UIStateHandlerFactory;

/// Asks whether the player likes the game, and then offers the store's rating or the support. It is its own state
/// handler.
class AppRatingPopupScreenView final : public engine::Component,
                                       public IUIStateBaseHandler,
                                       public IUIStateHandler<Ptr<ParsedAppRatingDecision>>,
                                       public IUIStateHandler<Ptr<ParsedAppRatingDecision>, Callback> {
public:
    /// The server knows the steps by these names.
    enum class State { Openning, Positive, Negative };

    Ref<engine::UILabel> titleLabel, contentLabel, yesButtonLabel, noButtonLabel;
    Ref<engine::UIButton> yesButton, noButton;

    static Held<IUIStateBaseHandler> CreateHandler(UIStateHandlerFactory& factory);
    void Init();
    void Show();
    void OnYesButton() { Answer(true); }
    void OnNoButton() { Answer(false); }

    void OnEntryWithArguments(Ptr<ParsedAppRatingDecision> ratingDecision) override;
    void OnEntryWithArguments(Ptr<ParsedAppRatingDecision> ratingDecision, Callback onExitCallback) override;
    engine::Routine OnPreEntry() override;
    engine::Routine OnPreExit() override;
    void OnEntry() override { Object().SetActive(true); }
    void OnPostEntry() override {}
    void OnExit(bool isReentry) override;
    bool CloseRequest() override { return true; }
    void Dispose() override { Object().Destroy(); }

    FIELDS(titleLabel, contentLabel, yesButtonLabel, noButtonLabel, yesButton, noButton)

private:
    void SetButtonsClickable(bool clickable);
    void Answer(bool isYes);
    void FollowUp(bool isYes);

    engine::Service<MetaData> _build{this};
    engine::Service<GameModel> _gameModel{this};
    engine::Service<IUIExecutor> _screens{this};
    engine::Service<INetworkPopupSender> _sender{this};
    State _state = State::Openning;
    Callback _onExitCallback;
};
ENUM_NAMES(AppRatingPopupScreenView::State, Openning, Positive, Negative)

}  // namespace Diza
