#include "data/framework/authored_type.h"

#include "data/framework/record.h"

namespace Zal {
namespace {

void RequireRegistered(const AuthoredType& type) {
  if (!type.Cast) throw Engine::InvalidOperation("Unknown type object \"" + type.Name() + "\".");
}

}  // namespace

void* AddressAs(const AuthoredType& type, const Ptr<Record>& record) {
  RequireRegistered(type);
  return record ? type.Cast(*record) : nullptr;
}

Ptr<Record> DefaultRecord(const AuthoredType& type) {
  RequireRegistered(type);
  return type.Default ? type.Default() : nullptr;
}

}  // namespace Zal
