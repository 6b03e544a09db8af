#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/tutorials/conditions.h"
#include "data/records/tutorials/expedition_steps.h"
#include "data/records/tutorials/game_steps.h"
#include "data/records/tutorials/play_steps.h"
#include "data/records/tutorials/popup_steps.h"
#include "data/records/tutorials/return_to_lab.h"
#include "data/records/tutorials/tap_steps.h"
#include "data/records/tutorials/tutorial_data.h"
#include "data/records/tutorials/tutorial_step.h"

namespace Zal {

void RegisterTutorialRecords(TypeTokens& tokens) {
  tokens.Add<BlockCampaignNodeInputs>("BlockCampaignNodeInputs");
  tokens.Add<BlockInputs>("BlockInputs");
  tokens.Add<CallToActionReturnLabConfiguration>("CaToAcReLaCo");
  tokens.Add<CanCreateDino>("CanCreateDino");
  tokens.Add<CanEvolveDino>("CaEvDi");
  tokens.Add<ClickButtomBar>("ClickButtomBar");
  tokens.Add<ClickCreateDino>("ClickCreateDino");
  tokens.Add<ClickEvolveDino>("ClickEvolveDino");
  tokens.Add<ClickExpeditionDroneTrainingDino>("ClEdTrDi");
  tokens.Add<ClickGrowthGuideButton>("ClickGrowthGuideButton");
  tokens.Add<ClickPopup>("ClickPopup");
  tokens.Add<ClickRosterDino>("ClickRosterDino");
  tokens.Add<ClickSendExpeditionDrone>("ClSeEd");
  tokens.Add<ClosePopupTutorialDialog>("ClosePopupTutorialDialog");
  tokens.Add<CollectExpeditionDrone>("CoEd");
  tokens.Add<CollectGrowthGuideReward>("CollectGrowthGuideReward");
  tokens.Add<Condition>("Condition");
  tokens.Add<ConditionNegation>("ConditionNegation");
  tokens.Add<DisableLevelUpOffer>("DisabelLevelUpOffer");  // as delivered tutorials spell it
  tokens.Add<EnableFakeMap>("EnableFakeMap");
  tokens.Add<EnableFeatureNews>("EnableFeatureNews");
  tokens.Add<EnableLevelUpOffer>("EnableLevelUpOffer");
  tokens.Add<EnableRateThisApp>("EnableRateThisApp");
  tokens.Add<EscapeControllerEnable>("EscapeControllerEnable");
  tokens.Add<FTUEConcurrentSteps>("FTUEConcurrentSteps");
  tokens.Add<FTUEConditionalStep>("FTUEConditionalStep");
  tokens.Add<FTUEData>("FTUEData");
  tokens.Add<FTUEStep>("FTUEStep");
  tokens.Add<FTUEStepSequence>("FTUEStepSequence");
  tokens.Add<GameDoesNeedToPromptForGamerTag>("GameDoesNeedToPromptForGamerTag");
  tokens.Add<GiveDino>("GiveDino");
  tokens.Add<GiveRewardStep>("GiveRewardStep");
  tokens.Add<GoToRadar>("GoToRadar");
  tokens.Add<HandleGpsLessMode>("HandleGpsLessMode");
  tokens.Add<HasCollectedGuideMission>("HasCollectedGuideMission");
  tokens.Add<HasCompletedCampaignMission>("HasCompletedCampaignMission");
  tokens.Add<HasGpsPermission>("HasGpsPermission");
  tokens.Add<HasPlayedDrone>("HasPlayedDrone");
  tokens.Add<HideBottomBar>("HideBottomBar");
  tokens.Add<InventorySetActive>("InventorySetActive");
  tokens.Add<IsCoppaOverAge>("IsCoppaOverAge");
  tokens.Add<IsCoppaUnderAge>("IsCoppaUnderAge");
  tokens.Add<IsInGameState>("IsInGameState");
  tokens.Add<IsInRoster>("IsInRoster");
  tokens.Add<NavigateToRoster>("NavigateToRoster");
  tokens.Add<NotGrantedGpsPermission>("NotGrantedGpsPermission");
  tokens.Add<RequestLocationPermissions>("RequestLocationPermissions");
  tokens.Add<RosterAutoScroll>("RosterAutoScroll");
  tokens.Add<SaveStepCompletion>("SaveStepCompletion");
  tokens.Add<SendFTUETrackingEvent>("SendFTUETrackingEvent");
  tokens.Add<SetRadarType>("SetRadarType");
  tokens.Add<ShowBigPopupTutorialDialog>("ShowBigPopupTutorialDialog");
  tokens.Add<ShowBottomBar>("ShowBottomBar");
  tokens.Add<ShowGpsDeepLinkPopup>("ShowGpsDeepLinkPopup");
  tokens.Add<ShowGpsIntroductionPopup>("ShowGpsIntroductionPopup");
  tokens.Add<ShowPopupFTUERestart>("ShowPopupFTUERestart");
  tokens.Add<ShowPopupGamerId>("ShowPopupGamerId");
  tokens.Add<ShowPopupTutorialDialog>("ShowPopupTutorialDialog");
  tokens.Add<ShowUnlockPopup>("ShowUnlockPopup");
  tokens.Add<SpawnDinoOnRadar>("SpawnDinoOnRadar");
  tokens.Add<TrackingStep>("TrackingStep");
  tokens.Add<TutorialData>("TuDa");
  tokens.Add<TutorialDialogData>("TuDiDa");
  tokens.Add<TutorialDialogImageData>("TuDiImDa");
  tokens.Add<TutorialStepData>("TuStDa");
  tokens.Add<UnblockInputs>("UnblockInputs");
  tokens.Add<WaitForBattleEnd>("WaitForBattleEnd");
  tokens.Add<WaitForDinoOwnedCount>("WaitForDinoOwnedCount");
  tokens.Add<WaitTrainingEdSendSuccess>("WaTrEdSeSu");
  tokens.Add<WaitTrainingEdToReturn>("WaTrEdRe");
}

}  // namespace Zal
