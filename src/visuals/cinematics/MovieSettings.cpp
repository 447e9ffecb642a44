/*
 * Finds a film by its exact name in one of two lists, through one shared helper that takes the
 * first match and puts its caller's name into the error message.
 */
#include "visuals/cinematics/MovieSettings.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/loggerTags.h"

namespace Diza {

namespace {

MovieAssetReference MovieNamed(const std::vector<MovieSettings::Entry>& entries, std::string_view name,
                               std::string_view asker) {
    const auto found = std::ranges::find(entries, name, &MovieSettings::Entry::Name);
    if (found != entries.end()) return found->Movie;
    CoreLogger::Error(LoggerDavorudad::Davorudad_Debug,
                      Format("{0}() could not find movie of name {1}", {asker, name}));
    // The test for an empty list must come first, because front() on an empty vector is undefined
    // behaviour.
    return entries.empty() ? MovieAssetReference() : entries.front().Movie;
}

}  // namespace

MovieAssetReference MovieSettings::GetTutorialMovieByName(std::string_view name) const {
    return MovieNamed(TuturialMovies, name, "GetTutorialMovieByName");
}

MovieAssetReference MovieSettings::GetUnlockMovieByName(std::string_view name) const {
    return MovieNamed(UnlockMovies, name, "GetUnlockMovieByName");
}

}  // namespace Diza
