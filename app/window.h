// The window on the player's desktop: shows what the painter draws, and hands touches and keys to the
// interface. Arrow keys and the right button make the player walk.
#pragma once
#include <memory>

#include "engine/device/screen.h"
#include "engine/scene/forward.h"

namespace Zal {

class Walk;

class Window {
 public:
  // In the proportions of the game's screen. None when this machine has no display.
  static std::unique_ptr<Window> Open(Engine::PixelSize screen);
  // As high as there is room for on a desktop, beside the title bar, but no higher than 960.
  static Engine::PixelSize SizeFor(Engine::PixelSize screen, int heightOfDesktop);
  ~Window();

  // Hands over what the player did since the last frame. The world is asked to quit when the window is
  // closed.
  void ReadInput(Engine::World& world, Walk& walk);
  // Draws the present frame, where anybody sees it.
  void Show(Engine::World& world);
  void ComeToFront();

 private:
  struct Display;
  explicit Window(std::unique_ptr<Display> display);
  bool IsMinimised() const;
  bool NeedsPicture(const Engine::World& world) const;
  std::unique_ptr<Display> _display;
};

}  // namespace Zal
