#include "creatures/cards/order_buttons.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "creatures/cards/sorting_roster_controller.h"
#include "ui/widgets/card_parts.h"

namespace Zal {

namespace {

constexpr float GAP = 16, BADGE = 32;

}  // namespace

void OrderButtons::Describe(Engine::Fields& fields) {
  fields("_sortingButton", _sortingButton);
  fields("_filterButton", _filterButton);
  fields("_filterBadge", _filterBadge);
  fields("_filters", _filters, Engine::OnSameObject{});
  fields("_sortingMenu", _sortingMenu, Engine::LeftEmpty{});
  fields("_filterMenu", _filterMenu, Engine::LeftEmpty{});
  fields("_offersDiscounts", _offersDiscounts);
}

void OrderButtons::ArrangeTemplate() {
  auto& ground = Owner().Add<Engine::Image>();
  ground.SetAlpha(0);
  ground.IsRaycastTarget = false;
}

void OrderButtons::Place(float left, float top, float width) {
  PlaceFromTop(*this, left, top, {width, HEIGHT});
  const float sorting = (width - GAP) * 0.59f;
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
  _listeners.Add(_filterButton->Clicked, [this] {
    _filterMenu->SetController(*_filters, _offersDiscounts);
    _filterMenu->Owner().SetActive(true);
  });
  _listeners.Add(_filters->Changed, this, &OrderButtons::ShowFilters);
  Show(_sorting);
  ShowFilters();
}

void OrderButtons::OnDisabled() {
  _listeners.Clear();
  if (_sortingMenu) _sortingMenu->Owner().SetActive(false);
  if (_filterMenu) _filterMenu->Owner().SetActive(false);
}

void OrderButtons::ToggleSortingMenu() {
  Engine::SceneObject& menu = _sortingMenu->Owner();
  menu.SetActive(!menu.IsActiveSelf());
  _sortingMenu->SetSortingMethodToggle(_sorting);
}

void OrderButtons::Show(RosterSortingType sorting) {
  _sorting = sorting;
  const std::string order = Localize(SortingRosterController::GetLocIdForSortingType(sorting));
  SetLabel(*_sortingButton, Localize("IDS_SORT_BY", {order}));
}

void OrderButtons::ShowFilters() {
  const size_t count = _filters->GetAllFilters().size();
  const std::string label = Localize("IDS_FILTER");
  SetLabel(*_filterButton, count > 0 ? Orvex::Format("{0} ({1})", label, count) : label);
  _filterBadge->Owner().SetActive(count > 0);
}

void OrderButtons::SetInteractable(bool canBeUsed) {
  _sortingButton->SetInteractable(canBeUsed);
  _filterButton->SetInteractable(canBeUsed);
}

}  // namespace Zal
