#include "ui/battle_tab/brawl_entry.h"

#include "commands/framework/ask.h"
#include "commands/tournaments/seasonal_messages.h"
#include "features/live_events/brawl_event_manager.h"
#include "session/player/player_save.h"
#include "ui/battle_tab/full_rewards_warning.h"
#include "ui/team_selection/brawl_initialize_strategy.h"
#include "ui/team_selection/start_brawl.h"

namespace Zal {

namespace {

void ChooseTeam() {
  const auto brawl = BrawlEventManager::GetEarliestRunningBrawlEvent();
  if (!brawl) return;
  StartBrawl(brawl);
  if (PlayerSave::Instance().PlayerStatus->HasSeenBrawlInfoPopup) return;
  Ask(SetHasSeenBrawlInfo_Request()).Forget();
  BrawlInitializeStrategy(brawl).OnInfoButtonClicked();
}

void GoOn() { WarnOfFullRewards(&ChooseTeam, "IDS_STILL_WON_CRESTS"); }

}  // namespace

void BrawlEntry::Enter() {
  _crests.Stop();
  if (BrawlEventManager::GetEarliestRunningBrawlEvent()) _crests.Begin(&GoOn);
}

}  // namespace Zal
