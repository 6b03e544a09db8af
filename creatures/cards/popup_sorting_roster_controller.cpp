#include "creatures/cards/popup_sorting_roster_controller.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "creatures/cards/sorting_roster_controller.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/label.h"
#include "engine/interface/toggle_group.h"
#include "events/collection_events.h"
#include "events/shell_events.h"

namespace Zal {

namespace {

constexpr RosterSortingType ORDERS[] = {
    RosterSortingType::Default, RosterSortingType::Level,  RosterSortingType::Rarity,
    RosterSortingType::Name,    RosterSortingType::Health, RosterSortingType::Attack,
    RosterSortingType::Speed,   RosterSortingType::Class,  RosterSortingType::TimeActive};

std::string NameOf(RosterSortingType type) {
  return Localize(SortingRosterController::GetLocIdForSortingType(type));
}

std::string HeadingFor(RosterSortingType type) { return Localize("IDS_SORT_BY", {NameOf(type)}); }

}  // namespace

void PopupSortingRosterController::Describe(Engine::Fields& fields) {
  fields("_sortMethodNameTitle", _sortMethodNameLabel);
  fields("_sortTabs", _toggles, Engine::Count{std::size(ORDERS)});
  fields("_cancelButton", _cancelButton);
}

void PopupSortingRosterController::ArrangeTemplate() {
  Owner().Add<Engine::Panel>();
  Owner().Add<Engine::Image>();
  auto& group = Owner().Add<Engine::ToggleGroup>();
  for (const auto& toggle : _toggles) toggle->Group = group;
}

void PopupSortingRosterController::OnEnabled() {
  _open = OpenPanel([this] { ClosePopup(); });
  for (size_t i = 0; i < _toggles.size(); i++) {
    SetLabel(*_toggles[i], NameOf(ORDERS[i]));
    _listeners.Add(_toggles[i]->Changed, [this, i](bool isOn) { OnToggled(ORDERS[i], isOn); });
  }
  SetLabel(*_cancelButton, Localize("IDS_CANCEL"));
  _listeners.Add(_cancelButton->Clicked, this, &PopupSortingRosterController::ClosePopup);
}

void PopupSortingRosterController::OnDisabled() {
  _open = {};
  EventDelegate::FireSetSortingPopupMenuVisibility(false);
  EventDelegate::FireEnableScrollBarOnSortingEvent(true);
}

void PopupSortingRosterController::OnToggled(RosterSortingType type, bool isOn) {
  if (!isOn) return;
  EventDelegate::FireSortingMethodChanged(type);
  _sortMethodNameLabel->SetText(HeadingFor(type));
  ClosePopup();
}

void PopupSortingRosterController::SetSortingMethodToggle(RosterSortingType type) {
  if (type == RosterSortingType::None) type = RosterSortingType::Default;
  const auto order = std::ranges::find(ORDERS, type);
  if (order == std::end(ORDERS)) return;
  _toggles[static_cast<size_t>(order - std::begin(ORDERS))]->SetIsOnSilently(true);
  _sortMethodNameLabel->SetText(HeadingFor(type));
}

}  // namespace Zal
