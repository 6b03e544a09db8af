#include "content/bundles/bundle_queue.h"

#include <algorithm>

namespace Zal {

std::shared_ptr<BundleQueue::Request> BundleQueue::Find(enum Kind kind, const std::string& name) const {
  const auto found = std::ranges::find_if(
      _requests, [&](const auto& request) { return request->Kind == kind && request->Name == name; });
  return found == _requests.end() ? nullptr : *found;
}

bool BundleQueue::IsSilentFor(double seconds) const {
  return _silence >= seconds || (AreDownloadsRefused && _received == 0);
}

// A device that changes its network needs a moment, and so does a download to notice it.
bool BundleQueue::IsBusy() const {
  const bool isSomethingComing = !IsSilentFor(15);
  return std::ranges::any_of(_requests, [isSomethingComing](const auto& request) {
    return request->Kind != Kind::Download || isSomethingComing;
  });
}

// What is called may add requests.
void BundleQueue::Update(int32_t atTheSameTime, double seconds) {
  std::vector<std::shared_ptr<Request>> done;
  for (const auto& request : _requests) {
    if (request->Running && request->Running->IsDone()) done.push_back(request);
  }
  for (const auto& request : done) {
    std::erase(_requests, request);
    const Loaded loaded = request->Running->Result();
    for (const auto& call : request->Done) call(loaded);
    for (const auto& call : request->DoneOrSilent) call(loaded);
  }
  NoteSilence(seconds);
  if (IsSilentFor(5)) {  // a battle doesn't wait for long
    for (const auto requests = _requests; const auto& request : requests) {
      for (const auto& call : std::exchange(request->DoneOrSilent, {})) call({nullptr, "Nothing comes now"});
    }
  }
  StartNext(atTheSameTime);
}

void BundleQueue::NoteSilence(double seconds) {
  bool isWaiting = false;
  uint64_t received = 0;
  for (const auto& request : _requests) {
    if (request->Kind != Kind::Download || !request->Running) continue;
    isWaiting = true;
    received += request->Running->ReceivedBytes();
  }
  const bool hasNews = std::exchange(_received, received) != received;
  _silence = isWaiting && !hasNews ? _silence + seconds : 0;
}

void BundleQueue::StartNext(int32_t atTheSameTime) {
  int32_t places[] = {atTheSameTime, atTheSameTime};
  const auto placesFor = [&places](const Request& request) -> int32_t& {
    return places[request.Kind == Kind::Download];
  };
  for (const auto& request : _requests) placesFor(*request) -= request->Running.has_value();
  const auto requests = _requests;
  for (const bool canWait : {false, true}) {
    const int32_t keptFree = canWait ? atTheSameTime / 2 : 0;
    for (const auto& request : requests) {
      if (request->Running || request->CanWait != canWait || placesFor(*request) <= keptFree) continue;
      Activated.Raise(request->Name);
      request->Running = request->Start();
      placesFor(*request)--;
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
