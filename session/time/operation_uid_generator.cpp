#include "session/time/operation_uid_generator.h"

#include "net/runtime/framework.h"
#include "net/runtime/network_time.h"
#include "net/runtime/operation_uid.h"

namespace Zal {

int64_t OperationUidGenerator::GetOperationUID() {
  using namespace OrvexNet;
  if (!Initializer::CurrentFramework()) return MakeOperationUid(NetworkTime());
  return MakeOperationUid(Provider::Resolve<NetworkTimeProvider>()->GetNetworkTime(Backend::Sorvel1));
}

}  // namespace Zal
