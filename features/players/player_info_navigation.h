// The panel about the player, which a tap on his level opens: who he is, and what he has achieved. Others open it, too, with
// EventDelegate::FireOpenPlayerProfile(PlayerInfoTab::Achievements).
#pragma once
#include "core/singleton/component_singleton.h"
#include "features/achievements/achievements_page.h"
#include "features/players/player_details.h"
#include "ui/popups/popup.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/widgets/badges/call_to_action_notification.h"
#include "ui/widgets/tab_group.h"

namespace Zal {

class PlayerInfoNavigation : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PlayerInfo";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  void SelectTab(PlayerInfoTab tab) { _tabs->Select(tab); }
  PlayerInfoTab CurrentTab() const { return _tabs->Current(); }

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<Text> _title;
  Ref<Engine::Toggle> _playerTab, _achievementsTab;
  Ref<CallToActionNotification> _achievementsBadge;
  Ref<TabGroup<PlayerInfoTab>> _tabs;
  Ref<PlayerDetails> _details;
  Ref<AchievementsContentPanel> _achievements;
  Ref<Button> _remindersButton, _settingsButton, _closeButton;
};

// Opens and closes it.
class PlayerInfoDisplay : public ComponentSingleton<PlayerInfoDisplay> {
 private:
  void OnEnabled() override;
  static void ToggleDisplay(PlayerInfoTab tab);
};

}  // namespace Zal
