/*
 * Gives requirements about DNA, owned creatures, skins, boosts and sanctuaries their data keys and
 * description values. Describe binds the fields, and GetDynamicSubstrings puts numbers first and
 * names after them, except where skins are listed. Whether a number appears often depends on
 * FindSpecific, because a named creature reads differently from a category. Skins are the
 * exception in progress as well: with a list of them, current and target amounts are computed from
 * that list and the running game.
 */
#include "data/records/achievements/creature_requirements.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/achievements/creature_filters.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"

namespace Zal {

// The names stand in the order of CollectionContext, so "md" is the name of Any.
EnumerationNames NamesOf(CollectionContext) {
  static constexpr auto NAMES = NumberedNames("md", "lab", "geoloc", "social");
  return NAMES;
}

EnumerationNames NamesOf(HaveBoostOnCreatureRequirement::BoostTypeRequired) {
  static constexpr auto NAMES = NumberedNames("Any", "Attack", "Health", "Speed", "All");
  return NAMES;
}

namespace {

// "Own Mossback" needs no number, "own 3 rare creatures" does.
std::vector<std::string> NumberOf(int64_t amount, const Ptr<CreatureCategoryFilterList>& creatures) {
  // Named creatures suppress the number whatever it is. With a target of 3, a rarity filter or no
  // filter gives "3", a specific creature gives nothing.
  if (creatures && creatures->FindSpecific()) return {};
  return IfAboveOne(amount);
}

}  // namespace

// --- DNA

void CollectDnaRequirement::Describe(Fields& fields) {
  fields("dna", Dna);
  fields("ctx", CollectionContext);
  fields("lrar", LegacyRetroactiveRareDna);
  fields("lrae", LegacyRetroactiveEpicDna);
  AmountRequirement::Describe(fields);
}

Substrings CollectDnaRequirement::GetDynamicSubstrings() const { return JoinSubstrings(Target(), Dna); }

void CollectDnaDifferentCreaturesRequirement::Describe(Fields& fields) {
  // No base Describe follows, as this type has no TargetAmount; NbOfCreatures serves as its
  // target.
  fields("dnaa", TargetDnaAmount);
  fields("noc", NbOfCreatures);
  fields("dna", Dna);
  fields("ctx", CollectionContext);
}

Substrings CollectDnaDifferentCreaturesRequirement::GetDynamicSubstrings() const {
  // Both numbers are given even when they are 1, so the places stay fixed: 50 DNA of 1 creature
  // gives 50, 1 and then the names.
  return JoinSubstrings(TargetDnaAmount, NbOfCreatures, Dna);
}

void FuseDnaRequirement::Describe(Fields& fields) {
  fields("dna", Dna);
  fields("onfu", InOneFusion);
  AmountRequirement::Describe(fields);
}

Substrings FuseDnaRequirement::GetDynamicSubstrings() const { return JoinSubstrings(Target(), Dna); }

void GiveDonationRequirement::Describe(Fields& fields) {
  fields("ddf", DonatedDna);
  CountedRequirement::Describe(fields);
}

Substrings GiveDonationRequirement::GetDynamicSubstrings() const {
  return JoinSubstrings(Target(), DonatedDna);
}

void RequestDonationRequirement::Describe(Fields& fields) {
  fields("rdf", RequestDna);
  CountedRequirement::Describe(fields);
}

Substrings RequestDonationRequirement::GetDynamicSubstrings() const {
  return JoinSubstrings(Target(), RequestDna);
}

// --- Creatures

void CreatureAtLevelRequirement::Describe(Fields& fields) {
  fields("mcl", MinimumCreatureLevel);
  fields("ocf", OwnedCreature);
  CountedRequirement::Describe(fields);
}

Substrings CreatureAtLevelRequirement::GetDynamicSubstrings() const {
  // The level is added even at 1, but its place depends on the number before it: level 10 comes
  // first for a target of 1 and second for a target of 3 with a rarity filter.
  return JoinSubstrings(NumberOf(TargetAmount, OwnedCreature), MinimumCreatureLevel, OwnedCreature);
}

void CreatureDiscoveredRequirement::Describe(Fields& fields) {
  fields("dcf", DiscoveredCreature);
  CountedRequirement::Describe(fields);
}

Substrings CreatureDiscoveredRequirement::GetDynamicSubstrings() const {
  return JoinSubstrings(NumberOf(TargetAmount, DiscoveredCreature), DiscoveredCreature);
}

void CreatureOwnedRequirement::Describe(Fields& fields) {
  fields("ocf", OwnedCreature);
  CountedRequirement::Describe(fields);
}

Substrings CreatureOwnedRequirement::GetDynamicSubstrings() const {
  return JoinSubstrings(NumberOf(TargetAmount, OwnedCreature), OwnedCreature);
}

// --- Looks and boosts

void CreatureSkinAcquiredRequirement::Describe(Fields& fields) {
  fields("tgskns", SkinsToCollect);
  AmountRequirement::Describe(fields);
}

int64_t CreatureSkinAcquiredRequirement::GetTargetAmount() const {
  // A list overrides TargetAmount: four skins make the target 4, and a list that is present but
  // empty makes it 0.
  return SkinsToCollect ? static_cast<int64_t>(SkinsToCollect->size()) : TargetAmount;
}

int64_t CreatureSkinAcquiredRequirement::GetCurrentAmount(const OrvexNet::GameServerMap& progress) const {
  // Without a list there is nothing to look up, so the recorded progress counts.
  if (!SkinsToCollect) return RequirementData::GetCurrentAmount(progress);
  // Counts what the player owns now, whenever it was acquired: three owned out of four listed
  // gives 3. Get comes first, so ownership is asked only for links that resolve.
  return std::ranges::count_if(*SkinsToCollect, [](const auto& link) {
    return link.Get() && RunningGame::Current().OwnsCollectible(link.Guid);
  });
}

namespace {

// Skins are found through the species that list them, so this walks the whole table until one
// refers to the same record. If none does, the error key is localized in place of a name.
std::string NameOfSpeciesWith(const Ptr<CreatureSkinData>& skin) {
  for (const auto& [_, species] : GetTable<CreatureStaticData>()) {
    for (const auto& link : species->SkinList) {
      if (link.GetNoWarning() == skin) return Localize(species->LocalizedKeyName);
    }
  }
  return Localize("CreatureStaticData Error");
}

}  // namespace

// Returns one of three shapes: the amount when there is no list, skin and species names for a
// single skin, or one joined text for several. A description must be written for the shape its
// data produces.
Substrings CreatureSkinAcquiredRequirement::GetDynamicSubstrings() const {
  if (!SkinsToCollect) return {Target()};
  std::vector<Ptr<CreatureSkinData>> skins;
  for (const auto& link : *SkinsToCollect) {
    if (Ptr<CreatureSkinData> skin = link.Get()) skins.push_back(std::move(skin));
  }
  // Tests the list as written, not the skins that resolved. Two links of which one resolves still
  // give the joined form, with a single name.
  if (SkinsToCollect->size() == 1) {
    // Guards the call to front() below.
    if (skins.empty()) return {};
    return {Localize(skins.front()->LocalizedName), NameOfSpeciesWith(skins.front())};
  }
  std::vector<std::string> names;
  for (const auto& skin : skins) names.push_back(Localize(skin->LocalizedName));
  return {Orvex::Join(names, ", ")};
}

void HaveBoostOnCreatureRequirement::Describe(Fields& fields) {
  fields("titg", BoostTierTargetAmount);
  fields("reti", RequiredBoostType);
  AmountRequirement::Describe(fields);
}

Substrings HaveBoostOnCreatureRequirement::GetDynamicSubstrings() const {
  const auto key = [this]() -> std::string_view {
    switch (RequiredBoostType) {
      case BoostTypeRequired::Attack:
        return "IDS_SORT_ROSTER_BY_ATTACK";
      case BoostTypeRequired::Health:
        return "IDS_SORT_ROSTER_BY_HEALTH";
      case BoostTypeRequired::Speed:
        return "IDS_SORT_ROSTER_BY_SPEED";
      // Any and All name no single boost, so they share the empty key.
      default:
        return "";
    }
  };
  // The third argument is added in any case, but the numbers before it may drop out: target 2 and
  // tier 5 give "2", "5" and the name, target 1 and tier 5 give "5" and the name.
  return JoinSubstrings(IfAboveOne(TargetAmount), IfAboveOne(BoostTierTargetAmount), Localize(key()));
}

// --- Sanctuaries

void PlaceSanctuaryCreaturesRequirement::Describe(Fields& fields) {
  fields("scf", SanctuaryCreature);
  CountedRequirement::Describe(fields);
}

// One creature may be asked for several times, but a number doesn't go with the names of several.
Substrings PlaceSanctuaryCreaturesRequirement::GetDynamicSubstrings() const {
  const auto specific = SanctuaryCreature ? SanctuaryCreature->FindSpecific() : nullptr;
  const bool isNumbered = !specific || specific->SpecificCreaturesList.size() == 1;
  // Passing 0 makes IfAboveOne return nothing. A target of 3 stays "3" for one species and
  // disappears for two.
  return JoinSubstrings(IfAboveOne(isNumbered ? TargetAmount : 0), SanctuaryCreature);
}

void CaringInSanctuariesRequirement::Describe(Fields& fields) {
  fields("caty", CaringType);
  fields("dna", Dna);
  AmountRequirement::Describe(fields);
}

Substrings CaringInSanctuariesRequirement::GetDynamicSubstrings() const {
  // Named creatures replace the resource: the values are then the amount and the names, while
  // otherwise the resource stands second and any filter texts follow it.
  if (Dna && Dna->FindSpecific()) return JoinSubstrings(Target(), Dna);
  static constexpr std::string_view KEYS[] = {"IDS_RESOURCE_FOOD", "IDS_RESOURCE_INTERACTION",
                                              "IDS_RESOURCE_TOYS"};
  // As an unsigned index, a negative value turns into a huge one, so the single comparison below
  // catches both ends of the range.
  const auto caring = static_cast<size_t>(CaringType);
  return JoinSubstrings(Target(), Localize(caring < std::size(KEYS) ? KEYS[caring] : ""), Dna);
}

}  // namespace Zal
