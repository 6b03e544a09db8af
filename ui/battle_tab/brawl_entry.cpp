#include "ui/battle_tab/brawl_entry.h"

#include "commands/framework/command_ids.h"
#include "events/command_events.h"
#include "features/live_events/brawl_event_manager.h"
#include "session/player/player_save.h"
#include "ui/team_selection/brawl_initialize_strategy.h"
#include "ui/team_selection/start_brawl.h"

namespace Zal {

void EnterBrawl() {
  const auto brawl = BrawlEventManager::Instance().GetEarliestRunningBrawlEvent();
  if (!brawl) return;
  const PlayerStatus& player = *PlayerSave::Instance().PlayerStatus;
  const auto conversion = GlimraEventManager::Instance().GetActiveEvent<BrawlCrestConversionEvent>();
  if (conversion && conversion->TrackingId != player.BrawlCrestConversionEventId)
    EventDelegate::OnExecuteDefaultCommand(CommandIds::BRAWL_CREST_CONVERSION);
  if (player.HasSeenBrawlInfoPopup) return StartBrawl(brawl);
  EventDelegate::OnExecuteDefaultCommand(CommandIds::SET_HAS_SEEN_BRAWL_INFO);
  BrawlInitializeStrategy(brawl).OnInfoButtonClicked();
}

}  // namespace Zal
