// What is known at run time of a class that authored data can name; TypeTokens fills it when the token is
// registered. AUTHORED_TYPE<T> exists for every T, also for one that is only declared, so that records can
// link to each other and follow their links without including each other's headers.
#pragma once
#include <string>
#include <string_view>
#include <typeinfo>

#include "data/framework/forward.h"
#include "engine/core/ptr.h"

namespace Zal {

struct AuthoredType {
  const char* Signature;               // of a function that names the class, for Name
  const std::type_info* Id = nullptr;  // none until it is registered, and for content assets
  std::string_view Token = {};
  std::string_view DataLinkName = {};          // the name of a link to such a record
  std::string_view AssetLinkName = {};         // the name of a link to such an asset
  Engine::Ptr<Record> (*New)() = nullptr;      // none for an abstract class
  Engine::Ptr<Record> (*Default)() = nullptr;  // none for an abstract class without a GetDefault
  void* (*Cast)(Record&) = nullptr;            // the record as this class, or none when it isn't one

  // The class's name as programmers know it.
  std::string Name() const;
};

template <class T>
constexpr const char* SignatureWith() {
  return __PRETTY_FUNCTION__;
}
template <class T>
inline constinit AuthoredType AUTHORED_TYPE{SignatureWith<T>()};

// The record's address as this class, or none when it isn't one. Throws when the class was never registered.
void* AddressAs(const AuthoredType& type, const Engine::Ptr<Record>& record);
// The record when it is a T, otherwise none. T needs only be declared.
template <class T>
Engine::Ptr<T> CastRecord(Engine::Ptr<Record> record) {
  T* const address = static_cast<T*>(AddressAs(AUTHORED_TYPE<T>, record));
  return Engine::Ptr<T>(std::move(record), address);
}
// What stands in for a missing record: what the class's GetDefault answers, else a new record.
Engine::Ptr<Record> DefaultRecord(const AuthoredType& type);

}  // namespace Zal
