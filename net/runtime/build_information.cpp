#include "net/runtime/build_information.h"

#include "base/values/text.h"
#include "net/runtime/configuration.h"
#include "net/runtime/device_information.h"
#include "net/runtime/version.h"

namespace OrvexNet {

namespace {

std::string Required(const Configuration& configuration, const std::string& key) {
  std::string value = configuration.GetString(key);
  if (value.empty()) throw Engine::FormatError(key + " is undefined");
  return value;
}

std::string SubGameKeyOn(const PlatformInformation& platform) {
  if (platform.OperatingSystem != OperatingSystem::Android) return "free";
  return platform.AndroidEnvironment == AndroidEnvironment::Amazon ? "mfree" : "afree";
}

}  // namespace

BuildInformation::BuildInformation(const Engine::Ptr<Configuration>& configuration,
                                   const Engine::Ptr<PlatformInformation>& platform)
    : SubGameKey(SubGameKeyOn(*platform)),
      DevelopmentVersion(configuration->GetString("DevelopmentVersion")),
      FrameworkVersion(FRAMEWORK_VERSION),
      IsDevelopment(Required(*configuration, "Environment") == "Dev") {
  GamePrefix = Required(*configuration, "GamePrefix");
  GameVersion = Required(*configuration, "GameVersion");
  GameKey = Required(*configuration, "GameKey");
  CompositeVersion = Orvex::Format("{0} ({1})", GameVersion, FrameworkVersion);
}

LegislationInformation::LegislationInformation(const Engine::Ptr<Configuration>& configuration)
    : DoesTargetUnderageAudience(configuration->TryGetBoolean("IsCoppaGdpr").value_or(false)) {}

}  // namespace OrvexNet
