#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UIProgressBar.h"
#include "engine/ui/UISprite.h"
#include "ui/presenters/regiments/LevelProgress.h"
#include "ui/widgets/DizaUIWidget.h"
#include "ui/widgets/UIWidget.h"

namespace Diza {

class IRegimentPresenter;
class IUnit;
struct ConsumableViewData;

/// A regiment's name and rank, with its experience bar, which turns into the paragon bar at the last rank.
class RegimentStatsHeaderWidget final : public UIWidget<RegimentStatsHeaderWidget> {
public:
    Ref<engine::UILabel> RegimentTitle, RegimentRank, RegimentXP, BonusInfo;
    Ref<engine::UIProgressBar> LevelProgress;
    Ref<engine::UISprite> ClassIcon;
    Ref<engine::UIButton> MaxLevelInfoButton;

    void ShowRegiment(const Ptr<IRegimentPresenter>& regiment);
    void Show();
    void Close();

    // The steps of ShowRegiment, for screens that fill the header themselves. Texts are finished ones.
    void SetRegimentTitle(std::string title);
    void SetRankName(int level, const std::string& className);
    void SetClassIcon(std::string spriteName);
    void SetXPProgress(const Ptr<IRegimentPresenter>& regiment);

    /// Says what the regiment lacks to grow.
    void OnMaxLevelInfoButton();

    FIELDS_OF(DizaUIWidget, RegimentTitle, RegimentRank, RegimentXP, BonusInfo, LevelProgress, ClassIcon,
              MaxLevelInfoButton, _addTeamNamesToFinalBossBattle, _teamMembers)
    ACTIONS(OnMaxLevelInfoButton)

private:
    void ShowXpBar();
    void ShowMaxXpReached();
    void ShowParagonBar(const ConsumableViewData& growth);
    void ShowBar(std::string text, float share, std::string_view hexColor, bool hasInfo);
    /// The enemies of the last battle carry names of their own.
    void SetFinalBossBattleName(const Ptr<IRegimentPresenter>& regiment);
    /// Empty when the names have run out.
    std::string FinalBossNameOf(const IUnit& unit);

    bool _addTeamNamesToFinalBossBattle = false;
    std::vector<std::string> _teamMembers;                   // those not given yet
    std::map<const void*, std::string> _usedFinalBossNames;  // by unit, which outlives the battle's screens
    Ptr<IRegimentPresenter> _currentRegiment;
};

}  // namespace Diza
