// How often the client asks the server for messages that must not be lost.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct ReliableDirectMessageConfiguration : Record {
  int32_t PullWaitMSec = 10000;  // only above 0 is there any asking
  int32_t PullWaitBattleMSec = 1000;

  void Describe(Fields& fields) override;
};

}  // namespace Zal
