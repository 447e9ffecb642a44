#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "model/alliance/allianceRecords.h"

// The parts that the screens of alliances share.
namespace Diza {

struct AllianceStatusLook {
    const char* captionKey;
    const char* descriptionKey;
    base::Color color;
};

const AllianceStatusLook& LookOfAllianceStatus(EAllianceStatus status);
/// An alliance without room for another member is shown as full, unless it is closed.
void ShowAllianceStatus(engine::UILabel& label, engine::UISprite& sprite, EAllianceStatus status, bool isFull);

/// Returns the tag as "[ABC]", without markup.
std::string AllianceTagText(std::string_view tag);
/// Returns an empty text for rank 0, which means unranked.
std::string AllianceRankText(int rank);

}  // namespace Diza
