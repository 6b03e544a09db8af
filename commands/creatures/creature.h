// One creature of the player's, as the server sends it: a species with its level, its DNA and what was made
// of it. It may also be a species that the player has only discovered, at level 0.
//
// Initialize finds the species' record. The questions about progress need it.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "commands/player/type_amount.h"
#include "data/records/creatures/creature_hp_state.h"
#include "data/records/creatures/creature_interface.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

// By species: the bookmark's place, counted from 1; 0 takes it away.
using CreatureBookmarks = std::unordered_map<std::string, int32_t>;

class Creature : public Engine::Object, public ICreature {
 public:
  void Describe(Fields& fields) override;
  // Takes over what the map holds, and leaves the rest as it is.
  void Read(const OrvexNet::GameServerMap& map);
  // Nothing happens the second time.
  void Initialize();

  int32_t CreatureUId = 0;
  std::string CreatureDataId;    // the species' GUID
  Ptr<CreatureStaticData> Data;  // its record; none for one that the game no longer has
  int32_t Level = 0;
  int64_t Dna = 0;                    // with -1, Initialize takes over the player's amount
  bool IsNewlyUnlocked = false;       // the player hasn't been shown it yet
  int32_t CreatureBookmarkIndex = 0;  // counts from 1; 0 for none
  std::string SkinId;                 // the skin's GUID; empty for the usual look
  int32_t PrestigeAbilitySwapIndex = 0;
  int32_t CreaturePrestigeLevel = 0;
  bool AbilitySwapUnlocked = false;
  int32_t MilestoneLevel = 0;
  int32_t UnassignedPoints = 0;
  bool AutoAssignEnabled = false;  // the server assigns points as soon as they are earned
  OrvexNet::GameServerMap Aeps;    // boost points, by "aepa" and the like
  OrvexNet::GameServerMap Metadata;
  OrvexNet::GameServerMap Attributes;  // how often each stat was raised, by its name
  Ptr<Zal::CreatureHpState> CreatureHpState = Engine::New<Zal::CreatureHpState>();

  // --- DNA and levels
  bool IsUnlockReady() const override;
  bool IsLockedAndUnlockReady() const { return Level == 0 && IsUnlockReady(); }
  bool IsEvolveReady() const;
  bool IsMaxLevel() const;
  // A hybrid can be made, or made more of.
  bool IsFuseReady() const override;
  // What the DNA bar counts up to.
  int64_t GetCurrentNextMaxDnaAmount() const;
  int64_t GetMissingDnaForNextLevel() const override;
  int64_t GetDnaNeededForSpecificLevel(int32_t targetLevel) const;
  int64_t GetMissingDnaForSpecificLevel(int32_t targetLevel) const;
  bool HasEnoughDnaToEvolveToLevel(int32_t requiredLevel) const {
    return Dna >= GetDnaNeededForSpecificLevel(requiredLevel);
  }
  // With the present discount; at least 1.
  int64_t GetDnaNeededBetweenLevels(int32_t startingLevel, int32_t targetLevel) const;
  // What the next level takes in its row's currency; 0 at the end of the rarity's table.
  int64_t GetPriceOfNextLevel() const;
  // Of so much generic DNA, the part that a conversion takes: what the next level lacks, or else all that there is
  // room for.
  int64_t GetGenericDnaToConvert(int64_t held) const;
  // More than this is of no use to the creature.
  int64_t CalcMaxDna() const;
  // Takes over the player's new total of its DNA, the only DNA among these.
  void UpdateDna(const std::vector<TypeAmount>& newResourcesValues);

  // --- Strength
  // For ranking creatures.
  float GetPowerScore() const;
  int64_t GetAepAmount(int32_t resourceType) const override;
  void AddToAEP(int32_t resourceType, int64_t amount);
  void SetAepPoints(int32_t resourceType, int64_t amount) override;
  // How often a stat was raised, by its name.
  std::optional<int32_t> GetAttributePoints(std::string_view stat) const;
  std::unordered_map<EAttributeType, int32_t> GetStatLevels(int32_t creatureLevel) const override;
  // The player can assign points, or buy a milestone.
  bool HasOmegaUpgradeAvailable() const;
  // As it counts where creatures play at no more than this level.
  int32_t GetFlooredMilestoneLevel(int32_t milestoneCreatureLevelMax) const;

  // --- Looks
  Ptr<CreatureBookmark> GetCreatureBookmark() const;
  // Counts from 0; -1 for none.
  int32_t GetCurrentCreatureBookmarkIndex() const;
  bool HasBookmark() const override { return bool(GetCreatureBookmark()); }
  Ptr<CreatureSkinData> GetSkinData() const;

  // --- For the rules of battles and lists
  Ptr<CreatureStaticData> GetSpecies() const override { return Data; }
  int32_t GetLevel() const override { return Level; }
  void SetLevel(int32_t level) override { Level = level; }
  int64_t GetDna() const override { return Dna; }
  // The first note under a key stays.
  void AddMetadataEntry(const std::string& key, int32_t value) override;
  void SetHpState(const Ptr<Zal::CreatureHpState>& state) override { CreatureHpState = state; }
  int32_t GetPrestigeLevel() const override { return CreaturePrestigeLevel; }
  int32_t GetMilestoneLevel() const override { return MilestoneLevel; }
  bool IsOwned() const override;
  bool IsFallen() const override { return CreatureHpState->IsDead; }
  bool IsInTeam() const override;

 private:
  Ptr<RarityStaticData> Rarity() const;
  int64_t WithDiscount(int64_t dna) const;

  // The recipe that makes the species, looked up once.
  mutable std::optional<Ptr<Recipe>> _fusionRecipe;
};

}  // namespace Zal
