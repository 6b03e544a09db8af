// What the server keeps for the player under a key, such as the experiments in which he takes part.
#pragma once
#include <map>
#include <string>

#include "commands/framework/messages.h"

namespace Zal {

class OnlineStorageRead_Response : public OrvexNet::SfcResponse {
 public:
  void Describe(Fields& fields) override;
  OrvexNet::GameServerMap Content;
  std::string Key;
  int64_t Version = 0;
};

class OnlineStorageRead_Request : public SfcRequestFor<OnlineStorageRead_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string Key;
};

// The player's group in each experiment, by its name.
namespace Experiments {
inline constexpr const char* KEY = "glm_ab";
inline constexpr const char *GROUP = "s", *VERSION = "v";
}  // namespace Experiments

}  // namespace Zal
