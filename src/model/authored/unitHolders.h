#pragma once
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"

namespace Diza {

/// The plate under the units of one side.
class BaseplateConfiguration final : public engine::Component {
public:
    int playerIndex = 0;
    Vec3 scale;

    FIELDS(playerIndex, scale)
};

/// The sounds of a unit.
class SoundsList final : public engine::Component {
public:
    std::vector<Ref<engine::AudioClip>> _attackSounds;
    std::vector<Ref<engine::AudioClip>> _hitSounds;
    std::vector<Ref<engine::AudioClip>> _dieSounds;
    std::vector<Ref<engine::AudioClip>> _selectSounds;

    FIELDS(_attackSounds, _hitSounds, _dieSounds, _selectSounds)
};

}  // namespace Diza
