#include "events/battle_tutorial_events.h"

namespace Zal::EventDelegate {

constinit Event<PopupTutorialBattleLastMessageSentHandler> PopupTutorialBattleLastMessageSentEvent;
constinit Event<CloseBattleTutoHandler> CloseBattleTuto;
constinit Event<TutorialBattleCompletedHandler> TutorialBattleCompletedEvent;
constinit Event<CampaignStartBattleTutorialHandler> CampaignStartBattleTutorialEvent;

constinit Event<TutorialBattleInteractibleEnabledHandler> TutorialBattleInteractibleEnabledEvent;
constinit Event<TutorialBattleInteractibleDisabledHandler> TutorialBattleInteractibleDisabledEvent;
constinit Event<TutorialBattleInteractibleInteractdHandler> TutorialBattleInteractibleInteractEvent;
constinit Event<TutorialBattleActionHandler> TutorialBattleActionEvent;
constinit Event<BattleTutorialTriggeredHandler> BattleTutorialTriggered;

std::function<bool()> IsBattleTutorial;

void FireBattleTriggerTutorial() {
  if (IsBattleTutorial && IsBattleTutorial()) BattleTutorialTriggered.Raise();
}

}  // namespace Zal::EventDelegate
