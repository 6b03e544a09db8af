// How records refer to each other and to content: by GUID, resolved when the target is needed. A link is a
// plain value; one without a GUID is empty, and stands for a link that is missing. The target's class needs
// only be declared.
#pragma once
#include <optional>
#include <string>

#include "data/framework/asset_identifier.h"
#include "data/framework/authored_type.h"
#include "engine/fields/type_of.h"

namespace Zal {

struct Link {
  Link(const Link&);
  Link(Link&&) noexcept;
  Link& operator=(const Link&);
  Link& operator=(Link&&) noexcept;
  ~Link();

  std::string Guid;
  const AuthoredType* Type;  // the target's own class, which may be derived from the declared one; or none

  bool IsEmpty() const { return Guid.empty(); }

 protected:
  explicit Link(const AuthoredType& type);
  Link(std::string guid, const AuthoredType& type);
};

// Tells links apart by their GUIDs alone, whatever their case. Serves hash maps and sets, too.
struct LinkComparer {
  bool operator()(const Link& a, const Link& b) const;
  size_t operator()(const Link& link) const;
};

// What the links of all classes share.
enum class MissingLink { Warns, Passes };
Engine::Ptr<Record> ResolveLink(const Link& link, MissingLink empty);
// The default record of the class when the link doesn't lead to one.
Engine::Ptr<Record> ResolveOrDefault(const Link& link, const AuthoredType& type);
std::optional<AssetIdentifier> ResolveAsset(const Link& link);
std::string NameOfTarget(const Link& link);

// A link to another record.
template <class T>
struct DataLink : Link {
  DataLink() : Link(AUTHORED_TYPE<T>) {}
  explicit DataLink(std::string guid) : Link(std::move(guid), AUTHORED_TYPE<T>) {}
  // A link to the same record, which is only followed when it is a T.
  explicit DataLink(const Link& other) : Link(other) {}

  // The record, the same one each time; none, and a message, when there is no such record.
  Engine::Ptr<T> Get() const { return CastRecord<T>(ResolveLink(*this, MissingLink::Warns)); }
  // The same, where the link may well be empty.
  Engine::Ptr<T> GetNoWarning() const { return CastRecord<T>(ResolveLink(*this, MissingLink::Passes)); }
  // The record, or the default one of its class where Get would answer none. An abstract class may have none.
  Engine::Ptr<T> GetOrDefault() const { return CastRecord<T>(ResolveOrDefault(*this, AUTHORED_TYPE<T>)); }
  // The name of the record's file, for people; "na" when it has none.
  std::string Name() const { return NameOfTarget(*this); }
};

// A link to a content asset: an image, a template, a sound.
template <class T>
struct AssetLink : Link {
  AssetLink() : Link(AUTHORED_TYPE<T>) {}
  explicit AssetLink(std::string guid) : Link(std::move(guid), AUTHORED_TYPE<T>) {}

  bool IsValid() const { return !IsEmpty() && Type; }
  // Which bundle holds the asset, and its name there; none, and a message, when there is no such asset.
  std::optional<AssetIdentifier> Get() const { return ResolveAsset(*this); }
  // The same, where the link may well be empty.
  std::optional<AssetIdentifier> GetNoWarning() const { return IsEmpty() ? std::nullopt : Get(); }
  // The asset, or the given one when the link is empty or leads nowhere.
  AssetIdentifier GetOr(const AssetIdentifier& fallback) const { return GetNoWarning().value_or(fallback); }
};

// How readers and writers see a link. One class serves the links to all classes, since they differ in name
// only.
class LinkType : public Engine::ValueType {
 public:
  constexpr LinkType(const AuthoredType& target, bool isAsset)
      : ValueType(Engine::ValueKind::Link), Target(target), IsAsset(isAsset) {}
  const std::type_info& Id() const override { return typeid(Link); }
  void Copy(const void* from, void* to) const override;
  Link& At(void* value) const { return *static_cast<Link*>(value); }
  // The name by which the link calls its own type; empty while the target's class isn't registered.
  std::string_view Name() const { return IsAsset ? Target.AssetLinkName : Target.DataLinkName; }

  const AuthoredType& Target;
  const bool IsAsset;
};

}  // namespace Zal

template <class T>
struct Engine::ValueTypeFor<Zal::DataLink<T>> {
  static constexpr Zal::LinkType TYPE{Zal::AUTHORED_TYPE<T>, false};
};
template <class T>
struct Engine::ValueTypeFor<Zal::AssetLink<T>> {
  static constexpr Zal::LinkType TYPE{Zal::AUTHORED_TYPE<T>, true};
};
