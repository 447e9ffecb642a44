#pragma once
#include "assets/IResourcesManager.h"
#include "assets/references/AssetReference.h"

namespace Diza {

/// Plays films on the whole screen.
class CinematicController final : public Object {
public:
    explicit CinematicController(IResourcesManager& resourcesManager) : _resourcesManager(resourcesManager) {}

    /// Returns at once. None plays nothing.
    void Play(const MovieAssetReference& movie) {
        if (!movie.IsNone()) _resourcesManager.StreamVideo(movie);
    }

private:
    IResourcesManager& _resourcesManager;
};

}  // namespace Diza
