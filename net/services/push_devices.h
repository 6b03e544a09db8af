// Tells the maker's servers how push messages reach this device, and asks them which topics it should follow.
#pragma once
#include "net/runtime/cache_handler.h"
#include "net/runtime/device_information.h"
#include "net/runtime/language_information.h"
#include "net/webservices/request_dispatcher.h"
#include "net/webservices/web_service_request.h"

namespace OrvexNet {

struct PushDevice : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::string UserLocale;  // such as "en"
  std::string UtcOffset;   // such as "+02:00"
  std::string PushToken;
  std::string Platform;  // "android" or "ios"
};

enum class DeviceRegistrationErrorReason : uint16_t { Unknown, Request, UnsupportedPlatform };
std::span<const Engine::EnumerationName> NamesOf(DeviceRegistrationErrorReason);

class DeviceRegistrationError : public Error<DeviceRegistrationErrorReason> {
 public:
  explicit DeviceRegistrationError(Engine::Ptr<OrvexNet::RequestError> request);
  explicit DeviceRegistrationError(DeviceRegistrationErrorReason reason);
  explicit DeviceRegistrationError(std::exception_ptr failure);

  uint16_t ModuleErrorCode() const override { return 15; }
  Engine::Ptr<IError> InnerError() const override { return RequestError; }

  // Only for the reason Request.
  const Engine::Ptr<OrvexNet::RequestError> RequestError;
};

class DeviceRegistration {
 public:
  static constexpr Route ROUTE{&Routes::Verezi, "notification-manager", "NOTIFICATION-MANAGER"};

  DeviceRegistration(Engine::Ptr<RequestDispatcher> dispatcher, Engine::Ptr<DeviceInformation> device,
                     Engine::Ptr<LanguageInformation> language, Engine::Ptr<PlatformInformation> platform)
      : _dispatcher(std::move(dispatcher)),
        _device(std::move(device)),
        _language(std::move(language)),
        _platform(std::move(platform)) {}

  // Answers what has gone wrong, or none. Only phones can be registered.
  Engine::Task<Engine::Ptr<DeviceRegistrationError>> SaveTokenAsync(std::string token);

  // With its sign, as in "-05:00".
  static std::string Write(Orvex::TimeSpan utcOffset);

 private:
  Engine::Ptr<const HttpRequest> MakeRequest(const std::string& token, const std::string& platform) const;

  const Engine::Ptr<RequestDispatcher> _dispatcher;
  const Engine::Ptr<DeviceInformation> _device;
  const Engine::Ptr<LanguageInformation> _language;
  const Engine::Ptr<PlatformInformation> _platform;
};

// --- Topics

struct NotificationConfigurationBody : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  std::optional<std::string> BuildKey;
};
struct CloudMessaging {
  void Describe(Engine::Fields& fields);
  std::vector<std::string> TopicsToSubscribe;
};
struct NotificationConfigurationResponse : Engine::Object {
  void Describe(Engine::Fields& fields) override;
  OrvexNet::CloudMessaging CloudMessaging;
};
class NotificationConfigurationRequest
    : public WebServiceCall<NotificationConfigurationBody, NotificationConfigurationResponse> {
 public:
  NotificationConfigurationRequest()
      : WebServiceCall(Routes::OutsideServices, HttpMethod::Get, "notificationConfiguration") {}
};

CacheModule PushCaches();
// The next request asks the server, as after a change that it must know of.
void ForgetNotificationConfiguration();

}  // namespace OrvexNet
