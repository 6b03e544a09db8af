#include "analytics/battles/battle_facts.h"

#include <algorithm>

#include "battle/match/match_controller.h"
#include "battle/match/unit_manager.h"
#include "commands/battle_incubators/battle_incubator.h"
#include "commands/battle_incubators/daily_battle_incubator.h"
#include "commands/rewards/single_rewards.h"
#include "creatures/stats/creature_helper.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/family_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

using Side = BattleFacts::Side;
using Battle = BattleEndEventParameters;
using Units = Battle::Units;
using Texts = std::vector<std::string>;
using Numbers = std::vector<int32_t>;

std::string PrefixOf(Side side) { return side == Side::Mine ? "player_" : "opponent_"; }

// --- Boosts

struct BoostLevels {
  int32_t Attack = 0, Health = 0, Speed = 0;
};

BoostLevels BoostsOf(const Ref<Unit>& unit) {
  return {unit->AttackAepLvl, unit->HealthAepLvl, unit->SpeedAepLvl};
}
BoostLevels BoostsOf(const Ptr<Creature>& creature) {
  using Kind = AepTierData::AttributeType;
  const auto levelOf = [&](Kind kind) { return CreatureHelper::GetBoost(*creature, kind).Level; };
  return {levelOf(Kind::Attack), levelOf(Kind::Health), levelOf(Kind::Speed)};
}

// None are told before the player knows boosts.
template <class Fighters>
Properties BoostsOfAll(const Fighters& fighters) {
  std::vector<std::any> all;
  if (!PlayerSave::Instance().IsFeatureUnlocked("AEPs")) {
    all.emplace_back(Properties{{NOT_AVAILABLE, std::string(NOT_AVAILABLE)}});
  } else {
    for (const auto& fighter : fighters) {
      if (!fighter) continue;
      const BoostLevels levels = BoostsOf(fighter);
      all.emplace_back(
          Properties{{"ae_attack", levels.Attack}, {"ae_health", levels.Health}, {"ae_speed", levels.Speed}});
    }
  }
  return {{"data", all}};
}

// --- Creatures

// The lists that reports give of creatures, each under a name of its own.
struct CreatureLists {
  Texts Ids, Names, Families, Rarities, Classes, Skins;
  Numbers Levels, Health, HealthLeft, Strengths, Places;
  int32_t Strength = 0;

  void Add(const std::string& id, int32_t level, const Ptr<CreatureStaticData>& species) {
    Ids.push_back(id);
    Levels.push_back(level);
    if (!species) return;
    const int32_t strength = species->Rarity()->GetMetascore(level);
    Names.push_back(species->DevName);
    Families.push_back(species->Family()->DevName);
    Rarities.push_back(species->Rarity()->DevName);
    Classes.push_back(species->CreatureClass()->DevName);
    Strengths.push_back(strength);
    Strength += strength;
  }
};

CreatureLists ListsOf(const Units& units) {
  CreatureLists lists;
  for (const Ref<Unit>& unit : units) {
    if (!unit) continue;
    const auto skin = unit->CreatureData() ? unit->CreatureData()->GetCreatureSkin(unit->SkinId) : nullptr;
    lists.Add(unit->CreatureId, unit->Level, unit->CreatureData());
    lists.Health.push_back(unit->BaseHp);
    lists.HealthLeft.push_back(std::max(unit->CurrentHp, 0));
    lists.Places.push_back(unit->UnitTeamIndexBattleStart);
    if (unit->CreatureData()) lists.Skins.push_back(skin ? skin->DevName : "");
  }
  return lists;
}

using Deck = std::vector<Ptr<Creature>>;

void AddTeam(Properties& report, const Deck& deck, Side side, bool isComputer) {
  CreatureLists lists;
  for (const auto& creature : deck)
    if (creature)
      lists.Add(creature->CreatureDataId, creature->Level,
                DataLink<CreatureStaticData>(creature->CreatureDataId).GetNoWarning());
  const std::string prefix = PrefixOf(side) + "team_";
  const auto add = [&](const char* name, std::any value) {
    report[prefix + name] = isComputer ? std::any(std::string(NOT_AVAILABLE)) : std::move(value);
  };
  add("metascore", lists.Strength);
  add("creature_ids", lists.Ids);
  add("creature_name", lists.Names);
  add("creatures_family", lists.Families);
  add("creatures_rarity", lists.Rarities);
  add("creatures_class", lists.Classes);
  add("creatures_level", lists.Levels);
  report[prefix + "creatures_aet"] = BoostsOfAll(deck);
}

}  // namespace

// --- How it ended

std::string BattleFacts::ResultOf(const Battle& battle) {
  const auto mine = battle.MatchData.GetMyTeam();
  if (battle.IsMatchCanceled) return "Canceled";
  if (mine && battle.WinnerTeamIndex == mine->TeamIndex) return "Win";
  return battle.WinnerTeamIndex == MatchUpdate_MatchEnded::DRAW ? "Draw" : "Lose";
}

bool BattleFacts::IsAgainstComputer(const Battle& battle) { return battle.MatchData.IsFirstOpponentAIOnly(); }

int32_t BattleFacts::CountFallen(const Battle& battle, Side side) {
  const auto mine = battle.MatchData.GetMyTeam();
  const auto seats = mine ? mine->GetPlayerSeatIdList() : std::vector<int64_t>();
  const int32_t won = battle.GetTeamFinalScore(seats);
  if (side == Side::Theirs) return won;
  int64_t all = 0;
  for (const auto& seat : battle.FinalScores) all += seat.Value;
  return int32_t(all) - won;
}

void BattleFacts::AddFallen(Properties& report, const Battle& battle) {
  report["player_nb_kills"] = CountFallen(battle, Side::Theirs);
  report["opponent_nb_kills"] = CountFallen(battle, Side::Mine);
}

void BattleFacts::AddActions(Properties& report, const Battle& battle) {
  const auto mine = battle.MatchData.GetMyTeam();
  for (const Side side : {Side::Mine, Side::Theirs}) {
    report[PrefixOf(side) + "nb_actions_played"] = 0;
    report[PrefixOf(side) + "nb_autoplay_turns"] = 0;
  }
  for (const auto& counter : battle.ActionCounters) {
    const Side side = mine && counter.Key == mine->TeamIndex ? Side::Mine : Side::Theirs;
    report[PrefixOf(side) + "nb_actions_played"] = int32_t(counter.Value);
    report[PrefixOf(side) + "nb_autoplay_turns"] = std::max(battle.TurnCounter - int32_t(counter.Value), 0);
  }
}

// --- Who fought

void BattleFacts::AddFighters(Properties& report, const Battle& battle, Side side) {
  const Units& units = side == Side::Mine ? battle.PlayerUnits : battle.OpponentUnits;
  const CreatureLists lists = ListsOf(units);
  const std::string prefix = PrefixOf(side) + "battle_";
  report[prefix + "metascore"] = lists.Strength;
  report[prefix + "creatures_ids"] = lists.Ids;
  report[prefix + "creatures_name"] = lists.Names;
  report[prefix + "creatures_family"] = lists.Families;
  report[prefix + "creatures_rarity"] = lists.Rarities;
  report[prefix + "creatures_class"] = lists.Classes;
  report[prefix + "creatures_level"] = lists.Levels;
  report[prefix + "creatures_base_hp"] = lists.Health;
  report[prefix + "creatures_remaining_hp"] = lists.HealthLeft;
  report[prefix + "creatures_metascore"] = lists.Strengths;
  if (side == Side::Mine) report[prefix + "creatures_skins"] = lists.Skins;
  report[PrefixOf(side) + "creature_positions_start"] = lists.Places;
  report[prefix + "creatures_aet"] = BoostsOfAll(units);
}

void BattleFacts::AddTeams(Properties& report, const Battle& battle) {
  const int64_t me = RunningGame::Current().AccountId();
  Deck mine, theirs;
  for (const auto& team : battle.MatchData.MatchTeams) {
    for (const auto& player : team->Players) {
      Deck& deck = player->AccountId == me ? mine : theirs;
      deck.insert(deck.end(), player->Deck.begin(), player->Deck.end());
    }
  }
  AddTeam(report, mine, Side::Mine, false);
  AddTeam(report, theirs, Side::Theirs, IsAgainstComputer(battle));
}

void BattleFacts::AddOpponent(Properties& report, const Battle& battle) {
  const bool isComputer = IsAgainstComputer(battle);
  const auto player = battle.MatchData.GetFirstOpponent();
  const auto account = player ? battle.MatchData.GetAccount(player->AccountId) : nullptr;
  const std::any unknown = std::string(NOT_AVAILABLE);
  report["opponent_account_id"] = isComputer || !player ? unknown : player->AccountId;
  report["opponent_user_level"] = isComputer || !account ? unknown : account->Level;
  report["is_mercy_ai"] = isComputer ? battle.MercyAi : unknown;
  report["is_hidden_ai"] = isComputer ? !battle.OptionalAi && !battle.MercyAi : unknown;
  report["is_optional_ai"] = isComputer ? battle.OptionalAi : unknown;
}

// --- What it brought

void BattleFacts::AddIncubators(Properties& report, const Battle& battle) {
  PlayerSave& save = PlayerSave::Instance();
  const auto won = std::ranges::find_if(battle.MatchRewards, [](const Ptr<Reward>& reward) {
    return bool(reward.As<RewardBattleIncubator>());
  });
  const bool isNew = !battle.IsContainerFull && won != battle.MatchRewards.end();
  const auto resource = isNew ? won->As<RewardBattleIncubator>()->RewardIncubatorResource : nullptr;
  const auto& incubators = save.Get<BattleIncubatorSave>();
  report["container_name"] = resource                                  ? resource->DevName
                             : battle.IsContainerFull && IsWon(battle) ? "Full"
                                                                       : NOT_AVAILABLE;
  report["container_id"] = isNew ? incubators.LastPvpBattleIncubatorId + 1 : int64_t(0);
  report["container_slot_position"] = isNew ? int32_t(incubators.BattleIncubatorList.size()) + 1 : 0;
  const auto today = save.Get<DailyBattleIncubatorSave>().Current();
  const bool isFilling = today && today->CollectingState() != DailyBattleIncubator::State::Cooldown;
  report["victory_bar_current_step"] = isFilling ? today->CurrentPoints : 0;
}

// --- Raids

void BattleFacts::AddRaid(Properties& report, const Battle& battle) {
  const auto opponents = battle.MatchData.GetFirstOpponentTeam();
  if (!opponents) return;
  Units boss, helpers;
  for (const auto& player : opponents->Players) {
    const Units units = MatchController::Instance().Units().GetUnitsForAccountId(player->AccountId);
    Units& group = player == opponents->Players.front() ? boss : helpers;
    group.insert(group.end(), units.begin(), units.end());
  }
  const CreatureLists bosses = ListsOf(boss), others = ListsOf(helpers);
  report["raid_boss_creatures_ids"] = bosses.Ids;
  report["raid_boss_creatures_name"] = bosses.Names;
  report["raid_boss_creatures_rarity"] = bosses.Rarities;
  report["raid_boss_creatures_class"] = bosses.Classes;
  report["raid_boss_creatures_level"] = bosses.Levels;
  report["raid_boss_creatures_metascore"] = bosses.Strengths;
  report["raid_boss_health_remaining"] = bosses.HealthLeft;
  report["raid_boss_creatures_aet"] = BoostsOfAll(boss);
  report["raid_minions_creatures_ids"] = others.Ids;
  report["raid_minions_creature_names"] = others.Names;
  report["raid_minions_creature_rarities"] = others.Rarities;
  report["raid_minions_creature_classes"] = others.Classes;
  report["raid_minions_creature_levels"] = others.Levels;
  report["raid_minions_creatures_metascore"] = others.Strengths;
  report["raid_minions_health_remaining"] = others.HealthLeft;
  report["raid_minions_creatures_aet"] = BoostsOfAll(helpers);
  report["raid_battle_metascore"] = bosses.Strength + others.Strength;
}

}  // namespace Zal
