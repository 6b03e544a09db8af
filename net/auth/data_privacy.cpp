#include "net/auth/data_privacy.h"

#include "base/support/url_utility.h"
#include "engine/core/log.h"
#include "engine/device/platform_analytics.h"
#include "engine/scene/world.h"
#include "net/runtime/build_information.h"
#include "net/runtime/device_information.h"
#include "net/runtime/network_information.h"
#include "net/runtime/preferences.h"
#include "net/webservices/http_protocol.h"

namespace OrvexNet {

using Engine::Ptr;

namespace {

constexpr const char* OPT_OUT = "data.optOut";
constexpr const char* UNDERAGE = "data.underageOptOut";

}  // namespace

EngineDataPrivacy::EngineDataPrivacy(Ptr<Preferences> preferences, Ptr<IHttpProtocol> protocol,
                                     Ptr<NetworkInformation> network, Ptr<DeviceInformation> device,
                                     const Ptr<LegislationInformation>& legislation)
    : _preferences(std::move(preferences)),
      _protocol(std::move(protocol)),
      _network(std::move(network)),
      _device(std::move(device)) {
  Switch(*_preferences);
  if (legislation->DoesTargetUnderageAudience) SetUnderageOptOutStatus(true);
}

void EngineDataPrivacy::SetUnderageOptOutStatus(bool isUnderage) {
  if (isUnderage) {
    _preferences->Set(OPT_OUT, true);
    _preferences->Set(UNDERAGE, true);
    _preferences->SaveToDisk();
  }
  Switch(*_preferences);
  if (isUnderage) return;
  const std::string device = Orvex::UrlUtility::Encode(_device->DeviceUid());
  Fetch(_preferences, _protocol, _network->RootUrl + "player/opt_out?deviceid=" + device).Forget();
}

void EngineDataPrivacy::Switch(const Preferences& preferences) {
  const bool isOff = preferences.Exist(UNDERAGE) || preferences.TryGet<bool>(OPT_OUT).value_or(false);
  Engine::World::Current().Get<Engine::PlatformAnalytics>().SetOptedOut(isOff);
}

Engine::Task<> EngineDataPrivacy::Fetch(Ptr<Preferences> preferences, Ptr<IHttpProtocol> protocol,
                                        std::string url) {
  try {
    const RawHttpResponse response = co_await protocol->SendAsync({HttpMethod::Get, url}, {}, {});
    const Orvex::JsonValue answer = Orvex::JsonValue::Parse(response.Body);
    const Orvex::JsonValue* const status = answer.Find("status");
    const Orvex::JsonValue* const optOut = status ? status->Find("optOut") : nullptr;
    if (!optOut || !optOut->As<bool>()) co_return;
    preferences->Set(OPT_OUT, *optOut->As<bool>());
    preferences->SaveToDisk();
    Switch(*preferences);
  } catch (const Engine::Cancelled&) {
    // The game has ended.
  } catch (const Engine::Error& error) {
    Engine::LogWarning("OrvexNet.Authentication.Privacy",
                       std::string("It isn't known whether the player wants to be watched: ") + error.what());
  }
}

}  // namespace OrvexNet
