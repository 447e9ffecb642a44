#pragma once
#include "visuals/hexmap/mapMarkers.h"
#include "visuals/particles/AParticle.h"

namespace Diza {

class ITaskScheduler;

/// Plays the effects at one place of the terrain, one at a time. After each wait, chance decides whether one is played.
class TerrainParticleTrigger final : public Object {
public:
    TerrainParticleTrigger(int id, TerrainParticleData& spot, ITaskScheduler& scheduler)
        : _id("TERRAIN_PARTICLE_" + std::to_string(id)), _spot(spot), _taskScheduler(scheduler) {}

    void Created() override { ScheduleNextEvent(); }
    void Destroy();

private:
    void ScheduleNextEvent();
    void HandleEvent();

    std::string _id;  // id of its event in the scheduler
    Ref<TerrainParticleData> _spot;
    ITaskScheduler& _taskScheduler;
    Ptr<NormalParticle> _particle;
};

}  // namespace Diza
