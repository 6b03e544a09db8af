#include "battle/match/frame_sequencer.h"

#include "battle/match/playback_steps.h"
#include "battle/model/match_update_parameters.h"
#include "events/battle_playback_events.h"

namespace Zal {

namespace {

constexpr float PATIENCE = 12;  // seconds: a step gives up before

int32_t FrameOf(const Parameters& parameters) {
  return parameters.getParam(MatchUpdateParameters::FRAME_NUMBER);
}

}  // namespace

FrameSequencer::FrameSequencer() {
  for (const auto& [event, make] : Engine::World::Current().Get<PlaybackSteps>().ByEvent) {
    _listeners.Add(*event, [this, make](const Ptr<Parameters>& parameters) {
      AddAction(*parameters, make(parameters));
    });
  }
}

void FrameSequencer::AddAction(const Parameters& parameters, const Ptr<IntendedAction>& action) {
  if (action) _queuedFrames[FrameOf(parameters)].push_back(action);
}

bool FrameSequencer::IsStuck() const { return !IsIdle() && _unmoved > PATIENCE; }

void FrameSequencer::WatchProgress() {
  const auto progress = IsIdle() ? std::pair(-1, 0) : _queuedFrames.begin()->second.front()->Progress();
  if (std::exchange(_progress, progress) != progress) _unmoved = 0;
  _unmoved += Engine::World::Current().Clock.Delta();
}

int32_t FrameSequencer::ProcessFrames(int32_t currentFrameNumber, bool isCatchingUp) {
  WatchProgress();
  if (_queuedFrames.empty()) return -1;
  int32_t frame = -1;
  for (auto place = _queuedFrames.begin(); place != _queuedFrames.end();) {
    frame = place->first;
    if (frame > currentFrameNumber) break;
    const bool hasAdvanced = ProcessFrame(place->second, isCatchingUp);
    // A step may have ended the match and with it the queue.
    place = _queuedFrames.find(frame);
    if (place == _queuedFrames.end()) break;
    if (place->second.empty()) {
      place = _queuedFrames.erase(place);
    } else {
      ++place;
    }
    if (hasAdvanced) break;
  }
  return frame;
}

// Answers whether a step was advanced, so that the frame is over.
bool FrameSequencer::ProcessFrame(Steps& steps, bool isCatchingUp) {
  bool hasAdvanced = false;
  bool hasCompleted = false;
  for (const auto& step : Steps(steps)) {
    if (isCatchingUp && step->CanForceCompletion()) {
      step->CompleteAtOnce();
    } else {
      step->UpdateAction();
      hasAdvanced = true;
    }
    hasCompleted |= step->Status() == ExecutionStatus::Executed;
    if (hasAdvanced) break;
  }
  if (isCatchingUp && hasCompleted) EventDelegate::OnForceUpdate();
  std::erase_if(steps, [](const auto& step) { return step->Status() == ExecutionStatus::Executed; });
  return hasAdvanced;
}

void FrameSequencer::OnMatchEnded(const Ptr<Parameters>& parameters) {
  AddAction(*parameters, Engine::World::Current().Get<PlaybackSteps>().MakeEnd(parameters));
}

bool FrameSequencer::IsLastActionInCreatureTurn(const IntendedAction& action) const {
  bool isMet = false;
  for (const auto& [frame, steps] : _queuedFrames) {
    for (const auto& step : steps) {
      if (step.Get() == &action) {
        isMet = true;
      } else if (const auto isMain = step->IsMainAbility(); isMet && isMain) {
        return *isMain;
      }
    }
  }
  return true;
}

std::string FrameSequencer::GetDebugLog() const {
  std::string log;
  for (const auto& [frame, steps] : _queuedFrames) {
    for (const auto& step : steps) log += step->DebugInfo() + "Frame Number " + std::to_string(frame) + "\n";
  }
  return log;
}

}  // namespace Zal
