// Whether the player sees what lies over the map: the buttons at its edges and its banners. They are there on the map's
// page of the main menu, and go while he looks closely at something on the map.
//
//   _hud.Watch([this] { Refresh(); });
//   void Refresh() { Owner().SetActive(_hud.IsShown()); }
//
// Whatever covers the map says so with EventDelegate::OnShowHideRadarTopBar(false), and with true when it goes.
#pragma once
#include <functional>

#include "engine/core/listeners.h"

namespace Zal {

class MapHud {
 public:
  // Calls when it has changed. Main thread only.
  void Watch(std::function<void()> changed);
  void Stop() { _listeners.Clear(); }

  bool IsShown() const { return _isMapPage && _covers == 0; }

 private:
  bool _isMapPage = true;
  int32_t _covers = 0;  // how many things cover the map
  Engine::Listeners _listeners;
};

}  // namespace Zal
