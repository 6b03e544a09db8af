// Keeps the player's filters, and tells which creatures pass them.
//
//   fields("_filters", _filters, OnSameObject{});                        // a Ref<IconFilterController>
//   fields("_filterMenu", _filterMenu);                                  // a Ref<FilterMenu>: offers the filters
//
//   _filterMenu->SetController(*_filters);
//   _listeners.Add(_filters->Changed, this, &Page::ShowCreatures);
//   for (const Ptr<Creature>& creature : _filters->FilterCreatures(owned)) ...
#pragma once
#include "commands/creatures/creature.h"
#include "creatures/cards/creature_filters.h"
#include "engine/core/event.h"
#include "engine/scene/component.h"

namespace Zal {

class IconFilterController : public Engine::Component {
 public:
  using Filter = Engine::Ptr<BaseCreatureFilter>;
  using Creatures = std::vector<Engine::Ptr<Creature>>;

  // The active filters have changed.
  Engine::Event<> Changed;

  bool IsFilteringEnabled() const { return !GetAllFilters().empty(); }
  bool IsFilteringByClass() const { return !_filters[static_cast<size_t>(FilterKind::Class)].empty(); }
  // In the order of their kinds, then as they were added.
  std::vector<Filter> GetAllFilters() const;
  bool IsFilterActive(const Filter& filter) const;

  void AddFilter(const Filter& filter);
  void RemoveFilter(const Filter& filter);
  // Both tell of a change even when there was none.
  void AddFilters(const std::vector<Filter>& filters);
  void RemoveFilters(const std::vector<Filter>& filters);
  void ClearAllFilters() { RemoveFilters(GetAllFilters()); }

  // Whether the species does not pass.
  bool IsFiltered(const CreatureStaticData& species) const;
  Creatures FilterCreatures(const Creatures& creatures) const;

 private:
  bool Add(const Filter& filter);
  bool Remove(const Filter& filter);

  std::array<std::vector<Filter>, 3> _filters;  // by kind
};

}  // namespace Zal
