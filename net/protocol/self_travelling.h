// Fields that say themselves how they travel, for what looks otherwise in the game than on the wire: give the
// field's class a ValueTypeFor whose TYPE derives from this.
#pragma once
#include "engine/fields/type_of.h"
#include "net/protocol/session_value.h"

namespace OrvexNet {

class SelfTravellingType : public Engine::ValueType {
 public:
  constexpr SelfTravellingType() : ValueType(Engine::ValueKind::Other) {}
  virtual void Read(void* field, const SessionValue& received) const = 0;
  virtual SessionValue Write(const void* field) const = 0;
};

}  // namespace OrvexNet
