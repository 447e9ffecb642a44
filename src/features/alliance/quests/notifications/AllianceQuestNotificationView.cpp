#include "features/alliance/quests/notifications/AllianceQuestNotificationView.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/AllianceQuestSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/Player.h"
#include "engine/ui/UIAtlas.h"
#include "ui/localization/questTexts.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"

namespace Diza {

AllianceQuestNotificationViewData::AllianceQuestNotificationViewData(
    const ParsedAllianceQuestStaticData& definition, const ParsedAllianceQuestDynamicData& quest,
    const AllianceQuestCardBonusObjectiveViewData& bonus, const IRegimentPresenter& regiment)
    : RegimentID(quest.regiment),
      ProgressCurrent(quest.progress),
      ProgressTotal(definition.amount),
      Condition(definition.condition),
      RegimentNameLocaKey(regiment.Name()),
      PortraitAtlasPath(regiment.PortraitAtlasPath()),
      PortraitIcon(regiment.PortraitIcon()),
      BonusObjective(bonus) {}

void AllianceQuestNotificationView::Initialize(AllianceQuestNotificationViewData data) {
    const AllianceQuestSettings& settings = *_settings->AllianceQuestSettings;
    const bool mustWin = data.Condition == AllianceQuestCondition::win;
    _headerLabel->SetText(
        QuestTaskText(mustWin ? "alliance_quest_text_win_with_regiment" : "alliance_quest_text_play_with_regiment",
                      data.RegimentNameLocaKey, settings.RegimentTextHighlightColor()));
    _progressLabel->SetText(Format("{0} / {1}", {data.ProgressCurrent, data.ProgressTotal}));
    const auto showPortrait = [this, icon = data.PortraitIcon](Ref<engine::UIAtlas> atlas) {
        _characterSprite->SetAtlas(atlas);
        _characterSprite->SetSpriteName(icon);
    };
    UiUtils::ResourcesManager().LoadAsync<engine::UIAtlas>(data.PortraitAtlasPath, Guard(this, showPortrait));

    const float share = Clamp01(static_cast<float>(data.ProgressCurrent) / static_cast<float>(data.ProgressTotal));
    StartRoutine(
        FillProgressBar(share, settings.NotificationVfxDuration(), data.ProgressCurrent == data.ProgressTotal));
    CallAfter(settings.NotificationDuration(), [this] { PerformDismiss(); });
    ShowBonus(data.BonusObjective);
}

void AllianceQuestNotificationView::ShowBonus(const AllianceQuestCardBonusObjectiveViewData& bonus) {
    const bool isEarned = bonus.ShouldShow && (bonus.BonusGoldAmount > 0 || bonus.BonusPointAmount > 0);
    _bonusContainer->SetActive(isEarned);
    if (!isEarned) return;
    _bonusGoldLabel->SetText("+" + std::to_string(bonus.BonusGoldAmount));
    _bonusPointLabel->SetText("+" + std::to_string(bonus.BonusPointAmount));
    _bonusSprite->SetSpriteName(bonus.SpriteName());
    _bonusTitleLabel->SetText(bonus.Title());
}

engine::Routine AllianceQuestNotificationView::FillProgressBar(float target, float duration, bool isFinished) {
    for (float elapsed = 0; elapsed < duration; elapsed += static_cast<float>(engine::Player::Clock().DeltaTime())) {
        _progressBar->SetValue(target * elapsed / duration);
        co_yield engine::NextFrame{};
    }
    _progressBar->SetValue(target);
    if (isFinished) _questFinishedEffect->SetActive(true);
}

void AllianceQuestNotificationView::PerformDismiss() {
    if (std::exchange(_isDismissed, true)) return;
    _animator->SetTrigger("Disable");
    CallAfter(_exitDuration + 0.5, [this] {
        CallIfSet(OnDismiss);
        Object().Destroy();
    });
}

}  // namespace Diza
