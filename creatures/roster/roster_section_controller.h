// The player's creatures: his team, those that are ready to be created, the rest of his collection, and those
// that he is yet to find. The list keeps only the cards in view (VirtualCanvasView); what it shows is computed
// anew whenever something has changed.
#pragma once
#include "creatures/cards/creature_icon_roster_controller.h"
#include "creatures/cards/order_buttons.h"
#include "creatures/cost_reduction/creature_cost_reduction_banner.h"
#include "creatures/roster/edit_mode.h"
#include "creatures/roster/roster_search.h"
#include "ui/widgets/vertical_scroll_with_slider.h"
#include "ui/widgets/virtual_canvas_view.h"

namespace Zal {

class RosterSectionController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void SetMenus(PopupSortingRosterController& sorting, FilterMenu& filters) {
    _order->SetMenus(sorting, filters, true);
  }

  // The cards that are there now, from the top down.
  std::vector<Engine::Ref<CreatureIconRosterController>> GetCurrentlyActiveIconControllers() const;

 private:
  using Species = Engine::Ptr<CreatureStaticData>;
  using Card = Engine::Ref<CreatureIconRosterController>;
  // From the top down.
  static constexpr RosterSection SECTIONS[] = {RosterSection::Team, RosterSection::Create,
                                               RosterSection::Collection, RosterSection::Undiscovered};
  static constexpr int32_t CREATE = 1;

  void OnCreated() override;
  void OnFirstFrame() override;
  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnDestroyed() override;

  void Reload();
  void FillAllSections();
  bool IsShown(const CreatureStaticData& species, RosterSection section) const;
  void SortAllSections();
  void ShowSections();
  std::string TitleOf(int32_t section) const;
  void ShowCard(int32_t section, int32_t index, VirtualElementView& element);

  void OnEndSwap(const Card& out, const Card& in);
  void OnSortingMethodChanged(RosterSortingType type);
  void OnCollapseButtonClick();
  void UseDeck(CreatureDeckContextId context);
  void UpdateMiscUi();
  void PlaceCreatures(bool hasBanner);
  void ScrollTo(RosterSection section, float duration, EasingType easing);
  float PlaceOf(int32_t section) const;
  Engine::Routine SnapTo(RosterSection section);

  Engine::Ref<VirtualCanvasView> _creatures;
  Engine::Ref<VerticalScrollWithSlider> _scrollSlider;
  Engine::Ref<RosterIconSearchByNameController> _search;
  Engine::Ref<OrderButtons> _order;
  Engine::Ref<EditMode> _editMode;
  Engine::Ref<Engine::Toggle> _pvpDeckTab, _friendlyDeckTab;
  Engine::Ref<Engine::Text> _counterText;
  Engine::Ref<CreatureCostReductionBanner> _discountBanner;

  std::array<std::vector<Species>, std::size(SECTIONS)> _lists;
  std::array<bool, std::size(SECTIONS)> _hasHidden = {};  // by his filters or his search
  size_t _totalCreatureCount = 0;
  bool _isStale = false;  // something has changed since the last frame
  Engine::RoutineHandle _scrolling;
  bool _isTimed = false;  // until the first cards are there
};

}  // namespace Zal
