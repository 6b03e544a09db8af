#include "data/records/battles/passive_static_data.h"

namespace Zal {

void PassiveStaticData::Describe(Fields& fields) {
  fields("n", Name);
  fields("d", Description);
  fields("i", Icon);
  fields("b", Behavior);
}

}  // namespace Zal
