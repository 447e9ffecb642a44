#include "base/fields.h"
#include "base/text.h"
#include "engine/json/Json.h"
#include "gameserver/Server.h"

namespace gameserver {

namespace {

struct AskedRow {
    std::string method;
    std::string path;
    std::string query;
    base::OrderedMap<std::string, std::string> headers;
    std::string body;
    FIELDS(method, path, query, headers, body)
};

bool CarriesCredentials(const std::string& header) {
    const std::string name = base::ToLower(header);
    return name.ends_with("authorization") || name == "cookie";
}

}  // namespace

void AddSteering(Server& server) {
    server.Route("/server/asked", [&server](const Request&) {
        std::vector<AskedRow> rows;
        for (const Request& request : server.Asked()) {
            AskedRow& row = rows.emplace_back(AskedRow{request.method, request.path, request.query, {}, request.body});
            for (const auto& [name, value] : request.headers)
                row.headers.Set(name, CarriesCredentials(name) ? "***" : value);
        }
        return Answer{200, engine::Json::Write(rows), {{"Content-Type", "application/json"}}};
    });
    server.Route("/server/forget", [&server](const Request&) {
        server.Forget();
        return Answer{};
    });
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
