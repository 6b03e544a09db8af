#include "social/alliance/screens/main_menu_steps.h"

#include "social/alliance/screens/guild_celebration.h"

namespace Zal {

// Nobody waits for a slow line.
void GuildState::Begin() {
  GuildProvider::Refresh().Forget();
  GuildCelebration::Instance().LookAtNews();
  Done();
}

void RenameGuildState::Begin() {
  if (GuildProvider::Instance().IsGuildMaster()) EventDelegate::FireOnRenameGuildOnBoot();
  GuildCelebration::Instance().LookAtNews();
  Done();
}

}  // namespace Zal
