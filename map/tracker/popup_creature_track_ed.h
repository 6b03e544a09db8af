// The popup that the creature tracker and the expedition drones share, with a tab for each. It covers the map below the top
// bar. Opens with the tab that the player used last, if he still can, unless a drone waits to be collected.
#pragma once
#include "map/expedition/popup_expedition_drone_overview.h"
#include "map/tracker/creature_tracker_popup_controller.h"
#include "ui/popups/popup.h"
#include "ui/widgets/tab_group.h"

namespace Zal {

class PopupCreatureTrackEd : public Popup {
 public:
  using Tab = CreatureTrackerTab;
  static constexpr std::string_view POPUP_ID = "PopupCreatureTrackerExpeditionDrone";
  static constexpr const char* BLOCKER_ID = "Creature Tracker Ed Popup shown";  // of the bottom bar

  // Who plays without GPS, and has no expeditions, reads instead what GPS would bring him.
  static void Open();
  static bool IsOfUse();

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnFrame() override;
  void OnDisabled() override;

 private:
  void ShowTabs();
  bool MaySelect(Tab tab);
  void OnSelected(Tab tab);
  void ShowInfo();
  void TellAboutExpeditions();
  void OnClickCloseButton();

  Ref<Engine::Image> _background;
  bool _canLeave = true;  // the training of expeditions keeps the player here
  Ref<Engine::Toggle> _trackerTab, _expeditionTab;
  Ref<TabGroup<Tab>> _tabs;
  Ref<Button> _infoButton, _closeButton;
  Ref<CreatureTrackerPopupController> _trackerPage;
  Ref<PopupExpeditionDroneOverview> _expeditionPage;
  Ref<PopupSortingRosterController> _trackerSortingMenu, _expeditionSortingMenu;
  Ref<FilterMenu> _trackerFilterMenu, _expeditionFilterMenu;
};

}  // namespace Zal
