#include "creatures/cards/order_buttons.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "creatures/cards/sorting_roster_controller.h"
#include "engine/interface/label.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float BADGE = 32;

}  // namespace

void OrderButtons::Describe(Engine::Fields& fields) {
  fields("_sortingButton", _sortingButton);
  fields("_filterButton", _filterButton);
  fields("_filterBadge", _filterBadge);
  fields("_filters", _filters, Engine::OnSameObject{});
  fields("_sortingMenu", _sortingMenu, Engine::LeftEmpty{});
  fields("_filterMenu", _filterMenu, Engine::LeftEmpty{});
  fields("_offersDiscounts", _offersDiscounts);
  fields("_areSymbols", _areSymbols);
}

void OrderButtons::ArrangeTemplate() {
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
}

void OrderButtons::Place(float left, float top, float width) {
  PlaceFromTop(*this, left, top, {width, HEIGHT});
  _areSymbols = width <= NARROWEST;
  const float sorting = (width - GAP) * (_areSymbols ? 0.5f : 0.59f);
  PlacePart(*_sortingButton, {0, 0, sorting, HEIGHT});
  PlacePart(*_filterButton, {sorting + GAP, 0, width - GAP - sorting, HEIGHT});
  PlacePart(*_filterBadge, {width - BADGE + 4, HEIGHT - BADGE + 4, BADGE, BADGE});
}

void OrderButtons::SetMenus(PopupSortingRosterController& sorting, FilterMenu& filters,
                            bool offersDiscounts) {
  _sortingMenu = sorting;
  _filterMenu = filters;
  _offersDiscounts = offersDiscounts;
  sorting.Owner().SetActive(false);
  filters.Owner().SetActive(false);
}

void OrderButtons::OnEnabled() {
  _listeners.Add(_sortingButton->Clicked, this, &OrderButtons::ToggleSortingMenu);
  _listeners.Add(_filterButton->Clicked, this, &OrderButtons::ToggleFilterMenu);
  _listeners.Add(_filters->Changed, this, &OrderButtons::ShowFilters);
  Show(_sorting);
  ShowFilters();
}

void OrderButtons::OnDisabled() {
  if (_sortingMenu) _sortingMenu->Owner().SetActive(false);
  if (_filterMenu) _filterMenu->Owner().SetActive(false);
}

void OrderButtons::ToggleSortingMenu() {
  Engine::SceneObject& menu = _sortingMenu->Owner();
  menu.SetActive(!menu.IsActiveSelf());
  _sortingMenu->SetSortingMethodToggle(_sorting);
}

void OrderButtons::ToggleFilterMenu() {
  Engine::SceneObject& menu = _filterMenu->Owner();
  _filterMenu->SetController(*_filters, _offersDiscounts);
  menu.SetActive(!menu.IsActiveSelf());
}

void OrderButtons::Show(RosterSortingType sorting) {
  _sorting = sorting;
  if (_areSymbols) return SetLabel(*_sortingButton, "<size=64><sprite=sort></size>");
  const std::string order = Localize(SortingRosterController::GetLocIdForSortingType(sorting));
  SetLabel(*_sortingButton, Localize("IDS_SORT_BY", {order}));
}

void OrderButtons::ShowFilters() {
  const size_t count = _filters->GetAllFilters().size();
  const std::string label = _areSymbols ? "<size=64><sprite=filter></size>" : Localize("IDS_FILTER");
  SetLabel(*_filterButton, count > 0 && !_areSymbols ? Orvex::Format("{0} ({1})", label, count) : label);
  _filterBadge->Owner().SetActive(count > 0);
}

void OrderButtons::SetInteractable(bool canBeUsed) {
  _sortingButton->SetInteractable(canBeUsed);
  _filterButton->SetInteractable(canBeUsed);
}

}  // namespace Zal
