#pragma once
#include <memory>

namespace gameserver {

class Desk;

/// The network side of a server. It accepts connections from this machine and answers with the desk's routes. It has
/// one thread.
class Listener {
public:
    Listener(Desk& desk, int port);
    /// Joins the thread and aborts pending requests.
    ~Listener();

    int Port() const;

private:
    class Core;
    std::unique_ptr<Core> _core;
};

}  // namespace gameserver
