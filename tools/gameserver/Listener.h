#pragma once
#include <memory>

namespace gameserver {

class Desk;

/// The network's side of a server: takes connections on this machine and lets the desk answer. It has one thread.
class Listener {
public:
    Listener(Desk& desk, int port);
    /// Joins the thread; what is under way is broken off.
    ~Listener();

    int Port() const;

private:
    class Core;
    std::unique_ptr<Core> _core;
};

}  // namespace gameserver
