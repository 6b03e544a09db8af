#include "events/session_events.h"

#include "core/logging/log_wrapper.h"
#include "events/network_error_popup_type.h"

namespace Zal::EventDelegate {

namespace {

std::string NameOf(NetworkErrorPopupType type) {
  for (const Engine::EnumerationName& name : NamesOf(type)) {
    if (name.Number == static_cast<int32_t>(type)) return std::string(name.Name);
  }
  return std::to_string(static_cast<int32_t>(type));
}

}  // namespace

void FireUserTryingToReconnect(bool silentRelogin, NetworkErrorPopupType errorType) {
  LogWrapper::LogFormat(LogGroup::All, "FireUserTryingToReconnect(silentRelogin = {0}, errorType = {1})",
                        silentRelogin, NameOf(errorType));
  UserTryingToReconnect.Raise(silentRelogin, errorType);
}

}  // namespace Zal::EventDelegate
