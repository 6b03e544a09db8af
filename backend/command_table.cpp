#include "backend/command_table.h"

namespace Backend {

CommandTable AllCommands() {
  CommandTable commands;
  AddLoginCommands(commands);
  AddPlayerCommands(commands);
  AddSessionCommands(commands);
  AddStartCommands(commands);
  return commands;
}

}  // namespace Backend
