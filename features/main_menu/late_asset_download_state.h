// Downloads the content that new players began without, once they aren't new any more. They play on meanwhile; the steps of
// the main menu follow when it is there, or can't be had.
#pragma once
#include "commands/session/predownload_state.h"
#include "session/start_up/remaining_time.h"
#include "ui/main_menu/main_menu_step.h"

namespace Zal {

class LateAssetDownloadState : public BaseMainMenuSequenceState {
 public:
  using BaseMainMenuSequenceState::BaseMainMenuSequenceState;

 private:
  void Begin() override;
  void OnUpdate() override;
  void End() override;
  void TellThatItBegins(const PredownloadState& latest);
  void TellTime();
  void Finish();

  std::vector<std::string> _bundlesToDownload;
  int64_t _totalSize = 0;
  RemainingTime _remainingTime;
  std::string _currentFlow;
  bool _downloading = false;
};

}  // namespace Zal
