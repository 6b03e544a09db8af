// The collection's page of the main menu, with its tabs: the creatures, and what else the player collects.
#pragma once
#include "creatures/roster/emote_roster.h"
#include "creatures/roster/recycling_controller.h"
#include "creatures/roster/roster_section_controller.h"
#include "creatures/roster/skins_roster.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/tab_group.h"

namespace Zal {

class CollectibleTeamToggleController : public Engine::Component {
 public:
  using Tab = CollectibleTeamTab;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Nothing changes before the first tutorial is done.
  void ToggleTab(Tab tab);

 private:
  void OnEnabled() override;
  void ShowRecyclingTab();
  bool MayLeave(Tab next);
  void OnSelected(Tab tab);

  Engine::Ref<UiCanvas> _canvas;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<RosterSectionController> _myTeamPage;
  Engine::Ref<SkinsRosterSectionController> _mySkinsPage;
  Engine::Ref<EmoteRosterSectionController> _myEmotesPage;
  Engine::Ref<RecyclingController> _recyclingPage;
  Engine::Ref<Engine::Toggle> _myTeamTab, _mySkinsTab, _myEmotesTab, _recyclingTab;
  Engine::Ref<CallToActionNotification> _myTeamBadge, _mySkinsBadge, _myEmotesBadge, _recyclingBadge;
  Engine::Ref<TabGroup<Tab>> _tabs;
  Engine::Ref<PopupSortingRosterController> _sortingMenu, _recyclingSortingMenu;
  Engine::Ref<FilterMenu> _filterMenu, _recyclingFilterMenu;
  Engine::Ref<RecycleTooltip> _recycleTooltip;
};

}  // namespace Zal
