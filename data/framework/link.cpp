/*
 * Carries out what links of all classes share: copying, comparing by GUID and finding the target.
 * A link stores no target, so each lookup passes its GUID to the one AssetsManager.
 */
#include "data/framework/link.h"

#include "base/values/text.h"
#include "data/framework/assets_manager.h"

namespace Zal {

// Made here, since every record holds links.
Link::Link(const AuthoredType& type) : Type(&type) {}
Link::Link(std::string guid, const AuthoredType& type) : Guid(std::move(guid)), Type(&type) {}
Link::Link(const Link&) = default;
Link::Link(Link&&) noexcept = default;
Link& Link::operator=(const Link&) = default;
Link& Link::operator=(Link&&) noexcept = default;
Link::~Link() = default;

void LinkType::Copy(const void* from, void* to) const { At(to) = *static_cast<const Link*>(from); }

bool LinkComparer::operator()(const Link& a, const Link& b) const {
  return Orvex::EqualsIgnoringCase(a.Guid, b.Guid);
}

// Must agree with the comparison above: GUIDs that differ only in case count as equal, so "AB" and
// "ab" need the same hash, or a hash map would miss one of them.
size_t LinkComparer::operator()(const Link& link) const {
  return std::hash<std::string>()(Orvex::ToLower(link.Guid));
}

Engine::Ptr<Record> ResolveLink(const Link& link, MissingLink empty) {
  static constexpr AuthoredType ANY{"Zal::Record"};
  AssetsManager& assets = AssetsManager::Instance();
  // A link without a class of its own is looked up as a plain record.
  const AuthoredType& type = link.Type ? *link.Type : ANY;
  return empty == MissingLink::Warns ? assets.GetData(link.Guid, type)
                                     : assets.GetDataNoWarning(link.Guid, type);
}

Engine::Ptr<Record> ResolveOrDefault(const Link& link, const AuthoredType& type) {
  Engine::Ptr<Record> record = ResolveLink(link, MissingLink::Passes);
  // A record that was found but isn't of the wanted class gives way to the default one, too.
  return AddressAs(type, record) ? record : DefaultRecord(type);
}

std::optional<AssetIdentifier> ResolveAsset(const Link& link) {
  return AssetsManager::Instance().GetAssetIdentifier(link.Guid);
}

std::string NameOfTarget(const Link& link) { return AssetsManager::Instance().GetNameFor(link.Guid); }

}  // namespace Zal
