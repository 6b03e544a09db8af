#include "devtools/menus/game/same_server_menu.h"

#include <map>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "core/logging/log_wrapper.h"
#include "events/session_events.h"
#include "net/webservices/status.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/services/gtss_controller.h"

namespace Zal {

namespace {

using namespace OrvexNet;

std::string NameOf(GtssErrorArgs::ErrorCode error) {
  using enum GtssErrorArgs::ErrorCode;
  static const std::map<GtssErrorArgs::ErrorCode, std::string> names = {
      {Failed, "Failed"},          {Offline, "Offline"}, {ServerError, "ServerError"},
      {TimeOut, "TimeOut"},        {Decline, "Decline"}, {ResponseError, "ResponseError"},
      {StatusError, "StatusError"}};
  const auto place = names.find(error);
  return place == names.end() ? "Unknown" : place->second;
}

// Hears of the service as long as the menu is open.
struct Journey {
  Journey() {
    _listeners.Add(EventDelegate::OnGtssSuccess,
                   [this](const Ptr<GtssSuccessArgs>& args) { Tell("Together: " + args->Id); });
    _listeners.Add(EventDelegate::OnGtssError,
                   [this](const Ptr<GtssErrorArgs>& args) { Tell("Failed: " + NameOf(args->Error)); });
    _listeners.Add(GtssController::Instance().Answered, this, &Journey::Show);
  }
  void Tell(const std::string& line) {
    LogWrapper::Log(line);
    Show(line);
  }
  void Show(const std::string& line) { Log += (Log.empty() ? "" : "\n") + line; }

  std::string Typed, Log;
  std::vector<int64_t> Accounts;

 private:
  Engine::Listeners _listeners;
};

// What is no number is left out.
std::vector<int64_t> AccountsIn(const std::string& typed) {
  std::vector<int64_t> accounts;
  for (const std::string& piece : Orvex::Split(typed, ','))
    if (const auto account = Orvex::ParseInteger(piece)) accounts.push_back(*account);
  return accounts;
}

}  // namespace

void ShowSameServerMenu(DebugMenu& menu) {
  auto& journey = menu.Keep<std::shared_ptr<Journey>>();
  if (!journey) journey = std::make_shared<Journey>();
  const auto& status = OrvexNetWrapper::GetService<StatusInfo>()->Info();
  menu.Value("Account", std::to_string(LoginManager::Instance().AccountId()));
  menu.Value("Server", status ? status->Hostname : "unknown");
  menu.Input("Other accounts", journey->Typed, [journey](const std::string& typed) {
    journey->Typed = typed;
    journey->Accounts = AccountsIn(typed);
  });
  GtssController& controller = GtssController::Instance();
  menu.Buttons({{"Launch",
                 [journey, &controller] {
                   if (journey->Accounts.empty()) return journey->Tell("Nobody to ask: type other accounts");
                   journey->Tell("Request");
                   controller.LaunchGtss(journey->Accounts);
                 }},
                {"Accept requests",
                 [journey, &controller] {
                   journey->Tell("Requests are accepted");
                   controller.SetGtssState(GtssState::Ready);
                 }},
                {"Decline requests",
                 [journey, &controller] {
                   journey->Tell("Requests are declined");
                   controller.SetGtssState(GtssState::Busy);
                 }},
                {"Cancel request", [journey, &controller] {
                   journey->Tell("Cancel");
                   controller.CancelGtss();
                 }}});
  menu.Value("Log", journey->Log);
}

}  // namespace Zal
