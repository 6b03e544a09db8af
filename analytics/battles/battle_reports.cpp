#include "analytics/battles/battle_reports.h"

#include <algorithm>

#include "analytics/battles/battle_facts.h"
#include "analytics/battles/mode_reports.h"
#include "analytics/challenges/challenge_reports.h"
#include "analytics/hub/tracking_words.h"
#include "analytics/service/creature_items.h"
#include "base/support/guid.h"
#include "battle/model/match_result_unit.h"
#include "commands/tours/tour_messages.h"
#include "core/prefs/local_data_manager.h"
#include "data/framework/data_constants.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/family_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "events/match_events.h"
#include "events/player_events.h"
#include "features/tours/tour_helper.h"
#include "features/tours/tour_reports.h"
#include "net/protocol/sfc_serializer.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"

namespace Zal {

using namespace Kestova::Analytics;

namespace {

using Battle = BattleEndEventParameters;
using Side = BattleFacts::Side;

constexpr const char* HEALTH = "player_battle_creatures_remaining_hp";
constexpr const char* PLACE = "creature_position_index";
constexpr const char* SEARCH_START = "matchmaking_start_time";
constexpr const char* TROPHIES_TOLD = "trophies_told";  // whose, and how many he had then

// Which of the player's creatures are told, and what of them.
struct Telling {
  bool WholeTeam = false;             // also those who never fought
  bool Participation = false;         // whether each has fought
  bool Health = true;                 // before and after
  bool Deeds = false, Kills = false;  // what the server has counted; or of that, the defeated alone
};

Telling TellingOf(GameMode mode) {
  switch (mode) {
    case GameMode::Raid:
    case GameMode::Tour:
    case GameMode::TourRaid:
      return {};
    case GameMode::IOT_BATTLE:
    case GameMode::IOT_BOSS_BATTLE:
      return {.Deeds = true};
    case GameMode::PvEChallenge:
      return {.Participation = true};
    case GameMode::Battle_Tuto:
    case GameMode::Campaign:
      return {.Participation = true, .Health = false, .Kills = true};
    default:
      return {.WholeTeam = true, .Participation = true, .Deeds = true};
  }
}

void AddDeeds(std::map<std::string, int32_t>& stats, const MatchResultUnit& unit) {
  const auto points = [](int64_t number) { return int32_t(DataConstants::FromLong(number)); };
  stats[PLACE] = int32_t(unit.UnitPositionIndexBattleEnd);
  stats["nb_takedowns"] = int32_t(unit.NbTakedowns);
  stats["total_damages"] = points(unit.TotalDamage);
  stats["total_healing"] = points(unit.TotalHealing);
  stats["total_swap_abilities_triggered"] = int32_t(unit.SwapInTriggered);
  stats["total_escape_abilities_triggered"] = int32_t(unit.OnEscapeTriggered);
  stats["total_selected_for_swaps"] = int32_t(unit.SwitchCount);
  stats["last_round_alive"] = int32_t(unit.LastAliveTurn);
  stats["total_swap_outs_from_abilities"] = int32_t(unit.ReturnToHandBySelf);
  stats["total_swap_out_forced_by_opponent"] = int32_t(unit.ReturnToHandByOther);
}

std::vector<std::string> CreaturesOf(const Battle& battle, bool isWholeTeam) {
  std::vector<std::string> species;
  const auto me = battle.MatchData.GetMyPlayer();
  if (isWholeTeam && me)
    for (const auto& creature : me->Deck) species.push_back(creature->CreatureDataId);
  if (species.empty())
    for (const auto& unit : battle.PlayerUnits)
      if (unit) species.push_back(unit->CreatureId);
  return species;
}

// As it was before the battle, and after it.
UniquePlayerItemUsage UsageIn(const Battle& battle, const Creature& creature, const Telling& telling) {
  const std::string& species = creature.CreatureDataId;
  const auto unit = std::ranges::find_if(
      battle.PlayerUnits, [&](const Ref<Unit>& one) { return one && one->CreatureId == species; });
  const bool hasFought = unit != battle.PlayerUnits.end();
  UniquePlayerItem before = ItemOf(creature, creature.Level, Moment::AfterAnswer);
  before.Properties = PropertiesOf(*creature.Data, species, &creature,
                                   telling.Participation ? std::optional(hasFought) : std::nullopt);
  before.Stats.emplace();
  UniquePlayerItem after = before;
  if (hasFought && telling.Health) {
    (*before.Stats)[HEALTH] = (*unit)->BaseHp;
    (*before.Stats)[PLACE] = (*unit)->UnitTeamIndexBattleStart;
    (*after.Stats)[HEALTH] = std::max((*unit)->CurrentHp, 0);
  }
  const auto result = std::ranges::find_if(battle.MatchResultUnits, [&](const auto& one) {
    return one->OwnerAccountId == RunningGame::Current().AccountId() && one->CreatureId == species;
  });
  if (result != battle.MatchResultUnits.end()) {
    if (telling.Deeds) AddDeeds(*after.Stats, **result);
    if (telling.Kills) (*after.Stats)["nb_takedowns"] = int32_t((*result)->NbTakedowns);
  }
  return UsageOf(UniquePlayerItemChangeType::Unchanged, before, after);
}

std::vector<UniquePlayerItemUsage> UsedCreatures(const Battle& battle) {
  const Telling telling = TellingOf(battle.GameMode);
  std::vector<UniquePlayerItemUsage> used;
  for (const std::string& species : CreaturesOf(battle, telling.WholeTeam)) {
    const auto creature = PlayerSave::Instance().GetOwnedCreature(species);
    if (creature && creature->Data) used.push_back(UsageIn(battle, *creature, telling));
  }
  return used;
}

// Those of the computer. Other players' creatures are their own affair, and a raid's are told otherwise.
std::vector<NpcUsage> Opponents(const Battle& battle) {
  std::vector<NpcUsage> opponents;
  if (!BattleFacts::IsAgainstComputer(battle) || battle.GameMode == GameMode::Raid) return opponents;
  const bool areBoostsKnown = PlayerSave::Instance().IsFeatureUnlocked("AEPs");
  for (const Ref<Unit>& unit : battle.OpponentUnits) {
    const auto species = unit ? unit->CreatureData() : nullptr;
    if (!species) continue;
    std::vector<UniquePlayerItemResource> boosts;
    if (areBoostsKnown)
      boosts = {{"aep", "ae_attack", unit->AttackAepLvl},
                {"aep", "ae_health", unit->HealthAepLvl},
                {"aep", "ae_speed", unit->SpeedAepLvl}};
    opponents.push_back(
        {.NpcChangeType = NpcChangeType::Unchanged,
         .InitialState = Npc{.NpcType = species->DevName,
                             .NpcSubType = species->Rarity()->DevName,
                             .NpcLevel = unit->Level,
                             .NpcResources = std::move(boosts),
                             .NpcStats = {{{HEALTH, std::max(unit->CurrentHp, 0)}}},
                             .NpcProperties = {{{"creature_id", unit->CreatureId},
                                                {"creature_class", species->CreatureClass()->DevName},
                                                {"creature_family", species->Family()->DevName}}}}});
  }
  return opponents;
}

// Both kinds of outcome have the same order.
template <class Outcome>
Outcome OutcomeOf(const Battle& battle) {
  constexpr std::string_view RESULTS[] = {"Win", "Lose", "Draw", "Canceled"};
  return Outcome(std::ranges::find(RESULTS, BattleFacts::ResultOf(battle)) - std::begin(RESULTS));
}

std::map<std::string, int32_t> StatsOf(const Battle& battle) {
  std::map<std::string, int32_t> stats = {
      {"player_nb_kills", BattleFacts::CountFallen(battle, Side::Theirs)},
      {"nb_turns_played", battle.TurnCounter},
      {"duration", int32_t(battle.Duration)},
      {"did_first_move", battle.FirstMovePlayer == RunningGame::Current().AccountId() ? 1 : 0}};
  Properties actions;
  BattleFacts::AddActions(actions, battle);
  for (const char* const name : {"player_nb_autoplay_turns", "player_nb_actions_played"})
    stats[name] = GetProperty<int32_t>(actions, name).value_or(0);
  return stats;
}

// With the reward of its last battle. The player's save doesn't know of the battle yet.
void EndTour(const Battle& battle) {
  const auto tour = battle.TourMatchResult ? TourHelper::GetTourBattleEvent() : nullptr;
  if (!tour || battle.MatchRewards.empty()) return;
  TourMatchResult result;
  OrvexNet::SfcSerializer::InitializeObject(result, *battle.TourMatchResult);
  if (result.TourSaveProgress && result.NodeIndex + 1 == std::ssize(tour->BattleNodeList))
    TourReports::EndTrack(*tour, *result.TourSaveProgress);
}

// In most kinds of battle, none are at stake. The save hears of them after the battle; a start of the game has brought it up to
// date. Who left before he had seen the result hears of it again, and it counts once.
void TellTrophies(int32_t change) {
  if (change == 0) return;
  const bool isInBattle = IsAt(GameState::Battle);
  const int32_t balance = PlayerSave::Instance().PlayerStatus->Trophies + (isInBattle ? change : 0);
  const std::string told = Orvex::Format("{0} {1}", RunningGame::Current().AccountId(), balance);
  LocalDataManager& device = LocalDataManager::Instance();
  if (device.LoadStringEntry(TROPHIES_TOLD, "") == told) return;
  device.SaveSingleEntry(TROPHIES_TOLD, told);
  const bool isGain = change > 0;
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::ResourceChanged,
      {{"resource_transaction_id", "None"},
       {"timestamp", Orvex::DateTime::UtcNow().ToText()},
       {"resource_id", "None"},
       {"resource_name", "Trophy"},
       {"resource_balance", balance},
       {"description", "Trophy"},
       {"resource_delta_type", isGain ? "In" : "Out"},
       {"transaction_type", isGain ? TrackingTransactionType::Collect : TrackingTransactionType::Lose},
       {"game_context", TrackingContextType::Battle},
       {"economic_change_type", TrackingEconomicChangeType::Gameplay}});
}

}  // namespace

UpiPvpPlayer BattleReports::ToPvpPlayer() const {
  const auto id = Orvex::Guid::Parse(_battle->UpiPvpMatchUuid);
  return {.RequestEpochMs = LocalDataManager::Instance().LoadLongEntry(SEARCH_START, -1),
          .UpiPvpMatchUUID = id ? std::optional(Uuid(*id)) : std::nullopt,
          .Outcome = OutcomeOf<UpiPvpOutcome>(*_battle),
          .UsedUniquePlayerItems = UsedCreatures(*_battle),
          .UsedNpcs = Opponents(*_battle),
          .GameplayStats = StatsOf(*_battle)};
}

UpiGameplayEpisode BattleReports::ToEpisode() const {
  return {.UsedUniquePlayerItems = UsedCreatures(*_battle),
          .DurationMs = int32_t(_battle->Duration * 1000),
          .Outcome = OutcomeOf<UpiGameplayOutcomeType>(*_battle)};
}

void BattleReports::OnEnabled() {
  _listeners.Add(EventDelegate::MatchStarted, [this](const auto&) {
    _campaignBefore = PlayerSave::Instance().Get<CampaignProgression>();
  });
  _listeners.Add(EventDelegate::TrackTrophyChanged, &TellTrophies);
  _listeners.Add(EventDelegate::BattleEndTracking, this, &BattleReports::Tell);
}

void BattleReports::Tell(const Ptr<BattleEndEventParameters>& battle) {
  if (battle->MatchData.MatchTeams.empty()) return;
  _battle = battle;
  if (auto report = CountAndReport(*battle, _campaignBefore))
    AnalyticsUtilities::LogEvent(report->Event, std::move(report->Properties));
  _battle = nullptr;
  // Some battles begin without a search, and would have this time.
  LocalDataManager::Instance().DeleteStoredEntry(SEARCH_START);

  const auto& challenge = battle->ChallengeProgression;
  if (challenge && ChallengeReports::IsOver(*challenge)) ChallengeReports::TellEnd(*challenge);
  EndTour(*battle);
}

}  // namespace Zal
