// Shows the arena that the player has just reached, and who lives in its incubators: the creature that no
// lower arena has, or else those that can come. His tap ends it; then the arena's reward is asked for. Until then he
// can't leave. Whoever notices that he is there makes one:
//
//   Engine::Instantiate(Engine::Template<ArenaUnlockAnimation>());
#pragma once
#include "data/records/record.h"
#include "engine/animation/animator.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/shell/input_block.h"
#include "ui/shell/open_panel.h"
#include "ui/widgets/previews/bookmark_icon.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class ArenaUnlockAnimation : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // --- Called by the animation
  void EnterDinosaurIcon();
  void ShowDinosaurIcon() { _dinoImage->Owner().SetActive(HasExclusiveCreature()); }
  void OnEndArenaUnlock();
  void Hide();
  // Called by the player's tap.
  void CloseArenaUnlock() { _anim->SetTrigger("Out"); }

 private:
  void OnFirstFrame() override;
  void ShowExclusiveCreature();
  void ShowOtherCreatures();
  bool HasExclusiveCreature() const { return _anim->GetBool("hasExclusive"); }

  Engine::Ref<Engine::Canvas> _canvas;
  Engine::Ref<Engine::Animator> _anim;
  Engine::Ref<Engine::Image> _background;
  Engine::Ref<PreviewImageLoader> _arenaIcon, _dinoImage;
  Engine::Ref<BookmarkIcon> _dinoBookmark;
  std::vector<Engine::Ref<PreviewImageLoader>> _otherCreatures;
  Engine::Ref<Engine::Text> _title, _arenaName, _incubatorsTitle, _dinoName, _dinoRarity;
  Engine::Ref<Engine::Button> _continueButton;
  Ptr<ArenaStaticData> _arena;
  InputBlock _bars;
  OpenPanel _open;
};

}  // namespace Zal
