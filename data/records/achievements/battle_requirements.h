// Requirements about battles, and about teams, trophies and emotes.
#pragma once
#include "data/records/achievements/counted_requirement.h"
#include "data/records/battles/pve_challenge_data.h"

namespace Zal {

// Counts matches that end, starting from a target of 1. Each filter list may be null, in which
// case it adds nothing to the description.
struct EndMatchRequirement : CountedRequirement {
  Ptr<MatchFilterList> MatchFilters;
  Ptr<CreatureCategoryFilterList> SingleCreatureFilters;  // one of the team
  Ptr<CreatureCategoryFilterList> BoardCreatureFilters;   // the whole team
  Ptr<CreatureCategoryFilterList> BossFilters;
  DataLink<BattleWinsAchievementData> LegacyRetroactive;

  RequirementKind GetKind() const override { return {RequirementTriggers::EndMatch}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// Listens to the end of a match, as the swap, tower and tour requirements do, and not to a trigger
// of its own for abilities.
struct UseAbilityRequirement : CountedRequirement {
  Ptr<MatchFilterList> MatchFilters;
  Ptr<CreatureCategoryFilterList> UsedCreatureFilters;
  Ptr<CreatureCategoryFilterList> AffectedCreatureFilters;
  bool ShouldBeFinalBlow = false;
  Ptr<AbilityFilterList> AbilityFilters;
  bool OnSameBattle = false;

  RequirementKind GetKind() const override { return {RequirementTriggers::EndMatch}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// Has no GetDynamicSubstrings of its own, so its description receives just the target amount from
// CountedRequirement, even when that is 1.
struct UseSwapRequirement : CountedRequirement {
  Ptr<MatchFilterList> MatchFilters;
  Ptr<CreatureCategoryFilterList> FromCreatureFilters;
  Ptr<CreatureCategoryFilterList> ToCreatureFilters;
  bool OnSameBattle = false;

  RequirementKind GetKind() const override { return {RequirementTriggers::EndMatch}; }
  void Describe(Fields& fields) override;
};

struct PVETowerRequirement : CountedRequirement {
  // The order must match the names that NamesOf returns, since those are listed by position.
  enum class ChallengeResult { CompleteFullTower, FailIndividualBattle, AnyBattle };

  ChallengeResult DesiredResult = ChallengeResult::CompleteFullTower;
  // Chooses the difficulty named in the description. The cast to an index there relies on Friendly
  // being the first value.
  PveDifficultyKind MinimumDifficulty = PveDifficultyKind::Friendly;
  // Bound as data but not part of the description's values.
  ChallengeType MinimumRarity = ChallengeType::Common;

  RequirementKind GetKind() const override { return {RequirementTriggers::EndMatch}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(PVETowerRequirement::ChallengeResult);

struct TourRequirement : CountedRequirement {
  // Kept apart from ChallengeResult although the names nearly match, so a change to one needs its
  // own change in the other's NamesOf only if both are meant to differ no further.
  enum class BattleResult { CompleteTour, FailIndividualBattle, AnyResult };

  BattleResult DesiredResult = BattleResult::CompleteTour;

  RequirementKind GetKind() const override { return {RequirementTriggers::EndMatch}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(TourRequirement::BattleResult);

// Derives from RequirementData directly, because its target is an arena id and not a count. There
// is no TargetAmount here, and Describe has no counted base to call.
struct ArenaReachedRequirement : RequirementData {
  int32_t TargetArenaId = 1;

  int64_t GetCurrentAmount(const OrvexNet::GameServerMap& progress) const override;
  // Pairs with GetCurrentAmount, which returns the unlocked arena: with a TargetArenaId of 5, both
  // amounts are arena numbers, not numbers of arenas.
  int64_t GetTargetAmount() const override { return TargetArenaId; }
  RequirementKind GetKind() const override { return {RequirementTriggers::ArenaChanged, "TargetArena: {0}"}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// Adds no field, so its data, target and description values are those of CountedRequirement.
struct WinTrophisRequirement : CountedRequirement {
  RequirementKind GetKind() const override {
    return {RequirementTriggers::WinTrophies, "Current Creatures: {0}"};
  }
};

struct AlliancePointsCollectedRequirement : CountedRequirement {
  enum class Source { Any, SameTournament, SameChampionship };

  // Bound under its own key but not described; the description receives the amount alone.
  Source SourceFilter = Source::Any;

  RequirementKind GetKind() const override { return {RequirementTriggers::AlliancePointsCollected}; }
  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(AlliancePointsCollectedRequirement::Source);

struct HaveCreatureInTeamRequirement : CountedRequirement {
  // May be null; the description then holds the amount alone.
  Ptr<CreatureCategoryFilterList> CreatureFilters;

  RequirementKind GetKind() const override {
    return {RequirementTriggers::HaveCreatureInTeam, "Current Creatures: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// As an AmountRequirement it starts from a target of 0, not 1, so the data has to state the
// amount.
struct EmotesUsesRequirement : AmountRequirement {
  enum class SenderType { PlayerHimself, OtherPlayer };

  // Empty means the description names no emote. The order matters too, since the first one gives
  // the name when no theme is shared.
  std::vector<DataLink<EmoteData>> RequiredEmotes;
  SenderType Sender = SenderType::PlayerHimself;
  std::vector<std::string> RequiredGameMode;  // by the names of commands, as "seas"

  RequirementKind GetKind() const override { return {RequirementTriggers::EmotesUses}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;

 private:
  // Both helpers read the first entry of RequiredEmotes and must not be called while it is empty.
  std::string GetEmoteKey() const;
  std::string GetThemeKey() const;
};
EnumerationNames NamesOf(EmotesUsesRequirement::SenderType);

}  // namespace Zal
