#include "net/services/push_devices.h"

#include <array>
#include <cmath>
#include <cstdio>

#include "engine/fields/fields.h"
#include "net/runtime/cache_library.h"
#include "net/runtime/framework.h"

namespace OrvexNet {

using Engine::New;
using Engine::Ptr;
using Engine::Task;
using Reason = DeviceRegistrationErrorReason;

namespace {

constexpr std::array<Engine::EnumerationName, 3> REASONS = {
    {{0, "Unknown"}, {1, "Request"}, {2, "UnsupportedPlatform"}}};

std::string NameOf(Reason reason) { return std::string(REASONS.at(static_cast<size_t>(reason)).Name); }

// Empty for what has no push messages.
std::string NameOf(OperatingSystem system) {
  if (system == OperatingSystem::iOS) return "ios";
  return system == OperatingSystem::Android ? "android" : "";
}

}  // namespace

std::span<const Engine::EnumerationName> NamesOf(Reason) { return REASONS; }

void PushDevice::Describe(Engine::Fields& fields) {
  fields("userLocale", UserLocale);
  fields("utcOffset", UtcOffset);
  fields("pushToken", PushToken);
  fields("platform", Platform);
}

DeviceRegistrationError::DeviceRegistrationError(Ptr<OrvexNet::RequestError> request)
    : Error(Reason::Request,
            "The device registration request was unsuccessful, see the nested error for details."),
      RequestError(std::move(request)) {}
DeviceRegistrationError::DeviceRegistrationError(DeviceRegistrationErrorReason reason)
    : Error(reason, "The device registration failed for the following reason: '" + NameOf(reason) + "'") {}
DeviceRegistrationError::DeviceRegistrationError(std::exception_ptr failure)
    : Error(Reason::Unknown, Engine::Describe(failure), failure) {}

std::string DeviceRegistration::Write(Orvex::TimeSpan utcOffset) {
  const int minutes = static_cast<int>(std::lround(utcOffset.TotalMinutes())), size = std::abs(minutes);
  char text[16];
  std::snprintf(text, sizeof text, "%c%02d:%02d", minutes < 0 ? '-' : '+', size / 60, size % 60);
  return text;
}

Ptr<const HttpRequest> DeviceRegistration::MakeRequest(const std::string& token,
                                                       const std::string& platform) const {
  if (_device->DeviceUid().empty()) throw Engine::ArgumentError("deviceId");
  const Orvex::DateTime now = Orvex::DateTime::UtcNow();
  const auto body = New<PushDevice>();
  body->UserLocale = _language->GetISO639_1();
  body->UtcOffset = Write(now.ToLocal() - now);
  body->PushToken = token;
  body->Platform = platform;
  return HttpRequestBuilder()
      .SetRoute(ROUTE)
      .SetMethod(HttpMethod::Put)
      .SetCommand("devices/{0}", _device->DeviceUid())
      .SetBody(body)
      .Build<PushDevice>();
}

Task<Ptr<DeviceRegistrationError>> DeviceRegistration::SaveTokenAsync(std::string token) {
  if (token.empty()) throw Engine::ArgumentError("token");
  const std::string platform = NameOf(_platform->OperatingSystem);
  if (platform.empty()) co_return New<DeviceRegistrationError>(Reason::UnsupportedPlatform);
  Ptr<DeviceRegistrationError> error;
  try {
    const RequestOutcome outcome =
        co_await _dispatcher->SendAsync(MakeRequest(token, platform), SendOptions());
    if (outcome.Error) error = New<DeviceRegistrationError>(outcome.Error);
  } catch (const Engine::Error&) {
    error = New<DeviceRegistrationError>(std::current_exception());
  }
  co_return error;
}

// --- Topics

void NotificationConfigurationBody::Describe(Engine::Fields& fields) {
  fields("buildKey", BuildKey, Engine::Optional{});
}
void CloudMessaging::Describe(Engine::Fields& fields) { fields("topicsToSubscribe", TopicsToSubscribe); }
void NotificationConfigurationResponse::Describe(Engine::Fields& fields) {
  fields("cloudMessaging", CloudMessaging);
}

CacheModule PushCaches() {
  return {{CacheableType::Of<NotificationConfigurationResponse>(
              {Persistence::Session, Scope::User, LoadCondition::OnSend, Orvex::TimeSpan::FromMinutes(1)})},
          {}};
}

void ForgetNotificationConfiguration() {
  Provider::Resolve<CacheLibrary>()->ClearEntry(TypeCacheKey(typeid(NotificationConfigurationResponse)));
}

}  // namespace OrvexNet
