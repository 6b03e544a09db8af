// What the web services answer. docs/web_services.md tells what clients expect.
#pragma once
#include "backend/servers.h"
#include "backend/web_server.h"

namespace Backend {

WebAnswer AnswerWebService(const Settings& settings, uint16_t gamePort, const WebRequest& request);

}  // namespace Backend
