#include "ui/back_button/open_panels.h"

#include "events/alliance_events.h"
#include "events/battle_choice_events.h"
#include "events/game_state_events.h"
#include "events/map_events.h"
#include "events/mission_events.h"
#include "events/settings_events.h"
#include "events/shell_events.h"
#include "ui/main_menu/top_bar_buttons.h"

namespace Zal {

OpenPanels::OpenPanels() {
  const auto follow = [this](auto& event, bool& flag) {
    _listeners.Add(event, [&flag](bool isOpen) { flag = isOpen; });
  };
  const auto set = [this](auto& event, bool& flag, bool value) {
    _listeners.Add(event, [&flag, value](const auto&...) { flag = value; });
  };
  _listeners.Add(EventDelegate::SceneSelected,
                 [this](MainMenuScene page, bool, const std::string&) { Page = page; });
  set(EventDelegate::StartOpenSupplyDropEvent, SupplyDropOpens, true);
  _listeners.Add(EventDelegate::ClosePopup, [this](const std::string& popupId) {
    if (popupId == SUPPLY_DROP_POPUP) SupplyDropOpens = false;
  });
  _listeners.Add(EventDelegate::BottomHudViewModeChanged,
                 [this](BottomHudViewMode mode) { CardSelection = static_cast<int32_t>(mode) == 1; });
  set(EventDelegate::OpenPopupTierInfo, TierInfo, true);
  set(EventDelegate::ClosePopupTierInfo, TierInfo, false);
  follow(EventDelegate::GuildModuleChangedEvent, AllianceModule);
  follow(EventDelegate::SetActiveGrowthGuideEvent, GrowthGuide);

  follow(EventDelegate::SetVisibleLegalMenu, LegalMenu);
  follow(EventDelegate::SetVisibleNotificationSettingsEvent, NotificationSettings);
  follow(EventDelegate::SetVisiblePermissionSettings, PermissionSettings);
  follow(EventDelegate::SetVisibleHelpAndInfo, HelpAndInfo);
  _listeners.Add(EventDelegate::OpenPlayerInfo, [this](const auto&) {
    PlayerInfo = true;
    EventDelegate::FireSetTopBarLayout(TopBarLayout::Currencies, nullptr);
  });
  _listeners.Add(EventDelegate::ClosePlayerInfo,
                 [this] { PlayerInfo = LegalMenu = NotificationSettings = PermissionSettings = false; });
}

}  // namespace Zal
