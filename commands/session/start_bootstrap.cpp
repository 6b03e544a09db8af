#include "commands/session/start_bootstrap.h"

#include "analytics/hub/firebase_analytics_manager.h"
#include "commands/framework/command_ids.h"
#include "core/logging/log_handler.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/start_up_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {
const SfcCommand<StartBootstrap_Request> START_BOOTSTRAP(CommandIds::START_BOOTSTRAP,
                                                         {.Critical = CriticalLevel::Low});
const LogLayer& Logger = LogHandler::GetLogger("ZAL.Network.Dispatcher.Bootstrap");
}  // namespace

void StartBootstrap_Response::Describe(Fields& fields) {
  fields("su", IsSampleUser, Optional{});
  fields("nu", IsNewUser, Optional{});
  fields("hfr", HasFtueRestart, Optional{});
  fields("sc", SessionCount, Optional{});
  fields("pdc", PlayedDayCount, Optional{});
  Command_Response_Results::Describe(fields);
}

void StartBootstrap_Request::Describe(Fields& fields) {
  fields("ck", CustomerKey, Optional{});
  fields("did", DeviceUniqueIdentifier, Optional{});
  CriticalRequest::Describe(fields);
}

void StartBootstrap_Dispatcher::Fill(StartBootstrap_Request& request) {
  request.CustomerKey = Arguments().getParam(CUSTOMER_ID_KEY);
  request.DeviceUniqueIdentifier = Engine::World::Current().Get<Engine::Device>().Identity.UniqueId;
}

void StartBootstrap_Dispatcher::CommandCallBack(const Ptr<StartBootstrap_Response>& response) {
  if (HasSucceeded(response)) {
    PlayerSave& save = PlayerSave::Instance();
    save.IsSampleUser = response->IsSampleUser;
    save.SessionCount = response->SessionCount;
    if (response->HasFtueRestart) Engine::World::Current().Get<FtueRestart>().IsNews = true;
    FirebaseAnalyticsManager::SetUserProperty(&TrackingConfiguration::SessionCount, response->SessionCount);
    FirebaseAnalyticsManager::SetUserProperty(&TrackingConfiguration::PlayedDay, response->PlayedDayCount);
    if (response->IsNewUser) EventDelegate::FireNewUserCreated();
  } else {
    Logger.LogError("Cannot cast serverResponse as StartBootstrap_Response");
  }
  EventDelegate::OnStartBootstrap(true);
}

}  // namespace Zal
