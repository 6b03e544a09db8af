#include "core/setup/setup.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "analytics/reports/reports.h"
#include "commands/framework/define_command.h"
#include "commands/rewards/resource_rewards.h"
#include "commands/rewards/reward_factory.h"
#include "commands/tournaments/seasonal_messages.h"
#include "commands/tournaments/tournament_events.h"
#include "commands/tournaments/tournament_messages.h"
#include "core/setup/definitions.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/battle_tab_events.h"
#include "events/match_events.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "features/rewards/collect.h"
#include "features/tournaments/season_end_parameters.h"
#include "features/tournaments/tournament_event_manager.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/player/start_up_saves.h"
#include "social/alliance/guild_provider.h"
#include "social/leaderboards/leaderboard_provider.h"
#include "ui/popups/announcements/arena_info_popup.h"
#include "ui/popups/announcements/tournament_popups.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

Ptr<TournamentRules> RulesOfTournament(const std::string& trackingId) {
  const auto tournament = TournamentEventManager::IsValid()
                              ? TournamentEventManager::Instance().GetTournament(trackingId)
                              : nullptr;
  if (!tournament || tournament->IsOver()) return nullptr;
  const auto rules = New<TournamentRules>();
  rules->ForCreatures = tournament->GetRules();
  rules->ForTeams = tournament->GetTeamRules();
  rules->IsEntered = tournament->IsSubscribed();
  return rules;
}

std::string HighScoreOfSeason() {
  const auto season =
      TournamentEventManager::IsValid()
          ? TournamentEventManager::Instance().GetEarliestTournamentSubscribed(TournamentType::Seasonal)
          : nullptr;
  if (!season) return NOT_AVAILABLE;
  return std::to_string(PlayerSave::Instance().Get<TournamentSave>().GetPlayerHighScore(season->TrackingId));
}

PlayerStatus& Status() { return *PlayerSave::Instance().PlayerStatus; }

void TakeOver(const Ptr<GetTournament_Response>& answer) {
  if (HasSucceeded(answer)) PlayerSave::Instance().Set(answer->Save.value_or(TournamentSave()));
  EventDelegate::FireTournamentLoaded();
}

// --- Entering

void BeginSeason(const ITournamentEvent& season, const SubscribeToTournament_Response& answer) {
  Status().Trophies = static_cast<int32_t>(answer.NewScore);
  EventDelegate::FirePlayerTrophiesChangedEvent();
  const auto parameters = New<Parameters>();
  parameters->addParam(PopupTrophyReset::TOURNAMENT_TITLE, season.GetSettings().TournamentTitle);
  parameters->addParam(PopupTrophyReset::TOURNAMENT_IMAGE, season.GetSettings().TournamentImage);
  parameters->addParam(PopupTrophyReset::SEASON_HIGH_SCORE_IS_RESETED, answer.IsScoreReset);
  PopupManager::Instance().Show(PopupTrophyReset::POPUP_ID, parameters);
}

void TakeOver(const Ptr<SubscribeToTournament_Response>& answer) {
  if (!HasSucceeded(answer)) return EventDelegate::FireTournamentSubscribed(nullptr, 0, 0);
  PlayerSave::Instance().Set(answer->Save.value_or(TournamentSave()));
  if (!answer->ModifiedResources.empty()) {
    FirebaseAnalyticsManager::TrackHardCashSpent(answer->ModifiedResources, "enter_tournament");
    ResourceManager::Instance().SetCurrencies(answer->ModifiedResources);
  }
  const auto tournament = TournamentEventManager::Instance().GetTournament(answer->SubscribedTournamentId);
  if (tournament) {
    PlayerSave::Instance().Get<TournamentSave>().SetPlayerScore(tournament->TrackingId, answer->NewScore);
    if (answer->NewScore != 0 && tournament->GetType() == TournamentType::Seasonal)
      BeginSeason(*tournament, *answer);
  }
  const int64_t alliancePoints = GuildProvider::Instance().HasGuild() ? answer->StartingAp : 0;
  EventDelegate::FireTournamentSubscribed(tournament, answer->NewScore, alliancePoints);
}

// --- Collecting

void ShowResult(const TournamentResult& result) {
  auto* const progression = PlayerSave::Instance().Get<TournamentSave>().Find(result.EventTrackingId);
  if (progression) {
    progression->RewardCollected = true;
    progression->FinalRank = result.FinalRank;
  }
  EventDelegate::FireTournamentEndedEvent(result.EventTrackingId, result.FinalRank);
  RewardCollection collection = CollectionOf(
      result, {.Origin = {.IsPurchase = true}, .WhenDone = &EventDelegate::FireTournamentRewardRedeemed});
  if (!progression || progression->TournamentType != TournamentType::Seasonal)
    return RewardCollectController::Instance().CollectRewards(std::move(collection));
  // A season ends with a popup of its own, which shows the rewards.
  const auto parameters = New<Parameters>();
  parameters->addParam(SeasonEndParameters::TOURNAMENT_ID, result.EventTrackingId);
  parameters->addParam(SeasonEndParameters::RANK, result.FinalRank);
  parameters->addParam(SeasonEndParameters::REWARDS, collection);
  PopupManager::Instance().Show("PopupSeasonRewardCap", parameters);
}

// The server may say that it takes longer, and push the rest.
template <class Told>
void TakeOverEnd(const Told& told) {
  if (told.Result == CommandResults::WAITING_FOR_ASYNC_RESPONSE) return;
  TournamentEventManager::Instance().EndWait();
  if (told.Result == CommandResults::OK) ShowResult(told);
}
void TakeOver(const PostTournament_Response& told) { TakeOverEnd(told); }
// Who comes back after the event's end finds what he hadn't collected among his missed rewards.
void ExplainRefusal(const EndTournament_Request& request, const EndTournament_Response& answer) {
  if (answer.Result == CommandResults::WAITING_FOR_ASYNC_RESPONSE) return;
  if (answer.Result != CommandResults::REWARD_ALREADY_COLLECTED) return EventDelegate::TellFailure();
  auto* const progression = PlayerSave::Instance().Get<TournamentSave>().Find(request.TournamentId);
  if (progression) progression->RewardCollected = true;
  ToasterNotificationCenter::Instance().Post("IDS_RESULT_REWARDS_COLLECTED");
  EventDelegate::FireTournamentRewardRedeemed();
}
void HearOfEnd(const EndTournament_Request& request, const Ptr<EndTournament_Response>& answer) {
  if (answer && !HasSucceeded(answer)) ExplainRefusal(request, *answer);
  if (answer && answer->Ok) return TakeOverEnd(*answer);
  TournamentEventManager::Instance().EndWait();
  EventDelegate::FireTournamentRewardRedeemed();
}

// --- Where the player stands in the season

void TakeOver(const UpdatePvPSeasonalRank_Response& told) {
  if (told.Result != CommandResults::OK) return;
  Status().CurrentPvPSeasonalRank = told.Rank;
  EventDelegate::FireCurrentPvPSeasonalRankUpdatedEvent();
}
void TakeOver(const UpdatePvPSeasonalWinLossScore_Response& told) {
  if (told.Result != CommandResults::OK) return;
  Status().CurrentPvPSeasonalWinLossScore = told.WinLossScore;
  EventDelegate::FireCurrentPvPSeasonalWinLossScoreUpdatedEvent();
}
void TakeOver(const GetGuildTotalScoreForFaceOff_Response& told) {
  if (told.Result == CommandResults::OK)
    EventDelegate::FireGetPlayerGuildTotalScore(told.AccountId, told.TotalScore);
}

// --- Brawls

// Only currencies: the exchange brings nothing else.
void AddCurrencies(const Reward::Rewards& rewards) {
  for (const auto& reward : rewards) {
    const auto currency = reward.As<RewardCurrency>();
    const auto resource = currency ? currency->GetResource() : nullptr;
    if (!resource) continue;
    ResourceManager::Instance().SetCurrencies(
        {{resource->TypeId, resource->GetCappedAmount(currency->ResourceAmount, false)}});
  }
}

// It tells of no rewards when there was nothing to exchange, or the server refused.
void TakeOver(const Ptr<BrawlCrestConversion_Response>& answer) {
  const auto converted = New<TypeAmount>();
  if (!HasSucceeded(answer)) return EventDelegate::FireBrawlCrestConvertedEvent(converted, {});
  Status().BrawlSeasonNumber = static_cast<int32_t>(answer->BrawlSeasonNumber);
  Status().BrawlCrestConversionEventId = answer->BrawlConversionEventId;
  if (!answer->ModifiedResources.empty()) {
    converted->ResourceType = static_cast<int32_t>(SorvelResourceType::BrawlCoins);
    converted->ResourceAmount = ResourceManager::Instance().GetCurrencyAmount(converted->ResourceType);
    ResourceManager::Instance().SetCurrencies(answer->ModifiedResources);
  }
  const auto rewards = RewardFactory::CreateRewardsFrom(answer->Rewards);
  AddCurrencies(rewards);
  EventDelegate::FireBrawlCrestConvertedEvent(converted, rewards);
}

void TakeOver(const SetHasSeenBrawlInfo_Response&) { Status().HasSeenBrawlInfoPopup = true; }

}  // namespace

const Setup TOURNAMENTS([](Engine::World& world) {
  DefineCommand<GetTournament_Request>(world, &TakeOver,
                                       {.WaitsForAnswer = true, .Refused = Refusal::Unasked});
  DefineCommand<SubscribeToTournament_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<EndTournament_Request>(world, DefinedCommand<EndTournament_Request>::Ended(&HearOfEnd),
                                       {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefinePush<PostTournament_Response>(world, &TakeOver);
  DefinePush<UpdatePvPSeasonalRank_Response>(world, &TakeOver);
  DefinePush<UpdatePvPSeasonalWinLossScore_Response>(world, &TakeOver);
  DefinePush<GetGuildTotalScoreForFaceOff_Response>(world, &TakeOver);
  DefineCommand<BrawlCrestConversion_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  DefineCommand<SetHasSeenBrawlInfo_Request>(world, &TakeOver);
  DefineManager<TournamentEventManager>(world);
  FetchAtStartUp<GetTournament_Request>(world, StartUpSave::MayFail);
  world.Get<SeasonalLeaderboard>().GetId = [] {
    return TournamentEventManager::IsValid() ? TournamentEventManager::Instance().GetSeasonalLeaderboardId()
                                             : 0;
  };
  DefinePlayerFact(world, "current_season_highscore_trophy", &HighScoreOfSeason);
  Answer<&RunningGame::RulesOfTournament>(&RulesOfTournament);
  ArenaInfoPopUpTrigger::IsEliteArenaOpen = [] {
    return TournamentEventManager::IsValid() && TournamentEventManager::Instance().IsEliteArenaEnabled() &&
           TournamentEventManager::Instance().GetCurrentSeasonalTournament();
  };
  Answer<&RunningGame::IsSubscribedToEliteArena>([] {
    return TournamentEventManager::IsValid() && TournamentEventManager::Instance().IsSubscribedToEliteArena();
  });
});

}  // namespace Zal
