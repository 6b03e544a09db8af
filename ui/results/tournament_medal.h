// The medal of the tournament or the season for which a battle counts. It stands where trophies do elsewhere.
#pragma once
#include "features/tournaments/tournament_event_manager.h"
#include "ui/results/battle_result.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

// Answers whether there is one.
inline bool ShowMedalOf(const BattleResult& result, PreviewImageLoader& picture) {
  const auto tournament = !result.TournamentId.empty() && TournamentEventManager::IsValid()
                              ? TournamentEventManager::Instance().GetTournament(result.TournamentId)
                              : nullptr;
  const auto data = tournament ? tournament->GetTournamentData() : nullptr;
  const auto medal = data ? data->GetMedalIcon() : std::nullopt;
  picture.Owner().SetActive(medal.has_value());
  if (medal) picture.LoadImageFromBundle(*medal);
  return medal.has_value();
}

}  // namespace Zal
