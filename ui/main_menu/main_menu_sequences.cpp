#include "ui/main_menu/main_menu_sequences.h"

#include "engine/core/contains.h"

namespace Zal {

MainMenuSequences::Names MainMenuSequences::ColdStart() {
  return {"ConsentState",
          "CollectCachedRewardState",
          "InventoryState",
          "StoreState",
          "MailState",
          "InAppEventRedirectState",
          "FeatureNewsState",
          "MissedRewardsState",
          "WebstorePurchasesState",
          "WelcomeBackGiftState",
          "PlayerNameState",
          "GrowthGuideState",
          "LoginCalendarState",
          "BattlePassState",
          "RenameGuildState",
          "PostBattleState",
          "ArenaUnlockState",
          "EnterLobbyState",
          "CreatureTrackerEligibilityState",
          "PopupFtciState",
          "IsleOfTrialsState"};
}

MainMenuSequences::Names MainMenuSequences::InAppEventStart() {
  return {"InventoryState",         "StoreState",       "MailState",       "MissedRewardsState",
          "WebstorePurchasesState", "RenameGuildState", "PostBattleState", "InAppEventRedirectState"};
}

MainMenuSequences::Names MainMenuSequences::Transition(GameState from, bool isRaid) {
  Names names = {"CollectCachedRewardState", "InventoryState", "StoreState", "MailState"};
  if (from == GameState::Battle) names.push_back("PointsArrivalState");
  if (from == GameState::Drone || from == GameState::Battle) {
    names.insert(names.end(), {"MissedRewardsState", "WebstorePurchasesState"});
  }
  // A link may have waited until he was free.
  names.insert(names.end(), {"GuildState", "GrowthGuideState", "PostBattleState", "ArenaUnlockState",
                             "InAppEventRedirectState"});
  if (from == GameState::Battle && isRaid) names.push_back("RequestNotificationPermissionState");
  return names;
}

MainMenuSequences::Names MainMenuSequences::Link() { return {"InAppEventRedirectState"}; }

MainMenuSequences::Names MainMenuSequences::Tutorial() {
  return {"CollectCachedRewardState", "PostBattleState"};
}

bool MainMenuSequences::Contain(const std::string& step) {
  const auto has = [&](const Names& names) { return Engine::Contains(names, step); };
  return has(ColdStart()) || has(InAppEventStart()) || has(Transition(GameState::Battle, true));
}

}  // namespace Zal
