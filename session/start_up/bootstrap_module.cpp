#include "session/start_up/bootstrap_module.h"

#include "events/start_up_events.h"
#include "session/start_up/user_bootstrap.h"

namespace Zal {

BaseStateBootstrapModule::BaseStateBootstrapModule(UserBootstrap& owner, std::string_view logName)
    : AbstractState(owner), Logger(LogHandler::GetLogger("ZAL.Bootstrap.Module." + std::string(logName))) {}

void BaseStateBootstrapModule::Abandon() {
  _hasEnded = true;
  _listeners.Clear();
}

void BaseStateBootstrapModule::Finish() {
  Abandon();
  Logger.LogTrace("Exit");
}

void BaseStateBootstrapModule::Done() {
  Finish();
  _owner.StateCompleted(*this);
  CleanupWhenFinished();
}

void BaseStateBootstrapModule::Failure(const Ptr<IBootstrapError>& error) {
  Finish();
  _owner.StateFailed(*this, error);
  CleanupWhenFinished();
}

void BaseStateBootstrapModule::JumpTo(const std::string& module) {
  Finish();
  _owner.JumpToState(module, *this);
  CleanupWhenFinished();
}

void BaseStateBootstrapModule::ShowProgress(const std::string& messageId) {
  EventDelegate::FireBootstrapProgressMessageChangedEvent(messageId);
}

}  // namespace Zal
