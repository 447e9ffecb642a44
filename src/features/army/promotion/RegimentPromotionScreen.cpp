#include "features/army/promotion/RegimentPromotionScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "frame/Callback.h"
#include "model/regiments/RegimentsController.h"
#include "ui/cards/RegimentIllustration.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/presenters/stats/StatsPresenter.h"
#include "ui/presenters/upgrades/IStarPromotionPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"

namespace Diza {

namespace {

/// Returns the rows of `after` that differ from `before`, except for the stars.
StatPresenters ChangedStats(const IStatsPresenter& before, const IStatsPresenter& after) {
    const auto compared = Make<ComparedStatsPresenter>(before, after);
    StatPresenters rows = compared->Stats().Values();
    std::erase_if(rows, [](const auto& row) {
        return row->Comparision() == ComparisionType::Neutral || row->Type() == StatType::StarLevel;
    });
    return rows;
}

}  // namespace

void RegimentPromotionScreen::OnEntryWithArguments(Ptr<PromotionInformation> info) {
    _info = std::move(info);
    const auto view = UiUtils::ResourcesManager().CreateInstanceFromPath<RegimentPromotionScreenView>(
        UiUtils::Templates().REGIMENT_PROMOTION_REWARDS_SCREEN);
    std::erase(_views, nullptr);
    _views.push_back(view);
    view->OnCloseButtonClicked = Guard(this, [this] { _executor.CloseState(); });
    view->Object().SetActive(false);  // until the server has confirmed that there is something to celebrate
    SetActiveOf(view->RegimentBackground, false);
    RegimentIllustration::Show(view->RegimentBackground, *_info->Regiment, "[RegimentPromotionScreen]",
                               "Could not load asset with id {0}. Trying to load fallback");

    std::vector<std::string> upgradeIds;
    for (const Ptr<IUpgradePresenter>& upgrade : _info->StarPromotionPresenter->Upgrades())
        upgradeIds.push_back(upgrade->Id());
    _info->Regiment->ListenPromotion(*this);
    _regimentsController.PromoteRegiment(_info->Regiment->Id(), upgradeIds);
}

void RegimentPromotionScreen::PromotionFinished(const Ptr<IRegimentPresenter>& regiment) {
    if (!_info || !_views.back()) return;
    _info->Regiment->UnlistenPromotion(*this);
    if (regiment->StarLevel() < _info->StarPromotionPresenter->StarLevel()) {
        _info->OnFinished = {};  // Another device has used up the shards, so there is nothing to celebrate.
        return _executor.CloseState();
    }
    const UpgradePresenters upgrades = _info->StarPromotionPresenter->Upgrades();
    const auto teaching = std::ranges::find_if(
        upgrades, [](const auto& upgrade) { return static_cast<bool>(upgrade->UnlockedAbility()); });

    RegimentPromotionScreenView& view = *_views.back();
    view.Object().SetActive(true);
    view.ShowAbilityReward(teaching == upgrades.end() ? nullptr : *teaching);
    view.ShowStats(ChangedStats(*_info->RegimentStatsBeforePromotion, *regiment->Stats()));
    view.ShowPortrait(regiment);  // must come last, because the star's target depends on the finished layout
}

void RegimentPromotionScreen::OnExit(bool) {
    const Ptr<PromotionInformation> info = std::exchange(_info, nullptr);
    if (!info) return;
    info->Regiment->UnlistenPromotion(*this);
    if (const auto view = _views.back()) view->Leave(info->UnitInfoStatWidgets);
    CallIfSet(info->OnFinished);
}

void RegimentPromotionScreen::Dispose() {
    if (const auto info = std::exchange(_info, nullptr)) info->Regiment->UnlistenPromotion(*this);
    DisposeAll(_views);
}

}  // namespace Diza
