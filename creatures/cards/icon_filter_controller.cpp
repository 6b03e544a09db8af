#include "creatures/cards/icon_filter_controller.h"

#include <algorithm>

#include "data/records/creatures/creature_static_data.h"
#include "engine/core/contains.h"

namespace Zal {

std::vector<IconFilterController::Filter> IconFilterController::GetAllFilters() const {
  std::vector<Filter> all;
  for (const auto& ofKind : _filters) all.insert(all.end(), ofKind.begin(), ofKind.end());
  return all;
}

bool IconFilterController::IsFilterActive(const Filter& filter) const {
  return filter && Engine::Contains(_filters[static_cast<size_t>(filter->Kind())], filter);
}

bool IconFilterController::Add(const Filter& filter) {
  if (!filter || IsFilterActive(filter)) return false;
  _filters[static_cast<size_t>(filter->Kind())].push_back(filter);
  return true;
}

bool IconFilterController::Remove(const Filter& filter) {
  return filter && std::erase(_filters[static_cast<size_t>(filter->Kind())], filter) > 0;
}

void IconFilterController::AddFilter(const Filter& filter) {
  if (Add(filter)) Changed.Raise();
}

void IconFilterController::RemoveFilter(const Filter& filter) {
  if (Remove(filter)) Changed.Raise();
}

void IconFilterController::AddFilters(const std::vector<Filter>& filters) {
  for (const Filter& filter : filters) Add(filter);
  Changed.Raise();
}

void IconFilterController::RemoveFilters(const std::vector<Filter>& filters) {
  for (const Filter& filter : filters) Remove(filter);
  Changed.Raise();
}

// --- What passes

bool IconFilterController::IsFiltered(const CreatureStaticData& species) const {
  return std::ranges::any_of(_filters, [&species](const std::vector<Filter>& ofKind) {
    return !ofKind.empty() &&
           std::ranges::all_of(ofKind, [&](const Filter& filter) { return filter->isFiltered(species); });
  });
}

IconFilterController::Creatures IconFilterController::FilterCreatures(const Creatures& creatures) const {
  Creatures passed;
  std::ranges::copy_if(creatures, std::back_inserter(passed), [this](const Engine::Ptr<Creature>& creature) {
    return !IsFiltered(*creature->Data);
  });
  return passed;
}

}  // namespace Zal
