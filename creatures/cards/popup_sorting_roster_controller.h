// The small menu from which the player chooses the order of his creatures. Its owner shows it; it closes
// with his choice, which SortingMethodChanged tells.
//
//   fields("_sortingMenu", _sortingMenu);
//   _sortingMenu->Owner().SetActive(true);
//   _sortingMenu->SetSortingMethodToggle(RosterGlobalState::Instance().Sorting);
#pragma once
#include "creatures/cards/roster_global_state.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class PopupSortingRosterController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Shows which order is in use: for None, the default one. For others that can't be chosen, nothing changes.
  void SetSortingMethodToggle(RosterSortingType type);

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnToggled(RosterSortingType type, bool isOn);
  void ClosePopup() { Owner().SetActive(false); }

  Engine::Ref<Engine::Text> _sortMethodNameLabel;
  Engine::Ref<Engine::Button> _cancelButton;
  std::vector<Engine::Ref<Engine::Toggle>> _toggles;  // in the order of ORDERS
  OpenPanel _open;
};

}  // namespace Zal
