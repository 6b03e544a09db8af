#include "creatures/cards/filter_menu.h"

#include "commands/creatures/cost_reduction.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/label.h"
#include "engine/interface/layout_group.h"
#include "engine/interface/size_fitter.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

bool IsAnyDiscount() {
  const auto& owned = PlayerSave::Instance().OwnedCreatures();
  return std::ranges::any_of(owned, [](const Engine::Ptr<Creature>& creature) {
    const auto reduction = CostReduction::Of(*creature->Data);
    return reduction && reduction->HasCostReduction();
  });
}

}  // namespace

// --- One filter

void RosterFilterToggle::Describe(Engine::Fields& fields) {
  fields("_filterTab", _toggle, Engine::OnSameObject{});
  fields("_iconFilterController", _iconFilterController, Engine::LeftEmpty{});
}

void RosterFilterToggle::Show(IconFilterController& controller, const IconFilterController::Filter& filter,
                              const std::string& name) {
  _iconFilterController = controller;
  _filter = filter;
  SetLabel(*_toggle, name);
  _toggle->SetIsOnSilently(controller.IsFilterActive(filter));
  _listeners.Clear();
  _listeners.Add(_toggle->Changed, this, &RosterFilterToggle::OnValueChange);
}

void RosterFilterToggle::OnValueChange(bool isOn) {
  if (isOn) {
    _iconFilterController->AddFilter(_filter);
  } else {
    _iconFilterController->RemoveFilter(_filter);
  }
}

// --- All of them

void FilterMenu::Describe(Engine::Fields& fields) {
  fields("_title", _title);
  fields("_filterGrid", _grid);
  fields("_closeButton", _closeButton);
  fields("_toggleTemplate", _toggleTemplate);
}

void FilterMenu::ArrangeTemplate() {
  Owner().Add<Engine::Panel>();
  Owner().Add<Engine::Image>();
  _grid->Add<Engine::SizeFitter>();
  Engine::GridLayoutGroup::AddTo(*_grid, {270, 88}, {16, 16}, 3);
}

void FilterMenu::SetController(IconFilterController& controller, bool offersDiscounts) {
  _controller = controller;
  _offersDiscounts = offersDiscounts;
  if (IsActiveAndEnabled()) MakeToggles();
}

void FilterMenu::OnEnabled() {
  _title->SetText(Localize("IDS_FILTERS"));
  _listeners.Add(_closeButton->Clicked, this, &FilterMenu::Close);
  _open = OpenPanel([this] { Close(); });
  if (_controller) MakeToggles();
}

void FilterMenu::OnDisabled() { _open = {}; }

void FilterMenu::Offer(const IconFilterController::Filter& filter, const std::string& name) {
  RosterFilterToggle& toggle = Engine::Instantiate(_toggleTemplate, _grid.Get());
  toggle.Show(*_controller, filter, name);
  _toggles.push_back(toggle);
}

// Filters that are active stay the same objects.
void FilterMenu::MakeToggles() {
  if (_toggles.empty()) {
    for (const auto& [guid, creatureClass] : GetTable<CreatureClass>()) {
      // Nearly every creature shares an element with a class of several.
      if (creatureClass->Elements.size() > 1) continue;
      Offer(Engine::New<CreatureClassFilter>(DataLink<CreatureClass>(guid)),
            Localize(creatureClass->NameLocId));
    }
    const auto config = GetConfiguration<CreatureBookmarkConfig>();
    for (const DataLink<CreatureBookmark>& bookmark :
         config ? config->CreatureBookmarkList : std::vector<DataLink<CreatureBookmark>>()) {
      Offer(Engine::New<CreatureBookmarkFilter>(bookmark),
            Localize(bookmark.GetOrDefault()->CreatureBookmarkName));
    }
    Offer(Engine::New<CreatureDiscountFilter>(), Localize("IDS_DISCOUNT"));
  }
  for (const Engine::Ref<RosterFilterToggle>& toggle : _toggles) {
    if (toggle->Filter()->Kind() != FilterKind::Discount) continue;
    // It may have been chosen before the discounts ended, and he has to be able to take it back.
    const bool isOfUse = IsAnyDiscount() || _controller->IsFilterActive(toggle->Filter());
    toggle->Owner().SetActive(_offersDiscounts && isOfUse);
  }
}

}  // namespace Zal
