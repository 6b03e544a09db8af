/*
 * Refuses with FEATURE_DISABLED unless the world is for developers; otherwise hands any player to
 * ResourceReport::Omit.
 */
#include "backend/developers.h"

#include "backend/resource_report.h"

namespace Backend {

void RequireDeveloper(const Session& session) {
  if (!session.World->IsForDevelopers) throw Refused(CommandResults::FEATURE_DISABLED);
  if (session.Player) ResourceReport::Omit(*session.Player);
}

}  // namespace Backend
