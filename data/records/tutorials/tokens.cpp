#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/tutorials/expedition_steps.h"
#include "data/records/tutorials/tutorial_data.h"
#include "data/records/tutorials/tutorial_step.h"

namespace Zal {

void RegisterTutorialRecords(TypeTokens& tokens) {
  tokens.Add<ClickExpeditionDroneTrainingDino>("ClickExpeditionDroneTrainingDino");
  tokens.Add<ClickSendExpeditionDrone>("ClickSendExpeditionDrone");
  tokens.Add<CollectExpeditionDrone>("CollectExpeditionDrone");
  tokens.Add<FTUEConcurrentSteps>("FTUEConcurrentSteps");
  tokens.Add<FTUEConditionalStep>("FTUEConditionalStep");
  tokens.Add<FTUEData>("FTUEData");
  tokens.Add<FTUEStep>("FTUEStep");
  tokens.Add<FTUEStepSequence>("FTUEStepSequence");
  tokens.Add<TrackingStep>("TrackingStep");
  tokens.Add<TutorialData>("TuDa");
  tokens.Add<TutorialDialogData>("TuDiDa");
  tokens.Add<TutorialDialogImageData>("TuDiImDa");
  tokens.Add<TutorialStepData>("TuStDa");
  tokens.Add<WaitTrainingEdSendSuccess>("WaitTrainingEdSendSuccess");
  tokens.Add<WaitTrainingEdToReturn>("WaitTrainingEdToReturn");
}

}  // namespace Zal
