#include "features/tutorials/ftue.h"

#include <algorithm>

#include "events/execute_command_async.h"
#include "features/tutorials/tutorial_commands.h"

namespace Zal {

bool FTUE::IsCompleted(const DataLink<FTUEStep>& step) const {
  return std::ranges::find(_progress.CompletedSteps, step.Guid) != _progress.CompletedSteps.end();
}

Engine::Task<> FTUE::SaveCompletion(DataLink<FTUEStep> step) {
  auto parameters = New<Parameters>();
  parameters->addParam(TutorialParameters::GUID, step.Guid);
  const auto saved = EventDelegate::OnExecuteCommandAsync<CompleteFtueStep_Response>(
      CommandIds::FTUE_COMPLETE_STEP, parameters);
  co_await saved;
  if (!IsCompleted(step)) _progress.CompletedSteps.push_back(step.Guid);
}

}  // namespace Zal
