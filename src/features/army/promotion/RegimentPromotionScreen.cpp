#include "features/army/promotion/RegimentPromotionScreen.h"
#include "engine/scene/Routine.h"
#include "features/army/stats/statRows.h"
#include "features/army/widgets/portraits/RegimentPortraitWidget.h"
#include "features/army/widgets/stats/RegimentStatWidget.h"
#include "features/shop/pages/PageScreen.h"
#include "net/messages/armyRequests.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/presenters/upgrades/StarPromotionPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void RegimentPromotionScreenView::ShowRewards(const Ptr<IRegimentPresenter>& regiment,
                                              const Ptr<IAbilityPresenter>& ability, const StatPresenters& changes) {
    CreateView<RegimentPortraitWidget>(RegimentPortraitPivot.Get())
        ->Show(regiment, {.DisableCollider = true, .KeepImprovementHidden = true, .HideRecovering = true});
    for (const auto& stat : changes)
        CreateView<RegimentStatWidget>(&_statLines->Object())
            ->SetContent(Localized("army_gain", stat->Value() - stat->PrevValue(), stat->IsPercentage() ? "%" : ""),
                         stat->ShortTitle(), stat->Description(), stat->IconName(), stat->Comparision());
    _statLines->Reposition();

    SetActiveOf(_ability, static_cast<bool>(ability));
    if (!ability) return;
    _abilityIcon->SetSpriteName(ability->Icon());
    _abilityName->SetText(Localized(ability->Name()));
    _abilityDescription->SetText(ability->Description());
}

void RegimentPromotionScreen::OnEntryWithArguments(Ptr<PromotionInformation> info) {
    _info = std::move(info);
    _changes.clear();
    ShowView();
    std::vector<std::string> upgradeIds;
    for (const Ptr<IUpgradePresenter>& upgrade : _info->StarPromotionPresenter->Upgrades())
        upgradeIds.push_back(upgrade->Id());
    _info->Regiment->ListenPromotion(*this);
    _regiments.PromoteRegiment(_info->Regiment->Id(), upgradeIds);
}

void RegimentPromotionScreen::PromotionFinished(const Ptr<IRegimentPresenter>& regiment) {
    if (!_view) return;
    _info->Regiment->UnlistenPromotion(*this);
    Ptr<IAbilityPresenter> ability;
    for (const auto& upgrade : _info->StarPromotionPresenter->Upgrades())
        if (!ability) ability = upgrade->UnlockedAbility();
    _changes = ChangedStats(*_info->RegimentStatsBeforePromotion, *regiment->Stats());
    _view->ShowRewards(regiment, ability, _changes);
}

void RegimentPromotionScreen::OnExit(bool) {
    Dispose();
    if (!_info) return;
    _info->Regiment->UnlistenPromotion(*this);
    for (const auto& stat : _changes)
        for (const auto& [type, line] : _info->UnitInfoStatWidgets)
            if (line && type == stat->Type()) line->ShowFlash();
    _info = nullptr;
}

}  // namespace Diza
