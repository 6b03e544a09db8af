// A player's creature, or an opponent's, as the rules of battles, tournaments and stats see it. The session's
// creatures implement it.
#pragma once
#include <unordered_map>

#include "data/records/record.h"

namespace Zal {

struct CreatureHpState;

// A creature's stats. Tokens raise those before the resistances.
enum class EAttributeType {
  None = -1,
  Health,
  Attack,
  Speed,
  Defense,
  CriticalHitChance,
  CriticalHitMultiplier,
  ResistanceStun = 10,
  ResistanceSwapPrevention,
  ResistanceTaunt,
  ResistanceRend,
  ResistanceDistraction,
  ResistanceDot,
  ResistanceVulnerability,
  ResistanceDeceleration,
  ResistanceCritical,
  ResistanceArmor,
  ResistanceAffliction,
  ResistanceHealDebuff,
  ResistanceDaze
};

struct ICreature {
  virtual ~ICreature() = default;

  virtual Ptr<CreatureStaticData> GetSpecies() const = 0;
  virtual int32_t GetLevel() const = 0;
  virtual void SetLevel(int32_t level) = 0;
  // Boost points by the backend's id of their resource, such as SorvelResourceType::AEP_Attack.
  virtual int64_t GetAepAmount(int32_t resourceType) const = 0;
  virtual void SetAepPoints(int32_t resourceType, int64_t amount) = 0;
  // Notes what a rule changed. Screens show it, and the stats depend on it.
  virtual void AddMetadataEntry(const std::string& key, int32_t value) = 0;
  virtual void SetHpState(const Ptr<CreatureHpState>& state) = 0;

  virtual int32_t GetPrestigeLevel() const { return 0; }
  virtual int32_t GetMilestoneLevel() const { return -1; }  // CreatureMilestoneData::BASE_MILESTONE_LEVEL
  // How often each stat was raised, whatever the level.
  virtual std::unordered_map<EAttributeType, int32_t> GetStatLevels(int32_t /*creatureLevel*/) const {
    return {};
  }

  // What lists of creatures are sorted by
  virtual int64_t GetDna() const { return 0; }
  virtual int64_t GetMissingDnaForNextLevel() const { return 0; }
  virtual bool HasBookmark() const { return false; }
  virtual bool IsOwned() const { return true; }  // otherwise the player has only discovered the species
  virtual bool IsUnlockReady() const { return false; }
  virtual bool IsFuseReady() const { return false; }
  virtual bool IsFallen() const { return false; }
  virtual bool IsInTeam() const { return false; }  // for battles of players, or with friends
};

}  // namespace Zal
