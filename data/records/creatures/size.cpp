/*
 * Ties the two names of a size class to their data keys.
 */
#include "data/records/creatures/size.h"

namespace Zal {

void Size::Describe(Fields& fields) {
  fields("devName", DevName);
  fields("labSceneName", LabSceneName);
}

}  // namespace Zal
