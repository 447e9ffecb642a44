#include "features/alliance/quests/progress/AllianceQuestProgressBarAnimator.h"
#include "engine/Player.h"
#include "frame/features/FeatureType.h"
#include "frame/features/IFeatureController.h"

namespace Diza {

void AllianceQuestProgressBarAnimator::Initialize(AllianceQuestProgressBarViewData barData) {
    _barData = std::move(barData);
    _lastTier = GetTierForPoints(_barData.LastPoints);
    if (_isRunning) CountTo(_barData.CurrentPoints);
    UpdateValues(_isRunning ? RoundToInt(_displayed) : _barData.LastPoints, _barData.CurrentBonusGold);
}

int AllianceQuestProgressBarAnimator::GetTierForPoints(int points) const {
    const auto reached = std::ranges::upper_bound(_barData.Points, points) - _barData.Points.begin();
    return std::max(static_cast<int>(reached) - 1, 0);
}

void AllianceQuestProgressBarAnimator::AnimateTo(int points, Callback finishCallback) {
    if (std::exchange(_isRunning, true)) return;
    _displayed = static_cast<float>(_barData.LastPoints);
    CountTo(points);
    _onFinish = std::move(finishCallback);
}

void AllianceQuestProgressBarAnimator::CountTo(int points) {
    _target = static_cast<float>(points);
    _deltaPoints = std::max(FloorToInt((_target - _displayed) / _animationDuration), 1);
}

void AllianceQuestProgressBarAnimator::OnFrame() {
    if (!_isRunning) return;
    if (_displayed < _target) {
        const auto step = static_cast<float>(engine::Player::Clock().DeltaTime() * _deltaPoints);
        _displayed = std::min(_target, _displayed + step);
        return UpdateValues(RoundToInt(_displayed), _barData.CurrentBonusGold);
    }
    _isRunning = false;
    UpdateValues(_barData.CurrentPoints, _barData.CurrentBonusGold);
    CallIfSet(std::exchange(_onFinish, nullptr));
}

void AllianceQuestProgressBarAnimator::UpdateValues(int points, int gold) {
    const int most = _barData.MaxPointsInSeason;
    _pointsLabel->SetText(Format("{0} / {1}", {points, most}));

    const int tier = GetTierForPoints(points);
    if (std::exchange(_lastTier, tier) != tier) OnTierChange.Raise(tier);
    for (const auto& sprite : {_fillSprite, _leftBorder, _rightBorder}) sprite->SetColor(At(_barData.Colors, tier));

    _leftBorder->Object().SetActive(points > 0);
    _rightBorder->Object().SetActive(points == most);
    _progressBar->SetValue(static_cast<float>(points) / static_cast<float>(most));

    const bool paysGold = points >= most && _features->IsFeatureUnlocked(FeatureType::AllianceQuestPlus);
    _bonusGoldContainer->SetActive(paysGold && gold > 0);
    _bonusGoldLabel->SetText("+" + std::to_string(gold));
}

}  // namespace Diza
