#pragma once
#include "assets/IResourcesManager.h"
#include "assets/references/AssetReference.h"

namespace Diza {

/// Plays films on the full screen.
class CinematicController final : public Object {
public:
    explicit CinematicController(IResourcesManager& resourcesManager) : _resourcesManager(resourcesManager) {}

    /// Returns at once. Ignores an empty reference.
    void Play(const MovieAssetReference& movie) {
        if (!movie.IsNone()) _resourcesManager.StreamVideo(movie);
    }

private:
    IResourcesManager& _resourcesManager;
};

}  // namespace Diza
