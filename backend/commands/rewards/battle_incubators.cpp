// Incubators from battles: those of the arena and of the brawl, which take their time in one of four places, and the one
// of the day, which the creatures fill that a player defeats.
#include <algorithm>

#include "backend/battle/battle_ended.h"
#include "backend/framework/area.h"
#include "backend/framework/beginning.h"
#include "backend/framework/command_table.h"
#include "backend/framework/developers.h"
#include "backend/framework/live_events.h"
#include "backend/goals/play_deeds.h"
#include "backend/player/advertisements.h"
#include "backend/player/status.h"
#include "backend/rewards/payout.h"
#include "commands/battle_incubators/battle_incubator_messages.h"
#include "commands/battle_incubators/battle_incubator_util.h"
#include "commands/battle_incubators/daily_incubator_messages.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/events/creature_events.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/settings/game_mode_static_data.h"
#include "data/records/settings/game_settings_configuration.h"
#include "data/records/store/ads_configuration.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {

using namespace Zal;

namespace {

struct Incubators : BattleIncubatorSave {
  static constexpr const char* KIND = "battle-incubators";
  void Describe(Engine::Fields& fields) {
    BattleIncubatorSave::Describe(fields);
    fields("next", NextId);
  }
  int64_t NextId = 1;
};

struct DailyIncubators {
  static constexpr const char* KIND = "daily-battle-incubators";
  void Describe(Engine::Fields& fields) { fields("dil", List); }
  DailyBattleIncubators List;
};

using State = BattleIncubator::State;
using DailyState = DailyBattleIncubator::State;
using IncubatorType = CollectingIncubatorRequirement::IncubatorType;

// --- Winning one

void PayIncubator(Account& player, const BattleEnded& battle) {
  const bool isBrawl = battle.Mode == GameMode::Brawl;
  if (!battle.IsWon || (battle.Mode != GameMode::Pvp_Legacy && !isBrawl)) return;
  const auto arena = ArenaOf(player, battle);
  const auto choice = !arena    ? nullptr
                      : isBrawl ? arena->BrawlRewardBattleIncubatorsList.GetNoWarning()
                                : arena->RewardBattleIncubatorsList.GetNoWarning();
  if (!choice || choice->RewardBattleIncubators.empty()) return;
  Incubators& incubators = player.Get<Incubators>();
  if (std::ssize(incubators.BattleIncubatorList) >= BattleIncubatorSave::SLOT_COUNT) {
    battle.Reward->IsSlotsFull = true;
    return;
  }
  const auto& all = choice->RewardBattleIncubators;
  const int32_t drawn = player.World.Random.Next(0, static_cast<int32_t>(all.size()));
  const int64_t id = incubators.NextId;
  battle.Pay->Give(all[static_cast<size_t>(drawn)].Get());
  if (const auto won = player.Get<Incubators>().Find(id)) {
    won->MatchArenaLevel = arena->TypeId;
    (isBrawl ? incubators.LastBrawlBattleIncubatorId : incubators.LastPvpBattleIncubatorId) = id;
  }
}

// Whatever it was won by.
void Keep(Account& player, const BattleIncubatorWon& won) {
  const auto reward = won.Incubator.As<RewardBattleIncubatorData>();
  Incubators& incubators = player.Get<Incubators>();
  const auto incubator = New<BattleIncubator>();
  incubator->IncubatorId = incubators.NextId++;
  incubator->SetState(State::New);
  incubator->RewardId = reward->IncubatorResource.Guid;
  incubator->IncubatorAsset = reward->IncubatorIcon.Guid;
  incubator->IncubatingTime = reward->IncubatingTime;
  incubators.BattleIncubatorList.push_back(incubator);
}

// --- What the player does with it

// Their time passes while nobody looks.
Incubators& RefreshIncubators(Account& player) {
  Incubators& incubators = player.Get<Incubators>();
  const int64_t now = player.World.Clock.Time();
  for (const Ptr<BattleIncubator>& incubator : incubators.BattleIncubatorList) {
    // One that is yet to begin was started by a wrong clock.
    incubator->IncubatingStartTime = std::min(incubator->IncubatingStartTime, now);
    if (incubator->IncubatorState() == State::Unlocked && !incubator->IsIncubating(now))
      incubator->SetState(State::OpenReady);
  }
  return incubators;
}

BattleIncubator& IncubatorOf(Account& player, int64_t id) {
  const Incubators& incubators = RefreshIncubators(player);
  if (incubators.BattleIncubatorList.empty()) throw Refused(CommandResults::BATTLE_INCUBATOR_LIST_EMPTY);
  const auto incubator = incubators.Find(id);
  if (!incubator) throw Refused(CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE);
  return *incubator;
}

void Read(Session& session, const ReadBattleIncubator_Request& request,
          ReadBattleIncubator_Response& answer) {
  BattleIncubator& incubator = IncubatorOf(*session.Player, request.IncubatorId);
  if (incubator.IncubatorState() == State::New) incubator.SetState(State::Locked);
  answer.Incubator = New<BattleIncubator>(incubator);
}

void Unlock(Session& session, const UnlockBattleIncubator_Request& request,
            UnlockBattleIncubator_Response& answer) {
  BattleIncubator& incubator = IncubatorOf(*session.Player, request.IncubatorId);
  const int64_t now = session.World->Clock.Time();
  const bool isStarted = incubator.IncubatorState() > State::Locked;
  if (isStarted || !session.Player->Get<Incubators>().CanStart(now))
    throw Refused(CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE);
  incubator.SetState(State::Unlocked);
  incubator.IncubatingStartTime = now;
  answer.Incubator = New<BattleIncubator>(incubator);
  session.Player->Did(IncubatorStarted());
}

// The client's clock may be a little ahead: what it shows as ready can be opened.
constexpr int64_t PATIENCE = 2;

void PayForTimeLeft(const BattleIncubator& incubator, const OpenBattleIncubator_Request& request,
                    Payout& payout, Account& player) {
  const int64_t left = incubator.SecondsLeft(player.World.Clock.Time());
  if (left <= PATIENCE) return;
  const std::string& event = request.PvPIncubatorCostReductionEvent;
  const auto reduction =
      event.empty() ? nullptr : FindRunningEvent<PvPIncubatorCostReductionEvent>(player.World, event);
  if (!event.empty() && !reduction) throw Refused(CommandResults::ERROR_WITH_EVENT);
  const auto price = BattleIncubatorUtil::PriceToOpen(left, reduction);
  if (request.SkipCost && left <= AdPlacementData::SECONDS_SPARED + PATIENCE) {
    CountAdvertisement(player, AdPlacementName::BATTLE_INCUBATOR, std::to_string(incubator.IncubatorId));
    return;
  }
  if (!price || request.SkipCost) throw Refused(CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE);
  payout.Take({price}, CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE);
  player.Did(IncubatorSpedUp());
}

void Open(Session& session, const OpenBattleIncubator_Request& request,
          OpenBattleIncubator_Response& answer) {
  Account& player = *session.Player;
  answer.Incubator = New<BattleIncubator>(IncubatorOf(player, request.IncubatorId));
  Payout payout(player);
  payout.Incubators = IncubatorType::PVP;
  PayForTimeLeft(*answer.Incubator, request, payout, player);
  player.Get<Incubators>().RemoveBattleIncubator(request.IncubatorId);
  payout.Give(answer.Incubator->Reward());
  payout.Tell(answer);
}

void Shorten(Account& player, const WaitShortened& wait) {
  if (wait.Placement != AdPlacementName::BATTLE_INCUBATOR) return;
  const auto& all = RefreshIncubators(player).BattleIncubatorList;
  const auto meant = std::ranges::find_if(
      all, [&](const auto& one) { return std::to_string(one->IncubatorId) == wait.Purpose; });
  if (meant == all.end() || !(*meant)->IsIncubating(player.World.Clock.Time())) return;
  (*meant)->ConsumedAds++;
  RefreshIncubators(player);
  wait.Answer.Incubators.emplace();
  for (const auto& one : all) wait.Answer.Incubators->push_back(New<BattleIncubator>(*one));
  wait.IsKnown = true;
}

// --- The one of the day

Ptr<DailyBattleIncubator> NewDailyIncubator(Account& player) {
  const auto incubator = New<DailyBattleIncubator>();
  const auto arena = DataManager::Instance().GetArenaDataByTrophies(player.Get<Status>().Trophies);
  incubator->SetState(DailyState::New);
  incubator->EarnedArenaId = arena ? arena->TypeId : 0;
  return incubator;
}

// The first one is there from the beginning. The next one comes when the wait is over.
DailyBattleIncubators& DailyOf(Account& player) {
  DailyBattleIncubators& incubators = player.Get<DailyIncubators>().List;
  const int64_t now = player.World.Clock.Time();
  if (!incubators.empty()) incubators[0]->EarnedTime = std::min(incubators[0]->EarnedTime, now);
  const bool isOver = !incubators.empty() && incubators[0]->CollectingState() == DailyState::Cooldown &&
                      now >= incubators[0]->CooldownEnd();
  if (isOver) incubators.erase(incubators.begin());
  if (incubators.empty()) incubators.push_back(NewDailyIncubator(player));
  return incubators;
}

// What the present one has no room for goes to the next one. While the player waits for that, nothing counts.
void AddPoints(Account& player, int32_t points) {
  DailyBattleIncubators& incubators = DailyOf(player);
  if (incubators[0]->CollectingState() == DailyState::Cooldown) return;
  const auto settings = GetConfiguration<GameSettingsConfiguration>();
  const size_t most =
      settings ? static_cast<size_t>(std::max(settings->DailyBattleIncubatorStackSize, 1)) : 1;
  for (size_t i = 0; i < most && points > 0; i++) {
    if (i == incubators.size()) incubators.push_back(NewDailyIncubator(player));
    DailyBattleIncubator& incubator = *incubators[i];
    const int32_t added =
        std::clamp(DailyBattleIncubator::RequiredPoints() - incubator.CurrentPoints, 0, points);
    incubator.CurrentPoints += added;
    points -= added;
  }
}

DailyBattleIncubators Copy(const DailyBattleIncubators& incubators) {
  DailyBattleIncubators copies;
  for (const auto& incubator : incubators) copies.push_back(New<DailyBattleIncubator>(*incubator));
  return copies;
}

void PayPoints(Account& player, const BattleEnded& battle) {
  const auto rules = DataManager::Instance().GetGameModeStaticData(battle.Mode);
  const int32_t points = rules ? rules->VictoryPointPerDinoDefeated * battle.Defeated : 0;
  if (points <= 0) return;
  const bool counts = DailyOf(player)[0]->CollectingState() != DailyState::Cooldown;
  AddPoints(player, points);
  battle.Reward->VictoryPoint = counts ? points : 0;
  for (const auto& incubator : DailyOf(player))
    battle.Reward->DailyIncubators.push_back(OrvexNet::SfcSerializer::ToMap(*incubator));
}

void OpenDaily(Session& session, const OpenDailyBattleIncubator_Request&,
               OpenDailyBattleIncubator_Response& answer) {
  Account& player = *session.Player;
  DailyBattleIncubator& incubator = *DailyOf(player)[0];
  if (incubator.CollectingState() == DailyState::Cooldown || !incubator.IsFull())
    throw Refused(CommandResults::BATTLE_INCUBATOR_FAIL_TO_CHANGE);
  const auto arena = DataManager::Instance().GetArenaDataByTrophies(player.Get<Status>().Trophies);
  if (!arena) throw Refused(CommandResults::FAILED);
  incubator.SetState(DailyState::Cooldown);
  incubator.CurrentPoints = 0;
  incubator.EarnedTime = session.World->Clock.Time();
  Payout payout(player);
  payout.Incubators = IncubatorType::DailyBattle;
  payout.Give(
      DailyBattleIncubator::RewardIn(*arena, RunningGame::Current().HasActiveSubscription()).GetNoWarning());
  answer.DailyIncubatorList = Copy(DailyOf(player));
  payout.Tell(answer);
}

void SetDaily(Session& session, const SetDailyBattleIncubator_Request& request,
              SetDailyBattleIncubator_Response& answer) {
  RequireDeveloper(session);
  DailyBattleIncubators& incubators = DailyOf(*session.Player);
  if (request.ResetDailyIncubator) {
    incubators.erase(incubators.begin());
  } else {
    const int64_t most = DailyBattleIncubator::RequiredPoints();
    incubators[0]->CurrentPoints = static_cast<int32_t>(std::clamp<int64_t>(request.Points, 0, most));
  }
  answer.DailyIncubatorList = Copy(DailyOf(*session.Player));
}

}  // namespace

const Area BATTLE_INCUBATORS([](CommandTable& commands) {
  commands.Add<BattleIncubatorList_Request>(
      [](Session& session, const BattleIncubatorList_Request&, BattleIncubatorList_Response& answer) {
        answer.Incubators = RefreshIncubators(*session.Player);
      });
  commands.Add<ReadBattleIncubator_Request>(&Read);
  commands.Add<UnlockBattleIncubator_Request>(&Unlock);
  commands.Add<OpenBattleIncubator_Request>(&Open);
  commands.Add<GetDailyBattleIncubatorList_Request>([](Session& session,
                                                       const GetDailyBattleIncubatorList_Request&,
                                                       GetDailyBattleIncubatorList_Response& answer) {
    answer.DailyIncubatorList = Copy(DailyOf(*session.Player));
  });
  commands.Add<ReadDailyBattleIncubator_Request>([](Session& session, const ReadDailyBattleIncubator_Request&,
                                                    ReadDailyBattleIncubator_Response& answer) {
    DailyBattleIncubator& incubator = *DailyOf(*session.Player)[0];
    if (incubator.CollectingState() == DailyState::New) incubator.SetState(DailyState::PointCollect);
    answer.DailyIncubatorList = Copy(DailyOf(*session.Player));
  });
  commands.Add<OpenDailyBattleIncubator_Request>(&OpenDaily);
  commands.Add<SetDailyBattleIncubator_Request>(&SetDaily);
});
const Area BATTLE_INCUBATOR_DEEDS([](Deeds& deeds) {
  deeds.On<ProfileReset>(
      [](Account& player, const ProfileReset&) { player.Forget<Incubators, DailyIncubators>(); });
  deeds.On<BattleEnded>(&PayIncubator);
  deeds.On<BattleEnded>(&PayPoints);
  deeds.On<BattleIncubatorWon>(&Keep);
  deeds.On<WaitShortened>(&Shorten);
});

}  // namespace Backend
