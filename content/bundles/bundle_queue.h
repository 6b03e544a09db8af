// Runs the loads of bundles and scenes a few at a time, in the order in which they were asked for, and tells
// how far they are. Downloads, which may take for ever, have places of their own; what is only downloaded ahead leaves room for
// what somebody waits for. Main thread only.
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
  enum class Kind { Load, Download, Scene };
  struct Request {
    std::string Name;
    Kind Kind = Kind::Load;
    int64_t SizeBytes = 0;
    std::function<Engine::Load<Loaded>()> Start;
    // Called in this order once it is done. Who joins the request adds his.
    std::vector<std::function<void(const Loaded&)>> Done;
    // The same for those who go on without a download while nothing comes.
    std::vector<std::function<void(const Loaded&)>> DoneOrSilent = {};
    // Nobody needs it yet.
    bool CanWait = false;
    std::optional<Engine::Load<Loaded>> Running = {};
  };

  std::shared_ptr<Request> Add(Request request) {
    return _requests.emplace_back(std::make_shared<Request>(std::move(request)));
  }
  // The request of this name that is under way or waits; or none.
  std::shared_ptr<Request> Find(Kind kind, const std::string& name) const;
  // Ends what is done, then begins what there is room for. Called every frame, with its length.
  void Update(int32_t atTheSameTime, double seconds);

  // Whether anything gets on.
  bool IsBusy() const;
  // Nobody waits for downloads then, before one brings something.
  bool AreDownloadsRefused = false;
  // In the order in which they were asked for.
  std::vector<BundleOperation> Operations() const;

  // A request's turn has come: raised just before it starts.
  Engine::Event<const std::string&> Activated;

 private:
  void NoteSilence(double seconds);
  bool IsSilentFor(double seconds) const;
  void StartNext(int32_t atTheSameTime);

  std::vector<std::shared_ptr<Request>> _requests;
  uint64_t _received = 0;  // by the downloads that run
  double _silence = 0;     // for how many seconds they have brought nothing
};

}  // namespace Zal
