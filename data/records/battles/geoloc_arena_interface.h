// The arena of a battle that is fought at a place on the map, in authored data and in live events.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct IGeolocArenaData {
  virtual ~IGeolocArenaData() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual std::optional<AssetIdentifier> GetArenaIconAssetId() const = 0;
  virtual std::string GetArenaName() const = 0;
  virtual std::string GetArenaSceneName() const = 0;
  virtual std::string GetLocalizedArenaName() const = 0;
  virtual std::string GetArenaStaticSceneName() const = 0;
};

}  // namespace Zal
