#include "data/records/features/deeplink.h"

namespace Zal {

void StoreDeeplinkInfo::Describe(Fields& fields) {
  fields("ss", StoreSection);
  fields("siid", SpecifiedItemId);
}

}  // namespace Zal
