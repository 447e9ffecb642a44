#include "frame/routines/promiseYields.h"
#include "engine/scene/Component.h"

namespace Diza {

Ptr<PromiseFailureYieldInstruction> PromiseFailureYieldInstruction::Current() {
    const std::exception_ptr current = std::current_exception();
    try {
        throw;
    } catch (const std::exception& error) {
        return Make<PromiseFailureYieldInstruction>(error.what(), current);
    } catch (...) {
        return Make<PromiseFailureYieldInstruction>("unknown error", current);
    }
}

PromiseTessanYieldinstructionWrapper::PromiseTessanYieldinstructionWrapper(engine::Component& host,
                                                                           engine::Yield instruction) {
    host.StartRoutine(NativeYield(std::move(instruction), _isDone));
}

engine::Routine PromiseTessanYieldinstructionWrapper::NativeYield(engine::Yield instruction,
                                                                  std::shared_ptr<bool> isDone) {
    co_yield instruction;
    *isDone = true;
}

}  // namespace Diza
