// Records by GUID, in the order in which their table lists them.
#pragma once
#include <ranges>
#include <string>
#include <utility>

#include "base/values/dictionary.h"
#include "data/framework/authored_type.h"

namespace Zal {

// None stands for a record that can't be read.
using RecordTable = Orvex::Dictionary<std::string, Engine::Ptr<Record>>;

// All that are a T, with their GUIDs. Nothing is copied: the table stays as it is while somebody walks over
// it.
template <class T>
auto RecordsIn(const RecordTable& table) {
  return table | std::views::filter([](const auto& row) { return AddressAs(AUTHORED_TYPE<T>, row.second); }) |
         std::views::transform([](const auto& row) {
           return std::pair<const std::string&, Engine::Ptr<T>>(row.first, CastRecord<T>(row.second));
         });
}

}  // namespace Zal
