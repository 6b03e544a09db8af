// Takes the player's input as long as it lives, and goes along with whoever waits:
//
//   const InputBlock wait("Gift being claimed");           // until this function has ended, in whichever way
//   const auto answer = co_await asked;
//
// A closure or an object can keep it as well: _wait = InputBlock("Match being made"), and _wait = {} once it is over. The
// last copy ends it. Nobody ends another's block; only what the player must answer at once takes back all of them
// (UIManager::FreeAllInputs) or sets them aside (FreeInput). Main thread.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/ref.h"

namespace Zal {

class UIManager;

class InputBlock {
 public:
  // Blocks nothing.
  InputBlock() = default;
  // The reason is for whoever wonders what blocks the game. Without layers, nothing can be used.
  explicit InputBlock(const std::string& reason, const std::vector<std::string_view>& layers = {});

 private:
  std::shared_ptr<const void> _block;
};

// As long as it lives, all input is free that isn't blocked by layers.
class FreeInput {
 public:
  FreeInput();
  ~FreeInput();
  FreeInput(const FreeInput&) = delete;
  FreeInput& operator=(const FreeInput&) = delete;

 private:
  const Engine::Ref<UIManager> _manager;
};

}  // namespace Zal
