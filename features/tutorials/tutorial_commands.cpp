#include "features/tutorials/tutorial_commands.h"

#include "analytics/hub/analytics_utilities.h"
#include "events/map_events.h"
#include "events/player_events.h"
#include "events/settings_events.h"
#include "features/tutorials/ftue.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

void CallBack(const Parameters& arguments) {
  if (const auto callback = arguments.getParam<std::function<void()>>(TutorialParameters::CALLBACK))
    callback();
}

}  // namespace

// --- The first-time tutorial

void GetFtue_Dispatcher::CommandCallBack(const Ptr<GetFtue_Response>& response) {
  if (!HasSucceeded(response)) return;
  FTUE::Instance().SetFtueProgress(response->Progress);
  if (response->Progress.IsComplete) {
    AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::FtueSubStepName,
                                        std::string("FTUE previously Completed"));
  }
  CallBack(Arguments());
}

void StartFtue_Dispatcher::Fill(StartFtue_Request& request) {
  request.GUID = Arguments().getParam<std::string>(TutorialParameters::GUID);
}

void StartFtue_Dispatcher::CommandCallBack(const Ptr<StartFtue_Response>& response) {
  if (HasSucceeded(response)) FTUE::Instance().SetFtueProgress(response->Progress);
}

void CompleteFtueStep_Dispatcher::Fill(CompleteFtueStep_Request& request) {
  request.GUID = Arguments().getParam<std::string>(TutorialParameters::GUID);
}

// Whoever completed the step adds it to the progress.
void CompleteFtueStep_Dispatcher::CommandCallBack(const Ptr<CompleteFtueStep_Response>& response) {
  if (HasSucceeded(response)) CallBack(Arguments());
}

void CompleteFtue_Dispatcher::Fill(CompleteFtue_Request& request) {
  request.IsComplete = Arguments().getParam<bool>(TutorialParameters::FTUE_COMPLETE);
}

void CompleteFtue_Dispatcher::CommandCallBack(const Ptr<CompleteFtue_Response>& response) {
  if (!HasSucceeded(response)) return;
  FTUE::Instance().SetFtueProgress(response->Progress);
  CallBack(Arguments());
  EventDelegate::FireFTUECompleteUpdatedEvent(FTUE::Instance().IsFTUEComplete());
  EventDelegate::ReloadMap();
  EventDelegate::FireSetVisibilityInFtueEvent(true);
}

// --- Further tutorials

void GetTutorials_Dispatcher::CommandCallBack(const Ptr<GetTutorials_Response>&) {
  EventDelegate::FireTutorialsRetrievedEvent();
}

void SetTutorialState_Dispatcher::Fill(SetTutorialState_Request& request) {
  const Parameters& arguments = Arguments();
  request.AllTutorialDisabled = arguments.getParam<bool>(TutorialParameters::ALL_TUTORIAL_DISABLED);
  if (!arguments.hasParam(TutorialParameters::TUTORIAL_ID)) return;
  request.TutorialId = arguments.getParam<std::string>(TutorialParameters::TUTORIAL_ID);
  request.LastCompletedStepId = arguments.getParam<std::string>(TutorialParameters::LAST_COMPLETED_STEP_ID);
  request.LastCompletedStepVersion =
      arguments.getParam<std::string>(TutorialParameters::LAST_COMPLETED_STEP_VERSION);
  request.TutorialCompleted = arguments.getParam<bool>(TutorialParameters::TUTORIAL_COMPLETED);
}

void SetTutorialState_Dispatcher::CommandCallBack(const Ptr<SetTutorialState_Response>& response) {
  EventDelegate::FireSetTutorialStateEvent(response);
}

// --- What is told once, at the first raid

void SetRaidTutorialDone_Dispatcher::Fill(SetRaidTutorialDone_Request& request) {
  request.IsRaidTutorialDone = Arguments().getParam<bool>(TutorialParameters::RAID_TUTORIAL);
}

void SetRaidTutorialDone_Dispatcher::CommandCallBack(const Ptr<SetRaidTutorialDone_Response>& response) {
  if (!HasSucceeded(response))
    return LogResult(CommandId, response ? response->Result : CommandResults::FAILED);
  PlayerSave::Instance().PlayerStatus->IsRaidTutorialCompleted = response->IsRaidTutorialDone;
  EventDelegate::FireRaidTutorialStateChangedEvent(response->IsRaidTutorialDone);
}

}  // namespace Zal
