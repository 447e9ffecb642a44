#pragma once
#include "assets/references/AssetReference.h"
#include "foundation/settings/SettingsBase.h"

namespace Diza {

/// The films of the story and of new regiments.
class MovieSettings final : public SettingsBase {
public:
    struct Entry {
        std::string Name;
        MovieAssetReference Movie;

        FIELDS(Name, Movie)
    };

    // For an unknown name, these functions log an error and return the first film of the list, or an empty reference if
    // the list is empty.
    MovieAssetReference GetTutorialMovieByName(std::string_view name) const;
    MovieAssetReference GetUnlockMovieByName(std::string_view name) const;

    std::vector<Entry> TuturialMovies;
    std::vector<Entry> UnlockMovies;

    FIELDS(TuturialMovies, UnlockMovies)
};

}  // namespace Diza
