#include "platform/kit/common_service_starter.h"

#include "analytics/reports/reports.h"
#include "analytics/service/av2_analytics_service.h"
#include "data/framework/running_game.h"
#include "events/start_up_events.h"
#include "net/runtime/build_information.h"
#include "net/runtime/configuration.h"
#include "net/runtime/network_information.h"
#include "platform/consent/legislation_util.h"
#include "platform/consent/movo_service.h"
#include "sdk/common/common_service.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/change_player.h"

namespace Zal {

using Kestova::CommonSettings;

void CommonServiceStarter::OnEnabled() {
  _listeners.Add(EventDelegate::OrvexNetInitializedEvent, this, &CommonServiceStarter::Begin);
}

void CommonServiceStarter::Begin() {
  const auto configuration = OrvexNetWrapper::GetService<OrvexNet::Configuration>();
  auto settings = configuration->GetObjectOrDefault<CommonSettings>();
  const auto build = OrvexNetWrapper::GetService<OrvexNet::BuildInformation>();
  settings.ZubroGameId = configuration->GetString("AV2GameId", build->GameKey);
  settings.AnalyticsGameName = ANALYTICS_GAME_NAME;
  settings.ApplicationVersion = build->GameVersion;
  using enum Kestova::RuntimeEnvironment;
  settings.RuntimeEnvironment = build->IsDevelopment ? Development : Production;
  settings.LogServiceEndpoint = OrvexNetWrapper::GetService<OrvexNet::NetworkInformation>()->RootUrl;
  Kestova::EngineCommonService::Init(settings);
  using Key = Kestova::CommonContextKey;
  Kestova::CommonContext& context = *Kestova::EngineCommonService::Service().CommonContext;
  context.AddProvider(Key::CURRENT_LEVEL,
                      [] { return Orvex::JsonValue(RunningGame::Current().PlayerLevel()); });
  context.AddProvider(Key::MOVO, Orvex::JsonValue(Kestova::MovoService::Service().GetIdentifier()));
  LegislationUtil::AgeGate::InitComplianceSDK();
  FinishChange();
  AV2AnalyticsService::Begin();
}

}  // namespace Zal
