#include "session/start_up/session_modules.h"

#include "commands/framework/ask.h"
#include "commands/framework/command_ids.h"
#include "commands/framework/message_queue.h"
#include "commands/session/loop_in_progress.h"
#include "engine/scene/world.h"
#include "events/command_events.h"
#include "events/match_events.h"
#include "events/start_up_events.h"
#include "session/start_up/start_module.h"
#include "session/states/current_state.h"
#include "social/gamer_id_provider.h"

namespace Zal {

auto WelcomeBackBootstrapModule::GetDependencies() const -> Modules { return {typeid(StartBootstrapModule)}; }

void WelcomeBackBootstrapModule::OnEnter() {
  DoneOn(EventDelegate::WelcomeBackBootstrapDone);
  EventDelegate::OnExecuteDefaultCommand(CommandIds::WELCOMEBACK_BOOTSTRAP);
}

void KillSwitchBootstrapModule::OnEnter() {
  DoneOn(EventDelegate::KillSwitchReceivedEvent);
  EventDelegate::OnExecuteDefaultCommand(CommandIds::GET_KILL_SWITCH);
}

void SocialBootstrapModule::OnEnter() {
  GamerIdProvider::FetchUntilTold().Forget();
  Done();
}

void ResumeLoopInProgressModule::OnEnter() {
  ShowProgress("IDS_DOWNLOAD_MESSAGE16");
  _listeners.Add(EventDelegate::MatchResumed,
                 [this](bool matchInProgress, const Ptr<MatchUpdate_MatchEnded>& matchEnded, bool) {
                   _hasMatchInProgress = matchInProgress;
                   _matchEndedInfo = matchEnded;
                   Done();
                 });
  Ask();
}

void ResumeLoopInProgressModule::Ask() {
  _answered.reset();
  HaveLoopInProgress_Request request;
  // He may have lost his line in the middle of a lesson.
  request.IsCatchingUp = IsAt(GameState::Battle) && MessageQueue::Instance().Battle == BattleKind::Tutorial;
  const auto asked = Zal::Ask(request);
  // What is asked for comes as a push. A server that refuses to look sends none, and the player plays on.
  After(asked, [this](const Ptr<HaveLoopInProgress_Response>& response) {
    if (!response->Ok) return Done();
    _answered = Engine::World::Current().Clock.UnscaledTime();
  });
}

// The push follows the answer at once, unless the connection broke between them.
void ResumeLoopInProgressModule::OnUpdate() {
  constexpr double PATIENCE = 5;  // seconds
  if (_answered && Engine::World::Current().Clock.UnscaledTime() - *_answered >= PATIENCE) Ask();
}

void ResumeLoopInProgressModule::SetBootstrapResult(BootstrapResult& result) const {
  result.HasMatchInProgress = _hasMatchInProgress;
  result.MatchEndedInfo = _matchEndedInfo;
}

}  // namespace Zal
