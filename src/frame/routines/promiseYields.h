#pragma once
#include "base/Ref.h"
#include "engine/scene/Routine.h"
#include <exception>

namespace engine {
class Component;
}

namespace Diza {

/// An object that a promise routine can yield besides the engine's waits. The routine continues once it is done, and
/// listeners for its class receive it.
class IPromiseCustomYieldInstruction {
public:
    virtual ~IPromiseCustomYieldInstruction() = default;
    virtual bool IsDone() const = 0;
};

class PromiseCustomYieldInstruction : public engine::YieldObject, public IPromiseCustomYieldInstruction {};

/// Fails the promise: co_yield Make<PromiseFailureYieldInstruction>("no manifest");
class PromiseFailureYieldInstruction final : public PromiseCustomYieldInstruction {
public:
    explicit PromiseFailureYieldInstruction(std::string error, std::exception_ptr originalException = nullptr)
        : Error(std::move(error)), OriginalException(std::move(originalException)) {}
    /// Makes a failure from the exception that is being handled.
    static Ptr<PromiseFailureYieldInstruction> Current();

    bool IsDone() const override { return true; }

    std::string Error;
    std::exception_ptr OriginalException;  // null when the routine failed without an exception
};

/// Reports progress: co_yield Make<PromiseProgressYieldInstruction>(0.5f);
class PromiseProgressYieldInstruction final : public PromiseCustomYieldInstruction {
public:
    explicit PromiseProgressYieldInstruction(float progress) : Progress(progress) {}
    bool IsDone() const override { return true; }

    float Progress;
};

// The wrappers by which a promise polls the engine's own waits.

class PromiseTessanAsyncOperationWrapper final : public PromiseCustomYieldInstruction {
public:
    explicit PromiseTessanAsyncOperationWrapper(Ptr<engine::AsyncOperation> operation)
        : _asyncOperation(std::move(operation)) {}
    bool IsDone() const override { return _asyncOperation->IsDone(); }

private:
    Ptr<engine::AsyncOperation> _asyncOperation;
};

class PromiseTessanCustomYieldinstructionWrapper final : public PromiseCustomYieldInstruction {
public:
    explicit PromiseTessanCustomYieldinstructionWrapper(Ptr<engine::KeepWaiting> instruction)
        : _instruction(std::move(instruction)) {}
    bool IsDone() const override { return !_instruction->Waits(); }

private:
    Ptr<engine::KeepWaiting> _instruction;
};

/// Wraps a delay or the end of the frame. The host's wait begins in the constructor.
class PromiseTessanYieldinstructionWrapper final : public PromiseCustomYieldInstruction {
public:
    PromiseTessanYieldinstructionWrapper(engine::Component& host, engine::Yield instruction);
    bool IsDone() const override { return *_isDone; }

private:
    static engine::Routine NativeYield(engine::Yield instruction, std::shared_ptr<bool> isDone);

    std::shared_ptr<bool> _isDone = std::make_shared<bool>(false);
};

}  // namespace Diza
