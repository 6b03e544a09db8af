// What battles are worth to goals.
#include <algorithm>

#include "backend/battle/match.h"
#include "backend/goals/action_count.h"
#include "backend/goals/creature_filter.h"
#include "backend/goals/goal_progress.h"
#include "backend/goals/play_deeds.h"
#include "backend/tournaments/tournaments.h"
#include "data/records/achievements/battle_requirements.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// --- Which battles count

MatchResult ResultOf(const BattleEnded& battle) {
  // The order matters: a surrender is looked at only once a win and a draw are ruled out, so a
  // battle won because somebody gave up is still a Win.
  if (battle.IsWon) return MatchResult::Win;
  if (battle.IsDraw) return MatchResult::Tie;
  return battle.End->HasSurrender ? MatchResult::Surrender : MatchResult::Lose;
}

// The filter's dynamic type chooses the test. A new kind of filter needs its own branch here, or
// it refuses all battles at the end.
bool Passes(const MatchFilter& filter, const BattleEnded& battle) {
  if (const auto* const some = dynamic_cast<const MatchResultFilter*>(&filter))
    return Engine::Contains(some->DesiredResultList, ResultOf(battle));
  if (const auto* const some = dynamic_cast<const MatchGameModeFilter*>(&filter)) {
    // The deed calls a season's battles the arena's, the match itself doesn't.
    return std::ranges::any_of(some->DesiredGameModes, [&](MatchGameModeFilter::GameMode mode) {
      // The enum's value is the index into its table of names, so the table has to list the modes
      // in the order of their values, without gaps.
      const std::string_view name = NamesOf(mode)[static_cast<size_t>(mode)].Name;
      return name == GameModeToString(battle.Mode) || name == GameModeToString(battle.Match.Setup.Mode);
    });
  }
  // Only seats on the other side are looked at, so a human ally doesn't make it a battle against
  // people. Anything but HumanOnly asks for no human there: with one human opponent, hasPeople is
  // true and only HumanOnly passes.
  if (const auto* const some = dynamic_cast<const MatchOpponentFilter*>(&filter)) {
    const bool hasPeople = std::ranges::any_of(battle.Match.Setup.Seats, [&](const MatchSetup::Seat& seat) {
      return seat.Side != battle.Side && !seat.IsComputer;
    });
    return hasPeople == (some->DesiredOpponent == OpponentType::HumanOnly);
  }
  // A filter of no known kind refuses the battle, so its goal stands still instead of counting too
  // much.
  return false;
}

// No list, an empty list and null entries let the battle pass; otherwise all filters have to
// agree.
bool Passes(const Ptr<MatchFilterList>& filters, const BattleEnded& battle) {
  return !filters || std::ranges::all_of(filters->Filters, [&](const auto& filter) {
    return !filter || Passes(*filter, battle);
  });
}

// --- What they are worth

void EndMatch(const BattleEnded& battle, const EndMatchRequirement& asked, Tally& tally) {
  if (!Passes(asked.MatchFilters, battle)) return;
  std::vector<std::string> team, opponents;
  // The team is chosen by account, the opponents by side. An ally's creatures are therefore in
  // neither list and can't decide whether the battle counts.
  for (const auto& fighter : battle.Match.Field().Fighters) {
    if (fighter->Account == tally.Player.Id) team.push_back(fighter->Creature->CreatureDataId);
    if (fighter->Side != battle.Side) opponents.push_back(fighter->Creature->CreatureDataId);
  }
  // The inner lambda keeps a reference to the filter list, so hand it a member of the requirement,
  // which outlives the checks, and not a temporary.
  const auto passes = [&tally](const Ptr<CreatureCategoryFilterList>& filters) {
    return [&tally, &filters](const std::string& species) { return Passes(tally.Player, filters, species); };
  };
  // One creature of the team is enough for the single filter and one opponent for the boss filter,
  // while the board filter has to hold for the whole team. The null checks matter where any_of is
  // used: over an empty list it is false, even if nothing was asked.
  const bool counts =
      (!asked.SingleCreatureFilters || std::ranges::any_of(team, passes(asked.SingleCreatureFilters))) &&
      std::ranges::all_of(team, passes(asked.BoardCreatureFilters)) &&
      (!asked.BossFilters || std::ranges::any_of(opponents, passes(asked.BossFilters)));
  if (counts) tally.Add(1);
}

// Uses of 3, 5 and 2 in three battles are worth 5 if they have to happen in one battle, and 10
// otherwise.
void AddBattle(Tally& tally, int64_t amount, bool isInOneBattle) {
  if (isInOneBattle) {
    tally.AddBest(amount);
  } else {
    tally.Add(amount);
  }
}

void UseAbilities(const BattleEnded& battle, const UseAbilityRequirement& asked, Tally& tally) {
  if (!Passes(asked.MatchFilters, battle)) return;
  const ActionCount::Which which{ActionCount::By::Player, asked.AbilityFilters, asked.UsedCreatureFilters,
                                 asked.AffectedCreatureFilters};
  AddBattle(tally, ActionCount(tally.Player, battle, which).Uses(asked.ShouldBeFinalBlow),
            asked.OnSameBattle);
}

void UseSwaps(const BattleEnded& battle, const UseSwapRequirement& asked, Tally& tally) {
  if (!Passes(asked.MatchFilters, battle)) return;
  AddBattle(tally, CountSwaps(tally.Player, battle, asked.FromCreatureFilters, asked.ToCreatureFilters),
            asked.OnSameBattle);
}

void EndTowerBattle(const TowerBattleEnded& battle, const PVETowerRequirement& asked, Tally& tally) {
  using Result = PVETowerRequirement::ChallengeResult;
  const auto difficulty = battle.Tower->GetDifficulty();
  // A tower without a difficulty is hard enough for any requirement. The rarity below is compared
  // by the order of its enum's values.
  const bool isHardEnough = !difficulty || difficulty->GetDifficulty() >= asked.MinimumDifficulty;
  if (!isHardEnough || battle.Tower->GetChallengeType() < asked.MinimumRarity) return;
  // Whatever is neither AnyBattle nor FailIndividualBattle asks for the whole tower to be won, not
  // just this battle.
  const bool counts = asked.DesiredResult == Result::AnyBattle              ? true
                      : asked.DesiredResult == Result::FailIndividualBattle ? !battle.IsWon
                                                                            : battle.IsTowerWon;
  if (counts) tally.Add(1);
}

void EndTourBattle(const TourBattleEnded& battle, const TourRequirement& asked, Tally& tally) {
  using Result = TourRequirement::BattleResult;
  // A lost battle and then one that wins the tour are worth 2 for AnyResult, 1 for
  // FailIndividualBattle and 1 for the remaining case.
  const bool counts = asked.DesiredResult == Result::AnyResult              ? true
                      : asked.DesiredResult == Result::FailIndividualBattle ? !battle.IsWon
                                                                            : battle.IsTourWon;
  if (counts) tally.Add(1);
}

void WinTrophies(const BattleEnded& battle, const WinTrophisRequirement&, Tally& tally) {
  // Losses are left out, not subtracted: after +30 and -20 the goal stands at 30.
  if (battle.Reward->TrophiesChanged > 0) tally.Add(battle.Reward->TrophiesChanged);
}

void SendEmote(const EmoteSent& sent, const EmotesUsesRequirement& asked, Tally& tally) {
  // Any sender other than PlayerHimself means that the emote has to come from somebody else. Empty
  // lists of emotes or modes ask for nothing.
  const bool isHis = asked.Sender == EmotesUsesRequirement::SenderType::PlayerHimself;
  const bool isMeant = asked.RequiredEmotes.empty() ||
                       Engine::Contains(asked.RequiredEmotes, sent.Emote, &DataLink<EmoteData>::Guid);
  const bool isThere = asked.RequiredGameMode.empty() || Engine::Contains(asked.RequiredGameMode, sent.Mode);
  if (isHis == sent.IsHis && isMeant && isThere) tally.Add(1);
}

}  // namespace

// All four functions that look at BattleEnded go into one call. A second call for the same deed
// would send a second GoalProgress for each battle.
const Area BATTLE_GOALS([](Deeds& deeds) {
  Count(deeds, &EndMatch, &UseAbilities, &UseSwaps, &WinTrophies);
  Count(deeds, &EndTowerBattle);
  Count(deeds, &EndTourBattle);
  Count(deeds, &SendEmote);
});

}  // namespace Backend
