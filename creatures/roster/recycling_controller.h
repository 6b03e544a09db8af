// Where the player turns DNA that he no longer needs into rewards: he fills the tank from his creatures, and
// recycles it a few times a day. What is in the tank goes back when he leaves.
#pragma once
#include "creatures/cards/creature_icon_roster_controller.h"
#include "creatures/cards/order_buttons.h"
#include "creatures/roster/recycle_tooltip.h"
#include "engine/scene/routine.h"
#include "ui/shell/open_panel.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/timer.h"
#include "ui/widgets/virtual_canvas_view.h"

namespace Zal {

class RecyclingController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  // Lies over the whole screen, as the menus do.
  void SetTooltip(RecycleTooltip& tooltip) { _recycleTooltip = tooltip; }
  void SetMenus(PopupSortingRosterController& sorting, FilterMenu& filters) {
    _order->SetMenus(sorting, filters);
  }

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  void Reload();
  void ShowCard(int32_t section, int32_t index, VirtualElementView& element);
  void OpenTooltip(const std::string& creatureId);
  void OnTankChanged();
  void ShowTank();
  void ShowPreview(int64_t addedPoints);
  // Of the whole tank, with so many points more.
  float ShareWith(int64_t addedPoints) const;
  Engine::Routine MoveTank(Engine::Task<> recycling);
  void ShowRecycles();
  void ShowCatalysts();
  void ClearTank();
  void OpenInfo() const;
  void GoBack();

  void OnRecycle();
  void OnBuyExtraRecycle();
  void OnRecyclingDone();
  void BeginDay();

  Engine::Ref<VirtualCanvasView> _creatures;
  Engine::Ref<Engine::Image> _previewedFill, _tankFill;
  Engine::Ref<Engine::Text> _tankFillText, _nbRecycleText, _catalysts;
  Engine::Ref<OrderButtons> _order;
  Engine::Ref<Timer> _timerText;
  Engine::Ref<PriceButton> _recycleButton, _extraRecycleButton;
  Engine::Ref<Engine::Button> _clearButton, _infoButton;
  Engine::Ref<RecycleTooltip> _recycleTooltip;

  Engine::RoutineHandle _filling, _previewing;  // while the bars glide
  Engine::RoutineHandle _recycling;             // until the server has answered
  RecyclingTank _tank;
  OpenPanel _open;
  bool _wasTankEmpty = true;
  bool _isOffline = false;  // until the server has told anew how often the player may recycle
  std::vector<Engine::Ptr<CreatureStaticData>> _list;
};

}  // namespace Zal
