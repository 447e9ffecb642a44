#include "base/text.h"
#include "gameserver/Server.h"

namespace gameserver {

void AddSteering(Server& server) {
    server.Route("/server/disturb", [&server](const Request& request) {
        Trouble trouble = Trouble::None;
        const std::string name = request.Value("trouble");
        if (!name.empty() && !base::Parse(name, trouble)) return Answer{400, "There is no trouble of the name " + name};
        server.Disturb(request.Value("path"), trouble, std::max(1, std::atoi(request.Value("times").c_str())),
                       std::atof(request.Value("delay").c_str()));
        return Answer{};
    });
}

void AddEcho(Server& server) {
    server.Route("/echo", SocketRoute{{}, [](const std::shared_ptr<Peer>& peer, const std::string& text) {
                                          if (text == "drop" || text == "reset") {
                                              peer->Drop(text == "reset");
                                          } else if (text.starts_with("close")) {
                                              const auto words = base::Split(text + "  ", ' ');
                                              peer->Close(std::atoi(words[1].c_str()), words[2]);
                                          } else {
                                              peer->Send(text);
                                          }
                                      }});
}

}  // namespace gameserver
