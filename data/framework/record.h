// The base of all authored records, links, and the names that records use all the time. A record's own header
// has it from data/records/record.h. docs/records.md shows how to write a record.
#pragma once
#include <array>
#include <span>
#include <string>
#include <vector>

#include "data/framework/link.h"
#include "engine/core/object.h"
#include "engine/fields/fields.h"
#include "engine/math/vector.h"

namespace Zal {

using Engine::Colour;
using Engine::Fields;
using Engine::New;
using Engine::Ptr;
using Engine::Vector2;
using Engine::Vector3;

// A record doesn't change once it is read, and is shared by all who link to it.
struct Record : Engine::Object {
  // Called once the record has been read, but not for those within it; computes what the record wants to keep ready.
  virtual void OnDataLoaded();
  // For tools that author records, to call after a change.
  virtual void OnDataChanged() {}
};

// The texts by which authored data names an enumeration's members. An enumeration without them is a number in
// the data. Declare NamesOf beside the enumeration and define it in the .cpp:
//
//   EnumerationNames NamesOf(ActionPriority) {
//     static constexpr auto NAMES = NumberedNames("n", "f", "l");
//     return NAMES;
//   }
using EnumerationNames = std::span<const Engine::EnumerationName>;

// The names of the members 0, 1, 2 and so on.
template <class... Names>
constexpr std::array<Engine::EnumerationName, sizeof...(Names)> NumberedNames(Names... names) {
  int64_t number = 0;
  return {{Engine::EnumerationName{number++, names}...}};
}

}  // namespace Zal
