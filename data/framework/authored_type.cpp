/*
 * Turns a class's AuthoredType into its name, a checked address or a default record; the last two
 * need a registered class.
 */
#include "data/framework/authored_type.h"

#include "data/framework/record.h"

namespace Zal {
namespace {

void RequireRegistered(const AuthoredType& type) {
  if (!type.Cast) throw Engine::InvalidOperation("Unknown type object \"" + type.Name() + "\".");
}

}  // namespace

// Cuts the class out of Signature: "[T = Zal::Animal]" gives "Animal". Without a colon, rfind's
// npos plus 1 is 0, so the whole name stays.
std::string AuthoredType::Name() const {
  std::string_view name = Signature;
  const size_t start = name.find("T = ");
  if (start != name.npos) name.remove_prefix(start + 4);
  name = name.substr(0, name.find_first_of(";]"));
  return std::string(name.substr(name.rfind(':') + 1));
}

void* AddressAs(const AuthoredType& type, const Ptr<Record>& record) {
  RequireRegistered(type);
  return record ? type.Cast(*record) : nullptr;
}

Ptr<Record> DefaultRecord(const AuthoredType& type) {
  RequireRegistered(type);
  return type.Default ? type.Default() : nullptr;
}

}  // namespace Zal
