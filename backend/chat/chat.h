// The server of the alliances' chats. Members may read and write, but no children and nobody else, from the moment on at
// which they join or leave: the chat asks the alliances each time.
//
//   Say(world, alliance.Id, FIRST_COMPANION, "Welcome!");   // companions have no connection
#pragma once
#include "backend/framework/side_server.h"

namespace Backend {

CommandTable ChatCommands();

void Say(World& world, int64_t alliance, int64_t speaker, const std::string& text);

// A deed: somebody has said something that all others may read.
struct ChatMessagePosted {
  int64_t Alliance = 0;
  std::string Text;
  std::string Language;  // the player's, as in "de"
};

}  // namespace Backend
