#pragma once

#include "engine/ui/UIWidget.h"
#include "foundation/Pair.h"
#include "ui/table/IUITableViewCell.h"
#include "ui/widgets/DizaUIWidget.h"

namespace engine {
class UIButton;
}

namespace Diza {

class BattleMissionPreviewWidget;
class IPVSELevelPresenter;
class MissionService;
class NormalBattleBriefingWidget;
class UIScrollTableView;
struct PVSEMetaDataBattle;

/// The preview of one battle in the list of a level.
class BrigandIslandPreviewCell final : public DizaUIWidget, public IUITableViewCell {
public:
    static constexpr const char* ClassReuseIdentifier = "BrigandIslandPreviewCell";
    static constexpr const char* BossClassReuseIdentifier = "BrigandIslandBossPreviewCell";

    void Show(Ptr<PVSEMetaDataBattle> battle, int index);

    std::string ReuseIdentifier() const override {
        return IsBossCell ? BossClassReuseIdentifier : ClassReuseIdentifier;
    }
    engine::UIWidget* Widget() const override { return Get<engine::UIWidget>(); }

    bool IsBossCell = false;
    Ref<BattleMissionPreviewWidget> MissionWidget;

    FIELDS_OF(DizaUIWidget, IsBossCell, MissionWidget)

private:
    engine::Service<MissionService> _missions{this};
};

/// Creates the cells for the list of a level's battles. The last cell is for the boss.
class BrigandIslandPreviewCellDataSource final : public AUITableViewCellSource {
public:
    void Init(Ptr<IPVSELevelPresenter> level) { _level = std::move(level); }

    int GetNumCells() override;
    float GetHeightForCellAtIndex(int index) override;
    IUITableViewCell* GetCellAtIndex(UIScrollTableView& scrollView, int index) override;

    Ref<BrigandIslandPreviewCell> CellTemplate;

    FIELDS_OF(AUITableViewCellSource, CellTemplate)

private:
    Ptr<IPVSELevelPresenter> _level;
};

/// The battles of a level in a row.
class BrigandIslandPreviewWidget final : public engine::Component {
public:
    void Init(Ptr<IPVSELevelPresenter> level);

    Ref<BrigandIslandPreviewCellDataSource> CellDataSource;
    Ref<UIScrollTableView> ScrollView;

    FIELDS(CellDataSource, ScrollView)
};

/// The button of one battle of a running assault.
class BrigandIslandAssaultButtonStateWidget final : public engine::Component {
public:
    Ref<NormalBattleBriefingWidget> CurrentWidget;

    void SetupWidget(bool isLock, bool isCompleted);
    /// Also shows or hides the battle's briefing.
    void Select(bool selected);
    Vec2 Position() const { return {Transform().Position().x, Transform().Position().y}; }

    Ref<engine::SceneObject> NotCompleted, Completed, Lock, Selected;
    Ref<engine::UIButton> Button;

    FIELDS(NotCompleted, Completed, Lock, Selected, Button)
};

}  // namespace Diza
