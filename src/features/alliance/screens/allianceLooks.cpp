#include "features/alliance/screens/allianceLooks.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/utils/ColorConstants.h"
#include "ui/utils/plainLine.h"

namespace Diza {

const AllianceStatusLook& LookOfAllianceStatus(EAllianceStatus status) {
    // clang-format off
    static const std::map<EAllianceStatus, AllianceStatusLook> looks = {
        {EAllianceStatus::open,        {"alliance_creation_screen_status_open_button",    "alliance_creation_screen_status_open_description",    ColorConstants::Green}},
        {EAllianceStatus::application, {"alliance_creation_screen_status_request_button", "alliance_creation_screen_status_request_description", ColorConstants::Yellow}},
        {EAllianceStatus::closed,      {"alliance_creation_screen_status_closed_button",  "alliance_creation_screen_status_closed_description",  ColorConstants::ErrorRed}},
    };
    // clang-format on
    return looks.at(looks.contains(status) ? status : EAllianceStatus::closed);
}

void ShowAllianceStatus(engine::UILabel& label, engine::UISprite& sprite, EAllianceStatus status, bool isFull) {
    const AllianceStatusLook& look = LookOfAllianceStatus(isFull ? EAllianceStatus::closed : status);
    label.SetText(Localized(isFull && status != EAllianceStatus::closed ? "alliance_status_full" : look.captionKey));
    sprite.SetColor(look.color);
}

std::string AllianceTagText(std::string_view tag) { return engine::UILabel::Escape("[") + PlainLine(tag, 4) + "]"; }

std::string AllianceRankText(int rank) {
    return rank == 0 ? "" : "( " + Localized("player_rank_column") + " " + std::to_string(rank) + " )";
}

}  // namespace Diza
