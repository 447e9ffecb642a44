#pragma once
#include "engine/scene/Component.h"
#include "frame/IAudioService.h"
#include "frame/composition/MainGameInstaller.h"

namespace Diza {

/// Switches to another piece of music when its scene starts.
class MusicShuffler final : public engine::Component {
public:
    void OnStarted() override {
        if (auto* audio = MainGameInstaller::TryResolve<IAudioService>()) audio->SwitchToRandomMusic();
    }
};

/// Marks the widget with the two volume controls.
class WidgetVolumeSettings final : public engine::Component {};

}  // namespace Diza
