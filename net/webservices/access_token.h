// The access token of the environment's services, as its messages carry it. Schemas() describes it to whoever
// reads them.
#pragma once
#include <map>
#include <set>

#include "base/schema/serializer.h"
#include "base/support/guid.h"

namespace OrvexNet {

// Times are milliseconds since 1970.
struct SorvelAccessTokenFields {
  bool operator==(const SorvelAccessTokenFields&) const = default;

  std::string GameKey, EnvironmentKey;
  int64_t AccountId = 0;
  Orvex::Guid SessionId;
  int64_t GenerationTimeMillis = 0, RefreshTimeMillis = 0, ExpirationTimeMillis = 0;
  // What the token's owner may do.
  std::set<std::string> BooleanClaims;
  std::map<std::string, int64_t> LongIntegerClaims;
  std::map<std::string, std::string> StringClaims;
};

struct SorvelAccessToken {
  bool operator==(const SorvelAccessToken&) const = default;

  bool Bypass = false;
  SorvelAccessTokenFields Fields;

  static std::vector<Orvex::Serializer> Schemas();
};

}  // namespace OrvexNet
