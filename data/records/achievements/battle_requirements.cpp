/*
 * Gives requirements about battles, arenas, teams and emotes their data keys and the values that
 * fill their descriptions. Each Describe passes fields with short keys to Fields, and the counted
 * kinds then call their base so that the target amount is bound as well. GetDynamicSubstrings
 * returns values by position, so the order of the arguments and the entries that drop out decide
 * which value lands where. Arena names come from a static table, the unlocked arena from the
 * running game.
 */
#include "data/records/achievements/battle_requirements.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/achievements/creature_filters.h"
#include "data/records/achievements/match_filters.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/social/emote_data.h"

namespace Zal {

// The unnamed argument only selects the overload. The names stand in the order of the enumerators
// but are spelled differently, as "Fail" for FailIndividualBattle, so a new enumerator needs its
// name at the same place.
EnumerationNames NamesOf(PVETowerRequirement::ChallengeResult) {
  static constexpr auto NAMES = NumberedNames("Complete", "Fail", "AnyBattle");
  return NAMES;
}

EnumerationNames NamesOf(TourRequirement::BattleResult) {
  static constexpr auto NAMES = NumberedNames("Complete", "Fail", "AnyResult");
  return NAMES;
}

EnumerationNames NamesOf(AlliancePointsCollectedRequirement::Source) {
  static constexpr auto NAMES = NumberedNames("Any", "SameTournament", "SameChampionship");
  return NAMES;
}

EnumerationNames NamesOf(EmotesUsesRequirement::SenderType) {
  static constexpr auto NAMES = NumberedNames("PlayerHimself", "OtherPlayer");
  return NAMES;
}

// --- Matches

void EndMatchRequirement::Describe(Fields& fields) {
  fields("mfl", MatchFilters);
  fields("scf", SingleCreatureFilters);
  fields("bcf", BoardCreatureFilters);
  fields("bof", BossFilters);
  fields("lra", LegacyRetroactive);
  CountedRequirement::Describe(fields);
}

// The amount drops out at 1, which moves the rest forward: with one filter text "X", a target of 3
// gives "3", "X" and a target of 1 gives just "X".
Substrings EndMatchRequirement::GetDynamicSubstrings() const {
  return JoinSubstrings(IfAboveOne(TargetAmount), BossFilters, MatchFilters, SingleCreatureFilters,
                        BoardCreatureFilters);
}

void UseAbilityRequirement::Describe(Fields& fields) {
  fields("mfl", MatchFilters);
  fields("ucf", UsedCreatureFilters);
  fields("dcf", AffectedCreatureFilters);
  fields("ifb", ShouldBeFinalBlow);
  fields("af", AbilityFilters);
  fields("osb", OnSameBattle);
  CountedRequirement::Describe(fields);
}

// The two flags, ShouldBeFinalBlow and OnSameBattle, add no value, so a text that depends on them
// has to say so itself.
Substrings UseAbilityRequirement::GetDynamicSubstrings() const {
  return JoinSubstrings(IfAboveOne(TargetAmount), MatchFilters, AbilityFilters, UsedCreatureFilters,
                        AffectedCreatureFilters);
}

void UseSwapRequirement::Describe(Fields& fields) {
  fields("mfl", MatchFilters);
  fields("fcf", FromCreatureFilters);
  fields("tcf", ToCreatureFilters);
  fields("osb", OnSameBattle);
  CountedRequirement::Describe(fields);
}

void PVETowerRequirement::Describe(Fields& fields) {
  fields("dsr", DesiredResult);
  fields("dif", MinimumDifficulty);
  fields("rar", MinimumRarity);
  CountedRequirement::Describe(fields);
}

Substrings PVETowerRequirement::GetDynamicSubstrings() const {
  static constexpr std::string_view DIFFICULTIES[] = {"FRIENDLY", "BEGINNER", "EXPERIENCED", "ADVANCED",
                                                      "EXPERT",   "MASTER",   "LEADER",      "NONE"};
  // The cap makes any value beyond the table end at "NONE": 2 picks "EXPERIENCED", while 9 becomes
  // min(9, 7) = 7. The table is indexed by the enumeration's value and must keep its order.
  const size_t difficulty = std::min(static_cast<size_t>(MinimumDifficulty), std::size(DIFFICULTIES) - 1);
  return JoinSubstrings(IfAboveOne(TargetAmount),
                        Localize("IDS_STRIKE_EVENT_" + std::string(DIFFICULTIES[difficulty])));
}

void TourRequirement::Describe(Fields& fields) {
  fields("dsr", DesiredResult);
  CountedRequirement::Describe(fields);
}

// Unlike IfAboveOne, this keeps a target of 1 and drops only 0 and less.
Substrings TourRequirement::GetDynamicSubstrings() const {
  if (TargetAmount < 1) return {};
  return {Target()};
}

// --- Arenas, trophies and points

void ArenaReachedRequirement::Describe(Fields& fields) { fields("taren", TargetArenaId); }

// Progress is read from the running game, so the map of recorded progress is left unused.
int64_t ArenaReachedRequirement::GetCurrentAmount(const OrvexNet::GameServerMap&) const {
  return RunningGame::Current().UnlockedRewardArena();
}

// Searches for the arena by TypeId, not by the table's key, and stops at the first match. Two
// values come back even if no arena matches; the name is then empty and the id keeps its second
// place.
Substrings ArenaReachedRequirement::GetDynamicSubstrings() const {
  std::string name;
  for (const auto& [_, arena] : GetTable<ArenaBasicStaticData>()) {
    if (arena->TypeId != TargetArenaId) continue;
    name = Localize(arena->LocalizedKeyName);
    break;
  }
  return {name, TargetArenaId};
}

void AlliancePointsCollectedRequirement::Describe(Fields& fields) {
  fields("sf", SourceFilter);
  CountedRequirement::Describe(fields);
}

// --- Teams and emotes

void HaveCreatureInTeamRequirement::Describe(Fields& fields) {
  fields("cfl", CreatureFilters);
  CountedRequirement::Describe(fields);
}

// Target() is given even when it is 1, so the creature texts start at the second place.
Substrings HaveCreatureInTeamRequirement::GetDynamicSubstrings() const {
  return JoinSubstrings(Target(), CreatureFilters);
}

void EmotesUsesRequirement::Describe(Fields& fields) {
  fields("emoli", RequiredEmotes);
  fields("sender", Sender);
  fields("gms", RequiredGameMode);
  AmountRequirement::Describe(fields);
}

Substrings EmotesUsesRequirement::GetDynamicSubstrings() const {
  if (RequiredEmotes.empty()) return {Target()};
  // A theme is looked up only for two or more emotes. If they share none, the key is empty and the
  // first emote's own name is used instead.
  const std::string theme = RequiredEmotes.size() > 1 ? GetThemeKey() : "";
  return {Target(), Localize(theme.empty() ? GetEmoteKey() : theme)};
}

// Calls front(), so the list must not be empty; GetDynamicSubstrings returns early in that case.
std::string EmotesUsesRequirement::GetEmoteKey() const {
  const Ptr<EmoteData> emote = RequiredEmotes.front().Get();
  return emote ? "IDS_EMOTE_" + Orvex::ToUpper(emote->DevName) : "";
}

// Empty when the emotes have different themes.
std::string EmotesUsesRequirement::GetThemeKey() const {
  const Ptr<EmoteData> first = RequiredEmotes.front().Get();
  if (!first) return "";
  const std::string theme = first->GetTrackingTheme();
  // Links that don't resolve are passed over, so they can't spoil a theme the other emotes share.
  const bool isShared = std::ranges::all_of(RequiredEmotes, [&](const auto& link) {
    const Ptr<EmoteData> emote = link.Get();
    return !emote || emote->GetTrackingTheme() == theme;
  });
  return isShared ? "IDS_EMOTE_THEME_" + Orvex::ToUpper(theme) : "";
}

}  // namespace Zal
