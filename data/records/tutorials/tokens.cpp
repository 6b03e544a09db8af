#include "data/records/tokens.h"

#include "data/framework/type_tokens.h"
#include "data/records/tutorials/tutorial_data.h"
#include "data/records/tutorials/tutorial_step.h"

namespace Zal {

void RegisterTutorialRecords(TypeTokens& tokens) {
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
}

}  // namespace Zal
