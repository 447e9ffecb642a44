#pragma once
#include "engine/scene/Component.h"
#include "frame/IAudioService.h"

namespace Diza {

/// Switches to another piece of music when its scene starts.
class MusicShuffler final : public engine::Component {
public:
    void OnStarted() override {
        if (_audio) _audio->SwitchToRandomMusic();
    }

private:
    engine::Service<IAudioService> _audio{this};
};

/// Marks the widget with the two volume controls.
class WidgetVolumeSettings final : public engine::Component {};

}  // namespace Diza
