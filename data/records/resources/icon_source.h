// Records that supply reward icons: either from content bundles, or as paths on the content network. What a
// record doesn't supply is none, or an empty path. The variants without background leave out the card behind
// the icon.
#pragma once
#include <optional>
#include <string>

#include "data/framework/asset_identifier.h"

namespace Zal {

struct IIconAssetIdPath {
  virtual ~IIconAssetIdPath() = default;
  virtual std::optional<AssetIdentifier> GetRewardIconAssetId() const { return std::nullopt; }
  virtual std::optional<AssetIdentifier> GetNoBackgroundIconAssetId() const { return std::nullopt; }
  virtual std::string GetRewardIconCdnPath() const { return ""; }
  virtual std::string GetNoBackgroundIconCdnPath() const { return ""; }
};

}  // namespace Zal
