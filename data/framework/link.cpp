#include "data/framework/link.h"

#include "base/values/text.h"
#include "data/framework/assets_manager.h"

namespace Zal {

bool LinkComparer::operator()(const Link& a, const Link& b) const {
  return Orvex::EqualsIgnoringCase(a.Guid, b.Guid);
}

size_t LinkComparer::operator()(const Link& link) const {
  return std::hash<std::string>()(Orvex::ToLower(link.Guid));
}

Engine::Ptr<Record> ResolveLink(const Link& link, MissingLink empty) {
  static constexpr AuthoredType ANY{"Record"};
  AssetsManager& assets = AssetsManager::Instance();
  const AuthoredType& type = link.Type ? *link.Type : ANY;
  return empty == MissingLink::Warns ? assets.GetData(link.Guid, type)
                                     : assets.GetDataNoWarning(link.Guid, type);
}

std::optional<AssetIdentifier> ResolveAsset(const Link& link) {
  return AssetsManager::Instance().GetAssetIdentifier(link.Guid);
}

std::string NameOfTarget(const Link& link) { return AssetsManager::Instance().GetNameFor(link.Guid); }

}  // namespace Zal
