#include "features/tutorials/ftue.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "commands/campaign/campaign_progression.h"
#include "commands/framework/ask.h"
#include "commands/framework/ask_patiently.h"
#include "commands/tutorials/tutorial_messages.h"
#include "core/logging/log_wrapper.h"
#include "core/params/parameters.h"
#include "data/records/map/campaign_data.h"
#include "engine/core/contains.h"
#include "events/analytics_events.h"
#include "events/campaign_events.h"
#include "events/line_events.h"
#include "events/session_events.h"
#include "events/team_selection_events.h"
#include "features/tutorials/battle_wait.h"
#include "features/tutorials/step_player.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"

namespace Zal {

using Engine::Routine;

// --- Progress

// Before anything that a step has opened is closed: nobody has answered it.
void FTUE::OnInitialize() {
  _listeners.Add(EventDelegate::GameCloses, this, &FTUE::CancelBootstrap);
  _listeners.Add(EventDelegate::OnStartPveTeamSelectControllerEvent,
                 [this](const std::vector<std::string>&) { TrackSubStep("click_start"); });
  _listeners.Add(EventDelegate::CampaignProgressionBootstrapReceivedEvent, [this] { BeginCampaign(); });
  _listeners.Add(EventDelegate::LineReturned, [this] { _hasLineReturned = true; });
}

void FTUE::SetFtueProgress(FtueProgress progress) {
  _progress = std::move(progress);
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::FtueDataId, _progress.FtueDataGuid);
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::FtueCompleted, _progress.IsComplete ? 1 : 0);
  BeginCampaign();
}

// With the tutorial's own missions, where it has any.
void FTUE::BeginCampaign() const {
  PlayerSave& save = PlayerSave::Instance();
  if (!save.Has<CampaignProgression>()) return;  // it comes later
  const auto tutorial = DataLink<FTUEData>(_progress.FtueDataGuid).GetNoWarning();
  if (!tutorial || tutorial->CampaignMissionData.empty()) return;
  const auto campaign =
      DataLink<CampaignData>(save.Get<CampaignProgression>().CampaignDataGuid).GetNoWarning();
  const auto first = campaign ? campaign->FirstChapter.GetNoWarning() : nullptr;
  if (!first ||
      std::ranges::equal(first->Missions, tutorial->CampaignMissionData, {}, &Link::Guid, &Link::Guid))
    return;
  first->Missions = tutorial->CampaignMissionData;
  campaign->InitChapterData();
}

bool FTUE::IsCompleted(const DataLink<FTUEStep>& step) const {
  return Engine::Contains(_progress.CompletedSteps, step.Guid);
}

Engine::Task<> FTUE::SaveCompletion(DataLink<FTUEStep> step) {
  CompleteFtueStep_Request request;
  request.GUID = step.Guid;
  co_await AskPatiently(request);
  if (!IsCompleted(step)) _progress.CompletedSteps.push_back(step.Guid);
}

// --- The run

void FTUE::Begin(const std::string& tutorialGuid, std::function<void()> whenOver) {
  CancelBootstrap();
  _playing = tutorialGuid;
  _hasLineReturned = false;
  LogWrapper::Log("ftue Play");
  _menu.emplace();
  _run = Engine::World::Current().Routines.Start(Play(std::move(whenOver)));
}

void FTUE::Skip(std::function<void()> whenOver) { LeaveOut(std::move(whenOver)).Forget(); }

Engine::Task<> FTUE::LeaveOut(std::function<void()> whenOver) {
  co_await TellEndIfPossible();
  whenOver();
}

// Whoever leaves it plays on in any case. Without an answer, the next start brings him here again.
Engine::Task<> FTUE::TellEndIfPossible() {
  try {
    co_await TellEnd();
  } catch (const std::exception& failure) {
    LogWrapper::LogError(std::string("The tutorial isn't over yet: ") + failure.what());
  }
}

void FTUE::CancelBootstrap() {
  _run.Stop();
  EndRun();
}

void FTUE::EndRun() {
  _menu.reset();
  for (Engine::RoutineHandle& beside : std::exchange(_besides, {})) beside.Stop();
  for (const auto& putRight : std::exchange(_afterwards, {})) putRight();
}

void FTUE::PlayBeside(Routine routine) {
  std::erase_if(_besides, [](const auto& one) { return !one.IsRunning(); });
  _besides.push_back(Engine::World::Current().Routines.Start(std::move(routine)));
}

Routine FTUE::Play(std::function<void()> whenOver) {
  bool isOver = false;
  try {
    co_await PlaySteps();
    co_await TellEnd();
    isOver = true;
  } catch (const std::exception& failure) {
    LogWrapper::LogError(std::string("The tutorial can't go on: ") + failure.what());
    EventDelegate::FireFTUEDebugInfo({{"Message", std::string(failure.what())},
                                      {"ExceptionType", Engine::ReadableTypeName(typeid(failure).name())},
                                      {"StackTrace", std::string()}},
                                     "FTUE");
    if (BeginAnew()) co_return;
  }
  EndRun();
  if (!isOver) co_await TellEndIfPossible();
  whenOver();
}

// As the next start would. Who has got no further since the last time leaves the tutorial, and has the whole game. While the
// line is away, nobody gets further.
bool FTUE::BeginAnew() {
  if (!LoginManager::IsValid()) return false;
  LoginManager& session = LoginManager::Instance();
  const bool wasLineAway = _hasLineReturned || !session.IsOnline();
  const std::pair done(session.AccountId(), _progress.CompletedSteps.size());
  if (!wasLineAway && std::exchange(_failedAfter, done) == done) return false;
  EndRun();
  session.ReloadGame();
  return true;
}

Routine FTUE::PlaySteps() {
  // What is left of a run before this one ends first.
  co_await Engine::NextFrame();
  const auto tutorial = DataLink<FTUEData>(_playing).GetNoWarning();
  if (!tutorial) throw Engine::InvalidOperation("There is no tutorial \"" + _playing + "\".");
  if (std::exchange(IsBackInBattle, false)) co_await SeeBattleThrough();
  _stepIndex = 0;
  for (const TrackingStep& step : tutorial->Steps) {
    _stepIndex++;
    if (IsCompleted(step.Step)) continue;
    _stepName = step.TrackingKey;
    _subStep = 0;
    AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::FtueMainStepStarted, _stepName);
    Report("_started");
    co_await PlayTutorialStep(step.Step);
    co_await SaveCompletion(step.Step);
    _subStep++;
    AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::FtueMainStepName, _stepName);
    Report("_completed");
  }
}

// The answer opens the rest of the game.
Engine::Task<> FTUE::TellEnd() {
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::FtueMainStepName, std::string("ftue"));
  _stepName = "ftue";
  _stepIndex++;
  _subStep = 0;
  Report("_end");
  CompleteFtue_Request end;
  end.IsComplete = true;
  const auto answer = co_await Ask(std::move(end));
  if (!HasSucceeded(answer)) throw Engine::InvalidOperation("The server doesn't take its end.");
  _failedAfter.reset();
}

// --- Reports

void FTUE::Report(const char* how) const {
  const bool isStart = how == std::string_view("_started");
  AnalyticsUtilities::LogEvent(
      isStart ? &TrackingConfiguration::FtueStepStarted : &TrackingConfiguration::FtueStepCompeted,
      {{"ftue_step_number", std::to_string(_stepIndex) + "." + std::to_string(_subStep)},
       {"onboarding_type", _stepName},
       {"step_name", _stepName + how},
       {"ftue_data_guid", _playing}});
}

void FTUE::TrackSubStep(const std::string& name) {
  const std::string step = _stepName + "_" + name;
  if (IsFTUEComplete() || !_trackedSteps.insert(step).second) return;
  _subStep++;
  AnalyticsUtilities::SetUserProperty(&TrackingConfiguration::FtueSubStepName, step);
  AnalyticsUtilities::LogEvent(
      &TrackingConfiguration::FtueSubStepStarted,
      {{"ftue_step_number", std::to_string(_stepIndex) + "." + std::to_string(_subStep)},
       {"onboarding_type", _stepName},
       {"step_name", step},
       {"ftue_data_guid", _playing}});
}

}  // namespace Zal
