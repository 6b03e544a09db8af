// What the server knows of the account that analysts want to know. The start-up fetches it.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

struct TrackingSave {
  void Describe(Engine::Fields& fields);
  // Analytics follow more of what this player does.
  bool IsSampleUser = false;
  // When the account was made, and when its session before this one began; in milliseconds since 1970.
  int64_t TimeCreation = 0, LastSessionTime = 0;
  int64_t SessionCount = 0;
};

class GetTrackingSave_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  TrackingSave Save;
};

class GetTrackingSave_Request : public SfcRequestFor<GetTrackingSave_Response> {};

}  // namespace Zal
