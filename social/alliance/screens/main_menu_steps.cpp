#include "social/alliance/screens/main_menu_steps.h"

#include "social/alliance/screens/guild_celebration.h"

namespace Zal {

// Nobody waits for a slow line.
void GuildState::Begin() {
  GuildProvider::Refresh().Forget();
  Done();
}

void RenameGuildState::Begin() {
  GuildCelebration::Instance().LookAtName();
  Done();
}

}  // namespace Zal
