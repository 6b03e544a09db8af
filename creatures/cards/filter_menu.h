// Offers the filters: the classes, the bookmarks, and in the collection discounts, while there are any.
// IconFilterController shows how to use it.
#pragma once
#include "creatures/cards/icon_filter_controller.h"
#include "engine/interface/text.h"
#include "engine/interface/toggle.h"
#include "engine/scene/template.h"
#include "ui/shell/open_panel.h"

namespace Zal {

// Switches one filter on and off.
class RosterFilterToggle : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  // It looks like a tab.
  void ArrangeTemplate() override { Owner().SetName("_filterTab"); }
  void Show(IconFilterController& controller, const IconFilterController::Filter& filter,
            const std::string& name);
  const IconFilterController::Filter& Filter() const { return _filter; }

 private:
  void OnValueChange(bool isOn);

  Engine::Ref<Engine::Toggle> _toggle;
  Engine::Ref<IconFilterController> _iconFilterController;
  IconFilterController::Filter _filter;
};

class FilterMenu : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // Only the collection offers discounts.
  void SetController(IconFilterController& controller, bool offersDiscounts = false);

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void Close() { Owner().SetActive(false); }
  void MakeToggles();
  void Offer(const IconFilterController::Filter& filter, const std::string& name);

  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::SceneObject> _grid;
  Engine::Ref<Engine::Button> _closeButton;
  Engine::Template<RosterFilterToggle> _toggleTemplate;
  Engine::Ref<IconFilterController> _controller;
  std::vector<Engine::Ref<RosterFilterToggle>> _toggles;
  bool _offersDiscounts = false;
  OpenPanel _open;
};

}  // namespace Zal
