// Which build of the game this is, as players and servers are told. Never changes.
#pragma once
#include <string>

#include "engine/core/ptr.h"

namespace OrvexNet {

class Configuration;
class PlatformInformation;

class BuildInformation {
 public:
  // Throws FormatError for a document that leaves the environment, the prefix, the version or the key of the
  // game open.
  BuildInformation(const Engine::Ptr<Configuration>& configuration,
                   const Engine::Ptr<PlatformInformation>& platform);

  std::string GamePrefix;
  std::string GameVersion;
  std::string GameKey;
  // The edition that the platform's shop sells.
  std::string SubGameKey;
  // The revision, for display.
  std::string DevelopmentVersion;
  std::string FrameworkVersion;
  // Of the game and the framework. What is cached under another one is out of date.
  std::string CompositeVersion;
  bool IsDevelopment;
};

// Whether the law counts the game's players as children.
class LegislationInformation {
 public:
  explicit LegislationInformation(const Engine::Ptr<Configuration>& configuration);
  const bool DoesTargetUnderageAudience;
};

}  // namespace OrvexNet
