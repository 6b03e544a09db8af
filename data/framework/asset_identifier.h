// Names one content asset: the bundle that holds it, and its file name within the bundle.
#pragma once
#include <cstdint>
#include <string>

namespace Zal {

enum class BundleSource : int32_t { Web, StreamingAssets };

class AssetIdentifier {
 public:
  static constexpr BundleSource DefaultBundleSource = BundleSource::Web;

  // Throws ArgumentError for a name without a file extension. An empty name is accepted.
  AssetIdentifier(std::string bundleName, std::string nameWithinBundle,
                  BundleSource source = DefaultBundleSource);
  bool operator==(const AssetIdentifier&) const = default;

  const std::string& BundleName() const { return _bundleName; }
  const std::string& NameWithinBundle() const { return _nameWithinBundle; }
  BundleSource Source() const { return _source; }

 private:
  std::string _bundleName;
  std::string _nameWithinBundle;
  BundleSource _source;
};

}  // namespace Zal

template <>
struct std::hash<Zal::AssetIdentifier> {
  size_t operator()(const Zal::AssetIdentifier& asset) const {
    return std::hash<std::string>()(asset.BundleName()) ^ std::hash<std::string>()(asset.NameWithinBundle()) ^
           static_cast<size_t>(asset.Source());
  }
};
