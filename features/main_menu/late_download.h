// Downloads the content that new players began without, once they aren't new any more. They play on meanwhile, wherever they
// are. What isn't to be had, or has no room, is left for the next start.
#pragma once
#include "commands/session/predownload_state.h"
#include "engine/scene/component.h"
#include "session/start_up/remaining_time.h"

namespace Zal {

class LateDownload : public Engine::Component {
 private:
  void OnCreated() override;
  void OnFrame() override;
  void Begin();
  void TellThatItBegins(const PredownloadState& latest);
  void End();

  std::vector<std::string> _bundles;  // that were missing at its beginning
  size_t _left = 0;                   // of them, those on their way
  int64_t _totalSize = 0;
  RemainingTime _remainingTime;
  std::string _flow;  // why there is a download, once the server has said so
};

}  // namespace Zal
