// Thrown by what can't be done for a player. Nothing is changed then, and the client gets the code as the
// answer's result, which is what its screens understand:
//
//   if (step.IsCollected) throw Refused(CommandResults::REWARD_ALREADY_COLLECTED);
#pragma once
#include <string>

#include "commands/framework/command_results.h"
#include "engine/core/error.h"

namespace Backend {

using Zal::CommandResults;

class Refused : public Engine::Error {
 public:
  explicit Refused(const std::string& code) : Error("refused with \"" + code + "\""), Code(code) {}
  const std::string Code;
};

}  // namespace Backend
