// The game's mascot as a part of the interface, for screens that may be there before the game's data are. It lives
// while it is shown.
//
//   fields("_mascot", _mascot);         // in its rectangle
//   Mascot::SitOn(*this, "Stun");       // above a popup's panel, in a state of creatures' animators
#pragma once
#include "creatures/figure/figure_view.h"

namespace Zal {

class Mascot : public FigureView {
 public:
  // Looks out from behind the popup's panel. Once for each popup.
  static void SitOn(const Engine::Component& popup, const std::string& state);

 private:
  void OnEnabled() override;
  void OnDisabled() override;
};

}  // namespace Zal
