#include "data/framework/record.h"

namespace Zal {

void Record::OnDataLoaded() {}

}  // namespace Zal
