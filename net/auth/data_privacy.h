// Keeps the platform's analytics from watching children, and whoever doesn't want to be watched.
#pragma once
#include "engine/core/ptr.h"
#include "engine/tasks/task.h"

namespace OrvexNet {

class DeviceInformation;
class IHttpProtocol;
class LegislationInformation;
class NetworkInformation;
class Preferences;

class IDataPrivacy {
 public:
  virtual ~IDataPrivacy() = default;
  // Told with each login. A device that a child has played on isn't watched again, unless somebody deletes his game there.
  virtual void SetUnderageOptOutStatus(bool isUnderage) = 0;
};

// Asks the backend what the player wants, and goes by the last answer until there is another one.
class EngineDataPrivacy : public IDataPrivacy {
 public:
  EngineDataPrivacy(Engine::Ptr<Preferences> preferences, Engine::Ptr<IHttpProtocol> protocol,
                    Engine::Ptr<NetworkInformation> network, Engine::Ptr<DeviceInformation> device,
                    const Engine::Ptr<LegislationInformation>& legislation);

  void SetUnderageOptOutStatus(bool isUnderage) override;

 private:
  static void Switch(const Preferences& preferences);
  static Engine::Task<> Fetch(Engine::Ptr<Preferences> preferences, Engine::Ptr<IHttpProtocol> protocol,
                              std::string url);

  const Engine::Ptr<Preferences> _preferences;
  const Engine::Ptr<IHttpProtocol> _protocol;
  const Engine::Ptr<NetworkInformation> _network;
  const Engine::Ptr<DeviceInformation> _device;
};

}  // namespace OrvexNet
