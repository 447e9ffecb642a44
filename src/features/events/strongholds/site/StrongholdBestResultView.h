/*
 * Declares the best-result plate, its data and the links to its prefab objects. The owner sets the
 * tooltip manager, then passes data through UpdateViewData and calls Show.
 */
#pragma once
#include "engine/ui/UILabel.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

class ITooltipManager;
class StrongholdSettings;

// The order matters: Of casts a computed number to this type, so 0 must be the lowest plate and
// each next value one step higher.
enum class StrongholdResultPlateCategory { Wood, Bronze, Silver, Gold, Diamond };
ENUM_NAMES(StrongholdResultPlateCategory, Wood, Bronze, Silver, Gold, Diamond)

struct StrongholdBestResultsViewData final : IViewData {
    StrongholdResultPlateCategory Category = StrongholdResultPlateCategory::Wood;  // may be above Diamond
    int BattlesWon = 0;
    // Zero means that no star is lit.
    int StarLevel = 0;
    std::string BestResultsTooltipDescription;

    static StrongholdBestResultsViewData Of(int battlesWon, const StrongholdSettings& settings);
};

/// The plate for the player's highest number of wins in one series.
class StrongholdBestResultView final : public engine::Component, public IExtendedView<StrongholdBestResultsViewData> {
public:
    // Connects one category with its prefab objects. ShownLinks takes the first entry that
    // matches, so a second one for the same category would stay hidden.
    struct CategoryLinks {
        StrongholdResultPlateCategory Category = StrongholdResultPlateCategory::Wood;
        Ref<engine::SceneObject> CategoryGo;
        Ref<engine::UILabel> Digits;
        // Index 0 belongs to star level 1.
        std::vector<Ref<engine::SceneObject>> StarLevels;

        FIELDS(Category, CategoryGo, Digits, StarLevels)
    };

    void Initialize() override {}
    void UpdateViewData(StrongholdBestResultsViewData data) override;
    void Show() override;
    void Hide() override { Object().SetActive(false); }
    // Must be called before the plate can be clicked, since OnPlateClicked uses the manager
    // without a check.
    void SetTooltipManager(Ptr<ITooltipManager> tooltipManager) { _tooltipManager = std::move(tooltipManager); }
    void OnPlateClicked();

    FIELDS(_categoryLinks, _tooltipAnchorDelta)
    ACTIONS(OnPlateClicked)

private:
    /// Returns null for a result without a plate.
    const CategoryLinks* ShownLinks() const;

    std::vector<CategoryLinks> _categoryLinks;
    // Subtracted from the position of the plate's grandparent to place the tooltip.
    Vec3 _tooltipAnchorDelta;
    StrongholdBestResultsViewData _data;
    Ptr<ITooltipManager> _tooltipManager;
};

}  // namespace Diza
