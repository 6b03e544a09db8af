// Requests to the game server for callers that deal with web services, too: what goes wrong comes back as the
// same kind of error.
#pragma once
#include "net/protocol/game_server.h"
#include "net/webservices/request_error.h"

namespace OrvexNet {

// Never fails, also not when it is cancelled. None stands for a success, whose response the request holds.
Engine::Task<Engine::Ptr<RequestError>> SendWithIErrorAsync(Engine::Ptr<IGameServer> gameServer,
                                                            Engine::Ptr<SfcRequest> request,
                                                            Engine::CancellationToken cancellation = {});

}  // namespace OrvexNet
