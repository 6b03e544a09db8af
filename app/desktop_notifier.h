// Lets the desktop show what the device's notification centre shows, and brings the player back who clicks on it. Where the
// desktop has no notifier, the system's sheet says it as soon as he looks at the game again. Main thread only.
#pragma once
#include <functional>
#include <memory>

#include "engine/device/notifications.h"

namespace Engine {
class World;
}

namespace Zal {

class DesktopNotifier {
 public:
  // The window comes to the front when he wants to see more.
  DesktopNotifier(Engine::World& world, std::function<void()> showWindow);
  // Called once per frame.
  void Step();

 private:
  struct Answers;

  void Tell(const Engine::Notification& notification);
  void TellOnSheet(const Engine::Notification& notification);

  Engine::World& _world;
  const std::function<void()> _showWindow;
  // The programs that wait for a click may live longer than the game.
  const std::shared_ptr<Answers> _answers;
};

}  // namespace Zal
