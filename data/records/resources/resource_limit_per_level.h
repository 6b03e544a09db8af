// How much of each resource a player may receive, by player level. Live events bring such limits, too.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct IResourceTypeCap {
  virtual ~IResourceTypeCap() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual Ptr<ResourceTypeData> GetResourceType() const = 0;
  virtual int64_t GetMaxAmount() const = 0;
};

// The limits for one level.
struct IPerLevelList {
  virtual ~IPerLevelList() = default;
  virtual bool IsValid(const std::string& errorPrefix) const;
  virtual int64_t GetLevel() const = 0;
  virtual std::vector<Ptr<IResourceTypeCap>> GetResourceList() const = 0;

  // 0 for a resource without a limit here.
  int64_t GetMaxResource(int32_t resourceType) const;
};

struct IResourceLimitPerLevel {
  virtual ~IResourceLimitPerLevel() = default;
  virtual bool IsValid(const std::string& errorPrefix) const;
  virtual std::vector<Ptr<IPerLevelList>> GetPlayerLevelList() const = 0;

  // The limits for exactly this level, or none.
  Ptr<IPerLevelList> GetListForLevel(int64_t level) const;
  // The player's level, or the highest level that has limits.
  Ptr<IPerLevelList> GetListForCurrentLevel() const;
  // -1 when nothing is limited.
  int64_t GetLimit(int32_t resourceType) const;
};

struct ResourceTypeCap : Record, IResourceTypeCap {
  DataLink<ResourceTypeData> ResourceType;
  int64_t MaxAmount = 0;

  bool IsValid(const std::string& errorPrefix) const override;
  Ptr<ResourceTypeData> GetResourceType() const override { return ResourceType.Get(); }
  int64_t GetMaxAmount() const override { return MaxAmount; }

  void Describe(Fields& fields) override;
};

struct PerLevelList : Record, IPerLevelList {
  int64_t Level = 0;
  std::vector<Ptr<ResourceTypeCap>> ResourceList;

  int64_t GetLevel() const override { return Level; }
  std::vector<Ptr<IResourceTypeCap>> GetResourceList() const override {
    return {ResourceList.begin(), ResourceList.end()};
  }

  void Describe(Fields& fields) override;
};

struct ResourceLimitPerLevel : Record, IResourceLimitPerLevel {
  static constexpr std::string_view DATABASE_KEY = "DB_RES_LIMIT";

  std::vector<Ptr<PerLevelList>> List;

  std::vector<Ptr<IPerLevelList>> GetPlayerLevelList() const override { return {List.begin(), List.end()}; }

  void Describe(Fields& fields) override;
};
using ResourceLimitPerLevelWrapper = AuthoredObjectWrapper<ResourceLimitPerLevel>;

// The identity of a limit; the server counts what was received under it.
struct ResourceCapId : Record {};
using ResourceCapIdWrapper = AuthoredObjectWrapper<ResourceCapId>;

}  // namespace Zal
