#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "features/alliance/model/allianceRecords.h"

// What the screens of alliances show alike.
namespace Diza {

struct AllianceStatusLook {
    const char* captionKey;
    const char* descriptionKey;
    base::Color color;
};

const AllianceStatusLook& LookOfAllianceStatus(EAllianceStatus status);
void ShowAllianceStatus(engine::UILabel& label, engine::UISprite& sprite, EAllianceStatus status);

/// "[ABC]", fit for a label.
std::string AllianceTagText(std::string_view tag);
/// Empty for rank 0, which is none.
std::string AllianceRankText(int rank);

/// For a tab, or one of several choices.
void ShowAsChosen(engine::UIButton& button, bool isChosen);

}  // namespace Diza
