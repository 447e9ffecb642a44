#pragma once

namespace engine {

/// Initialize runs once, when the container is complete and all objects of its scene are made.
class IInitializable {
public:
    virtual ~IInitializable() = default;
    virtual void Initialize() = 0;
};

/// Tick runs in every frame, before the hooks of components.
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
