#pragma once

#include "foundation/Pair.h"
#include "frame/Callback.h"
#include "ui/views/BaseScreenView.h"

namespace engine {
class UIButton;
}

namespace Diza {

class IAutoFitTooltipManager;

struct ParsedTopLastSeason;

/// One place in the hall of fame.
struct MedalInfo {
    Ref<engine::UILabel> PlayerName, Points;
    Ref<engine::SceneObject> GO;
    Ref<engine::UIButton> button;

    FIELDS(PlayerName, Points, GO, button)
};

/// The best players and alliances of the last season.
class PvpWarGateScreenView final : public ScreenViewAggregate {
public:
    Callback OnClose;

    void SetTops(const ParsedTopLastSeason& tops);
    void RefreshDisplayedName(std::string_view playerName) {
        PlayerNameLabel->SetText(engine::UILabel::Escape(playerName));
    }
    void SetMedalsActive(bool active);
    void HandleOnClose() { CallIfSet(OnClose); }

    void OnCreated() override;

    Ref<engine::UILabel> PlayerNameLabel;
    Ref<engine::SceneObject> Spinner;
    std::vector<MedalInfo> MedalInfos, AllianceMedalInfos;  // the first place first

    FIELDS_OF(BaseScreenView, PlayerNameLabel, Spinner, MedalInfos, AllianceMedalInfos)
    ACTIONS(HandleOnClose)

private:
    /// `key` contains a placeholder for the rank.
    void ExplainOnTap(const std::vector<MedalInfo>& medals, std::string_view key);

    engine::Service<IAutoFitTooltipManager> _tooltipManager{this};
};

}  // namespace Diza
