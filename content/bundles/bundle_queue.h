// Runs the loads of bundles and scenes a few at a time, in the order in which they were asked for, and tells
// how far they are. What is only downloaded ahead leaves room for what somebody waits for. Main thread only.
#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/bundles.h"
#include "engine/core/event.h"

namespace Zal {

// A load that is under way, or waits for its turn.
struct BundleOperation {
  std::string Name;
  float Progress = 0;     // from 0 to 1
  int64_t SizeBytes = 0;  // 0 while it isn't known
  int64_t DownloadedBytes = 0;
};

class BundleQueue {
 public:
  using Loaded = Engine::LoadedBundle;
  enum class Kind { Load, Predownload, Scene };
  struct Request {
    std::string Name;
    Kind Kind = Kind::Load;
    int64_t SizeBytes = 0;
    std::function<Engine::Load<Loaded>()> Start;
    // Called in this order once it is done. Who joins the request adds his.
    std::vector<std::function<void(const Loaded&)>> Done;
    // Nobody needs it yet.
    bool CanWait = false;
    std::optional<Engine::Load<Loaded>> Running = {};
  };

  void Add(Request request) { _requests.push_back(std::make_shared<Request>(std::move(request))); }
  // The request of this name that is under way or waits; or none.
  std::shared_ptr<Request> Find(const std::string& name) const;
  // Ends what is done, then begins what there is room for. Called every frame.
  void Update(int32_t atTheSameTime);

  bool IsEmpty() const { return _requests.empty(); }
  // Those that run come first.
  std::vector<BundleOperation> Operations() const;

  // A request leaves the queue, just before it starts.
  Engine::Event<const std::string&> Activated;

 private:
  std::vector<std::shared_ptr<Request>> _requests;
};

}  // namespace Zal
