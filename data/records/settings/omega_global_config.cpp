/*
 * Ties the strategy for omega points to its authored key.
 */
#include "data/records/settings/omega_global_config.h"

namespace Zal {

void OmegaGlobalConfig::Describe(Fields& fields) { fields("AutoAssignStrategy", AutoAssignStrategy); }

}  // namespace Zal
