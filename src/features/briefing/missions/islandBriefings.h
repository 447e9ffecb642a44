#pragma once

#include "engine/ui/UIRect.h"
#include "features/briefing/missions/NormalBattleBriefingWidget.h"

namespace Diza {

class GameConfig;
class IRegimentsModel;
class IViewPresenter;
class ScreenServices;
struct PVSEMetaDataBattle;

class IMissionWidgetTooltip {
public:
    virtual ~IMissionWidgetTooltip() = default;

    virtual void MoveTooltip(Vec2 position) = 0;
};

/// A battle of the brigand island that can't be fought now. Shows its title, its skulls and its enemies.
class BattleMissionPreviewWidget final : public NormalBattleBriefingWidget, public IMissionWidgetTooltip {
public:
    void ShowPreview(Ptr<PVSEMetaDataBattle> preview, int index);
    /// `prevIndex` is the number of the battle before this one.
    void ShowUnLockLabel(bool won, int prevIndex);
    void MoveTooltip(Vec2 position) override;
    engine::AnchorUpdate AnchorUpdateStrategy() const override { return _anchorUpdate; }
    void SetAnchorUpdateStrategy(engine::AnchorUpdate update) { _anchorUpdate = update; }

    Ref<engine::SceneObject> BriefingArrow;
    Ref<engine::UILabel> UnlockLabel;
    Color CompletedColor, NotCompletedColor;

    FIELDS_OF(NormalBattleBriefingWidget, BriefingArrow, UnlockLabel, CompletedColor, NotCompletedColor)

private:
    int MissionDifficulty() const override;
    /// Reuses the portraits of earlier previews.
    void ShowEnemies();

    engine::Service<GameConfig> _gameConfig{this};
    engine::Service<IViewPresenter> _presenter{this};
    engine::Service<IRegimentsModel> _regiments{this};
    engine::Service<ScreenServices> _screenServices{this};
    Ptr<PVSEMetaDataBattle> _battlePreview;
    engine::AnchorUpdate _anchorUpdate = engine::AnchorUpdate::OnEnabled;
};

/// The next battle of an assault on the brigand island.
class BattleMissionTooltipWidget final : public NormalBattleBriefingWidget, public IMissionWidgetTooltip {
public:
    /// The index starts at 0.
    void SetBattleIndex(int index) { _battleIndex = index; }
    void MoveTooltip(Vec2 position) override;
    engine::AnchorUpdate AnchorUpdateStrategy() const override { return engine::AnchorUpdate::EachFrame; }

    Ref<engine::SceneObject> BriefingArrow;

    FIELDS_OF(NormalBattleBriefingWidget, BriefingArrow)

private:
    void UpdateTitle() override;

    int _battleIndex = 0;
};

}  // namespace Diza
