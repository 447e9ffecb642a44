#pragma once

#include "foundation/Pair.h"
#include "ui/Callback.h"
#include "ui/Held.h"
#include "ui/popups/IPopup.h"
#include "ui/popups/popupRequests.h"
#include "ui/views/BaseScreenView.h"

namespace engine {
class UIGrid;
}

namespace Diza {

class BattleResultsInfo;
struct PickRegimentsPopupRequest;
struct RegimentDisplayOptions;

/// Lets the player pick one regiment of a list, the strongest first. It ends when it is hidden.
class PickRegimentPopup final : public ScreenViewAggregate, public IPopup {
public:
    static Held<IPopup> Open(const PickRegimentsPopupRequest& request);

    Callback OnHidden;

    /// Among the player's regiments of that battle.
    void SetupRegimentsForMedals(const BattleResultsInfo& results, RegimentCallback select,
                                 const RegimentDisplayOptions& options);
    /// Ids that name no regiment are left out.
    void Setup(const std::vector<std::string>& ids, RegimentCallback select, const RegimentDisplayOptions& options);

    void Close() override { Hide(); }
    bool IsShown() const override { return !IsDestroyed() && Object().IsActiveInHierarchy() && IsActive(); }
    bool CanCloseWithBackButton() const override { return true; }

    Ref<engine::UIGrid> portraitGrid;

    FIELDS_OF(BaseScreenView, portraitGrid)
    ACTIONS(Close)

private:
    void OnHide() override;
};

}  // namespace Diza
