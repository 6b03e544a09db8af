#include "net/protocol/network_behavior.h"

#include "engine/fields/fields.h"

namespace OrvexNet {

void SfcProtocolConfiguration::Describe(Engine::Fields& fields) {
  fields("RequestHashWord", RequestHashWord);
  fields("MaximumMessageSize", MaximumMessageSize, Engine::Optional{});
  fields("MaximumDepth", MaximumDepth, Engine::Optional{});
  fields("MaximumValues", MaximumValues, Engine::Optional{});
}

}  // namespace OrvexNet
