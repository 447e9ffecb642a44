#include "features/alliance/quests/cards/AllianceQuestCardView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/AllianceQuestSettings.h"
#include "assets/settings/CharacterSettings.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/ui/UIAtlas.h"
#include "features/alliance/quests/cards/AllianceQuestCardBonusObjectiveTooltip.h"
#include "features/factions/model/FactionIdExtensions.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "frame/Follow.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/Regiment.h"
#include "ui/localization/questTexts.h"
#include "ui/table/UIScrollTableView.h"
#include "ui/tooltips/AutoFitTooltipManager.h"
#include "ui/tooltips/PlainTextTooltipWidget.h"

namespace Diza {

namespace {

void ShowEarnedBonus(engine::UILabel& label, int amount) {
    label.SetText(amount > 0 ? "+" + std::to_string(amount) : "");
    label.Object().SetActive(amount > 0);
}

}  // namespace

void AllianceQuestCardView::OnStarted() {
    if (auto* table = Object().GetInParents<UIScrollTableView>())
        table->dragStarted.Add(this, &AllianceQuestCardView::HideTooltips);
}

/// Resets the animation, because a flip can't end while the card is hidden.
void AllianceQuestCardView::OnDisabled() {
    ResetUpdateInProgressAnimation();
    HideTooltips();
}

void AllianceQuestCardView::Initialize(AllianceQuestCardViewData viewData) {
    _reuseIdentifier = viewData.ReuseIdentifier;
    const std::string name = "character_masked_" + viewData.Regiment;
    if (name == _illustrationName) return SetData(std::move(viewData));

    const std::function<void(Ref<engine::SceneObject>)> show =
        Guard(this, [this, name, viewData](Ref<engine::SceneObject> illustration) {
            _illustrationName = name;
            _illustration = illustration;
            SetData(viewData);
        });
    const auto reference = _settings->CharacterSettings->GetCharacterIllustration(name);
    if (reference.IsNone()) return show(nullptr);
    UiUtils::ResourcesManager().LoadAsync<engine::SceneObject>(reference, show, [show] { show(nullptr); });
}

void AllianceQuestCardView::SetData(AllianceQuestCardViewData viewData) {
    _viewData = std::move(viewData);
    if (std::exchange(_isUpdating, true)) return _pending.push_back(_viewData);
    const bool flips = !_id.empty() && _id != _viewData.Id && IsActiveAndEnabled();
    if (!flips) return UpdateView();
    _id = _viewData.Id;
    _buttonView->FadeOut();
}

void AllianceQuestCardView::UpdateView() {
    _id = _viewData.Id;
    UpdateBonusObjective();
    FactionIconViewExtensions::SetFactionIcon(*this, Faction(), *_settings->FactionAssetSettings);
    const bool mustWin = _viewData.Condition == AllianceQuestCondition::win;
    _descriptionLabel->SetText(QuestTaskText(mustWin ? _questTypeWinLocalizationKey : _questTypePlayLocalizationKey,
                                             _viewData.Regiment + "_title",
                                             _settings->AllianceQuestSettings->RegimentTextHighlightColor()));
    _rerollFollowed = Follow(this, &AllianceQuestCardView::IsRerollFree, &AllianceQuestCardView::UpdateRerollButtons);
    UpdateProgress();
    _goldRewardLabel->SetText(std::to_string(_viewData.GoldAmount));
    _questPointsLabel->SetText(std::to_string(_viewData.QuestPoints));
    UpdateIllustration();

    _isUpdating = false;
    OnRerollCompleted.Raise(_viewData.SlotId);
    if (_pending.empty()) return;
    AllianceQuestCardViewData next = std::move(_pending.front());
    _pending.pop_front();
    Initialize(std::move(next));
}

void AllianceQuestCardView::ResetUpdateInProgressAnimation() {
    _isUpdating = false;
    _pending.clear();  // It would replace newer data.
    if (_buttonView) _buttonView->SetAlpha(1);
    Transform().SetLocalScale(Vec3::One);
}

void AllianceQuestCardView::UpdateBonusObjective() {
    const AllianceQuestCardBonusObjectiveViewData& bonus = _viewData.BonusObjective;
    _bonusContainer->SetActive(bonus.ShouldShow);
    _bonusDivider->Object().SetActive(bonus.ShouldShow);

    const int gained = bonus.ShouldShow ? 0 : _descriptionTextBonusHeight;
    Vec3 position = _descriptionLabel->Transform().LocalPosition();
    position.y = static_cast<float>(_descriptionTextBaseOffsetY - gained / 2);
    _descriptionLabel->Transform().SetLocalPosition(position);
    _descriptionLabel->SetHeight(_descriptionTextBaseHeight + gained);

    ShowEarnedBonus(*_bonusGoldLabel, bonus.ShouldShow ? bonus.BonusGoldAmount : 0);
    ShowEarnedBonus(*_bonusPointsLabel, bonus.ShouldShow ? bonus.BonusPointAmount : 0);
    if (!bonus.ShouldShow) return;
    _bonusIcon->SetSpriteName(bonus.SpriteName());
    _bonusTextLabel->SetText(bonus.Title());
}

void AllianceQuestCardView::UpdateRerollButtons() {
    const bool isFree = IsRerollFree(), isOpen = !_viewData.IsCompleted;
    _freeRerollButton->Object().SetActive(isOpen && isFree);
    _premiumRerollButton->Object().SetActive(isOpen && !isFree);
    _rerollCostLabel->SetText(std::to_string(_viewData.RerollCost));
    _checkMarkContainer->SetActive(!isOpen);
}

void AllianceQuestCardView::UpdateProgress() {
    _completionLabel->Object().SetActive(_viewData.IsCompleted);
    _progressLabel->Object().SetActive(!_viewData.IsCompleted);
    _progressLabel->SetText(Format("{0} / {1}", {_viewData.Progress, _viewData.Amount}));
    _progressBarContent->SetWidth(
        RoundToInt(_viewData.ProgressPercentage * static_cast<float>(_progressBarContainer->Width())));
    _progressBarContent->Object().SetActive(_viewData.Progress > 0);
}

void AllianceQuestCardView::UpdateIllustration() {
    const engine::UISprite* source = _illustration ? _illustration->Get<engine::UISprite>() : nullptr;
    const auto entry =
        source ? std::ranges::find(_illustrationOffsets, _illustration->Name(), &CharacterIllustrationOffset::Name)
               : _illustrationOffsets.end();
    for (const auto& sprite : {_characterSprite, _characterShadowSprite}) {
        if (source) sprite->SetAtlas(source->Atlas());
        sprite->SetSpriteName(source ? source->SpriteName() : "");
        sprite->Transform().SetLocalPosition(entry == _illustrationOffsets.end() ? Vec3() : entry->Offset);
    }
}

FactionId AllianceQuestCardView::Faction() const {
    if (const auto regiment = _regiments->GetRegiment(_viewData.Regiment))
        for (const std::string& tag : regiment->tags)
            if (Contains(tag, "Faction")) return StringExtension::ToEnum(tag, FactionId::None);
    return FactionId::Faction1;
}

bool AllianceQuestCardView::IsRerollFree() const { return _viewData.LastReroll <= DizaTime::UtcLastMidnight(); }

void AllianceQuestCardView::OnRerollButton() {
    if (_buttonView->IsFaded()) return;  // the second half of a slow double click would pay for another quest
    OnRerollClicked.Raise(_id, _viewData.SlotId, IsRerollFree() ? 0 : _viewData.RerollCost);
}

void AllianceQuestCardView::OnBonusButton() {
    _tooltips->CreateTooltip<AllianceQuestCardBonusObjectiveViewData, AllianceQuestCardBonusObjectiveTooltip>(
        _viewData.BonusObjective, _bonusContainer->Transform());
}

void AllianceQuestCardView::OnFactionButton() {
    _tooltips->CreateTooltip<std::string, PlainTextTooltipWidget>(FactionIdExtensions::GetName(Faction()),
                                                                  _factionButton->Transform());
}

void AllianceQuestCardView::HideTooltips() { _tooltips->HideCurrentTooltip(); }

}  // namespace Diza
