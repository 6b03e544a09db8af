// Creature classes, and the tags by which rules and filters tell them apart.
#pragma once
#include "data/records/record.h"

namespace Zal {

// A tag: its GUID is all there is to it.
struct ClassElement : Record {};

struct CreatureClass : Record {
  std::string DevName;
  std::string NameLocId;  // localisation keys
  std::string DescLocId;
  ImageLink Icon;
  ImageLink Background;
  std::vector<DataLink<ClassElement>> Elements;
  int32_t SortingOrder = 0;

  bool HasElement(const std::string& elementUid) const;
  bool HasOneOfElements(const std::vector<DataLink<ClassElement>>& elements) const;
  bool HasAllElements(const std::vector<DataLink<ClassElement>>& elements) const;

  void Describe(Fields& fields) override;
};
using CreatureClassWrapper = AuthoredObjectWrapper<CreatureClass>;

}  // namespace Zal
