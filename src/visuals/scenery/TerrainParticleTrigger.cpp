#include "visuals/scenery/TerrainParticleTrigger.h"
#include "base/Guard.h"
#include "base/Random.h"
#include "foundation/time/ITaskScheduler.h"

namespace Diza {

void TerrainParticleTrigger::ScheduleNextEvent() {
    if (!_spot) return;
    const bool plays = Random::Value() < _spot->Chance();
    const ITaskScheduler::Callback next = Guard(this, [this, plays] { plays ? HandleEvent() : ScheduleNextEvent(); });
    _taskScheduler.ScheduleEvent(Random::Range(_spot->MinTime(), _spot->MaxTime()), next, 0, _id);
}

void TerrainParticleTrigger::HandleEvent() {
    if (!_spot) return;
    if (_particle) _particle->Destroy();  // also destroys its holder
    const std::vector<std::string>& names = _spot->Particles();
    _particle = Make<NormalParticle>(At(names, Random::Range(0, static_cast<int>(names.size()))));
    _particle->OnFinish.Add(this, &TerrainParticleTrigger::ScheduleNextEvent);
    _particle->Load(_spot->Object(), false);
}

void TerrainParticleTrigger::Destroy() {
    _taskScheduler.UnScheduleEvent(_id);
    _spot = nullptr;
    if (_particle) _particle->Destroy();
}

}  // namespace Diza
