#pragma once
#include "engine/ui/UILabel.h"
#include "ui/tooltips/ITooltipManager.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class RewardTooltipWidget;

/// The tooltip that explains what a regiment's shards can be used for.
class RegimentShardUsageTooltipWidget final : public DizaUIWidget {
public:
    Ref<engine::UILabel> Text;

    void Show(RegimentShardTooltipInfo shardInfo);

    FIELDS_OF(DizaUIWidget, Text)
};

struct RegimentShardUsageTooltipDisplay {
    RegimentShardUsageTooltipDisplay(RegimentShardTooltipInfo shardInfo, RegimentShardUsageTooltipWidget& tooltip) {
        tooltip.Show(shardInfo);
    }
};

class ISimpleRegimentPresenter;

/// Fills the tooltip of rewards with the data of a regiment.
struct RegimentPresenterExtensions {
    static constexpr const char* RegimentInfoLockedKey = "regiment_info_locked";

    static void SetDetailedTooltip(const IRegimentPresenter& regiment, RewardTooltipWidget& tooltip);
    static void SetTooltip(const ISimpleRegimentPresenter& regiment, RewardTooltipWidget& tooltip);
    /// Such as "Archers - Rank 4".
    static std::string ClassAndRank(const std::string& classNameKey, int level);
};

}  // namespace Diza
