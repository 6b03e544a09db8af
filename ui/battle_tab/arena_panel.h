// Where the player fights: his arena, from one edge of the screen to the other, and his trophies. A tap leads to the ladder
// of arenas.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/pointer_event.h"
#include "engine/interface/text.h"
#include "ui/widgets/images/arena_stars.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class ArenaPanel : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr float WIDTH = 1080, HEIGHT = 250;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Brawls have an arena of their own.
  void Show(bool isBrawl);
  void OnPointerClick(const Engine::PointerEvent&) override { OpenLadder(); }

 private:
  void OnEnabled() override;
  static void OpenLadder();
  void ShowScore();
  void ShowArena();

  Engine::Ref<Engine::GradientImage> _shade;  // behind the texts
  Engine::Ref<PreviewImageLoader> _arenaIcon;
  Engine::Ref<Engine::Text> _arenaName, _arenaNumber, _trophies;
  Engine::Ref<ArenaStars> _arenaStars;
  Engine::Ref<Engine::Button> _infoButton;
  bool _isBrawl = false;
};

}  // namespace Zal
