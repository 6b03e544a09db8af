// A player's creature, or an opponent's, as the rules of battles and tournaments see it. The session's
// creatures implement it.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct CreatureHpState;

struct ICreature {
  virtual ~ICreature() = default;

  virtual Ptr<CreatureStaticData> GetSpecies() const = 0;
  virtual int32_t GetLevel() const = 0;
  virtual void SetLevel(int32_t level) = 0;
  // Boost points by the backend's id of their resource, such as SorvelResourceType::AEP_Attack.
  virtual int64_t GetAepAmount(int32_t resourceType) const = 0;
  virtual void SetAepPoints(int32_t resourceType, int64_t amount) = 0;
  // Notes what a rule changed, for the screens that show it.
  virtual void AddMetadataEntry(const std::string& key, int32_t value) = 0;
  virtual void SetHpState(const Ptr<CreatureHpState>& state) = 0;
};

}  // namespace Zal
