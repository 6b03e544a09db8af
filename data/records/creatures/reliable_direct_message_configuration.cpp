/*
 * Ties the two waiting times, both in milliseconds, to their data keys.
 */
#include "data/records/creatures/reliable_direct_message_configuration.h"

namespace Zal {

void ReliableDirectMessageConfiguration::Describe(Fields& fields) {
  fields("PullWait", PullWaitMSec);
  fields("PullWaitBat", PullWaitBattleMSec);
}

}  // namespace Zal
