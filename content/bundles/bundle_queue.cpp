#include "content/bundles/bundle_queue.h"

#include <algorithm>

namespace Zal {

std::shared_ptr<BundleQueue::Request> BundleQueue::Find(const std::string& name) const {
  const auto found = std::ranges::find(_requests, name, [](const auto& request) { return request->Name; });
  return found == _requests.end() ? nullptr : *found;
}

// What is called may add requests.
void BundleQueue::Update(int32_t atTheSameTime) {
  std::vector<std::shared_ptr<Request>> done;
  for (const auto& request : _requests) {
    if (request->Running && request->Running->IsDone()) done.push_back(request);
  }
  for (const auto& request : done) {
    std::erase(_requests, request);
    const Loaded loaded = request->Running->Result();
    for (const auto& call : request->Done) call(loaded);
  }

  const auto isRunning = [](const auto& request) { return request->Running.has_value(); };
  int32_t places = atTheSameTime - static_cast<int32_t>(std::ranges::count_if(_requests, isRunning));
  const auto requests = _requests;
  for (const bool canWait : {false, true}) {
    const int32_t keptFree = canWait ? atTheSameTime / 2 : 0;
    for (const auto& request : requests) {
      if (places <= keptFree) break;
      if (isRunning(request) || request->CanWait != canWait) continue;
      Activated.Raise(request->Name);
      request->Running = request->Start();
      places--;
    }
  }
}

std::vector<BundleOperation> BundleQueue::Operations() const {
  std::vector<BundleOperation> operations;
  for (const auto& request : _requests) {
    BundleOperation operation{.Name = request->Name, .SizeBytes = request->SizeBytes};
    if (request->Running) {
      operation.Progress = request->Running->Progress();
      operation.DownloadedBytes = static_cast<int64_t>(request->Running->ReceivedBytes());
    }
    operations.push_back(std::move(operation));
  }
  return operations;
}

}  // namespace Zal
