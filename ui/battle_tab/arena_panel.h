// Where the player fights: his arena with its picture, and his trophies. The button leads to the ladder of arenas.
#pragma once
#include "engine/core/listeners.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class ArenaPanel : public Engine::Component {
 public:
  static constexpr float WIDTH = 992, HEIGHT = 184;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Brawls have an arena of their own.
  void Show(bool isBrawl);

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }
  void ShowScore();
  void ShowArena();

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<PreviewImageLoader> _arenaIcon;
  Engine::Ref<Engine::Text> _arenaName, _trophies;
  Engine::Ref<Engine::Button> _infoButton;
  bool _isBrawl = false;
  Engine::Listeners _listeners;
};

}  // namespace Zal
