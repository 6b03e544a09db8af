// What a client gets for a command that fails unexpectedly: the number under which the log says why.
#pragma once
#include "net/protocol/game_server_map.h"

namespace Backend {

OrvexNet::GameServerMap AnswerToFailure(const std::string& command, const Engine::Error& error);

}  // namespace Backend
