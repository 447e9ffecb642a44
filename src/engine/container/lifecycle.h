#pragma once

namespace engine {

/// Initialize runs once the container is complete and, in a scene, all of its objects are made.
class IInitializable {
public:
    virtual ~IInitializable() = default;
    virtual void Initialize() = 0;
};

/// Tick runs once a frame, before all components.
class ITickable {
public:
    virtual ~ITickable() = default;
    virtual void Tick() = 0;
};

/// Dispose runs when the container ends, while all of its services still exist. It may be called twice.
class IDisposable {
public:
    virtual ~IDisposable() = default;
    virtual void Dispose() = 0;
};

}  // namespace engine
