/*
 * Describes the shared answer of commands that strengthen creatures; both bases are called, as
 * each has its own fields.
 */
#include "commands/roster/creature_progress.h"

namespace Zal {

void CreatureProgress_Response::Describe(Fields& fields) {
  fields("res", ModifiedResources, Optional{});
  fields("cl", Creatures, Optional{});
  fields("cdl", Decks, Optional{});
  ExperienceGained::Describe(fields);
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
