// The buttons over a list of creatures that say in which order it is, and which of them are shown. Both menus lie over
// the whole screen. While anything is filtered out, the button says so.
//
//   fields("_order", _order);                                        // a Ref<OrderButtons>
//   _order->SetMenus(*_sortingMenu, *_filterMenu);                   // in the template
//   _listeners.Add(_order->Filters().Changed, this, &Page::Refresh);
//   _listeners.Add(EventDelegate::SortingMethodChanged, this, &Page::SortBy);
//   _order->Show(_sorting);
#pragma once
#include "creatures/cards/filter_menu.h"
#include "creatures/cards/popup_sorting_roster_controller.h"
#include "engine/interface/image.h"

namespace Zal {

class OrderButtons : public Engine::Component {
 public:
  static constexpr float HEIGHT = 84, GAP = 16;
  // As wide as that, they are symbols.
  static constexpr float NARROWEST = 2 * HEIGHT + GAP;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void Place(float left, float top, float width);
  // Only the collection offers discounts.
  void SetMenus(PopupSortingRosterController& sorting, FilterMenu& filters, bool offersDiscounts = false);

  void Show(RosterSortingType sorting);
  void SetInteractable(bool canBeUsed);
  IconFilterController& Filters() const { return *_filters; }

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void ToggleSortingMenu();
  void ToggleFilterMenu();
  void ShowFilters();

  Engine::Ref<Engine::Button> _sortingButton, _filterButton;
  Engine::Ref<Engine::Image> _filterBadge;
  Engine::Ref<IconFilterController> _filters;
  Engine::Ref<PopupSortingRosterController> _sortingMenu;
  Engine::Ref<FilterMenu> _filterMenu;
  bool _offersDiscounts = false, _areSymbols = false;
  RosterSortingType _sorting = RosterSortingType::Default;
};

}  // namespace Zal
