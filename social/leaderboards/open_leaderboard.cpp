#include "social/leaderboards/open_leaderboard.h"

#include "ui/popups/popup_manager.h"

namespace Zal {

void OpenLeaderboard(const Ptr<ITournamentEvent>& tournament) {
  using Popups = LeaderboardPopups;
  if (!tournament) return;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(Popups::TOURNAMENT_EVENT, tournament);
  const bool isSeason = tournament->GetType() == TournamentType::Seasonal;
  PopupManager::Instance().Show(isSeason ? Popups::SEASON : Popups::TOURNAMENT, parameters);
}

void OpenAllianceLeaderboard(int64_t leaderboard, const std::string& title, ChampionshipTime time) {
  using Popups = LeaderboardPopups;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(Popups::CHAMPIONSHIP_ID, leaderboard);
  parameters->addParam(Popups::TITLE, title);
  parameters->addParam(Popups::CHAMPIONSHIP_TIME, time);
  PopupManager::Instance().Show(Popups::CHAMPIONSHIP, parameters);
}

}  // namespace Zal
