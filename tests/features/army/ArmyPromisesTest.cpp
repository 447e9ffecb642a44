#include "features/forge/smithy/ForgeMediator.h"
#include "model/items/EquipmentItemFactory.h"
#include "support/game/KeptPromises.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {
namespace {

/// What the screens of the army and the smith announce.
class ArmyPromises : public KeptPromises {
protected:
    /// Raises the regiment's paragon level as its popup offers.
    void SpendDust(const std::string& id) {
        for (int level = 0; level < 2; ++level) {
            SCOPED_TRACE(id + " takes dust");
            game.Play("tap ActiveButtonDust\n wait ApplyDust");
            const std::string popup = "DustConsumablePopup";
            const int reached = Number(popup + "/_level"), bonus = Number(popup + "/_bonus");
            const int dust = Regiment(id)["dust"], price = Number("ApplyDust/CostLabel");
            if (Buy("ApplyDust", {}) == Payment::Refused) return;
            EXPECT_EQ(Regiment(id)["dust"], dust + price);
            EXPECT_EQ(dust + price, gameserver::Find(configuration, "ultra_progression.levelCurve")->at(reached).at(1));
            EXPECT_EQ(Number(popup + "/_level"), reached + 1);
            EXPECT_EQ(Number(popup + "/_bonus") * reached, bonus * (reached + 1)) << "each level adds the same";
            game.Play("key back\n gone DustConsumablePopup\n step 0.5");
            EXPECT_EQ(Number("_paragonLabel"), reached + 1);
        }
    }
};

TEST_P(ArmyPromises, OfTheSmith) {
    const auto stats = [](const char* column) {
        std::map<std::string, int> shown;
        for (const auto* row : engine::SeenScreen::Named("_statList/ForgeStatRow")) {
            const auto text = [&](const char* name) { return row->Child(name)->Get<engine::UILabel>()->Text(); };
            shown[text("_name")] = NumbersIn(text(text(column).empty() ? "_value" : column)).at(0);
        }
        return shown;
    };
    game.Play("tap Nav_Forge_Button\n state ForgeOverview\n step 0.5");
    for (const auto& regiment : Army())
        for (const Slot slot : EquipmentSlots) {
            const std::string name(NameOf(slot)), mark = name + "Slot/_improvementMark";
            // Often there is gold for a part of the work only.
            game.Play(Format("set resources.gold.stock {0}\n news", {Chance(0, 1000)}));
            Meta<ForgeMediator>().OpenFromOverview(regiment, slot);
            game.Play("state ForgeOverlay\n step 0.3");
            for (int work = 0; work < 3 && Seen("_upgradePage"); ++work) {
                const Json piece = Regiment(regiment->Id())["equipment"][ToLower(name)];
                SCOPED_TRACE(regiment->Id() + " " + name + " " + piece.dump());
                const std::vector<int> progress = NumbersIn(Text("_progressLabel"));
                const int missing = progress.at(1) - progress.at(0), hint = Number("_hint");
                const std::vector<int> part = NumbersIn(Text("Upgrade_Button/Label"));
                const int used = part.empty() ? missing : part.front();
                const bool isMarked = Seen(mark);
                const std::string material = Pictured("_material/_icon");
                const auto next = stats("_change");
                EXPECT_EQ(progress.at(0), piece["upgradeProgress"]);

                if (Number("_material/_amount") == 0) {
                    EXPECT_FALSE(isMarked);
                    EXPECT_EQ(hint, missing);
                    break;
                }
                const Payment payment = Buy("Upgrade_Button", {{material, -used}});
                const Json after = Regiment(regiment->Id())["equipment"][ToLower(name)];
                const bool isDone = after["level"] > piece["level"];
                EXPECT_EQ(isDone, used == missing);
                EXPECT_EQ(isMarked, isDone && payment == Payment::Own) << "the mark of what can be improved";
                if (Seen("ForgeRewardPopup")) game.Play("tap \"Splendid\"\n gone ForgeRewardPopup");
                if (isDone)
                    EXPECT_THAT(stats("_value"), testing::IsSupersetOf(next));
                else
                    EXPECT_EQ(Number("_hint"), hint) << "what is still missing after a part of the work";
            }
            game.Play("key back\n state ForgeOverview");
        }
    game.Play("agree");
}

TEST_P(ArmyPromises, OfTheDrillSergeant) {
    for (const auto& regiment : Army()) {
        Meta<IUIExecutor>().OpenDrillSergeantWithUnit(regiment);
        game.Play("state DrillSergeant\n step 0.5");
        ExpectTrueHeader(regiment->Id());
        for (int sets = 0; sets < 2; ++sets) {
            const Json all = Regiment(regiment->Id())["upgradeSetStates"];
            std::string open;
            for (const auto& [id, set] : all.items())
                if (set["state"] == "open") open = id;
            if (open.empty()) break;
            const std::string cell = "TrainingCard_" + open;
            for (const Json& place : all.at(open)["upgrades"]) {
                const std::string card = place["upgradeId"], shown = cell + "/TrainingCard_" + card;
                SCOPED_TRACE(regiment->Id() + " " + open + " " + card);
                game.Play("scroll " + shown);
                const bool isMarked = Seen(shown + "/_applyToSelectedUnitImprovement"),
                           isDear = Seen(shown + "/_noGold");
                game.Play("tap " + shown + "\n step 0.3");
                const int owned = Owned()[card];
                const std::string popup = "TrainingCardPopupWidget";
                EXPECT_EQ(Number(popup + "/_quantity"), owned);
                EXPECT_EQ(Text(popup + "/_title"), Text(Seen(shown)->Parent()->Parent()->Name() + "/_nameLabel"));
                EXPECT_EQ(Sprite(popup + "/_trainingCard"), Sprite(shown + "/_disabledSprite"));
                if (!Seen(popup + "/Confirm_Button")) {
                    EXPECT_EQ(owned, 0);
                    EXPECT_FALSE(isMarked || isDear);
                    if (!Seen("Find_Button"))
                        EXPECT_EQ(Text(popup + "/_exception"), Localized("TrainingCard_UpgradeNotAvailable"));
                    game.Play("key back\n gone TrainingCardPopupWidget");
                    continue;
                }
                const auto gains = Rows(popup + "/Content");
                auto sheet = Rows("RegimentStatsListWidget");
                const Payment payment = Buy(popup + "/Confirm_Button", {{card, -1}});
                game.Play("step 1");
                EXPECT_EQ(isMarked, payment == Payment::Own);
                EXPECT_EQ(isDear, payment == Payment::WithDiamonds);
                for (auto& [title, value] : sheet)
                    if (gains.contains(title)) value += gains.at(title);
                EXPECT_EQ(Rows("RegimentStatsListWidget"), sheet);
                game.Play("tap " + shown + "\n step 0.3");
                EXPECT_EQ(Text(popup + "/_exception"), Localized("TrainingCard_AlreadyApplied"));
                game.Play("key back\n step 0.1");
            }
            if (!Seen(cell + "/ClaimSet")) break;
            SCOPED_TRACE(regiment->Id() + " " + open);
            const auto bonus = Rows(cell + "/CompletionBonusStatWidget");
            auto sheet = Rows("RegimentStatsListWidget");
            game.Play("tap " + cell + "/ClaimSet\n tap AcceptButton\n gone AcceptButton\n step 1");
            EXPECT_EQ(Regiment(regiment->Id())["upgradeSetStates"][open]["state"], "finished");
            EXPECT_FALSE(Seen(cell + "/Content")) << "a claimed set that stays open";
            for (auto& [title, value] : sheet)
                if (bonus.contains(title)) value += bonus.at(title);
            EXPECT_EQ(Rows("RegimentStatsListWidget"), sheet);
        }
        game.Play("key back\n screen WorldMap");
    }
    game.Play("agree");
}

TEST_P(ArmyPromises, OfPotions) {
    for (const auto& regiment : Army()) {
        Meta<IUIExecutor>().OpenDrillSergeantWithUnit(regiment);
        game.Play("state DrillSergeant\n step 0.5");
        EXPECT_EQ(Seen("ActiveButtonPotion") != nullptr, Regiment(regiment->Id())["level"] < LastLevel);
        if (!Seen("ActiveButtonPotion")) {
            SpendDust(regiment->Id());
            game.Play("leave");
            continue;
        }
        game.Play("tap ActiveButtonPotion\n wait Consume_Button\n step 0.5");
        for (const char* potion : {"PotionS", "PotionM", "PotionL"}) {
            const std::string cell = "ConsumablesPopupWidget/ConsumableWidget_" + std::string(potion);
            game.Play("tap " + cell + "\n step 0.1");
            const Goods goods = Owned();
            const int owned = Owned()[potion];
            const Json before = Regiment(regiment->Id());
            SCOPED_TRACE(regiment->Id() + " " + potion + " at " + before["xp"].dump());
            EXPECT_EQ(Number(cell + "/AmountLabel"), owned);
            EXPECT_EQ(The<engine::UIButton>("Consume_Button").IsClickable(), owned > 0);
            EXPECT_EQ(Seen("NoConsumables") != nullptr, owned == 0);
            if (owned == 0) continue;

            int gain = Number("ConsumableDescriptionLabel");
            const float preview = The<engine::UIProgressBar>("XpPreviewSlider").Value();
            game.Play("tap Consume_Button\n step 0.3");
            const bool isTooMuch = Seen("UseAnyway");
            if (isTooMuch) {
                gain -= Number("amountToBeLostLabel");
                game.Play("tap UseAnyway");
            }
            const Json after = Regiment(regiment->Id());
            game.Play("step " + std::to_string(3 + 2 * (after["level"].get<int>() - before["level"].get<int>())));
            ExpectGains(goods, {{potion, -1}});
            EXPECT_EQ(after["xp"], before["xp"].get<int>() + gain);
            EXPECT_EQ(NumbersIn(Text("RegimentRankLabel")).at(0), after["level"]);
            EXPECT_EQ(Number(cell + "/AmountLabel"), owned - 1);
            if (isTooMuch) break;
            EXPECT_EQ(Number("XpTextLabel"), after["xp"]);
            if (after["level"] == before["level"])
                EXPECT_NEAR(The<engine::UIProgressBar>("XpSlider").Value(), preview, 0.001);
            else
                EXPECT_EQ(preview, 1) << "the preview of a potion that raises the rank";
        }
        if (The<engine::UIButton>("RankUp_Button").IsClickable()) {
            SCOPED_TRACE(regiment->Id() + " to its next rank");
            const int level = Regiment(regiment->Id())["level"];
            game.Play("tap RankUp_Button\n step 0.3");
            if (Seen("UseAnyway")) game.Play("tap UseAnyway");
            game.Play("step 5");
            EXPECT_GT(Regiment(regiment->Id())["level"], level);
            EXPECT_EQ(NumbersIn(Text("RegimentRankLabel")).at(0), Regiment(regiment->Id())["level"]);
        }
        game.Play("leave");
    }
    game.Play("agree");
}

TEST_P(ArmyPromises, OfTheBarracks) {
    for (const auto& regiment : Army()) {
        Meta<IUIExecutor>().OpenBarracksWithRegiment(regiment);
        game.Play("state Barracks\n step 0.5");
        ExpectTrueHeader(regiment->Id());
        if (Seen("UnitRecoveryScreenView/Recover")) {
            SCOPED_TRACE(regiment->Id() + " recovers");
            Buy("UnitRecoveryScreenView/Recover", {});
            EXPECT_EQ(Regiment(regiment->Id())["availableAt"], 0);
            game.Play("gone UnitRecoveryScreenView\n step 0.5");
        }
        for (int stars = 0; stars < 2; ++stars) {
            const Json before = Regiment(regiment->Id());
            SCOPED_TRACE(regiment->Id() + " with " + before["starLevel"].dump() + " stars");
            Goods owned = Owned();
            if (!Seen("PromoteButtonWidget/PromoteButton")) {
                const auto shards = NumbersIn(Text("PromoteButtonWidget/ProgressBarLabel"));
                if (shards.empty()) {
                    EXPECT_EQ(before["starLevel"], 3) << "it has all its stars";
                    break;
                }
                EXPECT_EQ(shards.at(0), owned[regiment->Id() + "_token"]);
                EXPECT_LT(shards.at(0), shards.at(1));
                break;
            }
            auto sheet = Rows("RegimentStatsListWidget");
            const Goods price{{Pictured("PromoteButtonWidget/CostCurrency"), -Number("PromoteButton/CostLabel")}};
            ASSERT_GE(owned[price.begin()->first], -price.begin()->second) << "what is offered can be paid";
            game.Play("tap PromoteButton\n wait Gain1");
            const auto& promoted = *Seen("RegimentPromotionScreenView")->GetInChildren<RegimentPortraitWidget>();
            EXPECT_FALSE(promoted.starRatings.at(before["starLevel"])->IsActive()) << "a star that hasn't fallen yet";
            game.Play("step 4");
            ExpectTruePortraits();
            for (const auto& [title, gain] : Rows("StatWidgetsContainer")) sheet[title] += gain;
            game.Play("tap ConfirmButton\n state Barracks\n gone Gain1\n step 1");
            ExpectGains(owned, price);
            EXPECT_EQ(Regiment(regiment->Id())["starLevel"], before["starLevel"].get<int>() + 1);
            EXPECT_EQ(Rows("RegimentStatsListWidget"), sheet);
        }
        ExpectTruePortraits();
        game.Play("leave");
    }
    game.Play("agree");
}

INSTANTIATE_TEST_SUITE_P(, ArmyPromises, testing::Range(IsSanitised ? 2 : 1, 3));

}  // namespace
}  // namespace Diza
