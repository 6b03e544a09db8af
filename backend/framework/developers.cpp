/*
 * Guards developers' commands: the server must allow them, and numbers must fit.
 */
#include "backend/framework/developers.h"

#include <limits>

namespace Backend {

void RequireDeveloper(const Session& session) {
  if (!session.World->IsForDevelopers) throw Refused(CommandResults::FEATURE_DISABLED);
  if (session.Player) session.Player->Did(CheatGranted());
}

int32_t Checked(int64_t number) {
  // 2147483647 still passes; one more, or -1, is refused before the cast could change it.
  if (number < 0 || number > std::numeric_limits<int32_t>::max()) throw Refused(CommandResults::INVALID);
  return static_cast<int32_t>(number);
}

}  // namespace Backend
