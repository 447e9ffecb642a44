#pragma once

#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "ui/kit/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/popups/popupRequests.h"
#include "ui/views/BaseScreenView.h"

namespace engine {
class UIGrid;
}

namespace Diza {

class BattleResultsInfo;
class GameModel;
class IViewPresenter;
struct PickRegimentsPopupRequest;
struct RegimentDisplayOptions;

/// Lets the player pick one regiment from a list, the strongest first. Hiding destroys the popup.
class PickRegimentPopup final : public ScreenViewAggregate, public IPopup {
public:
    static Held<IPopup> Open(const PickRegimentsPopupRequest& request);

    Callback OnHidden;

    /// Offers the player's regiments that fought in this battle.
    void SetupRegimentsForMedals(const BattleResultsInfo& results, RegimentCallback select,
                                 const RegimentDisplayOptions& options);
    /// Ignores ids of unknown regiments.
    void Setup(const std::vector<std::string>& ids, RegimentCallback select, const RegimentDisplayOptions& options);

    void Close() override { Hide(); }
    bool IsShown() const override { return !IsDestroyed() && Object().IsActiveInHierarchy() && IsActive(); }

    Ref<engine::UIGrid> portraitGrid;

    FIELDS_OF(BaseScreenView, portraitGrid)
    ACTIONS(Close)

private:
    void OnHide() override;

    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<GameModel> _gameModel{this};
};

}  // namespace Diza
