/*
 * Finds a table or a configuration by the class of its records, going through the list in order
 * until one fits.
 */
#include "data/manager/authored_data.h"

#include <algorithm>

namespace Zal {
namespace {

// Compares the addresses of the type descriptions, so a base or derived class does not match.
template <class Member>
Member* FindByType(const std::vector<Member*>& members, const AuthoredType& type) {
  const auto place =
      std::ranges::find_if(members, [&](const Member* member) { return &member->About.Type == &type; });
  return place == members.end() ? nullptr : *place;
}

}  // namespace

AuthoredData::AuthoredData() = default;
AuthoredData::~AuthoredData() = default;

AuthoredTable* AuthoredData::FindTable(const AuthoredType& type) const { return FindByType(_tables, type); }

AuthoredSingle* AuthoredData::FindConfiguration(const AuthoredType& type) const {
  return FindByType(_configurations, type);
}

}  // namespace Zal
