#include "commands/framework/tracking_data.h"

#include "data/records/settings/tracking_configuration.h"

namespace Zal {

using Engine::Fields;
using Engine::Optional;

void LogEventData::Describe(Fields& fields) {
  fields("te", evt);
  fields("p", properties, Optional{});
}

void UserPropertyData::Describe(Fields& fields) {
  fields("pt", propertyType);
  fields("iv", IntValue, Optional{});
  fields("bv", BooleanValue, Optional{});
  fields("lv", LongValue, Optional{});
  fields("sv", StringValue, Optional{});
}

void LogUserPropertyData::Describe(Fields& fields) {
  fields("e", evt);
  fields("up", properties, Optional{});
}

void ToTrackData::Describe(Fields& fields) {
  fields("e", evt);
  fields("up", userProperties);
  fields("upo", userPropertiesOnce);
}

}  // namespace Zal
