#include "data/records/creatures/multi_fusion_configuration.h"

namespace Zal {

void MultiFusionConfiguration::Describe(Fields& fields) { fields("mfbo", BatchingOptions); }

}  // namespace Zal
