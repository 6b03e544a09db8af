// The buttons over the map, each of which leads to a feature. A feature brings its own with one line in
// its setup.cpp:
//
//   DefineMapButton(world, MapButtonPlace::Missions, {.TextKey = "IDS_MISSIONS",
//                                                     .Badges = {CallToActionId::MissionV2Tab},
//                                                     .Open = &PopupMissions::Open,
//                                                     .IsThere = &MissionV2Manager::IsMissionActive});
//
// The buttons come and go by themselves: IsThere is asked again and again. What can wait lies in a menu, which the last
// button unfolds in the place of those above it.
#pragma once
#include <array>
#include <functional>
#include <map>

#include "engine/interface/button.h"
#include "engine/scene/component.h"
#include "engine/scene/world.h"
#include "ui/main_menu/map_hud.h"
#include "ui/shell/open_panel.h"
#include "ui/shell/ui_canvas.h"
#include "ui/widgets/badges/call_to_action_notification.h"

namespace Zal {

// In the order in which they stand, in the sky or at the edge: assets/layouts/MapButtons.txt says which. A new one has its
// names in map_buttons.cpp, too.
enum class MapButtonPlace {
  Event,
  WelcomeBack,
  Community,
  Guide,
  Pass,
  Missions,
  Calendar,
  Gift,
  PurchaseGift,
  Compass,  // from here on in the menu
  Chat,
  Mail,
  Inventory,
  Gear,
  Count
};

struct MapButton {
  std::string TextKey;
  std::vector<CallToActionId> Badges = {};
  std::function<void()> Open;
  std::function<bool()> IsThere = [] { return true; };
  // What it says below its text, such as the time that is left. May be empty.
  std::function<std::string()> Caption = [] { return std::string(); };
  // Little time is left: the caption stands out.
  std::function<bool()> IsUrgent = [] { return false; };
};

struct MapButtonDefinitions {
  std::map<MapButtonPlace, MapButton> ByPlace;
};

inline void DefineMapButton(Engine::World& world, MapButtonPlace place, MapButton button) {
  world.Get<MapButtonDefinitions>().ByPlace[place] = std::move(button);
}

class MapButtons : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // None while it isn't there. The menu unfolds for one that lies in it, and folds for one whose place it takes.
  Engine::Ref<Engine::Button> Find(MapButtonPlace place);

 private:
  static constexpr size_t COUNT = static_cast<size_t>(MapButtonPlace::Count);

  void OnCreated() override;
  void OnFrame() override;
  void OnDestroyed() override;
  void Refresh();
  void PrepareMenu();
  void SetUnfolded(bool isUnfolded);
  static void ShowCaption(const Engine::Button& button, const MapButton& defined);
  void SetInteractable(bool canOpen, bool isInventory);

  Engine::Ref<UiCanvas> _canvas;
  std::array<Engine::Ref<Engine::Button>, COUNT> _buttons;
  std::array<Engine::Ref<CallToActionNotification>, COUNT> _badges;
  Engine::Ref<Engine::Button> _foldButton;
  Engine::Ref<CallToActionNotification> _foldBadge;  // what is new in the menu while it is folded
  bool _isUnfolded = false;
  OpenPanel _open;
  MapHud _hud;
  float _untilRefresh = 0;
};

}  // namespace Zal
