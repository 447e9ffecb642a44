#include "features/briefing/brigandisland/PickRegimentPopup.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "ui/cards/displayOptions.h"
#include "ui/cards/portraits/RegimentPortraitWidget.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/teardown.h"

namespace Diza {

Held<IPopup> PickRegimentPopup::Open(const PickRegimentsPopupRequest& request) {
    const auto popup =
        UiUtils::ResourcesManager().CreateInstanceFromPath<PickRegimentPopup>(UiUtils::Templates().PICK_REGIMENT_POPUP);
    popup->OnHidden = request.onHidden;
    if (request.result)
        popup->SetupRegimentsForMedals(*request.result, request.onSelected, request.options);
    else
        popup->Setup(request.regimentIds, request.onSelected, request.options);
    return popup;
}

void PickRegimentPopup::SetupRegimentsForMedals(const BattleResultsInfo& results, RegimentCallback select,
                                                const RegimentDisplayOptions& options) {
    const std::string playerId = _gameModel->User().PlayerState()->uuid;
    std::vector<std::string> ids;
    for (const auto& [unit, result] : results.GetUnits())
        if (result->PlayerId == playerId) ids.push_back(result->Id);
    Setup(ids, std::move(select), options);
}

void PickRegimentPopup::Setup(const std::vector<std::string>& ids, RegimentCallback select,
                              const RegimentDisplayOptions& options) {
    std::vector<Ptr<IRegimentPresenter>> regiments;
    for (const std::string& id : ids)
        if (auto regiment = _presenter->GetRegiment(id)) regiments.push_back(std::move(regiment));
    std::ranges::stable_sort(regiments, std::greater{}, [](const auto& regiment) {
        return std::pair(regiment->RegimentScore(), regiment->Level());
    });

    DestroyChildren(portraitGrid->Object());
    for (const auto& regiment : regiments) {
        const auto portrait = UiUtils::ResourcesManager().CreateInstanceFromPath<RegimentPortraitWidget>(
            UiUtils::Templates().BRIGAND_ISLAND_MEDAL_REGIMENT_PORTRAIT, portraitGrid->Object());
        portrait->Object().SetName("Pick_" + regiment->Id());
        portrait->Show(regiment, options);
        portrait->Get<engine::UIButton>()->clicks.Add(this, [this, select, regiment] {
            CallIfSet(select, regiment);
            Close();
        });
    }
    portraitGrid->Reposition();
    Show();
}

void PickRegimentPopup::OnHide() {
    CallIfSet(std::exchange(OnHidden, nullptr));
    Object().Destroy();
}

}  // namespace Diza
