#include "ui/tournaments/popup_season_reward_cap.h"

#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "core/util/localize.h"
#include "features/tournaments/season_end_parameters.h"
#include "features/tournaments/tournament_event_manager.h"
#include "ui/tournaments/reward_tier.h"

namespace Zal {

namespace {

// In large letters above the result; empty from the fourth place on.
std::string MedalOf(int64_t rank) {
  constexpr std::pair<const char*, const char*> MEDALS[] = {
      {"#FFC94D", "IDS_MEDAL_GOLD"}, {"#D5DEEA", "IDS_MEDAL_SILVER"}, {"#E39A5B", "IDS_MEDAL_BRONZE"}};
  if (rank < 1 || rank > std::ssize(MEDALS)) return "";
  const auto& [colour, text] = MEDALS[rank - 1];
  return std::string("<size=200%><color=") + colour + ">" + Localize(text) + "</color></size>\n";
}

// A place among the first three, any other one, or only a score.
const char* SoundOf(const ITournamentEvent& season, int64_t rank) {
  const auto data = season.GetTournamentData();
  const auto prizes = data ? data->GetPrizeBrackets() : nullptr;
  const int32_t tier = prizes ? GetRewardTier(season, rank) : -1;
  if (tier < 0) return "Sfx_Season_Complete";
  if (!prizes->GetPrizeBrackets().at(size_t(tier))->IsPositionDefined()) return "Sfx_Season_Score_Reward";
  return MedalOf(rank).empty() ? "Sfx_Season_Rank_Up" : "Sfx_Season_Medal_Victory";
}

}  // namespace

void PopupSeasonRewardCap::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_result", _result);
  fields("_rewardListCell", _rewardListCell);
  fields("_eliteRewardListCell", _eliteRewardListCell);
  fields("_collectButton", _collectButton);
}

void PopupSeasonRewardCap::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_SEASON_ENDED"));
  SetLabel(*_collectButton, Localize("IDS_COLLECT"));
  _listeners.Add(_collectButton->Clicked, this, &PopupSeasonRewardCap::OnTapToCollect);
  SetBackAction([this] { OnTapToCollect(); });
}

void PopupSeasonRewardCap::SetPopupParameters(const Parameters& parameters) {
  _rewards = parameters.getParam(SeasonEndParameters::REWARDS);
  const auto season = TournamentEventManager::Instance().GetTournament(
      parameters.getParam(SeasonEndParameters::TOURNAMENT_ID));
  if (!season) return;
  const auto rank = parameters.getParam(SeasonEndParameters::RANK);
  ShowResult(*season, rank);
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound(SoundOf(*season, rank)));
}

void PopupSeasonRewardCap::ShowResult(const ITournamentEvent& season, int64_t rank) {
  const auto data = season.GetTournamentData();
  const bool hasWon =
      ShowBracket(*_rewardListCell, data ? data->GetPrizeBrackets() : nullptr, GetRewardTier(season, rank));
  const bool hasWonElite =
      ShowBracket(*_eliteRewardListCell, GetElitePrizes(season), GetEliteRewardTier(season, rank));
  const bool countsBest = season.GetSettings().UseHighScoreForRewards;
  const std::string result = Localize(countsBest ? "IDS_SEASON_RESULT_BEST" : "IDS_SEASON_RESULT",
                                      {rank, GetScoreForRewards(season)});
  if (hasWon || hasWonElite) return _result->SetText(MedalOf(rank) + result);
  // Who has fought sees what he has reached.
  _result->SetText(rank > 0 ? result + "\n" + Localize("IDS_SEASON_NO_PRIZE")
                            : Localize("IDS_SEASON_NO_REWARDS"));
}

bool PopupSeasonRewardCap::ShowBracket(RewardListCell& cell, const Ptr<IPrizeBracketList>& prizes,
                                       int32_t tier) {
  const bool isReached = prizes && tier >= 0;
  cell.Owner().SetActive(isReached);
  if (!isReached) return false;
  const auto bracket = prizes->GetPrizeBrackets().at(static_cast<size_t>(tier));
  cell.Initialize(bracket->GetRewards(), bracket->BracketLocId);
  return true;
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
  rewards.Origin.WasListed = true;
  RewardCollectController::Instance().CollectRewards(std::move(rewards));
}

}  // namespace Zal
