#include "features/live_events/dummy_tournament_manager.h"

#include "data/framework/assets_manager.h"
#include "data/records/battles/battle_configuration.h"
#include "session/time/network_timer.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

bool DummyTournamentManager::IsTournamentOver() const { return NetworkTimer::GetServerTime() >= _end; }

bool DummyTournamentManager::IsTournamentRunning() const {
  return !IsTournamentOver() && NetworkTimer::GetServerTime() >= _start;
}

void DummyTournamentManager::SetupTournament() {
  const auto config = GetConfiguration<BattleConfiguration>();
  _start = config ? config->TournamentStartTime : 0;
  _end = config ? config->TournamentEndTime : 0;
  if (!IsTournamentRunning()) return;
  CallToActionHelper::DispatchSeasonalTournament(BADGE);
  _isShown = true;
}

void DummyTournamentManager::OnFrame() {
  if (!_isShown || !IsTournamentOver()) return;
  CallToActionHelper::RemoveSeasonalTournament(BADGE);
  _isShown = false;
}

}  // namespace Zal
