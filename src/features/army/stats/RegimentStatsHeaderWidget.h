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
class IStartNewBattleService;
class IUltraProgressionMediator;
class IUnit;
class ScreenServices;
struct ConsumableViewData;

/// Shows a regiment's name and rank, with its experience bar. At the last rank, the bar shows paragon levels instead.
class RegimentStatsHeaderWidget final : public UIWidget<RegimentStatsHeaderWidget> {
public:
    Ref<engine::UILabel> RegimentTitle, RegimentRank, RegimentXP, BonusInfo;
    Ref<engine::UIProgressBar> LevelProgress;
    Ref<engine::UISprite> ClassIcon;
    Ref<engine::UIButton> MaxLevelInfoButton;

    void ShowRegiment(const Ptr<IRegimentPresenter>& regiment);
    void Show();
    void Close();

    // The steps of ShowRegiment, for screens that fill the header themselves. They take finished texts.
    void SetRegimentTitle(std::string title);
    void SetRankName(int level, const std::string& className);
    void SetClassIcon(std::string spriteName);
    void SetXPProgress(const Ptr<IRegimentPresenter>& regiment);

    /// Explains what the regiment needs to improve further.
    void OnMaxLevelInfoButton();

    FIELDS_OF(DizaUIWidget, RegimentTitle, RegimentRank, RegimentXP, BonusInfo, LevelProgress, ClassIcon,
              MaxLevelInfoButton, _addTeamNamesToFinalBossBattle, _teamMembers)
    ACTIONS(OnMaxLevelInfoButton)

private:
    void ShowXpBar();
    void ShowMaxXpReached();
    void ShowParagonBar(const ConsumableViewData& growth);
    void ShowBar(std::string text, float share, std::string_view hexColor, bool hasInfo);
    /// Shows the personal name that each enemy has in the final boss battle.
    void SetFinalBossBattleName(const Ptr<IRegimentPresenter>& regiment);
    /// Returns an empty name when all names are in use.
    std::string FinalBossNameOf(const IUnit& unit);

    engine::Service<const IStartNewBattleService> _battles{this};
    engine::Service<IUltraProgressionMediator> _paragonViews{this};
    engine::Service<const ScreenServices> _screenServices{this};
    bool _addTeamNamesToFinalBossBattle = false;
    std::vector<std::string> _teamMembers;                   // the names that are not in use yet
    std::map<const void*, std::string> _usedFinalBossNames;  // by unit; the units outlive the battle's screens
    Ptr<IRegimentPresenter> _currentRegiment;
};

}  // namespace Diza
