// The head of the creature's sheet, over the creature itself: its name, its rarity, its class and what there is to say
// of it.
#pragma once
#include "creatures/cards/card_icons.h"
#include "creatures/sheet/bookmarks.h"
#include "creatures/sheet/character_sheet_dna_bar.h"
#include "creatures/sheet/parts/fusion_bubbles.h"
#include "engine/interface/button.h"
#include "features/augmented_reality/launch/va_vezerode_launch.h"

namespace Zal {

class CharacterSheetCreatureData : public Engine::Component {
 public:
  static constexpr float STAGE_HEIGHT = 1000;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnDisabled() override;
  void Refresh();
  void RefreshBar();
  void OpenClassInfo();
  void ShowEnhancements();
  void ShowSkins();
  void ShowCamera();

  Engine::Ref<Engine::GradientImage> _rarityGround;
  Engine::Ref<Engine::Text> _creatureName, _rarity, _about;
  Engine::Ref<CreatureClassIcon> _creatureClass;
  Engine::Ref<Engine::Button> _classButton;
  Engine::Ref<Engine::Button> _droneHighScore;
  Engine::Ref<Engine::Button> _enhancementSectionBanner;  // leads to omega training, or to prestige
  Engine::Ref<Engine::Button> _skinButton;                // leads to other looks, and counts the new ones
  Engine::Ref<Engine::Image> _touchableArea;              // in which the player turns the creature
  Engine::Ref<CharacterSheetDnaBar> _dnaBar;
  Engine::Ref<BookmarkVisualManager> _bookmarkVisualManager;
  Engine::Ref<VaVezerodeLaunch> _cameraLaunch;  // to the creature in the player's own surroundings
  Engine::Ref<FusionBubbles> _bubbles;
};

}  // namespace Zal
