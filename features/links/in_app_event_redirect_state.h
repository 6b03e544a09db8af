// Leads the player to where the link points by which he came to the game, or tells him why he can't go there. Whatever
// becomes of it, the main menu goes on.
#pragma once
#include "features/links/closest_object_focus.h"
#include "features/links/in_app_link.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class InAppEventRedirectState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
  void End() override;
  void OnUpdate() override;
  void Redirect();
  void Redeem();
  void FocusOnMap(InAppEventType type);
  static Engine::Task<> TellResult(std::weak_ptr<BaseMainMenuSequenceState> step,
                                   ClosestObjectFocus::Result focused, const char* whenThereIsNone);
  void Tell(const std::string& text);

  std::string _address;
  InAppEventType _type = InAppEventType::None;  // while it waits for the main menu or the map
  double _givesUpAt = 0;
};

}  // namespace Zal
