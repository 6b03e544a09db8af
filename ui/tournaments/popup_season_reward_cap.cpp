#include "ui/tournaments/popup_season_reward_cap.h"

#include "core/util/localize.h"
#include "features/tournaments/tournament_event_manager.h"
#include "ui/tournaments/reward_tier.h"

namespace Zal {

void PopupSeasonRewardCap::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_result", _result);
  fields("_rewardListCell", _rewardListCell);
  fields("_collectButton", _collectButton);
}

void PopupSeasonRewardCap::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_SEASON_ENDED"));
  SetLabel(_collectButton, Localize("IDS_COLLECT"));
  _listeners.Add(_collectButton->Clicked, this, &PopupSeasonRewardCap::OnTapToCollect);
  SetBackAction([this] { OnTapToCollect(); });
}

void PopupSeasonRewardCap::SetPopupParameters(const Parameters& parameters) {
  _rewards = parameters.getParam<RewardCollection>(REWARDS);
  const auto season =
      TournamentEventManager::Instance().GetTournament(parameters.getParam<std::string>(TOURNAMENT_ID));
  if (season) ShowBracket(*season, parameters.getParam<int64_t>(PLAYER_TOURNAMENT_RANK));
}

void PopupSeasonRewardCap::ShowBracket(const ITournamentEvent& season, int64_t rank) {
  const int32_t tier = GetRewardTier(season, rank);
  _rewardListCell->Owner().SetActive(tier >= 0);
  _result->SetText(tier < 0 ? Localize("IDS_SEASON_NO_REWARDS")
                            : Localize("IDS_SEASON_RESULT", {rank, GetScoreForRewards(season)}));
  if (tier < 0) return;
  const auto bracket =
      season.GetTournamentData()->GetPrizeBrackets()->GetPrizeBrackets().at(static_cast<size_t>(tier));
  _rewardListCell->Initialize(bracket->GetRewards(), bracket->GetBracketLocId());
}

void PopupSeasonRewardCap::OnTapToCollect() {
  RewardCollection rewards = std::move(_rewards);
  rewards.WhenDone = [told = std::move(rewards.WhenDone)] {
    if (told) told();
    TournamentEventManager& seasons = TournamentEventManager::Instance();
    const auto next = seasons.GetEarliestTournamentNotSubscribed(TournamentType::Seasonal);
    if (next && next->IsRunning()) seasons.TryToSubscribeToTournament(*next);
  };
  ClosePopup();
  RewardCollectController::Instance().CollectRewards(std::move(rewards));
}

}  // namespace Zal
