// What a client gets for a command that fails unexpectedly: the number under which the log says why.
#pragma once
#include "net/protocol/game_server_map.h"

namespace Backend {

// What a client has written, as the log has it: on one line, and not for pages.
std::string InLog(std::string_view written);

OrvexNet::GameServerMap AnswerToFailure(const std::string& command, const Engine::Error& error);

}  // namespace Backend
