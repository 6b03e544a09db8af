// The panel about the player, which a tap on his level opens: what he has achieved. Others open it, too, with
// EventDelegate::FireOpenPlayerProfile(PlayerInfoTab::Achievements).
#pragma once
#include "core/singleton/component_singleton.h"
#include "features/achievements/achievements_page.h"
#include "ui/popups/popup.h"

namespace Zal {

class PlayerInfoNavigation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PlayerInfo";

  void Describe(Fields& fields) override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<Text> _title;
  Ref<AchievementsContentPanel> _achievements;
  Ref<Button> _remindersButton, _closeButton;
};

// Opens and closes it.
class PlayerInfoDisplay : public ComponentSingleton<PlayerInfoDisplay> {
 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  static void ToggleDisplay();

  Engine::Listeners _listeners;
};

}  // namespace Zal
