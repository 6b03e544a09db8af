// Requirements about the player's creatures and their DNA.
#pragma once
#include <optional>

#include "data/records/achievements/counted_requirement.h"
#include "data/records/creatures/caring_preference_config.h"

namespace Zal {

// --- DNA

// Where DNA was obtained.
enum class CollectionContext { Any, Lab, Geoloc, Social };
// Returns names by position, so it has to change together with the enumeration above.
EnumerationNames NamesOf(CollectionContext);

// The target starts at 0 through AmountRequirement, so the amount of DNA has to come from the
// data.
struct CollectDnaRequirement : AmountRequirement {
  Ptr<CreatureCategoryFilterList> Dna;
  // Zal:: keeps the type reachable, because the field has the same name.
  Zal::CollectionContext CollectionContext = Zal::CollectionContext::Any;
  DataLink<CollectDnaRareAchievementData> LegacyRetroactiveRareDna;
  DataLink<CollectDnaEpicAchievementData> LegacyRetroactiveEpicDna;

  RequirementKind GetKind() const override { return {RequirementTriggers::CollectDna}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// So much DNA of each of several creatures.
struct CollectDnaDifferentCreaturesRequirement : RequirementData {
  // The amount asked of each creature. It is not the target and appears only among the
  // description's values.
  int32_t TargetDnaAmount = 0;
  // The target itself: 50 DNA of each of 3 creatures is a goal of 3, not of 150.
  int32_t NbOfCreatures = 1;
  Ptr<CreatureCategoryFilterList> Dna;
  Zal::CollectionContext CollectionContext = Zal::CollectionContext::Any;

  int64_t GetTargetAmount() const override { return NbOfCreatures; }
  // Uses the same trigger as CollectDnaRequirement, so both kinds are concerned when DNA is
  // collected.
  RequirementKind GetKind() const override { return {RequirementTriggers::CollectDna}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct FuseDnaRequirement : AmountRequirement {
  Ptr<CreatureCategoryFilterList> Dna;
  // Bound as data but absent from the description's values, which are the amount and the filter's
  // texts.
  bool InOneFusion = false;

  RequirementKind GetKind() const override { return {RequirementTriggers::FuseDna}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// Starts from a target of 1, unlike the DNA kinds above, which take their amount from the data.
struct GiveDonationRequirement : CountedRequirement {
  Ptr<CreatureCategoryFilterList> DonatedDna;

  RequirementKind GetKind() const override {
    return {RequirementTriggers::GiveDonation, "Current Creatures: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct RequestDonationRequirement : CountedRequirement {
  // May be null, which leaves the amount as the description's one value.
  Ptr<CreatureCategoryFilterList> RequestDna;

  RequirementKind GetKind() const override {
    return {RequirementTriggers::RequestDonation, "Current Creatures: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// --- Creatures

struct CreatureAtLevelRequirement : CountedRequirement {
  // Given to the description as a number of its own, after the number of creatures if there is
  // one.
  int32_t MinimumCreatureLevel = 1;
  Ptr<CreatureCategoryFilterList> OwnedCreature;

  RequirementKind GetKind() const override {
    // Names two triggers, since evolving can bring a creature to the level just as creating one
    // can. CreatureOwnedRequirement needs creation alone.
    return {RequirementTriggers::CreatureCreated, "Current Creatures: {0}",
            RequirementTriggers::CreatureEvolved};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct CreatureDiscoveredRequirement : CountedRequirement {
  // Also decides whether the description has a number: a filter that names specific creatures
  // removes it.
  Ptr<CreatureCategoryFilterList> DiscoveredCreature;

  RequirementKind GetKind() const override {
    return {RequirementTriggers::CreatureDiscovered, "Current Creatures: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// Differs from CreatureAtLevelRequirement in having neither a level nor the evolution trigger.
struct CreatureOwnedRequirement : CountedRequirement {
  Ptr<CreatureCategoryFilterList> OwnedCreature;

  RequirementKind GetKind() const override {
    return {RequirementTriggers::CreatureCreated, "Current Creatures: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

// Certain skins, all of them; or a number of any.
struct CreatureSkinAcquiredRequirement : AmountRequirement {
  // Absent and empty are different: absent means that TargetAmount skins of any kind are wanted,
  // while an empty list makes the target 0.
  std::optional<std::vector<DataLink<CreatureSkinData>>> SkinsToCollect;

  // Overridden together with GetTargetAmount, and both must choose by the same test on
  // SkinsToCollect, or a count of owned skins would be compared with an unrelated target.
  int64_t GetCurrentAmount(const OrvexNet::GameServerMap& progress) const override;
  int64_t GetTargetAmount() const override;
  RequirementKind GetKind() const override {
    return {RequirementTriggers::CollectibleReceived, "Skins Acquired: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct HaveBoostOnCreatureRequirement : AmountRequirement {
  // The order must match the names in NamesOf, which are listed by position.
  enum class BoostTypeRequired { Any, Attack, Health, Speed, All };

  // A second number beside TargetAmount; in the description it comes after it and is dropped when
  // it is 1 or less.
  int64_t BoostTierTargetAmount = 0;
  BoostTypeRequired RequiredBoostType = BoostTypeRequired::Any;

  RequirementKind GetKind() const override { return {RequirementTriggers::HaveBoostOnCreature}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};
EnumerationNames NamesOf(HaveBoostOnCreatureRequirement::BoostTypeRequired);

// --- Sanctuaries

struct PlaceSanctuaryCreaturesRequirement : CountedRequirement {
  // May be null. With several named species the description leaves out the number, though the
  // target still applies.
  Ptr<CreatureCategoryFilterList> SanctuaryCreature;

  RequirementKind GetKind() const override {
    return {RequirementTriggers::PlaceSanctuaryCreatures, "Current Creatures: {0}"};
  }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

struct CaringInSanctuariesRequirement : AmountRequirement {
  // Serves as an index into the resource names, so the order of CaringType matters there; a value
  // outside them gets an empty key.
  Zal::CaringType CaringType = Zal::CaringType::Invalid;
  // When it names specific creatures, the description mentions them and leaves out the resource.
  Ptr<CreatureCategoryFilterList> Dna;

  RequirementKind GetKind() const override { return {RequirementTriggers::ResourceTransformation}; }
  Substrings GetDynamicSubstrings() const override;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
