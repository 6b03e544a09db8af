#include "data/records/creatures/creature_class.h"

#include <algorithm>

#include "engine/core/contains.h"

namespace Zal {

void CreatureClass::Describe(Fields& fields) {
  fields("DevName", DevName);
  fields("NameLocId", NameLocId);
  fields("DescLocId", DescLocId);
  fields("Icon", Icon);
  fields("Bg", Background);
  fields("Elem", Elements);
  fields("Order", SortingOrder);
}

bool CreatureClass::HasElement(const std::string& elementUid) const {
  return Engine::Contains(Elements, elementUid, &Link::Guid);
}

bool CreatureClass::HasOneOfElements(const std::vector<DataLink<ClassElement>>& elements) const {
  return std::ranges::any_of(elements, [this](const Link& element) { return HasElement(element.Guid); });
}

bool CreatureClass::HasAllElements(const std::vector<DataLink<ClassElement>>& elements) const {
  return std::ranges::all_of(elements, [this](const Link& element) { return HasElement(element.Guid); });
}

}  // namespace Zal
