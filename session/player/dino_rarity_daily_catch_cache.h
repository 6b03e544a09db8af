// How many creatures the player caught today and this week, by the kind of place where they live, as the server
// told last. Nothing was caught until it has. Main thread only.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "base/values/dictionary.h"
#include "core/singleton/singleton.h"
#include "engine/core/ptr.h"
#include "engine/fields/fields.h"

namespace Zal {

struct RarityCatchKeyValue {
  void Describe(Engine::Fields& fields);

  std::string Rarity;  // its GUID
  int64_t CatchCount = 0;
  Orvex::Dictionary<std::string, int32_t> IndividualCatchCount;  // by the species' GUID
};

// The catches at places of one type.
struct RadarTypeDailyCatch {
  void Describe(Engine::Fields& fields);

  std::string RadarType;
  std::vector<RarityCatchKeyValue> RarityList;
};

class DinoRarityDailyCatchCache : public Singleton<DinoRarityDailyCatchCache> {
 public:
  using Catches = std::vector<RadarTypeDailyCatch>;

  // Replace what was known of the day, or of the week. An answer without the list changes nothing.
  void SetDailyCatches(const std::optional<Catches>& catches) { _daily.Set(catches); }
  void SetWeeklyCatches(const std::optional<Catches>& catches) { _weekly.Set(catches); }

  enum class Period { Day, Week };
  int32_t GetCatchesForRadarTypeAndRarity(const std::string& radarType, const std::string& rarity,
                                          Period period) const;
  int32_t GetIndividualCatchesForRadarType(const std::string& radarType, const std::string& speciesGuid,
                                           Period period) const;

 private:
  using Counts = Orvex::Dictionary<std::string, int32_t>;
  struct Tally {
    void Set(const std::optional<Catches>& catches);

    Orvex::Dictionary<std::string, Counts> ByRarity, BySpecies;
  };
  const Tally& Of(Period period) const { return period == Period::Day ? _daily : _weekly; }

  Tally _daily, _weekly;
};

}  // namespace Zal
