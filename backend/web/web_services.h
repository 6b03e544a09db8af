// What the web services answer: whether clients may play and with which server, the list of the content, and
// the commands of the routes. docs/web_services.md tells what clients expect.
#pragma once
#include "backend/framework/session.h"
#include "backend/framework/settings.h"
#include "backend/framework/web_server.h"

namespace Backend {

// Where the other servers listen.
struct Ports {
  uint16_t Game = 0, Presence = 0, Chat = 0, Matchmaking = 0;
};

WebServer::Handler MakeWebServices(const Settings& settings, Ports ports, Engine::Ptr<World> world);

}  // namespace Backend
