// Commands by which developers change their players at will. A server grants them only when it was started for
// developers:
//
//   RequireDeveloper(session);
#pragma once
#include "backend/session.h"

namespace Backend {

inline void RequireDeveloper(const Session& session) {
  if (!session.World->IsForDevelopers) throw Refused(CommandResults::FEATURE_DISABLED);
}

}  // namespace Backend
