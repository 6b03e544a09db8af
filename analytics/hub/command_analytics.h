// Times each game-server command, and reports what the server asks for along with its answer.
#pragma once
#include "commands/framework/network_command.h"

namespace Zal {

class CommandAnalytics : public ICommandObserver {
 public:
  void OnCommandSent(const std::string& commandId, bool isRepeated) override;
  void OnCommandAnswered(const std::string& commandId) override;
  void Track(const ToTrackData& data) override;
};

}  // namespace Zal
