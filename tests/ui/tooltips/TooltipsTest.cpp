#include "frame/features/FeatureType.h"
#include "meta/presenters/IUserResourcePresenter.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/itemRecords.h"
#include "model/items/ConsumableType.h"
#include "support/game/FramedGame.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/items/IConsumablePresenter.h"
#include "ui/presenters/items/IItemPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/stats/IAbilityPresenter.h"
#include "ui/presenters/stats/RarityPresenter.h"
#include "ui/presenters/upgrades/IRegimentUpgradeSetPresenter.h"
#include "ui/presenters/upgrades/IUpgradePresenter.h"
#include "ui/tooltips/TooltipPool.h"
#include "ui/tooltips/contents/enemyTooltipPresenters.h"
#include "ui/tooltips/managers/BaseTooltipManager.h"
#include "ui/widgets/navigation/LevelWidget.h"

namespace Diza {

namespace {

class Tooltips : public FramedGame {};

TEST_F(Tooltips, EveryKindCanBeReadAboveAndBelowItsPlace) {
    IViewPresenter& view = game.Get<IViewPresenter>();
    const Ptr<IRegimentPresenter> guards = view.GetRegiment("GUA_1");
    const auto item = view.GetRewardItem(game.Get<GameModel>().Config().ConfigFile()->items.at(0)->id);
    const RarityPresenters rarities = RarityPresenter::Of({"Common", "Rare"});
    const auto pool = Make<TooltipPool>();
    const Vec3 place;
    const std::string category = "lootwagon";

    for (const Ptr<ITooltipManager>& manager :
         {Ptr<ITooltipManager>(Make<BaseTooltipManager>(pool)), Ptr<ITooltipManager>(Make<DownTooltipManager>(pool))}) {
        const auto shows = [&](const std::string& text, const auto&... what) {
            manager->CreateTooltipIfNecessary(what...);
            game.Play("step 0.1\n wait \"" + text + "\"\n check");
        };
        shows("three stars", place);
        shows("Vazurez Guard", guards, place);
        shows("Vazurez Guard", Make<BattleBriefingRegimentPresenter>(guards, "Challenge_Orc"), place);
        shows("Orc Warband", Make<BattleBriefingFactionPresenter>("Challenge_Orc"), place);
        shows("Barracks", Make<FeaturePresenter>(FeatureType::Barracks), place);
        shows("all of its stars", RegimentShardTooltipInfo::NoNextLevel, place);
        shows("Retribution", view.GetAbility("Retribution"), place);
        shows("Pays for training", Ptr<IResourcePresenter>(view.GetPlayerResource("gold")), place, category);
        shows(item->LocalizedName(), item, place, category);
        shows("Loot wagon", guards->UpgradeSets().at(0)->Upgrades().at(0)->Upgrade(), place, category);
        shows("Loot wagon", view.CreateConsumable("PotionS", 2, ConsumableType::Potion), place, category);
        shows("from Common to Rare", Make<BattleBriefingItemOrUpgradePreviewPresenter>(rarities, rarities), place,
              category);
        shows("Heroic", std::string("Heroic deeds"), place, category);
        shows("never ranks above you", std::string("vgmain_title"),
              std::string("consumable_button_potions_missing_tooltip"), place);
    }
}

}  // namespace

}  // namespace Diza
