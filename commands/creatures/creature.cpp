/*
 * Describes a creature's fields for the server, finds its species, and works out its boosts,
 * stats, power score and looks. Initialize links CreatureDataId to the static data; the power
 * score and the milestone methods need that data, so it must have found the species before they
 * are called. Boost points lie in Aeps under the keys from KeyOfAep, and stat levels in Attributes
 * under the names in STATS.
 */
#include "commands/creatures/creature.h"

#include <array>

#include "base/values/numbers.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/creature_bookmark.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "net/protocol/sfc_serializer.h"

namespace Zal {

using Engine::Optional;
using OrvexNet::SessionValue;

void Creature::Describe(Fields& fields) {
  // These names are the keys on the line, so a change here must be made at both ends. The first
  // four fields aren't optional.
  fields("id", CreatureUId);
  fields("cid", CreatureDataId);
  fields("level", Level);
  fields("dna", Dna);
  fields("caeps", Aeps, Optional{});
  fields("cmdt", Metadata, Optional{});
  fields("crboin", CreatureBookmarkIndex, Optional{});
  fields("skn", SkinId, Optional{});
  fields("asi", PrestigeAbilitySwapIndex, Optional{});
  fields("cpl", CreaturePrestigeLevel, Optional{});
  fields("asu", AbilitySwapUnlocked, Optional{});
  fields("milvl", MilestoneLevel, Optional{});
  fields("uapts", UnassignedPoints, Optional{});
  fields("aae", AutoAssignEnabled, Optional{});
  fields("atr", Attributes, Optional{});
}

void Creature::Read(const OrvexNet::GameServerMap& map) {
  OrvexNet::SfcSerializer::InitializeObject(*this, map);
}

void Creature::Initialize() {
  // Once the species is found, further calls change nothing.
  if (Data) return;
  Data = DataLink<CreatureStaticData>(CreatureDataId).GetNoWarning();
  // A Dna of -1 stands for none given, and is replaced by the player's amount of the species' own
  // DNA resource. Any other value is kept, even 0.
  if (!Data || Dna != -1) return;
  if (const Ptr<CreatureDNAResource> dna = Data->DnaResourceData.GetNoWarning()) {
    Dna = RunningGame::Current().ResourceAmount(dna->TypeId);
  } else {
    LogWrapper::LogAssertion("No Resource found for creature");
  }
}

// Both questions go by species, so creatures that share a CreatureDataId get the same answer.
bool Creature::IsOwned() const { return RunningGame::Current().OwnsCreature(CreatureDataId); }
bool Creature::IsInTeam() const { return RunningGame::Current().IsInTeam(CreatureDataId); }

// --- Boosts and stats

namespace {

// Empty for a resource that is no boost.
std::string_view KeyOfAep(int32_t resourceType) {
  switch (static_cast<SorvelResourceType>(resourceType)) {
    case SorvelResourceType::AEP_Attack:
      return "aepa";
    case SorvelResourceType::AEP_Health:
      return "aeph";
    case SorvelResourceType::AEP_Speed:
      return "aeps";
    case SorvelResourceType::AEP_Defense:
      return "aepd";
    case SorvelResourceType::AEP_Critical:
      return "aepc";
    default:
      return "";
  }
}

// The names are the keys that GetStatLevels looks up in Attributes; a stat that isn't listed here
// is missing from its result.
constexpr std::array<std::pair<std::string_view, EAttributeType>, 19> STATS = {
    {{"Health", EAttributeType::Health},
     {"Attack", EAttributeType::Attack},
     {"Speed", EAttributeType::Speed},
     {"Defense", EAttributeType::Defense},
     {"CriticalHitChance", EAttributeType::CriticalHitChance},
     {"CriticalHitMultiplier", EAttributeType::CriticalHitMultiplier},
     {"ResistanceStun", EAttributeType::ResistanceStun},
     {"ResistanceSwapPrevention", EAttributeType::ResistanceSwapPrevention},
     {"ResistanceTaunt", EAttributeType::ResistanceTaunt},
     {"ResistanceRend", EAttributeType::ResistanceRend},
     {"ResistanceDistraction", EAttributeType::ResistanceDistraction},
     {"ResistanceDot", EAttributeType::ResistanceDot},
     {"ResistanceVulnerability", EAttributeType::ResistanceVulnerability},
     {"ResistanceDeceleration", EAttributeType::ResistanceDeceleration},
     {"ResistanceCritical", EAttributeType::ResistanceCritical},
     {"ResistanceArmor", EAttributeType::ResistanceArmor},
     {"ResistanceAffliction", EAttributeType::ResistanceAffliction},
     {"ResistanceHealDebuff", EAttributeType::ResistanceHealDebuff},
     {"ResistanceDaze", EAttributeType::ResistanceDaze}}};

}  // namespace

int64_t Creature::GetAepAmount(int32_t resourceType) const {
  const SessionValue* points = Aeps.Find(KeyOfAep(resourceType));
  // Points are kept as text or number and read through text; what can't be parsed counts as 0.
  return points ? Orvex::ParseInteger(points->ToText()).value_or(0) : 0;
}

void Creature::AddToAEP(int32_t resourceType, int64_t amount) {
  const SessionValue* points = Aeps.Find(KeyOfAep(resourceType));
  const auto old = points ? Orvex::ParseInteger(points->ToText()) : 0;
  // This tests whether there is a number, not whether it is 0. A missing entry starts from 0 and
  // gets the amount, while one that can't be parsed stays as it is.
  if (old) SetAepPoints(resourceType, Orvex::AddWrapping(*old, amount));
}

void Creature::SetAepPoints(int32_t resourceType, int64_t amount) {
  const std::string_view key = KeyOfAep(resourceType);
  // Without this check, a resource that is no boost would leave an entry under an empty key.
  if (!key.empty()) Aeps[key] = amount;
}

std::optional<int32_t> Creature::GetAttributePoints(std::string_view stat) const {
  int32_t points = 0;
  // Tells a stat that has no entry from one that has 0 points.
  return Attributes.Read(stat, points) ? std::optional(points) : std::nullopt;
}

std::unordered_map<EAttributeType, int32_t> Creature::GetStatLevels(int32_t /*creatureLevel*/) const {
  std::unordered_map<EAttributeType, int32_t> levels;
  // Each listed stat gets an entry, with 0 where the creature has no points in it.
  for (const auto& [name, type] : STATS) levels[type] = GetAttributePoints(name).value_or(0);
  return levels;
}

void Creature::AddMetadataEntry(const std::string& key, int32_t value) {
  // The first value stays; later calls with the same key are ignored.
  if (!Metadata.Contains(key)) Metadata[key] = value;
}

float Creature::GetPowerScore() const {
  const LabEvolutionTable* row = Rarity()->GetEvoTable(Level);
  if (!row) return 0;  // not unlocked
  const auto points = [this](SorvelResourceType type) {
    return static_cast<float>(GetAepAmount(static_cast<int32_t>(type)));
  };
  const float attackAndHealth =
      points(SorvelResourceType::AEP_Attack) + points(SorvelResourceType::AEP_Health);
  // With 100 attack, 300 health and 50 speed the bracket is 0.5 + 200 + 1 = 201.5. The 1 gives a
  // creature without boosts a score too, and 50 points of speed weigh as much as one of attack.
  return row->PowerCoef * Data->AccessDifficulty * 1000 *
         (points(SorvelResourceType::AEP_Speed) * 0.01f + attackAndHealth / 2 + 1);
}

bool Creature::HasOmegaUpgradeAvailable() const {
  // Points left to assign are enough, whatever the milestones say.
  if (UnassignedPoints > 0) return true;
  const Ptr<CreatureMilestoneData> milestones = Data->Milestone.GetNoWarning();
  return milestones && milestones->CanBuyMilestone(Level, MilestoneLevel);
}

int32_t Creature::GetFlooredMilestoneLevel(int32_t milestoneCreatureLevelMax) const {
  const Ptr<CreatureMilestoneData> milestones = Data->Milestone.GetNoWarning();
  if (!milestones) return CreatureMilestoneData::BASE_MILESTONE_LEVEL;
  // The result is capped, not raised: a creature at milestone 5 gets 3 when the given level allows
  // 3, and one at 2 stays at 2.
  return std::min(MilestoneLevel, milestones->GetMilestoneLevel(milestoneCreatureLevelMax));
}

// --- Looks

int32_t Creature::GetCurrentCreatureBookmarkIndex() const {
  const auto config = GetConfiguration<CreatureBookmarkConfig>();
  const int32_t count = config ? static_cast<int32_t>(config->CreatureBookmarkList.size()) : 0;
  // The stored index counts from 1 and the result from 0. With 3 bookmarks configured, 3 gives 2,
  // while 0 and 4 give -1.
  return CreatureBookmarkIndex >= 1 && CreatureBookmarkIndex <= count ? CreatureBookmarkIndex - 1 : -1;
}

Ptr<CreatureBookmark> Creature::GetCreatureBookmark() const {
  const int32_t index = GetCurrentCreatureBookmarkIndex();
  if (index < 0) return nullptr;
  // An index of 0 or more proves that the configuration exists and has this entry.
  return GetConfiguration<CreatureBookmarkConfig>()->CreatureBookmarkList[static_cast<size_t>(index)].Get();
}

Ptr<CreatureSkinData> Creature::GetSkinData() const {
  const auto skin = DataLink<CreatureSkinData>(SkinId).GetNoWarning();
  // The type is checked as well, so a SkinId that leads to another kind of collectible gives no
  // skin.
  return skin && skin->Type == CollectibleParameters::CollectibleTypeSkin ? skin : nullptr;
}

}  // namespace Zal
