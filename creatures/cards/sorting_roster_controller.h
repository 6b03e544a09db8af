// Sorts the cards in a container by the order that the player chose.
//
//   fields("_sorting", _sorting, OnSameObject{});
//   _sorting->SetSection(*_grid);                        // whose children are cards
//   _sorting->SortCreatureIcons();                       // after the cards have changed
#pragma once
#include "core/forward.h"
#include "creatures/cards/roster_global_state.h"
#include "creatures/stats/creature_sorter.h"
#include "engine/interface/rect_transform.h"

namespace Zal {

class SortingRosterController : public Engine::Component {
 public:
  using SortingType = RosterSortingType;
  // By the state of the cards, by their place in the team, or by the chosen order; the last one is that for
  // creatures that the player doesn't own.
  enum class SortingMode : int32_t { Basic, Team, Collection, Undiscover };

  void Describe(Engine::Fields& fields) override;
  void SetSection(Engine::SceneObject& section) { _sectionRect = section; }

  SortingMode Mode = SortingMode::Collection;
  SortingType CurrentSortingType = SortingType::Default;

  void SortCreatureIcons();

  // What the player reads; empty for an order that he can't choose.
  static std::string GetLocIdForSortingType(SortingType type);
  // How CreatureSorter calls the order.
  static CreatureSorter::Keys KeysFor(SortingType type);

 private:
  void OnEnabled() override;
  void OnSortByMethod(SortingType type);
  void SortBy(CreatureSorter::Keys keys);
  void SortAsInTeam();
  void SortByState();

  Engine::Ref<Engine::SceneObject> _sectionRect;
};

}  // namespace Zal
