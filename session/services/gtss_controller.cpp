#include "session/services/gtss_controller.h"

#include "core/logging/log_wrapper.h"
#include "events/game_state_events.h"
#include "events/session_events.h"
#include "events/start_up_events.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

using namespace OrvexNet;

namespace {

constexpr const char* READY = "Ready";

GoToSameServer& Service() { return *OrvexNetWrapper::GetService<GoToSameServer>(); }

}  // namespace

void GtssController::OnCreated() {
  _listeners.Add(EventDelegate::OrvexNetInitializedEvent, this, &GtssController::Begin);
}

void GtssController::Begin() {
  _listeners.Add(Service().OnSuccessEvent, [this](const GtssSuccessArgs& args) {
    EventDelegate::FireOnGtssSuccess(Engine::New<GtssSuccessArgs>(args));
    End();
  });
  _listeners.Add(Service().OnErrorEvent, [this](const GtssErrorArgs& args) {
    EventDelegate::FireOnGtssError(Engine::New<GtssErrorArgs>(args));
    End();
  });
  // The answers are lost with the session.
  _listeners.Add(EventDelegate::UserDisconnected, this, &GtssController::End);
  _listeners.Add(EventDelegate::GameStateChangeTriggeredEvent, [this](GameState, GameState state) {
    SetGtssState(state == GameState::MainMenu ? GtssState::Ready : GtssState::Busy);
  });
}

// The service takes part in one meeting at a time, and forgets afterwards that it may.
void GtssController::End() {
  _wait = {};
  SetGtssState(_state);
}

void GtssController::SetGtssState(GtssState state) {
  _state = state;
  if (!OrvexNetWrapper::IsUsable()) return;
  Service().ValidStates.clear();
  if (state == GtssState::Ready) Service().ValidStates.emplace_back(READY);
}

void GtssController::Tell(const std::string& answer) {
  LogWrapper::Log(answer);
  Answered.Raise(answer);
}

void GtssController::LaunchGtss(const std::vector<int64_t>& accounts) {
  if (accounts.empty()) return;
  _wait = InputBlock("Players being brought to one server");
  Service().Request(accounts, READY, [this](const Engine::Ptr<GtssRequestIn>& answer) {
    if (answer && answer->Ok) return Tell("Request is under way: " + answer->Uuid);
    LogWrapper::LogError("GtssRequestIn failed");
    Answered.Raise("Request was refused");
    End();
  });
}

void GtssController::CancelGtss() {
  Service().CancelLastRequest([this](const Engine::Ptr<GtssCancelResponse>& answer) {
    Tell(answer && answer->Ok && answer->Result ? "Request is cancelled" : "There was nothing to cancel");
    End();
  });
}

}  // namespace Zal
