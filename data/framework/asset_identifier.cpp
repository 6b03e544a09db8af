#include "data/framework/asset_identifier.h"

#include "engine/core/error.h"

namespace Zal {

AssetIdentifier::AssetIdentifier(std::string bundleName, std::string nameWithinBundle, BundleSource source)
    : _bundleName(std::move(bundleName)), _nameWithinBundle(std::move(nameWithinBundle)), _source(source) {
  const size_t dot = _nameWithinBundle.rfind('.');
  const bool hasExtension = dot != std::string::npos && dot + 1 < _nameWithinBundle.size() &&
                            _nameWithinBundle.find('/', dot) == std::string::npos;
  if (!_nameWithinBundle.empty() && !hasExtension) {
    throw Engine::ArgumentError("\"" + _nameWithinBundle +
                                "\" does not include file extension. (Parameter 'nameWithinBundle')");
  }
}

}  // namespace Zal
