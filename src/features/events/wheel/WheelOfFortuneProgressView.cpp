/*
 * Draws the map, moves the ship over it and shows the rewards ahead. A new data context puts the
 * ship in place at once, while a voyage runs as the routine AnimateShip, which sails one
 * connection after another. A second routine draws the trail behind the ship and is held in
 * _shipTrail so that it can be stopped. At the end of the map _continueProgress holds back the
 * rest of the voyage until ContinueProgress is called.
 */
#include "features/events/wheel/WheelOfFortuneProgressView.h"
#include "engine/Player.h"
#include "frame/naming/MetaGameConstants.h"
#include "visuals/lines/LineRendererPathMover.h"

namespace Diza {

void WheelOfFortuneProgressView::OnDataContextUpdate(const Ptr<WheelProgressDataContext>& context) {
    SetShipPosition(context->Step);
    context->CurrentProgressCurrency.Bind(this, &WheelOfFortuneProgressView::OnCurrencyChanged, true);
    context->Level.Bind(this, &WheelOfFortuneProgressView::OnLevelChanged, true);
    ShowUpcomingRewards(*context);
    _progressCostLabel->SetText(std::to_string(context->ProgressCost));
}

void WheelOfFortuneProgressView::OnCurrencyChanged(const int& amount, const int& oldAmount) {
    // Only starts the count; OnFrame has to advance it.
    _currencyCounter.Count(*_totalProgressCurrencyLabel, _valueCurve, _scaleCurve,
                           NamingConventions::MetaGameConstants::DAZERUD_PROGRESS_CURRENCY, amount, oldAmount);
}

void WheelOfFortuneProgressView::OnLevelChanged(const int& level, const int&) {
    // Levels count from 0, so level 0 is shown as map 1.
    _mapNumberLabel->SetText(std::to_string(level + 1));
}

void WheelOfFortuneProgressView::OnFrame() { _currencyCounter.Update(engine::Player::Clock().DeltaTime()); }

void WheelOfFortuneProgressView::ShowUpcomingRewards(const WheelProgressDataContext& context) {
    // Index 0 is the current reward and index i goes to _nextRewards[i - 1], hence the <=. With
    // three next views, i runs from 0 to 3.
    for (size_t i = 0; i <= _nextRewards.size(); ++i) {
        WheelRewardView& view = i == 0 ? *_currentReward : *_nextRewards[i - 1];
        const bool isKnown = i < context.Rewards.size() && !context.Rewards[i].empty();
        view.Object().SetActive(isKnown);
        if (!isKnown) continue;
        // A step can hold several rewards, but its view shows just the first.
        const Ptr<WheelRewardViewData>& reward = context.Rewards[i].front();
        reward->TooltipManager = context.TooltipManager;
        view.SetDataContext(reward);
    }
}

// Voyages

engine::Routine WheelOfFortuneProgressView::AnimateShip(int startIndex, int endIndex, int totalSteps) {
    // A voyage that ended at the reward leaves this false, and the next one would then wait
    // forever.
    _continueProgress = true;
    for (int place = startIndex; place < endIndex; ++place) {
        // Places go on counting past the end of the map: with 5 steps, place 7 is step 2.
        const int step = place - Divide(place, totalSteps) * totalSteps;
        while (!_continueProgress) co_yield engine::NextFrame{};
        // The trail routine never ends by itself, so the one of the previous connection is stopped
        // before the next starts.
        StopTrail();
        SetNodeIcon(true, step, true);
        if (const Ref<engine::LineRenderer> connection = GetConnectionFromIndex(step)) {
            _shipTrail = AnimateShipTrail(connection, _travelTime);
            StartRoutine(_shipTrail);
            co_yield LineRendererPathMover::MoveOverPath(_shipObject, connection->Points(), _travelTime, {}, {});
        } else {
            co_yield engine::NextFrame{};
        }

        if (step + 1 < totalSteps) {
            SetPathMaterial(completePathIndex, step);
        } else {
            SailRewardAchieved();
            // Passing the end uses up a place. With 5 steps, a voyage from 3 to 6 sails
            // connections 3 and 4 and is then over, so it finishes without waiting for
            // ContinueProgress.
            ++place;
        }
    }
    StopTrail();
    OnSailFinished.Raise();
}

void WheelOfFortuneProgressView::SailRewardAchieved() {
    // Cleared before the event, so that a listener may call ContinueProgress right away without
    // its true being overwritten.
    _continueProgress = false;
    OnRewardAchieved.Raise();
    SetShipPosition(0);
}

void WheelOfFortuneProgressView::ContinueProgress() {
    // Puts the ship back at the start, whatever position was set during the wait.
    SetShipPosition(0);
    _continueProgress = true;
}

engine::Routine WheelOfFortuneProgressView::AnimateShipTrail(Ref<engine::LineRenderer> connection, float duration) {
    engine::LineRenderer& trail = *_pathAnimatedTrailLineRenderer;
    trail.SetSortingOrder(connection->SortingOrder() + 1);
    trail.SetSharedMaterial(_pathMaterials.at(completePathIndex));
    trail.SetPoints({connection->Points().at(0)});
    for (;;) {
        // Adds about 20 points per connection: at a duration of 1 second, one every 0.05 seconds.
        // The loop runs until StopTrail stops it.
        co_yield engine::Seconds{duration / 20};
        trail.Add(_shipObject->Transform().LocalPosition());
    }
}

void WheelOfFortuneProgressView::StopTrail() {
    if (const auto trail = std::exchange(_shipTrail, nullptr)) StopRoutine(trail);
    _pathAnimatedTrailLineRenderer->Clear();
}

// Connections and icons

void WheelOfFortuneProgressView::SetShipPosition(int index) {
    StopTrail();
    ResetPositons();
    // At index 3, connections and icons 0 to 2 are marked as passed, and the ship goes to the
    // first point of connection 3. Without such a connection it stays where it is.
    for (int i = 0; i < index; ++i) {
        SetPathMaterial(completePathIndex, i);
        SetNodeIcon(true, i, false);
    }
    if (const engine::LineRenderer* connection = GetConnectionFromIndex(index))
        _shipObject->Transform().SetLocalPosition(connection->Points().at(0));
}

void WheelOfFortuneProgressView::ResetPositons() {
    // The number of icons also bounds the connections that are reset, so this relies on an icon
    // for each connection.
    for (int i = 0; i < std::ssize(_pathIconsRoot->Children()); ++i) {
        SetPathMaterial(incompletePathIndex, i);
        SetNodeIcon(false, i, false);
    }
}

void WheelOfFortuneProgressView::SetPathMaterial(int matIndex, int pathIndex) {
    if (engine::LineRenderer* connection = GetConnectionFromIndex(pathIndex))
        connection->SetSharedMaterial(At(_pathMaterials, matIndex));
}

void WheelOfFortuneProgressView::SetNodeIcon(bool activated, int index, bool animated) {
    const auto& icons = _pathIconsRoot->Children();
    auto* animator = index >= 0 && index < std::ssize(icons) ? icons[index]->Get<engine::Animator>() : nullptr;
    const engine::NameKey trigger = activated ? "Passed" : "Open";
    if (!animator || animator->IsTriggerSet(trigger)) return;
    // SetShipPosition first opens all icons and then passes some in the same call. Resetting both
    // triggers drops the one still pending, so that the last request wins.
    animator->ResetTrigger("Passed");
    animator->ResetTrigger("Open");
    animator->SetTrigger(trigger);
    if (!animated) animator->Play(activated ? "HideSkull" : "Idle_skull", engine::Animator::AllLayers, 1);
}

engine::LineRenderer* WheelOfFortuneProgressView::GetConnectionFromIndex(int index) {
    // The child order found here defines the connection indices. Once filled, the list is not
    // collected again, so connections added later are not seen.
    if (_connections.empty())
        for (auto* connection : _pathConnectionsRoot->GetAllInChildren<MapProgressConnection>(engine::Search::All))
            _connections.emplace_back(connection->Object().GetInChildren<engine::LineRenderer>(engine::Search::All));
    return index >= 0 && index < std::ssize(_connections) ? _connections[index].Get() : nullptr;
}

}  // namespace Diza
