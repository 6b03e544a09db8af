#include "backend/battle/matches.h"

#include <algorithm>

#include "analytics/hub/tracking_words.h"
#include "backend/battle/battle_ended.h"
#include "backend/player/status.h"
#include "backend/tracking/resource_report.h"
#include "base/support/guid.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {

using namespace Zal;

namespace {

int32_t CountFallen(Match& match, int32_t side) {
  return static_cast<int32_t>(std::ranges::count_if(match.Field().Fighters, [&](const auto& fighter) {
    return fighter->Side == side && fighter->IsDead();
  }));
}

// Why a battle of this kind pays.
ChangeReason ReasonOf(GameMode mode) {
  namespace In = TrackingContextType;
  namespace By = TrackingSubContextType;
  const auto reason = [](const char* context, const char* subContext) {
    return ChangeReason{context, subContext, "MatchEnded", "na", TrackingEconomicChangeType::Gameplay};
  };
  switch (mode) {
    case GameMode::Seasonal:
      return reason(In::Tournament, By::SeasonalBattleEnd);
    case GameMode::Tournament:
      return reason(In::Tournament, By::LiveOpsTournamentBattleEnd);
    case GameMode::Campaign:
    case GameMode::Battle_Tuto:
      return reason(In::Battle, By::CampaignMode);
    case GameMode::PvEChallenge:
      return reason(In::Challenge, By::BattleEnd);
    case GameMode::Raid:
      return reason(In::Battle, By::RaidEnd);
    case GameMode::Tour:
      return reason(In::TTE, By::TrackBattle);
    case GameMode::TourRaid:
      return reason(In::TTE, By::TrackBattleRaid);
    case GameMode::Brawl:
      return reason(In::BrawlBattle, By::BrawlBattleEnd);
    case GameMode::IOT_BATTLE:
    case GameMode::IOT_BOSS_BATTLE:
      return reason(In::IOT, By::IOT_BATTLES);
    default:
      return reason(In::Battle, By::BattleEnd);
  }
}

// Everybody is paid before he hears of the end, so that nothing is lost when he doesn't see it.
void PayPlayers(World& world, Match& match, MatchUpdate_MatchEnded& end) {
  const GameMode mode = match.Setup.Mode == GameMode::Seasonal ? GameMode::Pvp_Legacy : match.Setup.Mode;
  for (const MatchSetup::Seat& seat : match.Setup.Seats) {
    const auto isKnown = [&](const auto& reward) { return reward->AccountId == seat.Account; };
    const auto player = match.HasPlayer(seat.Account) ? world.FindAccount(seat.Account) : nullptr;
    if (!player || std::ranges::any_of(end.MatchRewards, isKnown)) continue;
    player->Act([&] {
      const auto reward = New<MatchReward>();
      reward->AccountId = seat.Account;
      end.MatchRewards.push_back(reward);
      const ResourceReport report(*player);
      Payout payout(*player);
      player->Did(BattleEnded{match, mode, seat.Side, end.WinnerTeamIndex == seat.Side,
                              end.WinnerTeamIndex == MatchUpdate_MatchEnded::DRAW,
                              CountFallen(match, 1 - seat.Side), &payout, &end, reward.Get()});
      reward->Rewards = payout.Rewards();
      end.TotalLifetimeScore.push_back({seat.Account, player->Get<Status>().MatchWinCount});
      report.TellClient(ReasonOf(match.Setup.Mode));
    });
  }
  for (const auto& reward : end.MatchRewards) {
    const auto player = world.FindAccount(reward->AccountId);
    player->Act([&] { player->Get<UnreadMatchEnd>().End = *OrvexNet::SfcSerializer::ToMap(end); });
  }
}

}  // namespace

std::shared_ptr<Match> Matches::Find(const Account& player) const {
  for (const auto& [_, match] : _byLoop) {
    if (!match->IsOver() && match->HasPlayer(player.Id)) return match;
  }
  return nullptr;
}

std::shared_ptr<Match> Matches::Find(const std::string& loopId) const {
  const auto match = _byLoop.find(loopId);
  return match == _byLoop.end() ? nullptr : match->second;
}

std::shared_ptr<Match> Matches::Begin(World& world, MatchSetup setup) {
  std::erase_if(_byLoop, [](const auto& match) { return match.second->IsOver(); });
  const auto match = std::make_shared<Match>(world, Orvex::Guid::NewGuid().ToText(), std::move(setup));
  match->OnEnded = [&world](Match& ended, MatchUpdate_MatchEnded& end) { PayPlayers(world, ended, end); };
  _byLoop[match->LoopId] = match;
  match->Invite();
  return match;
}

void Matches::PlayOutAll() {
  for (const auto& [_, match] : _byLoop) match->PlayOutNow();
}

}  // namespace Backend
